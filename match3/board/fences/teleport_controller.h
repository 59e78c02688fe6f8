/*
 * Holds one end of a teleport: its cell, its view, a copy of its data and the cell it is linked
 * to. The Init with three arguments fills all of these, and until then there is no linked cell.
 */
#pragma once

#include "match3/board/i_entity_controller.h"
#include "match3/board/levels/level_data.h"

namespace Match3Engine {

class SquareController;
class TeleportView;

class TeleportModel {
public:
    void Init(const TeleportData& data) { m_Data = data; }
    // Entry and exit are separate flags in the data, so neither may be worked out from the other.
    bool IsEnterPoint() const { return m_Data.isTeleportEnterPoint; }
    bool IsExitPoint() const { return m_Data.isTeleportExitPoint; }

private:
    TeleportData m_Data;
};

// One end of a teleport.
class TeleportController final : public Engine::Object, public IEntityController {
public:
    void Init(const Ref<SquareController>& square, const Ref<TeleportView>& view, const TeleportData& data);
    // Empty, like the other calls below that the interface asks for; it links nothing.
    void Init() override {}
    void Release() override {}
    void Update() override {}
    void Reset() override {}
    void OnDestroy() {}

    bool IsEnterPoint() const { return m_TeleportModel.IsEnterPoint(); }
    bool IsExitPoint() const { return m_TeleportModel.IsExitPoint(); }
    // The cell at the other end; empty where there is none.
    Ref<SquareController> GetLinkedSquare() const { return m_LinkedSquare; }

private:
    Ref<TeleportView> m_TeleportView;
    TeleportModel m_TeleportModel;
    Ref<SquareController> m_SquareController;
    Ref<SquareController> m_LinkedSquare;
};

} // namespace Match3Engine
