/*
 * Lets a tester change the looks of all decor in a scene from one group of buttons. Created
 * gathers the decor items and the skeletons that can take a theme, once, so what is made later is
 * not reached. AddControls ties three of the buttons to a flag and to the method that applies it,
 * while the others act directly on the gathered items or on the scene. The pets are not gathered
 * until their toggle is first pressed.
 */
#include "game/console/decortestcontroller.h"

#include "engine/core/world.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/button.h"
#include "game/decor/decoritem.h"
#include "game/decor/giftboxcontroller.h"
#include "game/economy/dynamicgiftboxentity.h"
#include "game/pets/petbehaviour.h"
#include "game/props/trash.h"
#include "game/shell/datahandler.h"
#include "services/debug/pagelayout.h"

namespace game {

namespace layout = services::layout;

namespace {

constexpr float kOutline = 0.04f;  // units

template <class T>
void DestroyAll() {
    for (T* found : engine::World::FindAll<T>(true)) found->object().Destroy();
}

}  // namespace

void DecorTestController::Created() {
    for (auto* renderer : engine::World::FindAll<engine::SkeletonRenderer>(true)) {
        const auto& rig = renderer->Source().rig;
        // A skeleton counts as changeable if its rig has this skin. Renderers without a rig are
        // passed over.
        if (rig && rig->FindSkin("presetCash1")) decorSkeletons.emplace_back(renderer);
    }
    for (DecorItem* item : engine::World::FindAll<DecorItem>(true)) decorItems.emplace_back(item);
}

void DecorTestController::AddControls(engine::GameObject& group) {
    AddToggle(group, "Pets", petToggle, &DecorTestController::ShowPets);
    AddToggle(group, "Things", thingToggle, &DecorTestController::ShowThings);
    AddToggle(group, "Outlines", outlineToggle, &DecorTestController::ShowOutlines);
    layout::Button(group, "Default", 1, [this] { ChangeTo(Theme::Default); });
    layout::Button(group, "Cash", 1, [this] { ChangeTo(Theme::Cash1); });
    layout::Button(group, "Special", 1, [this] { ChangeTo(Theme::Special1); });
    layout::Button(group, "Unlock all things", 1, [this] { UnlockAllItems(); });
}

// The flag is held by reference, so it must live as long as the button; the callers pass members
// of this component. It is turned before show runs, because show reads the new value. Pets, for
// example, start as true: the first press makes the flag false, paints the button gray and lets
// ShowPets hide them.
void DecorTestController::AddToggle(engine::GameObject& group, const char* name, bool& isOn,
                                    void (DecorTestController::*show)()) {
    engine::Button& button = layout::Button(group, name, 1, {});
    // Reads the flag at each call, so it serves for the first colour and for those after a press.
    const auto color = [&isOn] { return isOn ? layout::kGreen : layout::kGray; };
    layout::SetBackground(button, color());
    button.onClick.Add(this, [this, &button, &isOn, color, show] {
        isOn = !isOn;
        layout::SetBackground(button, color());
        (this->*show)();
    });
}

void DecorTestController::ShowPets() {
    // An empty list is filled again at the next press, so pets may still arrive before the first
    // find; those that come after it are not affected. The parent objects are kept, not the pets'
    // own.
    if (pets.empty())
        for (PetBehaviour* pet : engine::World::FindAll<PetBehaviour>()) pets.emplace_back(pet->object().Parent());
    for (const auto& pet : pets)
        if (pet) pet->SetActive(petToggle);
}

void DecorTestController::ShowOutlines() {
    for (const auto& skeleton : decorSkeletons) {
        if (!skeleton) continue;
        skeleton->outlineColor = layout::kRed;
        // The width alone does the switching: 0.04 when on, 0 when off. The colour may therefore
        // be set in both cases.
        skeleton->outlineWidth = outlineToggle ? kOutline : 0;
    }
}

void DecorTestController::ShowThings() {
    // The flag starts as true and is turned before this runs, so the first press hides and Restore
    // has something to bring back.
    if (thingToggle) return hiddenThings.Restore();
    std::vector<engine::Ref<engine::GameObject>> things;
    for (const auto& item : decorItems)
        if (item->GetThing()) things.push_back(item->GetThing());
    hiddenThings.Hide(things);
}

void DecorTestController::UnlockAllItems() {
    if (auto* presents = GiftBoxController::Instance()) presents->PrepareGifts();
    DestroyAll<DynamicGiftBoxEntity>();
    DestroyAll<Trash>();
    // Saved last, so that the data takes in what the steps before have changed.
    DataHandler::SaveAllData();
}

void DecorTestController::ChangeTo(Theme theme) {
    // Items still locked by progress keep the theme they have.
    for (const auto& item : decorItems)
        if (!item->ItemLockedByProgress()) item->ChangeTheme(theme, false);
}

}  // namespace game
