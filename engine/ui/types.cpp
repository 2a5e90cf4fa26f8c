/*
 * Registers the user interface components, each as a class paired with the name by which it is
 * known. AddUiTypes is a plain list of such calls, grouped into layout basics, graphics, controls,
 * layout groups and pointer handling.
 */
#include "engine/ui/types.h"

#include "engine/core/componenttype.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/cover.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/eventtrigger.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/outline.h"
#include "engine/ui/pointerraycaster.h"
#include "engine/ui/rawimage.h"
#include "engine/ui/rectmask.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/safearea.h"
#include "engine/ui/scrollbar.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/skeletongraphic.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "engine/ui/toggle.h"

namespace engine {

// Scene files refer to components by these strings, so changing one breaks files that still use
// the old name, even if the class keeps its own. A new component needs its header above and a line
// here.
void AddUiTypes() {
    Add<RectTransform>("RectTransform");
    Add<Canvas>("Canvas");
    Add<CanvasGroup>("CanvasGroup");
    Add<SafeArea>("SafeArea");
    Add<RectMask>("RectMask");
    Add<Outline>("Outline");

    Add<Image>("Image");
    Add<RawImage>("RawImage");
    Add<Label>("Label");
    Add<Cover>("Cover");
    Add<HitArea>("HitArea");
    Add<SkeletonGraphic>("SkeletonGraphic");

    Add<Button>("Button");
    Add<Toggle>("Toggle");
    Add<Slider>("Slider");
    Add<Scrollbar>("Scrollbar");
    Add<ScrollRect>("ScrollRect");
    Add<Dropdown>("Dropdown");
    Add<TextField>("TextField");

    Add<HorizontalLayoutGroup>("HorizontalLayoutGroup");
    Add<VerticalLayoutGroup>("VerticalLayoutGroup");
    Add<GridLayoutGroup>("GridLayoutGroup");
    Add<LayoutElement>("LayoutElement");
    Add<ContentSizeFitter>("ContentSizeFitter");

    Add<EventTrigger>("EventTrigger");
    Add<PointerRaycaster>("PointerRaycaster");
}

}  // namespace engine
