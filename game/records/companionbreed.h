#pragma once
// The small creatures that follow pets: eleven kinds in three tiers. Numbers are stored in records.

#include "engine/core/enum.h"

namespace game {

ENGINE_ENUM(CompanionBreed, None, Frog1, Frog2, Frog3, Butterfly1, Butterfly2, Butterfly3, Alpaca1, Alpaca2, Alpaca3,
            Hamsters1, Hamsters2, Hamsters3, Gecko1, Gecko2, Gecko3, Duck1, Duck2, Duck3, Unicorn1, Unicorn2, Unicorn3,
            Bird1, Bird2, Bird3, Mog1, Mog2, Mog3, Pangolin1, Pangolin2, Pangolin3, Seal1, Seal2, Seal3)
ENGINE_ENUM(CompanionEmotion, None, Happy, Sad, Sleepy, Sleeping)
ENGINE_ENUM(CompanionMovementType, Walking, Flying)

}  // namespace game
