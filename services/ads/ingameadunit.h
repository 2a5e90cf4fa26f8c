/*
 * Holds the settings of an ad surface and the state through which the scene and the networks share
 * it. The state goes from Disabled to Enabled to ShowingAd, and leaves ShowingAd by being
 * disabled. The network calls in through SetShowing and InvokeAdDisplayed, and the scene listens
 * to the events.
 */
#pragma once
// A surface in the scene, a board for example, on which an ad network may draw while the game goes on.

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/core/math.h"
#include "engine/data/dataasset.h"

namespace services {

class AdService;

class InGameAdUnitConfig : public engine::DataAsset {
public:
    ENGINE_NESTED_ENUM(RenderType, Video, Banner)

    RenderType renderType = RenderType::Video;
    engine::Vec2 aspectRatio{1, 1};
    // Width over height: {16, 9} gives about 1.78. The height must not be zero.
    float AspectRatio() const { return aspectRatio.x / aspectRatio.y; }
    void Fields(engine::FieldList& f) override;
};

class InGameAdUnit : public engine::Component {
public:
    enum class State { Disabled, Enabled, ShowingAd };

    bool Show();
    void SetShowing(AdService& service);  // for the network that draws here
    void InvokeAdDisplayed() { onAdDisplayed(*this); }
    void Interact();
    void SetHandleClick(bool value);
    bool HandleClick() const { return handleClick; }
    State CurrentState() const { return state; }

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

    engine::Ref<InGameAdUnitConfig> config;
    engine::Ref<engine::GameObject> placeholder;
    // Decides whether Interact passes anything on. It is separate from handleClick, which tells
    // click handlers whether to be active.
    bool interactableUnit = true;
    engine::Event<InGameAdUnit&> onInteract, onAdDisplayed;
    engine::Event<InGameAdUnit&, bool> onHandleClickStateChanged;

private:
    void DeactivatePlaceholderRenderer();

    bool deactivatePlaceholderRendererOnAwake = true;
    bool handleClick = true;
    // Not owned. It is set while an ad is showing and null otherwise.
    AdService* activeService = nullptr;
    State state = State::Disabled;
};

}  // namespace services
