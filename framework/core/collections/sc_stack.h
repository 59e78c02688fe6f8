#pragma once

#include "framework/core/collections/sc_linked_list.h"

namespace Tovin {

// Not used by the game yet.
// What was pushed last comes first. An empty one gives the default value of T.
template <class T> class SCStack {
public:
    void Push(T data) { m_List.InsertHead(std::move(data)); }
    T Pop() {
        T top = Top();
        m_List.RemoveHead();
        return top;
    }
    T Top() const { return m_List.HeadData(); }
    bool IsEmpty() const { return m_List.IsEmpty(); }

private:
    SCLinkedList<T> m_List;
};

} // namespace Tovin
