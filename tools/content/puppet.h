#pragma once
// The source of a puppet, rigs/NAME/: bones and slots (rig.json), looks (skins.json), named poses. In pixels, y down,
// degrees clockwise, as it is drawn. The guides beside the rigs describe the files.

#include <array>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "tools/content/drawing.h"
#include "tools/content/json.h"

namespace content {

// How a bone differs from rest: r, x, y are added, the scales multiplied. `s` stretches upwards and keeps the volume.
struct Move {
    double r = 0, x = 0, y = 0, sx = 1, sy = 1, s = 1;

    void Add(const Move& other, double amount = 1);
};

// Slot -> picture; none hides the slot.
using Shows = std::map<std::string, std::optional<std::string>>;

// A pose: one move for each bone and, last, for the look of the face.
struct Layer {
    std::vector<Move> moves;
    Shows shows;

    void Add(const Layer& other, double amount = 1);  // without what is shown
    void Show(const Shows& pictures);                 // in place of what these slots show
};

struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Matrix operator*(const Matrix& m) const;
    bool IsMirrored() const { return a * d - b * c < 0; }
    double Turn() const;      // direction of the x axis, degrees
    double TurnDown() const;  // of the y axis
    std::array<double, 2> Inverse(double px, double py) const;
};

struct PuppetBone {
    std::string name;
    int parent = -1;
    Move rest;
};

struct PuppetSlot {
    std::string name;
    int bone = 0;
    std::optional<std::string> picture;
    std::array<double, 2> pivot{0, 0}, scale{1, 1};
    std::string tint;  // "#rrggbb" or none
};

struct PuppetSkin {
    std::string name;
    Colours colours;
    Layer layer;                              // its pictures and bones
    std::map<std::string, std::string> swap;  // picture -> the one that this skin shows instead
};

class Puppet {
public:
    Puppet(const std::filesystem::path& rigs, const std::string& name);

    std::filesystem::path rigs, folder;
    std::filesystem::path base;  // of the puppet that this one extends, or none
    std::string name;            // "pets/dog"
    std::string species;         // "dog"
    Json source;                 // rig.json
    std::vector<PuppetBone> bones;
    std::vector<PuppetSlot> slots;
    std::vector<PuppetSkin> skins;
    std::vector<Json> poses;  // tables, the later ones on top

    int FindBone(const std::string& name) const;  // -1 if there is none; "look" is the one after the last
    Layer Rest() const { return {std::vector<Move>(bones.size() + 1), {}}; }
    Layer Read(const Json& pose) const;
    Layer Pose(const std::string& name) const;  // of all tables; throws if none has it
    bool HasPose(const std::string& name) const;
    std::vector<Matrix> Place(const Layer& layer) const;  // of all bones, measured from the root
    std::filesystem::path DrawingOf(const std::string& picture) const;

private:
    // "extends": takes over bones, slots, poses and motions of another puppet and adds its own; a slot goes "before"
    // another one or on top.
    void Extend(const std::filesystem::path& other);
};

// The colours of a skin of rigs/FOLDER; {"like": "dog/retriever"} starts from those of another one.
Colours ReadColours(const std::filesystem::path& folder, const std::string& skin);

}  // namespace content
