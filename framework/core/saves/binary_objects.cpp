/*
 * Turns the bytes of an object file into a BinaryGraph and back. For reading, BinaryParser goes
 * through the bytes once and files texts, lists and objects under their ids; ObjectAt, ListAt and
 * TextAt then check that an id holds what the caller expects. For writing, the graph is filled
 * first, and ToBytes has a BinaryWriter put it out by rising id. Parser and writer share one
 * layout, so a change to it in one needs its match in the other.
 */
#include "framework/core/saves/binary_objects.h"

#include <unordered_set>

namespace Tovin::Detail {
namespace {

using Kind = BinaryField::Kind;

// The record types of the format that such files consist of.
enum Record : uint8_t {
    kHeader = 0,
    kClassWithId = 1,
    kClassWithMembersAndTypes = 5,
    kString = 6,
    kArray = 7,
    kReference = 9,
    kNull = 10,
    kEnd = 11,
    kLibrary = 12,
    kNullMultiple256 = 13,
    kNullMultiple = 14,
    kStringArray = 17,
};

// How the format names a field's type: a general type, and more about it for numbers and classes.
enum Type : uint8_t { kPrimitive = 0, kText = 1, kClass = 4, kTextArray = 6 };
enum Primitive : uint8_t { kInt16 = 7, kInt32 = 8, kInt64 = 9 };

constexpr int kOneDimension = 0; // a plain array from index 0

Type TypeOf(const BinaryField& field) {
    if (field.IsNumber()) return kPrimitive;
    return field.kind == Kind::Text ? kText : field.kind == Kind::Texts ? kTextArray : kClass;
}
Primitive PrimitiveOf(const BinaryField& field) {
    // Rests on Kind listing Int16, Int32 and Int64 first and in this order: 0, 1, 2 give 7, 8, 9
    // here, and 2, 4, 8 bytes in SizeOf. Both are for number fields only.
    return static_cast<Primitive>(kInt16 + static_cast<int>(field.kind));
}
size_t SizeOf(const BinaryField& field) { return size_t{2} << static_cast<int>(field.kind); }
std::string ListName(std::string_view element) { return std::string(element) + "[]"; }

// Far above any table the game has.
constexpr size_t kMostMemory = 128 << 20;

} // namespace

// Reads from a view that shrinks at the front as bytes are taken, so one parser serves for one
// file. It stands outside the unnamed namespace because BinaryGraph befriends
// Detail::BinaryParser, whose methods fill its private maps.
class BinaryParser {
public:
    BinaryParser(BinaryGraph& graph, std::string_view bytes, const BinaryClasses& classes)
        : m_Graph(graph), m_Bytes(bytes), m_Classes(classes) {}

    void Parse() {
        Expect(Byte() == kHeader, "no header");
        m_Graph.m_Root = Int();
        Expect(m_Graph.m_Root > 0, "no object");
        Int();
        Expect(Int() == 1 && Int() == 0, "unknown version");
        // A record takes at least its type byte, so the loop ends at kEnd or by an exception when
        // the bytes run out. What follows kEnd stays unread.
        for (int record = Byte(); record != kEnd; record = Byte()) {
            switch (record) {
                case kLibrary:
                    Library();
                    break;
                case kString:
                    String();
                    break;
                case kStringArray:
                    StringArray();
                    break;
                case kArray:
                    ObjectArray();
                    break;
                default:
                    Object(record);
            }
        }
    }

private:
    static void Expect(bool met, const char* fault) {
        if (!met) throw BinaryObjectError(std::string("Object file: ") + fault);
    }

    std::string_view Take(size_t count) {
        Expect(count <= m_Bytes.size(), "ends too early");
        const std::string_view taken = m_Bytes.substr(0, count);
        m_Bytes.remove_prefix(count);
        return taken;
    }
    int Byte() { return static_cast<uint8_t>(Take(1)[0]); }
    // Lowest byte first. Shifting to the top of 64 bits and back spreads the sign: FE FF with size
    // 2 gives 0xFFFE, moves by 48 each way and comes out as -2.
    int64_t Number(size_t size) {
        const std::string_view bytes = Take(size);
        uint64_t value = 0;
        for (size_t i = 0; i < size; ++i) value |= uint64_t{static_cast<uint8_t>(bytes[i])} << (8 * i);
        const auto unused = static_cast<int>(64 - 8 * size);
        return static_cast<int64_t>(value << unused) >> unused;
    }
    int Int() { return static_cast<int>(Number(4)); }
    // After its length in groups of 7 bits, lowest first.
    std::string_view PlainText() {
        uint64_t length = 0;
        // At most five groups. 300 stands as AC 02: 0x2C gives 44, 2 << 7 adds 256, and 02 lacks
        // the top bit, so the text begins after it.
        for (int shift = 0;; shift += 7) {
            Expect(shift < 35, "malformed text");
            const int group = Byte();
            length |= uint64_t(group & 0x7F) << shift;
            if (group < 0x80) break;
        }
        return Take(length);
    }

    // Texts, lists and objects share one set of ids, so none can replace another. 0 is refused
    // because it means nothing.
    int NewId() {
        const int id = Int();
        Expect(id > 0 && m_Ids.insert(id).second, "bad object id");
        return id;
    }
    void Library() {
        Int();
        PlainText();
    }
    int String() {
        const int id = NewId();
        m_Graph.m_Texts[id] = PlainText();
        return id;
    }

    // Charged before the elements are read, at 4 bytes each, so a list can claim at most 33554432
    // of them.
    size_t Length() {
        const int length = Int();
        Expect(length >= 0, "bad list length");
        // A run of nothing takes a few bytes, however long it is.
        m_Graph.Spend(static_cast<size_t>(length) * sizeof(int));
        return static_cast<size_t>(length);
    }
    // Gathers ids until there are `length`. `element` is given the type byte already read and
    // returns an id. `elementClass` is kept as a view, so its characters must outlast the graph.
    template <class Element>
    void List(int id, std::string_view elementClass, size_t length, Element&& element) {
        std::vector<int> ids;
        while (ids.size() < length) {
            const int record = Byte();
            if (record != kNullMultiple256 && record != kNullMultiple) {
                ids.push_back(element(record));
                continue;
            }
            // With length 10 and 3 ids present, a run of 1 to 7 is accepted. resize fills it with
            // 0, the id of nothing.
            const int count = record == kNullMultiple ? Int() : Byte();
            Expect(count > 0 && static_cast<size_t>(count) <= length - ids.size(), "bad run of nothing");
            ids.resize(ids.size() + static_cast<size_t>(count));
        }
        m_Graph.m_Lists[id] = {elementClass, std::move(ids)};
    }
    void StringArray() {
        const int id = NewId();
        const size_t length = Length();
        List(id, {}, length, [&](int record) { return record == kString ? String() : Reference(record); });
    }
    void ObjectArray() {
        const int id = NewId();
        Expect(Byte() == kOneDimension && Int() == 1, "unknown kind of list");
        const size_t length = Length();
        Expect(Byte() == kClass, "unknown kind of list");
        const auto known = m_Classes.find(PlainText());
        Expect(known != m_Classes.end(), "unknown class");
        Int();
        // Passes known->first, not the name read from the file, because the graph must not keep a
        // view into the input.
        List(id, known->first, length, [&](int record) {
            while (record == kLibrary) {
                Library();
                record = Byte();
            }
            return record == kReference || record == kNull ? Reference(record) : Object(record);
        });
    }
    // The id isn't looked up here, since its target may come later in the file. The graph does
    // that when the value is read.
    int Reference(int record) {
        if (record == kNull) return 0;
        Expect(record == kReference, "unexpected record");
        return Int();
    }

    // An object either brings the full description of its class or names the id of an earlier one
    // that did. Its values may hold texts in place, but lists only by reference, so nesting stays
    // shallow whatever the file holds.
    int Object(int record) {
        Expect(record == kClassWithMembersAndTypes || record == kClassWithId, "unexpected record");
        const int id = NewId();
        const BinaryClasses::value_type* known = nullptr;
        if (record == kClassWithId) {
            const auto like = m_Described.find(Int());
            Expect(like != m_Described.end(), "unknown class");
            known = like->second;
        } else {
            known = &Description();
            m_Described[id] = known;
        }
        BinaryGraph::Object object{known->first, {}};
        for (const BinaryField& field : known->second) object.values.push_back(Value(field));
        m_Graph.m_Objects[id] = std::move(object);
        return id;
    }
    int64_t Value(const BinaryField& field) {
        if (field.IsNumber()) return Number(SizeOf(field));
        const int record = Byte();
        return field.kind == Kind::Text && record == kString ? String() : Reference(record);
    }
    // Class, field names and field types must be just those that the game knows.
    const BinaryClasses::value_type& Description() {
        // The checks follow the order of the bytes: all names, all types, then what some types
        // add, which is a byte for a number, and the class name with [] and a library id for a
        // list of records. A negative field count becomes a huge size_t and fails.
        const auto known = m_Classes.find(PlainText());
        Expect(known != m_Classes.end(), "unknown class");
        const BinaryClass& fields = known->second;
        Expect(static_cast<size_t>(Int()) == fields.size(), "other fields");
        for (const BinaryField& field : fields) Expect(PlainText() == field.name, "other fields");
        for (const BinaryField& field : fields) Expect(Byte() == TypeOf(field), "other fields");
        for (const BinaryField& field : fields) {
            if (field.IsNumber()) Expect(Byte() == PrimitiveOf(field), "other fields");
            if (field.kind != Kind::Objects) continue;
            Expect(PlainText() == ListName(field.element), "other fields");
            Int();
        }
        Int();
        return *known;
    }

    BinaryGraph& m_Graph;
    std::string_view m_Bytes;
    const BinaryClasses& m_Classes;
    std::unordered_set<int> m_Ids;
    std::unordered_map<int, const BinaryClasses::value_type*> m_Described;
};

BinaryGraph::BinaryGraph(std::string_view bytes, const BinaryClasses& classes) {
    BinaryParser(*this, bytes, classes).Parse();
}

void BinaryGraph::Spend(size_t bytes) {
    m_Spent += bytes;
    if (m_Spent > kMostMemory) throw BinaryObjectError("Object file: too large");
}

// After parsing, id 0 throws as well, since no object can bear it; ReadRecord therefore deals with
// 0 before it calls this.
const BinaryGraph::Object& BinaryGraph::ObjectAt(int64_t id, std::string_view className) {
    const auto found = m_Objects.find(static_cast<int>(id));
    if (found == m_Objects.end() || found->second.className != className) {
        throw BinaryObjectError("Object file: no " + std::string(className) + " where one should be");
    }
    return found->second;
}

const BinaryGraph::List& BinaryGraph::ListAt(int64_t id, std::string_view element) {
    static const List kNothing;
    if (id == 0) return kNothing;
    const auto found = m_Lists.find(static_cast<int>(id));
    if (found == m_Lists.end() || found->second.element != element) {
        throw BinaryObjectError("Object file: no list where one should be");
    }
    // Roughly what an element costs once it is copied out.
    constexpr size_t kElement = 128;
    // Charged again at each call, because each reader makes its own copy. A list of 1000 costs
    // 128000 bytes, even if all its ids are 0.
    Spend(found->second.ids.size() * kElement);
    return found->second;
}

const std::string& BinaryGraph::TextAt(int64_t id) {
    static const std::string kNothing;
    if (id == 0) return kNothing;
    const auto found = m_Texts.find(static_cast<int>(id));
    if (found == m_Texts.end()) throw BinaryObjectError("Object file: no text where one should be");
    Spend(found->second.size());
    return found->second;
}

int BinaryGraph::AddText(const std::string& text) {
    // A text not met before starts at 0 here, which NewId can't return, so 0 marks a new one.
    // Equal texts share an id. An empty text gets one too and is written as a text, not as
    // nothing.
    int& id = m_TextIds[text];
    if (id == 0) m_Texts[id = NewId()] = text;
    return id;
}

int BinaryGraph::AddList(List list) {
    const int id = NewId();
    m_Lists[id] = std::move(list);
    return id;
}

namespace {

// The constructor writes the header and the library, Object and List add to m_Bytes, and End moves
// the result out, so End must come last.
class BinaryWriter {
public:
    BinaryWriter(const BinaryClasses& classes, int libraryId) : m_Classes(classes), m_LibraryId(libraryId) {
        Byte(kHeader);
        for (const int value : {1, -1, 1, 0}) Int(value); // root, no message header, version 1.0
        Byte(kLibrary);
        Int(m_LibraryId);
        PlainText("Tovin");
    }

    void Object(int id, const BinaryGraph::Object& object,
                const std::unordered_map<int, std::string>& texts) {
        const BinaryClass& fields = m_Classes.at(object.className);
        if (const auto [like, isFirst] = m_Described.emplace(object.className, id); isFirst) {
            Byte(kClassWithMembersAndTypes);
            Int(id);
            Description(object.className, fields);
        } else {
            Byte(kClassWithId);
            Int(id);
            Int(like->second);
        }
        for (size_t i = 0; i < fields.size(); ++i) {
            if (fields[i].IsNumber()) Number(object.values[i], SizeOf(fields[i]));
            else Reference(static_cast<int>(object.values[i]), texts);
        }
    }

    void List(int id, const BinaryGraph::List& list, const std::unordered_map<int, std::string>& texts) {
        const auto length = static_cast<int>(list.ids.size());
        Byte(list.element.empty() ? kStringArray : kArray);
        Int(id);
        if (list.element.empty()) {
            Int(length);
        } else {
            Byte(kOneDimension);
            Int(1);
            Int(length);
            Byte(kClass);
            PlainText(list.element);
            Int(m_LibraryId);
        }
        for (const int element : list.ids) Reference(element, texts);
    }

    std::string End() {
        Byte(kEnd);
        return std::move(m_Bytes);
    }

private:
    void Byte(int value) { m_Bytes += static_cast<char>(value); }
    void Number(int64_t value, size_t size) {
        for (size_t i = 0; i < size; ++i) Byte(static_cast<int>(value >> (8 * i) & 0xFF));
    }
    void Int(int value) { Number(value, 4); }
    void PlainText(std::string_view text) {
        size_t length = text.size();
        for (; length >= 0x80; length >>= 7) Byte(static_cast<int>(length & 0x7F) | 0x80);
        Byte(static_cast<int>(length));
        m_Bytes += text;
    }

    // Texts stand where they are first referred to, all else follows in a place of its own.
    void Reference(int id, const std::unordered_map<int, std::string>& texts) {
        if (id == 0) return Byte(kNull);
        const auto text = texts.find(id);
        // The insert succeeds once for a text, and && keeps other ids out of the set. The first
        // mention of text 2 writes kString, 2 and the text; the next writes kReference and 2.
        const bool isNewText = text != texts.end() && m_WrittenTexts.insert(id).second;
        Byte(isNewText ? kString : kReference);
        Int(id);
        if (isNewText) PlainText(text->second);
    }

    void Description(std::string_view name, const BinaryClass& fields) {
        PlainText(name);
        Int(static_cast<int>(fields.size()));
        for (const BinaryField& field : fields) PlainText(field.name);
        for (const BinaryField& field : fields) Byte(TypeOf(field));
        for (const BinaryField& field : fields) {
            if (field.IsNumber()) Byte(PrimitiveOf(field));
            if (field.kind != Kind::Objects) continue;
            PlainText(ListName(field.element));
            Int(m_LibraryId);
        }
        Int(m_LibraryId);
    }

    const BinaryClasses& m_Classes;
    int m_LibraryId;
    std::string m_Bytes;
    std::unordered_map<std::string_view, int> m_Described; // to the first object of the class
    std::unordered_set<int> m_WrittenTexts;
};

} // namespace

std::string BinaryGraph::ToBytes(const BinaryClasses& classes) const {
    // The library takes the first id after the graph's own. A record with abName "a" and abDepends
    // {"b"} gets id 1, its texts 2 and 3, its list 4, and the library 5. The loop writes 1 and 4;
    // the texts go out inside them, at their first mention.
    BinaryWriter to(classes, m_LastId + 1);
    for (int id = m_Root; id <= m_LastId; ++id) {
        if (const auto object = m_Objects.find(id); object != m_Objects.end())
            to.Object(id, object->second, m_Texts);
        if (const auto list = m_Lists.find(id); list != m_Lists.end()) to.List(id, list->second, m_Texts);
    }
    return to.End();
}

} // namespace Tovin::Detail
