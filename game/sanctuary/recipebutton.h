#pragma once
// A recipe: so many of one vegetable make the egg of one companion. Each companion hatches once.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/companions/sanctuarydata.h"

namespace engine {
class Graphic;
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class RecipeButton : public engine::Component {
public:
    const RecipeInfoSO& Recipe() const { return *recipe; }
    bool IsReady() const;                               // its vegetables are there
    bool IsOver() const { return blockAmountChanges; }  // its egg has been made
    void SetUp(int held);                               // of its vegetable
    void SetRecipe();                                   // its tap
    void SetHatching();                                 // the egg lies in a basket
    void SetHatched();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ShowCraftable(bool able);

    engine::Ref<engine::GameObject> companionGraphic;
    engine::Ref<engine::Graphic> eggGraphic;
    engine::Ref<engine::GameObject> checkMark, button, exclamationMark;
    engine::Ref<engine::Label> text;  // "1/3"
    engine::Ref<engine::Image> buttonImg;
    engine::Ref<engine::Sprite> btnActiveSprite, btnInactiveSprite;
    engine::Color textActiveColor, textInactiveColor;
    engine::Ref<RecipeInfoSO> recipe;
    bool blockAmountChanges = false;  // its time is over
};

}  // namespace game
