/*
 * Puts up a strip made from a prefab and takes it down with the Banner that owns it. The
 * constructor hooks up the click and then places the button's rectangle.
 */
#include "platform/ads/banner.h"

#include "engine/core/asset.h"
#include "engine/data/prefab.h"
#include "engine/ui/button.h"
#include "engine/ui/recttransform.h"

namespace platform {

namespace {

constexpr float kWidth = 640, kHeight = 100, kLargeHeight = 180;  // canvas units

void Place(engine::RectTransform& strip, const BannerFormat& format) {
    const float edge = format.atTop ? 1 : 0;
    const bool wide = format.size == BannerFormat::Size::Adaptive;
    // An adaptive strip is anchored from 0 to 1, so a size of 0 below means the full width. The
    // others hang on the middle and are 640 wide.
    strip.SetAnchors({wide ? 0 : 0.5f, edge}, {wide ? 1 : 0.5f, edge});
    strip.SetPivot({0.5f, edge});
    strip.SetAnchoredPosition({0, 0});
    strip.SetSizeDelta({wide ? 0 : kWidth, format.size == BannerFormat::Size::Large ? kLargeHeight : kHeight});
}

}  // namespace

Banner::Banner(const BannerFormat& format, std::function<void()> clicked)
    : object(&engine::Assets::Load<engine::Prefab>("ui/Banner")->Instantiate()) {
    object->Persist();
    auto& button = engine::Existing(object->GetInChildren<engine::Button>(true));
    button.onClick.Add(std::move(clicked));
    Place(engine::MakeRect(button.object()), format);
}

Banner::~Banner() {
    if (object) object->Destroy();
}

}  // namespace platform
