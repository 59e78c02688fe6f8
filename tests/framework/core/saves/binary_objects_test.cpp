/*
 * Checks reading and writing of records in a binary format where objects carry ids and may refer
 * to each other. The helpers at the top spell out pieces of such a file byte by byte, and the
 * tests join them into valid, damaged and oversized files. A file is put together as header, shelf
 * description, the shelf's values, then the objects these refer to, and an end mark. What can't be
 * read as the expected record must end in a BinaryObjectError.
 */
#include "framework/core/saves/binary_objects.h"

#include <gtest/gtest.h>

using namespace Tovin;
using namespace std::string_literals;

namespace {

struct Pack {
    static constexpr std::string_view kBinaryName = "Shop.Pack";
    std::string name;
    std::vector<std::string> needs;
    int16_t kind = 0;
    int32_t size = 0;
    int64_t time = 0;
    // The comma operator visits the fields from left to right. Names and order have to match kPack
    // below, which spells out the same layout by hand.
    template <class V> void Fields(V& v) {
        v("name", name), v("needs", needs), v("kind", kind), v("size", size), v("time", time);
    }
    bool operator==(const Pack&) const = default;
};

struct Shelf {
    static constexpr std::string_view kBinaryName = "Shop.Stock+Shelf";
    std::string key;
    std::vector<Pack> packs;
    template <class V> void Fields(V& v) { v("key", key), v("packs", packs); }
};

// Lowest byte first: Int(5) gives 05 00 00 00 and Int(-1) gives four times FF.
std::string Int(int value) {
    std::string bytes;
    for (int i = 0; i < 4; ++i) bytes += static_cast<char>(value >> (8 * i));
    return bytes;
}
// The length takes a single byte and counts bytes, not letters: "é" has length 2. That does for
// the short texts here, of which the longest has 100 bytes.
std::string Text(const std::string& text) { return static_cast<char>(text.size()) + text; }
std::string String(int id, const std::string& text) { return "\x06" + Int(id) + Text(text); }
// May stand before the object it names, as Ref(4) does in front of the list with id 4.
std::string Ref(int id) { return "\x09" + Int(id); }
const std::string kNull = "\x0A";
// The first Int(1) is the id of the root object, which kShelf carries. The 2 near the end is the
// id that the class descriptions close with. Literals with a zero byte need the s suffix, or they
// would end there.
const std::string kHeader =
    "\0"s + Int(1) + Int(-1) + Int(1) + Int(0) + "\x0C" + Int(2) + Text("Any, Version=1");
// Only describes the shelf; the values of key and packs have to follow in that order.
const std::string kShelf = "\x05" + Int(1) + Text("Shop.Stock+Shelf") + Int(2) + Text("key") + Text("packs") +
                           "\x01\x04" + Text("Shop.Pack[]") + Int(2) + Int(2);
// Leaves out the leading mark and the id, so that each test puts its own in front.
const std::string kPack = Text("Shop.Pack") + Int(5) + Text("name") + Text("needs") + Text("kind") +
                          Text("size") + Text("time") + "\x01\x06\0\0\0\x07\x08\x09"s + Int(2);
// Just the head of the list with id 4; as many elements as length says must follow.
std::string Packs(int length) {
    return "\x07" + Int(4) + "\0"s + Int(1) + Int(length) + "\x04" + Text("Shop.Pack") + Int(2);
}
// Two bytes, four bytes and eight bytes. The upper half of time only repeats the sign: -4 becomes
// FC FF FF FF and four more FF.
std::string Numbers(int kind, int size, int time) {
    return Int(kind).substr(0, 2) + Int(size) + Int(time) + (time < 0 ? Int(-1) : Int(0));
}

} // namespace

TEST(BinaryObjects, ReadsSharedMissingAndRepeatedParts) {
    std::string file = kHeader + kShelf + String(3, "top") + Ref(4);
    // Six elements: object 5, object 6, two nulls in one mark, object 5 again and one more null.
    // Nulls turn into default packs.
    file += Packs(6) + Ref(5) + Ref(6) + "\x0D\x02" + Ref(5) + kNull;
    file += "\x05" + Int(5) + kPack + Ref(3) + Ref(7) + Numbers(-2, 3, -4);
    // Object 6 borrows the layout of object 5 instead of repeating it. Its null list is read as an
    // empty one.
    file += "\x01" + Int(6) + Int(5) + String(8, "") + kNull + Numbers(1, 2, 3);
    // The texts of list 7 are a new one, the shared "top" and a null, which is read as "".
    file += "\x11" + Int(7) + Int(3) + String(9, "é") + Ref(3) + kNull + "\x0B";
    const Shelf shelf = BinaryObjects::Read<Shelf>(file);
    const Pack first{"top", {"é", "top", ""}, -2, 3, -4}, second{"", {}, 1, 2, 3};
    EXPECT_EQ(shelf.key, "top");
    EXPECT_EQ(shelf.packs, (std::vector{first, second, Pack(), Pack(), first, Pack()}));
}

TEST(BinaryObjects, ReadsWhatItWrote) {
    Shelf shelf{"key", {}};
    // The names have 0 to 299 letters, so their lengths outgrow a single byte, and the numbers
    // reach well into the upper bytes on both sides of zero.
    for (int i = 0; i < 300; ++i) {
        shelf.packs.push_back(
            {std::string(static_cast<size_t>(i), 'x'), {"a", "b"}, int16_t(-i), i << 20, -int64_t{i} << 40});
    }
    const std::string file = BinaryObjects::Write(shelf);
    const Shelf read = BinaryObjects::Read<Shelf>(file);
    EXPECT_EQ(read.key, "key");
    EXPECT_EQ(read.packs, shelf.packs);

    // Cut short or damaged anywhere, a file gives a record or an error, never a crash.
    const std::string small = BinaryObjects::Write(Shelf{"k", {{"a", {"b"}}, {"a", {}}}});
    for (size_t i = 0; i < small.size(); ++i) {
        EXPECT_THROW(BinaryObjects::Read<Shelf>(std::string_view(small).substr(0, i)), BinaryObjectError);
        // Flips the lowest bit, all but the highest, the highest alone, and all eight. A changed
        // letter in a name may still read well, so no error is demanded, but an exception of
        // another type fails the test.
        for (const int change : {1, 0x7F, 0x80, 0xFF}) {
            std::string damaged = small;
            damaged[i] = static_cast<char>(damaged[i] ^ change);
            try {
                BinaryObjects::Read<Shelf>(damaged);
            } catch (const BinaryObjectError&) {
            }
        }
    }
}

TEST(BinaryObjects, RefusesAllButItsOwnRecords) {
    // The searched text must occur: otherwise find gives npos, and replace throws
    // std::out_of_range.
    const auto replaced = [](std::string text, const std::string& from, const std::string& to) {
        return text.replace(text.find(from), from.size(), to);
    };
    const std::string rest = String(3, "k") + Ref(4);
    const std::string endless =
        "\x07" + Int(4) + "\0"s + Int(1) + Int(0x7FFFFFFF) + "\x04" + Text("Shop.Pack") + Int(2);
    // Each file departs from the valid one in one respect, named by what.
    const struct {
        const char* what;
        std::string file;
    } cases[] = {
        {"another class",
         kHeader + replaced(kShelf, "Shop.Stock+Shelf", "Sys.Process+Shelf") + rest + Packs(0) + "\x0B"},
        {"another field", kHeader + replaced(kShelf, "key", "kex") + rest + Packs(0) + "\x0B"},
        {"another field type", kHeader + replaced(kShelf, "\x01\x04", "\x02\x04") + rest + Packs(0) + "\x0B"},
        {"another list type", kHeader + replaced(kShelf, "Pack[]", "Pick[]") + rest + Packs(0) + "\x0B"},
        {"a system class", kHeader + "\x04" + Int(1) + Text("Shop.Pack") + Int(0) + "\x0B"},
        {"a wrong root", kHeader + "\x05" + Int(1) + kPack + kNull + kNull + Numbers(0, 0, 0) + "\x0B"},
        {"a reference to nowhere", kHeader + kShelf + rest + "\x0B"},
        {"a text for a list", kHeader + kShelf + String(3, "k") + Ref(3) + "\x0B"},
        {"an id used twice", kHeader + kShelf + rest + Packs(0) + Packs(0) + "\x0B"},
        {"a huge list", kHeader + kShelf + rest + endless + "\x0E" + Int(0x7FFFFFFF) + "\x0B"},
        {"a negative list", kHeader + kShelf + rest + Packs(-1) + "\x0B"},
        {"no objects", kHeader + "\x0B"},
        {"no root", "\0"s + Int(0) + Int(-1) + Int(1) + Int(0) + "\x0B"},
    };
    // The same pieces unchanged do load, so the refusals below come from the changes and not from
    // a mistake in the helpers.
    EXPECT_EQ(BinaryObjects::Read<Shelf>(kHeader + kShelf + rest + Packs(0) + "\x0B").key, "k");
    for (const auto& [what, file] : cases) {
        EXPECT_THROW(BinaryObjects::Read<Shelf>(file), BinaryObjectError) << what;
    }
}

TEST(BinaryObjects, ASmallFileCantBlowUp) {
    constexpr int kMany = 20000;
    // Each of 20000 elements refers to one pack, whose list refers 20000 times to one text of 100
    // bytes. Copied out, that would be 40 billion bytes of text from a file of about 200 KB.
    std::string file = kHeader + kShelf + String(3, std::string(100, 'x')) + Ref(4) + Packs(kMany);
    for (int i = 0; i < kMany; ++i) file += Ref(5);
    file += "\x05" + Int(5) + kPack + kNull + Ref(7) + Numbers(0, 0, 0) + "\x11" + Int(7) + Int(kMany);
    for (int i = 0; i < kMany; ++i) file += Ref(3);
    EXPECT_THROW(BinaryObjects::Read<Shelf>(file + "\x0B"), BinaryObjectError);

    file = kHeader + kShelf + kNull + kNull;
    // Here 20000 lists of 14 bytes each claim a million nulls. Nothing refers to them, so the
    // limit must also hold for objects the record doesn't use.
    for (int i = 0; i < kMany; ++i) file += "\x11" + Int(10 + i) + Int(1'000'000) + "\x0E" + Int(1'000'000);
    EXPECT_THROW(BinaryObjects::Read<Shelf>(file + "\x0B"), BinaryObjectError);
}
