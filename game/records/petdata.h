#pragma once
// What is saved of one pet, under "<breed>_Data". Built anew by the pet at every save.

#include <string>
#include <vector>

#include "game/records/companionbreed.h"

namespace engine {
class FieldList;
}

namespace game {

struct PetNeedData {
    int typeIndex = 0;  // position in the pet's list of needs
    float value = 1;    // 1 full, 0 empty
    int needsPassedSinceAssigned = 0;
    void Fields(engine::FieldList& f);
};

struct PetData {
    static constexpr const char* kRecord = "PetData";

    std::vector<PetNeedData> needs;
    float hatchTime = 0;                   // seconds left
    float sleepTime = 0;                   // seconds left, never negative
    float timeSinceLastCloseUp = 0;        // always 0; older versions of the game read it
    int currentNeedIndex = -1;             // the open need, -1 without one
    int bedPositionIndex = -1;             // the place in which it lies, -1 outside the bed
    int age = 0;                           // birthdays
    std::vector<std::string> attachments;  // names of the clothes it wears
    float ageAlpha = 0;                    // growth
    float totalHatchTime = 0;              // seconds
    CompanionBreed attachedCompanion = CompanionBreed::None;
    void Fields(engine::FieldList& f);
};

}  // namespace game
