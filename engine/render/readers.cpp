/*
 * Turns the bytes of a content file into a picture, font, shader or material, with static
 * AssetReader objects tying each file ending to its function. A material looks its shader up by
 * name while it is read.
 */
#include "engine/assets/assets.h"
#include "engine/base/console.h"
#include "engine/render/font_file.h"
#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/storage/json.h"

// How the content's pictures, fonts, shaders and materials become assets.
namespace Engine {
namespace {

std::unique_ptr<Object> ReadPicture(const std::string& path, const std::string& bytes) {
    return Sprite::FromFile(path, bytes);
}

std::unique_ptr<Object> ReadFont(const std::string&, const std::string& bytes) {
    return std::make_unique<FontFile>(bytes);
}

std::unique_ptr<Object> ReadShader(const std::string& path, const std::string& source) {
    auto shader = std::make_unique<Shader>(source);
    shader->SetName(path);
    return shader;
}

// { "shader": "Hole", "_Radius": 12, "_Center": [0, 100, 0, 0] }
std::unique_ptr<Object> ReadMaterial(const std::string& path, const std::string& text) {
    const JsonDocument data = JsonDocument::Parse(text, path);
    const JsonView root = data.Root();
    const std::string shader = root["shader"].Text();
    auto material = std::make_unique<Material>(Shader::Find(shader));
    // Without its shader the material is still made and returned, so whoever uses it can meet a
    // null shader.
    if (!material->GetShader())
        Console::Error("Material '" + path + "': there is no shader '" + shader + "'");
    // Goes through the "shader" key too, but a text is neither number nor array and so sets
    // nothing.
    for (const std::string& name : root.Keys()) {
        const JsonView value = root[name];
        if (value.IsNumber()) material->SetFloat(name, static_cast<float>(value.Number()));
        if (!value.IsArray()) continue;
        // Starts at zero and takes at most four numbers: [0, 100] becomes 0, 100, 0, 0, and a
        // fifth is left out.
        Vec4 vector(0);
        for (size_t i = 0; i < std::min<size_t>(value.Size(), 4); ++i) {
            vector[static_cast<int>(i)] = static_cast<float>(value[i].Number());
        }
        material->SetVector(name, vector);
    }
    return material;
}

const AssetReader drawings(".svg", ReadPicture), pngs(".png", ReadPicture), jpegs(".jpg", ReadPicture);
const AssetReader trueTypes(".ttf", ReadFont), openTypes(".otf", ReadFont);
const AssetReader shaders(".frag", ReadShader), materials(".material", ReadMaterial);

} // namespace
} // namespace Engine
