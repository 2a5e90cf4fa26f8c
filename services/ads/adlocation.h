#pragma once
// The places of the game where an ad may be shown. The configuration binds ads to their keywords.

#include <string_view>

namespace services {

struct AdLocationKeyword {
    std::string_view keyword;
    std::string_view GetKeyword() const { return keyword; }
};

struct AdLocation {
    static constexpr AdLocationKeyword KEYWORD_START{"start"};
    static constexpr AdLocationKeyword KEYWORD_BETWEEN_SCENES{"between_scenes"};
    static constexpr AdLocationKeyword KEYWORD_BRANCH_START_END{"branch_start_end"};
    static constexpr AdLocationKeyword KEYWORD_DRESS_UP_ITEM{"dressup_item"};
    static constexpr AdLocationKeyword KEYWORD_INCREASE_STATUS{"increase_status"};
    static constexpr AdLocationKeyword KEYWORD_REWARD_COINS{"reward_coins"};
    static constexpr AdLocationKeyword KEYWORD_DOUBLE_COINS{"double_coins"};
    static constexpr AdLocationKeyword KEYWORD_TIMED_GIFT{"timed_gift"};
    static constexpr AdLocationKeyword KEYWORD_WATCH_AD_BUTTON{"watch_ad_button"};
};

}  // namespace services
