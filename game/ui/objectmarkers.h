#pragma once
// Components that switch their object off, tell when it is switched, or name objects.

#include <string>
#include <vector>

#include "engine/core/component.h"

namespace game {

class DisableOnAwake : public engine::Component {
public:
    void Created() override { object().SetActive(false); }
};

class LogMsgOnEnable : public engine::Component {
public:
    void Enabled() override;
};

class LogMsgOnDisable : public engine::Component {
public:
    void Disabled() override;
};

// Numbers the objects of a list by their names, "Slot 1", "Slot 2" ..., also when the list changes.
class ContentRenamer : public engine::Component {
public:
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    std::string renameTo;
    std::vector<engine::Ref<engine::GameObject>> contentToRename;
};

}  // namespace game
