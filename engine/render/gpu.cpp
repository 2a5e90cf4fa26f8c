#include "engine/render/gpu.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cstddef>
#include <cstring>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/render/distances.h"
#include "engine/render/pages.h"
#include "engine/render/text.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

constexpr const char* kVertexCode = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 effect;
uniform mat4 worldToClip;
out vec2 at;
out vec4 tint;
flat out uvec4 fx;
void main() {
    at = uv;
    tint = color;
    fx = effect;
    gl_Position = worldToClip * vec4(position, 1.0);
    gl_Position.z = (1.0 - float(gl_VertexID) / 524288.0) * gl_Position.w;  // what is drawn later is nearer
})";

// Upside down, as the screen keeps its rows: then it takes them as they are.
constexpr const char* kWholeScreenCode = R"(#version 300 es
out vec2 at;
void main() {
    at = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(at.x * 2.0 - 1.0, 1.0 - at.y * 2.0, 0.0, 1.0);
})";

constexpr const char* kFragmentHead = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;  // a lower one costs more without a graphics card: each pixel is converted twice
uniform sampler2DArray pages;
// Floors, seen at a flat angle, would be blurred by the smallest copies of their page, which also mix in neighbours.
const float kSharper = -0.75;
const float kValuePerPixel = 0.09375;
in vec2 at;
in vec4 tint;
flat in uvec4 fx;
out vec4 result;
vec4 Picture() { return texture(pages, vec3(at, float(fx.x & 31u)), kSharper); }
)";

static_assert(kValuePerPixel == 0.09375f, "the shader above must know it");

constexpr const char* kColorCode = "void main() { result = tint; }";
constexpr const char* kPictureCode = "void main() { result = Picture() * tint; }";

constexpr const char* kEffectsCode = R"(
void main() {
    vec4 c = Picture();
    if ((fx.x & 32u) == 0u) c = vec4(1.0);
    vec4 amounts = vec4(fx) / 255.0;
    if ((fx.x & 64u) != 0u) {
        float screenPixel = length(fwidth(at) * vec2(textureSize(pages, 0).xy)) * 0.7 * kValuePerPixel;
        float edge = max(amounts.y, 0.5 * screenPixel + 0.01);  // an empty place stays empty however small the letter
        c = vec4(clamp((c.a - edge) / screenPixel + 0.5, 0.0, 1.0));
    } else {
        if ((fx.x & 128u) != 0u) c = vec4(1.0 - c.a);
        c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), amounts.y);
        c.rgb = mix(c.rgb, vec3(c.a), amounts.z);
    }
    result = c * tint;
    result.a *= 1.0 - amounts.w;
})";

constexpr const char* kStencilCode = R"(
void main() {
    if ((fx.x & 32u) != 0u && Picture().a < 0.5) discard;
    result = vec4(0.0);
})";

constexpr const char* kSolidCode = "void main() { result = vec4(0.0); }";

constexpr const char* kFadeCode = "void main() { result = texelFetch(pages, ivec3(gl_FragCoord.xy, 0), 0) * tint; }";

constexpr const char* kEnlargeCode = R"(#version 300 es
precision highp float;
uniform highp sampler2D picture;
in vec2 at;
out vec4 result;
void main() { result = texture(picture, at); }
)";

unsigned Compile(GLenum kind, const std::string& code) {
    const unsigned shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    throw std::runtime_error(std::string("shader: ") + message);
}

unsigned Link(const char* vertexCode, const std::string& fragmentCode) {
    const unsigned program = glCreateProgram();
    const unsigned vertex = Compile(GL_VERTEX_SHADER, vertexCode);
    const unsigned fragment = Compile(GL_FRAGMENT_SHADER, fragmentCode);
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("shaders do not fit together");
    return program;
}

void SetStencil(Stencil stencil) {
    const bool marks = stencil == Stencil::Mark || stencil == Stencil::Unmark;
    glColorMask(!marks, !marks, !marks, !marks);
    marks ? glDisable(GL_DEPTH_TEST) : glEnable(GL_DEPTH_TEST);  // each mark must find itself again to take it back
    if (stencil == Stencil::Off) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(marks ? GL_ALWAYS : stencil == Stencil::Inside ? GL_NOTEQUAL : GL_EQUAL, 0, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, stencil == Stencil::Mark ? GL_INCR : stencil == Stencil::Unmark ? GL_DECR : GL_KEEP);
}

void DrawTriangles(std::uint32_t firstIndex, std::uint32_t indexCount) {
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(firstIndex * sizeof(std::uint32_t)));
}

// Both together: one alone takes long without a graphics card.
void ClearDepthAndStencil(unsigned colors = 0) {
    glDepthMask(true);
    glClearStencil(0);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | colors);
    glDepthMask(false);
}

// And depth, to the bound frame buffer.
unsigned AddStencilBuffer(int width, int height) {
    unsigned buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, buffer);
    return buffer;
}

}  // namespace

Gpu::Gpu() {
    const char* codes[] = {kColorCode, kPictureCode, kEffectsCode, kStencilCode, kFadeCode, kSolidCode};
    for (std::size_t i = 0; i < std::size(codes); ++i) {
        programs[i].handle = Link(kVertexCode, std::string(kFragmentHead) + codes[i]);
        programs[i].worldToClip = glGetUniformLocation(programs[i].handle, "worldToClip");
    }
    programs[kEnlarge].handle = Link(kWholeScreenCode, kEnlargeCode);
    glGenSamplers(1, &fullSize);
    glSamplerParameteri(fullSize, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glSamplerParameteri(fullSize, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(fullSize, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(GpuVertex), at(offsetof(GpuVertex, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(GpuVertex), at(offsetof(GpuVertex, layer)));
    for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
}

Gpu::~Gpu() {
    for (std::size_t i = 0; i < arrays.size(); ++i) DeleteArray(static_cast<int>(i));
    for (Picture* picture : {&smaller, &enlarged}) Delete(*picture);
    for (const Program& program : programs) glDeleteProgram(program.handle);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteSamplers(1, &fullSize);
    for (const Resident& resident : residents)
        if (resident.texture) resident.texture->place = -1;
}

void Gpu::BeginFrame(Vec2 size) {
    ++frame;
    boundArray = -1;
    const bool changes = smallScreen != (size.y <= kSmallScreen);
    if (changes) smallScreen = !smallScreen;
    if (changes) ForgetPages();
    if (sharedLayers.empty()) {
        AddSharedLayers(kUsualLayers, kCells);
        Bring(Font::GlyphTexture());  // before anything moves: its memory takes as long as two pictures
        if (DrawsInSoftware()) Rehearse();
        MakeFadeArray(size);
    }
}

// Without a graphics card each way of drawing on each kind of buffer is compiled when it is first used. That takes as
// long as several pictures, which would be missed in the middle of play. Sizes that are no powers of two, and drawing
// on a part of the buffer, are ways of their own.
void Gpu::Rehearse() {
    const std::uint32_t emptyTriangle[3] = {};
    const auto draw = [this](Paint paint, Stencil stencil = Stencil::Off) {
        Draw({.array = 0, .stencil = stencil, .paint = paint, .indexCount = 3});
    };
    constexpr Paint kPaints[] = {Paint::Color, Paint::Picture, Paint::ReducedPicture, Paint::Effects};
    constexpr Rect kArea{0, 0, 5, 5};
    for (const float scale : {0.5f, 1.0f}) {
        Upload(std::array<GpuVertex, 1>(), emptyTriangle, {});
        BeginPicture({kArea.width, kArea.height}, scale);
        DrawSolids(kArea, Mat4(1), 0, 3);
        BeginView(nullptr, kArea, Mat4(1), nullptr);
        for (const Paint paint : kPaints) draw(paint);
        for (const Stencil marks : {Stencil::Mark, Stencil::Unmark}) draw(Paint::Picture, marks);
        Draw({.kind = GpuBatch::Kind::BeginFade, .bounds = {0, 0, 0.2f, 0.2f}});
        for (const Paint paint : kPaints) draw(paint);
        Draw({.indexCount = 3, .kind = GpuBatch::Kind::EndFade});
        EndViews();
    }
}

// --- texture memory --------------------------------------------------------------------------------------------------

unsigned Gpu::MakeArray(const Array& array, bool smooth) {
    unsigned handle = 0;
    glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D_ARRAY, handle);
    boundArray = -1;
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, array.levels, GL_RGBA8, array.width, array.height, array.layers);
    const GLint reduced = array.levels > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, smooth ? reduced : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return handle;
}

int Gpu::AddArray(Array array, bool smooth) {
    array.handle = MakeArray(array, smooth);
    auto free = std::find_if(arrays.begin(), arrays.end(), [](const Array& other) { return !other.handle; });
    if (free == arrays.end()) free = arrays.insert(free, Array{});
    *free = array;
    return static_cast<int>(free - arrays.begin());
}

void Gpu::DeleteArray(int index) {
    Array& array = arrays[static_cast<std::size_t>(index)];
    glDeleteTextures(1, &array.handle);
    glDeleteFramebuffers(1, &array.frameBuffer);
    glDeleteRenderbuffers(1, &array.stencilBuffer);
    array = {};
}

void Gpu::AddSharedLayers(int count, int rows) {
    const int array = AddArray({.width = kSide, .height = rows * kCell, .layers = count, .levels = kLevels}, true);
    for (int layer = 0; layer < count; ++layer) sharedLayers.push_back({array, static_cast<std::uint8_t>(layer), rows});
}

// A bit for each cell of a layer with a page of so many cells at least that was drawn since then, or with a written
// texture, which stays where it is.
Gpu::Cells Gpu::TakenCells(int layer, std::int64_t since, int size) const {
    Cells taken{};
    for (const Resident& resident : residents) {
        if (!resident.texture || resident.sharedLayer != layer) continue;
        const bool isLeftOut = resident.usedInFrame < since || resident.columns * resident.rows < size;
        if (isLeftOut && resident.texture->page >= 0) continue;
        const std::uint64_t columns = ~std::uint64_t{0} >> (kCells - resident.columns) << resident.column;
        for (int row = 0; row < resident.rows; ++row) taken[static_cast<std::size_t>(resident.row + row)] |= columns;
    }
    return taken;
}

bool Gpu::FindCells(Resident& resident, std::int64_t since) const {
    const std::uint64_t run = ~std::uint64_t{0} >> (kCells - resident.columns);
    for (int layer = 0; layer < static_cast<int>(sharedLayers.size()); ++layer) {
        const Cells taken = TakenCells(layer, since);
        for (int row = 0; row + resident.rows <= sharedLayers[static_cast<std::size_t>(layer)].rows; ++row) {
            std::uint64_t below = 0;
            for (int i = 0; i < resident.rows; ++i) below |= taken[static_cast<std::size_t>(row + i)];
            for (int column = 0; column + resident.columns <= kCells;) {
                if (const std::uint64_t inTheWay = below & run << column) {
                    column = std::bit_width(inTheWay);
                    continue;
                }
                resident.sharedLayer = layer, resident.row = row, resident.column = column;
                return true;
            }
        }
    }
    return false;
}

// Where fewest cells are needed in this frame, all of them by smaller pages, if the layers would not be nearly full.
bool Gpu::FindCellsToClear(Resident& resident) const {
    constexpr int kNearlyFull = 85;  // percent
    const std::uint64_t run = ~std::uint64_t{0} >> (kCells - resident.columns);
    const int own = resident.columns * resident.rows;
    int needed = own, all = 0, fewest = own;
    for (int layer = 0; layer < static_cast<int>(sharedLayers.size()); ++layer) {
        const Cells used = TakenCells(layer, frame), fixed = TakenCells(layer, frame, own);
        const int rows = sharedLayers[static_cast<std::size_t>(layer)].rows;
        for (const std::uint64_t row : used) needed += std::popcount(row);
        all += rows * kCells;
        for (int row = 0; row + resident.rows <= rows; ++row)
            for (int column = 0; column + resident.columns <= kCells; ++column) {
                int here = 0;
                for (auto i = static_cast<std::size_t>(row); i < static_cast<std::size_t>(row + resident.rows); ++i)
                    here += fixed[i] & run << column ? own : std::popcount(used[i] & run << column);
                if (here >= fewest) continue;
                fewest = here;
                resident.sharedLayer = layer, resident.row = row, resident.column = column;
            }
    }
    return fewest < own && 100 * needed < kNearlyFull * all;
}

// Fresh memory takes too long in the middle of play: pages that were not drawn for a while make room, then all that are
// not needed in this frame, and at last those that find room elsewhere.
void Gpu::TakeCells(Resident& resident) {
    const std::int64_t since[] = {0, frame - kLongUnused, frame - kUnused, frame};
    const bool isFound = std::ranges::any_of(since, [&](std::int64_t time) { return FindCells(resident, time); });
    if (!isFound && !FindCellsToClear(resident)) {
        AddSharedLayers(1, resident.rows > kCells / 2 ? kCells : kCells / 2);
        FindCells(resident, 0);
    }
    const auto overlap = [](int start, int length, int otherStart, int otherLength) {
        return start < otherStart + otherLength && otherStart < start + length;
    };
    for (const Resident& other : residents) {
        if (!other.texture || other.sharedLayer != resident.sharedLayer ||
            !overlap(resident.row, resident.rows, other.row, other.rows) ||
            !overlap(resident.column, resident.columns, other.column, other.columns))
            continue;
        if (other.usedInFrame == frame) missing.push_back(other.texture);
        Forget(*other.texture);
    }
    const SharedLayer& layer = sharedLayers[static_cast<std::size_t>(resident.sharedLayer)];
    resident.place.array = layer.array;
    resident.place.layer = layer.layer;
}

void Gpu::Measure(const Mat4& worldToClip, Vec2 pixels) {
    const Mat4 rows = glm::transpose(worldToClip);
    pixelX = rows[0] * pixels.x / 2.0f;
    pixelY = rows[1] * pixels.y / 2.0f;
    distance = rows[3];
    unitAtOne = glm::length(Vec3(pixelY));
}

Vec3 Gpu::OnScreen(Vec3 place) const {
    const Vec4 p(place, 1);
    const float far = std::max(glm::dot(distance, p), 0.01f);
    return {glm::dot(pixelX, p) / far, glm::dot(pixelY, p) / far, far};
}

float Gpu::PixelsPerUnit(Vec3 place) const {
    return unitAtOne / std::max(glm::dot(distance, Vec4(place, 1)), 0.01f);
}

bool Gpu::MayDoWithHalf(const Texture& texture) const {
    const auto page = static_cast<std::size_t>(texture.page);
    return texture.page >= 0 && (page >= sharp.size() || !sharp[page]);
}

void Gpu::KeepSharp(const Texture& texture) {
    const auto page = static_cast<std::size_t>(texture.page);
    if (page >= sharp.size()) sharp.resize(page + 1);
    sharp[page] = true;
}

int Gpu::ReductionOf(const Texture& texture) const {
    if (texture.page < 0) return 0;
    return MayDoWithHalf(texture) || (smallScreen && Pages::IsDetailed(texture.page)) ? 1 : 0;
}

Gpu::Resident& Gpu::Add(const Texture& texture) {
    Resident added{.texture = &texture, .place = {}, .usedInFrame = frame};
    added.reduction = ReductionOf(texture);
    const int width = texture.Width() >> added.reduction, height = texture.Height() >> added.reduction;
    if (texture.shared && width <= kSide && height <= kSide) {
        added.columns = (width + kCell - 1) / kCell;
        added.rows = (height + kCell - 1) / kCell;
        TakeCells(added);
        const Vec2 layer(kSide, arrays[static_cast<std::size_t>(added.place.array)].height);
        added.place.uvOffset = Vec2(added.column * kCell, added.row * kCell) / layer;
        added.place.uvScale =
            Vec2(texture.Width(), texture.Height()) / layer / static_cast<float>(1 << added.reduction);
        added.place.texels = layer;
    } else {
        const Array own{.width = width, .height = height, .layers = 1, .levels = texture.shared ? kLevels : 1};
        added.place = {AddArray(own, texture.smooth), 0, {0, 0}, {1, 1}};
        if (own.levels > 1) added.place.texels = {width, height};
    }
    auto free = std::find_if(residents.begin(), residents.end(), [](const Resident& r) { return !r.texture; });
    if (free == residents.end()) free = residents.insert(free, Resident{});
    *free = added;
    texture.place = static_cast<int>(free - residents.begin());
    return *free;
}

GpuPlace Gpu::Bring(const Texture& texture) {
    if (texture.place < 0) {
        if (texture.page >= 0) {
            missing.push_back(&texture);
            return {0, 0, {0, 0}, {1, 1}};
        }
        Add(texture);
        if (!texture.pixels.empty()) texture.dirtyTop = 0, texture.dirtyBottom = texture.Height();
    }
    Resident& resident = residents[static_cast<std::size_t>(texture.place)];
    resident.usedInFrame = frame;
    if (texture.dirtyTop < texture.dirtyBottom) SendWritten(resident);
    if (resident.reduction > ReductionOf(texture)) missing.push_back(&texture);
    return resident.place;
}

bool Gpu::BringMissing() {
    if (missing.empty()) return false;
    const auto longestSide = [this](const Texture& page) {
        return std::max(page.Width(), page.Height()) >> ReductionOf(page);
    };
    std::sort(missing.begin(), missing.end(), [&](const Texture* a, const Texture* b) {
        const int sideOfA = longestSide(*a), sideOfB = longestSide(*b);
        return sideOfA != sideOfB ? sideOfA > sideOfB : a->page < b->page;
    });
    missing.erase(std::unique(missing.begin(), missing.end()), missing.end());
    for (const Texture* texture : missing) Forget(*texture);
    for (std::size_t i = 0; i < missing.size(); ++i) {  // those that are moved follow
        const Resident& added = Add(*missing[i]);
        Pages::Read(missing[i]->page, added.reduction,
                    [&](int level, int top, const Pixels& rows) { Send(added, level, rows, top); });
    }
    missing.clear();
    DropEmptyLayers();
    return true;
}

void Gpu::SendWritten(const Resident& resident) {
    const Texture& texture = *resident.texture;
    const int top = texture.dirtyTop & ~3;  // whole pixels of the reduced copies
    const int bottom = std::min((texture.dirtyBottom + 3) & ~3, texture.Height());
    texture.dirtyTop = texture.dirtyBottom = 0;
    const std::size_t row = static_cast<std::size_t>(texture.Width()) * 4;
    const int levels = arrays[static_cast<std::size_t>(resident.place.array)].levels;
    constexpr int kStrip = 64;  // rows: so few need no fresh memory
    for (int from = top; from < bottom; from += kStrip) {
        const int count = std::min(kStrip, bottom - from);
        const auto* first =
            reinterpret_cast<const std::uint8_t*>(texture.pixels.data()) + row * static_cast<std::size_t>(from);
        Pixels rows{texture.Width(), count, {first, first + row * static_cast<std::size_t>(count)}};
        for (int level = 0; level < levels; ++level) {
            if (level) rows = Halve(rows);
            Send(resident, level, rows, from >> level);
        }
    }
}

void Gpu::Send(const Resident& resident, int level, const Pixels& pixels, int top) {
    const Array& array = arrays[static_cast<std::size_t>(resident.place.array)];
    if (level >= array.levels || pixels.width < 1 || pixels.height < 1) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, array.handle);
    boundArray = -1;
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, (resident.column * kCell) >> level,
                    ((resident.row * kCell) >> level) + top, resident.place.layer, pixels.width, pixels.height, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, pixels.rgba.data());
}

void Gpu::Forget(const Texture& texture) {
    if (texture.place < 0) return;
    Resident& resident = residents[static_cast<std::size_t>(texture.place)];
    if (resident.sharedLayer < 0) DeleteArray(resident.place.array);
    resident = {};
    texture.place = -1;
}

void Gpu::ForgetPages() {
    for (const Resident& resident : residents)
        if (resident.texture && resident.texture->page >= 0) Forget(*resident.texture);
    sharp.clear();
}

// Further layers stay for the pages of a new scene: the library gives their memory back late.
void Gpu::DropEmptyLayers() {
    while (sharedLayers.back().array != sharedLayers.front().array &&
           TakenCells(static_cast<int>(sharedLayers.size()) - 1, 0) == Cells{}) {
        DeleteArray(sharedLayers.back().array);
        sharedLayers.pop_back();
    }
}

std::size_t Gpu::TextureBytes() const {
    std::size_t bytes = 0;
    for (const Array& array : arrays) {
        if (!array.handle) continue;
        const std::size_t pixels = static_cast<std::size_t>(array.width) * static_cast<std::size_t>(array.height);
        for (int level = 0; level < array.levels; ++level)
            bytes += static_cast<std::size_t>(array.layers) * pixels * 4 >> (2 * level);
    }
    return bytes;
}

// --- drawing ---------------------------------------------------------------------------------------------------------

void Gpu::Upload(std::span<const GpuVertex> vertices, std::span<const std::uint32_t> indices,
                 std::span<const std::uint32_t> solids) {
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);
    const auto meshBytes = static_cast<GLsizeiptr>(indices.size_bytes()),
               solidBytes = static_cast<GLsizeiptr>(solids.size_bytes());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, meshBytes + solidBytes, nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, 0, meshBytes, indices.data());
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, meshBytes, solidBytes, solids.data());
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
}

void Gpu::BeginPicture(Vec2 size, float scale) {
    const Vec2 scaled = glm::ceil(size * scale);
    if (scaled != pictureSize || size != screenSize) {
        for (Picture* picture : {&smaller, &enlarged}) Delete(*picture);
        if (scale < 1) smaller = MakePicture(scaled, true), enlarged = MakePicture(size, false);
    }
    screenSize = size;
    pictureSize = scaled;
    glBindFramebuffer(GL_FRAMEBUFFER, smaller.frameBuffer);
    ClearDepthAndStencil();
}

// Without a graphics card a picture is enlarged in less than half the time if both are plain textures with blue first,
// and the larger one has no depth.
Gpu::Picture Gpu::MakePicture(Vec2 size, bool hasStencil) {
    constexpr GLenum kBlueFirst = 0x80E1;  // GL_BGRA_EXT
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    Picture picture;
    glGenTextures(1, &picture.texture);
    glBindTexture(GL_TEXTURE_2D, picture.texture);
    glTexImage2D(GL_TEXTURE_2D, 0, kBlueFirst, width, height, 0, kBlueFirst, GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &picture.frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, picture.frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture.texture, 0);
    if (hasStencil) picture.stencilBuffer = AddStencilBuffer(width, height);
    return picture;
}

void Gpu::Delete(Picture& picture) {
    glDeleteTextures(1, &picture.texture);
    glDeleteFramebuffers(1, &picture.frameBuffer);
    glDeleteRenderbuffers(1, &picture.stencilBuffer);
    picture = {};
}

Rect Gpu::Scaled(const Rect& area) const {
    const Vec2 scale = pictureSize / screenSize;
    const Vec2 from = glm::round(Vec2(area.x, area.y) * scale),
               to = glm::round(Vec2(area.x + area.width, area.y + area.height) * scale);
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

void Gpu::MakeTarget(Array& array) {
    glGenFramebuffers(1, &array.frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, array.frameBuffer);
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, array.handle, 0, 0);
}

void Gpu::BeginView(const Texture* target, const Rect& area, const Mat4& worldToClip, const Color* clear) {
    view = worldToClip;
    clipToView = Mat4(1);
    viewBuffer = smaller.frameBuffer;
    viewArea = target ? area : Scaled(area);
    if (target) {
        Array& array = arrays[static_cast<std::size_t>(Bring(*target).array)];
        if (!array.frameBuffer) {
            MakeTarget(array);
            array.stencilBuffer = AddStencilBuffer(array.width, array.height);
        }
        viewBuffer = array.frameBuffer;
        clipToView = glm::scale(Mat4(1), Vec3(1, -1, 1));
        view = clipToView * view;
    }
    glBindFramebuffer(GL_FRAMEBUFFER, viewBuffer);
    const auto x = static_cast<int>(viewArea.x), y = static_cast<int>(viewArea.y);
    const auto width = static_cast<int>(viewArea.width), height = static_cast<int>(viewArea.height);
    glViewport(x, y, width, height);
    for (Program& program : programs) program.fresh = false;
    boundProgram = nullptr;
    boundStencil = Stencil::Off;
    SetStencil(Stencil::Off);

    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, width, height);
    if (clear) glClearColor(clear->r * clear->a, clear->g * clear->a, clear->b * clear->a, clear->a);
    if (clear) glClear(GL_COLOR_BUFFER_BIT);
    if (target) ClearDepthAndStencil();
    glDisable(GL_SCISSOR_TEST);
}

void Gpu::DrawSolids(const Rect& area, const Mat4& worldToClip, std::uint32_t firstIndex, std::uint32_t count) {
    SetStencil(Stencil::Off);
    glColorMask(false, false, false, false);
    glDepthMask(true);
    const Rect place = Scaled(area);
    glViewport(static_cast<int>(place.x), static_cast<int>(place.y), static_cast<int>(place.width),
               static_cast<int>(place.height));
    programs[kSolid].fresh = false;
    boundProgram = nullptr;
    Use(programs[kSolid], worldToClip);
    DrawTriangles(firstIndex, count);
    glDepthMask(false);
}

void Gpu::Use(Program& program, const Mat4& matrix) {
    if (boundProgram == &program) return;
    glUseProgram(program.handle);
    boundProgram = &program;
    if (!program.fresh) glUniformMatrix4fv(program.worldToClip, 1, GL_FALSE, &matrix[0][0]);
    program.fresh = true;
}

void Gpu::Bind(int array) {
    if (array != boundArray) glBindTexture(GL_TEXTURE_2D_ARRAY, arrays[static_cast<std::size_t>(array)].handle);
    boundArray = array;
}

// The buffer apart is as large as the view at least and used at the same place, so that each pixel finds its own.
void Gpu::MakeFadeArray(Vec2 size) {
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    if (fadeArray >= 0) {
        const Array& now = arrays[static_cast<std::size_t>(fadeArray)];
        if (now.width >= width && now.height >= height) return;
        DeleteArray(fadeArray);
    }
    fadeArray = AddArray({.width = width, .height = height, .layers = 1}, false);
    MakeTarget(arrays[static_cast<std::size_t>(fadeArray)]);
}

void Gpu::BeginFade(const GpuBatch& batch) {
    MakeFadeArray({viewArea.x + viewArea.width, viewArea.y + viewArea.height});
    Array& apart = arrays[static_cast<std::size_t>(fadeArray)];
    glBindFramebuffer(GL_FRAMEBUFFER, apart.frameBuffer);
    if (batch.stencil != Stencil::Off && !apart.stencilBuffer)
        apart.stencilBuffer = AddStencilBuffer(apart.width, apart.height);
    SetStencil(Stencil::Off);
    boundStencil = Stencil::Off;
    const float bottom = clipToView[1][1] > 0 ? batch.bounds.y : 1 - batch.bounds.y - batch.bounds.height;
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(viewArea.x + batch.bounds.x * viewArea.width),
              static_cast<int>(viewArea.y + bottom * viewArea.height),
              static_cast<int>(batch.bounds.width * viewArea.width) + 2,
              static_cast<int>(batch.bounds.height * viewArea.height) + 2);
    glClearColor(0, 0, 0, 0);
    ClearDepthAndStencil(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Gpu::Draw(const GpuBatch& batch) {
    if (batch.kind == GpuBatch::Kind::BeginFade) return BeginFade(batch);
    if (batch.kind == GpuBatch::Kind::EndFade) {
        glBindFramebuffer(GL_FRAMEBUFFER, viewBuffer);
        Use(programs[kFade], clipToView);
        Bind(fadeArray);
        glBindSampler(0, fullSize);
    } else {
        const bool marks = batch.stencil == Stencil::Mark || batch.stencil == Stencil::Unmark;
        const int byPaint[] = {kColor, kPicture, kPicture, kEffects};
        Use(programs[static_cast<std::size_t>(marks ? kStencil : byPaint[static_cast<int>(batch.paint)])], view);
        Bind(std::max(batch.array, 0));
        const bool isReduced =
            batch.paint != Paint::Picture || arrays[static_cast<std::size_t>(batch.array)].levels == 1;
        glBindSampler(0, isReduced ? 0 : fullSize);
    }
    if (batch.stencil != boundStencil) SetStencil(batch.stencil);
    boundStencil = batch.stencil;
    DrawTriangles(batch.firstIndex, batch.indexCount);
}

void Gpu::EndViews() {
    SetStencil(Stencil::Off);
    if (smaller.frameBuffer) Enlarge();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void Gpu::Enlarge() {
    const int width = static_cast<int>(screenSize.x), height = static_cast<int>(screenSize.y);
    glBindFramebuffer(GL_FRAMEBUFFER, enlarged.frameBuffer);
    glViewport(0, 0, width, height);
    glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, smaller.texture);
    glBindSampler(0, fullSize);
    Use(programs[kEnlarge], clipToView);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

bool Gpu::DrawsInSoftware() const {
    return std::strstr(reinterpret_cast<const char*>(glGetString(GL_RENDERER)), "llvmpipe") != nullptr;
}

Pixels Gpu::ReadScreen(int width, int height) {
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::vector<std::uint8_t> upwards(row * static_cast<std::size_t>(height));
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
    Pixels pixels{width, height, std::vector<std::uint8_t>(upwards.size())};
    for (std::size_t y = 0; y < static_cast<std::size_t>(height); ++y)
        std::memcpy(&pixels.rgba[y * row], &upwards[(static_cast<std::size_t>(height) - 1 - y) * row], row);
    for (std::size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;
    return pixels;
}

}  // namespace engine
