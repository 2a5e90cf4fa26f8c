#pragma once
// The motions of a puppet as they are written (rigs/pets/motions/MOTION.md), read from all files that it shares.

#include <array>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "tools/content/curve.h"
#include "tools/content/motions.h"

namespace content {

struct BoneKeys {
    int bone = 0;
    std::vector<std::pair<char, Curve>> channels;  // r x y w h, and s
    int like = -1;                                 // the same as that entry, later and by another amount
    double late = 0, amount = 1;
};

struct PoseKey {
    std::string name;
    Curve weight;
};

struct MotionUse {
    std::string motion;
    double at = 0, time = 0, times = 1;  // time 0: as long as the motion
    bool back = false;
    Curve amount;
};

// A motion, or what it has on top for one species or stage.
struct MotionPart {
    std::vector<MotionUse> uses;
    std::vector<PoseKey> poses;
    std::vector<BoneKeys> bones;
    std::vector<std::pair<std::string, std::vector<std::pair<double, std::optional<std::string>>>>> shows;
    std::vector<std::pair<std::string, Curve>> fades;
    std::vector<BakedEvent> events;
};

struct Motion {
    double time = 0, speed = 0, growth = 0;
    bool loop = false;
    MotionPart own, species, child, adult;

    std::array<const MotionPart*, 3> Parts(const std::string& stage) const {
        return {&own, &species, stage == "child" ? &child : &adult};
    }
};

class WrittenMotions {
public:
    explicit WrittenMotions(const Puppet& puppet);

    const Motion& Find(const std::string& name) const;  // throws if there is none
    std::vector<std::string> Names() const;             // see Motions
    std::string Original(const std::string& name) const;
    std::vector<std::string> SlotsNamed(const std::string& name) const;  // of a group, or the slot itself

    Json rules = Json::object();
    Json poses = Json::object();  // that only motions use

private:
    void Add(const std::string& file, const Json& table);
    const Json& SourceOf(const std::string& name) const;
    MotionPart ReadPart(const Json& source) const;

    const Puppet& puppet;
    std::map<std::string, Json> sources;
    mutable std::map<std::string, Motion> motions;
};

}  // namespace content
