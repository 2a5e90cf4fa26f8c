#pragma once
// Let objects of a scene play its sounds without code of their own: on the main source, on their own source, or a
// random clip of a group now and then.

#include <string>

#include "game/shell/soundscontroller.h"

namespace game {

class SoundsPlayerBase : public engine::Component {
public:
    SoundsController* GetSoundsController();

private:
    bool initialized = false;
    engine::Ref<SoundsController> soundsController;
};

class SoundsPlayer : public SoundsPlayerBase {
public:
    void PlayOnce(std::string clipName);
    void PlayOneShot(std::string clipName);

    static void Operations(engine::OperationList& o);
};

// Its source follows the player's switch for sounds.
class SoundsPlayerSpatial : public SoundsPlayerBase {
public:
    void PlayOnce(std::string clipName);
    void PlayOneShot(std::string clipName);

    void Started() override;
    void Destroyed() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::AudioSource> audioSource;
};

class RandomSoundsPlayer : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    float NextInterval() const;

    engine::Ref<engine::AudioSource> source;
    std::string soundName;                // a group
    engine::Vec2 frequencyRange{10, 20};  // seconds between two sounds, from and to
    float passedTime = 0, currWaitTime = 0;
};

}  // namespace game
