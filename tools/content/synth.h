#pragma once
// Renders sound recipes (content/sounds/NAME.json) into samples. A recipe is a list of voices that are added up:
//
//     {"volume": 0.8, "room": 0.2, "voices": [
//       {"wave": "sine", "at": 0, "time": 0.12,
//        "pitch": [[0, 700], [0.12, 1100]], "gain": [[0, 0], [0.01, 1], [0.12, 0]]}]}
//
// volume   loudest sample, 0..1; 0.8
// room     share of echo from a small room; 0
// loop     the end flows into the beginning
// A voice, all but `wave` may be left out:
//   wave      sine triangle square saw noise string (plucked) throat (of an animal)
//   at, time  seconds
//   pitch     Hz, a note ("C5"), or keys [time, Hz] with smooth ways between them
//   gain      a number or keys; without it a soft start and end
//   vibrato   [times a second, semitones]
//   breath    share of noise in the tone, a number or keys
//   formants  keys [time, [Hz, Hz, Hz]]: the shape of a mouth
//   low, high what is above or below this many Hz is weakened; a number or keys
//   bell      [ratio, depth, seconds]: a second tone that bends the first, fading
//   times, every, step   repeats, seconds between them, semitones that each is higher
//   pan       -1 left to 1 right; any makes the sound stereo
//   use       plays another recipe instead: with `at`, `gain` (number), `pitch` (factor)
//   notes     "C4 E4:2! - G4+C5:0.5 |": plays the voice for each note, with `beat` seconds; "-" is a rest, ":" beats,
//             "+" chords, "!" at the end makes it softer; "|" is for the eye

#include <filesystem>
#include <string>
#include <vector>

namespace content {

struct Sound {
    int channels = 1;
    std::vector<float> samples;  // channel by channel in turn
};

inline constexpr int kSoundRate = 44100;

Sound RenderSound(const std::filesystem::path& sounds, const std::string& name);

// Recipes and recordings (wav, flac, ogg) become sounds/NAME.ogg.
void CompileSound(const std::filesystem::path& sounds, const std::filesystem::path& file,
                  const std::filesystem::path& out);

}  // namespace content
