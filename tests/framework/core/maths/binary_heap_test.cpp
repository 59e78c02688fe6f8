#include "framework/core/maths/binary_heap.h"

#include <gtest/gtest.h>

#include <deque>
#include <random>

using namespace Tovin;

namespace {

struct Element : IBinaryHeapElement {
    explicit Element(float s) : score(s) {}
    double sortScore() const override { return score; }
    void SetHeapIndex(int i) override { index = i; }
    float score;
    int index = 0;
};
using Heap = BinaryHeap<Element>;

std::vector<float> Drain(Heap& heap) {
    std::vector<float> scores;
    while (Element* element = heap.Pop()) scores.push_back(element->score);
    return scores;
}

} // namespace

TEST(BinaryHeap, GivesElementsInOrderThroughAllChanges) {
    std::mt19937 random(7);
    std::deque<Element> elements;
    std::vector<Element*> some;
    for (int i = 0; i < 60; ++i) some.push_back(&elements.emplace_back(static_cast<float>(random() % 40)));

    for (const auto mode : {eBinaryHeapBuildMode::kN, eBinaryHeapBuildMode::kNLog}) {
        Heap heap(10, eBinaryHeapSortMode::kMax);
        heap.Insert(some, mode);
        heap.Sort(eBinaryHeapSortMode::kMin);
        for (int i = 1; i <= 60; ++i) ASSERT_EQ(heap.GetElement(i)->index, i);

        std::vector<float> wanted;
        for (size_t i = 0; i < some.size(); ++i) {
            if (i % 5 == 0) {
                heap.RemoveAt(some[i]->index);
                continue;
            }
            if (i % 5 == 1) {
                some[i]->score = static_cast<float>(random() % 40);
                heap.RebuildAtIndex(some[i]->index);
            }
            wanted.push_back(some[i]->score);
        }
        std::sort(wanted.begin(), wanted.end());
        EXPECT_EQ(Drain(heap), wanted);
    }
}

TEST(BinaryHeap, GrowsAndRefusesWhatIsNotThere) {
    Heap heap(10, eBinaryHeapSortMode::kMin);
    std::deque<Element> elements;
    std::vector<int> capacities{heap.Capacity()};
    for (int i = 0; i < 26; ++i) {
        heap.Insert(&elements.emplace_back(static_cast<float>(i)));
        if (heap.Capacity() != capacities.back()) capacities.push_back(heap.Capacity());
    }
    EXPECT_EQ(capacities, (std::vector{10, 16, 26, 42}));
    heap.RemoveAt(0);
    heap.RemoveAt(27);
    EXPECT_FALSE(heap.GetElement(27));
    EXPECT_EQ(Drain(heap).size(), 26u);
    EXPECT_FALSE(heap.Pop());
    EXPECT_THROW(heap.Insert(nullptr), std::invalid_argument);
}
