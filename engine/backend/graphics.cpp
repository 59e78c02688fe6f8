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

} // namespace

bool GpuObject::Exists() const { return m_Id && m_Epoch == Window::Epoch(); }
void GpuObject::Become(uint32_t id) {
    m_Id = id;
    m_Epoch = Window::Epoch();
}

GpuTexture::~GpuTexture() {
    if (const uint32_t id = Id()) glDeleteTextures(1, &id);
}

void GpuTexture::Create(Vector2Int size, const uint8_t* pixels, bool hasSmallerCopies) {
    const AllowDriverLeaks allow;
    if (const uint32_t old = Id()) glDeleteTextures(1, &old);
    uint32_t id = 0;
    glGenTextures(1, &id);
    Become(id);
    m_Size = size;
    m_HasSmallerCopies = hasSmallerCopies;
    BindForChange(id);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    hasSmallerCopies ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, hasSmallerCopies ? 2 : 0);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    if (hasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
}

void GpuTexture::Update(Vector2Int min, Vector2Int max, const uint8_t* pixels) {
    BindForChange(Id());
    glPixelStorei(GL_UNPACK_ROW_LENGTH, m_Size.x);
    glTexSubImage2D(GL_TEXTURE_2D, 0, min.x, min.y, max.x - min.x, max.y - min.y, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels + 4 * (static_cast<ptrdiff_t>(min.y) * m_Size.x + min.x));
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    if (m_HasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
}

GpuCanvas::~GpuCanvas() {
    if (const uint32_t id = Id()) glDeleteFramebuffers(1, &id);
}

void GpuCanvas::Create(Vector2Int size) {
    if (Exists() && size == m_Size) return;
    if (const uint32_t old = Id()) glDeleteFramebuffers(1, &old);
    m_Size = size;
    m_Texture.Create(size, nullptr);
    uint32_t id = 0;
    glGenFramebuffers(1, &id);
    Become(id);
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
        if (!isGood && !*complaint) glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
        glAttachShader(program, shader);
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
void GpuProgram::Set(int uniform, int value) { glUniform1i(uniform, value); }

void GpuProgram::Set(int uniform, std::span<const float> values, int components) {
    const int count = static_cast<int>(values.size()) / components;
    if (components == 1) glUniform1fv(uniform, count, values.data());
    if (components == 2) glUniform2fv(uniform, count, values.data());
    if (components == 3) glUniform3fv(uniform, count, values.data());
    if (components == 4) glUniform4fv(uniform, count, values.data());
}

void GpuProgram::Set(int uniform, std::span<const Mat4> matrices) {
    glUniformMatrix4fv(uniform, static_cast<int>(matrices.size()), GL_FALSE, &matrices[0][0][0]);
}

namespace Graphics {

namespace {

// Vertex and index buffer with the layout of GpuVertex.
struct Geometry : GpuObject {
    uint32_t buffers[2];

    void Use() {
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
    glScissor(areaMin.x, areaMin.y, areaSize.x, areaSize.y);
    glEnable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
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
    glBindBuffer(GL_ARRAY_BUFFER, s_Geometry.buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
}

void Draw(int firstIndex, int count) {
    const AllowDriverLeaks allow;
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(sizeof(uint32_t) * static_cast<size_t>(firstIndex)));
}

void CopyTo(const GpuCanvas& target, Vector2Int min, Vector2Int size) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, s_Target);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target.Id());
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
    for (int top = 0, bottom = size.y - 1; top < bottom; ++top, --bottom) {
        std::swap_ranges(pixels + top * row, pixels + (top + 1) * row, pixels + bottom * row);
    }
}

int LargestTexture() {
    GLint size = 2048;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
    return size;
}

} // namespace Graphics

} // namespace Engine
