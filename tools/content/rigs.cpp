/*
 * Builds the engine's rig of a puppet and the pages with its parts. Compile fills one rig step by
 * step, and later steps need what earlier ones gathered: the slots that clothes and poses fill
 * decide the names of the slots, slots and animations decide which pictures a slot can show, and
 * the skins then draw those pictures in their colours. Clothes are drawn by CompileClothes on
 * pages of their own; a rig refers to them just by the names of their sprites.
 */
#include "tools/content/rigs.h"

#include <fnmatch.h>

#include <algorithm>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <stdexcept>

#include "engine/skeleton/rig.h"
#include "engine/skeleton/rigfile.h"
#include "tools/content/files.h"
#include "tools/content/motions.h"
#include "tools/content/partpictures.h"
#include "tools/content/puppet.h"

namespace content {
namespace {

using engine::RigIndex;

engine::Color ReadColor(const std::string& text) {
    // The two digits at this place, as 0..1; places 1, 3 and 5 skip the "#". "#ff8000" gives 1,
    // about 0.5 and 0. An empty text gives white, which as a factor changes nothing.
    auto part = [&](int at) { return static_cast<float>(std::stoi(text.substr(at, 2), nullptr, 16)) / 255; };
    return text.empty() ? engine::Color{1, 1, 1, 1} : engine::Color{part(1), part(3), part(5), 1};
}

// From pixels, y down and clockwise, to units, y up and counter-clockwise.
engine::BoneOffset ToUnits(const Move& move) {
    auto number = [](double value) { return static_cast<float>(value); };
    // 50 pixels right, 20 down and 30 degrees clockwise become (0.5, -0.2) and -30. `s` is not
    // carried over.
    return {{number(move.x / kPixelsPerUnit), number(-move.y / kPixelsPerUnit)},
            number(-move.r),
            {number(move.sx), number(move.sy)}};
}

std::vector<engine::BoneChange> ChangesOf(const Layer& layer, std::size_t bones) {
    std::vector<engine::BoneChange> changes;
    // The count leaves out the last move of the layer, which belongs to the look and has no bone
    // in the rig.
    for (std::size_t i = 0; i < bones; ++i) {
        const Move& move = layer.moves[i];
        // Comparing exactly is enough, since moves that a pose does not mention keep exactly these
        // values. Bones at rest are not listed.
        if (move.r != 0 || move.x != 0 || move.y != 0 || move.sx != 1 || move.sy != 1)
            changes.push_back({static_cast<std::uint16_t>(i), ToUnits(move)});
    }
    return changes;
}

// The engine keeps a list of its objects, which is made for one thread: rigs come and go one by one.
std::mutex objects;

// As the deleter of RigPtr it takes the lock also when an exception ends a compilation half way.
struct DropRig {
    void operator()(engine::Rig* rig) const {
        const std::lock_guard lock(objects);
        delete rig;
    }
};
using RigPtr = std::unique_ptr<engine::Rig, DropRig>;

RigPtr MakeRig() {
    // The lock covers just the making of the rig; it is filled without it afterwards.
    const std::lock_guard lock(objects);
    return RigPtr(new engine::Rig);
}

// Compiles one puppet, once: its sets grow from step to step and are not emptied, so a second
// Compile would add to the first one's results.
class RigCompiler {
public:
    RigCompiler(const fs::path& rigs, const std::string& name) : puppet(rigs, name), motions(puppet) {}

    void Compile(const fs::path& out) {
        CheckRules();
        ReadClothes();
        // Slots that are filled just by a mixed pose or, below, by the child's need a name for
        // their picture, too. The set must be complete before AddSlots, which asks OwnName.
        for (const std::string& pose : MixedPoses()) {
            for (const auto& [slot, picture] : puppet.Pose(pose).shows) worn.insert(slot);
        }
        if (motions.Rules().value("stages", false)) {
            for (const auto& [slot, picture] : puppet.Pose("child").shows) worn.insert(slot);
        }
        // AddFront, within AddAnimations, reads the colours of the rig's slots, and AddSkins reads
        // the pictures gathered in shown, so slots, animations and skins keep this order.
        AddBones();
        AddSlots();
        AddAnimations();
        AddLook();
        AddSkins();
        AddClothes();
        // Comes after the other skins because it clears them, and before CheckSwaps because it
        // draws pictures as well.
        AddMix();
        CheckSwaps();
        engine::WriteRig(out / "rigs" / (puppet.name + ".rig"), rig);
        drawings.Write("rig-" + Flat(puppet.name), out);
    }

private:
    void CheckRules() const {
        const Json& rules = motions.Rules();
        CheckMembers("rules.json", rules, {"plays", "groups", "follow", "look", "stages", "planted", "front"});
        for (const auto& [species, bones] : Member(rules, "follow").items()) {
            for (const auto& [bone, rule] : bones.items())
                CheckMembers(bone + " in rules.json", rule, {"hz", "way", "long", "gain", "most"});
        }
    }

    void CheckSwaps() const {
        for (const PuppetSkin& skin : puppet.skins) {
            for (const auto& [picture, other] : skin.swap) {
                // Drawn notes a swap when it makes one, so this check has a meaning just after the
                // skins are drawn.
                if (!swapped.contains(picture))
                    throw std::runtime_error("skin " + skin.name + " swaps " + picture + ", which is never shown");
            }
        }
    }

    void AddBones() {
        for (const PuppetBone& bone : puppet.bones) {
            // Bones keep their order, so an index into the puppet's bones is also one into the
            // rig's.
            const RigIndex parent = bone.parent < 0 ? engine::kNoIndex : static_cast<RigIndex>(bone.parent);
            rig.bones.push_back({bone.name, parent, ToUnits(bone.rest)});
        }
    }

    // The name under which a slot's own picture lies in the skins: animations that name another one replace it. A slot
    // that is free at rest has one if some skin or piece of clothing fills it.
    std::string OwnName(const PuppetSlot& slot) const {
        // The picture at rest gives the name; failing that, the slot's own name serves if
        // something can fill it. An empty result means that nothing does, and AddSlots then notes
        // no picture for the slot.
        if (slot.picture) return *slot.picture;
        if (worn.contains(slot.name)) return slot.name;
        const bool isFilled = std::any_of(puppet.skins.begin(), puppet.skins.end(), [&](const PuppetSkin& skin) {
            auto own = skin.layer.shows.find(slot.name);
            // A skin that mentions the slot just to hide it does not fill it.
            return own != skin.layer.shows.end() && own->second;
        });
        return isFilled ? slot.name : "";
    }

    void AddSlots() {
        for (const PuppetSlot& slot : puppet.slots) {
            rig.slots.push_back({slot.name, static_cast<RigIndex>(slot.bone), OwnName(slot), ReadColor(slot.tint)});
            // The own name counts as a picture that can be shown, so AddSkins makes an entry for
            // it even if no animation names it.
            if (!OwnName(slot).empty()) shown[slot.name].insert(OwnName(slot));
        }
    }

    int SlotNamed(const std::string& name) const {
        for (std::size_t i = 0; i < puppet.slots.size(); ++i) {
            if (puppet.slots[i].name == name) return static_cast<int>(i);
        }
        // Callers take -1 as a slot that this puppet lacks, which is usual for shared motions and
        // clothes.
        return -1;
    }

    void AddAnimations() {
        const bool stages = motions.Rules().value("stages", false);
        const std::vector<std::string> names = motions.Names();
        std::vector<std::string> originals;
        for (const std::string& name : names) {
            // Several names can stand for one motion. It is baked once, and the names become clips
            // that point to it.
            const std::string original = motions.Original(name);
            if (std::find(originals.begin(), originals.end(), original) == originals.end())
                originals.push_back(original);
        }
        for (const std::string& original : originals) {
            const Baked baked = motions.Bake(original);
            engine::RigAnimation animation{.duration = static_cast<float>(baked.time),
                                           .loops = baked.loop,
                                           .speed = static_cast<float>(baked.speed),
                                           .motion = MotionOf(baked),
                                           .young = {},
                                           .orders = {},
                                           .events = {}};
            if (stages) {
                // A child's motion that equals the adult's is dropped again, so the rig does not
                // hold the same keys twice.
                animation.young = MotionOf(motions.Bake(original, "child"));
                if (IsSame(animation.motion, animation.young)) animation.young = {};
            }
            AddFront(baked, animation);
            for (const BakedEvent& event : baked.events)
                animation.events.push_back({static_cast<float>(event.time), event.name, 0});
            rig.animations.push_back(std::move(animation));
        }
        for (const std::string& name : names) {
            // One animation was added for each original, in the same order, so the place in this
            // list is the index in the rig.
            const auto at = std::find(originals.begin(), originals.end(), motions.Original(name)) - originals.begin();
            const auto index = static_cast<RigIndex>(at);
            // The names of these tracks begin with the age of who plays them. One age may have a motion of its own.
            if (!stages || !(name.starts_with("00") || name.starts_with("01") || name.starts_with("05"))) {
                rig.clips.push_back({name, index});
                continue;
            }
            // "05walk" becomes "adult05walk" and "child05walk". If the motions already have a
            // "child05walk", that one gets its clip in the branch above, and just the adult's is
            // added here.
            for (const std::string stage : {"adult", "child"}) {
                if (std::find(names.begin(), names.end(), stage + name) == names.end())
                    rig.clips.push_back({stage + name, index});
            }
        }
    }

    static bool IsSame(const engine::RigMotion& a, const engine::RigMotion& b) {
        auto sameLine = [](const engine::MotionLine& x, const engine::MotionLine& y) {
            return x.channel == y.channel && x.target == y.target && x.count == y.count;
        };
        // The times and values belong to the whole motion, so the lines must also agree in their
        // number of keys before these lists can be compared.
        return std::equal(a.lines.begin(), a.lines.end(), b.lines.begin(), b.lines.end(), sameLine) &&
               a.times == b.times && a.values == b.values;
    }

    engine::RigMotion MotionOf(const Baked& baked) {
        engine::RigMotion motion;
        using engine::MotionChannel;
        // Factors from the puppet's measures to the engine's: a turn of 30 becomes -30, 50 pixels
        // down become -0.5 units, and scales stay as they are. A letter that is not in the table
        // throws at the lookup.
        static const std::map<char, std::pair<MotionChannel, double>> channels{
            {'r', {MotionChannel::Rotation, -1}},
            {'x', {MotionChannel::X, 1 / kPixelsPerUnit}},
            {'y', {MotionChannel::Y, -1 / kPixelsPerUnit}},
            {'w', {MotionChannel::ScaleX, 1}},
            {'h', {MotionChannel::ScaleY, 1}}};
        for (const Line& line : baked.lines) {
            const auto& [channel, factor] = channels.at(line.channel);
            std::vector<engine::MotionKey> keys;
            for (const auto& [time, value] : line.keys)
                keys.push_back({static_cast<float>(time), static_cast<float>(value * factor)});
            motion.Add(channel, static_cast<RigIndex>(line.bone), keys);
        }
        for (const FadeLine& fade : baked.fades) {
            std::vector<engine::MotionKey> keys;
            for (const auto& [time, value] : fade.keys)
                keys.push_back({static_cast<float>(time), static_cast<float>(value)});
            // A fade of a slot that this puppet lacks is left out.
            if (const int slot = SlotNamed(fade.slot); slot >= 0)
                motion.Add(MotionChannel::Alpha, static_cast<RigIndex>(slot), keys);
        }
        // Growth belongs to the whole motion, so it is a single key at time 0, with target 0.
        if (baked.growth != 0) motion.Add(MotionChannel::Growth, 0, {{0, static_cast<float>(baked.growth)}});
        for (const ShowKey& key : baked.shows) {
            const int slot = SlotNamed(key.slot);
            if (slot < 0) continue;  // shared motions name slots that only some species have
            // Without a picture the key hides the slot, "own" goes back to the slot's own picture,
            // and another name shows that one.
            RigIndex picture = engine::PictureKey::kNone;
            if (key.picture == "own") {
                picture = engine::PictureKey::kOwn;
            } else if (key.picture) {
                picture = rig.PictureIndex(*key.picture);
                // Noted so that AddSkins draws this picture for the skins as well; this is why the
                // animations come before them.
                shown[key.slot].insert(*key.picture);
            }
            motion.pictures.push_back({static_cast<float>(key.time), static_cast<RigIndex>(slot), picture});
        }
        // Puts the keys of one slot together; being stable, the sort leaves them in the order in
        // which they were baked.
        std::stable_sort(motion.pictures.begin(), motion.pictures.end(),
                         [](const auto& a, const auto& b) { return a.slot < b.slot; });
        return motion;
    }

    // "front" brings a leg before the head; its paw, which is dark when it is a far one, gets a light of its own.
    void AddFront(const Baked& baked, engine::RigAnimation& animation) {
        // By slot, the paws that need light: those of the legs that some key of this motion brings
        // to the front.
        std::map<int, std::vector<std::pair<float, bool>>> lit;
        for (const ShowKey& key : baked.shows) {
            if (key.slot != "front") continue;
            engine::OrderKey order{static_cast<float>(key.time), {}};
            const std::string leg = key.picture.value_or("own");
            // The first pass takes the slots whose bone does not belong to the leg, the second
            // those that do, so the leg comes last and both parts keep their order. With slots
            // body, leg, head the result is 0, 2, 1. For "own", or no picture, the list stays
            // empty.
            for (bool front : {false, true}) {
                for (std::size_t i = 0; i < puppet.slots.size() && leg != "own"; ++i) {
                    const std::string& bone = puppet.bones[puppet.slots[i].bone].name;
                    if (bone.starts_with(leg) == front) order.slots.push_back(static_cast<RigIndex>(i));
                    if (bone == leg + "-paw") lit[static_cast<int>(i)];
                }
            }
            animation.orders.push_back(std::move(order));
        }
        const engine::Color light = ReadColor(motions.Rules().value("front", ""));
        // Each of these paws gets a key at each change, so that it goes back to its own colour
        // when another leg, or none, is in front.
        for (const auto& [slot, unused] : lit) {
            const std::string leg = puppet.bones[puppet.slots[slot].bone].name;
            const engine::Color own = rig.slots[slot].color;
            std::vector<engine::MotionKey> red, green, blue;
            for (const ShowKey& key : baked.shows) {
                if (key.slot != "front") continue;
                const bool isLit = key.picture && leg == *key.picture + "-paw";
                const float time = static_cast<float>(key.time);
                // The keys are factors on the slot's own colour: light 0.8 on own 0.4 gives 2, and
                // 1 leaves it as it is. No part of the own colour may be 0, as it divides. Hold
                // makes the light switch at the key instead of fading.
                red.push_back({time, isLit ? light.r / own.r : 1, engine::Ease::Hold});
                green.push_back({time, isLit ? light.g / own.g : 1, engine::Ease::Hold});
                blue.push_back({time, isLit ? light.b / own.b : 1, engine::Ease::Hold});
            }
            for (engine::RigMotion* motion : {&animation.motion, &animation.young}) {
                // A child's motion that was dropped as equal stays empty; adding light to it would
                // make it count as a motion of its own.
                if (motion->IsEmpty()) continue;
                motion->Add(engine::MotionChannel::Red, static_cast<RigIndex>(slot), red);
                motion->Add(engine::MotionChannel::Green, static_cast<RigIndex>(slot), green);
                motion->Add(engine::MotionChannel::Blue, static_cast<RigIndex>(slot), blue);
            }
        }
    }

    void AddLook() {
        const Json& table = Member(motions.Rules(), "look");
        const int face = puppet.FindBone("face");
        // Without rules for the look or without a bone "face" the rig gets no constraint.
        if (table.empty() || face < 0) return;
        constexpr double kRight = 7, kUp = 6;  // pixels that the face slides at a full turn
        engine::LookConstraint eyes{.name = "eyes", .center = static_cast<RigIndex>(face), .parts = {}};
        for (const auto& [name, rule] : table.items()) {
            const int bone = puppet.FindBone(name);
            if (bone < 0) continue;
            // The rule [0.5, 1, 0.01] gives a slide of 3.5 and 6 pixels, thus 0.035 and 0.06
            // units, and a widening of 0.07. Here y already points up, so its sign stays.
            const double x = rule[0], y = rule[1], widen = rule[2];
            eyes.parts.push_back(
                {static_cast<RigIndex>(bone),
                 {static_cast<float>(x * kRight / kPixelsPerUnit), static_cast<float>(y * kUp / kPixelsPerUnit)},
                 static_cast<float>(widen * kRight)});
        }
        rig.looks.push_back(std::move(eyes));
    }

    static engine::BoneOffset PlaceOf(const PuppetSlot& slot) {
        Move move;
        // Moves the picture so that its pivot lies on the bone. The pivot is in unscaled pixels,
        // hence the product: (10, 20) at scale 2 moves it by (-20, -40) pixels, which is (-0.2,
        // 0.4) in units.
        move.x = -slot.pivot[0] * slot.scale[0], move.y = -slot.pivot[1] * slot.scale[1];
        move.sx = slot.scale[0], move.sy = slot.scale[1];
        return ToUnits(move);
    }

    // What the skin shows in this slot under this name.
    engine::SkinPicture PictureOf(const PuppetSkin& skin, const PuppetSlot& slot, const std::string& wanted) {
        // A name other than the slot's own stands for that very picture. Under the own name lies
        // what the skin shows in the slot, which may be nothing, or else the slot's picture at
        // rest.
        if (wanted != OwnName(slot)) return Drawn(skin, slot, wanted);
        auto own = skin.layer.shows.find(slot.name);
        return Drawn(skin, slot, own == skin.layer.shows.end() ? slot.picture : own->second);
    }

    engine::SkinPicture Drawn(const PuppetSkin& skin, const PuppetSlot& slot, std::optional<std::string> picture) {
        // An entry without a sprite, for a slot that is hidden.
        if (!picture) return {};
        // The swap is made once and not followed further: with a to b and b to c, a shows b. The
        // name before the swap is noted, as CheckSwaps asks for that one.
        if (auto other = skin.swap.find(*picture); other != skin.swap.end()) {
            swapped.insert(*picture);
            picture = other->second;
        }
        const fs::path file = puppet.DrawingOf(*picture);
        // Uses the picture after the swap, without its folders: "head/ear" of the skin "retriever"
        // becomes "pets/dog/retriever/ear".
        const std::string name = puppet.name + "/" + skin.name + "/" + fs::path(*picture).filename().string();
        engine::SkinPicture made;
        // The name that comes back may be that of another skin, if the drawing looks the same in
        // its colours.
        made.sprite = drawings.Add(name, file, skin.colours, skin.name);
        made.place = PlaceOf(slot);
        return made;
    }

    void AddSkins() {
        const bool stages = motions.Rules().value("stages", false);
        for (const PuppetSkin& source : puppet.skins) {
            auto skin = std::make_shared<engine::Skin>();
            skin->name = source.name + (stages ? "Adult" : "");
            skin->bones = ChangesOf(source.layer, puppet.bones.size());
            for (std::size_t i = 0; i < puppet.slots.size(); ++i) {
                // Pictures that a piece of clothing lends under its "as" name are left out;
                // AddClothes sets them.
                for (const std::string& picture : shown[puppet.slots[i].name])
                    if (!lent.contains(picture))
                        skin->Set(static_cast<std::uint16_t>(i), picture, PictureOf(source, puppet.slots[i], picture));
            }
            // A copy of the first skin, so it remains when AddMix clears the list.
            if (rig.skins.empty()) rig.baseSkin = std::make_shared<engine::Skin>(*skin);
            rig.skins.push_back(skin);
            if (!stages) continue;
            // Starts as the adult, so the child's pose needs to name just the pictures that
            // differ. Its bone changes go to youth, beside those of the skin itself.
            auto child = std::make_shared<engine::Skin>(*skin);
            child->name = source.name + "Child";
            const Layer young = puppet.Pose("child");
            child->youth = ChangesOf(young, puppet.bones.size());
            for (const auto& [slot, picture] : young.shows) {
                // Set under the slot's own name, so it takes the place of what the adult shows
                // there at rest; pictures that animations name stay the adult's.
                if (const int index = SlotNamed(slot); index >= 0)
                    child->Set(static_cast<std::uint16_t>(index), OwnName(puppet.slots[index]),
                               Drawn(source, puppet.slots[index], picture));
            }
            rig.skins.push_back(child);
        }
    }

    void ReadClothes() {
        if (!puppet.source.contains("clothes")) return;
        // The path in "clothes" is relative to the puppet's folder. It is normalised because
        // AddClothes makes the names of sprites from it.
        wardrobe = (puppet.folder / puppet.source["clothes"]).lexically_normal();
        clothes = ReadJson(wardrobe / "items.json");
        for (const auto& [item, source] : clothes.items()) {
            // Slots that are free at rest need a name under which a piece can lie, so this has to
            // run before AddSlots.
            for (const auto& [slot, picture] : source["show"].items()) worn.insert(slot);
            if (source.contains("as")) lent.insert(source["as"]);
        }
    }

    // Each piece is a skin that is put over the pet's own. One with a name ("as") shows only while a motion asks for
    // it.
    void AddClothes() {
        for (const auto& [item, source] : clothes.items()) {
            auto skin = std::make_shared<engine::Skin>();
            skin->name = item;
            for (const auto& [slotName, picture] : source["show"].items()) {
                const int slot = SlotNamed(slotName);
                if (slot < 0) continue;
                engine::SkinPicture made;
                if (!picture.is_null()) {
                    // The rig does not draw the piece, so this name must be built as in
                    // CompileClothes. Item "hat" with picture "cap" from rigs/pets/clothes gives
                    // "pets/clothes/hat/cap".
                    made.sprite =
                        fs::relative(wardrobe, puppet.rigs).string() + "/" + item + "/" + picture.get<std::string>();
                    made.place = PlaceOf(puppet.slots[slot]);
                }
                // A null picture puts an empty entry here, so the piece can also hide what the pet
                // has in the slot.
                skin->Set(static_cast<std::uint16_t>(slot), source.value("as", OwnName(puppet.slots[slot])), made);
            }
            rig.skins.push_back(skin);
        }
    }

    // A puppet that is put together from parts ("mix" in rig.json): poses whose names match become skins to combine, in
    // the colours of every skin. An animation "05colorPreset2" shows them in those of the second one.
    std::vector<std::string> MixedPoses() const {
        std::vector<std::string> names;
        for (const std::string pattern : Member(puppet.source, "mix")) {
            for (const auto& [name, pose] : puppet.source["poses"].items()) {
                // The order of the patterns comes before that of the poses, and a pose that fits
                // two patterns is listed twice. Just the puppet's own poses are searched, not the
                // shared ones.
                if (fnmatch(pattern.c_str(), name.c_str(), 0) == 0) names.push_back(name);
            }
        }
        return names;
    }

    // Counts from 1, as the names of the preset animations do: table 0 is "colour-1" and belongs
    // to "05colorPreset1".
    static std::string ColourName(std::size_t table) { return "colour-" + std::to_string(table + 1); }

    void AddMix() {
        if (!puppet.source.contains("mix")) return;
        // The skins made so far, clothes included, give way to the parts to combine. The base skin
        // is a copy and stays.
        rig.skins.clear();
        for (const std::string& name : MixedPoses()) {
            const Layer pose = puppet.Pose(name);
            auto skin = std::make_shared<engine::Skin>();
            skin->name = name;
            skin->bones = ChangesOf(pose, puppet.bones.size());
            for (const auto& [slotName, picture] : pose.shows) {
                const int slot = SlotNamed(slotName);
                for (std::size_t i = 0; i < puppet.skins.size(); ++i) {
                    const engine::SkinPicture drawn = Drawn(puppet.skins[i], puppet.slots[slot], picture);
                    // The first skin's colours are also the normal ones: they lie under the slot's
                    // own name, which is seen while no preset plays, and again under "colour-1".
                    if (i == 0) skin->Set(static_cast<std::uint16_t>(slot), OwnName(puppet.slots[slot]), drawn);
                    skin->Set(static_cast<std::uint16_t>(slot), ColourName(i), drawn);
                }
            }
            rig.skins.push_back(skin);
        }
        for (std::size_t i = 0; i < puppet.skins.size(); ++i) {
            engine::RigAnimation animation{
                .duration = 1, .loops = true, .motion = {}, .young = {}, .orders = {}, .events = {}};
            // A single key at time 0 for each slot, naming the entry that the loop above made in
            // this skin's colours.
            for (std::size_t slot = 0; slot < puppet.slots.size(); ++slot)
                animation.motion.pictures.push_back({0, static_cast<RigIndex>(slot), rig.PictureIndex(ColourName(i))});
            // The clip takes the index before the animation is added, when the size of the list is
            // just the place it will get.
            rig.clips.push_back(
                {"05colorPreset" + std::to_string(i + 1), static_cast<RigIndex>(rig.animations.size())});
            rig.animations.push_back(std::move(animation));
        }
    }

    // The order of these members matters, as they are made from top to bottom: motions is made
    // from puppet, rig refers to what made owns, and drawings reads the sharpness from puppet.
    Puppet puppet;
    Motions motions;
    RigPtr made = MakeRig();
    engine::Rig& rig = *made;
    PartPictures drawings{puppet.source.value("sharpness", kSharpness)};
    fs::path wardrobe;
    Json clothes = Json::object();
    std::set<std::string> worn;                          // slots that clothes or young ones fill
    std::set<std::string> lent;                          // pictures that only clothes have
    std::set<std::string> swapped;                       // pictures for which skins have others
    std::map<std::string, std::set<std::string>> shown;  // slot -> all pictures that it can show
};

}  // namespace

void CompileRig(const fs::path& rigs, const std::string& name, const fs::path& out) {
    try {
        // The compiler lives just for this statement, so its rig is dropped before the fault gets
        // the puppet's name in front.
        RigCompiler(rigs, name).Compile(out);
    } catch (const std::exception& fault) {
        throw std::runtime_error("rig " + name + ": " + fault.what());
    }
}

// Draws the clothes of one folder, without a rig. No skin is passed to Add, so the pictures stay
// together on the group's pages however large they get.
void CompileClothes(const fs::path& rigs, const std::string& folder, const fs::path& out) {
    PartPictures drawings;
    const Json items = ReadJson(rigs / folder / "items.json");
    for (const auto& [item, source] : items.items()) {
        CheckMembers(folder + ": " + item, source, {"colours", "show", "as"});
        // Made anew for each item, so the colours of one piece do not reach the next.
        Colours colours;
        for (const auto& [name, colour] : source["colours"].items()) colours[name] = colour;
        for (const auto& [slot, picture] : source["show"].items()) {
            // A null hides a slot of the pet and has no drawing; AddClothes deals with it.
            if (picture.is_null()) continue;
            const std::string file = picture;
            drawings.Add(folder + "/" + item + "/" + file, rigs / folder / (file + ".svg"), colours);
        }
    }
    drawings.Write("rig-" + Flat(folder), out);
}

}  // namespace content
