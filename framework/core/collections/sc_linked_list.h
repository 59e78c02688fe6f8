#pragma once

#include <memory>
#include <utility>

#include "framework/core/collections/iterator.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
template <class T> class IListVisitor {
public:
    virtual ~IListVisitor() = default;
    virtual void Visit(const T& data) = 0;
};
template <class T> using ListVisitorDelegate = Run<const T&>;

template <class T> class ISCList {
public:
    virtual ~ISCList() = default;
    // Shows the visitor every element, from the head to the tail.
    virtual void Accept(IListVisitor<T>& visitor) const = 0;
    virtual void Accept(const ListVisitorDelegate<T>& visitor) const = 0;
};

template <class T> class ListNode {
public:
    explicit ListNode(T data) : m_Data(std::move(data)) {}
    const T& Data() const { return m_Data; }
    ListNode* Next() const { return m_Next.get(); }

private:
    template <class> friend class SCLinkedList;
    T m_Data;
    std::unique_ptr<ListNode> m_Next;
};

// A singly linked list, for what is put in and taken out at the front.
template <class T> class SCLinkedList : public ISCList<T>, public Iteratable<T> {
public:
    using Node = ListNode<T>;

    SCLinkedList() = default;
    SCLinkedList(SCLinkedList&&) noexcept = default;
    ~SCLinkedList() override {
        // One by one, as a long list would else end itself node within node.
        while (m_HeadNode) RemoveHead();
    }

    void InsertHead(T data) {
        auto node = std::make_unique<Node>(std::move(data));
        node->m_Next = std::move(m_HeadNode);
        m_HeadNode = std::move(node);
    }
    void InsertTail(T data) {
        Link* link = &m_HeadNode;
        while (*link) link = &(*link)->m_Next;
        *link = std::make_unique<Node>(std::move(data));
    }
    void RemoveHead() {
        if (m_HeadNode) Unlink(m_HeadNode);
    }
    // An index below 0 means the head. False where the list is shorter.
    bool RemoveAt(int index) {
        Link* link = &m_HeadNode;
        for (; *link && index > 0; --index) link = &(*link)->m_Next;
        return Unlink(*link);
    }
    // The first equal one.
    bool Remove(const T& data) {
        Link* link = &m_HeadNode;
        while (*link && !((*link)->m_Data == data)) link = &(*link)->m_Next;
        return Unlink(*link);
    }
    // The place of the first equal one, else -1.
    int Query(const T& data) const {
        int index = 0;
        for (const Node* node = HeadNode(); node; node = node->Next(), ++index) {
            if (node->Data() == data) return index;
        }
        return -1;
    }

    bool IsEmpty() const { return !m_HeadNode; }
    Node* HeadNode() const { return m_HeadNode.get(); }
    Node* TailNode() const {
        Node* node = HeadNode();
        while (node && node->Next()) node = node->Next();
        return node;
    }
    // The default value of T where the list is empty.
    T HeadData() const { return DataOf(HeadNode()); }
    T TailData() const { return DataOf(TailNode()); }

    std::unique_ptr<Tovin::Iterator<T>> Iterator() const override {
        return std::make_unique<Walk>(HeadNode());
    }
    void Accept(IListVisitor<T>& visitor) const override {
        for (const auto walk = Iterator(); walk->HasNext();) visitor.Visit(walk->Next());
    }
    void Accept(const ListVisitorDelegate<T>& visitor) const override {
        for (const auto walk = Iterator(); walk->HasNext();) visitor(walk->Next());
    }

private:
    using Link = std::unique_ptr<Node>;

    class Walk final : public Tovin::Iterator<T> {
    public:
        explicit Walk(const Node* node) : m_Node(node) {}
        bool HasNext() const override { return m_Node != nullptr; }
        T Next() override {
            const Node* const node = m_Node;
            if (node) m_Node = node->Next();
            return DataOf(node);
        }

    private:
        const Node* m_Node;
    };

    static T DataOf(const Node* node) { return node ? node->Data() : T(); }
    static bool Unlink(Link& link) {
        if (!link) return false;
        link = std::move(link->m_Next);
        return true;
    }

    Link m_HeadNode;
};

} // namespace Tovin
