#pragma once
// What something costs and how long it takes to unlock, for each balance version of the game.

#include <string>
#include <vector>

#include "engine/data/dataasset.h"
#include "game/records/buildings.h"
#include "game/records/confetti.h"
#include "game/records/identities.h"

namespace engine {
class Sprite;
}

namespace game {

class PurchasableInfoSO : public engine::DataAsset {
public:
    virtual std::string GetName() const = 0;  // under which the player owns it
    int GetPrice() const;
    float GetUnlockTime() const;  // seconds

    void Fields(engine::FieldList& f) override;

private:
    std::vector<int> prices, unlockTimes;  // by balance version; the first one for versions that are not listed
};

class PetPurchasableInfoSO : public PurchasableInfoSO {
public:
    Breed breed = Breed::retriever;
    MapObjectEnum room = MapObjectEnum::DogsRoom;  // the house in which it lives

    std::string GetName() const override { return engine::ToString(breed); }
    void Fields(engine::FieldList& f) override;
};

class MapObjectPurchasableInfoSO : public PurchasableInfoSO {
public:
    MapObjectEnum mapObject = MapObjectEnum::CatsRoom;
    int petsNeededToUnlock = 0;

    std::string GetName() const override { return engine::ToString(mapObject); }
    void Fields(engine::FieldList& f) override;
};

class ConfettiPurchasableInfoSO : public PurchasableInfoSO {
public:
    bool isLockedByAd = false;  // for a film instead of coins
    ConfettiType confettiType = ConfettiType::Love;
    engine::Ref<engine::Sprite> thumbnail;

    std::string GetName() const override { return engine::ToString(confettiType); }
    void Fields(engine::FieldList& f) override;
};

}  // namespace game
