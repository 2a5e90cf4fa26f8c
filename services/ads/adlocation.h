/*
 * Describes the tie between a place in the game and an ad, and fixes the keywords by which places
 * are known. An AdLocation carries the values of one such tie and shares its AdData with other
 * places, while the static members name the known keywords and group them. IsLocationForced tells
 * from the text alone whether a place belongs to the forced group. The lists are filled by hand,
 * so a new keyword joins a group only when it is added there too.
 */
#pragma once
// The places of the game where an ad may be shown. The configuration binds ads to their keywords.

#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace services {

// A declaration is enough for the shared pointer below, and addata.h declares AdLocation the same
// way, so neither header needs to include the other.
class AdData;

// Wraps the text in a type of its own, so a plain string does not turn into a place unasked. It
// only views the characters: the constants below view literals, which last as long as the program,
// but one made from a std::string is valid only as long as that string. It stands before
// AdLocation because the constexpr members there need the complete type.
struct AdLocationKeyword {
    std::string_view keyword;
};

// One ad that the configuration binds to a place.
struct AdLocation {
    // An owned copy, unlike the constants, so it can hold text that is put together at run time.
    std::string keyword;
    int location_id = 0, campaign_id = 0, ad_id = 0;
    double fill_rate = 0;
    int priority = 0;            // the lowest is shown first
    int reading = 0;             // of the configuration, from which it comes
    std::shared_ptr<AdData> ad;  // shared by all places that name the same one

    static constexpr AdLocationKeyword KEYWORD_START{"start"};
    static constexpr AdLocationKeyword KEYWORD_BETWEEN_SCENES{"between_scenes"};
    static constexpr AdLocationKeyword KEYWORD_MOVIE_THEATER{"movie_theater"};
    static constexpr AdLocationKeyword KEYWORD_SCENE_BANNER{"scene_banner"};
    // The text differs from the name: this place is found as "forced", not as "branch_end".
    // Comparisons go by the text, so changing it would cut the place off from a configuration that
    // uses the old one.
    static constexpr AdLocationKeyword KEYWORD_BRANCH_END{"forced"};
    static constexpr AdLocationKeyword KEYWORD_PURCHASE_BRANCH{"purchase_branch"};
    static constexpr AdLocationKeyword KEYWORD_PURCHASE_UNLOCK_ALL{"purchase_unlock_all"};
    static constexpr AdLocationKeyword KEYWORD_PURCHASE_TIME_LIMIT{"purchase_time_limit"};
    static constexpr AdLocationKeyword KEYWORD_DRESS_UP_ITEM{"dressup_item"};
    static constexpr AdLocationKeyword KEYWORD_DECORATE_ITEM{"decorate_item"};
    static constexpr AdLocationKeyword KEYWORD_DRAWING_COLOR{"drawing_color"};
    static constexpr AdLocationKeyword KEYWORD_DRAWING_ITEM{"drawing_item"};
    static constexpr AdLocationKeyword KEYWORD_MAIN_MAP_PANEL{"main_map_panel"};
    // Keywords are compared whole, so this one does not match "main_map_panel".
    static constexpr AdLocationKeyword KEYWORD_MAP_PANEL{"map_panel"};
    static constexpr AdLocationKeyword KEYWORD_START_PANEL{"start_panel"};
    static constexpr AdLocationKeyword KEYWORD_PURCHASE_LIVE{"purchase_live"};
    static constexpr AdLocationKeyword KEYWORD_INCREASE_STATUS{"increase_status"};
    static constexpr AdLocationKeyword KEYWORD_DRAG_ITEM{"drag_and_drop_item"};
    static constexpr AdLocationKeyword KEYWORD_REWARD_COINS{"reward_coins"};
    static constexpr AdLocationKeyword KEYWORD_DOUBLE_COINS{"double_coins"};
    static constexpr AdLocationKeyword KEYWORD_TOOL_UNLOCK{"tool_unlock"};
    static constexpr AdLocationKeyword KEYWORD_NOT_ENOUGH_COINS{"not_enough_coins"};
    static constexpr AdLocationKeyword KEYWORD_TIMED_GIFT{"timed_gift"};
    static constexpr AdLocationKeyword KEYWORD_CUSTOM_MORE_APPS{"custom_more_apps"};
    static constexpr AdLocationKeyword KEYWORD_WATCH_AD_BUTTON{"watch_ad_button"};
    static constexpr AdLocationKeyword KEYWORD_BRANCH_START_END{"branch_start_end"};
    static constexpr AdLocationKeyword KEYWORD_IN_GAME{"in_game"};
    static constexpr AdLocationKeyword KEYWORD_DEBUG_CONSOLE{"debug_console"};

    // Ads there come unasked, and only now and then.
    static constexpr std::array forced_locations{KEYWORD_START, KEYWORD_BETWEEN_SCENES, KEYWORD_BRANCH_END,
                                                 KEYWORD_BRANCH_START_END};
    // All but the testers' own.
    static constexpr std::array all_locations{KEYWORD_START,
                                              KEYWORD_BETWEEN_SCENES,
                                              KEYWORD_MOVIE_THEATER,
                                              KEYWORD_SCENE_BANNER,
                                              KEYWORD_BRANCH_END,
                                              KEYWORD_PURCHASE_BRANCH,
                                              KEYWORD_PURCHASE_UNLOCK_ALL,
                                              KEYWORD_PURCHASE_TIME_LIMIT,
                                              KEYWORD_DRESS_UP_ITEM,
                                              KEYWORD_DECORATE_ITEM,
                                              KEYWORD_DRAWING_COLOR,
                                              KEYWORD_DRAWING_ITEM,
                                              KEYWORD_MAIN_MAP_PANEL,
                                              KEYWORD_MAP_PANEL,
                                              KEYWORD_START_PANEL,
                                              KEYWORD_PURCHASE_LIVE,
                                              KEYWORD_INCREASE_STATUS,
                                              KEYWORD_DRAG_ITEM,
                                              KEYWORD_REWARD_COINS,
                                              KEYWORD_DOUBLE_COINS,
                                              KEYWORD_TOOL_UNLOCK,
                                              KEYWORD_NOT_ENOUGH_COINS,
                                              KEYWORD_TIMED_GIFT,
                                              KEYWORD_CUSTOM_MORE_APPS,
                                              KEYWORD_WATCH_AD_BUTTON,
                                              KEYWORD_BRANCH_START_END,
                                              KEYWORD_IN_GAME};

    // Compares text, not constants, so any keyword string can be asked about: "between_scenes"
    // gives true, "movie_theater" false. An unknown or empty keyword gives false.
    static constexpr bool IsLocationForced(std::string_view keyword) {
        for (const AdLocationKeyword& forced : forced_locations)
            if (forced.keyword == keyword) return true;
        return false;
    }
};

}  // namespace services
