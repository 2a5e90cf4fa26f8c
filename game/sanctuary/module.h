#pragma once
// One room of the garden, 16 units wide. The companions that live in it go along when it is put to the other end.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/wiredevent.h"

namespace game {

class SanctuaryCompanionController;

class Module : public engine::Component {
public:
    void StopCompanions();
    void ResumeCompanions();
    void ResetCompanionsMovement();
    void ChangeToModule() { onChangeTo.Raise(); }
    void ChangeFromModule() { onChangeFrom.Raise(); }

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    template <class Call>
    void ForEachCompanion(Call call) const;  // that is seen

    std::vector<engine::Ref<SanctuaryCompanionController>> companionsList;  // that live in it
    engine::WiredEvent onChangeTo, onChangeFrom;                            // it is in front now, it no longer is
};

}  // namespace game
