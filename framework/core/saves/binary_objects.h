#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

namespace Tovin {

// Reads and writes object files in the published [MS-NRBF] format, as far as tables of plain records need it.
// A record names its fields once and the name under which files know its class:
//
//     struct ABUnit {
//         static constexpr std::string_view kBinaryName = "Tovin.ABUnit";
//         std::string abName;
//         std::vector<std::string> abDepends;
//         template <class V> void Fields(V& v) { v("abName", abName); v("abDepends", abDepends); }
//     };
//
// Fields are texts, whole numbers of 16, 32 or 64 bits, lists of texts and lists of further records. A
// missing text or list reads as an empty one; an empty list of texts is written as missing.
//
// Files come from outside, so reading takes nothing on trust: only the record's own class and those of its
// lists are accepted, with exactly their fields. All else throws BinaryObjectError.
class BinaryObjects {
public:
    template <class T> static T Read(std::string_view bytes);
    template <class T> static std::string Write(const T& object);
};

class BinaryObjectError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// --- how it is done ---

namespace Detail {

// The kinds of field there are, as one class description in a file tells them.
struct BinaryField {
    enum class Kind : uint8_t { Int16, Int32, Int64, Text, Texts, Objects };

    std::string name;
    Kind kind;
    std::string_view element; // the class that a list of records holds

    bool IsNumber() const { return kind <= Kind::Int64; }
};
using BinaryClass = std::vector<BinaryField>;
using BinaryClasses = std::map<std::string_view, BinaryClass>;

// Collects the description of a record's class and of those it holds.
class BinaryDescriber {
public:
    template <class T> static BinaryClasses Describe() {
        BinaryClasses classes;
        Describe<T>(classes);
        return classes;
    }

    void operator()(const char* name, int16_t&) { Add(name, BinaryField::Kind::Int16); }
    void operator()(const char* name, int32_t&) { Add(name, BinaryField::Kind::Int32); }
    void operator()(const char* name, int64_t&) { Add(name, BinaryField::Kind::Int64); }
    void operator()(const char* name, std::string&) { Add(name, BinaryField::Kind::Text); }
    void operator()(const char* name, std::vector<std::string>&) { Add(name, BinaryField::Kind::Texts); }
    template <class T> void operator()(const char* name, std::vector<T>&) {
        Add(name, BinaryField::Kind::Objects, T::kBinaryName);
        Describe<T>(m_Classes);
    }

private:
    explicit BinaryDescriber(BinaryClasses& classes) : m_Classes(classes) {}
    template <class T> static void Describe(BinaryClasses& classes) {
        BinaryDescriber describer(classes);
        T().Fields(describer);
        classes[T::kBinaryName] = std::move(describer.m_Fields);
    }
    void Add(const char* name, BinaryField::Kind kind, std::string_view element = {}) {
        m_Fields.push_back({name, kind, element});
    }
    BinaryClasses& m_Classes;
    BinaryClass m_Fields;
};

// What stands in a file. Texts, lists and objects refer to each other by id; id 0 is "nothing".
class BinaryGraph {
public:
    struct Object {
        std::string_view className;
        std::vector<int64_t> values; // numbers as they are, all else by id
    };
    struct List {
        std::string_view element; // the class of its records; empty for texts
        std::vector<int> ids;
    };

    BinaryGraph() = default;
    // Throws BinaryObjectError unless the bytes are a whole file of just these classes.
    BinaryGraph(std::string_view bytes, const BinaryClasses& classes);
    std::string ToBytes(const BinaryClasses& classes) const;

    int Root() const { return m_Root; }
    // Throw when something else stands there; a missing text or list is an empty one.
    const Object& ObjectAt(int64_t id, std::string_view className);
    const List& ListAt(int64_t id, std::string_view element);
    const std::string& TextAt(int64_t id);

    int NewId() { return ++m_LastId; }
    int AddText(const std::string& text);
    int AddList(List list);
    void AddObject(int id, Object object) { m_Objects[id] = std::move(object); }

private:
    friend class BinaryParser;

    // Keeps a small file from growing without end: runs of nothing are short in the file, and what is shared
    // in it is copied when it is read.
    void Spend(size_t bytes);

    std::unordered_map<int, Object> m_Objects;
    std::unordered_map<int, List> m_Lists;
    std::unordered_map<int, std::string> m_Texts;
    std::unordered_map<std::string, int> m_TextIds;
    int m_Root = 1;
    int m_LastId = 0;
    size_t m_Spent = 0;
};

// Fills a record's fields from the graph, in their order.
class BinaryFieldReader {
public:
    // A missing one reads as a fresh record, which keeps the places of those after it in a list.
    template <class T> static T ReadRecord(BinaryGraph& graph, int id) {
        T record;
        if (id == 0) return record;
        BinaryFieldReader reader(graph, graph.ObjectAt(id, T::kBinaryName));
        record.Fields(reader);
        return record;
    }

    template <std::integral T> void operator()(const char*, T& field) { field = static_cast<T>(Next()); }
    void operator()(const char*, std::string& field) { field = m_Graph.TextAt(Next()); }
    void operator()(const char*, std::vector<std::string>& field) {
        field.clear();
        for (const int id : m_Graph.ListAt(Next(), {}).ids) field.push_back(m_Graph.TextAt(id));
    }
    template <class T> void operator()(const char*, std::vector<T>& field) {
        field.clear();
        for (const int id : m_Graph.ListAt(Next(), T::kBinaryName).ids)
            field.push_back(ReadRecord<T>(m_Graph, id));
    }

private:
    BinaryFieldReader(BinaryGraph& graph, const BinaryGraph::Object& object)
        : m_Graph(graph), m_Object(object) {}
    int64_t Next() { return m_Object.values[m_Next++]; }

    BinaryGraph& m_Graph;
    const BinaryGraph::Object& m_Object;
    size_t m_Next = 0;
};

class BinaryFieldWriter {
public:
    template <class T> static int AddRecord(BinaryGraph& graph, const T& record) {
        const int id = graph.NewId();
        BinaryFieldWriter writer(graph);
        const_cast<T&>(record).Fields(writer);
        graph.AddObject(id, {T::kBinaryName, std::move(writer.m_Values)});
        return id;
    }

    template <std::integral T> void operator()(const char*, T& field) { m_Values.push_back(field); }
    void operator()(const char*, std::string& field) { m_Values.push_back(m_Graph.AddText(field)); }
    void operator()(const char*, std::vector<std::string>& field) {
        BinaryGraph::List list;
        for (const std::string& text : field) list.ids.push_back(m_Graph.AddText(text));
        m_Values.push_back(field.empty() ? 0 : m_Graph.AddList(std::move(list)));
    }
    template <class T> void operator()(const char*, std::vector<T>& field) {
        BinaryGraph::List list{T::kBinaryName, {}};
        for (const T& record : field) list.ids.push_back(AddRecord(m_Graph, record));
        m_Values.push_back(m_Graph.AddList(std::move(list)));
    }

private:
    explicit BinaryFieldWriter(BinaryGraph& graph) : m_Graph(graph) {}

    BinaryGraph& m_Graph;
    std::vector<int64_t> m_Values;
};

} // namespace Detail

template <class T> T BinaryObjects::Read(std::string_view bytes) {
    Detail::BinaryGraph graph(bytes, Detail::BinaryDescriber::Describe<T>());
    return Detail::BinaryFieldReader::ReadRecord<T>(graph, graph.Root());
}

template <class T> std::string BinaryObjects::Write(const T& object) {
    Detail::BinaryGraph graph;
    Detail::BinaryFieldWriter::AddRecord(graph, object);
    return graph.ToBytes(Detail::BinaryDescriber::Describe<T>());
}

} // namespace Tovin
