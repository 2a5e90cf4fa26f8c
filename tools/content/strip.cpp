/*
 * Draws compiled puppets with cairo into one PNG of equal fields, and prints what a rig contains.
 * DrawStrip makes the rows from skins and animations, then steps an AnimationState through time,
 * applies it to a Skeleton and has ContactSheet draw each moment into its field. Cutouts supplies
 * the tinted sprites, reading pages and cutting surfaces on first use and keeping both for later
 * frames. Time runs only forward within a row, and each row starts with a new skeleton and state,
 * so no pose carries over.
 */
#include "tools/content/strip.h"

#include <cairo.h>

#include <cmath>
#include <cstring>
#include <map>
#include <memory>
#include <numbers>
#include <stdexcept>

#include "engine/core/asset.h"
#include "engine/core/format.h"
#include "engine/render/spritefile.h"
#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/rigfile.h"
#include "engine/skeleton/skeleton.h"
#include "tools/content/drawing.h"
#include "tools/content/files.h"

namespace content {
namespace {

using SurfacePtr = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;

// Cuts sprites out of the compiled pages, tinted.
class Cutouts {
public:
    // The map points into index.sprites, so index must not change after this.
    explicit Cutouts(const std::filesystem::path& out)
        : folder(out), index(engine::ReadSpriteIndex(out / "sprites.index")) {
        for (const engine::SpriteEntry& sprite : index.sprites) sprites[sprite.name] = &sprite;
    }

    const engine::SpriteEntry* Find(const std::string& name) const {
        auto found = sprites.find(name);
        return found == sprites.end() ? nullptr : found->second;
    }

    // Alpha is left out of the key because Cut ignores it and DrawPuppet applies it when painting.
    // The surface still belongs to the cache, so callers must not destroy it or use it after the
    // Cutouts is gone.
    cairo_surface_t* Get(const engine::SpriteEntry& sprite, const engine::Color& tint) {
        const std::string key =
            sprite.name + " " + std::to_string(tint.r) + std::to_string(tint.g) + std::to_string(tint.b);
        auto [found, isNew] = surfaces.try_emplace(key, SurfacePtr(nullptr, cairo_surface_destroy));
        if (isNew) found->second = Cut(sprite, tint);
        return found->second.get();
    }

private:
    SurfacePtr Cut(const engine::SpriteEntry& sprite, const engine::Color& tint) {
        auto [page, isNew] = pages.try_emplace(sprite.page);
        if (isNew) page->second = engine::ReadPage(folder, index.pages[sprite.page]);
        SurfacePtr surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, sprite.width, sprite.height),
                           cairo_surface_destroy);
        unsigned char* data = cairo_image_surface_get_data(surface.get());
        const int stride = cairo_image_surface_get_stride(surface.get());
        for (int y = 0; y < sprite.height; ++y) {
            for (int x = 0; x < sprite.width; ++x) {
                const std::size_t at = static_cast<std::size_t>(sprite.y + y) * page->second.width + sprite.x + x;
                const std::uint8_t* from = &page->second.rgba[at * 4];
                // A tint above 1 is capped, since a larger value would spill into the next channel
                // of the packed word: 200 * 1.5 = 300 becomes 255.
                auto part = [](std::uint8_t value, float factor) {
                    return static_cast<std::uint32_t>(std::min(255.0f, static_cast<float>(value) * factor));
                };
                // Cairo's ARGB32 is one native word with alpha on top and colours premultiplied by
                // it. No alpha is multiplied in here, so the page's pixels must already be
                // premultiplied.
                const std::uint32_t value = static_cast<std::uint32_t>(from[3]) << 24 | part(from[0], tint.r) << 16 |
                                            part(from[1], tint.g) << 8 | part(from[2], tint.b);
                std::memcpy(data + y * stride + x * 4, &value, 4);
            }
        }
        // Cairo has to be told that the pixels were written behind its back.
        cairo_surface_mark_dirty(surface.get());
        return surface;
    }

    std::filesystem::path folder;
    engine::SpriteIndex index;
    std::map<std::string, const engine::SpriteEntry*> sprites;
    std::map<std::string, SurfacePtr> surfaces;
    std::map<std::uint16_t, engine::Pixels> pages;
};

// With the pen's origin on the ground under the puppet, 1 = a unit, y up.
void DrawPuppet(cairo_t* pen, const engine::Skeleton& skeleton, Cutouts& cutouts) {
    for (const std::uint16_t slot : skeleton.Order()) {
        const engine::Skeleton::Shown& shown = skeleton.Slots()[slot];
        if (!shown.picture || shown.picture->sprite.empty()) continue;
        const engine::SpriteEntry* sprite = cutouts.Find(shown.picture->sprite);
        if (!sprite) throw std::runtime_error("no sprite " + shown.picture->sprite);
        const engine::BoneMatrix& bone = skeleton.BonePlace(skeleton.GetRig().slots[slot].bone);
        const engine::BoneOffset& place = shown.picture->place;
        // Cairo refuses a matrix it can't invert and stays in an error state, which would lose
        // everything drawn after it with this pen.
        if (std::abs(bone.x.x * bone.y.y - bone.x.y * bone.y.x) < 1e-6F) continue;  // squeezed to nothing
        cairo_save(pen);
        const cairo_matrix_t matrix{bone.x.x, bone.x.y, bone.y.x, bone.y.y, bone.origin.x, bone.origin.y};
        cairo_transform(pen, &matrix);
        cairo_translate(pen, place.position.x, place.position.y);
        cairo_rotate(pen, place.rotation * std::numbers::pi / 180);
        // From here on one step is a sprite pixel. The minus turns y down again, because sprite
        // rows run downwards while the pen's y points up.
        cairo_scale(pen, place.scale.x / sprite->pixelsPerUnit, -place.scale.y / sprite->pixelsPerUnit);
        // The pivot is a fraction of the untrimmed picture, its y counted from the bottom, so the
        // trimmed edge has to be added back: full width 100, pivot 0.5 and trimLeft 10 put the
        // left edge at -40.
        cairo_set_source_surface(pen, cutouts.Get(*sprite, shown.color),
                                 sprite->trimLeft - sprite->pivot.x * sprite->fullWidth,
                                 sprite->trimTop - (1 - sprite->pivot.y) * sprite->fullHeight);
        cairo_paint_with_alpha(pen, shown.color.a);
        cairo_restore(pen);
    }
}

// The number in an animation's name: "adult01talkingHead1" plays on track 1.
int TrackOf(const std::string& animation) {
    // Only the first digit of the name counts, and it needs a second one right behind it:
    // "adult01talkingHead1" gives 1, but "adult1idle" gives 0 and so does a name without digits.
    const auto digit = animation.find_first_of("0123456789");
    if (digit == std::string::npos || digit + 1 >= animation.size() || !std::isdigit(animation[digit + 1])) return 0;
    return std::stoi(animation.substr(digit, 2));
}

struct Row {
    std::string skin, title;
    std::vector<std::string> animations;  // played together
};

// Pairs each skin with each entry of animations, skin by skin. Without animations a skin still
// gets one row, titled with its own name, which shows it unanimated.
std::vector<Row> RowsOf(const engine::Rig& rig, const Strip& strip) {
    std::vector<std::string> skins{strip.skin};
    if (strip.skin == "all") {
        skins.clear();
        for (const engine::SkinRef& skin : rig.skins) skins.push_back(skin->name);
    }
    std::vector<Row> rows;
    for (const std::string& skin : skins) {
        for (const std::string& names : strip.animations) {
            const std::vector<std::string_view> together = engine::Split(names, "+");
            rows.push_back({skin, names, {together.begin(), together.end()}});
        }
        if (strip.animations.empty()) rows.push_back({skin, skin, {}});
    }
    return rows;
}

// A grid of equal fields, each with a floor line.
class ContactSheet {
public:
    // With the defaults a field is (1.5 + 1.5) * 100 = 300 pixels wide and (2.4 + 0.3) * 100 + 14
    // = 284 high; the 14 for the words don't grow with scale. The strip is kept by reference and
    // must outlive the sheet.
    ContactSheet(const Strip& strip, int columns, int rows)
        : strip(strip),
          wide((strip.left + strip.right) * kUnit * strip.scale),
          high((strip.up + strip.down) * kUnit * strip.scale + kWords),
          surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(wide * columns),
                                             static_cast<int>(high * rows)),
                  cairo_surface_destroy),
          pen(cairo_create(surface.get()), cairo_destroy) {
        cairo_set_source_rgb(pen.get(), 0.9, 0.95, 0.92);
        cairo_paint(pen.get());
    }

    void Draw(int column, int row, const char* words, const engine::Skeleton& skeleton, Cutouts& cutouts) {
        cairo_t* to = pen.get();
        cairo_save(to);
        // The clip keeps a puppet larger than its window out of the neighbouring fields, and also
        // cuts the overlong floor line to the field.
        cairo_rectangle(to, wide * column, high * row, wide, high);
        cairo_clip(to);
        cairo_translate(to, wide * column + strip.left * kUnit * strip.scale,
                        high * row + strip.up * kUnit * strip.scale);
        cairo_set_source_rgba(to, 0.6, 0.4, 0.35, 0.4);
        cairo_rectangle(to, -wide, 0, 2 * wide, 1);
        cairo_fill(to);
        // The words are written before the scaling below, which would enlarge them and turn them
        // upside down. Their baseline is 4 pixels above the field's lower edge.
        cairo_move_to(to, 4 - strip.left * kUnit * strip.scale, strip.down * kUnit * strip.scale + kWords - 4);
        cairo_set_font_size(to, 10);
        cairo_show_text(to, words);
        cairo_scale(to, kUnit * strip.scale, -kUnit * strip.scale);
        DrawPuppet(to, skeleton, cutouts);
        cairo_restore(to);
    }

    void Save(const std::filesystem::path& file) const {
        if (cairo_surface_write_to_png(surface.get(), file.c_str()) != CAIRO_STATUS_SUCCESS)
            throw std::runtime_error("cannot write " + file.string());
    }

private:
    // The pen is declared after its surface, so it is created later and destroyed first.
    static constexpr double kUnit = 100, kWords = 14;
    const Strip& strip;
    double wide, high;
    SurfacePtr surface;
    std::unique_ptr<cairo_t, void (*)(cairo_t*)> pen;
};

}  // namespace

void ListRig(const std::filesystem::path& out, const std::string& name) {
    const std::unique_ptr<engine::Rig> rig = engine::ReadRig(out / "rigs" / (name + ".rig"));
    for (const engine::RigClip& clip : rig->clips) {
        // Looping and events are read from the animation that the clip refers to by index, while
        // the length is asked for the clip itself.
        const engine::RigAnimation& animation = rig->animations[clip.animation];
        std::printf("%-40s %5.2f s%s", clip.name.c_str(), rig->Duration(clip), animation.loops ? " loop" : "");
        for (const engine::EventKey& event : animation.events) std::printf("  %s %.2f", event.name.c_str(), event.time);
        std::printf("\n");
    }
    std::printf("\nskins:");
    for (const engine::SkinRef& skin : rig->skins) std::printf(" %s", skin->name.c_str());
    std::printf("\nbones:");
    for (const engine::RigBone& bone : rig->bones) std::printf(" %s", bone.name.c_str());
    std::printf("\n");
}

void DrawStrip(const std::filesystem::path& out, const Strip& strip) {
    // Held until the function returns, because Cutouts may still read pages while the last frame
    // is drawn.
    const FolderLock lock(out);
    Cutouts cutouts(out);
    const std::unique_ptr<engine::Rig> rig = engine::ReadRig(out / "rigs" / (strip.rig + ".rig"));
    const std::vector<Row> rows = RowsOf(*rig, strip);
    // Rounds up, so a partly filled line gets its room: 25 frames with 10 across need (25 + 9) /
    // 10 = 3 lines. Both numbers must be at least 1.
    const int across = std::min(strip.frames, strip.across), lines = (strip.frames + across - 1) / across;
    ContactSheet sheet(strip, across, static_cast<int>(rows.size()) * lines);
    for (std::size_t row = 0; row < rows.size(); ++row) {
        engine::Skeleton skeleton{engine::Ref<engine::Rig>(rig.get())};
        engine::AnimationState state{engine::Ref<engine::Rig>(rig.get())};
        for (const std::string_view name : engine::Split(rows[row].skin, "+")) {
            if (name.empty()) continue;
            const engine::SkinRef skin = rig->FindSkin(name);
            if (!skin) throw std::runtime_error(strip.rig + ": no skin " + std::string(name));
            // The first name is set if no skin is worn yet; the following ones are added over it.
            skeleton.WornSkin() ? skeleton.AddSkin(*skin) : skeleton.SetSkin(skin);
        }
        for (const std::string& name : rows[row].animations) {
            if (!rig->FindClip(name)) throw std::runtime_error(strip.rig + ": no animation " + name);
            state.Set(TrackOf(name), name, true);
        }
        const double length = rows[row].animations.empty() ? 1 : rig->Duration(rows[row].animations[0]);
        const double end = strip.to > 0 ? strip.to : length;
        double now = 0;
        for (int frame = 0; frame < strip.frames; ++frame) {
            // The end itself isn't drawn: 8 frames from 0 to 2 s stand at 0, 0.25 and so on up to
            // 1.75. In a loop the end would repeat the start.
            const double time = strip.from + (end - strip.from) * frame / strip.frames;
            // Step takes the time passed since the last frame, so the first call skips ahead to
            // strip.from.
            state.Step(static_cast<float>(time - now));
            now = time;
            state.Apply(skeleton);
            char words[200];
            std::snprintf(words, sizeof words, "%s %.2f", frame == 0 ? rows[row].title.c_str() : "", time);
            sheet.Draw(frame % across, static_cast<int>(row) * lines + frame / across, words, skeleton, cutouts);
        }
    }
    sheet.Save(strip.picture);
}

}  // namespace content
