/*
 * Keeps a shader and a list of named values for it. The setters go through one lookup that adds a
 * missing name, while the getters leave the list as it is and fall back to zero.
 */
#include "engine/render/material.h"

#include "engine/render/shader.h"

namespace Engine {

Material::Material(const Ref<Shader>& shader) : m_Shader(shader) {}
Material::~Material() = default;

std::unique_ptr<Material> Material::Copy() const {
    auto copy = std::make_unique<Material>(m_Shader);
    copy->SetName(Name());
    // Numbers are duplicated, so later changes stay apart; textures and the shader are still
    // shared.
    copy->m_Values = m_Values;
    return copy;
}

const Material* Material::Additive() {
    static const auto* additive = new Material({});
    return additive;
}

Material::Value& Material::At(std::string_view name) {
    for (Value& value : m_Values)
        if (value.name == name) return value;
    // The reference holds until the next new name, as the list may move when it grows.
    return m_Values.emplace_back(Value{std::string(name), 1, {}, {}});
}

std::span<const float> Material::Numbers(std::string_view name) const {
    for (const Value& value : m_Values)
        if (value.name == name) return value.numbers;
    return {};
}

void Material::SetFloat(std::string_view name, float value) { SetFloats(name, {&value, 1}); }
void Material::SetVector(std::string_view name, Vec4 value) { SetVectors(name, {&value, 1}); }

float Material::GetFloat(std::string_view name) const {
    const auto numbers = Numbers(name);
    return numbers.empty() ? 0 : numbers[0];
}
Vec4 Material::GetVector(std::string_view name) const {
    const auto numbers = Numbers(name);
    // A matrix has enough numbers too and yields its first column; a single float reads as zero.
    return numbers.size() < 4 ? Vec4(0) : Vec4(numbers[0], numbers[1], numbers[2], numbers[3]);
}

void Material::SetFloats(std::string_view name, std::span<const float> values) {
    Value& value = At(name);
    value.components = 1;
    value.numbers.assign(values.begin(), values.end());
}

void Material::SetVectors(std::string_view name, std::span<const Vec4> values) {
    Value& value = At(name);
    // Counts one element, not the whole array: three vectors make 12 numbers with 4 components
    // each.
    value.components = 4;
    value.numbers.clear();
    for (const Vec4& vector : values)
        value.numbers.insert(value.numbers.end(), {vector.x, vector.y, vector.z, vector.w});
}

void Material::SetMatrix(std::string_view name, const Mat4& matrix) {
    Value& value = At(name);
    value.components = 16;
    // glm stores the columns one after another, so the 16 floats are copied column by column.
    value.numbers.assign(&matrix[0][0], &matrix[0][0] + 16);
}

void Material::SetTexture(std::string_view name, const Ref<Texture>& texture) {
    Value& value = At(name);
    value.components = 0;
    value.texture = texture;
}

} // namespace Engine
