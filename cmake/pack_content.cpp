// Packs files into a zip whose bytes depend on nothing but their content:
//     pack_content OUTPUT LIST
// LIST has a line for each entry: its name, "=" and the file it is read from.

#include <zip.h>

#include <cstdio>
#include <fstream>
#include <string>

namespace {

[[noreturn]] void Fail(const std::string& text) {
    std::fprintf(stderr, "pack_content: %s\n", text.c_str());
    std::exit(1);
}

void AddFile(zip_t* archive, const std::string& name, const std::string& file) {
    if (!std::ifstream(file)) Fail("can't read " + file);
    zip_source_t* source = zip_source_file(archive, file.c_str(), 0, -1);
    const zip_int64_t index = source ? zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8) : -1;
    if (index < 0) Fail(name + ": " + zip_strerror(archive));
    const auto entry = static_cast<zip_uint64_t>(index);
    constexpr zip_uint16_t k1January1980 = 1 << 5 | 1;
    constexpr zip_uint32_t kReadableByAll = 0100644u << 16;
    zip_file_set_dostime(archive, entry, 0, k1January1980, 0);
    zip_file_set_external_attributes(archive, entry, 0, ZIP_OPSYS_UNIX, kReadableByAll);
    // Sounds pack badly, and music and bundles are packed already.
    const bool isStored =
        name.ends_with(".wav") || name.ends_with(".ogg") || name.starts_with("assets/Assets/");
    if (isStored) zip_set_file_compression(archive, entry, ZIP_CM_STORE, 0);
}

} // namespace

int main(int count, char** arguments) {
    if (count != 3) Fail("expected an output file and a list");
    const std::string output = arguments[1];
    std::ifstream list(arguments[2]);
    if (!list) Fail(std::string("can't read ") + arguments[2]);

    int code = 0;
    zip_t* archive = zip_open(output.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code);
    if (!archive) Fail("can't write " + output);
    for (std::string line; std::getline(list, line);) {
        const size_t equals = line.find('=');
        if (equals != std::string::npos) AddFile(archive, line.substr(0, equals), line.substr(equals + 1));
    }
    if (zip_close(archive) != 0) Fail(output + ": " + zip_strerror(archive));
}
