/*
 * Reads a puppet from its JSON files and does the arithmetic of its poses. The constructor merges
 * rig.json with that of the puppet it extends, then makes the bones, the slots, the pose tables
 * and the skins; slots and skins look bones up by name, so the bones have to come first. Read
 * turns one JSON pose into a Layer, Pose sums the layers of one name over the tables, and Place
 * turns such a sum into matrices measured from the root.
 */
#include "tools/content/puppet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "tools/content/files.h"

namespace content {
namespace {

constexpr double kRadiansPerDegree = std::numbers::pi / 180;

// Missing members get the neutral value, 0 where moves are added and 1 where they are multiplied,
// so they change nothing.
Move ReadMove(const Json& source) {
    return {source.value("r", 0.0),  source.value("x", 0.0),  source.value("y", 0.0),
            source.value("sx", 1.0), source.value("sy", 1.0), source.value("s", 1.0)};
}

std::optional<std::string> TextOrNone(const Json& value) {
    return value.is_null() ? std::nullopt : std::optional(value.get<std::string>());
}

// What turns over does so half way: half of a turn would be a thread.
double PartOfScale(double scale, double amount) {
    // The size goes evenly from 1 to that of the scale: 1.5 at amount 0.5 gives 1.25. With a scale
    // of -1 the size stays 1, and the sign flips once the amount is above 0.5.
    const double size = 1 + (std::abs(scale) - 1) * amount;
    return scale < 0 && amount > 0.5 ? -size : size;
}

}  // namespace

void Move::Add(const Move& other, double amount) {
    r += other.r * amount, x += other.x * amount, y += other.y * amount;
    sx *= PartOfScale(other.sx, amount), sy *= PartOfScale(other.sy, amount), s *= PartOfScale(other.s, amount);
}

void Layer::Add(const Layer& other, double amount) {
    // Both layers must have the same number of moves, which holds for layers that start from
    // Rest() of the same puppet.
    for (std::size_t i = 0; i < moves.size(); ++i) moves[i].Add(other.moves[i], amount);
}

void Layer::Show(const Shows& pictures) {
    for (const auto& [slot, picture] : pictures) shows[slot] = picture;
}

// The right one applies first, so parent * child takes a point from the child's space to the
// parent's.
Matrix Matrix::operator*(const Matrix& m) const {
    return {a * m.a + c * m.b, b * m.a + d * m.b,     a * m.c + c * m.d,
            b * m.c + d * m.d, a * m.x + c * m.y + x, b * m.x + d * m.y + y};
}

double Matrix::Turn() const {
    return std::atan2(b, a) / kRadiansPerDegree;
}

// Without skew or mirroring this is Turn() plus 90: the unturned matrix gives 0 there and 90 here.
double Matrix::TurnDown() const {
    return std::atan2(d, c) / kRadiansPerDegree;
}

// The area is the determinant; it must not be zero, as it is when one axis is scaled to nothing.
std::array<double, 2> Matrix::Inverse(double px, double py) const {
    const double area = a * d - b * c;
    return {(d * (px - x) - c * (py - y)) / area, (a * (py - y) - b * (px - x)) / area};
}

Colours ReadColours(const fs::path& folder, const std::string& skin) {
    const Json table = ReadJson(folder / "skins.json").at(skin);
    Colours colours;
    // The other skin is looked up in a folder beside this one and may have a "like" itself. Its
    // colours are read first, so that the skin's own ones replace them below.
    if (table.contains("like")) {
        const std::string like = table["like"];
        const auto slash = like.find('/');
        colours = ReadColours(folder.parent_path() / like.substr(0, slash), like.substr(slash + 1));
    }
    for (const auto& [name, value] : table.items()) {
        // Strings in a skin's table are colours; bones, show and swap are objects and are left to
        // the constructor.
        if (value.is_string() && name != "like") colours[name] = value;
    }
    return colours;
}

Puppet::Puppet(const fs::path& rigs, const std::string& name)
    : rigs(rigs), folder(rigs / name), name(name), species(folder.filename()), source(ReadJson(folder / "rig.json")) {
    // Has to come before anything is read from source, as it replaces source by the merged whole.
    if (source.contains("extends")) Extend((folder / source["extends"]).lexically_normal());
    CheckMembers(
        "rig.json", source,
        {"extends", "sharedPoses", "bones", "slots", "poses", "animations", "plays", "clothes", "sharpness", "mix"});
    for (const Json& bone : source["bones"]) {
        CheckMembers("a bone", bone, {"name", "parent", "r", "x", "y", "sx", "sy"});
        PuppetBone made{bone.at("name"), -1, ReadMove(bone)};
        // FindBone sees just the bones made so far, so a parent must be listed before its
        // children. Place relies on this order.
        if (bone.contains("parent")) made.parent = FindBone(bone["parent"]);
        if (bone.contains("parent") && made.parent < 0)
            throw std::runtime_error("no bone " + bone["parent"].get<std::string>());
        bones.push_back(made);
    }
    for (const Json& slot : source["slots"]) {
        CheckMembers("a slot", slot, {"name", "bone", "picture", "pivot", "scale", "tint", "before"});
        PuppetSlot made{
            .name = slot.at("name"), .bone = FindBone(slot.at("bone")), .picture = {}, .tint = slot.value("tint", "")};
        if (made.bone < 0) throw std::runtime_error("no bone for slot " + made.name);
        made.picture = TextOrNone(slot.at("picture"));
        if (slot.contains("pivot")) made.pivot = slot["pivot"];
        if (slot.contains("scale")) made.scale = slot["scale"];
        slots.push_back(made);
    }
    // The shared table goes first, so that in Pose the puppet's own pictures replace the shared
    // ones.
    if (source.value("sharedPoses", false)) poses.push_back(ReadJson(folder.parent_path() / "poses.json"));
    for (const auto& [pose, layer] : source["poses"].items()) CheckMembers("pose " + pose, layer, {"bones", "show"});
    poses.push_back(source["poses"]);
    const Json looks = ReadJson(folder / "skins.json");
    for (const auto& [skinName, table] : looks.items()) {
        for (const auto& [member, value] : table.items()) {
            if (!value.is_string()) CheckMembers("skin " + skinName, {{member, value}}, {"bones", "show", "swap"});
        }
        // Read sizes the layer by the number of bones, which is final by now.
        PuppetSkin skin{skinName, ReadColours(folder, skinName), Read(table), {}};
        for (const auto& [from, to] : Member(table, "swap").items()) skin.swap[from] = to;
        skins.push_back(std::move(skin));
    }
}

void Puppet::Extend(const fs::path& other) {
    base = other;
    species = other.filename();
    // The other rig.json is taken as it stands; an "extends" of its own is not followed here.
    Json whole = ReadJson(other / "rig.json");
    for (const auto& [key, value] : source.items()) {
        if (key == "bones") {
            whole[key].insert(whole[key].end(), value.begin(), value.end());
        } else if (key == "slots") {
            for (const Json& slot : value) {
                const std::string before = slot.value("before", "");
                // Without a slot of that name the search gives the end, and the new slot goes on
                // top. Slots go in one by one, so a later one may name one that was just added.
                auto place = std::find_if(whole[key].begin(), whole[key].end(),
                                          [&](const Json& one) { return one["name"] == before; });
                whole[key].insert(place, slot);
            }
        } else if (key == "poses") {
            // A pose of the same name replaces the other puppet's whole pose, while in Pose those
            // of several tables add up.
            whole[key].update(value);
        } else {
            whole[key] = value;
        }
    }
    source = std::move(whole);
}

int Puppet::FindBone(const std::string& wanted) const {
    for (std::size_t i = 0; i < bones.size(); ++i) {
        if (bones[i].name == wanted) return static_cast<int>(i);
    }
    // This index fits the extra move that Rest() puts behind those of the bones.
    return wanted == "look" ? static_cast<int>(bones.size()) : -1;
}

Layer Puppet::Read(const Json& pose) const {
    Layer layer = Rest();
    for (const auto& [bone, move] : Member(pose, "bones").items()) {
        CheckMembers("the move of " + bone, move, {"r", "x", "y", "sx", "sy", "s"});
        // Shared poses name bones that only some species have.
        if (const int index = FindBone(bone); index >= 0) layer.moves[index] = ReadMove(move);
    }
    for (const auto& [slot, picture] : Member(pose, "show").items()) layer.shows[slot] = TextOrNone(picture);
    return layer;
}

bool Puppet::HasPose(const std::string& wanted) const {
    for (const Json& table : poses) {
        if (table.contains(wanted)) return true;
    }
    return false;
}

Layer Puppet::Pose(const std::string& wanted) const {
    if (!HasPose(wanted)) throw std::runtime_error("no pose " + wanted);
    Layer all = Rest();
    for (const Json& table : poses) {
        if (!table.contains(wanted)) continue;
        const Layer layer = Read(table[wanted]);
        // A bone turned by 10 in the shared table and by 5 in the own one ends at 15. Pictures do
        // not add up: the later table's stays.
        all.Add(layer), all.Show(layer.shows);
    }
    return all;
}

std::vector<Matrix> Puppet::Place(const Layer& layer) const {
    std::vector<Matrix> world(bones.size());
    // Bone 0 is the root and keeps the unit matrix, so a move of it has no effect here. Parents
    // stand before children, so their matrix is ready when it is needed.
    for (std::size_t i = 1; i < bones.size(); ++i) {
        Move move = bones[i].rest;
        move.Add(layer.moves[i]);
        const double cos = std::cos(move.r * kRadiansPerDegree), sin = std::sin(move.r * kRadiansPerDegree);
        // A bone without a parent has -1 and hangs on the root. The scales apply before the turn,
        // along the bone's own axes; `s` is not used here.
        world[i] = world[std::max(0, bones[i].parent)] *
                   Matrix{cos * move.sx, sin * move.sx, -sin * move.sy, cos * move.sy, move.x, move.y};
    }
    return world;
}

fs::path Puppet::DrawingOf(const std::string& picture) const {
    // The first place that has the file wins, so a puppet's own drawing replaces that of the one
    // it extends, and both replace a shared one.
    for (const fs::path& place : {folder, base, folder.parent_path() / "motions/pictures"}) {
        if (fs::path file = place / (picture + ".svg"); fs::exists(file)) return file.lexically_normal();
    }
    throw std::runtime_error("no picture " + picture);
}

}  // namespace content
