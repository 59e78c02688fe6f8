#pragma once

#include <memory>

#include "match3/board/elements/element_type.h"
#include "match3/board/levels/level_data.h"

namespace Match3Engine {

// What an element is: its record, and what the configuration says of its kind.
class ElementModel {
public:
    // What changes later is written into the record.
    void Init(std::shared_ptr<ElementData> record) { m_Data = std::move(record); }

    ElementType GetElementType() const { return m_Data->elementType; }
    ElementSubType GetElementSubType() const { return m_Data->elementSubType; }
    int GetSubId() const { return m_Data->subId; }
    int GetColor() const { return m_Data->color; }
    int GetLayerCount() const { return m_Data->layerCount; }
    void SetLayerCount(int count) { m_Data->layerCount = count; }
    // Of a normal piece the sub-id follows.
    void SetColor(int color);

    // The element with the highest one is on top of its cell.
    int Priority() const { return m_Priority; }
    void SetPriority(int priority) { m_Priority = priority; }
    bool IsMatchDestroyable() const { return m_IsMatchDestroyable; }
    void SetMatchDestroyable(bool is) { m_IsMatchDestroyable = is; }
    bool IsExplosionDestroyable() const { return m_IsExplosionDestroyable; }
    void SetExplosionDestroyable(bool is) { m_IsExplosionDestroyable = is; }
    // A match, or an umbrella's clear, in a neighbouring cell hits the element.
    bool IsMatchRangeClearEnabled() const { return m_IsMatchRangeClearEnabled; }
    void SetMatchRangeClearEnabled(bool is) { m_IsMatchRangeClearEnabled = is; }
    bool IsUmbrellaRangeClearEnabled() const { return m_IsUmbrellaRangeClearEnabled; }
    void SetUmbrellaRangeClearEnabled(bool is) { m_IsUmbrellaRangeClearEnabled = is; }
    // Placed by the level itself, not made to fill a cell.
    bool IsSetByTheEditor() const { return m_IsSetByTheEditor; }
    void SetByTheEditor(bool is) { m_IsSetByTheEditor = is; }

private:
    std::shared_ptr<ElementData> m_Data;
    int m_Priority = 0;
    bool m_IsMatchDestroyable = false;
    bool m_IsExplosionDestroyable = false;
    bool m_IsMatchRangeClearEnabled = false;
    bool m_IsUmbrellaRangeClearEnabled = false;
    bool m_IsSetByTheEditor = false;
};

} // namespace Match3Engine
