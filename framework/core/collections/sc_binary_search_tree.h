/*
 * Keeps elements in a binary tree where a lower score goes left and an equal or higher one goes
 * right, so a walk from left to right gives them in order. Each node owns its children through
 * unique pointers and knows its parent by a plain one. Insert, Find and Remove pick sides through
 * the same rule in SideFor, so scores that changed meanwhile would lead them astray. Iterator and
 * Accept read the tree through Walk, which holds plain node pointers.
 */
#pragma once

#include <memory>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

#include "framework/core/collections/iterator.h"
#include "framework/core/log/log.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
class IBinarySearchTreeElement {
public:
    virtual ~IBinarySearchTreeElement() = default;
    // Must stay the same while the element is in a tree.
    virtual float SortScore() const = 0;
};

// Keeps elements sorted by their score, equal ones in the order they came. Not balanced. T points to an
// IBinarySearchTreeElement: a Ref or a shared pointer.
template <class T> class SCBinarySearchTree : public Iteratable<T> {
public:
    enum class eNodeType { kLeft, kRight, kRoot };

    class Node {
    public:
        Node* LeftChild() const { return m_LeftChild.get(); }
        Node* RightChild() const { return m_RightChild.get(); }
        Node* Parent() const { return m_Parent; }
        eNodeType NodeType() const {
            if (!m_Parent) return eNodeType::kRoot;
            return m_Parent->LeftChild() == this ? eNodeType::kLeft : eNodeType::kRight;
        }
        const T& Data() const { return m_Data; }
        float SortScore() const { return m_Data->SortScore(); }
        bool IsLeaf() const { return !m_LeftChild && !m_RightChild; }

    private:
        friend class SCBinarySearchTree;
        std::unique_ptr<Node> m_LeftChild, m_RightChild;
        // Owns nothing. It must be set anew whenever a node is hung elsewhere, as NodeType and
        // LinkTo go by it.
        Node* m_Parent = nullptr;
        T m_Data;
    };
    using DataVisitor = Run<const T&>;

    SCBinarySearchTree() = default;
    SCBinarySearchTree(SCBinarySearchTree&&) noexcept = default;
    // Children move into the list before their node ends, so each node is destroyed childless and
    // the call depth stays the same for any tree.
    ~SCBinarySearchTree() override {
        // Sorted elements make one long branch, too deep to end itself node within node.
        std::vector<Link> left;
        if (m_HeadNode) left.push_back(std::move(m_HeadNode));
        while (!left.empty()) {
            const Link node = std::move(left.back());
            left.pop_back();
            if (node->m_LeftChild) left.push_back(std::move(node->m_LeftChild));
            if (node->m_RightChild) left.push_back(std::move(node->m_RightChild));
        }
    }

    // Follows the owning pointers down to an empty one and fills it, so an empty tree needs no
    // case of its own. With 5 as the head, another 5 goes to its right and is thus walked later.
    void Insert(T data) {
        if (!data) throw std::invalid_argument("BinarySearchTree Not Support Insert Null Object");
        Link* link = &m_HeadNode;
        Node* parent = nullptr;
        while (*link) {
            parent = link->get();
            link = &SideFor(*parent, data->SortScore());
        }
        *link = std::make_unique<Node>();
        (*link)->m_Parent = parent;
        (*link)->m_Data = std::move(data);
    }
    // A null among them throws midway, and those before it stay in the tree.
    void Insert(std::span<const T> all) {
        for (const T& data : all) Insert(data);
    }

    Node* HeadNode() const { return m_HeadNode.get(); }
    // The node of that very element, at or below the given one.
    Node* Find(Node* start, const T& data) const {
        // The score only shows the way, while == on T decides. Another element of equal score is
        // passed on its right, where Insert put later ones.
        Node* node = data ? start : nullptr;
        while (node && !(node->m_Data == data)) node = SideFor(*node, data->SortScore()).get();
        return node;
    }
    Node* GetMinNode(Node* head) const {
        while (head && head->LeftChild()) head = head->LeftChild();
        return head;
    }

    // The right branch takes the place of the removed node, and the left one goes below the
    // smallest node of the right. Taking 5 from a tree with 3 on its left and 8 on its right,
    // where 8 has 7 on its left, puts 8 in its place and 3 below 7.
    void Remove(const T& data) {
        if (!data) return;
        Node* const found = Find(HeadNode(), data);
        if (!found) {
            Log::i("Not Find DeleteNode");
            return;
        }
        Link& link = LinkTo(*found);
        // Holds the node until the end of the method, as its children and parent are still read
        // below.
        const Link removed = std::move(link);
        Link left = std::move(removed->m_LeftChild);
        link = std::move(removed->m_RightChild);
        if (link) link->m_Parent = removed->m_Parent;

        // What was smaller than the removed one is smaller than all that took its place.
        Node* const smallest = GetMinNode(link.get());
        if (left) left->m_Parent = smallest ? smallest : removed->m_Parent;
        // Without a right branch there is no smallest node, and the left branch moves straight
        // into the freed place.
        if (smallest) smallest->m_LeftChild = std::move(left);
        else link = std::move(left);
    }

    // From the lowest score to the highest.
    std::unique_ptr<Tovin::Iterator<T>> Iterator() const override {
        return std::make_unique<Walk>(HeadNode());
    }
    void Accept(const DataVisitor& visitor) const {
        for (const auto walk = Iterator(); walk->HasNext();) visitor(walk->Next());
    }

private:
    using Link = std::unique_ptr<Node>;

    class Walk final : public Tovin::Iterator<T> {
    public:
        explicit Walk(const Node* node) : m_Node(node) {}
        bool HasNext() const override { return m_Node || !m_Stack.empty(); }
        T Next() override {
            // Stacks the nodes whose left side is being walked. With 2 above 1 and 3, the first
            // call stacks 2 and 1 and returns 1, the second returns 2 and moves on to 3.
            for (; m_Node; m_Node = m_Node->LeftChild()) m_Stack.push_back(m_Node);
            if (m_Stack.empty()) return T();
            const Node* const node = m_Stack.back();
            m_Stack.pop_back();
            m_Node = node->RightChild();
            return node->Data();
        }

    private:
        const Node* m_Node;
        std::vector<const Node*> m_Stack;
    };

    static Link& SideFor(Node& node, float score) {
        return score < node.SortScore() ? node.m_LeftChild : node.m_RightChild;
    }
    // The pointer that owns the node: the head or one of its parent's two. Assigning to it
    // replaces the whole branch.
    Link& LinkTo(Node& node) {
        if (!node.m_Parent) return m_HeadNode;
        return node.m_Parent->LeftChild() == &node ? node.m_Parent->m_LeftChild : node.m_Parent->m_RightChild;
    }

    Link m_HeadNode;
};

} // namespace Tovin
