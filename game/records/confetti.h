#pragma once
// Confetti poppers that were bought or placed, under "confetti_data".

#include <vector>

#include "engine/core/enum.h"
#include "engine/core/math.h"

namespace engine {
class FieldList;
}

namespace game {

enum class Scenes : int;

ENGINE_ENUM(ConfettiType, Love, Flower, Snowflake, Unicorn, Party)

struct Confetti {
    ConfettiType type = ConfettiType::Love;
    engine::Vec3 position{0};  // 0, 0, 0: not placed yet
    void Fields(engine::FieldList& f);
};

struct ConfettiData {
    static constexpr const char* kRecord = "ConfettiData";

    std::vector<Confetti> inventoryConfetti;  // owned, not placed; the oldest first
    std::vector<Confetti> spawnedDogsConfetti, spawnedCatsConfetti, spawnedBunniesConfetti, spawnedMapConfetti;

    std::vector<Confetti>* GetSpawnedConfetti(Scenes scene);  // null where none can stand
    void Fields(engine::FieldList& f);
};

}  // namespace game
