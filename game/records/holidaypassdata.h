#pragma once
// The cards of one holiday's reward calendar, under "<HolidayType>_cards_data".

#include <vector>

#include "engine/core/enum.h"

namespace engine {
class FieldList;
}

namespace game {

ENGINE_ENUM(CardState, Locked, Waiting, Claimed)

struct HolidayPassData {
    static constexpr const char* kRecord = "HolidayPassData";

    std::vector<CardState> specialCardsStateList;
    std::vector<CardState> defaultCardsList;
    void Fields(engine::FieldList& f);
};

}  // namespace game
