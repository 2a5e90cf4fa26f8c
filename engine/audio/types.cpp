/*
 * Makes sounds loadable by name and registers the audio components under the names given here.
 */
#include "engine/audio/types.h"

#include <filesystem>

#include "engine/audio/audiolistener.h"
#include "engine/audio/audiosource.h"
#include "engine/audio/reverbzone.h"
#include "engine/data/files.h"

namespace engine {

static Asset* LoadSound(std::string_view name) {
    const std::filesystem::path file = ShippedFolder() / "sounds" / (std::string(name) + ".ogg");
    // A missing file gives null, while one that exists but can't be read as a sound throws.
    return std::filesystem::exists(file) ? new AudioClip(file.string()) : nullptr;
}

void AddAudioTypes() {
    Assets::AddLoader(AudioClip::kKind, LoadSound);
    Add<AudioSource>("AudioSource");
    Add<AudioListener>("AudioListener");
    Add<ReverbZone>("ReverbZone");
}

}  // namespace engine
