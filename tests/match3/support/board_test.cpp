/*
 * Puts a test's own level on the real board, lets it run and reads it back. Play fills in what a
 * short level leaves out and hands it to Load, which stores it as an asset and loads the scene;
 * Begin then starts play. After that Swap and Put change the board, Settle runs it until it rests,
 * and Pieces or ExpectWholeBoard tell what stands there. All of these reach the board through the
 * engine manager, so a level has to be loaded first.
 */
#include "tests/match3/support/board_test.h"

#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "engine/templates/authored_json.h"
#include "framework/core/events/event_system.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_spawner.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_reader.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"

using namespace Match3Engine;

// Each test level takes this number, so what the settings keep by level is shared by all levels of
// one test.
static constexpr int kLevel = 9000;

BoardTest::BoardTest() {
    const auto camera = Engine::SceneObject::Create("Main Camera");
    camera->SetTag("MainCamera");
    camera->Add<Engine::Camera>();
    Match3EngineMgr::LoadConfig();
}

// The second text is the inside of a JSON object, without its braces. What it sets wins over the
// defaults, except for the board, which always comes from the rows.
void BoardTest::Play(const std::vector<std::string>& rows, const std::string& more) {
    nlohmann::ordered_json level = nlohmann::ordered_json::parse("{" + more + "}");
    level["moves"] = level.value("moves", 99);
    level["board"] = rows;
    // Out of reach: a level without a target is won by the first piece that goes.
    if (!level.contains("targets")) level["targets"] = {{"fish", 999}};
    // A reference into level, whose ordered keys lie in a vector: adding or erasing a key there
    // may move it, so it isn't used below that point. A missing legend starts as null and becomes
    // an object with the first sign.
    auto& legend = level["legend"];
    const auto explain = [&](const char* sign, const char* meaning) {
        if (!legend.contains(sign)) legend[sign] = meaning;
    };
    explain("o", "none");
    explain("v", "none entry");
    // A lone entry that is nowhere: else every column would have one.
    if (!level.value("letsPiecesIn", false)) level["entries"] = "marked";
    // A switch for this method alone, taken out before the level is read.
    level.erase("letsPiecesIn");
    Load(level.dump());
    Begin();
}

void BoardTest::Load(const std::string& json) {
    const Engine::JsonDocument document = Engine::ParseAuthoredJson(json);
    Engine::FieldReader reader(document.Root());
    Load(ReadLevel(reader));
}

void BoardTest::Load(std::unique_ptr<LevelData> level) {
    // The level and its number have to be in place before the scene loads, since the scene is
    // given nothing but its name.
    Engine::Assets::Put(Match3Define::LEVEL_DATA + std::to_string(kLevel), std::move(level));
    Engine::Settings::SetInt(Match3Define::CURRENT_LEVEL_KEY, kLevel);
    Engine::Scenes::Load("Match3Engine");
    Step(3);
}

void BoardTest::Begin() {
    Tovin::EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
    // Gives up after 60 frames without a failure, as a level with a tutorial doesn't play yet. A
    // test that needs play has to check for it.
    for (int i = 0; i < 60 && !Match3EngineMgr::S->Match3LevelMgr()->IsLevelPlaying(); ++i) Step();
}

void BoardTest::Leave() {
    Engine::Scenes::Unload("Match3Engine");
    Step(2);
}

bool BoardTest::Settle(double seconds) {
    // Longer than the board looks for new matches.
    constexpr double kStill = 20.5 / 60;
    // Time without a break in which all pieces were idle; one busy piece sets it back to 0. At
    // 1/60 s it takes 21 frames, as 20 / 60 is below 20.5 / 60, and at 0.1 s it takes 4. The odd
    // half frame keeps rounding from deciding.
    double still = 0;
    for (double passed = 0; passed < seconds && still < kStill; passed += m_FrameTime) {
        Step(1, m_FrameTime);
        const auto items = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
        // True for an empty list as well, so a board without pieces settles.
        const bool isStill =
            std::all_of(items.begin(), items.end(), [](const Item& item) { return item->IsIdle(); });
        still = isStill ? still + m_FrameTime : 0;
    }
    return still >= kStill;
}

void BoardTest::ExpectWholeBoard() const {
    for (const Square& square : Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray()) {
        const Item item = square->ItemController();
        if (!item) {
            // An empty cell is wrong only if a piece could enter it and it is fed from straight
            // above; others may stay empty.
            EXPECT_FALSE(square->CanGoInto() && SquareUtil::IsFedStraight(square))
                << square->GetSquareName() << " stays empty";
            continue;
        }
        // One that covers several cells belongs to the first.
        if (!square->GetLinkedSquareList().empty()) continue;
        // The square knows one item controller, so a second piece left in the same cell shows only
        // in its list of elements.
        const auto pieces = std::ranges::count_if(square->ElementList(), [](const Element& element) {
            return element->GetElementType() == ElementType::Item;
        });
        // Depth is dropped, as only the place on the board counts.
        const float away = glm::length(Engine::Vec2(item->GetPosition() - square->GetPosition()));
        EXPECT_TRUE(pieces == 1 && item->GetSquareController() == square && item->IsActive() &&
                    item->IsAtRest() && away < 1e-3f && !item->IsSelectedDontDestroy() &&
                    !item->IsFinding() && item->GetElementView()->Node().LocalScale() == Engine::Vec3(1))
            << square->GetSquareName() << ": " << pieces << " pieces, " << away << " away, "
            << Engine::EnumName(item->GetStateID());
    }
}

void BoardTest::Swap(Cell from, Cell to) {
    // From {2, 2} to {2, 1} this is {0, 1}, passed on as (0, -1, 0): from the target back to the
    // start, with y pointing up.
    const Cell back = from - to; // as a finger's drag is measured; rows go down
    // Needs a piece in the first cell. No frame is run here, so the caller steps or settles.
    ItemAt(from)->StartSwitching(At(to), ItemAt(to),
                                 {static_cast<float>(back.x), static_cast<float>(-back.y), 0});
}

BoardTest::Square BoardTest::At(Cell cell) const {
    return Match3EngineMgr::S->Match3LevelMgr()->GetSquare(cell.x, cell.y);
}

// The cell has to be on the board. Empty when no piece stands there.
BoardTest::Item BoardTest::ItemAt(Cell cell) const { return At(cell)->ItemController(); }

// These signs are for reading only: v is a striped piece here but an empty entry in the rows given
// to Play.
char BoardTest::SignOf(const Item& item) {
    if (!item) return '.';
    switch (item->GetElementSubType()) {
        case ElementSubType::Item_Normal:
            // One digit, so colours have to stay within 0 to 9.
            return static_cast<char>('0' + item->GetColor());
        case ElementSubType::Item_HorizontalStriped:
            return 'h';
        case ElementSubType::Item_VerticalStriped:
            return 'v';
        case ElementSubType::Item_SmallBomb:
            return 'b';
        case ElementSubType::Item_BigBomb:
            return 'B';
        case ElementSubType::Item_Umbrella:
            return 'U';
        case ElementSubType::Item_ExplodeMonkey:
            return 'M';
        case ElementSubType::Item_Fish:
            return 'F';
        case ElementSubType::Item_Drinks:
            return 'D';
        case ElementSubType::Item_MetalBox:
            return 'X';
        case ElementSubType::Item_VendingMachine:
            return 'W';
        case ElementSubType::Item_PenContainer:
            return 'P';
        case ElementSubType::Item_GoldfishBowl:
            return 'G';
        default:
            return '?';
    }
}

std::vector<std::string> BoardTest::Pieces() const {
    const auto& board = *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
    std::vector<std::string> rows(static_cast<size_t>(board.GetMaxRows()));
    for (const Square& square : board.SquareArray()) {
        // Signs are appended, so this relies on the squares of a row coming from left to right. A
        // hole adds a blank to keep later columns in line.
        rows[static_cast<size_t>(square->Row())] +=
            square->IsSquareEnabled() ? SignOf(square->ItemController()) : ' ';
    }
    return rows;
}

BoardTest::Element BoardTest::Put(Cell cell, const std::string& word) {
    const ElementName name = ElementName::Parse(word);
    const Square square = At(cell);
    const Element element = Match3EngineMgr::S->ElementSpawner()->CreateElement(
        ElementData::Make(name.type, name.subType, name.layers, name.subId), square);
    element->SetPosition(square->GetPosition());
    // A piece takes the square's item place, where ItemAt and Pieces look for it. Anything else
    // joins the list of elements and isn't seen by them.
    if (name.type == ElementType::Item) square->SetItemController(element.As<ElementItemController>());
    else square->AddElement(element);
    return element;
}
