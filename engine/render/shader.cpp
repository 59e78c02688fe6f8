/*
 * Turns fragment sources into GPU programs, one for each pairing of a texture count with masks or
 * without, each compiled when first asked for. A shader's own text supplies Paint, which the
 * common source calls before it applies the masks. Shaders simple enough hand their text to
 * SharedPaints and are painted by the joined shader, which is built again whenever that list
 * changes its version. Every program remembers the window epoch of its last attempt, so a new
 * epoch compiles it afresh and a broken one isn't tried again within the same epoch.
 */
#include "engine/render/shader.h"

#include "engine/assets/assets.h"
#include "engine/backend/window.h"
#include "engine/base/console.h"
#include "engine/render/shared_paints.h"

namespace Engine {

namespace {

constexpr std::string_view kFolder = "Shader/";

// The kind of a vertex packs four things: bits 0 to 3 choose the picture, bit 4 sets the final
// opacity to 0, bits 5 to 9 name the joined paint and the rest is the first vector of its values.
// So 4194, which is 2 + 3 * 32 + 4 * 1024, means picture 2, paint 3 and values from
// materialValues[4].
const std::string kVertexSource = R"(#version 300 es
precision highp float;
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 pictureUv;
layout(location = 2) in vec4 color;
layout(location = 3) in uint vertexKind;
uniform mat4 worldToView;
uniform vec2 viewSize;
out vec2 uv, viewport, canvas;
out vec4 tint;
out vec3 world;
flat out uint kind;
void main() {
    gl_Position = vec4((worldToView * vec4(position, 1.0)).xy, 0.0, 1.0);
    uv = pictureUv;
    tint = color;
    world = position;
    kind = vertexKind;
    viewport = gl_Position.xy * 0.5 + 0.5;
    canvas = gl_Position.xy * 0.5 * viewSize;
}
)";

// Begins with lines that define TEXTURES and MASKS.
const std::string kCommonSource = R"(
precision highp float;
precision highp int;
in vec2 uv;       // in the picture's texture
in vec2 viewport; // 0 to 1 from the bottom left of what the camera fills
in vec2 canvas;   // the same in reference units from its middle
in vec3 world;
in vec4 tint;
flat in uint kind;
out vec4 drawnColor;

uniform vec2 viewSize;    // in reference units
uniform vec4 pictureArea; // the picture's u, v, width and height in its texture
uniform sampler2D pictures[TEXTURES];
uniform sampler2D maskPictures[2];
uniform mat4 masks[2];
uniform vec4 maskAreas[2];
uniform int maskCount;
uniform sampler2D backdrop;

// The drawn picture's colour; white where there is none.
vec4 Picture(vec2 at) {
#if TEXTURES == 1
    vec4 color = texture(pictures[0], at);
    return (kind & 15u) == 0u ? color : vec4(1.0);
#else
    vec2 dx = dFdx(at), dy = dFdy(at);
    switch (kind & 15u) {
    case 0u: return textureGrad(pictures[0], at, dx, dy);
    case 1u: return textureGrad(pictures[1], at, dx, dy);
#if TEXTURES > 2
    case 2u: return textureGrad(pictures[2], at, dx, dy);
    case 3u: return textureGrad(pictures[3], at, dx, dy);
#endif
#if TEXTURES > 4
    case 4u: return textureGrad(pictures[4], at, dx, dy);
    case 5u: return textureGrad(pictures[5], at, dx, dy);
    case 6u: return textureGrad(pictures[6], at, dx, dy);
    case 7u: return textureGrad(pictures[7], at, dx, dy);
#endif
    }
    return vec4(1.0);
#endif
}

// Where in the picture this is, from 0 at the bottom left to 1.
vec2 Place() { return (uv - pictureArea.xy) / pictureArea.zw; }

// What was drawn before, softened a little, at a place given as in viewport.
vec4 Backdrop(vec2 at) { return texture(backdrop, at); }

vec4 Paint();

float MaskAt(mat4 mask, vec4 area, sampler2D picture) {
    vec2 at = (mask * vec4(world, 1.0)).xy;
    vec2 inside = step(vec2(0.0), at) * step(at, vec2(1.0));
    return texture(picture, area.xy + at * area.zw).a * inside.x * inside.y;
}

void main() {
    vec4 color = Paint();
#if MASKS
    if (maskCount > 0) color *= MaskAt(masks[0], maskAreas[0], maskPictures[0]);
    if (maskCount > 1) color *= MaskAt(masks[1], maskAreas[1], maskPictures[1]);
#endif
    if ((kind & 16u) != 0u) color.a = 0.0;
    drawnColor = color;
}
#line 1
)";

} // namespace

Shader& Shader::Standard() {
    static auto* standard = new Shader("vec4 Paint() { return Picture(uv) * tint; }");
    return *standard;
}

// The local version begins at 0 and that of SharedPaints at 1, so the first update takes over the
// source in any case. Later calls do so only after a paint was joined or dropped, and setting the
// epochs to 0 then makes each program compile again.
Shader& Shader::Joined() {
    static auto* joined = new Shader("");
    static int version = 0;
    const auto update = [] {
        if (std::exchange(version, SharedPaints::Version()) == SharedPaints::Version()) return;
        joined->m_Source = SharedPaints::Source();
        for (Program& program : joined->m_Programs) program.m_TriedInEpoch = 0;
    };
    // All that the content has at once, so that none holds up the frame that first shows it.
    if (version == 0) {
        for (const std::string& path : Assets::AllPaths())
            if (const Ref<Shader> shader = path.starts_with(kFolder) ? Find(path) : nullptr)
                shader->PaintNumber();
    }
    update();
    // A complaint comes only from a fresh attempt, so the costly search for the culprit runs once
    // for each broken source. The second update then takes the source without the dropped paints.
    if (Window::IsOpen() && !joined->TryToCompile(0).empty()) {
        DropBrokenPaints();
        update();
    }
    return *joined;
}

// Compiles each paint by itself from its own full source, since a complaint about the joined text
// doesn't say which paint caused it. Dropping keeps the entry, so the indices stay right during
// the loop.
void Shader::DropBrokenPaints() {
    for (size_t i = 0; i < SharedPaints::All().size(); ++i) {
        const SharedPaints::Paint& paint = SharedPaints::All()[i];
        Shader alone(paint.source);
        alone.SetName(paint.name);
        if (!alone.Compile()) SharedPaints::Drop(static_cast<int>(i + 1));
    }
}

// Asked of SharedPaints once and then kept, which also spares a shader that can't be shared from
// being parsed again.
int Shader::PaintNumber() {
    if (m_PaintNumber < 0) m_PaintNumber = SharedPaints::Join(Name(), m_Source);
    return m_PaintNumber;
}

Ref<Shader> Shader::Find(std::string_view name) {
    return Assets::Load<Shader>(name.starts_with(kFolder) ? std::string(name)
                                                          : std::string(kFolder) + std::string(name));
}

bool Shader::IsSupported() { return !Window::IsOpen() || Compile(); }

Shader& Shader::Usable() { return Compile() ? *this : Standard(); }

// The answer comes from the program and not from the complaint: a second call in the same epoch
// gets an empty complaint even for a broken shader. The error is therefore logged once, while the
// result stays false.
bool Shader::Compile() {
    const std::string complaint = TryToCompile(0);
    if (!complaint.empty()) Console::Error("Shader '" + Name() + "' is broken: " + complaint);
    return m_Programs[0].m_Program.Exists();
}

std::string Shader::TryToCompile(size_t number) {
    Program& program = m_Programs[number];
    // The epoch is noted before the attempt, so a failure counts as tried too.
    if (std::exchange(program.m_TriedInEpoch, Window::Epoch()) == Window::Epoch()) return {};
    // Locations belong to the program that was just replaced, so the remembered ones are worthless
    // now.
    program.m_Uniforms.clear();
    // The first four numbers are without masks, the next four with them: number 6 gives
    // kTextures[2], so 4 textures, and masks.
    const int textures = kTextures[number % kTextures.size()];
    const bool hasMasks = number >= kTextures.size();
    const std::string head = "#version 300 es\n#define TEXTURES " + std::to_string(textures) +
                             "\n#define MASKS " + std::to_string(hasMasks);
    GpuProgram& made = program.m_Program;
    std::string complaint = made.Create(kVertexSource, head + kCommonSource + m_Source);
    if (!complaint.empty()) return complaint;
    // Set takes no program and so works on the one in use. Samplers keep their slots with the
    // program, so this is needed once per compilation.
    made.Use();
    for (int i = 0; i < textures; ++i)
        GpuProgram::Set(made.Find(("pictures[" + std::to_string(i) + "]").c_str()), i);
    for (int i = 0; i < kMasks; ++i)
        GpuProgram::Set(made.Find(("maskPictures[" + std::to_string(i) + "]").c_str()), kMaskSlot + i);
    GpuProgram::Set(made.Find("backdrop"), kBackdropSlot);
    return {};
}

// Takes the smallest program with enough textures: 3 textures with masks lead to the entry for 4
// at index 2, plus 4, so number 6. More than 8 textures must not be asked for, as the index would
// run on into the programs with masks.
Shader::Program& Shader::Use(int textures, bool hasMasks) {
    const auto enough = std::lower_bound(kTextures.begin(), kTextures.end(), textures);
    const auto number = static_cast<size_t>(enough - kTextures.begin()) + (hasMasks ? kTextures.size() : 0);
    TryToCompile(number);
    m_Programs[number].m_Program.Use();
    return m_Programs[number];
}

// The map can be searched with a string_view, so a string is built only the first time a name is
// asked for.
int Shader::Program::Uniform(std::string_view name) {
    if (const auto found = m_Uniforms.find(name); found != m_Uniforms.end()) return found->second;
    const std::string key(name);
    return m_Uniforms[key] = m_Program.Find(key.c_str());
}

} // namespace Engine
