#pragma once
// The page that tells the test group of this installation and puts it into another one.

#include "engine/core/component.h"
#include "services/base/appconfigdata.h"

namespace engine {
class Button;
class Label;
class ScrollRect;
class TextField;
}  // namespace engine

namespace services {

class ContentAB final : public engine::Component {
public:
    void Init();
    void Update() override;

private:
    void InitEntries();
    void AddTest(const AppConfigABTest& test);
    void AssignCustomTest();

    engine::Ref<engine::Label> current;
    engine::Ref<engine::ScrollRect> content;
    engine::Ref<engine::TextField> customTest, customVariant;
    engine::Ref<engine::Button> customAssign;
};

}  // namespace services
