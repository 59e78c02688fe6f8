/*
 * Rewrites simple shaders so that many of them fit into one standard shader and can share its draw
 * calls. Join parses a source, checks that it is a lone Paint function and stores it under a
 * number; Source then puts all stored functions behind one switch over that number. The values of
 * a material go into a common list through AddValues, laid out by the places that parsing gave
 * them. Whoever holds the compiled source compares Version to learn that it is out of date.
 */
#include "engine/render/shared_paints.h"

#include <optional>
#include <regex>

#include "engine/render/material.h"

namespace Engine {
namespace {

// A paint's number is its index plus one, so entries are never removed or reordered.
std::vector<SharedPaints::Paint>& Joined() {
    static auto* joined = new std::vector<SharedPaints::Paint>;
    return *joined;
}
int s_PaintVersion = 1;

// Keeps words and braces in line comments from misleading the searches that follow. Block comments
// stay in.
std::string WithoutComments(const std::string& source) {
    static const std::regex comment(R"(//[^\n]*)");
    return std::regex_replace(source, comment, "");
}

// Each value takes the next free number, vectors begin at a multiple of four.
std::vector<SharedPaints::Value> TakeDeclarations(std::string& code) {
    // Only plain float and vec4 values match. Samplers, matrices and arrays keep their
    // declaration, and the word uniform left in the code later makes IsShareable refuse the
    // shader.
    static const std::regex declaration(R"(uniform\s+(float|vec4)\s+([\w\s,]+);)"), name(R"(\w+)");
    std::vector<SharedPaints::Value> values;
    int place = 0;
    for (std::sregex_iterator i(code.begin(), code.end(), declaration), end; i != end; ++i) {
        const int components = (*i)[1] == "vec4" ? 4 : 1;
        const std::string names = (*i)[2];
        for (std::sregex_iterator n(names.begin(), names.end(), name); n != end; ++n) {
            // Rounds up to a multiple of the component count. A float followed by two vec4 gets
            // place 0, and the vectors get 4 and 8, as (1 + 3) / 4 * 4 is 4.
            place = (place + components - 1) / components * components;
            values.push_back({n->str(), components, place});
            place += components;
        }
    }
    // Must wait until the loop is over, because its iterators point into this very string.
    code = std::regex_replace(code, declaration, "");
    return values;
}

// All read the picture at one place, so it is read once for all of them: each further reading would make the
// standard shader longer by eight textures.
void ReadPictureOnce(std::string& code) {
    static const std::regex reading(R"(\bPicture\s*\(\s*uv\s*\))");
    code = std::regex_replace(code, reading, "pictureColor");
}

// Nothing but one function that needs nothing else of the draw call.
bool IsShareable(const std::string& code) {
    // Runs after declarations and plain readings of the picture were replaced, so whatever these
    // words still find is something the joined shader can't offer, such as a picture read at a
    // shifted place.
    static const std::regex start(R"(^\s*vec4\s+Paint\s*\(\s*\)\s*\{)"),
        wants(R"(\b(uniform|Picture|Place|pictureArea|Backdrop)\b|#)");
    if (!std::regex_search(code, start) || std::regex_search(code, wants)) return false;
    int depth = 0;
    // Finds the brace that closes the function. Only blanks may follow it; a further function or a
    // missing brace makes the shader unshareable.
    for (size_t i = code.find('{'); i < code.size(); ++i) {
        depth += code[i] == '{' ? 1 : code[i] == '}' ? -1 : 0;
        if (depth == 0) return code.find_first_not_of(" \t\r\n", i + 1) == code.npos;
    }
    return false;
}

std::string NameOfFunction(size_t number) { return "Paint" + std::to_string(number); }

std::optional<SharedPaints::Paint> Read(const std::string& name, const std::string& source, size_t number) {
    std::string code = WithoutComments(source);
    SharedPaints::Paint paint{name, source, {}, TakeDeclarations(code)};
    ReadPictureOnce(code);
    if (!IsShareable(code)) return {};
    static const std::regex paintName(R"(\bPaint\b)");
    std::string before, after;
    for (const SharedPaints::Value& value : paint.values) {
        // A float at place 5 becomes the y of the second vector after the one the vertex names; a
        // vec4 takes its vector whole.
        const std::string vector =
            "materialValues[int(kind >> 10u) + " + std::to_string(value.place / 4) + "]";
        const char part[] = {'.', "xyzw"[value.place % 4], 0};
        // Defined just around this function, so that two paints can use the same name for values
        // at different places.
        before += "#define " + value.name + " " + vector + (value.components == 1 ? part : "") + "\n";
        after += "#undef " + value.name + "\n";
    }
    paint.function = before + std::regex_replace(code, paintName, NameOfFunction(number)) + "\n" + after;
    return paint;
}

} // namespace

std::span<const SharedPaints::Paint> SharedPaints::All() { return Joined(); }
int SharedPaints::Version() { return s_PaintVersion; }

// Compares the text and not the name, so equal shaders share one number. One that was dropped is
// still found here and gives 0 instead of being joined again.
int SharedPaints::Join(const std::string& name, const std::string& source) {
    std::vector<Paint>& joined = Joined();
    for (size_t i = 0; i < joined.size(); ++i) {
        if (joined[i].source == source) return joined[i].function.empty() ? 0 : static_cast<int>(i + 1);
    }
    // The number has five bits in the vertex and 0 stands for the standard paint, which leaves 1
    // to 31.
    if (joined.size() == kMost) return 0;
    std::optional<Paint> paint = Read(name, source, joined.size() + 1);
    if (!paint) return 0;
    joined.push_back(std::move(*paint));
    ++s_PaintVersion;
    return static_cast<int>(joined.size());
}

// Only the function goes; the entry stays so that the numbers after it don't shift.
void SharedPaints::Drop(int number) {
    Joined()[static_cast<size_t>(number - 1)].function.clear();
    ++s_PaintVersion;
}

std::string SharedPaints::Source() {
    std::string functions, cases;
    const std::vector<Paint>& joined = Joined();
    for (size_t i = 0; i < joined.size(); ++i) {
        if (joined[i].function.empty()) continue;
        functions += joined[i].function;
        cases += "    case " + std::to_string(i + 1) + "u: return " + NameOfFunction(i + 1) + "();\n";
    }
    // The picture is read before the switch, as the functions use pictureColor. A number without a
    // case, be it 0 or a dropped paint, ends at the last line and is painted as standard.
    return "uniform vec4 materialValues[" + std::to_string(kValues) + "];\nvec4 pictureColor;\n" + functions +
           "vec4 Paint() {\n    pictureColor = Picture(uv);\n    switch (kind >> 5 & 31u) {\n" + cases +
           "    }\n    return pictureColor * tint;\n}\n";
}

// Values begin at the end of the list as it was before the call, and that index is what the
// vertices have to name. Gaps are filled with 0. The list isn't held to kValues here, so the
// caller has to see to it.
void SharedPaints::AddValues(int number, const Material& material, std::vector<Vec4>& values) {
    const size_t first = values.size();
    for (const Value& value : Joined()[static_cast<size_t>(number - 1)].values) {
        const auto vector = first + static_cast<size_t>(value.place / 4);
        if (vector >= values.size()) values.resize(vector + 1, Vec4(0));
        if (value.components == 4) values[vector] = material.GetVector(value.name);
        else values[vector][value.place % 4] = material.GetFloat(value.name);
    }
}

} // namespace Engine
