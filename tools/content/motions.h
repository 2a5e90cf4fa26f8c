#pragma once
// Bakes the motions of a puppet (rigs/pets/motions/MOTION.md) into plain keys: poses are blended, paws planted, ears
// and tails swung by springs, and keys that a straight line replaces are left out.

#include <memory>
#include <string>
#include <vector>

#include "tools/content/puppet.h"

namespace content {

struct Line {
    int bone = 0;
    char channel = 'r';                       // r x y, and w h for the scales sx sy
    std::vector<std::array<double, 2>> keys;  // time, value
};

struct ShowKey {
    double time = 0;
    std::string slot;
    std::optional<std::string> picture;  // none hides, "own" returns to the puppet's own
};

struct FadeLine {
    std::string slot;
    std::vector<std::array<double, 2>> keys;  // time, alpha
};

struct BakedEvent {
    double time = 0;
    std::string name;
};

struct Baked {
    std::string name;
    double time = 0, speed = 0, growth = 0;
    bool loop = false;
    std::vector<Line> lines;
    std::vector<ShowKey> shows;  // by slot, then by time
    std::vector<FadeLine> fades;
    std::vector<BakedEvent> events;
};

class Motions {
public:
    explicit Motions(const Puppet& puppet);
    ~Motions();

    std::vector<std::string> Names() const;               // those that the game plays, not those that only serve others
    std::string Original(const std::string& name) const;  // the motion that is played under this name
    Baked Bake(const std::string& name, const std::string& stage = "adult") const;
    const Json& Rules() const;

private:
    struct Data;
    std::unique_ptr<Data> data;
};

}  // namespace content
