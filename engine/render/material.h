#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/texture.h"

namespace Engine {

class Shader;

// How a surface is drawn: a shader and values for it by name. Everything that is given the same material
// shares its values; who wants values of its own makes a Copy.
//
// Things are drawn back to front, as many in one draw call as go together. To keep calls few:
// - A material costs none while its shader consists of Paint() alone, declares only single floats and
//   vec4s, and uses no more of the rest than Picture(uv): LightSprite, FlashSprite, Grey and EffectMask are
//   such shaders. Pieces may light up among others as they like, each with values of its own.
// - Any other material costs a call whenever it follows something else, so its things should share it and one
//   sorting order, with nothing between them.
// - Masks made of a picture split as well; rectangles never do.
class Material : public Object {
public:
    explicit Material(const Ref<Shader>& shader);
    ~Material() override;
    std::unique_ptr<Material> Copy() const;
    Ref<Shader> GetShader() const { return m_Shader; }
    void SetShader(const Ref<Shader>& shader) { m_Shader = shader; }

    // A value that the shader doesn't have is kept without effect, one that was never set reads as 0.
    void SetFloat(std::string_view name, float value);
    float GetFloat(std::string_view name) const;
    void SetVector(std::string_view name, Vec4 value);
    Vec4 GetVector(std::string_view name) const;
    void SetFloats(std::string_view name, std::span<const float> values);
    void SetVectors(std::string_view name, std::span<const Vec4> values);
    void SetMatrix(std::string_view name, const Mat4& value);
    void SetTexture(std::string_view name, const Ref<Texture>& texture);

    // Adds light to what lies below instead of covering it. Costs no draw call of its own.
    static const Material* Additive();

    struct Value;
    const std::vector<Value>& Values() const { return m_Values; }

private:
    Value& At(std::string_view name);
    std::span<const float> Numbers(std::string_view name) const;

    Ref<Shader> m_Shader;
    std::vector<Value> m_Values;
};

struct Material::Value {
    std::string name;
    int components = 1; // of a single one; 16 for matrices, 0 for textures
    std::vector<float> numbers;
    Ref<Texture> texture;
};

} // namespace Engine
