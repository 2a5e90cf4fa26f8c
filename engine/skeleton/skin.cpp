/*
 * Keeps the pictures of a skin as a flat list, searched in order by slot and name, and loads their
 * sprites on demand. Skins are combined by setting one's entries over another's and appending its
 * bone changes.
 */
#include "engine/skeleton/skin.h"

#include <algorithm>

#include "engine/render/sprite.h"

namespace engine {

const Sprite* SkinPicture::Load() const {
    if (!tried && !sprite.empty()) loaded = Assets::Load<Sprite>(sprite);
    // Set after a failed load too, so a missing sprite is not looked up again at each call.
    tried = true;
    return loaded.Get();
}

SkinPicture SkinPicture::With(const Ref<Sprite>& other) const {
    SkinPicture copy = *this;
    copy.sprite = other ? other->name : "";
    copy.loaded = other;
    copy.tried = true;
    return copy;
}

// The result points into the entries, so it is good only until the next Set, Remove or Add.
const SkinPicture* Skin::Find(std::uint16_t slot, std::string_view pictureName) const {
    for (const Entry& entry : entries)
        if (entry.slot == slot && entry.name == pictureName) return &entry.picture;
    return nullptr;
}

const Skin::Entry* Skin::FindByName(std::string_view pictureName) const {
    auto found =
        std::find_if(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.name == pictureName; });
    return found == entries.end() ? nullptr : &*found;
}

void Skin::Set(std::uint16_t slot, std::string_view pictureName, SkinPicture picture) {
    for (Entry& entry : entries)
        if (entry.slot == slot && entry.name == pictureName) {
            // A replaced entry keeps its place in the order, which decides what FindByName finds
            // first.
            entry.picture = std::move(picture);
            return;
        }
    entries.push_back({slot, std::string(pictureName), std::move(picture)});
}

void Skin::Remove(std::uint16_t slot, std::string_view pictureName) {
    std::erase_if(entries, [&](const Entry& entry) { return entry.slot == slot && entry.name == pictureName; });
}

void Skin::Add(const Skin& other) {
    // Inserting a vector's own range into itself is not allowed, and the loop would gain nothing.
    if (&other == this) return;
    for (const Entry& entry : other.entries) Set(entry.slot, entry.name, entry.picture);
    bones.insert(bones.end(), other.bones.begin(), other.bones.end());
    youth.insert(youth.end(), other.youth.begin(), other.youth.end());
}

}  // namespace engine
