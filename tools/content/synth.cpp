/*
 * Turns JSON recipes into samples and packs these, or a recording, as Ogg Vorbis. CompileSound
 * chooses between RenderSound and ReadRecording by the extension and hands the result to Encode. A
 * Renderer adds lines of samples into a two-channel mix: Tone builds a wave, filters it and shapes
 * its loudness, Put adds it at its place, and Finish adds the echo, closes the loop and sets the
 * volume last. All noise comes from one generator with a fixed seed, so the order of draws is part
 * of the sound: a new voice in front can change the noise of those behind it.
 */
#include "tools/content/synth.h"

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <complex>
#include <numbers>
#include <numeric>
#include <optional>
#include <random>
#include <sstream>
#include <stdexcept>

#include "engine/audio/soundfile.h"
#include "tools/content/files.h"
#include "tools/content/json.h"

namespace content {
namespace {

constexpr double kTwoPi = 2 * std::numbers::pi;
constexpr double kSampleTime = 1.0 / kSoundRate;

double Semitones(double steps) {
    return std::pow(2, steps / 12);
}

// The place of a letter in `names` is its distance from C in semitones, with blanks for the black
// keys. A4 is at 9, so 9 - 9 + 0 leaves 440 Hz; C5 gives 0 - 9 + 12 = 3 steps, about 523 Hz. The
// octave is the last character alone, hence 0 to 9.
double NoteToHertz(const std::string& note) {
    static const std::string names = "C D EF G A B";
    const auto place = names.find(note[0]);
    const int octave = note.empty() ? -1 : note.back() - '0';
    if (place == std::string::npos || octave < 0 || octave > 9) throw std::runtime_error("no note " + note);
    const double sharp = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    return 440 * Semitones(static_cast<double>(place) + sharp - 9 + 12 * (octave - 4));
}

// Keys [time, value] with smooth ways between them.
class Course {
public:
    // Null takes the caller's constant; a number or a note becomes one key that holds for all
    // time. What leaves `keys` empty, such as an object or an empty list, throws, so At can count
    // on a first key.
    Course(const Json& source, double constant) {
        if (source.is_null()) keys = {{0, constant}};
        if (source.is_number()) keys = {{0, source.get<double>()}};
        if (source.is_string()) keys = {{0, NoteToHertz(source)}};
        if (source.is_array()) {
            for (const Json& key : source)
                keys.push_back({key[0], key[1].is_string() ? NoteToHertz(key[1]) : key[1].get<double>()});
        }
        if (keys.empty()) throw std::runtime_error(source.dump() + " is neither a number nor keys");
    }
    // Holds the first value before the first key and the last value after the last one. Between
    // keys the way is eased, with no slope at either end: from 700 at 0 to 1100 at 0.12 it gives
    // 762.5 at 0.03 and 900 at 0.06.
    double At(double time) const {
        if (time <= keys.front()[0]) return keys.front()[1];
        for (std::size_t i = 1; i < keys.size(); ++i) {
            // Two keys of the same time make a jump: a time that has reached the first has reached
            // the second too, so the empty span is skipped and never divided by.
            if (time >= keys[i][0]) continue;
            const double u = (time - keys[i - 1][0]) / (keys[i][0] - keys[i - 1][0]);
            return keys[i - 1][1] + (keys[i][1] - keys[i - 1][1]) * u * u * (3 - 2 * u);
        }
        return keys.back()[1];
    }

private:
    // Never empty, and expected in rising order of time, as At stops at the first key that lies
    // ahead.
    std::vector<std::array<double, 2>> keys;
};

// Two-pole filters after the usual bilinear design.
class Filter {
public:
    enum class Kind { Low, High, Band };

    // Sets the coefficients and leaves the past samples alone, so a running filter can be retuned
    // in mid-line. The clamp keeps the corner between 20 and 19,845 Hz, below half the sample
    // rate, where the filter stays stable. `sharpness` must be above 0.
    void Tune(Kind kind, double hertz, double sharpness) {
        const double w = kTwoPi * std::clamp(hertz, 20.0, 0.45 * kSoundRate) * kSampleTime;
        const double alpha = std::sin(w) / (2 * sharpness), cosine = std::cos(w), a0 = 1 + alpha;
        a1 = -2 * cosine / a0, a2 = (1 - alpha) / a0;
        if (kind == Kind::Low) b0 = (1 - cosine) / 2 / a0, b1 = (1 - cosine) / a0, b2 = b0;
        if (kind == Kind::High) b0 = (1 + cosine) / 2 / a0, b1 = -(1 + cosine) / a0, b2 = b0;
        if (kind == Kind::Band) b0 = alpha / a0, b1 = 0, b2 = -b0;
    }
    double Run(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        // The older sample has to move on before the newer one is overwritten.
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }

private:
    // Until the first Tune, b0 = 1 with the rest 0 passes the input through unchanged.
    double b0 = 1, b1 = 0, b2 = 0, a1 = 0, a2 = 0, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
};

// A plucked string: noise that circles through a delay and loses its highs.
std::vector<double> PluckString(double hertz, double time, std::mt19937& random) {
    std::uniform_real_distribution<double> noise(-1, 1);
    // The mean of two neighbours below delays by half a sample, which is taken off here so that a
    // round lasts one period. At 440 Hz a period is 100.23 samples and the delay 99.73: 99 whole
    // ones and a part of 0.73 towards the older neighbour.
    const double length = kSoundRate / hertz - 0.5;
    // Two slots more than the whole delay: one for the older neighbour, one for the sample being
    // written.
    std::vector<double> circle(static_cast<std::size_t>(length) + 2), out;
    double smooth = 0;
    for (double& value : circle) value = smooth = 0.5 * smooth + 0.5 * noise(random);
    const double middle = std::accumulate(circle.begin(), circle.end(), 0.0) / static_cast<double>(circle.size());
    for (double& value : circle) value -= middle;  // else the string stays bent and its end is a thump
    // `loss` is what one round keeps, chosen so that 0.001 is left after the clamped number of
    // seconds: 3 s up to 100 Hz, 2.32 s at 440 Hz, 0.7 s from 1250 Hz up.
    const double part = length - std::floor(length),
                 loss = std::pow(0.001, 1 / (hertz * std::clamp(3.2 - hertz / 500, 0.7, 3.0)));
    const auto whole = static_cast<std::size_t>(length);
    std::size_t at = 0;
    double last = 0;
    for (double t = 0; t < time; t += kSampleTime) {
        const std::size_t size = circle.size();
        const double now = circle[(at + size - whole) % size], older = circle[(at + size - whole - 1) % size];
        const double value = now * (1 - part) + older * part;
        // The mean with the sample before weakens high overtones on each round, so they die first.
        circle[at] = loss * 0.5 * (value + last);
        last = value;
        out.push_back(value);
        at = (at + 1) % size;
    }
    return out;
}

// Renders one sound and those it uses. The generator and isStereo carry over between calls, so
// only a fresh Renderer per sound keeps its result independent of other sounds.
class Renderer {
public:
    explicit Renderer(const fs::path& sounds) : sounds(sounds) {}

    // Two channels; equal ones for a sound that has no width.
    std::array<std::vector<double>, 2> Render(const std::string& name) {
        const Json recipe = ReadJson(sounds / (name + ".json"));
        // Each level of use puts its name in front: a fault in b, used by a, reads "sound a: sound
        // b: ...".
        try {
            CheckMembers("a sound", recipe, {"volume", "room", "voices", "loop", "length"});
            std::array<std::vector<double>, 2> mix;
            for (const Json& voice : recipe.at("voices")) AddVoice(voice, mix);
            Finish(recipe, mix);
            return mix;
        } catch (const std::exception& fault) {
            throw std::runtime_error("sound " + name + ": " + fault.what());
        }
    }
    // Raised by a voice with a pan, even one inside a used sound, and not lowered again, so it is
    // settled only once Render has returned.
    bool isStereo = false;

private:
    using Mix = std::array<std::vector<double>, 2>;

    // Adds to what is there and lengthens both sides alike, so the channels keep equal lengths. A
    // pan only weakens the far side: 0.5 gives 0.5 left and 1 right, 0 gives both in full. `at`
    // must not be negative, as it becomes an unsigned index.
    static void Put(Mix& mix, const std::vector<double>& line, double at, double gain, double pan) {
        const auto start = static_cast<std::size_t>(std::lround(at * kSoundRate));
        for (int side = 0; side < 2; ++side) {
            if (mix[side].size() < start + line.size()) mix[side].resize(start + line.size());
            const double share = gain * std::min(1.0, side == 0 ? 1 - pan : 1 + pan);
            for (std::size_t i = 0; i < line.size(); ++i) mix[side][start + i] += line[i] * share;
        }
    }

    void AddVoice(const Json& voice, Mix& mix) {
        const double at = voice.value("at", 0.0), every = voice.value("every", 0.1), pan = voice.value("pan", 0.0);
        isStereo |= pan != 0;
        if (voice.contains("use")) {
            CheckMembers("a voice that uses another sound", voice, {"use", "at", "gain", "pitch", "pan"});
            const Mix other = Render(voice["use"]);
            // The used sound comes back finished, with its own room and volume. Only its left
            // channel is taken, and this voice's pan places it anew.
            std::vector<double> line = other[0];
            if (const double pace = voice.value("pitch", 1.0); pace != 1) line = Faster(line, pace);
            return Put(mix, line, at, voice.value("gain", 1.0), pan);
        }
        static const std::set<std::string> known{"wave",   "at",       "time", "pitch", "gain", "vibrato",
                                                 "breath", "formants", "low",  "high",  "bell", "times",
                                                 "every",  "step",     "pan",  "notes", "beat"};
        CheckMembers("a voice", voice, known);
        // Notes bring their own pitches and starts, so `pitch`, `times`, `every` and `step` have
        // no effect beside them.
        if (voice.contains("notes")) return AddNotes(voice, mix);
        // With times 3, every 0.1 and step 2 the tones start 0, 0.1 and 0.2 s after `at`, raised
        // by 0, 2 and 4 semitones. The gain is 1 because Tone has already applied the voice's own.
        for (int i = 0; i < voice.value("times", 1); ++i)
            Put(mix, Tone(voice, Semitones(i * voice.value("step", 0.0)), {}, voice.value("time", 0.2)), at + i * every,
                1, pan);
    }

    void AddNotes(const Json& voice, Mix& mix) {
        const double beat = voice.value("beat", 0.5), pan = voice.value("pan", 0.0);
        const bool isString = voice.at("wave") == "string";
        double at = voice.value("at", 0.0);
        std::string text;
        if (voice["notes"].is_array()) {
            // The blank keeps the last word of a bar from growing together with the first of the
            // next.
            for (const Json& bar : voice["notes"]) text += bar.get<std::string>() + " ";
        } else {
            text = voice["notes"];
        }
        std::istringstream words(text);
        for (std::string word; words >> word;) {
            if (word == "|") continue;
            double beats = 1, gain = 1;
            // The "!" goes first, as it stands behind the length: "E4:2!" becomes gain 0.6, 2
            // beats and the note E4. With a beat of 0.5 s the clock `at` then moves on by 1 s.
            if (word.back() == '!') word.pop_back(), gain = 0.6;
            if (const auto colon = word.find(':'); colon != std::string::npos)
                beats = std::stod(word.substr(colon + 1)), word.resize(colon);
            std::istringstream chord(word);
            double thumb = 0;  // runs over the strings
            // A rest skips this loop but still moves the clock. In a chord of strings each further
            // note starts 12 ms later; with other waves all start together.
            for (std::string note; word != "-" && std::getline(chord, note, '+'); thumb += isString ? 0.012 : 0)
                Put(mix, Tone(voice, 1, NoteToHertz(note), voice.value("time", beats * beat)), at + thumb, gain, pan);
            // The clock follows the beats even if the voice has a `time` of its own, so long tones
            // can ring into the next notes.
            at += beats * beat;
        }
    }

    // Reads the line in steps of `pace`, with straight ways between neighbours: 2 gives half the
    // length, an octave higher. `pace` must be above 0. The loop stops early enough for line[i +
    // 1] to exist.
    static std::vector<double> Faster(const std::vector<double>& line, double pace) {
        std::vector<double> out;
        for (double at = 0; at + 1 < static_cast<double>(line.size()); at += pace) {
            const auto i = static_cast<std::size_t>(at);
            out.push_back(line[i] + (line[i + 1] - line[i]) * (at - std::floor(at)));
        }
        return out;
    }

    // `note`, if given, replaces the voice's pitch, and `shift` multiplies either. The order is
    // wave, breath, low, high, formants, gain; the gain comes last so that the ringing of the
    // filters is faded out too.
    std::vector<double> Tone(const Json& voice, double shift, std::optional<double> note, double time) {
        // Static because `field` returns a reference to it. Being null, it makes Course fall back
        // to its constant and Shape to its own curve.
        static const Json none;
        auto field = [&](const char* name) -> const Json& { return voice.contains(name) ? voice[name] : none; };
        const std::string wave = voice.at("wave");
        static const std::set<std::string> known{"noise", "string", "sine", "triangle", "square", "saw", "throat"};
        if (!known.contains(wave)) throw std::runtime_error("no wave " + wave);
        const Course pitch(note ? Json(*note) : field("pitch"), 440), breath(field("breath"), 0);
        const Course low(field("low"), 0), high(field("high"), 0);
        std::uniform_real_distribution<double> noise(-1, 1);
        std::vector<double> line(static_cast<std::size_t>(time * kSoundRate)), string;
        // A string is plucked in one go at the pitch of time 0, so glides and vibrato don't reach
        // it.
        if (wave == "string") string = PluckString(pitch.At(0) * shift, time, random);

        const auto vibrato = voice.value("vibrato", std::array{0.0, 0.0});
        const auto bell = voice.value("bell", std::array{0.0, 0.0, 1.0});
        const bool isNoise = wave == "noise", isString = wave == "string", isThroat = wave == "throat";
        const bool isSine = wave == "sine", isTriangle = wave == "triangle";
        const std::vector<double> overtones = Overtones(wave);
        const bool hasLow = voice.contains("low"), hasHigh = voice.contains("high");
        Filter lowPass, highPass;
        double phase = 0, bellPhase = 0, waver = 0;
        for (std::size_t i = 0; i < line.size(); ++i) {
            const double t = static_cast<double>(i) * kSampleTime;
            double hertz = pitch.At(t) * shift;
            if (vibrato[1] != 0) hertz *= Semitones(vibrato[1] * std::sin(kTwoPi * vibrato[0] * t));
            if (isThroat) {  // no animal holds a tone still
                // Noise smoothed over some 250 samples drifts slowly. It typically moves the pitch
                // by about 1.3 percent.
                waver += 0.004 * (noise(random) - waver);
                hertz *= 1 + 0.5 * waver;
            }
            // Counted in turns and summed up, because hertz * t would jump whenever the pitch
            // moves.
            phase += hertz * kSampleTime;
            double bend = 0;
            if (bell[1] != 0) {
                // The second tone runs bell[0] times as fast as the first, and its depth falls to
                // about 37 percent every bell[2] seconds. Only the sine wave uses the bend.
                bellPhase += hertz * bell[0] * kSampleTime;
                bend = bell[1] * std::exp(-t / bell[2]) * std::sin(kTwoPi * bellPhase);
            }
            double value = 0;
            if (isNoise)
                value = noise(random);
            else if (isString)
                value = i < string.size() ? string[i] : 0;
            else if (isSine)
                value = std::sin(kTwoPi * (phase - std::floor(phase)) + bend);
            else if (isTriangle)
                value = 4 * std::abs(phase - std::floor(phase) - 0.5) - 1;
            else
                value = Sum(overtones, phase - std::floor(phase), hertz);
            if (const double share = breath.At(t); share > 0) value = value * (1 - share) + noise(random) * share;
            if (hasLow) {
                // Tuning once in 32 samples, about 0.7 ms, saves a sine and a cosine on the rest.
                // Sample 0 is tuned as well, before the first Run.
                if (i % 32 == 0) lowPass.Tune(Filter::Kind::Low, low.At(t), 0.8);
                value = lowPass.Run(value);
            }
            if (hasHigh) {
                if (i % 32 == 0) highPass.Tune(Filter::Kind::High, high.At(t), 0.8);
                value = highPass.Run(value);
            }
            line[i] = value;
        }
        if (voice.contains("formants")) Mouth(voice["formants"], line);
        Shape(field("gain"), time, line);
        return line;
    }

    // How strong each overtone is. A sum of them stays clean at every pitch.
    static std::vector<double> Overtones(const std::string& wave) {
        std::vector<double> strengths;
        for (int n = 1; n <= 40; ++n) {
            // A saw has 1/n of each overtone and a square the same without the even ones; in a
            // throat each is about 12 percent weaker than the one before.
            const bool isMissing = wave == "square" && n % 2 == 0;
            strengths.push_back(isMissing ? 0 : wave == "throat" ? std::exp(-0.13 * n) : 1.0 / n);
        }
        return strengths;
    }

    // Adds overtones up to 12 kHz, well below half the sample rate, so none folds back as a false
    // tone: 27 at 440 Hz, the full 40 at 300 Hz or less. The floor of 50 Hz keeps the division
    // clear of zero and negative pitches.
    static double Sum(const std::vector<double>& overtones, double phase, double hertz) {
        const std::size_t most = std::min(overtones.size(), static_cast<std::size_t>(12000 / std::max(hertz, 50.0)));
        const std::complex<double> turn = std::polar(1.0, kTwoPi * phase);
        std::complex<double> place = turn;
        double value = 0;
        for (std::size_t i = 0; i < most; ++i) {
            value += overtones[i] * place.imag();
            // Multiplying by `turn` adds the angle once more, so the imaginary part becomes the
            // sine of the next overtone without another call of sin.
            place = {place.real() * turn.real() - place.imag() * turn.imag(),
                     place.real() * turn.imag() + place.imag() * turn.real()};
        }
        return 0.6 * value;
    }

    // Runs one band filter per formant over the same input, hence the separate `out`. Later ones
    // are narrower and weaker: sharpness 5, 7, 9 and shares 1, 0.7, 0.49. The first key sets the
    // count, so every key needs at least as many frequencies.
    static void Mouth(const Json& formants, std::vector<double>& line) {
        std::vector<double> out(line.size());
        const std::size_t count = formants[0][1].size();
        for (std::size_t f = 0; f < count; ++f) {
            Json keys = Json::array();
            for (const Json& key : formants) keys.push_back({key[0], key[1][f]});
            const Course course(keys, 500);
            Filter band;
            for (std::size_t i = 0; i < line.size(); ++i) {
                if (i % 32 == 0)
                    band.Tune(Filter::Kind::Band, course.At(static_cast<double>(i) * kSampleTime),
                              5 + 2 * static_cast<double>(f));
                out[i] += band.Run(line[i]) * std::pow(0.7, static_cast<double>(f));
            }
        }
        for (std::size_t i = 0; i < line.size(); ++i) line[i] = out[i] * 2 + line[i] * 0.08;
    }

    static void Shape(const Json& gain, double time, std::vector<double>& line) {
        // A missing gain is handled before Course, whose constant of 1 would hold the tone at full
        // strength. For 0.2 s the curve rises to 1 at 0.01, sinks to 0.8 at 0.12 and ends at 0.
        const Course course(gain.is_null() ? Json::array({{0, 0}, {0.01, 1}, {time * 0.6, 0.8}, {time, 0}}) : gain, 1);
        for (std::size_t i = 0; i < line.size(); ++i) {
            const double t = static_cast<double>(i) * kSampleTime;
            line[i] *= course.At(t) * std::min({1.0, t / 0.002, (time - t) / 0.004});  // never a click
        }
    }

    static void Finish(const Json& recipe, Mix& mix) {
        // Taken before the room lengthens the line, so that in a loop the tail of the echo wraps
        // round to the beginning.
        const auto length = mix[0].size();
        if (const double share = recipe.value("room", 0.0); share > 0) {
            for (int side = 0; side < 2; ++side) AddRoom(mix[side], share, side);
        }
        if (recipe.value("loop", false)) {
            const auto wanted = recipe.contains("length")
                                    ? static_cast<std::size_t>(recipe["length"].get<double>() * kSoundRate)
                                    : length;
            for (auto& line : mix) {
                // With 44,100 samples wanted, sample 44,200 is added onto sample 100. A line that
                // is too short is filled up with silence instead.
                for (std::size_t i = wanted; i < line.size(); ++i) line[i % wanted] += line[i];
                line.resize(wanted);
            }
        }
        // Above zero, so that a silent mix isn't divided by zero.
        double loudest = 1e-9;
        for (const auto& line : mix) {
            for (const double value : line) loudest = std::max(loudest, std::abs(value));
        }
        // One factor for both sides keeps their balance. It has to follow the room and the loop,
        // as both change the peak: a peak of 0.4 at volume 0.8 doubles everything.
        const double factor = recipe.value("volume", 0.8) / loudest;
        for (auto& line : mix) {
            for (double& value : line) value *= factor;
        }
    }

    // Four combs and two all-passes, the classic small room.
    static void AddRoom(std::vector<double>& line, double share, int side) {
        // Half a second for the tail. It also makes the line longer than the 0.1 s that is
        // subtracted for `fade`.
        line.resize(line.size() + static_cast<std::size_t>(0.5 * kSoundRate));
        std::vector<double> echo(line.size());
        for (const int delay : {1116, 1277, 1422, 1617}) {
            std::vector<double> comb(line.size());
            // The right side's delays are 23 samples longer, so the two sides get different
            // echoes.
            const auto d = static_cast<std::size_t>(delay + side * 23);
            double dull = 0;
            for (std::size_t i = 0; i < line.size(); ++i) {
                const double back = i >= d ? comb[i - d] : 0;
                // Each round loses highs in this smoothing and is then scaled by 0.72, which must
                // stay below 1 or the comb would grow instead of dying away.
                dull = back * 0.7 + dull * 0.3;
                comb[i] = line[i] + dull * 0.72;
                echo[i] += back * 0.25;
            }
        }
        // `in` keeps the input, as the loop writes over `echo`. Starting at d loses nothing,
        // because the shortest comb is silent before sample 1116.
        for (const std::size_t d : {556u, 225u}) {
            std::vector<double> in = echo;
            for (std::size_t i = d; i < echo.size(); ++i) echo[i] = -0.5 * in[i] + in[i - d] + 0.5 * echo[i - d];
        }
        const std::size_t fade = line.size() - static_cast<std::size_t>(0.1 * kSoundRate);
        for (std::size_t i = 0; i < line.size(); ++i) {
            const double end =
                i > fade ? static_cast<double>(line.size() - i) / static_cast<double>(line.size() - fade) : 1;
            line[i] += echo[i] * share * end;
        }
    }

    fs::path sounds;
    std::mt19937 random{7};
};

}  // namespace

Sound RenderSound(const fs::path& sounds, const std::string& name) {
    Renderer renderer(sounds);
    const auto mix = renderer.Render(name);
    // isStereo is read after Render, which sets it. Without a pan the left channel goes out alone;
    // otherwise left and right alternate.
    Sound sound{.channels = renderer.isStereo ? 2 : 1, .samples = {}};
    for (std::size_t i = 0; i < mix[0].size(); ++i) {
        sound.samples.push_back(static_cast<float>(mix[0][i]));
        if (renderer.isStereo) sound.samples.push_back(static_cast<float>(mix[1][i]));
    }
    return sound;
}

namespace {

Sound ReadRecording(const fs::path& file) {
    const engine::SoundFile in(file);
    const SF_INFO& info = in.info;
    if (info.samplerate != kSoundRate) throw std::runtime_error(file.string() + " is not recorded at 44,100 Hz");
    // A frame holds one sample per channel: the buffer is sized in samples, the read below counts
    // frames.
    Sound sound{.channels = info.channels,
                .samples = std::vector<float>(static_cast<std::size_t>(info.frames * info.channels))};
    sf_readf_float(in.file, sound.samples.data(), info.frames);
    return sound;
}

std::string Encode(const Sound& sound) {
    // Into memory, as the library says nothing of a full disk. It only adds to the end.
    std::string text;
    const auto length = [](void* to) { return static_cast<sf_count_t>(static_cast<std::string*>(to)->size()); };
    // The callbacks are length, seek, read, write and tell. Seeking is refused, and the position
    // is always the length, since writing only appends.
    SF_VIRTUAL_IO memory{length, [](sf_count_t, int, void*) -> sf_count_t { return -1; }, nullptr,
                         [](const void* bytes, sf_count_t count, void* to) {
                             static_cast<std::string*>(to)->append(static_cast<const char*>(bytes),
                                                                   static_cast<std::size_t>(count));
                             return count;
                         },
                         length};
    SF_INFO info{};
    info.samplerate = kSoundRate;
    info.channels = sound.channels;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* to = sf_open_virtual(&memory, SFM_WRITE, &info, &text);
    if (!to) throw std::runtime_error(std::string("cannot encode a sound: ") + sf_strerror(nullptr));
    double quality = 0.5;
    // Has to come before the first samples are written; the scale runs from 0 to 1.
    sf_command(to, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    // Counted in frames: 10,000 of them go out as 4096, 4096 and 1808.
    const auto frames = static_cast<sf_count_t>(sound.samples.size()) / sound.channels;
    // In pieces: the encoder keeps a whole call's worth of samples on its stack.
    for (sf_count_t at = 0; at < frames; at += 4096)
        sf_writef_float(to, &sound.samples[static_cast<std::size_t>(at * sound.channels)],
                        std::min<sf_count_t>(4096, frames - at));
    // Closing writes the rest of the stream into `text`, so it has to happen before the return.
    sf_close(to);
    return text;
}

}  // namespace

void CompileSound(const fs::path& sounds, const fs::path& file, const fs::path& out) {
    // The name keeps its folders: pets/purr.json below `sounds` becomes "pets/purr", to which
    // Render adds .json again and the output .ogg.
    const std::string name = fs::relative(file, sounds).replace_extension();
    const Sound sound = file.extension() == ".json" ? RenderSound(sounds, name) : ReadRecording(file);
    WriteText(out / "sounds" / (name + ".ogg"), Encode(sound));
}

}  // namespace content
