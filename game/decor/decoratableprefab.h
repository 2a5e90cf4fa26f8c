#pragma once
// A part of a decor item that is an object of its own in each theme: a copy of the theme's template takes the place of
// the one before.

#include <vector>

#include "game/decor/decoratable.h"

namespace engine {
class Prefab;
class SpriteRenderer;
}  // namespace engine

namespace game {

class DecoratablePrefab : public Decoratable {
public:
    bool HasThemeSetup(Theme theme) const override;
    void SetColor(engine::Color color) override;

    void Created() override;
    void Fields(engine::FieldList& f) override;

protected:
    void ChangeTheme(Theme theme) override;
    engine::GameObject& Shown() override { return *currentItem; }

private:
    struct DecoratablePrefabData {
        Theme theme = Theme::Default;
        engine::Ref<engine::Prefab> prefab;
        void Fields(engine::FieldList& f);
    };
    void Show(engine::GameObject& item);

    engine::Ref<engine::GameObject> currentItem, parent;
    std::vector<DecoratablePrefabData> prefabs;
    std::vector<engine::Ref<engine::SpriteRenderer>> renderers;
    engine::Vec3 localPosition{0};
};

}  // namespace game
