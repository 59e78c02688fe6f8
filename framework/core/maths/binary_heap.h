#pragma once

#include <algorithm>
#include <cmath>
#include <span>
#include <stdexcept>
#include <vector>

namespace Tovin {

enum class eBinaryHeapSortMode { kMin, kMax };         // which score comes out first
enum class eBinaryHeapBuildMode { kNLog = 1, kN = 2 }; // insert one by one, or append all and sort once

class IBinaryHeapElement {
public:
    virtual ~IBinaryHeapElement() = default;
    virtual double sortScore() const = 0;
    // Told by the heap whenever it places the element.
    virtual void SetHeapIndex(int index) = 0;
};

// Keeps elements that others own in order of their score, with the first one at hand. Slots count from 1.
template <class T> class BinaryHeap {
public:
    BinaryHeap(int minSize, eBinaryHeapSortMode mode)
        : m_Array(static_cast<size_t>(minSize)), m_SortMode(mode) {}
    BinaryHeap(std::span<T* const> data, eBinaryHeapSortMode mode)
        : m_Array(data.size() + 1), m_SortMode(mode) {
        Insert(data, eBinaryHeapBuildMode::kN);
    }

    bool HasValue() const { return m_LastChildIndex > 0; }
    T* Top() const { return GetElement(1); }
    // Nothing beyond the last slot in use.
    T* GetElement(int index) const { return index >= 1 && index <= m_LastChildIndex ? At(index) : nullptr; }
    // Slots in memory, the unused one in front included.
    int Capacity() const { return static_cast<int>(m_Array.size()); }

    void Insert(T* element) {
        Check(element);
        if (m_LastChildIndex + 1 >= Capacity()) ResizeArray(-1);
        At(++m_LastChildIndex) = element;
        ProcolateUp(m_LastChildIndex);
    }
    void Insert(std::span<T* const> data, eBinaryHeapBuildMode mode) {
        const int needed = m_LastChildIndex + static_cast<int>(data.size()) + 1;
        if (needed >= Capacity()) ResizeArray(needed);
        if (mode == eBinaryHeapBuildMode::kNLog) {
            for (T* const element : data) Insert(element);
            return;
        }
        for (T* const element : data) Check(element);
        for (T* const element : data) Place(++m_LastChildIndex, element);
        SortAsCurrentMode();
    }

    T* Pop() {
        T* const top = Top();
        RemoveAt(1);
        return top;
    }
    // Nothing where no element stands.
    void RemoveAt(int index) {
        if (!GetElement(index)) return;
        T* const last = At(m_LastChildIndex--);
        if (index > m_LastChildIndex) return;
        Place(index, last);
        RebuildAtIndex(index);
    }
    void Clear() {
        m_Array.assign(10, nullptr);
        m_LastChildIndex = 0;
    }

    void Sort(eBinaryHeapSortMode mode) {
        if (mode == m_SortMode) return;
        m_SortMode = mode;
        SortAsCurrentMode();
    }
    // Puts an element whose score changed in its place.
    void RebuildAtIndex(int index) {
        if (!GetElement(index)) return;
        if (index > 1 && ComesBefore(At(index), At(index / 2))) ProcolateUp(index);
        else ProcolateDown(index);
    }

private:
    T*& At(int index) { return m_Array[static_cast<size_t>(index)]; }
    T* At(int index) const { return m_Array[static_cast<size_t>(index)]; }
    void Place(int index, T* element) {
        At(index) = element;
        element->SetHeapIndex(index);
    }
    bool ComesBefore(const T* a, const T* b) const {
        return m_SortMode == eBinaryHeapSortMode::kMin ? a->sortScore() < b->sortScore()
                                                       : a->sortScore() > b->sortScore();
    }
    static void Check(const T* element) {
        if (!element) throw std::invalid_argument("BinaryHeap Not Support Insert Null Object");
    }

    void ProcolateUp(int index) {
        T* const element = At(index);
        for (; index > 1 && ComesBefore(element, At(index / 2)); index /= 2) Place(index, At(index / 2));
        Place(index, element);
    }
    // An element doesn't move below an equal one, and of two equal children the left one rises.
    void ProcolateDown(int index) {
        T* const element = At(index);
        for (int child = 2 * index; child <= m_LastChildIndex; child = 2 * index) {
            if (child < m_LastChildIndex && ComesBefore(At(child + 1), At(child))) ++child;
            if (!ComesBefore(At(child), element)) break;
            Place(index, At(child));
            index = child;
        }
        Place(index, element);
    }
    void SortAsCurrentMode() {
        for (int index = m_LastChildIndex / 2; index >= 1; --index) ProcolateDown(index);
    }

    // Less than 0 for the usual growth.
    void ResizeArray(int newSize) {
        constexpr int kMostSlots = 1 << 30;
        if (newSize < 0) {
            const float grown = std::nearbyint(static_cast<float>(Capacity()) * m_GrowthFactor);
            newSize = std::max(Capacity() + 4, static_cast<int>(std::min<float>(grown, kMostSlots)));
        }
        if (newSize > kMostSlots) {
            throw std::length_error(
                "Binary Heap Size really large (2^18). A heap size this large is probably the cause of "
                "pathfinding running in an infinite loop.");
        }
        m_Array.resize(static_cast<size_t>(newSize));
    }

    std::vector<T*> m_Array;
    float m_GrowthFactor = 1.6f;
    int m_LastChildIndex = 0;
    eBinaryHeapSortMode m_SortMode;
};

} // namespace Tovin
