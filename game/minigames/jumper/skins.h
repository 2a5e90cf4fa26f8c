#pragma once
// The player's bunny and its companion, dressed for the world through which they climb.

#include "game/minigames/stage/basecompanionsskincontroller.h"
#include "game/minigames/stage/basepetsskincontroller.h"

namespace game::jumper {

class Bunny;

class JumperPetsSkinController : public BasePetsSkinController {
public:
    void SetHatSkin(const std::string& environment);
    void SetMagnetSkin();  // in place of what it wears round its neck
    void RemoveMagnetSkin();

    static void Operations(engine::OperationList& o);

private:
    static constexpr const char* kMagnetPowerupSkin = "MinigameJumperMagnet";

    void Dress(engine::SkeletonAnimation& skeleton, bool withMagnet) const;
    void DressPet() const;

    std::string latestEnvironmentName;
    bool magnetIsActive = false;
};

class JumperCompanionSkinController : public BaseCompanionsSkinController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void SetActiveCompanion(MinigameCompanionController& companion) override;
    void SetMinigameHat(MinigameCompanionController& companion) override;

private:
    static constexpr const char *kMinigameSkin = "minigameJumperParachute", *kHatSkin = "hat";

    engine::Ref<engine::SkeletonAnimation> activePet;
    engine::Ref<Bunny> bunnyMovementController;
};

}  // namespace game::jumper
