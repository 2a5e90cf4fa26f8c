#pragma once
// The garden: its camera, its panels and its tutorial.

#include "game/shell/monosingleton.h"

namespace game {

class SanctuaryManager : public MonoSingleton<SanctuaryManager> {
public:
    static bool IsTutorialFinished();
};

}  // namespace game
