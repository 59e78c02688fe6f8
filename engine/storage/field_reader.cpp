/*
 * Checks that a JSON value has the kind and range a field needs, converts it, and throws a
 * std::runtime_error showing what was found when it doesn't fit. The templates in the header look
 * up a name, note it in m_Known and pick a Read overload, which leans on the checks here. A fault
 * then travels outwards through ThrowWithin, which puts each place it passes in front.
 * UnknownNames compares the data with m_Known, so it makes sense only after the class's Fields has
 * run.
 */
#include "engine/storage/field_reader.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

// Parts the value doesn't have keep what the field held, which lets Vec3 take two numbers and
// Color three.
template <int N, class V> void ReadNumbers(JsonView value, V& field) {
    for (int i = 0; i < N && static_cast<size_t>(i) < value.Size(); ++i) {
        const JsonView part = value[static_cast<size_t>(i)];
        if (!part.IsNumber()) throw std::runtime_error("expected numbers, found " + part.Dump());
        field[i] = static_cast<typename V::value_type>(part.Number());
    }
}

} // namespace

// Cut to 60 bytes, so that a large object in the wrong place doesn't flood the message.
void FieldReader::Expect(bool met, JsonView value, const std::string& wanted) {
    if (!met) throw std::runtime_error("expected " + wanted + ", found " + value.Dump().substr(0, 60));
}

int64_t FieldReader::CheckedInteger(JsonView value) {
    const double number = value.Number();
    Expect(value.IsNumber() && number == std::floor(number), value, "a whole number");
    // 3.0 passes as 3 and 3.5 was refused above. 1e300 is whole too, but Integer gives 0 for it,
    // which a number other than 0 can't be.
    const int64_t whole = value.Integer();
    // What doesn't fit reads as 0.
    if (whole == 0 && number != 0) ThrowOutOfRange(value);
    return whole;
}

void FieldReader::Read(JsonView value, uint64_t& field) {
    // Taken directly, as CheckedInteger goes through int64_t and would refuse the upper half of
    // the range, such as 18446744073709551615. Others, such as 5.0 or -1, go the longer way below.
    if (value.IsNumber() && value.Node()->is_number_unsigned()) {
        field = value.Node()->get<uint64_t>();
        return;
    }
    const int64_t number = CheckedInteger(value);
    if (number < 0) ThrowOutOfRange(value);
    field = static_cast<uint64_t>(number);
}

int64_t FieldReader::CheckedMember(JsonView value, const EnumMembers& members) {
    if (!value.IsText()) {
        const int64_t number = CheckedInteger(value);
        // A number has to fit an int but isn't looked up among the members; only names are.
        if (!std::in_range<int>(number)) ThrowOutOfRange(value);
        return number;
    }
    const auto member = members.Find(value.Text());
    if (!member) throw std::runtime_error("unknown name '" + value.Text() + "'");
    return *member;
}

double FieldReader::CheckedNumber(JsonView value) {
    Expect(value.IsNumber(), value, "a number");
    return value.Number();
}

// Called once per level on the way out, so a fault deep inside reads like "books: [2]: title:
// expected a text, found 5".
void FieldReader::ThrowWithin(std::string_view name, const std::exception& error) {
    throw std::runtime_error(std::string(name) + ": " + error.what());
}

void FieldReader::ThrowWithin(size_t index, const std::exception& error) {
    ThrowWithin('[' + std::to_string(index) + ']', error);
}

void FieldReader::ThrowOutOfRange(JsonView value) {
    throw std::runtime_error("number out of range: " + value.Dump());
}

void FieldReader::Read(JsonView value, bool& field) {
    Expect(value.IsBool(), value, "true or false");
    field = value.Bool();
}

void FieldReader::Read(JsonView value, std::string& field) {
    // Null gives an empty text, as Text returns one for whatever isn't a text.
    Expect(value.IsText() || value.IsNull(), value, "a text");
    field = value.Text();
}

void FieldReader::Read(JsonView value, Vec2& field) {
    Expect(value.IsArray() && value.Size() == 2, value, "two numbers");
    ReadNumbers<2>(value, field);
}

void FieldReader::Read(JsonView value, Vec3& field) {
    // With two numbers, z keeps its value.
    Expect(value.IsArray() && (value.Size() == 2 || value.Size() == 3), value, "three numbers");
    ReadNumbers<3>(value, field);
}

void FieldReader::Read(JsonView value, Vec4& field) {
    Expect(value.IsArray() && value.Size() == 4, value, "four numbers");
    ReadNumbers<4>(value, field);
}

void FieldReader::Read(JsonView value, Vector2Int& field) {
    Expect(value.IsArray() && value.Size() == 2, value, "two whole numbers");
    Read(value[0], field.x);
    Read(value[1], field.y);
}

void FieldReader::Read(JsonView value, Rect& field) {
    Vec4 parts;
    // Demands exactly four numbers, so no part is left unset.
    Read(value, parts);
    field = {{parts.x, parts.y}, {parts.z, parts.w}};
}

void FieldReader::Read(JsonView value, Color& field) {
    if (value.IsArray()) {
        Expect(value.Size() == 3 || value.Size() == 4, value, "three or four numbers");
        // Alpha starts at 1, so three numbers give an opaque colour.
        Vec4 parts(0, 0, 0, 1);
        ReadNumbers<4>(value, parts);
        field = {parts.x, parts.y, parts.z, parts.w};
        return;
    }
    const std::string text = value.Text();
    const bool isHex = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                       text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    Expect(isHex, value, "a colour such as \"#FFCC00\"");
    // "#FFCC00" has 7 characters: part(3) reads "CC", 204 / 255 = 0.8, and part(7) would pass the
    // end, so alpha is 1. The check above leaves std::stoi nothing but hex digits.
    const auto part = [&](size_t i) {
        return i + 2 > text.size() ? 1.0f
                                   : static_cast<float>(std::stoi(text.substr(i, 2), nullptr, 16)) / 255.0f;
    };
    field = {part(1), part(3), part(5), part(7)};
}

void FieldReader::Read(JsonView value, JsonDocument& field) { field = JsonDocument::FromNode(*value.Node()); }

Object* FieldReader::ResolveRef(JsonView value, Object* (*fits)(Object*)) {
    // No reference is asked for, so this works without a resolver too.
    if (value.IsNull() || (value.IsText() && value.Text().empty())) return nullptr;
    Expect(value.IsText() && m_Refs, value, "a reference");
    return m_Refs->Resolve(value.Text(), fits);
}

std::vector<std::string> FieldReader::UnknownNames() const {
    std::vector<std::string> unknown = m_Data.Keys();
    // Looks at this object's own names only; records within it are read by a FieldReader of their
    // own.
    std::erase_if(unknown, [&](const std::string& name) {
        return std::find(m_Known.begin(), m_Known.end(), name) != m_Known.end();
    });
    return unknown;
}

void FieldReader::RefuseUnknown() const {
    const auto unknown = UnknownNames();
    if (!unknown.empty()) throw std::runtime_error("unknown field '" + unknown.front() + "'");
}

} // namespace Engine
