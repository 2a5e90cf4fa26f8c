#pragma once
// Says that there is no film to watch just now. Opened by every offer that is paid by an ad.

#include "game/shell/monosingleton.h"

namespace game {

class NoAdsPanel : public MonoSingleton<NoAdsPanel> {
public:
    void OpenPanel();

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::GameObject> panel;
};

}  // namespace game
