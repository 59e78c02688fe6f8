/*
 * Checks that values described by a Fields method survive a trip through JSON text, that a bad
 * value is reported under its path, and that a copy shares nothing with its source. Filled
 * supplies the sample, and the Fields template of Everything serves as the single list of names
 * and members that a reader walks through. Everything has no equality operator, so the tests
 * mostly compare two objects by the JSON written from them.
 */
#include <limits>

#include "engine/storage/field_reader.h"
#include "engine/storage/field_writer.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

enum class Mood { Calm, Cross };

// The defaulted equality lets whole maps of Inner be compared. The count starts at 1, not 0, so a
// default is distinguishable from a zeroed value.
struct Inner {
    int count = 1;
    std::vector<Vector2Int> cells;
    template <class V> void Fields(V& v) {
        v("count", count);
        v("cells", cells);
    }
    bool operator==(const Inner&) const = default;
};

struct Everything {
    bool flag = false;
    uint8_t small = 0;
    int64_t low = 0;
    uint64_t high = 0;
    float number = 0;
    Mood mood = Mood::Calm;
    std::string text;
    Color color;
    Rect rect;
    std::vector<bool> flags;
    std::map<int, Inner> byNumber;
    std::shared_ptr<Inner> maybe;
    std::vector<std::shared_ptr<Inner>> many;
    JsonDocument free;

    template <class V> void Fields(V& v) {
        v("flag", flag);
        v("small", small);
        v("low", low);
        v("high", high);
        v("number", number);
        v("mood", mood);
        v("text", text);
        v("color", color);
        v("rect", rect);
        v("flags", flags);
        v("byNumber", byNumber);
        v("maybe", maybe);
        v("many", many);
        v("free", free);
    }
};

Everything Filled() {
    Everything it;
    it.flag = true;
    it.small = 255;
    it.low = std::numeric_limits<int64_t>::min();
    // A double would round 2^64 - 1 up to 2^64, so this number comes back intact only if it isn't
    // passed through one.
    it.high = std::numeric_limits<uint64_t>::max();
    it.number = 0.1f;
    it.mood = Mood::Cross;
    it.text = "Grün \"x\"\n";
    it.color = {0.5f, 0, 1, 0.25f};
    it.rect = {{1, 2}, {3, 4}};
    it.flags = {true, false, true};
    it.byNumber[-3] = {7, {{1, 2}}};
    // The null must keep its place in the list instead of being dropped.
    it.many = {std::make_shared<Inner>(Inner{5, {}}), nullptr};
    // The keys stand out of alphabetical order, so the check of Keys() notices if they get sorted
    // on the way.
    it.free = JsonDocument::Parse(R"({"b":1,"a":[null]})", "test");
    return it;
}

} // namespace

TEST(Fields, ComeBackFromJsonAsTheyWereWritten) {
    const std::string json = FieldWriter::ToJson(Filled());
    Everything back;
    // Filled leaves this pointer null, so the reader has to clear an object that is already there,
    // not merely skip the field.
    back.maybe = std::make_shared<Inner>();
    const JsonDocument document = JsonDocument::Parse(json, "test");
    FieldReader reader(document.Root());
    back.Fields(reader);
    EXPECT_EQ(FieldWriter::ToJson(back), json);
    EXPECT_EQ(back.high, std::numeric_limits<uint64_t>::max());
    EXPECT_EQ(back.number, 0.1f);
    EXPECT_EQ(back.byNumber, Filled().byNumber);
    EXPECT_FALSE(back.maybe);
    EXPECT_EQ(back.free.Root().Keys(), (std::vector<std::string>{"b", "a"}));
}

TEST(Fields, NameTheFaultyOneAndStillReadTheRest) {
    // Several numbers lie just past a limit: 256 is one more than a uint8_t holds, and 4294967296
    // is 2^32, which would turn into 0, a valid Calm, if it were cut to 32 bits before the range
    // check.
    const struct {
        const char* json;
        const char* fault;
    } cases[] = {
        {R"({"small": 256})", "small: number out of range"},
        {R"({"small": 1.5})", "small: expected a whole number"},
        {R"({"low": 1e30})", "low: number out of range"},
        {R"({"high": -1})", "high: number out of range"},
        {R"({"mood": 4294967296})", "mood: number out of range"},
        {R"({"mood": "Merry"})", "mood: unknown name 'Merry'"},
        {R"({"color": "#12"})", "color: expected a colour"},
        {R"({"byNumber": {"x": {}}})", "byNumber: expected whole numbers as keys, found 'x'"},
        {R"({"many": [null, {"cells": [[1, 2], [3]]}]})",
         "many: [1]: cells: [1]: expected two whole numbers"},
        {R"({"maybe": {"cuont": 1}})", "maybe: unknown field 'cuont'"},
    };
    for (const auto& [json, fault] : cases) {
        Everything it;
        std::vector<std::string> faults;
        const JsonDocument document = JsonDocument::Parse(json, "test");
        FieldReader reader(document.Root(), nullptr, &faults);
        it.Fields(reader);
        ASSERT_EQ(faults.size(), 1u) << json;
        EXPECT_EQ(faults[0].substr(0, std::string(fault).size()), fault);
        // A fault deep inside leaves the whole outer field at its default: for "many" not even the
        // sound null at index 0 is kept.
        EXPECT_EQ(FieldWriter::ToJson(it), FieldWriter::ToJson(Everything())) << json;
    }
}

TEST(Fields, AreCopiedDeeply) {
    const Everything original = Filled();
    Everything copy;
    CopyFields(original, copy);
    // If the copy had taken over the shared pointer, the original would now show 99 as well, const
    // or not.
    copy.many[0]->count = 99;
    EXPECT_EQ(original.many[0]->count, 5);
}
