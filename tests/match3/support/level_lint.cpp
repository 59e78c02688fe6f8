/*
 * Checks a level's data without playing it and collects each fault as a sentence for people to
 * read. FaultsOf builds a Lint for one level, and its Find looks at the level as a whole, then at
 * each square, then at each target. The checks return nothing but hand their text to Add, so
 * m_Faults lists the faults in that order. CheckCell rests on ColorAt, CheckTarget on SupplyOf.
 */
#include "tests/match3/support/level_lint.h"

#include <algorithm>

#include "framework/core/text/formatting.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/play/targets/target_data.h"

using namespace Match3Engine;
using Tovin::Format;

namespace {

// Good for one Find: the list isn't cleared, so a second call would return the first faults again
// along with the new ones. It holds the level and board by reference, so the level has to outlive
// it.
class Lint {
public:
    // Follows fieldDBData at once, and Find does the same with targetData, so both have to be set
    // however faulty the level is.
    explicit Lint(LevelData& level) : m_Level(level), m_Board(*level.fieldDBData) {}

    std::vector<std::string> Find() {
        // 9 columns and 11 rows still fit.
        if (m_Board.maxCol > 9 || m_Board.maxRow > 11) Add("the board doesn't fit the screen");
        if (m_Level.GetElementColorDataList().size() < 3)
            Add("with fewer than 3 colours it never comes to rest");
        if (m_Level.maxMoveCount < 1) Add("it has no moves");
        if (m_Level.targetData->targetItemList.empty()) Add("it has no target");
        for (const auto& square : m_Board.squareDataArray) CheckCell(*square);
        for (const TargetItemData& target : m_Level.targetData->targetItemList) CheckTarget(target);
        return m_Faults;
    }

private:
    void Add(std::string fault) { m_Faults.push_back(std::move(fault)); }
    static std::string Place(const SquareData& square) {
        return Format("column {0}, row {1}: ", square.col, square.row);
    }

    // Of a drawn plain piece; 0 for all else.
    int ColorAt(int col, int row) const {
        // A place off the board counts as colourless, so CheckCell may look two cells past the
        // last column or row.
        if (!m_Board.IsOnBoard({col, row})) return 0;
        for (const auto& element : m_Board.GetSquareData(col, row)->elementDataList) {
            // The first plain piece decides, and a negative colour is taken for none.
            if (element->elementSubType == ElementSubType::Item_Normal) return std::max(element->color, 0);
        }
        return 0;
    }
    bool IsCell(int col, int row) const {
        return m_Board.IsOnBoard({col, row}) && m_Board.GetSquareData(col, row)->HasGround();
    }

    // Looks only right and down, so a run is found from its left or top end. Four alike in columns
    // 2 to 5 are reported twice, at 2 and at 3.
    void CheckCell(const SquareData& square) {
        const int col = square.col, row = square.row, color = ColorAt(col, row);
        const auto same = [&](int right, int down) { return ColorAt(col + right, row + down) == color; };
        // Without the test of color, three cells that hold no plain piece would match as 0 == 0.
        if (color && ((same(1, 0) && same(2, 0)) || (same(0, 1) && same(0, 2))))
            Add(Place(square) + "a ready match");
        if (color && same(1, 0) && same(0, 1) && same(1, 1)) Add(Place(square) + "a ready square");

        // Rows count downwards, so row - 1 is the cell above; ground there is what gets reported.
        const bool comesFromAbove = square.isEnterPoint || square.IsTeleportExitPoint();
        if (comesFromAbove && IsCell(col, row - 1))
            Add(Place(square) + "pieces come in through the cell above");

        for (const auto& element : square.elementDataList) {
            const ElementSubType kind = element->elementSubType;
            if (kind == ElementSubType::Item_EmptyElement) continue;
            const auto& configs = *ElementConfigMgr::S;
            if (!configs.GetElementSpriteConfig()->GetElementSprite(kind, element->subId, 1)) {
                Add(Place(square) + "nothing shows a " + Engine::EnumName(kind) + " #" +
                    std::to_string(element->subId));
            }
            // Exactly the maximum is still allowed, and ground isn't measured at all.
            if (element->elementType != ElementType::Ground &&
                element->layerCount > configs.GetMaxLayer(element->elementType, kind)) {
                Add(Place(square) + "too many layers of " + Engine::EnumName(kind));
            }
        }
    }

    void CheckTarget(const TargetItemData& target) {
        const ElementSubType kind = target.elementSubType;
        const std::string name =
            "target " + Engine::EnumName(kind) + " #" + std::to_string(target.subId) + ": ";
        // Checked apart from the count below, so a target of drinks can get two faults: no exit,
        // and too few drinks.
        if (kind == ElementSubType::Item_Drinks &&
            std::none_of(m_Board.squareDataArray.begin(), m_Board.squareDataArray.end(),
                         [](const auto& square) { return square->isNuddleExitPoint; })) {
            Add(name + "there is no exit");
        }
        const int supply = SupplyOf(target);
        if (supply < target.targetCount)
            Add(name + Format("{0} wanted, {1} there", target.targetCount, supply));
    }

    // What falls in without end, or a plain piece with an entry for its colour, counts as endless.
    // The rest is added up from the limited supply and from what lies on the board.
    int SupplyOf(const TargetItemData& target) {
        // An ordinary number, so that CheckTarget can compare it like any other supply.
        constexpr int kEndless = 1'000'000;
        const ElementSubType kind = target.elementSubType;
        if (m_Board.IsHaveLimitElementInFallWayData(kind, target.subId)) return kEndless;
        if (kind == ElementSubType::Item_Normal) {
            return m_Level.GetElementColorDataByType(kind, target.subId) ? kEndless : 0;
        }
        const ElementCountLimitData& limit = m_Level.elementCountLimitData;
        int supply = limit.subType == kind ? limit.TotalLimitCount : 0;
        for (const auto& square : m_Board.squareDataArray) {
            for (const auto& element : square->elementDataList) {
                const ElementSubType stands = element->elementSubType;
                // These give up what they hold piece by piece, the machine at every third hit.
                const bool isHolder = stands == ElementSubType::Item_GoldfishBowl ||
                                      stands == ElementSubType::Item_PenContainer;
                // A holder with 5 layers counts as 5, another element as 1 however many layers it
                // has.
                if (stands == kind && element->subId == target.subId)
                    supply += isHolder ? element->layerCount : 1;
                if (stands == ElementSubType::Item_VendingMachine && kind == ElementSubType::Item_Drinks) {
                    // Whole division: 7 layers give 2 drinks, 2 layers none.
                    supply += element->layerCount / 3;
                }
            }
        }
        return supply;
    }

    LevelData& m_Level;
    const FieldBoardData& m_Board;
    std::vector<std::string> m_Faults;
};

} // namespace

std::vector<std::string> FaultsOf(LevelData& level) { return Lint(level).Find(); }
