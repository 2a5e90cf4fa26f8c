#pragma once
// The way to the garden's wardrobe and back: the pets already wait on its podium. The screen with the clothes lies over
// the garden, whose own buttons hide meanwhile.

#include <vector>

#include "game/shell/monosingleton.h"
#include "game/ui/hiddenobjects.h"

namespace game {

class SanctuaryWardrobe : public MonoSingleton<SanctuaryWardrobe> {
public:
    void Open();
    void Close();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> cameraPlace;  // in front of the podium
    engine::Ref<engine::GameObject> dressUpUi;
    std::vector<engine::Ref<engine::GameObject>> disableDuringDressUp;
    HiddenObjects hiddenInterface;
};

}  // namespace game
