/*
 * Keeps the keys of an animation in flat arrays shared by all its lines and reads a value back at
 * a given time. Add appends the keys of one line and files the line by channel; At finds the key
 * at or before the time and blends towards the next. The lookups of Rig walk a list and take the
 * first match, except for clips, which go through an index once one is built.
 */
#include "engine/skeleton/rig.h"

#include <algorithm>

namespace engine {

void RigMotion::Add(MotionChannel channel, RigIndex target, const std::vector<MotionKey>& keys) {
    if (keys.empty()) return;
    MotionLine line{channel, target, static_cast<std::uint32_t>(times.size()), static_cast<std::uint32_t>(keys.size())};
    for (const MotionKey& key : keys) {
        times.push_back(key.time);
        values.push_back(key.value);
        line.straight &= key.ease == Ease::Linear;
    }
    if (!line.straight || !eases.empty()) {
        // eases stays empty until a curved line comes, then runs parallel to times. After 5
        // straight keys, a curved line of 3 first fills 5 places with zeros, which At does not
        // read for straight lines.
        eases.resize(line.first);
        for (const MotionKey& key : keys) eases.push_back(static_cast<std::uint8_t>(key.ease));
    }
    auto later = [](MotionChannel c, const MotionLine& other) { return c < other.channel; };
    lines.insert(std::upper_bound(lines.begin(), lines.end(), channel, later), line);
}

float RigMotion::At(const MotionLine& line, float time) const {
    std::uint16_t place = 0;
    return At(line, time, place);
}

float RigMotion::At(const MotionLine& line, float time, std::uint16_t& place) const {
    const float* first = times.data() + line.first;
    const float* value = values.data() + line.first;
    const std::uint32_t last = line.count - 1;

    std::uint32_t i = place;  // the key before `time`
    // One step usually suffices for a time that moves on; a jump or a step back takes the binary
    // search below.
    if (i < last && time >= first[i + 1]) ++i;
    if (time < first[i] || (i < last && time >= first[i + 1])) {
        i = static_cast<std::uint32_t>(std::upper_bound(first, first + line.count, time) - first);
        i = i ? i - 1 : 0;
    }
    place = static_cast<std::uint16_t>(i);

    if (i == last || time <= first[i]) return value[i];
    // Keys at 1 and 3 and time 1.5 give a share of 0.25.
    float share = (time - first[i]) / (first[i + 1] - first[i]);
    if (!line.straight) share = Apply(static_cast<Ease>(eases[line.first + i + 1]), share);
    return value[i] + (value[i + 1] - value[i]) * share;
}

namespace {

template <class List>
int IndexOf(const List& list, std::string_view name) {
    for (std::size_t i = 0; i < list.size(); ++i)
        if (list[i].name == name) return static_cast<int>(i);
    return -1;
}

}  // namespace

int Rig::FindBone(std::string_view bone) const {
    return IndexOf(bones, bone);
}
int Rig::FindSlot(std::string_view slot) const {
    return IndexOf(slots, slot);
}
int Rig::FindLook(std::string_view look) const {
    return IndexOf(looks, look);
}
int Rig::FindLimb(std::string_view limb) const {
    return IndexOf(limbs, limb);
}

const RigClip* Rig::FindClip(std::string_view clip) const {
    if (auto found = clipIndex.find(clip); found != clipIndex.end()) return &clips[found->second];
    // In a loaded rig a miss in the index is final; only a rig without an index is searched.
    int index = clipIndex.empty() ? IndexOf(clips, clip) : -1;
    return index < 0 ? nullptr : &clips[index];
}

SkinRef Rig::FindSkin(std::string_view skin) const {
    for (const SkinRef& candidate : skins)
        if (candidate->name == skin) return candidate;
    return nullptr;
}

float Rig::Duration(std::string_view clip) const {
    const RigClip* found = FindClip(clip);
    return found ? Duration(*found) : 0;
}

RigIndex Rig::PictureIndex(std::string_view picture) {
    auto found = std::find(pictures.begin(), pictures.end(), picture);
    if (found == pictures.end()) found = pictures.insert(found, std::string(picture));
    return static_cast<RigIndex>(found - pictures.begin());
}

}  // namespace engine
