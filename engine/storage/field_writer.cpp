/*
 * Builds a JSON tree in memory and turns it into text at the end. Key sets the name under which
 * the next value goes into an object, and Add puts that value into the innermost open container.
 * Open and Close move that place down and up, so they must come in pairs.
 */
#include "engine/storage/field_writer.h"

#include <nlohmann/json.hpp>

namespace Engine {

struct FieldWriter::State {
    nlohmann::ordered_json root = nlohmann::ordered_json::object();
    // Points into the tree. This holds because only the innermost container grows: a list may move
    // its items, but by then they are closed.
    std::vector<nlohmann::ordered_json*> open{&root};
    std::string key;

    nlohmann::ordered_json& Add(nlohmann::ordered_json value) {
        nlohmann::ordered_json& into = *open.back();
        if (!into.is_array()) return into[key] = std::move(value);
        into.push_back(std::move(value));
        return into.back();
    }
};

FieldWriter::FieldWriter() : m_State(std::make_unique<State>()) {}
FieldWriter::~FieldWriter() = default;

std::string FieldWriter::Text() const {
    return m_State->root.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}
void FieldWriter::Key(const std::string& name) { m_State->key = name; }
void FieldWriter::Put(bool value) { m_State->Add(value); }
void FieldWriter::Put(int64_t value) { m_State->Add(value); }
void FieldWriter::Put(uint64_t value) { m_State->Add(value); }
void FieldWriter::Put(double value) { m_State->Add(std::isfinite(value) ? value : 0.0); }
// An empty document is written as null.
void FieldWriter::Put(const JsonDocument& value) {
    m_State->Add(value.Root().Exists() ? *value.Root().Node() : nlohmann::ordered_json());
}
void FieldWriter::Put(const std::string& value) { m_State->Add(value); }
void FieldWriter::PutNull() { m_State->Add(nullptr); }
void FieldWriter::Open(bool isArray) {
    m_State->open.push_back(
        &m_State->Add(isArray ? nlohmann::ordered_json::array() : nlohmann::ordered_json::object()));
}
void FieldWriter::Close() { m_State->open.pop_back(); }

} // namespace Engine
