/*
 * Keeps the mixer's lists of listeners and zones in the order in which they were enabled, on which
 * the mixer relies when it picks the last one that applies.
 */
#include "engine/audio/reverbzone.h"

#include "engine/audio/audiolistener.h"
#include "engine/audio/mixer.h"
#include "engine/core/fields.h"

namespace engine {

void AudioListener::Enabled() {
    TheMixer().listeners.push_back(this);
}
void AudioListener::Disabled() {
    std::erase(TheMixer().listeners, this);
}

void ReverbZone::Enabled() {
    TheMixer().zones.push_back(this);
}
void ReverbZone::Disabled() {
    std::erase(TheMixer().zones, this);
}

void ReverbZone::Fields(FieldList& f) {
    Component::Fields(f);
    f("radius", radius);
    f("decay", decay);
    f("level", level);
}

}  // namespace engine
