/*
 * Makes eggs from recipes, from the choice in the panel to the egg in its basket, and keeps the
 * panel in step with plants and baskets. SelectRecipe takes the plants and records the egg at
 * once, then starts MakeEgg, whose routines play out one after another what is already booked:
 * vegetables are sucked in, the egg is painted and then carried. selectedBasket links the choice
 * to the carrying, and the making slot keeps the panel shut until the machine is done. SetHatched
 * later brings the companion into the scene.
 */
#include "game/sanctuary/companionhatching.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/scrollrect.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/dressup/dressupcategory.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/egg.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/recipebutton.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/sanctuary/vegetabledisplay.h"
#include "game/sanctuary/vegetabledisplaycontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/log.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/secondtap.h"
#include "game/ui/slideuppanel.h"

namespace game {

using namespace engine;

namespace {
// Tracks play side by side: the clips of the work replace one another on kWork while the idle loop
// and the colours of the recipe run on.
constexpr int kPaint = 0, kSpray = 1, kIdle = 2, kWork = 3;               // tracks of the machine
constexpr float kSuckTime = 0.1f, kSprayDelay = 0.5f, kSprayTime = 0.5f;  // seconds

bool IsReady(const Ref<RecipeButton>& recipe) {
    return recipe->IsReady();
}
}  // namespace

void CompanionHatching::Created() {
    MonoSingleton::Created();
    // The lists are gathered here, before Started and the panel's methods go through them. Their
    // order decides which recipe or basket is found first.
    for (auto* button : recipePanel->object().GetAllInChildren<RecipeButton>(true)) recipeButtons.emplace_back(button);
    for (auto* display : recipePanel->object().GetAllInChildren<VegetableDisplay>(true))
        recipesVegetableDisplay.emplace_back(display);
    for (Basket* basket : World::FindAll<Basket>(true)) baskets.emplace_back(basket);
    machineAnimController->SetAnimation("02idle", kIdle).SetLoop(true);
    machineAnimController->SetAnimation("03music", kWork).SetLoop(true);
    // Stays off until UpdateRecipePanelButtonInteractable has looked at baskets, tutorial and
    // machine.
    recipePanelButton->SetInteractable(false);
}

void CompanionHatching::Started() {
    for (const auto& button : recipeButtons)
        if (SanctuaryDataController::The().IsCompanionUnlocked(button->Recipe().Breed)) button->SetHatched();
}

// --- the panel of recipes --------------------------------------------------------------------------------------------

void CompanionHatching::OnPointerClick(PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    PlaySound("Click");
    OpenRecipePanel();
    panelOpenedFromHatchMachine = recipePanel->IsShown();
}

void CompanionHatching::OpenRecipePanel() {
    if (!SanctuaryManager::IsTutorialStep(SanctuaryTutorial::ChooseEgg) || Basket::IsHatching()) return;
    // Comes before the checks below, so the view moves to the machine even if the panel then stays
    // shut, and the player sees why when all baskets are occupied.
    RoomModules::The().MoveToModule(GetInParents<Module>(true));
    if (!FindEmptyBasket()) return DisplayAllBasketsOccupied();
    if (making.IsRunning() || recipePanel->IsShown() || IsSecondTap()) return;
    recipePanel->Show();
    vegetableDisplayPanel->Hide();
    ShowNextRecipe();
}

// The list is many screens wide: it opens where there is something to make, or else where eggs are still missing.
void CompanionHatching::ShowNextRecipe() {
    // The first recipe in list order that is ready wins; failing that, the first that is not over.
    // If all are over, the list stays where it is.
    auto next = std::ranges::find_if(recipeButtons, IsReady);
    if (next == recipeButtons.end())
        next = std::ranges::find_if(recipeButtons, [](const auto& recipe) { return !recipe->IsOver(); });
    auto* list = recipePanel->GetInChildren<ScrollRect>();
    if (list && next != recipeButtons.end()) list->ShowAtLeft(Existing((*next)->object().Parent()));  // with its seeds
}

void CompanionHatching::CloseRecipePanel() {
    panelOpenedFromHatchMachine = false;
    // A running egg still needs its basket in CarryEgg, so the choice is forgotten only when the
    // machine is at rest. Otherwise a basket picked for a cancelled choice would receive the next
    // egg.
    if (!making.IsRunning()) selectedBasket = nullptr;
    recipePanel->Hide();
    vegetableDisplayPanel->Show();
}

void CompanionHatching::SelectBasket(Basket& basket) {
    if (making.IsRunning() || Basket::IsHatching()) return;
    selectedBasket = &basket;
    OpenRecipePanel();
}

void CompanionHatching::UpdateRecipePanelButtonInteractable() {
    const bool usable = FindEmptyBasket() && !making.IsRunning() && SanctuaryManager::IsTutorialFinished();
    recipePanelButton->SetInteractable(usable);
    // The egg is a graphic of its own on the button, so it is given the button's disabled look by
    // hand.
    recipePanelButtonEgg->gray = usable ? 0 : recipePanelButton->disabledGray;
    recipePanelButtonEgg->color = usable ? Color() : recipePanelButton->disabledColor;
    readyBadge->SetActive(usable && std::ranges::any_of(recipeButtons, IsReady));
}

void CompanionHatching::ShowAmount(PlantEnum plant, int held) {
    for (const auto& display : recipesVegetableDisplay)
        if (display->IsType(plant)) display->UpdateAmount(held);
    // Recipes judge for themselves whether they are ready, so they must get the new amount before
    // the button and its badge are updated below.
    for (const auto& button : recipeButtons)
        if (button->Recipe().ResourcesNeeded.plantName == plant) button->SetUp(held);
    UpdateRecipePanelButtonInteractable();
}

int CompanionHatching::GetNeededAmount(PlantEnum plant) const {
    int amount = 0;
    // Recipes that are over no longer count. If three recipes take 3, 5 and 4 of a plant and the
    // first is over, 9 are needed. Gathering compares this with what is held and growing.
    for (const auto& button : recipeButtons)
        if (const auto& [needed, count] = button->Recipe().ResourcesNeeded; needed == plant && !button->IsOver())
            amount += count;
    return amount;
}

Basket* CompanionHatching::FindEmptyBasket() const {
    for (const auto& basket : baskets)
        if (!basket->HasEgg()) return basket.Get();
    return nullptr;
}

void CompanionHatching::DisplayAllBasketsOccupied() const {
    for (const auto& basket : baskets) basket->ShowOccupied();
}

// --- choosing a recipe -----------------------------------------------------------------------------------------------

void CompanionHatching::SelectRecipe(RecipeButton& recipeButton) {
    if (IsSecondTap()) return;
    const RecipeInfoSO& recipe = recipeButton.Recipe();
    const auto& [plant, needed] = recipe.ResourcesNeeded;
    SanctuaryDataController& record = SanctuaryDataController::The();
    // Checked before anything is changed: with too few plants the panel stays open, no basket is
    // taken and nothing is booked.
    if (record.GetPlantsAmount(plant) < needed) {
        OnNotEnough(plant);
        return;
    }
    recipePanel->Hide();
    vegetableDisplayPanel->Show();
    // Must be noted before the next line fills selectedBasket, since afterwards a basket the
    // player chose looks the same as one that was found.
    const bool fromBasket = bool(selectedBasket);
    if (!fromBasket) selectedBasket = FindEmptyBasket();
    if (!selectedBasket) {
        DisplayAllBasketsOccupied();
        return;
    }
    selectedBasket->SetRecipeInfo(recipe);
    // Reads panelOpenedFromHatchMachine, so it has to come before the flag is reset.
    SendEggEvents(recipe.Breed, fromBasket);
    panelOpenedFromHatchMachine = false;

    // The whole price is taken before the machine starts. With 7 held and 3 needed the record says
    // 4 from here on, while the shelf still counts down vegetable by vegetable.
    record.AddRemovePlants(plant, -needed);
    record.Incubated(selectedBasket->GetId(), recipe);
    if (recipe.Breed == SanctuaryManager::kTutorialCompanion)
        SanctuaryManager::The().IncreaseTutorialProgress(SanctuaryTutorial::ChooseEgg, true);
    recipeButton.SetHatching();
    making.Start(*this, MakeEgg(&recipe));
    // Runs after the start, so it finds the machine busy and switches the button off.
    UpdateRecipePanelButtonInteractable();
}

void CompanionHatching::SendEggEvents(CompanionBreed breed, bool fromBasket) const {
    const char* place = fromBasket                    ? "eggs_planted_from_basket"
                        : panelOpenedFromHatchMachine ? "eggs_planted_from_shop"
                                                      : "eggs_planted_from_machine";
    VantelEventsManager::SendCustomEvent("Player Behavior", "Sanctuary", "Eggs Planted From", place);
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Purchases",
                                         ToString(breed) + "_purchase_time");
}

void CompanionHatching::OnNotEnough(PlantEnum plant) const {
    PlaySound("SN-ui-not-enough-money");
    for (const auto& display : recipesVegetableDisplay)
        if (display->IsType(plant)) display->VisualizeNotEnough();
}

// --- the machine at work ---------------------------------------------------------------------------------------------

Routine CompanionHatching::MakeEgg(Ref<const RecipeInfoSO> recipe) {
    const std::string colour = ToString(recipe->PaintColor);
    machineAnimController->SetAnimation("00color" + colour, kPaint).SetLoop(true);
    machineAnimController->SetAnimation("01color" + colour + "Paint", kSpray).SetLoop(true);
    co_await CollectVegetables(recipe);
    co_await PaintEgg(recipe->Breed);
    co_await CarryEgg();
    machineAnimController->SetAnimation("03music", kWork);
    // The button's update asks whether making is running, so the slot has to be released first or
    // the button would stay off.
    making.Stop();  // it can make the next one
    UpdateRecipePanelButtonInteractable();
}

Routine CompanionHatching::CollectVegetables(Ref<const RecipeInfoSO> recipe) {
    const PlantEnum plant = recipe->ResourcesNeeded.plantName;
    VegetableDisplayController::The().ScrollToVegetable(plant);
    co_await Played(machineAnimController, "03collectFruit1", kWork);
    // The resting place is noted while the bone still follows the animation; it is the way back
    // for the nozzle at the end.
    const Vec3 rest = object().ToLocal(nozzleBone->object().Position());
    nozzleBone->mode = UtilityBone::Mode::Override;
    const Vec3 front = object().ToLocal(collectPos->Position());
    co_await MoveBone(nozzleBone, front, false);

    // Vegetables are images of the interface, but the nozzle stands in the scene. Its point goes
    // to the screen through the scene's camera and back through the interface's camera at depth
    // flyZAxis, so both meet at the same spot on the screen.
    const Vec3 pixels = mainCamera->WorldToScreen(nozzleFront->Position());
    const Vec3 mouth = UICamera->ScreenToWorld(Vec3(pixels.x, pixels.y, flyZAxis)) + vegetableCollectOffset;
    // The plants are already off the record, so the ones yet to fly are added for show. With 4
    // left of 7 and a price of 3, left runs 2, 1, 0 and the shelf shows 6, 5, 4. The record is
    // read anew each time, so a harvest in between is counted.
    for (int left = recipe->ResourcesNeeded.plantsAmount - 1; left >= 0; --left) {
        const int held = SanctuaryDataController::The().GetPlantsAmount(plant);  // more may come meanwhile
        // Not awaited: the next vegetable leaves after spawnDelay, whether or not the machine has
        // finished with this one.
        Start(CollectVegetable(plant, held + left, mouth));
        co_await Seconds(spawnDelay);
    }
    co_await MoveBone(nozzleBone, rest, false);
    nozzleBone->mode = UtilityBone::Mode::Follow;
}

Routine CompanionHatching::CollectVegetable(PlantEnum plant, int amountLeft, Vec3 target) {
    VegetableDisplayController& shelf = VegetableDisplayController::The();
    // The shelf counts down as the vegetable leaves it, before the flight and even if no display
    // is found. A missing display costs just the picture, as the making of the egg does not wait
    // for this routine.
    shelf.OnVegetableGain(plant, amountLeft);
    const VegetableDisplay* display = shelf.GetVegetableDisplay(plant);
    if (!display) {
        Log::ErrorFormat(this, "{0} fruit sprite was not found", {plant});
        co_return;
    }
    const Ref<GameObject> vegetable = &shelf.MakeVegetable(plant, shelf.PlaceOf(*display));
    const Vec3 start = vegetable->Position();
    tween::Value(vegetable, 0, 1, kSuckTime, [=, this](float share) {
        vegetable->SetPosition(Lerp(start, target, share));
        // With the defaults of 1 and 0.4 a vegetable halfway there is 0.7 of its size.
        vegetable->SetLocalScale(Vec3(Lerp(vegetableScaleFrom, vegetableScaleTo, share)));
        vegetable->Need<Image>().color.a = fadeCurve.At(share);
    });
    co_await Seconds(kSuckTime);
    vegetable->Destroy();
    // Vegetables may overlap here, and each starts this clip anew on the same track. The loop may
    // follow only where Played reports true, or it would cut into the clip of a later vegetable.
    const bool isLast = co_await Played(machineAnimController, "03collectFruit2", kWork);
    if (isLast) machineAnimController->SetAnimation("03collectFruitLoop", kWork).SetLoop(true);
}

Routine CompanionHatching::PaintEgg(CompanionBreed breed) {
    co_await Played(machineAnimController, "03openGlass", kWork);
    egg = &SpawnEgg(*eggHolder, breed);
    egg->Animations().SetAlpha(0);  // a white one lies there until it is sprayed
    // Not awaited, so it runs alongside the paint clip below: the colour starts to show after 0.5
    // s and is full after 1 s.
    tween::Fade(egg->Animations().GetSkeletonAnimation(), 1, kSprayTime).Delay(kSprayDelay);
    co_await Played(machineAnimController, "03paint", kWork);
    // Set up before the grab starts, so both count from the same moment. A grab of 2 s with a
    // share of 0.5 brings the masks in after 1 s.
    const float masksAt = machineAnimController->GetAnimationDuration("03grab") * enableMasksAtTime;
    tween::Call(this, masksAt, [this] { SetMasksActive(true); });
    co_await Played(machineAnimController, "03grab", kWork);
    co_await Played(machineAnimController, "03place", kWork);
}

Routine CompanionHatching::CarryEgg() {
    const Vec3 rest = object().ToLocal(suctionCupBone->object().Position());
    suctionCupBone->mode = UtilityBone::Mode::Override;
    // The basket is in the scene, so its place is turned into the machine's own space, as MoveBone
    // expects.
    const Vec3 basket = object().ToLocal(selectedBasket->object().Position() + basketOffset);
    co_await MoveBone(suctionCupBone, basket, true);
    SoundsController::The().PlayOneShot("SN-hatch-machine-releasing-egg", machineAnimController->GetAudioSource(), 1);
    // From here on the egg is the basket's concern. This needs selectedBasket, which is cleared
    // just below so that the next egg starts without a choice. The slot stays taken until the arm
    // is back and the glass is closed.
    selectedBasket->Incubate(*egg);

    SetMasksActive(false);
    selectedBasket = nullptr;
    machineAnimController->SetAnimation("03place", kWork).SetLoop(true);
    co_await MoveBone(suctionCupBone, rest, true);
    suctionCupBone->mode = UtilityBone::Mode::Follow;
    co_await Played(machineAnimController, "03closeGlass", kWork);
}

// Places are relative to the machine, which may be put to the other end of the garden meanwhile.
Routine CompanionHatching::MoveBone(Ref<UtilityBone> bone, Vec3 to, bool inArc) {
    GameObject& handle = bone->object();
    const Vec3 from = object().ToLocal(handle.Position());
    // A moveDuration of 0 skips the loop, so there is no division by zero, and the bone goes
    // straight to its target.
    for (float time = 0; time < moveDuration; time += Time::Delta()) {
        const float share = time / moveDuration;
        const Vec3 arc(0, inArc ? yArc.At(share) : 0, 0);
        // The target is turned into world space anew in each frame, so the bone goes along if the
        // machine is moved. The arc is added afterwards and thus lifts along the world's y axis,
        // however the machine is turned.
        handle.SetPosition(object().ToWorld(Lerp(from, to, share)) + arc);
        co_await NextFrame();
    }
    // The loop rarely ends exactly on time: 0.6 s in frames of 0.25 s gives shares of 0, 0.42 and
    // 0.83, and this line does the rest. No arc is added, so yArc has to end at 0 or the bone
    // jumps.
    handle.SetPosition(object().ToWorld(to));
}

void CompanionHatching::SetMasksActive(bool state) {
    for (const auto& mask : suctionCupMasks) mask->SetActive(state);
}

// --- eggs and companions ---------------------------------------------------------------------------------------------

Egg& CompanionHatching::SpawnEgg(GameObject& parent, CompanionBreed breed) const {
    Egg& spawned = Assets::Load<Prefab>("sanctuary/Egg")->Instantiate(&parent).Need<Egg>();
    spawned.SetBreed(breed);
    return spawned;
}

RecipeButton* CompanionHatching::FindRecipe(CompanionBreed breed) const {
    for (const auto& button : recipeButtons)
        if (button->Recipe().Breed == breed) return button.Get();
    return nullptr;
}

Ref<const RecipeInfoSO> CompanionHatching::GetRecipeInfoSO(CompanionBreed breed) {
    RecipeButton* button = FindRecipe(breed);
    if (!button) return {};
    // More than a lookup: it also marks the recipe as hatching, so that the panel agrees with the
    // egg in the basket.
    button->SetHatching();
    return &button->Recipe();
}

void CompanionHatching::SetHatched(const RecipeInfoSO& recipe) {
    if (RecipeButton* button = FindRecipe(recipe.Breed)) button->SetHatched();
    SetCompanionActiveInScene(recipe.Breed);
    UpdateDressUp();
}

void CompanionHatching::SetCompanionActiveInScene(CompanionBreed breed) {
    for (auto* companion : World::FindAll<SanctuaryCompanionController>(true)) {
        // Both sides are reduced by KindOf before they are compared, so the companion is matched
        // by kind. The first match is switched on and initialized, and the search ends.
        if (KindOf(companion->GetKind()) != KindOf(breed)) continue;
        companion->object().SetActive(true);
        companion->Initialize();
        return;
    }
}

// The tab shows the new companion.
void CompanionHatching::UpdateDressUp() {
    // A closed tab is left alone. An open one is switched off and on again, so that it is set up
    // afresh with the companion activated just before.
    if (!companionsDressupCategory || !companionsDressupCategory->IsCategoryOpen()) return;
    companionsDressupCategory->SetCategoryActiveState(false);
    companionsDressupCategory->SetCategoryActiveState(true);
}

// --- authored values -------------------------------------------------------------------------------------------------

void CompanionHatching::Fields(FieldList& f) {
    // Lists found in Created and the state of the current egg are left out, as they arise while
    // the game runs.
    MonoSingleton::Fields(f);
    f("recipePanel", recipePanel);
    f("machineAnimController", machineAnimController);
    f("vegetableDisplayPanel", vegetableDisplayPanel);
    f("mainCamera", mainCamera);
    f("UICamera", UICamera);
    f("flyZAxis", flyZAxis);
    f("nozzleBone", nozzleBone);
    f("nozzleFront", nozzleFront);
    f("collectPos", collectPos);
    f("fadeCurve", fadeCurve);
    f("vegetableCollectOffset", vegetableCollectOffset);
    f("moveDuration", moveDuration);
    f("spawnDelay", spawnDelay);
    f("vegetableScaleFrom", vegetableScaleFrom);
    f("vegetableScaleTo", vegetableScaleTo);
    f("eggHolder", eggHolder);
    f("basketOffset", basketOffset);
    f("suctionCupMasks", suctionCupMasks);
    f("enableMasksAtTime", enableMasksAtTime);
    f("suctionCupBone", suctionCupBone);
    f("yArc", yArc);
    f("recipePanelButton", recipePanelButton);
    f("recipePanelButtonEgg", recipePanelButtonEgg);
    f("readyBadge", readyBadge);
    f("companionsDressupCategory", companionsDressupCategory);
}

void CompanionHatching::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("OpenRecipePanel", &CompanionHatching::OpenRecipePanel);
    o("CloseRecipePanel", &CompanionHatching::CloseRecipePanel);
}

}  // namespace game
