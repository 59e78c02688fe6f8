/*
 * Lights cells of the board for a booster, with a hand on the first cell and words beside it.
 * OnPanelOpen makes the mask material and reads the cell, the booster and perhaps words and a
 * direction; Place then works out holes, hand and words together. OnLateFrame calls Place again
 * when the first cell has moved on the screen, which m_Shown tells. OnClose takes the material
 * away, and that also stops OnLateFrame from placing anything.
 */
#include "guide/panels/my_guide_panel_two_highlight_target.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/widgets/place/speech_place.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/field_board_config.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_utils.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

using Match3Engine::BoostType;
using Match3Engine::Match3EngineMgr;
using Match3Engine::TutorialMaskStruct;
namespace Match3Utils = Match3Engine::Match3Utils;

static const Engine::RegisterComponent<MyGuidePanelTwoHighlightTarget>
    registeredMyGuidePanelTwoHighlightTarget;

using Square = Tovin::Ref<Match3Engine::SquareController>;

// Nothing where there is no such cell, or no board any more.
static Square SquareAt(Tovin::Vector2Int cell) {
    const auto level = Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
    return level ? level->GetSquare(cell.x, cell.y) : nullptr;
}

void MyGuidePanelTwoHighlightTarget::OnPanelOpen(Tovin::Args args) {
    // The picture lets go of the old material before the next line destroys it.
    m_MaskImg->SetMaterial(nullptr);
    m_MaskMaterial = std::make_unique<Engine::Material>(m_MaskShader);
    m_MaskMaterial->SetFloat("_TransitionRange", 0.1f);
    m_MaskImg->SetMaterial(m_MaskMaterial.get());

    m_FirstTargetRect = args.Get<Tovin::Vector2Int>(0);
    m_BoostType = args.Get<BoostType>(1);
    // Hand and words come only with both key and place, so a key alone, as a third argument, shows
    // neither.
    m_HandSpine->Node().SetActive(args.Count() > 3);
    m_HandBgObj->SetActive(args.Count() > 3);
    if (args.Count() > 3) {
        const std::string& key = args.Get<std::string>(2);
        // The text "null" as a key means a hand without a hint.
        m_HintObj->SetActive(key != "null");
        m_TipText->SetText(Tovin::TDLanguageTable::Get(key));
        m_WordsPlace = Tovin::Helper::String2Vector3(args.Get<std::string>(3));
    }
    if (args.Count() == 5) ShowWay(args.Get<Dir>(4));
    Place();
}

void MyGuidePanelTwoHighlightTarget::ShowWay(Dir way) {
    // Indexed by Dir, so the rows must keep the order of that enum; the first one stands for None
    // and is never reached. Rows of the board count downwards: from cell (3, 4), "up" leads to (3,
    // 3) and "right" to (4, 4).
    const struct {
        const char* animation;
        Tovin::Vector2Int step;
    } kWays[] = {{nullptr, {0, 0}}, {"up", {0, -1}}, {"right", {1, 0}}, {"down", {0, 1}}, {"left", {-1, 0}}};
    if (way <= Dir::None || way > Dir::left) return;
    const auto& [animation, step] = kWays[static_cast<int>(way)];
    m_HandSpine->SetAnimation(0, animation, true);
    secondHightSquare = m_FirstTargetRect + step;
}

void MyGuidePanelTwoHighlightTarget::OnLateFrame() {
    const Square square = SquareAt(m_FirstTargetRect);
    // Placing searches room for the words again, so it is done only after a move.
    if (m_MaskMaterial && square && Match3Utils::World2UIPos(square->GetPosition()) != m_Shown) Place();
}

void MyGuidePanelTwoHighlightTarget::Place() {
    const auto config = Match3Engine::ElementConfigMgr::S->GetFieldBoardConfig();
    std::vector<TutorialMaskStruct> holes;
    // A cell without a square gets no hole.
    const auto cut = [&](Tovin::Vector2Int cell) {
        if (const Square square = SquareAt(cell))
            holes.push_back({square->GetPosition(), config->squareWidth, config->squareHeight, false, 0.2f});
    };
    if (m_BoostType == BoostType::FreeMove || m_BoostType == BoostType::ExplodeArea) cut(m_FirstTargetRect);
    // An x of -1 stands for no second cell.
    if (m_BoostType == BoostType::FreeMove && secondHightSquare.x != -1) cut(secondHightSquare);
    if (m_BoostType == BoostType::CrossClear) {
        // The whole row and the whole column through the cell, which crosses both.
        holes = Match3Utils::ChangeRowSquareToTutorialMaskData(m_FirstTargetRect.y);
        const auto column = Match3Utils::ChangeColSquareToTutorialMaskData(m_FirstTargetRect.x);
        holes.insert(holes.end(), column.begin(), column.end());
    }
    // A hole without size, far off the board, stands in so that the list handed on is never empty.
    if (holes.empty()) holes.push_back({{-1e4f, -1e4f, 0}, 0, 0, true}); // all dark
    Match3Utils::SetTutorialRectMaterialData(holes, *m_MaskMaterial);

    std::vector<Engine::Rect> lit;
    for (const TutorialMaskStruct& hole : holes) {
        const Engine::Vec2 size(Match3Utils::WorldLength2UILength(hole.width),
                                Match3Utils::WorldLength2UILength(hole.height));
        // From the centre to the lower corner: a hole of 100 by 100 around (200, 0) starts at
        // (150, -50).
        lit.push_back({Match3Utils::World2UIPos(hole.CenterPos) - size * 0.5f, size});
    }
    const auto placeOf = [](const Square& square) { return Match3Utils::World2UIPos(square->GetPosition()); };
    if (const Square first = SquareAt(m_FirstTargetRect)) {
        m_Shown = placeOf(first);
        m_HandSpine->Node().SetLocalPosition({m_Shown, 0});
        // The hand covers more than its cell, so its area is kept free of words too, here and at
        // the second cell.
        lit.push_back(Tovin::SpeechPlace::Hand(m_Shown));
    }
    if (const Square second = SquareAt(secondHightSquare))
        lit.push_back(Tovin::SpeechPlace::Hand(placeOf(second)));
    // The wanted place is only a wish: the lit areas and the edges of the panel are handed over
    // with it.
    const Engine::Vec2 words = Tovin::SpeechPlace::Find(*m_HintObj->Rect(), Engine::Vec2(m_WordsPlace), lit,
                                                        Node().Rect()->LocalRect());
    m_HandBgObj->SetLocalPosition({words, 0});
}

void MyGuidePanelTwoHighlightTarget::OnClose() {
    // The picture must let go before the material is destroyed.
    m_MaskImg->SetMaterial(nullptr);
    m_MaskMaterial.reset();
}

} // namespace Corvanta::Game
