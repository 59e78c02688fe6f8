#pragma once

#include <string>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/types.h"

namespace Match3Engine {

enum class ElementSubType : int;
class SquareController;

// The templates that boards are made of, with pools of those that come and go. Outlives the levels.
class Match3PoolMgr final : public Tovin::TSingleton<Match3PoolMgr>, public IMatch3Mgr {
public:
    static constexpr const char* SQUARE = "Square";
    static constexpr const char* SQUARE_MASK = "SquareMask";
    static constexpr const char* SQUARE_FLOOR_MASK = "SquareFloorMask";

    // Once, at start-up.
    void LoadObjects();
    void Init() override {}
    void OnUpdate() override {}
    // Takes back the masks that a level was given.
    void Destroy() override;
    void RegisterEvents() {}
    void UnregisterEvents() {}
    void HandleEvent(int /*key*/, Tovin::Args) {}

    // Empty for kinds that have none.
    static const std::string& GetElementPoolName(ElementSubType subType);
    Ref<SceneObject> AllocateElement(ElementSubType subType) const;
    Ref<SceneObject> AllocateSquare() const;
    static const char* GetSquarePoolName() { return SQUARE; }

    // What pieces that come in from outside appear under, so many half cells above the cell's upper edge.
    Ref<SceneObject> SpawnSquareMask(const Ref<SquareController>& square, float scaleMultiples);
    Ref<SceneObject> SpawnSquareFloorMask(const Ref<SquareController>& square);

    // Templates of the board's outline.
    Ref<SceneObject> HalfBorder() const { return m_HalfBorder; }
    Ref<SceneObject> TopLeftBoard() const { return m_TopLeftBoard; }
    Ref<SceneObject> TopLeftOutLineBoard() const { return m_TopLeftOutLineBoard; }

private:
    Ref<SceneObject> m_HalfBorder, m_TopLeftBoard, m_TopLeftOutLineBoard;
    std::vector<Ref<SceneObject>> m_SquareMaskObjList;
    std::vector<Ref<SceneObject>> m_SquareFloorMaskObjList;
};

} // namespace Match3Engine
