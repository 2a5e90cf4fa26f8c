#include "tools/inspect/enter.h"

#include <algorithm>
#include <set>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/files.h"
#include "engine/skeleton/rig.h"
#include "engine/ui/button.h"
#include "engine/ui/eventtrigger.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/decoratable.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decoritem.h"
#include "game/decor/giftboxcontroller.h"
#include "game/decor/giftitem.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/decoritempurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/pets/actioncollidertrigger.h"
#include "game/pets/actionwithobject.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/touch/triggercollisiondetector.h"
#include "game/ui/buttononclick.h"
#include "tools/inspect/check.h"

using namespace engine;

namespace inspect {

namespace {

constexpr const char* kPatterns = "Gallery";  // shows what buttons look like

void Run(int frames) {
    for (int i = 0; i < frames; ++i) App::Get().Frame(1 / 60.0);
}

// Panels give these their action when they open: "next level", and the film that shortens a wait.
bool IsSetUpByItsPanel(const Button& button) {
    const std::string path = button.object().Path();
    return path.ends_with("/Next") || (path.ends_with("/Watch") && path.find("/Panels/Skip") != path.npos);
}

// The player is there already.
bool LeadsHere(const game::ButtonOnClick* button) {
    return button && game::ScenesManagement::IsActiveScene(button->scene);
}

bool DoesSomething(const Button& button) {
    const auto* behaviour = button.Get<game::ButtonOnClick>();
    return !button.onClick.IsEmpty() || !button.onClick.calls.empty() || (behaviour && behaviour->LoadsScene()) ||
           LeadsHere(behaviour) || button.Get<EventTrigger>() || IsSetUpByItsPanel(button);
}

// One that is switched off by itself is not in the game yet, or its owner shows it when it has work.
std::vector<Ref<Button>> ShownButtons() {
    std::vector<Ref<Button>> shown;
    for (Button* button : World::FindAll<Button>(true))
        if (button->IsEnabled() && button->object().IsActive()) shown.emplace_back(button);
    return shown;
}

void CheckButtons(std::vector<Ref<Button>> buttons, const std::string& where) {
    for (const auto& button : ShownButtons())
        if (std::ranges::find(buttons, button) == buttons.end()) buttons.push_back(button);
    for (const auto& button : buttons)
        if (button && !DoesSomething(*button))
            LogError(where + ": " + button->object().Path() + ": this button does nothing");
}

void CheckSmallGame(const std::string& where) {
    if (game::MiniGameStage::Instance() && !game::ScenesManagement::IsCurrentSceneMiniGame())
        LogError(where + ": a small game that is missing in kMiniGames (game/records/scenes.h)");
}

void CheckArcade(const std::string& where) {
    const auto buttons = World::FindAll<game::ButtonOnClick>(true);
    for (const game::Scenes smallGame : game::kMiniGames)
        if (std::ranges::none_of(buttons, [&](const auto* b) { return b->LoadsScene() && b->scene == smallGame; }))
            LogError(where + ": no card in the arcade leads to " + ToString(smallGame));
}

// A pet that waits for what nothing here can give never wants anything else.
void CheckNeeds(const std::string& where) {
    for (const game::PetNeed& need : game::RoomPetBehaviour::PetsInRoom().front()->Needs().All()) {
        const std::string name = ToString(need.GetNeedType());
        if (!game::ActionControllerBase::GetSpecificAction(need.GetNeedType()))
            LogError(where + ": pets need " + name + ", and no activity has this actionType");
        else if (!need.WasGiftUnboxed())
            LogError(where + ": pets never ask for " + name + ": it has no correspondingGiftBox");
    }
}

// Pets never set out for what has no place for them. Only the wardrobe fetches them itself.
void CheckPlaces(const std::string& where) {
    game::RoomPetBehaviour& pet = *game::RoomPetBehaviour::PetsInRoom().front();
    for (game::ActionWithObject* activity : World::FindAll<game::ActionWithObject>())
        if (activity->GetActionType() != game::PetState::DressUp &&
            !game::HasStartPosition(activity->GetActionStartPosition(pet)))
            LogError(where + ": " + activity->object().Path() + ": pets have no place here (dynamicPositions)");
}

// Of two activities for one state pets know only the first.
void CheckActivities(const std::string& where) {
    for (const game::ActionWithObject* activity : World::FindAll<game::ActionWithObject>())
        if (game::ActionControllerBase::GetSpecificAction(activity->GetActionType()) != activity)
            LogError(Format("{}: {}: pets never come: something else has the actionType {}, too", where,
                            activity->object().Path(), ToString(activity->GetActionType())));
    for (const auto* trigger : World::FindAll<game::ActionColliderTrigger>())
        if (!trigger->GetActionController())
            LogError(where + ": " + trigger->object().Path() + ": pets can't be put here (actionController)");
}

// A thing that is bought comes in the present that its looks name.
void CheckPresents(const std::string& where) {
    for (const game::DecorItem* item : World::FindAll<game::DecorItem>(true)) {
        const game::GiftItem* gift = item->GetCorrespondingGiftBox().Get();
        const std::string& name = item->ItemData().correspondingGiftName;
        if (name != (gift ? gift->object().name : ""))
            LogError(Format("{}: {}: its looks name the present \"{}\", not its correspondingGiftBox", where,
                            item->object().Path(), name));
        else if (gift && gift->GetItem() != item->GetThing().Get())
            LogError(where + ": " + item->object().Path() + ": its thing isn't in its correspondingGiftBox");
    }
}

// What can't be moved stays where it is, also inside another thing.
void CheckFloors(const std::string& where) {
    const auto floors = World::FindAll<game::TriggerCollisionDetector>();
    for (auto one = floors.begin(); one != floors.end(); ++one)
        for (auto other = std::next(one); other != floors.end(); ++other)
            if ((*one)->IsOn(**other))
                LogError(where + ": " + (*one)->object().Path() + " and " + (*other)->object().Path() +
                         ": on the same floor");
}

// A skin that is missing is reported by who should wear it.
void WearEveryLook(const std::string& where) {
    for (auto* part : World::FindAll<game::Decoratable>(true))
        for (const auto& [name, value] : EnumNames(game::Theme{}).entries) {
            const auto theme = static_cast<game::Theme>(value);
            if (part->HasThemeSetup(theme))
                part->ChangeItemTheme(theme, false, false);
            else
                LogError(
                    Format("{}: {}: {}: has no look for {}", where, part->object().Path(), part->Type().name, name));
        }
}

// Who can be dressed has a skin for all that there is to wear.
void CheckClothes(const std::string& where) {
    const Rig& rig = *game::RoomPetBehaviour::PetsInRoom().front()->Animations().GetSkeletonDataAsset();
    for (const auto& item : game::ShopController::The().Clothes())
        if (!item->Attachment()->GetAttachedSkin(rig))
            LogError(where + ": " + item->object().Path() + ": " + rig.name + " has no skin \"" + item->GetName() +
                     "\"");
}

struct Decor {
    std::set<const game::DecorDataContainerSO*> standing, forSale;

    void Note() {
        for (const auto* item : World::FindAll<game::DecorItem>(true)) standing.insert(&item->ItemData());
        for (const auto* card : World::FindAll<game::DecorItemPurchasable>(true)) forSale.insert(&card->ItemData());
    }
};

// Looks of what stands nowhere would still be given as presents, and a toy that nobody sells never comes.
void CheckDecor(const Decor& found) {
    for (const auto* data : game::DecorDataContainerSO::All()) {
        const std::string file = "data/decor/" + data->Id() + ".json";
        if (!found.standing.contains(data)) LogError(file + ": no DecorItem has these looks");
        if (data->marketPrice > 0 && !found.forSale.contains(data))
            LogError(file + ": has a marketPrice, but no card in a market");
    }
}

void CheckRoom(const std::string& where) {
    if (game::RoomPetBehaviour::PetsInRoom().empty()) return;
    game::GiftBoxController::The().UnboxAllGifts();
    Run(60);
    CheckArcade(where);
    CheckNeeds(where);
    CheckPlaces(where);
    CheckActivities(where);
    CheckPresents(where);
    CheckFloors(where);
    CheckClothes(where);
}

}  // namespace

void EnterEveryScene() {
    while (World::ActiveScene() != App::Get().Options().scene) Run(1);  // the intro makes what all scenes share
    game::SavedStats::SetStat("tutorial_progress", 8);                  // known to the player
    std::vector<Ref<Button>> buttons;  // also those that this player has no use for yet
    Decor decor;
    const Subscription loads = World::OnSceneLoaded().Add([&](const std::string&) { buttons = ShownButtons(); });
    for (const std::string& name : FoldersIn(ShippedFolder() / "scenes")) {
        if (name == kPatterns) continue;
        World::LoadScene(name);
        Run(60);
        if (World::ActiveScene() != name) continue;  // the intro leads on to a room
        CheckButtons(buttons, "scenes/" + name);
        CheckSmallGame("scenes/" + name);
        decor.Note();
        WearEveryLook("scenes/" + name);
        CheckRoom("scenes/" + name);
    }
    World::OnSceneLoaded().Remove(loads);
    CheckDecor(decor);
}

}  // namespace inspect
