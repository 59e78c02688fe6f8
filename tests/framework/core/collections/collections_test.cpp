/*
 * Checks a linked list, a stack and a binary search tree, above all what they do when empty or
 * when something is taken out. List and tree are turned into strings by Seen() and Names(), so
 * that a single comparison covers both content and order. The tree sorts by SortScore() alone, and
 * the names of the elements tell equal scores apart.
 */
#include <gtest/gtest.h>

#include "framework/core/collections/sc_binary_search_tree.h"
#include "framework/core/collections/sc_linked_list.h"
#include "framework/core/collections/sc_stack.h"

using namespace Tovin;

namespace {

template <class Collection> std::string Seen(const Collection& collection) {
    std::string seen;
    for (const auto walk = collection.Iterator(); walk->HasNext();) seen += std::to_string(walk->Next());
    return seen;
}

TEST(SCLinkedList, TakesOutWhatIsThere) {
    SCLinkedList<int> list;
    // The right side of || runs only if the left one is false, so a false result covers both
    // calls.
    EXPECT_FALSE(list.RemoveAt(0) || list.Remove(1));
    EXPECT_EQ(list.TailData(), 0);
    for (const int number : {2, 3}) list.InsertTail(number);
    list.InsertHead(1);
    EXPECT_EQ(Seen(list), "123");
    EXPECT_EQ(list.Query(3), 2);
    EXPECT_EQ(list.Query(4), -1);

    EXPECT_FALSE(list.RemoveAt(5) || list.Remove(4));
    EXPECT_TRUE(list.Remove(2));
    EXPECT_EQ(Seen(list), "13");
    // A negative index takes an element out too: two were left, and the list is empty after the
    // next call.
    EXPECT_TRUE(list.RemoveAt(-1));
    EXPECT_TRUE(list.RemoveAt(0));
    EXPECT_TRUE(list.IsEmpty());
}

TEST(SCStack, GivesTheLastFirst) {
    SCStack<int> stack;
    EXPECT_EQ(stack.Pop(), 0);
    for (int i = 1; i <= 100'000; ++i) stack.Push(i); // too many to end one within the other
    EXPECT_EQ(stack.Pop(), 100'000);
    EXPECT_EQ(stack.Top(), 99'999);
}

struct Element final : IBinarySearchTreeElement {
    explicit Element(float s, char n = ' ') : score(s), name(n) {}
    float SortScore() const override { return score; }
    float score;
    char name;
};
using Tree = SCBinarySearchTree<std::shared_ptr<Element>>;

std::string Names(const Tree& tree) {
    std::string names;
    tree.Accept([&](const std::shared_ptr<Element>& element) { names += element->name; });
    return names;
}

TEST(SCBinarySearchTree, StaysSortedWhateverIsRemoved) {
    Tree tree;
    EXPECT_THROW(tree.Insert(std::shared_ptr<Element>()), std::invalid_argument);
    std::vector<std::shared_ptr<Element>> all;
    for (const auto& [score, name] : std::initializer_list<std::pair<float, char>>{
             {5, 'c'}, {3, 'b'}, {8, 'f'}, {5, 'd'}, {7, 'e'}, {1, 'a'}}) {
        all.push_back(std::make_shared<Element>(score, name));
    }
    tree.Insert(all);
    // c and d both score 5 and keep the order in which they were inserted.
    EXPECT_EQ(Names(tree), "abcdef");
    // Nothing may go here, since elements are matched by identity; the loop below still starts
    // from all six names.
    tree.Remove(std::make_shared<Element>(5)); // equal in score only

    std::string left = "abcdef";
    // Takes out c, f, b, a, e and d in turn, leaving "abdef", "abde", "ade", "de", "d" and "". The
    // last round therefore also searches an empty tree.
    for (const size_t index : {0, 2, 1, 5, 4, 3}) { // the root first
        tree.Remove(all[index]);
        std::erase(left, all[index]->name);
        EXPECT_EQ(Names(tree), left);
        for (const auto& element : all) {
            EXPECT_EQ(tree.Find(tree.HeadNode(), element) != nullptr,
                      left.find(element->name) != std::string::npos);
        }
    }
}

TEST(SCBinarySearchTree, HangsTheLeftBranchBelowTheSmallestOfTheRight) {
    Tree tree;
    const auto root = std::make_shared<Element>(5);
    for (const auto& element :
         {root, std::make_shared<Element>(3), std::make_shared<Element>(8), std::make_shared<Element>(7)}) {
        tree.Insert(element);
    }
    tree.Remove(root);
    // Without 5 its right child 8 moves up to the root. The left branch, 3, goes below 7, the
    // smallest score on the right, which keeps the tree sorted.
    ASSERT_EQ(tree.HeadNode()->SortScore(), 8);
    EXPECT_EQ(tree.HeadNode()->NodeType(), Tree::eNodeType::kRoot);
    const Tree::Node* const seven = tree.HeadNode()->LeftChild();
    ASSERT_TRUE(seven && seven->LeftChild());
    EXPECT_EQ(seven->LeftChild()->SortScore(), 3);
    // The link upwards has to be set along with the one downwards.
    EXPECT_EQ(seven->LeftChild()->Parent(), seven);
}

} // namespace
