/*
 * Gives read access to a JSON tree without throwing on a wrong kind: a view that points nowhere or
 * at something else answers with false, 0, an empty text or an empty view. Lookups can therefore
 * be chained, and whoever needs to tell a fault from a real 0 asks the Is methods first. Views
 * only point into the tree, which a JsonDocument keeps alive.
 */
#include "engine/storage/json.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

namespace Engine {

// A value that isn't there counts as null too.
bool JsonView::IsNull() const { return !m_Node || m_Node->is_null(); }
bool JsonView::IsBool() const { return m_Node && m_Node->is_boolean(); }
bool JsonView::IsNumber() const { return m_Node && m_Node->is_number(); }
bool JsonView::IsText() const { return m_Node && m_Node->is_string(); }
bool JsonView::IsArray() const { return m_Node && m_Node->is_array(); }
bool JsonView::IsObject() const { return m_Node && m_Node->is_object(); }

bool JsonView::Bool() const { return IsBool() && m_Node->get<bool>(); }
double JsonView::Number() const { return IsNumber() ? m_Node->get<double>() : 0; }
std::string JsonView::Text() const { return IsText() ? m_Node->get<std::string>() : std::string(); }

int64_t JsonView::Integer() const {
    if (!IsNumber()) return 0;
    if (m_Node->is_number_unsigned()) {
        const auto value = m_Node->get<uint64_t>();
        // Too large for the result, which is told as 0; FieldReader::CheckedInteger relies on
        // that.
        return value <= INT64_MAX ? static_cast<int64_t>(value) : 0;
    }
    if (!m_Node->is_number_float()) return m_Node->get<int64_t>();
    const double value = m_Node->get<double>();
    // The bounds lie a little inside the range of int64_t, about 9.22e18, so the cast can't
    // overflow.
    return value > -9e18 && value < 9e18 ? static_cast<int64_t>(value) : 0;
}

// The library gives 1 for a single number or text; here only lists and objects have a size.
size_t JsonView::Size() const { return IsArray() || IsObject() ? m_Node->size() : 0; }

JsonView JsonView::operator[](size_t index) const {
    return IsArray() && index < m_Node->size() ? JsonView(&(*m_Node)[index]) : JsonView();
}

JsonView JsonView::operator[](std::string_view key) const {
    if (!IsObject()) return {};
    const auto found = m_Node->find(key);
    return found == m_Node->end() ? JsonView() : JsonView(&*found);
}

std::vector<std::string> JsonView::Keys() const {
    std::vector<std::string> keys;
    ForEachMember([&](const std::string& key, JsonView) { keys.push_back(key); });
    return keys;
}

void JsonView::ForEachMember(const std::function<void(const std::string&, JsonView)>& visit) const {
    if (IsObject())
        for (const auto& item : m_Node->items()) visit(item.key(), JsonView(&item.value()));
}

std::string JsonView::Dump() const {
    // Replaces broken UTF-8 instead of throwing, so it can be used in error messages.
    return m_Node ? m_Node->dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) : "null";
}

JsonDocument JsonDocument::Parse(std::string_view text, std::string_view source) {
    try {
        return FromNode(nlohmann::ordered_json::parse(text, nullptr, true, /*ignore_comments=*/true));
    } catch (const nlohmann::json::exception& error) {
        throw std::runtime_error(std::string(source) + ": " + error.what());
    }
}

JsonDocument JsonDocument::FromNode(nlohmann::ordered_json node) {
    JsonDocument document;
    document.m_Root = std::make_shared<const nlohmann::ordered_json>(std::move(node));
    return document;
}

} // namespace Engine
