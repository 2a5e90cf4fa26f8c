/*
 * Draws batches of triangles with OpenGL ES, after a pass that writes only the depth of solid
 * areas. Upload() fills the buffers, BeginPicture() clears the depth, DrawSolids() writes it,
 * BeginView() and Draw() paint, and EndViews() enlarges a smaller picture to the window. Depth
 * comes from the order of the vertices instead of their distance, so what a later solid area
 * covers is rejected. Blending expects premultiplied colours. Bound buffers, masks and the view's
 * matrix are state that one step leaves to the next, so the order of calls matters.
 */
#include "engine/render/gpu.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <cstring>
#include <stdexcept>
#include <string>

#include "engine/render/distances.h"
#include "engine/render/text.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

// The depth of worldToClip is replaced: vertex 0 gets 1, the farthest, and vertex 262,144 gets
// 0.5. Multiplying by w cancels the later division, so perspective has no influence. At vertex
// 1,048,576 the value reaches -1, and anything beyond would be clipped away.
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

// The low five bits of fx.x choose the layer. Bit 32 says that there is a picture, 64 that it
// holds distances, 128 that it is inverted. The other three bytes are amounts from 0 to 255.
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

// For letters, screenPixel is how far the distance value changes across one pixel of the screen.
// At one texel per pixel it is about 0.093, and a value equal to the edge gives half coverage. The
// edge is at least 0.056 then, so a value of 0 stays fully transparent. In pictures, white at the
// same coverage is vec3(c.a), because colours are premultiplied. Lowering only the alpha at the
// end makes the blending add light instead of covering.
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

// Discarded pixels do not reach the stencil operation, so only what is at least half opaque
// becomes mask. Plain meshes mark their whole area.
constexpr const char* kStencilCode = R"(
void main() {
    if ((fx.x & 32u) != 0u && Picture().a < 0.5) discard;
    result = vec4(0.0);
})";

constexpr const char* kSolidCode = "void main() { result = vec4(0.0); }";

// Reads the pixel at the same coordinates as the one being written, so the fading picture and the
// view must use the same place. The tint carries the alpha of the fade.
constexpr const char* kFadeCode = R"(#version 300 es
precision highp float;
uniform highp sampler2D picture;
in vec4 tint;
out vec4 result;
void main() { result = texelFetch(picture, ivec2(gl_FragCoord.xy), 0) * tint; }
)";

constexpr const char* kEnlargeCode = R"(#version 300 es
precision highp float;
uniform highp sampler2D picture;
in vec2 at;
out vec4 result;
void main() { result = texture(picture, at); }
)";

// Throws with the driver's message, cut to fit the buffer, if the code does not compile.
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
    // Attached shaders are only marked here; they are freed together with the program.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("shaders do not fit together");
    return program;
}

// The stencil counts masks. Where two overlap it holds 2, and taking one back leaves 1, so the
// place is still inside. Inside and Outside compare with 0 and change nothing. Each call also sets
// the colour mask and the depth test, so Stencil::Off is the way back to plain drawing after marks
// or solids.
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
    // OpenGL wants the offset in bytes: index 10 starts at byte 40.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(firstIndex * sizeof(std::uint32_t)));
}

// Both together: one alone takes long without a graphics card.
void ClearDepthAndStencil(unsigned colors = 0) {
    // A clear obeys the depth mask, so it must be open here. It is closed again because ordinary
    // meshes only test depth; DrawSolids() alone writes it. An enabled scissor limits the clear as
    // well.
    glDepthMask(true);
    glClearStencil(0);
    glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT | colors);
    glDepthMask(false);
}

// And depth, to the bound frame buffer.
unsigned AddStencilBuffer(Vec2 size) {
    unsigned buffer = 0;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, static_cast<int>(size.x), static_cast<int>(size.y));
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, buffer);
    return buffer;
}

}  // namespace

Gpu::Gpu(Vec2 screenSize) {
    // The order must match the program numbers that are given to Use().
    const char* codes[] = {kColorCode, kPictureCode, kEffectsCode, kStencilCode, kSolidCode};
    for (std::size_t i = 0; i < std::size(codes); ++i)
        programs[i].handle = Link(kVertexCode, std::string(kFragmentHead) + codes[i]);
    programs[kFade].handle = Link(kVertexCode, kFadeCode);
    programs[kEnlarge].handle = Link(kWholeScreenCode, kEnlargeCode);
    // The enlarging program has no such uniform and gets -1, which OpenGL ignores when a matrix is
    // set.
    for (Program& program : programs) program.worldToClip = glGetUniformLocation(program.handle, "worldToClip");
    // Bound to a texture unit, this sampler replaces the texture's own filter and reads only the
    // full size, never the reduced copies.
    glGenSamplers(1, &fullSize);
    glSamplerParameteri(fullSize, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glSamplerParameteri(fullSize, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(fullSize, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    // The vertex array remembers this binding, so it must be bound first. The attributes below
    // remember the vertex buffer in the same way.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(GpuVertex), at(offsetof(GpuVertex, color)));
    // Four neighbouring bytes starting at layer arrive as whole numbers, since the shader tests
    // their bits. The colour above is scaled to 0..1 instead.
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(GpuVertex), at(offsetof(GpuVertex, layer)));
    for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);

    textures.PlaceOf(Font::GlyphTexture());  // before anything moves: its memory takes as long as two pictures
    if (DrawsInSoftware()) Rehearse();
    // The rehearsal leaves a tiny fading picture. Replacing it now spares the first real fade from
    // making one, as long as its view fits the screen size.
    MakeFading(screenSize);
}

// The OpenGL context must still be current. Names that are 0 are ignored, so pictures that were
// never made need no check.
Gpu::~Gpu() {
    for (Picture* picture : {&smaller, &enlarged, &fading}) Delete(*picture);
    for (auto& [texture, picture] : targets) Delete(picture);
    for (const Program& program : programs) glDeleteProgram(program.handle);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
    glDeleteSamplers(1, &fullSize);
}

// Targets are found by address. If an entry outlived its texture, a new texture at the same
// address would draw into the old frame buffer.
void Gpu::Forget(const Texture& texture) {
    if (const auto target = targets.find(&texture); target != targets.end()) {
        Delete(target->second);
        targets.erase(target);
    }
    textures.Forget(texture);
}

// Without a graphics card each way of drawing on each kind of buffer is compiled when it is first used. That takes as
// long as several pictures, which would be missed in the middle of play. Sizes that are no powers of two, and drawing
// on a part of the buffer, are ways of their own.
void Gpu::Rehearse() {
    // All three corners are vertex 0, so the triangle has no area and colours nothing.
    const std::uint32_t emptyTriangle[3] = {};
    const auto draw = [this](Paint paint, Stencil stencil = Stencil::Off) {
        Draw({.stencil = stencil, .paint = paint, .indexCount = 3});
    };
    constexpr Paint kPaints[] = {Paint::Color, Paint::Picture, Paint::ReducedPicture, Paint::Effects};
    constexpr Rect kArea{0, 0, 5, 5};
    // 5 pixels at half scale become 3, which brings in the smaller buffer and the enlarging; full
    // scale draws straight to the window. Upload() is repeated because Enlarge() turns blending
    // off.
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

// --- drawing ---------------------------------------------------------------------------------------------------------

void Gpu::Upload(std::span<const GpuVertex> vertices, std::span<const std::uint32_t> indices,
                 std::span<const std::uint32_t> solids) {
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(), GL_STREAM_DRAW);
    const auto meshBytes = static_cast<GLsizeiptr>(indices.size_bytes()),
               solidBytes = static_cast<GLsizeiptr>(solids.size_bytes());
    // Solids follow the meshes in one buffer, so their first index is counted from the start of
    // the meshes: after 300 mesh indices they begin at 300. Passing no data gives the buffer fresh
    // storage, so the driver need not wait for drawing that still uses the old one.
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, meshBytes + solidBytes, nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, 0, meshBytes, indices.data());
    glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, meshBytes, solidBytes, solids.data());
    // Equal depth must pass: a solid triangle and a mesh triangle on the same vertices have the
    // same depth, and GL_LESS would reject the mesh.
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
}

// At a scale of 1 no pictures are made and the frame buffer stays 0, the window. The sizes are
// noted in both cases, after Delete() has reset them: they tell when to rebuild, and Scaled()
// divides by them.
void Gpu::BeginPicture(Vec2 size, float scale) {
    constexpr unsigned kBlueFirst = 0x80E1;  // GL_BGRA_EXT
    const Vec2 scaled = glm::ceil(size * scale);
    if (scaled != smaller.size || size != enlarged.size) {
        for (Picture* picture : {&smaller, &enlarged}) Delete(*picture);
        if (scale < 1) {
            // Without a graphics card a picture is enlarged in less than half the time if both are plain textures with
            // blue first, and the larger one has no depth.
            enlarged = MakePicture(size, kBlueFirst);
            // Made last, because the stencil buffer goes to the frame buffer that MakePicture()
            // leaves bound.
            smaller = MakePicture(scaled, kBlueFirst);
            smaller.stencilBuffer = AddStencilBuffer(scaled);
        }
        smaller.size = scaled, enlarged.size = size;
    }
    glBindFramebuffer(GL_FRAMEBUFFER, smaller.frameBuffer);
    // Clears the whole buffer once for all views on the screen, before DrawSolids() writes to it.
    ClearDepthAndStencil();
}

// And binds its frame buffer.
Gpu::Picture Gpu::MakePicture(Vec2 size, unsigned format) {
    Picture picture{.size = size};
    glGenTextures(1, &picture.texture);
    glBindTexture(GL_TEXTURE_2D, picture.texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);  // else it gets memory for reduced copies, too
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<int>(format), static_cast<int>(size.x), static_cast<int>(size.y), 0,
                 format, GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &picture.frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, picture.frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture.texture, 0);
    return picture;
}

void Gpu::Delete(Picture& picture) {
    glDeleteTextures(1, &picture.texture);
    glDeleteFramebuffers(1, &picture.frameBuffer);
    glDeleteRenderbuffers(1, &picture.stencilBuffer);
    // The size becomes zero too, so that MakeFading() sees that it needs a new picture.
    picture = {};
}

Rect Gpu::Scaled(const Rect& area) const {
    const Vec2 scale = smaller.size / enlarged.size;
    // Rounds the edges and not the width, so that neighbouring views still meet. From 5 pixels to
    // 3, the areas 0..2 and 2..5 become 0..1 and 1..3, without gap or overlap.
    const Vec2 from = glm::round(Vec2(area.x, area.y) * scale),
               to = glm::round(Vec2(area.x + area.width, area.y + area.height) * scale);
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

unsigned Gpu::BufferOf(const Texture& target) {
    const unsigned array = textures.PlaceOf(target).array;
    Picture& picture = targets[&target];
    // Made on first use and kept until Forget(). The target is drawn at layer 0 of its array, at
    // full size.
    if (!picture.frameBuffer) {
        glGenFramebuffers(1, &picture.frameBuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, picture.frameBuffer);
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, array, 0, 0);
        picture.stencilBuffer = AddStencilBuffer({target.Width(), target.Height()});
    }
    return picture.frameBuffer;
}

void Gpu::BeginView(const Texture* target, const Rect& area, const Mat4& worldToClip, const Color* clear) {
    viewBuffer = target ? BufferOf(*target) : smaller.frameBuffer;
    viewArea = target ? area : Scaled(area);
    // Textures have their top row first, while OpenGL fills a buffer from the bottom. Flipping y
    // in targets lets them be used like any other picture.
    clipToView = glm::scale(Mat4(1), Vec3(1, target ? -1 : 1, 1));
    view = clipToView * worldToClip;
    glBindFramebuffer(GL_FRAMEBUFFER, viewBuffer);
    const auto x = static_cast<int>(viewArea.x), y = static_cast<int>(viewArea.y);
    const auto width = static_cast<int>(viewArea.width), height = static_cast<int>(viewArea.height);
    glViewport(x, y, width, height);
    // Opens the colour mask, which DrawSolids() leaves closed; the clear below would change no
    // colour otherwise.
    SetStencil(Stencil::Off);

    // The viewport does not limit a clear, so the scissor keeps it off other views in the same
    // buffer.
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, width, height);
    // Premultiplied like all that is blended on it: half transparent red is cleared as 0.5, 0, 0,
    // 0.5.
    if (clear) glClearColor(clear->r * clear->a, clear->g * clear->a, clear->b * clear->a, clear->a);
    if (clear) glClear(GL_COLOR_BUFFER_BIT);
    // Only targets are cleared here. On the screen this would wipe out the depth from
    // DrawSolids().
    if (target) ClearDepthAndStencil();
    glDisable(GL_SCISSOR_TEST);
}

// Draws into the bound buffer, so it must follow BeginPicture() and come before a BeginView() that
// binds a target. SetStencil() comes first because it enables the depth test, without which no
// depth is written, and because it would open the colour mask again.
void Gpu::DrawSolids(const Rect& area, const Mat4& worldToClip, std::uint32_t firstIndex, std::uint32_t count) {
    SetStencil(Stencil::Off);
    glColorMask(false, false, false, false);
    glDepthMask(true);
    const Rect place = Scaled(area);
    glViewport(static_cast<int>(place.x), static_cast<int>(place.y), static_cast<int>(place.width),
               static_cast<int>(place.height));
    Use(kSolid, worldToClip);
    DrawTriangles(firstIndex, count);
    glDepthMask(false);
}

void Gpu::Use(int program, const Mat4& matrix) const {
    const Program& used = programs[static_cast<std::size_t>(program)];
    glUseProgram(used.handle);
    glUniformMatrix4fv(used.worldToClip, 1, GL_FALSE, &matrix[0][0]);
}

// As large as the view at least and used at the same place, so that each pixel finds its own.
void Gpu::MakeFading(Vec2 size) {
    // A picture that is large enough is kept, whatever its exact size.
    if (fading.size.x >= size.x && fading.size.y >= size.y) return;
    Delete(fading);
    fading = MakePicture(size, GL_RGBA);
}

void Gpu::BeginFade(const GpuBatch& batch) {
    MakeFading({viewArea.x + viewArea.width, viewArea.y + viewArea.height});
    // The viewport of the view stays in force, so meshes land on the same pixels as they would
    // there.
    glBindFramebuffer(GL_FRAMEBUFFER, fading.frameBuffer);
    // Without this buffer the depth test passes everywhere, which suits fades that need no masks.
    // Once added, it stays until the picture is replaced.
    if (batch.stencil != Stencil::Off && !fading.stencilBuffer) fading.stencilBuffer = AddStencilBuffer(fading.size);
    SetStencil(Stencil::Off);
    // The bounds are shares of the view, counted from below. In a flipped target, a height of 0.3
    // starting at 0.1 begins at 0.6.
    const float bottom = clipToView[1][1] > 0 ? batch.bounds.y : 1 - batch.bounds.y - batch.bounds.height;
    glEnable(GL_SCISSOR_TEST);
    glScissor(static_cast<int>(viewArea.x + batch.bounds.x * viewArea.width),
              static_cast<int>(viewArea.y + bottom * viewArea.height),
              static_cast<int>(batch.bounds.width * viewArea.width) + 2,
              static_cast<int>(batch.bounds.height * viewArea.height) + 2);
    // Fully transparent, so that places where nothing is drawn leave the view unchanged when the
    // fade ends.
    glClearColor(0, 0, 0, 0);
    ClearDepthAndStencil(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void Gpu::Draw(const GpuBatch& batch) {
    if (batch.kind == GpuBatch::Kind::BeginFade) return BeginFade(batch);
    if (batch.kind == GpuBatch::Kind::EndFade) {
        glBindFramebuffer(GL_FRAMEBUFFER, viewBuffer);
        // The corners of a fade are already in clip space, so only the flip of the view is
        // applied.
        Use(kFade, clipToView);
        glBindTexture(GL_TEXTURE_2D, fading.texture);
        glBindSampler(0, fullSize);
    } else {
        const bool marks = batch.stencil == Stencil::Mark || batch.stencil == Stencil::Unmark;
        // Picture and ReducedPicture share a program and differ in the sampler below: 0 leaves the
        // texture its own filter with the reduced copies.
        const int byPaint[] = {kColor, kPicture, kPicture, kEffects};
        Use(marks ? kStencil : byPaint[static_cast<int>(batch.paint)], view);
        // Without a picture the letters' array is bound: for others a program may have to be compiled once more.
        glBindTexture(GL_TEXTURE_2D_ARRAY, batch.array ? batch.array : textures.PlaceOf(Font::GlyphTexture()).array);
        glBindSampler(0, batch.paint == Paint::Picture ? fullSize : 0);
    }
    // Applies to the end of a fade as well, so the finished picture can be masked as a whole.
    SetStencil(batch.stencil);
    DrawTriangles(batch.firstIndex, batch.indexCount);
}

void Gpu::EndViews() {
    // A last batch that marks would leave the colour mask closed, and the enlarged picture would
    // stay empty.
    SetStencil(Stencil::Off);
    if (smaller.frameBuffer) Enlarge();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void Gpu::Enlarge() {
    const int width = static_cast<int>(enlarged.size.x), height = static_cast<int>(enlarged.size.y);
    glBindFramebuffer(GL_FRAMEBUFFER, enlarged.frameBuffer);
    glViewport(0, 0, width, height);
    // The pixels are copied and not laid over the old picture. Blending stays off until the next
    // Upload().
    glDisable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, smaller.texture);
    glBindSampler(0, fullSize);
    Use(kEnlarge, clipToView);
    // The four corners come from gl_VertexID, so no buffer is read.
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    // Only the drawing side changes to the window; the enlarged picture stays bound for reading.
    // The blit swaps top and bottom, which undoes the flip in the vertex shader.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, width, height, 0, height, width, 0, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

bool Gpu::DrawsInSoftware() const {
    // Mesa's software renderer has this name. Any other renderer counts as a graphics card here.
    return std::strstr(reinterpret_cast<const char*>(glGetString(GL_RENDERER)), "llvmpipe") != nullptr;
}

// Reads the bound frame buffer, which is the window after EndViews(). OpenGL delivers the bottom
// row first, so of three rows the last one read becomes row 0.
Pixels Gpu::ReadScreen(int width, int height) {
    const std::size_t row = static_cast<std::size_t>(width) * 4;
    std::vector<std::uint8_t> upwards(row * static_cast<std::size_t>(height));
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
    Pixels pixels{width, height, std::vector<std::uint8_t>(upwards.size())};
    for (std::size_t y = 0; y < static_cast<std::size_t>(height); ++y)
        std::memcpy(&pixels.rgba[y * row], &upwards[(static_cast<std::size_t>(height) - 1 - y) * row], row);
    // Blending can leave any alpha in the window, but the picture on the screen is opaque.
    for (std::size_t i = 3; i < pixels.rgba.size(); i += 4) pixels.rgba[i] = 255;
    return pixels;
}

}  // namespace engine
