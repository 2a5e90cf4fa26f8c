/*
 * Adds up the animations that play and works out where the bones lie and what the slots show.
 * Making a PoseSum sets sums and factors back to rest, Add brings in weighted motions,
 * ShowPictures names pictures, and its Finish passes on to Skeleton::Finish. There rest is renewed
 * if skin or growth changed, the bones are placed, and looks, limbs and drives correct the sums in
 * this order, placing the bones again as they go. ShowSlots comes last. Bounds and Outline read
 * the resulting matrices and pictures.
 */
#include "engine/skeleton/skeleton.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"

namespace engine {

namespace {

// Rotation, x, y, scale x, scale y: the same order as the first five values of MotionChannel, so a
// channel serves as an index. What is added rests at 0, what is multiplied at 1.
constexpr std::array<float, 5> kAtRest{0, 0, 0, 1, 1};

// Gives the x axis, the y axis and the origin. Scaling comes before turning: 90 degrees with
// scales 2 and 1 give the axes (0, 2) and (-1, 0).
BoneMatrix Matrix(float rotation, float x, float y, float scaleX, float scaleY) {
    float radians = rotation * (kPi / 180), c = std::cos(radians), s = std::sin(radians);
    return {{c * scaleX, s * scaleX}, {-s * scaleY, c * scaleY}, {x, y}};
}

// Above 0 if b lies counter-clockwise of a, and 0 if both lie on one line.
float Cross(Vec2 a, Vec2 b) {
    return a.x * b.y - a.y * b.x;
}
// Signed, from -180 to 180; from (1, 0) to (0, 1) is 90. The lengths do not matter.
float AngleBetween(Vec2 a, Vec2 b) {
    return std::atan2(Cross(a, b), glm::dot(a, b)) * (180 / kPi);
}

}  // namespace

BoneMatrix::BoneMatrix(const BoneOffset& place)
    : BoneMatrix(Matrix(place.rotation, place.position.x, place.position.y, place.scale.x, place.scale.y)) {}

BoneMatrix BoneMatrix::Inverse() const {
    float size = Cross(x, y);
    // A scale of 0 cannot be undone. The zero matrix avoids a division by 0, and ApplyDrive then
    // moves nothing.
    if (size == 0) return {Vec2(0), Vec2(0), Vec2(0)};
    BoneMatrix inverse{{y.y / size, -x.y / size}, {-y.x / size, x.x / size}, Vec2(0)};
    // Set last, as it needs the finished axes: it brings the old origin back to zero.
    inverse.origin = -inverse.Turn(origin);
    return inverse;
}

// Looks at the x axis alone, so a negative ScaleX shows as half a turn.
float BoneMatrix::Rotation() const {
    return std::atan2(x.y, x.x) * (180 / kPi);
}

Skeleton::Skeleton(Ref<Rig> r)
    : rig(r),
      rest(r->bones.size()),
      sums(r->bones.size(), kAtRest),
      world(r->bones.size()),
      slots(r->slots.size()),
      shown(r->slots.size()),
      ownOrder(r->slots.size()) {
    // The rig's own order is 0, 1, 2 and so on; it is shown until PoseSum::SetOrder names another.
    std::iota(ownOrder.begin(), ownOrder.end(), std::uint16_t(0));
    SetSlotsToSetup();
    Finish(growth);
}

const Rig& Skeleton::GetRig() const {
    return *rig;
}
int Skeleton::FindBone(std::string_view name) const {
    return rig->FindBone(name);
}
int Skeleton::FindSlot(std::string_view name) const {
    return rig->FindSlot(name);
}

// --- look ------------------------------------------------------------------------------------------------------------

const std::string& Skeleton::SkinName() const {
    // The function returns a reference, so the empty name has to outlive the call.
    static const std::string none;
    return skin ? skin->name : none;
}

bool Skeleton::SetSkin(std::string_view name) {
    SkinRef found = rig->FindSkin(name);
    // An unknown name leaves the worn skin on.
    if (found) SetSkin(found);
    return found != nullptr;
}

void Skeleton::SetSkin(SkinRef worn) {
    skin = std::move(worn);
    restChanged = true;
    // Makes ShowSlots look up every picture again: the names are the same, but the new skin may
    // have something else under them.
    for (SlotState& slot : slots) slot.changed = true;
    for (Shown& slot : shown) slot.picture = nullptr;  // those of the old skin may be gone
    ShowSlots();
}

void Skeleton::AddSkin(const Skin& other) {
    // Adds to a copy, because the worn skin may be the one that the rig holds and other skeletons
    // wear.
    auto sum = skin ? std::make_shared<Skin>(*skin) : std::make_shared<Skin>();
    sum->Add(other);
    SetSkin(std::move(sum));
}

void Skeleton::SetSlotColor(int slot, Color value) {
    slots[slot].color = value;
    ShowSlots();
}

// Sets back only the tint; the pictures that animations have named stay.
void Skeleton::SetSlotsToSetup() {
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i].color = rig->slots[i].color;
    ShowSlots();
}

// Pulls are not applied here; they take effect again at the next Finish.
void Skeleton::SetBonesToSetup() {
    std::fill(sums.begin(), sums.end(), kAtRest);
    PlaceBones();
}

void Skeleton::SetToSetup() {
    SetBonesToSetup();
    SetSlotsToSetup();
}

// --- bones -----------------------------------------------------------------------------------------------------------

void Skeleton::SetPull(std::vector<Pull>& pulls, int target, Vec2 point, float share) {
    // There is one pull at most for each target, so a new one replaces the old, and a share of 0
    // lets go. A target of -1, as from a name that was not found, does nothing.
    std::erase_if(pulls, [&](const Pull& pull) { return pull.target == target; });
    if (target >= 0 && share > 0) pulls.push_back({target, point, std::min(share, 1.0f)});
}

void Skeleton::DriveBone(int bone, Vec2 target, float share) {
    SetPull(drives, bone, target, share);
}
void Skeleton::Reach(int limb, Vec2 target, float share) {
    SetPull(limbs, limb, target, share);
}
void Skeleton::Look(int look, Vec2 turn) {
    SetPull(looks, look, turn, turn == Vec2(0) ? 0.0f : 1.0f);
}

void Skeleton::Finish(float newGrowth) {
    if (growth != newGrowth) growth = newGrowth, restChanged = true;
    if (restChanged) UpdateRest();
    PlaceBones();
    for (const Pull& look : looks) ApplyLook(look);
    for (const Pull& limb : limbs) ApplyLimb(limb);
    // Drives measure from where looks and limbs have put the bone, so they come after them.
    for (const Pull& drive : drives) ApplyDrive(drive);
    ShowSlots();
}

void Skeleton::UpdateRest() {
    restChanged = false;
    for (std::size_t i = 0; i < rest.size(); ++i) {
        const BoneOffset& setup = rig->bones[i].setup;
        rest[i] = {setup.rotation, setup.position.x, setup.position.y, setup.scale.x, setup.scale.y};
    }
    auto change = [this](const std::vector<BoneChange>& changes, float share) {
        for (const BoneChange& c : changes) {
            Offsets& bone = rest[c.bone];
            bone[0] += c.offset.rotation * share;
            bone[1] += c.offset.position.x * share;
            bone[2] += c.offset.position.y * share;
            // Scales fade towards 1, not 0: a youth scale of 0.5 at growth 0.75 has a share of
            // 0.25 and gives 0.875.
            bone[3] *= 1 + (c.offset.scale.x - 1) * share;
            bone[4] *= 1 + (c.offset.scale.y - 1) * share;
        }
    };
    // Changes of the base skin count even while another skin is worn; both add up.
    for (const Skin* worn : {rig->baseSkin.get(), skin.get()}) {
        if (!worn) continue;
        change(worn->bones, 1);
        change(worn->youth, 1 - growth);
    }
}

// Parents stand before their children, so one pass is enough, and no bone before `first` can hang
// on it. Whoever changes sums must call this from the lowest bone changed.
void Skeleton::PlaceBones(std::size_t first) {
    const std::vector<RigBone>& bones = rig->bones;
    for (std::size_t i = first; i < bones.size(); ++i) {
        const Offsets &a = rest[i], &b = sums[i];
        BoneMatrix local = Matrix(a[0] + b[0], a[1] + b[1], a[2] + b[2], a[3] * b[3], a[4] * b[4]);
        world[i] = bones[i].parent == kNoIndex ? local : world[bones[i].parent] * local;
    }
}

void Skeleton::ApplyLook(const Pull& pull) {
    const LookConstraint& look = rig->looks[pull.target];
    Vec2 turn = pull.point;
    if (turn.x * look.viewer.x < 0) turn.x /= 2;  // or the face would slide off the head
    // Starts past the end, so a look without parts places nothing.
    std::size_t first = sums.size();
    for (const LookConstraint::Part& part : look.parts) {
        Offsets& sum = sums[part.bone];
        sum[1] += part.move.x * turn.x;
        sum[2] += part.move.y * turn.y;
        sum[3] *= 1 + part.widen * turn.x;
        first = std::min<std::size_t>(first, part.bone);
    }
    PlaceBones(first);
}

// Turns a bone by the angle between two directions seen from outside.
void Skeleton::Turn(int bone, Vec2 from, Vec2 to, float share) {
    RigIndex parent = rig->bones[bone].parent;
    // Under a mirrored parent a positive rotation turns clockwise as seen from outside, so the
    // sign is changed.
    bool mirrored = parent != kNoIndex && world[parent].IsMirrored();
    sums[bone][0] += AngleBetween(from, to) * (mirrored ? -share : share);
    PlaceBones(bone);
}

void Skeleton::ApplyLimb(const Pull& pull) {
    const LimbConstraint& limb = rig->limbs[pull.target];
    Vec2 shoulder = world[limb.upper].origin, way = pull.point - shoulder;
    // Measured in the pose as it is now, so the scales of animations and skins are included.
    float upper = Distance(shoulder, world[limb.lower].origin),
          lower = Distance(world[limb.lower].origin, world[limb.end].origin);
    float distance = glm::length(way);
    // Without length there is no direction to turn to; the limb stays as the animations have it.
    if (upper == 0 || lower == 0 || distance == 0) return;

    // Lengths 1 and 1 and a target at 3 need 1.5; with limb.stretch 1.2 and a full share the limb
    // grows by 1.2 and ends short of the target.
    if (float needed = distance / (upper + lower); needed > 1) {
        float stretch = 1 + (std::min(needed, limb.stretch) - 1) * pull.share;
        // Lower and end hang on upper, so scaling this one bone lengthens both parts alike.
        sums[limb.upper][3] *= stretch, sums[limb.upper][4] *= stretch;
        upper *= stretch, lower *= stretch;
        PlaceBones(limb.upper);
    }
    // Keeps to distances at which the two lengths can form a triangle; at the far end the limb is
    // straight.
    distance = std::clamp(distance, std::abs(upper - lower), upper + lower);
    // By the law of cosines, how far along the way to the target the elbow lies, and then how far
    // beside it. Lengths 3 and 4 at distance 5 give 1.8 along and 2.4 aside.
    float along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
    float aside = std::sqrt(std::max(0.0f, upper * upper - along * along));
    // Divides by the true length of the way, because distance may have been clamped.
    Vec2 ahead = way / glm::length(way), left{-ahead.y, ahead.x};
    Vec2 elbow = ahead * along + left * (limb.bendsLeft ? aside : -aside);

    // The first Turn places the bones again, and the second must measure from there; the other way
    // round the end would miss the target.
    Turn(limb.upper, world[limb.lower].origin - shoulder, elbow, pull.share);
    Turn(limb.lower, world[limb.end].origin - world[limb.lower].origin, pull.point - world[limb.lower].origin,
         pull.share);
}

void Skeleton::ApplyDrive(const Pull& drive) {
    RigIndex parent = rig->bones[drive.target].parent;
    BoneMatrix space = parent == kNoIndex ? BoneMatrix() : world[parent];
    // The gap is measured in the skeleton's space, but sums count in the parent's, so it is turned
    // back first. A share of 0.5 closes half of it.
    Vec2 missing = space.Inverse().Turn(drive.point - world[drive.target].origin) * drive.share;
    sums[drive.target][1] += missing.x;
    sums[drive.target][2] += missing.y;
    PlaceBones(drive.target);
}

// --- drawing ---------------------------------------------------------------------------------------------------------

void Skeleton::ShowSlots() {
    for (std::size_t i = 0; i < slots.size(); ++i) {
        SlotState& slot = slots[i];
        const auto& f = slot.factors;
        // Colours are worked out on every call; the search for a picture below is skipped while
        // the name stays the same.
        shown[i].color = {slot.color.r * f[0], slot.color.g * f[1], slot.color.b * f[2], slot.color.a * f[3]};
        if (!slot.changed && slot.named == slot.resolved) continue;

        slot.changed = false;
        slot.resolved = slot.named;
        shown[i].picture = nullptr;
        if (slot.named == PictureKey::kNone) continue;
        const std::string& name = slot.named == PictureKey::kOwn ? rig->slots[i].picture : rig->pictures[slot.named];
        if (name.empty()) continue;
        auto index = static_cast<std::uint16_t>(i);
        if (skin) shown[i].picture = skin->Find(index, name);
        if (!shown[i].picture) shown[i].picture = rig->baseSkin->Find(index, name);
        // An entry without a sprite hides the slot even if the base skin has a picture of that
        // name, since the base skin is asked only when no entry was found.
        if (shown[i].picture && shown[i].picture->sprite.empty()) shown[i].picture = nullptr;
    }
}

template <class Use>
void Skeleton::ForEachCorner(Use use) const {
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const SkinPicture* picture = shown[i].picture;
        if (!picture || shown[i].color.a <= 0) continue;
        if (picture->mesh) {
            // Each weight gives a point of its own under its bone; they are not blended into
            // corners here.
            for (const PictureMesh::Weight& weight : picture->mesh->weights) use(world[weight.bone] * weight.position);
            continue;
        }
        const Sprite* sprite = picture->Load();
        if (!sprite) continue;
        const BoneMatrix place = world[rig->slots[i].bone] * BoneMatrix(picture->place);
        const Rect& area = sprite->area;
        for (Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)})
            use(place * Vec2(area.x + area.width * corner.x, area.y + area.height * corner.y));
    }
}

Rect Skeleton::Bounds() const {
    constexpr float kFar = std::numeric_limits<float>::max();
    Vec2 low{kFar, kFar}, high{-kFar, -kFar};
    ForEachCorner([&](Vec2 corner) { low = glm::min(low, corner), high = glm::max(high, corner); });
    // Nothing was visible, so the limits still stand the wrong way round from the start.
    if (low.x > high.x) return {};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::vector<Vec2> Skeleton::Outline() const {
    std::vector<Vec2> corners;
    ForEachCorner([&](Vec2 corner) { corners.push_back(corner); });
    std::sort(corners.begin(), corners.end(), [](Vec2 a, Vec2 b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });

    // From left to right along the lower side, then back along the upper one; what turns clockwise is a hollow.
    std::vector<Vec2> hull;
    for (int side = 0; side < 2; ++side) {
        // The second side must not remove corners of the first, so only those added since `start`
        // are looked at.
        const std::size_t start = hull.size();
        for (Vec2 corner : corners) {
            // The comparison with 0 also drops corners on a straight edge and repeated ones.
            while (hull.size() >= start + 2 && Cross(hull.back() - hull[hull.size() - 2], corner - hull.back()) <= 0)
                hull.pop_back();
            hull.push_back(corner);
        }
        if (!hull.empty()) hull.pop_back();  // the first of the other side
        std::reverse(corners.begin(), corners.end());
    }
    return hull;
}

// --- sum of the animations -------------------------------------------------------------------------------------------

PoseSum::PoseSum(Skeleton& s) : skeleton(s) {
    std::fill(skeleton.sums.begin(), skeleton.sums.end(), kAtRest);
    for (Skeleton::SlotState& slot : skeleton.slots) slot.named = PictureKey::kOwn, slot.factors = {1, 1, 1, 1};
    skeleton.order = &skeleton.ownOrder;
}

bool PoseSum::HasYouth() const {
    return skeleton.skin && !skeleton.skin->youth.empty();
}

// Scales are multiplied: both parts together are as wide and as high as one whole.
float PoseSum::Part::Of(float scale) const {
    // Parts whose sizes add up to 1 multiply to the whole: a scale of 4 in parts of 0.25 and 0.75
    // gives 4 again. The sign is taken off, because a fractional power of a negative number is
    // NaN.
    const float share = size == 1 ? std::abs(scale) : std::pow(std::abs(scale), size);
    // Only a part that turns carries the sign, or two parts would cancel each other's mirroring.
    return turns ? std::copysign(share, scale) : share;
}

void PoseSum::Add(const RigMotion& motion, float time, float weight, Part part, bool fades, LinePlace* places) {
    bool isOnItsBack = false;
    for (const MotionLine& line : motion.lines) {
        // `places` needs one entry for each line, in the same order, and must be kept from call to
        // call.
        LinePlace& place = *places++;
        float value = motion.At(line, time, place.key);
        // A fading rotation last seen at 170 with a value of -170 goes on to 190, 20 degrees
        // further instead of 340 back. One that does not fade uses its value as it is, but a 350
        // is remembered as -10.
        switch (line.channel) {
            case MotionChannel::Rotation:
                // Only a part of a turn is seen while it fades: the shortest way then, or limbs would whirl. It stays
                // on that side while it turns on, or the whole would turn over at once.
                if (fades)
                    value = place.angle += std::remainder(value - place.angle, 360.0f);
                else
                    place.angle = std::abs(value) > 180 ? std::remainder(value, 360.0f) : value;
                [[fallthrough]];
            case MotionChannel::X:
            case MotionChannel::Y:
                skeleton.sums[line.target][static_cast<int>(line.channel)] += value * weight * part.size;
                break;
            case MotionChannel::ScaleX: {
                // Who turns round in a mix is narrow in the middle of it, but never a thread.
                constexpr float kNarrowest = 0.1f;
                float size = 1 + (value - 1) * weight;
                // From 1 to -1 the size would be 0 at half weight; it stays at 0.1 and jumps to
                // -0.1 just after.
                if (value < 0 && std::abs(size) < kNarrowest) size = std::copysign(kNarrowest, size);
                skeleton.sums[line.target][static_cast<int>(line.channel)] *= part.Of(size);
                break;
            }
            case MotionChannel::ScaleY: {
                // Upside down from the middle of a mix on: half of a turn would be flat.
                isOnItsBack |= value < 0 && skeleton.rig->bones[line.target].parent == 0;  // a small part may turn
                // Blends the height without its sign, so a value of -1 keeps the full height and
                // only flips once the weight is above 0.5.
                float size = 1 + (std::abs(value) - 1) * weight;
                skeleton.sums[line.target][static_cast<int>(line.channel)] *=
                    part.Of(value < 0 && weight > 0.5f ? -size : size);
                break;
            }
            case MotionChannel::Growth:
                break;  // known before the sum begins
            default: {
                // Red to Alpha become 0 to 3. An alpha of 0 at weight 0.5 leaves a factor of 0.5.
                int factor = static_cast<int>(line.channel) - static_cast<int>(MotionChannel::Red);
                skeleton.slots[line.target].factors[factor] *= 1 + (value - 1) * weight * part.size;
            }
        }
    }
    // Counted once for a motion, however many of its bones are upside down.
    if (isOnItsBack) turnedOver += weight * part.size;
}

// Who turns over does so crouching in the middle of the mix, and springs up: all of it at once would be a jerk.
void PoseSum::Finish(float growth) {
    constexpr float kLowest = 0.5f;
    // 1 while nobody or everybody is turned over and 0 halfway; the first bone is then at half its
    // height. It must go into sums before the bones are placed.
    const float height = std::min(1.0f, std::abs(2 * turnedOver - 1));
    skeleton.sums.front()[static_cast<int>(MotionChannel::ScaleY)] *= kLowest + (1 - kLowest) * height;
    skeleton.Finish(growth);
}

void PoseSum::ShowPictures(const RigMotion& motion, float time) {
    const std::vector<PictureKey>& keys = motion.pictures;
    for (std::size_t i = 0; i < keys.size(); ++i) {
        bool later = keys[i].time > time;
        // Keys lie by slot and then by time, so a key holds unless the next one of its slot is due
        // as well.
        bool replaced = i + 1 < keys.size() && keys[i + 1].slot == keys[i].slot && keys[i + 1].time <= time;
        // An own-picture key names nothing and leaves what an earlier call has named. Later calls
        // win, so the higher track has to come later.
        if (!later && !replaced && keys[i].picture != PictureKey::kOwn)
            skeleton.slots[keys[i].slot].named = keys[i].picture;
    }
}

void PoseSum::SetOrder(const std::vector<std::uint16_t>& slots) {
    // Keeps only the address: the list must live as long as this order is in use.
    skeleton.order = &slots;
}

}  // namespace engine
