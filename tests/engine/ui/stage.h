/*
 * Gives UI tests a world of their own, with simulated time and hand-made input. A test places
 * boxes, queues touches, text or keys and runs whole frames, after which it can read the results
 * directly.
 */
#pragma once
// A screen of 1280 x 720 with one canvas on it, whose units are pixels from its middle.

#include <gtest/gtest.h>

#include <string>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"

class Stage : public testing::Test {
protected:
    Stage() {
        engine::ResetLog();
        engine::Time::Simulate(true);
        engine::Screen::Set(1280, 720, {0, 0, 1280, 720});
        canvas = &engine::GameObject::Create("Canvas").Add<engine::Canvas>();
        engine::UpdateCanvases();
    }
    // The objects go before the statics are reset, so none of them lives on into the next test's
    // state.
    ~Stage() override {
        engine::World::Clear();
        engine::AppStaticBase::ResetAll();
    }

    // A rectangle that takes touches, placed from the middle of its parent.
    engine::GameObject& Box(const std::string& name, engine::Rect rect, engine::GameObject* parent = nullptr) {
        engine::GameObject& box = engine::GameObject::Create(name, parent ? parent : &canvas->object());
        auto& place = box.Add<engine::RectTransform>();
        place.SetSizeDelta({rect.width, rect.height});
        place.SetAnchoredPosition(rect.Center());
        box.Add<engine::Image>();
        return box;
    }

    // The order matters: input is sampled before the pointers use it, canvases are laid out after
    // all updates have moved things, and destroyed objects go last.
    void Frame() {
        engine::Time::BeginFrame(1.0 / 60);
        engine::Input::Sample();
        engine::StepPointers();
        engine::World::RunStarted();
        engine::World::RunUpdates();
        engine::World::RunLateUpdates();
        engine::UpdateCanvases();
        engine::World::RunDestructions();
    }

    // From the middle of the screen.
    void Touch(engine::TouchPhase phase, engine::Vec2 at, int finger = 0) {
        // Input counts pixels from the lower left corner, hence the half screen added. One event
        // takes one frame, so a Tap takes two.
        engine::Input::QueueTouch(finger, at + engine::Vec2(640, 360), phase);
        Frame();
    }
    void Tap(engine::Vec2 at) {
        Touch(engine::TouchPhase::Began, at);
        Touch(engine::TouchPhase::Ended, at);
    }

    engine::Canvas* canvas;
};
