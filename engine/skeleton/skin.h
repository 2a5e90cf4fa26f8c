#pragma once
// What a skeleton looks like: pictures for its slots and the proportions of its body. Skins come with the rig or are
// made at run time, as copies and sums of others. A skin that others hold is never changed: copy it, change the copy,
// wear it.
//
//     auto look = std::make_shared<Skin>(*rig->FindSkin("retrieverAdult"));
//     look->name = "dressed";
//     look->Add(*hat);                     // replaces entries of the same slot and name
//     skeleton.SetSkin(look);

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

class Sprite;

// Change of a bone's place: position and rotation are added, scales multiplied.
struct BoneOffset {
    Vec2 position{0};
    float rotation = 0;
    Vec2 scale{1};
};

struct BoneChange {
    std::uint16_t bone = 0;
    BoneOffset offset;
};

// Corners that hang on several bones, for pictures that bend.
struct PictureMesh {
    struct Weight {
        std::uint16_t bone;
        float weight;   // those of one corner add up to 1
        Vec2 position;  // in the space of that bone
    };
    std::vector<Vec2> uvs;                   // one per corner: 0..1 over the whole picture, y up
    std::vector<std::uint8_t> weightCounts;  // one per corner
    std::vector<Weight> weights;             // corner after corner
    std::vector<std::uint16_t> triangles;
};

// A picture in a slot. The sprite's pivot lies at `place`, relative to the slot's bone; its size is the sprite's own.
struct SkinPicture {
    std::string sprite;  // empty: shows nothing
    BoneOffset place;
    Color color;                              // tint
    std::shared_ptr<const PictureMesh> mesh;  // none: a plain quad; with a mesh, `place` is not used

    const Sprite* Load() const;  // when it is first seen; null if there is none
    // The same place with another picture, for clothes and toys that fit where a placeholder is.
    SkinPicture With(const Ref<Sprite>& other) const;

    mutable Ref<Sprite> loaded;  // by Load
    mutable bool tried = false;
};

class Skin {
public:
    struct Entry {
        std::uint16_t slot = 0;
        std::string name;  // of the picture, as slots and animations know it
        SkinPicture picture;
    };

    std::string name;
    std::vector<BoneChange> bones;  // always
    std::vector<BoneChange> youth;  // while the body is young, see rig.h

    const std::vector<Entry>& Entries() const { return entries; }  // in the order in which they were set
    const SkinPicture* Find(std::uint16_t slot, std::string_view pictureName) const;
    const Entry* FindByName(std::string_view pictureName) const;  // the first one, in whatever slot
    void Set(std::uint16_t slot, std::string_view pictureName, SkinPicture picture);
    void Remove(std::uint16_t slot, std::string_view pictureName);
    void Add(const Skin& other);  // pictures and proportions; replaces entries of the same slot and name

private:
    std::vector<Entry> entries;
};

using SkinRef = std::shared_ptr<const Skin>;

}  // namespace engine
