#pragma once
// What has hatched in the sanctuary. The record lives as long as the scene that holds this controller.

#include <vector>

#include "game/companions/companionbreed.h"
#include "game/shell/monosingleton.h"

namespace game {

struct CompanionData {
    CompanionBreed breed = CompanionBreed::None;
    void Fields(engine::FieldList& f);
};

struct SanctuaryData {
    static constexpr const char* kRecord = "SanctuaryData";
    std::vector<CompanionData> companionsData;
    void Fields(engine::FieldList& f);
};

class SanctuaryDataController : public MonoSingleton<SanctuaryDataController> {
public:
    bool IsCompanionUnlocked(CompanionBreed breed) const;  // exactly this tier has hatched

    void Created() override;

private:
    SanctuaryData sanctuaryData;
};

}  // namespace game
