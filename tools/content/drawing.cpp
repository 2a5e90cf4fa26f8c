/*
 * Turns SVG text into trimmed pixels with straight alpha. The colouring and group functions work
 * on the text alone, without parsing it as XML, so they rely on how tags and attributes are
 * spelled. Their results are again SVG text and can be fed to one another before Rasterise, which
 * has librsvg draw onto a cairo surface and Take copy out the visible part.
 */
#include "tools/content/drawing.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <cmath>
#include <cstdio>
#include <memory>
#include <stdexcept>

namespace content {
namespace {

// Follows names until one is no key of the map: with ear -> fur and fur -> #a52, "ear" gives #a52.
// A class mapped to its own name ends there.
std::string ColourOf(const std::string& name, const Colours& colours) {
    auto found = colours.find(name);
    if (found == colours.end()) return "none";
    return colours.contains(found->second) && found->second != name ? ColourOf(found->second, colours) : found->second;
}

// Where <g id="..."> begins and where its end tag ends.
std::pair<std::size_t, std::size_t> GroupIn(const std::string& svg, const std::string& id) {
    // The id has to be the first attribute of the tag, written exactly like this.
    const std::size_t from = svg.find("<g id=\"" + id + "\"");
    if (from == std::string::npos) throw std::runtime_error("no group " + id);
    int depth = 0;
    for (std::size_t at = from; at != std::string::npos; at = svg.find('<', at + 1)) {
        // Nested groups raise the depth, so the end tag that brings it back to 0 belongs to the
        // group sought. The space or bracket after the g keeps out longer tag names.
        if (svg.compare(at, 3, "<g ") == 0 || svg.compare(at, 3, "<g>") == 0) ++depth;
        if (svg.compare(at, 4, "</g>") == 0 && --depth == 0) return {from, at + 4};
    }
    throw std::runtime_error("group " + id + " has no end");
}

struct ViewBox {
    double x, y, width, height;
};

// The four numbers have to be parted by white space: a comma stops sscanf early, and the drawing
// is refused.
ViewBox ViewBoxOf(const std::string& svg) {
    ViewBox box{};
    auto at = svg.find("viewBox=\"");
    if (at == std::string::npos ||
        std::sscanf(svg.c_str() + at + 9, "%lf %lf %lf %lf", &box.x, &box.y, &box.width, &box.height) != 4)
        throw std::runtime_error("a drawing needs a viewBox");
    return box;
}

// Owns both cairo objects. `surface` is declared first because the pen is created from it.
struct Surface {
    cairo_surface_t* surface;
    cairo_t* pen;
    Surface(int width, int height)
        : surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)), pen(cairo_create(surface)) {}
    ~Surface() {
        cairo_destroy(pen);
        cairo_surface_destroy(surface);
    }
};

void Draw(const std::string& svg, cairo_t* pen, const ViewBox& box) {
    GError* fault = nullptr;
    std::unique_ptr<RsvgHandle, void (*)(gpointer)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &fault), g_object_unref);
    RsvgRectangle area{box.x, box.y, box.width, box.height};
    if (handle) rsvg_handle_render_document(handle.get(), pen, &area, &fault);
    if (fault) {
        // The message is copied because freeing the error frees its text too.
        std::string words = fault->message;
        g_error_free(fault);
        throw std::runtime_error(words);
    }
}

// Cuts off transparent margins and turns premultiplied colours, as cairo keeps them, into straight ones.
void Take(cairo_surface_t* surface, Raster& raster) {
    cairo_surface_flush(surface);
    const unsigned char* data = cairo_image_surface_get_data(surface);
    int stride = cairo_image_surface_get_stride(surface);
    auto pixel = [&](int x, int y) { return reinterpret_cast<const std::uint32_t*>(data + y * stride)[x]; };
    // The box starts inside out, with `right` and `bottom` exclusive. A picture without a visible
    // pixel leaves it so, and the raster keeps width 0 and no pixels.
    int left = raster.fullWidth, right = 0, top = raster.fullHeight, bottom = 0;
    for (int y = 0; y < raster.fullHeight; ++y) {
        for (int x = 0; x < raster.fullWidth; ++x) {
            if (pixel(x, y) >> 24) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
        }
    }
    if (right <= left) return;
    raster.left = left, raster.top = top;
    raster.width = right - left, raster.height = bottom - top;
    raster.rgba.reserve(static_cast<std::size_t>(raster.width) * raster.height * 4);
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            std::uint32_t value = pixel(x, y), alpha = value >> 24;
            for (int shift : {16, 8, 0}) {
                std::uint32_t part = value >> shift & 255;
                // Adding half of alpha rounds to the nearest value: part 64 at alpha 128 gives
                // (16320 + 64) / 128 = 128.
                raster.rgba.push_back(
                    static_cast<std::uint8_t>(alpha ? std::min(255u, (part * 255 + alpha / 2) / alpha) : 0));
            }
            raster.rgba.push_back(static_cast<std::uint8_t>(alpha));
        }
    }
}

}  // namespace

std::string Painted(const std::string& svg, const Colours& colours) {
    static const std::string opening = "class=\"";
    std::string painted;
    std::size_t from = 0;
    for (std::size_t at; (at = svg.find(opening, from)) != std::string::npos;) {
        const std::size_t start = at + opening.size(), end = svg.find('"', start);
        const std::string name = svg.substr(start, end - start);
        painted.append(svg, from, at - from);
        // The whole attribute is replaced: class="fur" becomes style="fill:#a52", while a name
        // that ends in "-line" sets the stroke instead.
        painted += (name.ends_with("-line") ? "style=\"stroke:" : "style=\"fill:") + ColourOf(name, colours) + '"';
        from = end + 1;
    }
    return painted.append(svg, from);
}

std::string OnlyGroup(const std::string& svg, const std::string& id) {
    const auto [from, to] = GroupIn(svg, id);
    // Everything up to the end of the opening svg tag is kept, and with it the viewBox that holds
    // the group in its place.
    const std::size_t start = svg.find('>', svg.find("<svg")) + 1;
    return svg.substr(0, start) + svg.substr(from, to - from) + "</svg>";
}

std::string WithoutGroup(const std::string& svg, const std::string& id) {
    const auto [from, to] = GroupIn(svg, id);
    return svg.substr(0, from) + svg.substr(to);
}

Raster Rasterise(const std::string& svg, double scale, bool loose) {
    ViewBox box = ViewBoxOf(svg);
    // In units of the drawing, on each side. A viewBox of 0 0 100 50 at scale 2 gives 200 x 100
    // pixels, or 224 x 124 with the origin at (12, 12) when loose.
    double margin = loose ? 6 : 0;
    Raster raster;
    raster.fullWidth = static_cast<int>(std::lround((box.width + 2 * margin) * scale));
    raster.fullHeight = static_cast<int>(std::lround((box.height + 2 * margin) * scale));
    raster.originX = (margin - box.x) * scale;
    raster.originY = (margin - box.y) * scale;

    // The document is drawn into its view box; a larger one shows what reaches over the edge.
    std::string document = svg;
    if (loose) {
        auto at = document.find("viewBox=\"") + 9;
        char wide[120];
        std::snprintf(wide, sizeof wide, "%g %g %g %g", box.x - margin, box.y - margin, box.width + 2 * margin,
                      box.height + 2 * margin);
        document.replace(at, document.find('"', at) - at, wide);
    }
    Surface surface(raster.fullWidth, raster.fullHeight);
    Draw(document, surface.pen, {0, 0, static_cast<double>(raster.fullWidth), static_cast<double>(raster.fullHeight)});
    Take(surface.surface, raster);
    return raster;
}

}  // namespace content
