#pragma once
// Whatever walks about on the world map: the pets and the raccoon. It enters itself in the map's list while it is
// enabled, and fades when the camera flies past it into a house.

namespace engine {
class GameObject;
}

namespace game {

class IMapWalkable {
public:
    virtual ~IMapWalkable() = default;
    virtual void SetPetAlpha(float alpha) = 0;
    virtual engine::GameObject& GetTransform() = 0;
};

}  // namespace game
