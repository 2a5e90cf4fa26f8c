#pragma once
// On the panel of a won level: its coins, and the offer to get them twice for a film.

#include "engine/core/component.h"
#include "engine/core/enum.h"

namespace game {

class DoubleCoinsController : public engine::Component {
public:
    ENGINE_NESTED_ENUM(SceneNameEventPrefix, runner, match2, bubble_shooter, trash_panda)

    void Initialize();  // lays the offer out, for each level
    void SetCurrentReward(int reward) { currentReward = reward; }
    void OnWatchAdClicked();

    void Created() override { Initialize(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    SceneNameEventPrefix sceneNameEventPrefix = SceneNameEventPrefix::runner;
    int currentReward = 0;  // 0: not known yet
};

}  // namespace game
