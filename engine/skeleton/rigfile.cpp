/*
 * Turns a Rig into one run of bytes and back, and checks its indices and key order in both
 * directions. A shared Visit function for a type names its fields in file order: Writer copies
 * them out, Reader fills them in. Only skins have a function for each direction. WriteRig checks
 * before it writes; ReadRig compares mark and version, reads, checks, and builds the clip index
 * last, because the index points into the finished clips.
 */
#include "engine/skeleton/rigfile.h"

#include <cstring>
#include <fstream>
#include <stdexcept>
#include <type_traits>

#include "engine/core/format.h"
#include "engine/skeleton/rig.h"

namespace engine {

namespace {

// The array has a fifth byte, the closing zero; only the first four are written and compared.
constexpr char kMark[] = "RIGX";
// The file carries no field names, so a changed order or type of fields can be told only by this
// number.
constexpr std::uint32_t kVersion = 1;
constexpr float kShortest = 1e-4f;  // seconds; a shorter loop would end countless times a frame

// Enums count as numbers and are stored in the size of their underlying type.
template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;

// Writer and Reader take the same calls, so that every type is described once, by its Visit function below.
class Writer {
public:
    std::string bytes;

    void Raw(const void* data, std::size_t size) {
        if (size) bytes.append(static_cast<const char*>(data), size);  // an empty list has no memory
    }
    // Gives back the size it was given, so that the resize in a Visit function leaves a list that
    // is being written as it is. Reader ignores the argument and gives back the stored size
    // instead.
    std::size_t Size(std::size_t size) {
        auto stored = static_cast<std::uint32_t>(size);
        Raw(&stored, sizeof stored);
        return size;
    }
};

class Reader {
public:
    explicit Reader(std::string content) : bytes(std::move(content)) {}

    void Raw(void* data, std::size_t size) {
        // `at` never passes the end, so this subtraction cannot wrap, whereas at + size could.
        if (size > bytes.size() - at) throw std::runtime_error("it is cut short");
        if (size) std::memcpy(data, bytes.data() + at, size);
        at += size;
    }
    std::size_t Size(std::size_t) {
        std::uint32_t size;
        Raw(&size, sizeof size);
        // Refuses a broken length before a list is resized to it: a count of four billion in a
        // file of a hundred bytes ends here.
        if (size > bytes.size() - at) throw std::runtime_error("it is cut short");  // everything takes a byte at least
        return size;
    }

private:
    std::string bytes;
    std::size_t at = 0;
};

// Numbers go out as they lie in memory, so the file has the byte order of the machine that writes
// it.
template <class File, Number T>
void Visit(File& f, T& value) {
    f.Raw(&value, sizeof value);
}
template <class File>
void Visit(File& f, bool& value) {
    // A detour over a whole byte: any stored value but 0 becomes true, and no odd bit pattern gets
    // into a bool. The old value is read even when loading, so it has to be initialized.
    auto byte = static_cast<std::uint8_t>(value);
    Visit(f, byte);
    value = byte != 0;
}
template <class File>
void Visit(File& f, std::string& text) {
    text.resize(f.Size(text.size()));
    f.Raw(text.data(), text.size());
}
template <class File>
void Visit(File& f, Vec2& v) {
    Visit(f, v.x), Visit(f, v.y);
}
template <class File>
void Visit(File& f, Color& c) {
    Visit(f, c.r), Visit(f, c.g), Visit(f, c.b), Visit(f, c.a);
}

// Declared first: lists of these contain lists.
// clang-format off
template <class File> void Visit(File& f, BoneOffset& offset);
template <class File> void Visit(File& f, BoneChange& change);
template <class File> void Visit(File& f, PictureMesh::Weight& weight);
template <class File> void Visit(File& f, RigBone& bone);
template <class File> void Visit(File& f, RigSlot& slot);
template <class File> void Visit(File& f, MotionLine& line);
template <class File> void Visit(File& f, PictureKey& key);
template <class File> void Visit(File& f, RigMotion& motion);
template <class File> void Visit(File& f, OrderKey& key);
template <class File> void Visit(File& f, EventKey& key);
template <class File> void Visit(File& f, RigAnimation& animation);
template <class File> void Visit(File& f, RigClip& clip);
template <class File> void Visit(File& f, LookConstraint::Part& part);
template <class File> void Visit(File& f, LookConstraint& look);
template <class File> void Visit(File& f, LimbConstraint& limb);
// clang-format on
void Visit(Writer& f, SkinRef& skin);
void Visit(Reader& f, SkinRef& skin);

// The length goes first. When reading, the resize makes default items, which are then filled one
// after the other.
template <class File, class T>
void Visit(File& f, std::vector<T>& list) {
    list.resize(f.Size(list.size()));
    // Numbers lie side by side, so one block gives the same bytes as visiting each of them.
    if constexpr (Number<T>)
        f.Raw(list.data(), list.size() * sizeof(T));
    else
        for (T& item : list) Visit(f, item);
}

template <class File>
void Visit(File& f, BoneOffset& offset) {
    Visit(f, offset.position), Visit(f, offset.rotation), Visit(f, offset.scale);
}
template <class File>
void Visit(File& f, BoneChange& change) {
    Visit(f, change.bone), Visit(f, change.offset);
}
template <class File>
void Visit(File& f, PictureMesh::Weight& weight) {
    Visit(f, weight.bone), Visit(f, weight.weight), Visit(f, weight.position);
}
template <class File>
void Visit(File& f, PictureMesh& mesh) {
    Visit(f, mesh.uvs), Visit(f, mesh.weightCounts), Visit(f, mesh.weights), Visit(f, mesh.triangles);
}
template <class File>
void Visit(File& f, RigBone& bone) {
    Visit(f, bone.name), Visit(f, bone.parent), Visit(f, bone.setup);
}
template <class File>
void Visit(File& f, RigSlot& slot) {
    Visit(f, slot.name), Visit(f, slot.bone), Visit(f, slot.picture), Visit(f, slot.color);
}
template <class File>
void Visit(File& f, MotionLine& line) {
    Visit(f, line.channel), Visit(f, line.target), Visit(f, line.first), Visit(f, line.count), Visit(f, line.straight);
}
template <class File>
void Visit(File& f, PictureKey& key) {
    Visit(f, key.time), Visit(f, key.slot), Visit(f, key.picture);
}
template <class File>
void Visit(File& f, RigMotion& motion) {
    // Each list has its own length in the file, so they may disagree after reading;
    // Checker::Motion compares them.
    Visit(f, motion.lines), Visit(f, motion.times), Visit(f, motion.values), Visit(f, motion.eases),
        Visit(f, motion.pictures);
}
template <class File>
void Visit(File& f, OrderKey& key) {
    Visit(f, key.time), Visit(f, key.slots);
}
template <class File>
void Visit(File& f, EventKey& key) {
    Visit(f, key.time), Visit(f, key.name), Visit(f, key.value);
}
template <class File>
void Visit(File& f, RigAnimation& a) {
    Visit(f, a.duration), Visit(f, a.loops), Visit(f, a.speed), Visit(f, a.motion), Visit(f, a.young),
        Visit(f, a.orders), Visit(f, a.events);
}
template <class File>
void Visit(File& f, RigClip& clip) {
    Visit(f, clip.name), Visit(f, clip.animation), Visit(f, clip.stretch), Visit(f, clip.backwards);
}
template <class File>
void Visit(File& f, LookConstraint::Part& part) {
    Visit(f, part.bone), Visit(f, part.move), Visit(f, part.widen);
}
template <class File>
void Visit(File& f, LookConstraint& look) {
    Visit(f, look.name), Visit(f, look.center), Visit(f, look.viewer), Visit(f, look.parts);
}
template <class File>
void Visit(File& f, LimbConstraint& limb) {
    Visit(f, limb.name), Visit(f, limb.upper), Visit(f, limb.lower), Visit(f, limb.end), Visit(f, limb.bendsLeft),
        Visit(f, limb.stretch);
}

// Leaves out the mesh, which may be missing; the two skin functions store a flag and then the mesh
// after it.
template <class File>
void VisitPicture(File& f, SkinPicture& picture) {
    Visit(f, picture.sprite), Visit(f, picture.place), Visit(f, picture.color);
}

// Visit wants fields that it may change, so name and lists go through a copy and the shared skin
// stays untouched. The order of the calls must match that of the Reader function below.
void Visit(Writer& f, SkinRef& skin) {
    Skin copy = *skin;
    Visit(f, copy.name), Visit(f, copy.bones), Visit(f, copy.youth);
    f.Size(skin->Entries().size());
    for (Skin::Entry entry : skin->Entries()) {
        Visit(f, entry.slot), Visit(f, entry.name), VisitPicture(f, entry.picture);
        bool hasMesh = entry.picture.mesh != nullptr;
        Visit(f, hasMesh);
        // Without a mesh the flag is all that is stored, and the next entry follows at once.
        if (!hasMesh) continue;
        PictureMesh mesh = *entry.picture.mesh;
        Visit(f, mesh);
    }
}

void Visit(Reader& f, SkinRef& skin) {
    auto made = std::make_shared<Skin>();
    Visit(f, made->name), Visit(f, made->bones), Visit(f, made->youth);
    // The argument means nothing to a Reader; the stored count runs down to 0, and an empty skin
    // skips the loop.
    for (std::size_t left = f.Size(0); left; --left) {
        Skin::Entry entry;
        Visit(f, entry.slot), Visit(f, entry.name), VisitPicture(f, entry.picture);
        bool hasMesh = false;
        Visit(f, hasMesh);
        if (hasMesh) {
            auto mesh = std::make_shared<PictureMesh>();
            Visit(f, *mesh);
            entry.picture.mesh = mesh;
        }
        made->Set(entry.slot, entry.name, std::move(entry.picture));
    }
    // Assigned last: if reading throws halfway, the old skin is still in place.
    skin = made;
}

// The order of these calls is the layout of the file. clipIndex is not stored, since ReadRig
// rebuilds it from the clips.
template <class File>
void VisitRig(File& f, Rig& rig) {
    Visit(f, rig.bones), Visit(f, rig.slots), Visit(f, rig.pictures), Visit(f, rig.animations), Visit(f, rig.clips);
    Visit(f, rig.skins), Visit(f, rig.baseSkin), Visit(f, rig.looks), Visit(f, rig.limbs), Visit(f, rig.mixTime);
}

// Collects faults, each with the place where it is.
class Checker {
public:
    explicit Checker(const Rig& r) : rig(r) {}
    std::vector<std::string> faults;

    // Goes on after a fault, so that one run lists the faults of the whole rig.
    void Run() {
        // Skeleton::PlaceBones goes through the bones once and needs the parent's matrix ready,
        // hence the rule that a parent has the smaller index.
        for (std::size_t i = 0; i < rig.bones.size(); ++i)
            Expect(rig.bones[i].parent == kNoIndex || rig.bones[i].parent < i, "bone " + rig.bones[i].name,
                   "stands before its parent");
        for (const RigSlot& slot : rig.slots) Bone(slot.bone, "slot " + slot.name);
        for (const RigClip& clip : rig.clips) {
            Expect(clip.animation < rig.animations.size(), "animation " + clip.name, "has no keys");
            // The upper limit is 10000. Both comparisons are false for NaN, so that counts as a
            // fault too.
            Expect(clip.stretch > kShortest && clip.stretch < 1 / kShortest, "animation " + clip.name,
                   "is stretched to nothing");
        }
        for (std::size_t i = 0; i < rig.animations.size(); ++i) Animation(rig.animations[i], NameOf(i));
        for (const SkinRef& skin : rig.skins) CheckSkin(*skin);
        CheckSkin(*rig.baseSkin);
        for (const LookConstraint& look : rig.looks) {
            Bone(look.center, "look " + look.name);
            for (const LookConstraint::Part& part : look.parts) Bone(part.bone, "look " + look.name);
        }
        for (const LimbConstraint& limb : rig.limbs)
            for (RigIndex bone : {limb.upper, limb.lower, limb.end}) Bone(bone, "limb " + limb.name);
    }

private:
    void Expect(bool sound, const std::string& where, const char* fault) {
        if (!sound) faults.push_back(where + " " + fault);
    }
    void Bone(RigIndex bone, const std::string& where) {
        Expect(bone < rig.bones.size(), where, "hangs on a bone that is not there");
    }
    void Slot(RigIndex slot, const std::string& where) {
        Expect(slot < rig.slots.size(), where, "names a slot that is not there");
    }

    // An animation that many clips share is reported under the first of their names.
    std::string NameOf(std::size_t animation) const {
        for (const RigClip& clip : rig.clips)
            if (clip.animation == animation) return "animation " + clip.name;
        return "animation without a name";
    }

    void Animation(const RigAnimation& animation, const std::string& where) {
        Expect(animation.duration > kShortest && animation.duration < 1 / kShortest, where, "has no duration");
        Motion(animation.motion, where);
        // An empty motion has no lines or pictures and passes without a fault.
        Motion(animation.young, where);
        for (const OrderKey& order : animation.orders) {
            Expect(order.slots.empty() || order.slots.size() == rig.slots.size(), where,
                   "orders only some of the slots");
            for (RigIndex slot : order.slots) Slot(slot, where);
        }
        // Compares neighbours from the second event on; events at the same time are allowed.
        for (std::size_t i = 1; i < animation.events.size(); ++i)
            Expect(animation.events[i - 1].time <= animation.events[i].time, where, "has events out of order");
    }

    void Motion(const RigMotion& motion, const std::string& where) {
        Expect(motion.times.size() == motion.values.size(), where, "has keys without a value");
        for (const MotionLine& line : motion.lines) {
            // Added in 64 bits: first 4294967295 and count 2 would wrap to 1 in 32 bits and seem
            // to fit.
            const std::uint64_t end = std::uint64_t{line.first} + line.count;
            // A line needs at least one key, since RigMotion::At takes count - 1 as the last. Only
            // a curved line needs its eases.
            if (!line.count || end > motion.times.size() || (!line.straight && end > motion.eases.size())) {
                faults.push_back(where + " has a line outside its keys");
                // The loop below would read past the end of times.
                continue;
            }
            // Times must rise strictly, because At divides by the distance between two neighbours.
            // The negated comparison also catches NaN.
            for (std::uint32_t i = line.first + 1; i < end; ++i)
                if (!(motion.times[i - 1] < motion.times[i])) {
                    // One report is enough for a line.
                    faults.push_back(where + " has keys out of order");
                    break;
                }
            // Relies on the order of MotionChannel: bone channels up to ScaleY, then slot channels
            // up to Alpha, then Growth. An unknown number from a file ends in the last branch.
            if (line.channel <= MotionChannel::ScaleY)
                Bone(line.target, where);
            else if (line.channel <= MotionChannel::Alpha)
                Slot(line.target, where);
            else
                Expect(line.channel == MotionChannel::Growth, where, "moves what is not there");
        }
        for (const PictureKey& key : motion.pictures) {
            Slot(key.slot, where);
            // kNone and kOwn are the two highest values of an index and stand for no entry in the
            // list.
            Expect(key.picture < rig.pictures.size() || key.picture >= PictureKey::kNone, where,
                   "names a picture that is not there");
        }
    }

    void CheckSkin(const Skin& skin) {
        std::string where = "skin " + skin.name;
        for (const auto* changes : {&skin.bones, &skin.youth})
            for (const BoneChange& change : *changes) Bone(change.bone, where);
        for (const Skin::Entry& entry : skin.Entries()) {
            Slot(entry.slot, where);
            if (entry.picture.mesh) Mesh(*entry.picture.mesh, where + ", " + entry.name);
        }
    }

    // Each corner has one uv and one count, and the weights of all corners lie in a single list:
    // counts of 2, 1 and 3 need exactly 6 weights.
    void Mesh(const PictureMesh& mesh, const std::string& where) {
        std::size_t weights = 0;
        for (std::uint8_t count : mesh.weightCounts) weights += count;
        Expect(mesh.weightCounts.size() == mesh.uvs.size() && weights == mesh.weights.size(), where,
               "has corners without bones");
        for (const PictureMesh::Weight& weight : mesh.weights) Bone(weight.bone, where);
        for (std::uint16_t corner : mesh.triangles)
            Expect(corner < mesh.uvs.size(), where, "has a triangle without a corner");
    }

    // Only a reference: the rig must outlive the checker.
    const Rig& rig;
};

}  // namespace

std::vector<std::string> CheckRig(const Rig& rig) {
    Checker checker(rig);
    checker.Run();
    return checker.faults;
}

void WriteRig(const std::filesystem::path& file, const Rig& rig) {
    // Checked before the file is opened, so a faulty rig leaves an existing file as it was.
    if (auto faults = CheckRig(rig); !faults.empty()) throw std::runtime_error(file.string() + ": " + faults.front());
    Writer writer;
    writer.Raw(kMark, 4);
    // Size serves here to store a plain 32-bit number.
    writer.Size(kVersion);
    VisitRig(writer, const_cast<Rig&>(rig));  // a writer changes nothing
    std::filesystem::create_directories(file.parent_path());
    std::ofstream out(file, std::ios::binary);
    out.write(writer.bytes.data(), static_cast<std::streamsize>(writer.bytes.size()));
    // Closing writes out what is still buffered, so the test below also notices a failure of the
    // last write.
    out.close();
    if (!out) throw std::runtime_error("cannot write " + file.string());
}

std::unique_ptr<Rig> ReadRig(const std::filesystem::path& file) {
    // Opened at the end, so that tellg gives the size of the file.
    std::ifstream in(file, std::ios::binary | std::ios::ate);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    std::string bytes(static_cast<std::size_t>(in.tellg()), '\0');
    in.seekg(0);
    in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));

    auto rig = std::make_unique<Rig>();
    try {
        Reader reader(std::move(bytes));
        char mark[4];
        std::uint32_t version;
        reader.Raw(mark, 4);
        // Read with Raw, because Reader::Size would take the version for a length and compare it
        // with the bytes left.
        reader.Raw(&version, sizeof version);
        if (std::memcmp(mark, kMark, 4) != 0 || version != kVersion)
            throw std::runtime_error("compile the content again");
        VisitRig(reader, *rig);
        // The skeleton uses the indices of a rig without looking, so they are checked here once
        // for all.
        if (auto faults = CheckRig(*rig); !faults.empty()) throw std::runtime_error(faults.front());
    } catch (const std::exception& fault) {
        // Puts the file name in front of whatever went wrong, since the messages from inside do
        // not know it.
        throw std::runtime_error(file.string() + ": " + fault.what());
    }
    // The keys are views of the names inside clips, so the list must be complete by now; adding or
    // renaming a clip later could leave them dangling. emplace keeps the first of two equal names,
    // as the search in FindClip does.
    for (std::size_t i = 0; i < rig->clips.size(); ++i)
        rig->clipIndex.emplace(rig->clips[i].name, static_cast<RigIndex>(i));
    return rig;
}

}  // namespace engine
