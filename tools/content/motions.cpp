/*
 * Samples a motion 60 times a second and turns the frames into lines of keys. Bake leads: for each
 * frame, Sample blends poses, used motions and bone keys into two layers, base and top, and Plant
 * joins them while it holds the paws in place. Swing comes after the last frame is made, since a
 * spring needs the frames before and after the one at hand. Marks then picks the frames that
 * become keys, and Thin drops those that a straight line replaces.
 */
#include "tools/content/motions.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <set>
#include <stdexcept>

#include "tools/content/writtenmotions.h"

namespace content {
namespace {

constexpr int kFramesPerSecond = 60;
constexpr int kStep = 2;  // frames between two keys, before the needless ones are left out
constexpr double kDegree = std::numbers::pi / 180;
const std::string kOwn = "own";

// Brings an angle into the range from -180 up to, but not including, 180. fmod keeps the sign of
// its first argument, hence the second round: -190 gives -10, then 350, then 170.
double WrapHalf(double degrees) {
    return std::fmod(std::fmod(degrees + 180, 360) + 360, 360) - 180;
}

// A leg whose paw passes over its shoulder swings back, where it would turn full circle, and once more at every step.
double OutOfTheTurn(double aim) {
    constexpr double kFarthest = 130;
    // Up to 130 degrees the aim stays as it is, then it falls to 0 at 180: 155 becomes 130 * .5 =
    // 65. Both 180 and -180 give 0, so the leg does not jump where WrapHalf changes the sign.
    const double beyond = std::max(0.0, std::abs(aim) - kFarthest) / (180 - kFarthest);
    return std::clamp(aim, -kFarthest, kFarthest) * (1 - beyond);
}

double& ChannelOf(Move& move, char channel) {
    switch (channel) {
        case 'r':
            return move.r;
        case 'x':
            return move.x;
        case 'y':
            return move.y;
        case 'w':
            return move.sx;
        case 'h':
            return move.sy;
        default:
            return move.s;
    }
}

double RestOf(char channel) {
    return channel == 'w' || channel == 'h' || channel == 's' ? 1 : 0;
}

// The frames that become keys, and their times. Where a puppet turns over from one frame to the next, the old pose
// stays until just before.
std::vector<std::pair<int, double>> Marks(const std::vector<Layer>& film, int count) {
    const int frames = static_cast<int>(film.size());
    auto turnsOver = [&](int frame) {
        // In a loop the film has `count` frames, so frame `count` wraps to frame 0 and the seam is
        // compared too.
        const auto &before = film[(frame - 1) % frames].moves, &now = film[frame % frames].moves;
        for (std::size_t bone = 0; bone < now.size(); ++bone) {
            if (before[bone].sx * now[bone].sx < 0 || before[bone].sy * now[bone].sy < 0) return true;
        }
        return false;
    };
    std::vector<std::pair<int, double>> marks;
    for (int frame = 0; frame <= count; ++frame) {
        const double time = static_cast<double>(frame) / kFramesPerSecond;
        const bool turned = frame > 0 && turnsOver(frame);
        // At a turn in frame 7, frame 6 gets a second key at 7/60 - 0.0001 and frame 7 its own
        // key, although it is odd. Otherwise a scale would run from 1 through 0 to -1 between
        // frames 6 and 8, and the puppet would be seen flat.
        if (turned) marks.emplace_back(frame - 1, time - 0.0001);
        if (turned || frame % kStep == 0 || frame == count) marks.emplace_back(frame, time);
    }
    return marks;
}

// Leaves out keys that lie within `fine` of a straight line.
void Thin(const std::vector<std::array<double, 2>>& line, std::size_t first, std::size_t last, double fine,
          std::vector<std::array<double, 2>>& out) {
    // Writes only the end of each piece, so the caller puts the first key into `out` beforehand.
    // The distance is taken in the value alone, which keeps `fine` in degrees, pixels or shares.
    // Times must rise, as the slope divides by their difference.
    double worst = 0;
    std::size_t where = 0;
    const double slope = (line[last][1] - line[first][1]) / (line[last][0] - line[first][0]);
    for (std::size_t i = first + 1; i < last; ++i) {
        const double off = std::abs(line[i][1] - line[first][1] - slope * (line[i][0] - line[first][0]));
        if (off > worst) worst = off, where = i;
    }
    if (worst <= fine) {
        out.push_back(line[last]);
        return;
    }
    // The key that is farthest off stays and splits the line. It lies between the ends, so both
    // halves are shorter and the recursion ends; left before right keeps `out` in order of time.
    Thin(line, first, where, fine, out);
    Thin(line, where, last, fine, out);
}

}  // namespace

// Holds a reference to the puppet, which must live longer. The methods are const, yet Pose fills
// poseCache, so one object must not bake on two threads at once.
struct Motions::Data {
    const Puppet& puppet;
    WrittenMotions written;
    // References that Pose gives out stay valid while others are added, since a std::map does not
    // move its elements.
    mutable std::map<std::string, std::pair<Layer, Layer>> poseCache;
    // Where the rules say "planted", the puppet needs a bone for each of these names, one more for
    // each with "-paw" added, and a "body".
    std::array<std::string, 4> legs{"fore-near", "fore-far", "hind-near", "hind-far"};

    explicit Data(const Puppet& puppet) : puppet(puppet), written(puppet) {}

    // One pose, or several added ("sit+glad"): where it puts the puppet, and what the motions' own poses have on top.
    const std::pair<Layer, Layer>& Pose(const std::string& names, const std::string& stage) const {
        const std::string key = stage + "/" + names;
        if (auto found = poseCache.find(key); found != poseCache.end()) return found->second;
        Layer base = puppet.Rest(), top = puppet.Rest();
        auto take = [this](Layer& layer, const Json& pose) {
            const Layer read = puppet.Read(pose);
            layer.Add(read);
            for (const auto& [group, picture] : read.shows) {
                for (const std::string& slot : written.SlotsNamed(group)) layer.shows[slot] = picture;
            }
        };
        // In "sit+glad" the first round takes 0 to 3, the second starts at 4 and ends at the
        // length, 8; then from = 9 stops the loop. An empty name is looked up like any other.
        for (std::size_t from = 0; from <= names.size();) {
            const std::size_t plus = std::min(names.find('+', from), names.size());
            const std::string name = names.substr(from, plus - from);
            bool found = false;
            // If both exist, both are added: "adult-sit" comes on top of "sit" and does not
            // replace it, so it should hold only the difference.
            for (const std::string& wanted : {name, stage + "-" + name}) {
                for (const Json& table : puppet.poses) {
                    if (table.contains(wanted)) take(base, table[wanted]), found = true;
                }
            }
            if (written.poses.contains(name)) {
                const Json& own = written.poses[name];
                take(top, own);
                take(top, Member(own, puppet.species));
                take(top, Member(own, stage));
                found = true;
            }
            if (!found) throw std::runtime_error("no pose " + name);
            from = plus + 1;
        }
        return poseCache[key] = {std::move(base), std::move(top)};
    }

    // Two layers: where the poses put the puppet, and what moves on top of it.
    std::pair<Layer, Layer> Sample(const Motion& motion, const std::string& stage, double t) const {
        // Calls itself for the motions that this one uses, each time with t in the seconds of the
        // motion at hand. Motions must therefore not use each other in a ring.
        std::pair<Layer, Layer> out{puppet.Rest(), puppet.Rest()};
        auto& [base, top] = out;
        const double period = motion.loop ? motion.time : 0;
        const bool isEnd = !motion.loop && t >= motion.time - 1e-6;
        for (const MotionPart* part : motion.Parts(stage)) {
            for (const MotionUse& use : part->uses) {
                const Motion& other = written.Find(use.motion);
                // Counts rounds of the used motion: at = 1, time = .5 and t = 1.75 give 1.5, the
                // middle of the second round.
                double u = (t - use.at) / (use.time > 0 ? use.time : other.time);
                const bool endsNow = isEnd && std::abs(u - use.times) < 1e-6;  // in its last pose, as the whole
                if (u < 0 || (u >= use.times && !endsNow)) continue;
                // The end of the last round must give the last pose, not the first again: times =
                // 2 gives 2 - 2 + 1 = 1, where fmod would give 0. times = 2.5 gives .5.
                u = endsNow ? use.times - std::ceil(use.times) + 1 : std::fmod(u, 1);
                const auto found = Sample(other, stage, (use.back ? 1 - u : u) * other.time);
                const double amount = At(use.amount, t, 0);
                base.Add(found.first, amount), base.Show(found.first.shows);
                top.Add(found.second, amount), top.Show(found.second.shows);
            }
            // A pose that is held from key to key counts once: halves of a scale do not multiply to the whole.
            std::map<std::string, double> weights;
            for (const PoseKey& pose : part->poses) weights[pose.name] += At(pose.weight, t, 0);
            for (const auto& [name, weight] : weights) {
                if (std::abs(weight) <= 1e-6) continue;
                const auto& found = Pose(name, stage);
                base.Add(found.first, weight), top.Add(found.second, weight);
                if (weight > .5 - 1e-6) base.Show(found.first.shows), top.Show(found.second.shows);  // half way too
            }
            for (const BoneKeys& keys : part->bones) {
                if (keys.bone < 0) continue;
                if (keys.like >= 0) {
                    // This bone copies the channels of another in the same part, `late` seconds
                    // behind. In a loop, t = .1 with late = .3 and a period of 2 gives 1.8, near
                    // the end of the round before; late may be at most one period, or the time
                    // could fall below 0.
                    const double when = period > 0 ? std::fmod(t - keys.late + period, period) : t - keys.late;
                    Move move;
                    for (const auto& [channel, curve] : part->bones[keys.like].channels)
                        ChannelOf(move, channel) = At(curve, when, period, RestOf(channel));
                    top.moves[keys.bone].Add(move, keys.amount);
                }
                Move move;
                for (const auto& [channel, curve] : keys.channels)
                    ChannelOf(move, channel) = At(curve, t, period, RestOf(channel));
                top.moves[keys.bone].Add(move);
            }
            for (const auto& [slot, keys] : part->shows) {
                // The last key in the list that has begun wins, so the keys must stand in order of
                // time. "own" leaves the slot as poses and used motions set it. An empty optional
                // differs from "own" and is stored, which hides the slot.
                std::optional<std::string> now = kOwn;
                for (const auto& [time, picture] : keys) {
                    if (time <= t + 1e-6) now = picture;
                }
                if (now != kOwn) top.shows[slot] = now;
            }
        }
        return out;
    }

    // "look" slides the face over the head; "s" stretches a bone and keeps its volume.
    void Resolve(Layer& layer) const {
        // The last entry of moves holds the look and is emptied here, so that it counts once. A
        // rule gives the slide in x and y and the widening, each per unit of look: look.x = 10
        // with .5 and .01 gives x = 5 and sx = 1.1.
        const Move look = layer.moves.back();
        layer.moves.back() = {};
        for (const auto& [name, rule] : Member(written.rules, "look").items()) {
            const int bone = puppet.FindBone(name);
            if (bone < 0) continue;
            Move move;
            move.x = look.x * rule[0].get<double>(), move.y = look.y * rule[1].get<double>();
            move.sx = 1 + look.x * rule[2].get<double>();
            layer.moves[bone].Add(move);
        }
        // s = 1.25 makes the bone 1.25 times as long and .8 times as wide. Bake writes no channel
        // for s, so a stretch that stayed there would be lost.
        for (Move& move : layer.moves) move.sy *= move.s, move.sx /= move.s, move.s = 1;
    }

    std::vector<Matrix> Place(const Layer& rest, const Layer& layer) const {
        Layer all = rest;
        all.Add(layer);
        return puppet.Place(all);
    }

    // Both layers in one. Paws stay where the pose put them, whatever the body does; keys of a paw are measured from
    // there.
    Layer Plant(const Layer& rest, Layer base, Layer top) const {
        Layer out = puppet.Rest();
        out.shows = base.shows;
        out.Show(top.shows);
        if (!written.rules.value("planted", false)) {
            Resolve(base), Resolve(top);
            out.Add(base), out.Add(top);
            return out;
        }
        std::array<Move, 4> feet;
        std::array<int, 4> leg{}, paw{};
        for (int i = 0; i < 4; ++i) {
            leg[i] = puppet.FindBone(legs[i]), paw[i] = puppet.FindBone(legs[i] + "-paw");
            // Takes the keys of the paws out of top, as they are measured from the planted spot.
            // Only their x, y and r are used below.
            std::swap(feet[i], top.moves[paw[i]]);
        }
        Resolve(base), Resolve(top);
        out.Add(base), out.Add(top);
        // `old` is where the poses alone put the bones, and thus where the paws belong; `now` has
        // all the movement on top.
        const std::vector<Matrix> old = Place(rest, base);
        std::vector<Matrix> now = Place(rest, out);
        const Matrix& body = now[puppet.FindBone("body")];
        const double flip = body.IsMirrored() ? -1 : 1;  // lies on its back
        std::array<std::array<double, 2>, 4> goal;
        for (int i = 0; i < 4; ++i) {  // aim the leg at its paw and stretch it a little
            goal[i] = {old[paw[i]].x + feet[i].x, old[paw[i]].y + feet[i].y};
            const double dx = old[paw[i]].x - old[leg[i]].x, dy = old[paw[i]].y - old[leg[i]].y;
            const double gx = goal[i][0] - now[leg[i]].x, gy = goal[i][1] - now[leg[i]].y;
            const double reach = std::hypot(gx, gy) / std::hypot(dx, dy);
            // The change in direction from shoulder to paw, less the turn that the leg has already
            // got from the body: with the direction unchanged and the leg turned by 10 degrees,
            // the aim is -10.
            double aim =
                (std::atan2(gy, gx) - std::atan2(dy, dx)) / kDegree + old[leg[i]].TurnDown() - now[leg[i]].TurnDown();
            // Close to the shoulder a small shift changes the direction wildly, so the aim fades
            // there: a reach of .35 leaves (.35 / .7)^2 = .25 of it.
            aim = OutOfTheTurn(WrapHalf(aim)) * std::pow(std::min(1.0, reach / .7), 2);  // none at the shoulder itself
            Move move;
            // A reach of 1.4 stretches the leg only by 1.25; the next loop covers the rest by
            // moving the paw itself.
            move.r = flip * aim, move.sy = std::clamp(reach, .9, 1.25);
            out.moves[leg[i]].Add(move);
        }
        now = Place(rest, out);
        for (int i = 0; i < 4; ++i) {  // then put the paw where it belongs
            const Matrix &before = old[paw[i]], &after = now[paw[i]];
            // Needs the matrices placed anew with the legs aimed, so that only the way still left
            // is measured. Both points are turned into the coordinates of the leg, in which the
            // paw moves.
            const auto to = now[leg[i]].Inverse(goal[i][0], goal[i][1]), from = now[leg[i]].Inverse(after.x, after.y);
            Move move;
            move.x = to[0] - from[0], move.y = to[1] - from[1];
            move.r = flip * WrapHalf(before.Turn() - after.Turn() + feet[i].r);
            move.sx = std::hypot(before.a, before.b) / std::hypot(after.a, after.b);
            move.sy = std::hypot(before.c, before.d) / std::hypot(after.c, after.d);
            out.moves[paw[i]].Add(move);
        }
        return out;
    }

    // Ears and tail as weights on springs: they lag behind the bone that they hang on, swing past and settle.
    void Swing(const Layer& rest, std::vector<Layer>& film, bool loop) const {
        const Json& all = Member(written.rules, "follow");
        const Json& swinging = all.contains(puppet.species) ? all[puppet.species] : Member(all, "*");
        // All matrices are made before any swing is written into the film, so one swinging bone
        // does not shake another.
        std::vector<std::vector<Matrix>> poses;
        for (const Layer& layer : film) {
            const Move& root = layer.moves[0];
            const double c = std::cos(root.r * kDegree), s = std::sin(root.r * kDegree);
            const Matrix lift{c, s, -s * root.sy, c * root.sy, root.x, root.y};
            poses.push_back(Place(rest, layer));
            for (Matrix& matrix : poses.back()) matrix = lift * matrix;
        }
        const int count = static_cast<int>(film.size());
        for (const auto& [name, rule] : swinging.items()) {
            const int bone = puppet.FindBone(name);
            if (bone < 0) continue;
            // A damped spring: hz = 2 gives a pace of 12.6, stiff = 158 and damp = 7.0. The factor
            // .28 is the share of critical damping; below 1 the spring swings past its rest.
            const double pace = rule["hz"].get<double>() * 2 * std::numbers::pi, stiff = pace * pace,
                         damp = 2 * .28 * pace;
            const std::array<double, 2> most = rule.value("most", std::array{-40.0, 40.0});
            const double way = rule["way"], length = rule["long"], gain = rule.value("gain", 1.0);
            double angle = 0, speed = 0;
            // A loop runs three rounds, of which only the third is written. By then the spring has
            // settled, and the last frame leads into the first.
            for (int i = 0; i < (loop ? count * 3 : count); ++i) {
                // What begins or ends in full motion does not stop there.
                const int middle = loop ? i : std::clamp(i, 1, std::max(1, count - 2));
                auto pose = [&](int k) -> const Matrix& { return poses[(middle + k + count) % count][bone]; };
                const Matrix &back = pose(-1), &here = pose(0), &on = pose(1);
                // In a mirrored bone a positive r turns the other way, so angle and speed change
                // sign to go on as they were in the picture.
                if (back.IsMirrored() != here.IsMirrored()) angle = -angle, speed = -speed;
                const double ax = (on.x - 2 * here.x + back.x) * kFramesPerSecond * kFramesPerSecond;
                const double ay = (on.y - 2 * here.y + back.y) * kFramesPerSecond * kFramesPerSecond;
                // Each difference is wrapped before the two are compared, so a step from 179 to
                // -179 degrees counts as 2 and not as -358.
                const double ar = (WrapHalf(on.Turn() - here.Turn()) - WrapHalf(here.Turn() - back.Turn())) *
                                  kFramesPerSecond * kFramesPerSecond;
                const double down = (here.Turn() + way) * kDegree;
                const bool turnsOver = back.IsMirrored() != on.IsMirrored();  // from one frame to the next: no force
                // The weight stays behind, hence the minus signs. Only the acceleration across the
                // direction `down` turns the bone; divided by the length it is in radians, divided
                // by kDegree in degrees.
                const double push =
                    turnsOver ? 0 : -ar - (std::cos(down) * ay - std::sin(down) * ax) / length / kDegree;
                // The angle uses the speed just found. With the old values for both, each step
                // would feed energy into the spring.
                speed += (push * gain - stiff * angle - damp * speed) / kFramesPerSecond;
                angle += speed / kFramesPerSecond;
                if (loop && i < count * 2) continue;  // until it has found its rhythm
                // The limit has the sign of the angle, so `most` needs a value below 0 and then
                // one above. tanh bends softly towards it: with a limit of 40, an angle of 40
                // becomes 30.5 and one of 4 hardly changes.
                const double limit = most[angle > 0];
                film[i % count].moves[bone].r += limit * std::tanh(angle / limit);
            }
        }
    }

    std::vector<BakedEvent> Events(const Motion& motion) const {
        std::vector<BakedEvent> all = motion.own.events;
        all.insert(all.end(), motion.species.events.begin(), motion.species.events.end());
        for (const MotionUse& use : motion.own.uses) {
            const Motion& other = written.Find(use.motion);
            // An event at 1.5 in a motion of 2 seconds that is played within 1 second from .4 on
            // comes at .4 + 1.5 * .5 = 1.15.
            const double pace = use.time > 0 ? use.time / other.time : 1;
            for (const BakedEvent& event : Events(other)) all.push_back({use.at + event.time * pace, event.name});
        }
        // Stable, so at equal times the motion's own events stay before those of its species and
        // of used motions.
        std::stable_sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.time < b.time; });
        return all;
    }
};

Motions::Motions(const Puppet& puppet) : data(std::make_unique<Data>(puppet)) {}
Motions::~Motions() = default;

const Json& Motions::Rules() const {
    return data->written.rules;
}

std::string Motions::Original(const std::string& name) const {
    return data->written.Original(name);
}

std::vector<std::string> Motions::Names() const {
    return data->written.Names();
}

Baked Motions::Bake(const std::string& name, const std::string& stage) const {
    const Motion& motion = data->written.Find(name);
    const Puppet& puppet = data->puppet;
    // The film holds only what the motion adds to `rest`; skin and stage count for the places of
    // the bones but are not baked.
    Layer rest = puppet.skins.front().layer;
    if (puppet.HasPose(stage)) rest.Add(puppet.Pose(stage));

    const int count = static_cast<int>(std::lround(motion.time * kFramesPerSecond));
    std::vector<Layer> film;
    // A loop of one second has 60 frames, since its end is frame 0 again; any other motion has 61,
    // with its last pose.
    for (int i = 0; i < count + !motion.loop; ++i) {
        const double time = std::min(motion.time, static_cast<double>(i) / kFramesPerSecond);
        auto [base, top] = data->Sample(motion, stage, time);
        film.push_back(data->Plant(rest, std::move(base), std::move(top)));
    }
    data->Swing(rest, film, motion.loop);

    Baked baked{name, motion.time, motion.speed, motion.growth, motion.loop, {}, {}, {}, data->Events(motion)};
    const int frames = static_cast<int>(film.size());
    const std::vector<std::pair<int, double>> marks = Marks(film, count);
    for (std::size_t bone = 0; bone < puppet.bones.size(); ++bone) {
        for (char channel : {'r', 'x', 'y', 'w', 'h'}) {
            const double still = RestOf(channel), fine = still == 1 ? .004 : .25;  // degrees and pixels
            std::vector<std::array<double, 2>> line, thinned;
            bool moves = false;
            for (const auto& [frame, time] : marks) {
                double value = ChannelOf(film[frame % frames].moves[bone], channel);
                // Goes on from the key before by the shorter way: -170 after 170 becomes 190, so
                // the line turns 20 degrees on and not 340 back.
                if (channel == 'r')
                    value = (line.empty() ? 0 : line.back()[1]) + WrapHalf(value - (line.empty() ? 0 : line.back()[1]));
                // Has to come before Thin: comparisons with NaN are false, so there it would pass
                // for a straight line.
                if (!std::isfinite(value))
                    throw std::runtime_error(name + " squeezes " + puppet.bones[bone].name + " flat at " +
                                             std::to_string(time));
                line.push_back({time, value});
                // A channel that stays at rest gets no line, but one that is held steady elsewhere
                // keeps its first and last key.
                moves |= std::abs(value - still) > fine;
            }
            if (!moves) continue;
            thinned.push_back(line[0]);
            Thin(line, 0, line.size() - 1, fine, thinned);
            baked.lines.push_back({static_cast<int>(bone), channel, std::move(thinned)});
        }
    }
    for (const MotionPart* part : motion.Parts(stage)) {
        for (const auto& [slot, curve] : part->fades) {
            std::vector<std::array<double, 2>> line, thinned;
            for (int i = 0; i <= count; ++i) {
                const double time = static_cast<double>(i) / kFramesPerSecond;
                line.push_back({time, At(curve, time, motion.loop ? motion.time : 0)});
            }
            thinned.push_back(line[0]);
            Thin(line, 0, line.size() - 1, .005, thinned);
            baked.fades.push_back({slot, std::move(thinned)});
        }
    }
    std::set<std::string> slots;
    for (const Layer& layer : film) {
        for (const auto& [slot, picture] : layer.shows) slots.insert(slot);
    }
    // A frame that does not name the slot counts as "own", so the puppet's picture returns when a
    // show ends. The first frame gets a key in any case, later ones only on a change.
    for (const std::string& slot : slots) {
        std::optional<std::string> before = "";
        for (int i = 0; i < frames; ++i) {
            auto found = film[i].shows.find(slot);
            const std::optional<std::string> now = found == film[i].shows.end() ? kOwn : found->second;
            if (i == 0 || now != before) baked.shows.push_back({static_cast<double>(i) / kFramesPerSecond, slot, now});
            before = now;
        }
    }
    return baked;
}

}  // namespace content
