/*
 * Turns contact callbacks into a short text, so that a test can compare a whole sequence of
 * touches with one string. ContactLog sits on the watched object and appends the other object's
 * name, and PhysicsTest places objects and clears the world after each test.
 */
#pragma once
// Components that write down what touched their object.

#include <gtest/gtest.h>

#include <string>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/world.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider2d.h"

namespace engine {

struct ContactLog : Component {
    std::string text;  // "+wall" begins, "=" goes on, "-wall" ends
    float speed = 0;   // of the last impact
    float firstNormalY = 0;

    // Returns the text and empties it, so the next call shows only what happened since.
    std::string Take() { return std::exchange(text, ""); }

    void TriggerEnter(Collider& other) override { text += "+" + other.object().name; }
    void TriggerStay(Collider&) override { text += "="; }
    void TriggerExit(Collider& other) override { text += "-" + other.object().name; }
    void CollisionEnter(const Collision& c) override {
        text += "+" + c.other.object().name;
        speed = glm::length(c.relativeVelocity);
        firstNormalY = c.normal.y;
    }
    // Staying in a collision is not recorded, so "=" comes from triggers alone.
    void CollisionExit(const Collision& c) override { text += "-" + c.other.object().name; }
    void TriggerEnter2D(Collider2D& other) override { text += "+" + other.object().name; }
    void TriggerStay2D(Collider2D&) override { text += "="; }
    void TriggerExit2D(Collider2D& other) override { text += "-" + other.object().name; }
    void CollisionEnter2D(const Collision2D& c) override {
        text += "+" + c.other.object().name;
        // Here the speed is the vertical part with its sign, negative for a fall, whereas the 3D
        // version stores the length.
        speed = c.velocity.y;
        firstNormalY = c.points[0].normal.y;
    }
    void CollisionExit2D(const Collision2D& c) override { text += "-" + c.other.object().name; }
};

struct PhysicsTest : testing::Test {
    ~PhysicsTest() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    static GameObject& Place(const std::string& name, Vec3 position, GameObject* parent = nullptr) {
        GameObject& object = GameObject::Create(name, parent);
        object.SetPosition(position);
        return object;
    }
};

}  // namespace engine
