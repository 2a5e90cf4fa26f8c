#pragma once
// What a pet is doing. Most values are also the key under which a room activity registers itself.

#include "engine/core/enum.h"

namespace game {

ENGINE_ENUM(PetState, Dragged, Idling, Walking, Drinking, Eating, Wc, Bathing, Sleeping, Arcade, InteractingWithPets,
            Hatching, Closeup, Piano, InteractingWithBall, Box, ScratcherJump, Massager, BallsMachine, DressUp,
            PlayingWithMiniBall, DropMiniBall, SwingSausage, SwingTire, WaterToy, BubbleMachine, AskingBubbleMachine,
            LavaLamp, AnimatingMovement, ObstacleCourse, GrassBag, Trampoline, Xylophone, Teleport,
            InvisibilityTransition, AfterActionAdjustingPos, Portal, None, SnappingToAction, Roaming, Zoomies,
            WalkingToAction, Multiplied, TreeSlide, Seesaw, FerrisWheel, Disabled, Confetti, ChocEggSniffingOut,
            ChocEggEating, Dancing, ScratcherToy, HatchCelebration, Market, FrisbeeWindow, FrisbeeChasing, FrisbeeCatch,
            SpringToy, MiniTree, TugRope, LaserWindow, HowlMeter, Tablet, JackInTheBox, DDR)

}  // namespace game
