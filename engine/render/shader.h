#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/backend/graphics.h"
#include "engine/base/object.h"

namespace Engine {

// How pixels are coloured. Its file lies under "Shader/" in the content and holds the values it reads, each a
// float, vec4, mat4, an array of them or a sampler2D, and one function:
//
//     uniform float _Amount;
//     vec4 Paint() { return Picture(uv) * tint * _Amount; }
//
// Colours have their opacity multiplied in, coming and going. shader.cpp lists what else Paint can use.
class Shader : public Object {
public:
    explicit Shader(std::string source) : m_Source(std::move(source)) {}

    // By name, with or without the leading "Shader/".
    static Ref<Shader> Find(std::string_view name);
    // Whether the graphics card takes it. Without a window nothing speaks against it.
    bool IsSupported();
    static Shader& Standard();

    // --- for the renderer ---
    // The standard one with all that joined it, see SharedPaints.
    static Shader& Joined();
    // By which the joined one paints this one too; 0 when it needs draw calls of its own.
    int PaintNumber();
    // Ready to be used, or the standard one in place of one that is broken.
    Shader& Usable();

    // There is a program for each number of textures, with and without masks: some drivers work out for every
    // pixel whatever it might have needed.
    class Program {
    public:
        int Uniform(std::string_view name);

    private:
        friend class Shader;
        GpuProgram m_Program;
        std::map<std::string, int, std::less<>> m_Uniforms;
        uint32_t m_TriedInEpoch = 0;
    };
    Program& Use(int textures, bool hasMasks);
    bool ReadsBackdrop() const { return m_Source.find("Backdrop(") != std::string::npos; }

    // Where the textures stand that the common part reads; a material's own follow.
    static constexpr int kMaskSlot = 8, kBackdropSlot = 10, kFirstFreeSlot = 11;
    static constexpr int kMasks = 2;

private:
    static constexpr std::array kTextures{1, 2, 4, 8};
    // Returns what the compiler complains of, or nothing.
    std::string TryToCompile(size_t program);
    bool Compile();
    static void DropBrokenPaints();
    std::string m_Source;
    std::array<Program, 2 * kTextures.size()> m_Programs; // those with masks follow the others
    int m_PaintNumber = -1;                               // not known yet
};

} // namespace Engine
