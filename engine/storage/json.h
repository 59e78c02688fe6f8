#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <nlohmann/json_fwd.hpp>

namespace Engine {

// Part of a parsed document. Reading what isn't there, or is of another kind, gives an empty value of the
// kind asked for; the Is... questions tell apart.
class JsonView {
public:
    JsonView() = default;
    explicit JsonView(const nlohmann::ordered_json* node) : m_Node(node) {}

    bool Exists() const { return m_Node != nullptr; }
    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsText() const;
    bool IsArray() const;
    bool IsObject() const;

    bool Bool() const;
    double Number() const;
    // 0 where the number doesn't fit.
    int64_t Integer() const;
    std::string Text() const;

    size_t Size() const;
    JsonView operator[](size_t index) const;
    JsonView operator[](std::string_view key) const;
    // An object's keys, in the order they were written.
    std::vector<std::string> Keys() const;
    // Keys are looked up one by one, so going through a large object takes this.
    void ForEachMember(const std::function<void(const std::string& key, JsonView value)>& visit) const;
    // As one line of JSON.
    std::string Dump() const;
    const nlohmann::ordered_json* Node() const { return m_Node; }

private:
    const nlohmann::ordered_json* m_Node = nullptr;
};

// A whole document. Comments are allowed.
class JsonDocument {
public:
    // Throws std::runtime_error naming the source and the place of the fault.
    static JsonDocument Parse(std::string_view text, std::string_view source);
    static JsonDocument FromNode(nlohmann::ordered_json node);
    JsonView Root() const { return JsonView(m_Root.get()); }

private:
    std::shared_ptr<const nlohmann::ordered_json> m_Root;
};

} // namespace Engine
