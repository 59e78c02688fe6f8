/*
 * Wraps OpenGL objects and the calls that draw with them. Textures, canvases, programs and the
 * shared geometry hold ids that count for one Window epoch. Drawing goes from Begin, which picks
 * the target and its area, through Upload of vertices and indices to Draw, with a program in use
 * and its textures bound; CopyTo and Read take out what was drawn. Much of this lives in the GL
 * context as bindings and switches, so the order of calls matters.
 */
#include "engine/backend/graphics.h"

#include <epoxy/gl.h>

#include "engine/backend/driver_leaks.h"
#include "engine/backend/window.h"

namespace Engine {

namespace {

// A slot that no shader reads, so that making a texture never takes one away from the drawing at hand.
void BindForChange(uint32_t texture) {
    glActiveTexture(GL_TEXTURE15);
    glBindTexture(GL_TEXTURE_2D, texture);
}

// Each pixel is the mean of four. The size is the result's.
std::vector<uint8_t> Halved(const uint8_t* pixels, int width, Vector2Int size) {
    std::vector<uint8_t> half(4 * static_cast<size_t>(size.x) * static_cast<size_t>(size.y));
    uint8_t* to = half.data();
    for (int y = 0; y < size.y; ++y) {
        // Two rows of the larger picture make one here, at 4 bytes a pixel, so y steps by 8 times
        // the width.
        const uint8_t* upper = pixels + 8 * static_cast<ptrdiff_t>(width) * y;
        const uint8_t* lower = upper + 4 * static_cast<ptrdiff_t>(width);
        for (int x = 0; x < size.x; ++x, upper += 8, lower += 8) {
            // Adding 2 rounds to the nearest: 1, 2, 2 and 2 give 9 / 4 = 2, not 1.
            for (int c = 0; c < 4; ++c)
                *to++ = static_cast<uint8_t>((upper[c] + upper[c + 4] + lower[c] + lower[c + 4] + 2) / 4);
        }
    }
    return half;
}

} // namespace

// An id counts only while the epoch is the one in which Become took it. After that,
// GpuCanvas::Create and Geometry::Use build their objects anew.
bool GpuObject::Exists() const { return m_Id && m_Epoch == Window::Epoch(); }
void GpuObject::Become(uint32_t id) {
    m_Id = id;
    m_Epoch = Window::Epoch();
}

GpuTexture::~GpuTexture() {
    if (const uint32_t id = Id()) glDeleteTextures(1, &id);
}

void GpuTexture::Create(Vector2Int size, bool hasSmallerCopies) {
    const AllowDriverLeaks allow;
    if (const uint32_t old = Id()) glDeleteTextures(1, &old);
    uint32_t id = 0;
    glGenTextures(1, &id);
    Become(id);
    m_Size = size;
    // The second copy is a quarter of the size, so a side of 4 still leaves it one pixel, while 3
    // would leave none.
    m_Copies = hasSmallerCopies && std::min(size.x, size.y) >= 4 ? 2 : 0;
    BindForChange(id);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, m_Copies ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    // With a mipmap filter GL expects copies down to a single pixel and treats a texture that
    // lacks them as incomplete, unless told where they end.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, m_Copies);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    for (int level = 0; level <= m_Copies; ++level) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, size.x >> level, size.y >> level, 0, GL_RGBA,
                     GL_UNSIGNED_BYTE, nullptr);
    }
}

// `pixels` is the picture of the whole texture, of which the part from min to before max is sent.
void GpuTexture::Update(Vector2Int min, Vector2Int max, const uint8_t* pixels) {
    const AllowDriverLeaks allow;
    BindForChange(Id());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    // The driver would make the smaller copies of the whole texture anew, so they are made here. The part
    // then ends where their pixels do.
    min = min >> m_Copies << m_Copies;
    // With two copies, 5 to 9 widens to 4 to 12, which is 2 to 6 and 1 to 3 in the copies. In a
    // texture 10 wide it ends at 10, and there at 5 and 2.
    max = glm::min((max + (1 << m_Copies) - 1) >> m_Copies << m_Copies, m_Size);
    int width = m_Size.x;
    const uint8_t* first = pixels + 4 * (static_cast<ptrdiff_t>(min.y) * width + min.x);
    std::vector<uint8_t> larger, copy;
    for (int level = 0;; ++level) {
        const Vector2Int from = min >> level, size = (max >> level) - from;
        // The caller's rows are as long as the texture, those from Halved only as long as the
        // part.
        glPixelStorei(GL_UNPACK_ROW_LENGTH, width);
        glTexSubImage2D(GL_TEXTURE_2D, level, from.x, from.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE,
                        first);
        if (level == m_Copies) break;
        copy = Halved(first, width, (max >> (level + 1)) - (min >> (level + 1)));
        std::swap(larger, copy);
        first = larger.data();
        width = (max.x >> (level + 1)) - (min.x >> (level + 1));
    }
    // The row length stays set in the context and would skew the next upload that has tight rows.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

GpuCanvas::~GpuCanvas() {
    if (const uint32_t id = Id()) glDeleteFramebuffers(1, &id);
}

void GpuCanvas::Create(Vector2Int size) {
    if (Exists() && size == m_Size) return;
    if (const uint32_t old = Id()) glDeleteFramebuffers(1, &old);
    m_Size = size;
    m_Texture.Create(size);
    uint32_t id = 0;
    glGenFramebuffers(1, &id);
    Become(id);
    // It stays bound, so a canvas is to be created before Begin, not between that and Draw.
    glBindFramebuffer(GL_FRAMEBUFFER, id);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_Texture.Id(), 0);
}

GpuProgram::~GpuProgram() {
    if (const uint32_t id = Id()) glDeleteProgram(id);
}

std::string GpuProgram::Create(const std::string& vertexSource, const std::string& fragmentSource) {
    const AllowDriverLeaks allow;
    if (const uint32_t old = Id()) glDeleteProgram(old);
    const uint32_t program = glCreateProgram();
    char complaint[2048] = "";
    for (const auto& [kind, source] :
         {std::pair(GL_VERTEX_SHADER, &vertexSource), std::pair(GL_FRAGMENT_SHADER, &fragmentSource)}) {
        const uint32_t shader = glCreateShader(static_cast<GLenum>(kind));
        const char* text = source->c_str();
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        GLint isGood = 0;
        glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
        // Only the first complaint is kept. Its first character also serves as the flag that skips
        // linking.
        if (!isGood && !*complaint) glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
        glAttachShader(program, shader);
        // This only marks it: an attached shader lives on until its program is deleted.
        glDeleteShader(shader);
    }
    if (!*complaint) {
        glLinkProgram(program);
        GLint isGood = 0;
        glGetProgramiv(program, GL_LINK_STATUS, &isGood);
        if (!isGood) glGetProgramInfoLog(program, sizeof complaint, nullptr, complaint);
        if (isGood) {
            Become(program);
            return {};
        }
    }
    glDeleteProgram(program);
    Become(0);
    return *complaint ? complaint : "unknown fault";
}

void GpuProgram::Use() const { glUseProgram(Id()); }
int GpuProgram::Find(const char* uniform) const { return glGetUniformLocation(Id(), uniform); }
// Values go to the program in use, so Use must come first.
void GpuProgram::Set(int uniform, int value) { glUniform1i(uniform, value); }

void GpuProgram::Set(int uniform, std::span<const float> values, int components) {
    const int count = static_cast<int>(values.size()) / components;
    if (components == 1) glUniform1fv(uniform, count, values.data());
    if (components == 2) glUniform2fv(uniform, count, values.data());
    if (components == 3) glUniform3fv(uniform, count, values.data());
    if (components == 4) glUniform4fv(uniform, count, values.data());
}

void GpuProgram::Set(int uniform, std::span<const Mat4> matrices) {
    // Needs at least one matrix, as it takes the address of the first.
    glUniformMatrix4fv(uniform, static_cast<int>(matrices.size()), GL_FALSE, &matrices[0][0][0]);
}

namespace Graphics {

namespace {

// Vertex and index buffer with the layout of GpuVertex.
struct Geometry : GpuObject {
    uint32_t buffers[2];

    void Use() {
        // Made at the first use and again in a new epoch. The vertex array remembers the layout
        // and the index buffer, so binding it brings both back.
        if (Exists()) return glBindVertexArray(Id());
        uint32_t id = 0;
        glGenVertexArrays(1, &id);
        Become(id);
        glBindVertexArray(id);
        glGenBuffers(2, buffers);
        glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
        const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, position)));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(GpuVertex), at(offsetof(GpuVertex, uv)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(GpuVertex),
                              at(offsetof(GpuVertex, color)));
        // This call keeps the kind a whole number in the shader, while the colour's bytes above
        // become 0 to 1.
        glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(GpuVertex), at(offsetof(GpuVertex, kind)));
        for (uint32_t i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
    }
} s_Geometry;

uint32_t s_Target = 0;

} // namespace

void Begin(const GpuCanvas* canvas, Vector2Int areaMin, Vector2Int areaSize) {
    s_Target = canvas ? canvas->Id() : 0;
    glBindFramebuffer(GL_FRAMEBUFFER, s_Target);
    glViewport(areaMin.x, areaMin.y, areaSize.x, areaSize.y);
    // glClear heeds the scissor but not the viewport, so without this Clear would wipe the whole
    // target.
    glScissor(areaMin.x, areaMin.y, areaSize.x, areaSize.y);
    glEnable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // Expects colours already multiplied by their alpha. Clear does so too: red at half alpha
    // becomes 0.5, 0, 0, 0.5.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Clear(Color color) {
    const AllowDriverLeaks allow;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Bind(int slot, const GpuTexture& texture) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(slot));
    glBindTexture(GL_TEXTURE_2D, texture.Id());
}

void Upload(std::span<const GpuVertex> vertices, std::span<const uint32_t> indices) {
    s_Geometry.Use();
    // Unlike the index buffer, this binding isn't part of the vertex array, so Use doesn't bring
    // it back.
    glBindBuffer(GL_ARRAY_BUFFER, s_Geometry.buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
}

void Draw(int firstIndex, int count) {
    const AllowDriverLeaks allow;
    // GL wants the offset in bytes: index 6 begins at 24.
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(sizeof(uint32_t) * static_cast<size_t>(firstIndex)));
}

void CopyTo(const GpuCanvas& target, Vector2Int min, Vector2Int size) {
    const AllowDriverLeaks allow;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, s_Target);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.Id());
    // The scissor would cut the copy to the area given to Begin.
    glDisable(GL_SCISSOR_TEST);
    glBlitFramebuffer(min.x, min.y, min.x + size.x, min.y + size.y, 0, 0, target.Size().x, target.Size().y,
                      GL_COLOR_BUFFER_BIT, GL_LINEAR);
    glEnable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_FRAMEBUFFER, s_Target);
}

void Read(Vector2Int min, Vector2Int size, uint8_t* pixels) {
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(min.x, min.y, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    const ptrdiff_t row = 4 * static_cast<ptrdiff_t>(size.x);
    // GL gives the bottom row first, so rows trade places from the outside in; of three, the
    // middle one stays.
    for (int top = 0, bottom = size.y - 1; top < bottom; ++top, --bottom) {
        std::swap_ranges(pixels + top * row, pixels + (top + 1) * row, pixels + bottom * row);
    }
}

} // namespace Graphics

} // namespace Engine
