/*
 * Turns the JSON text of a level into a LevelData and throws where something in it doesn't fit.
 * ReadLevel first fills a LevelText, which mirrors the file; a Builder then makes the colours,
 * targets and limit, the cells, and last what lies on or between cells. Later steps look up cells,
 * entries and fences made by earlier ones, so their order matters. ElementName::Parse translates
 * the words for pieces and needs the element configurations loaded. A static object registers the
 * reader for LevelData.
 */
#include "match3/board/levels/level_reader.h"

#include <algorithm>
#include <charconv>
#include <set>
#include <sstream>

#include "framework/core/text/formatting.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/play/difficulty_adjust_data.h"
#include "match3/play/targets/target_data.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {

namespace {

using Engine::JsonView;
using Cell = Engine::Vector2Int;

[[noreturn]] void Refuse(const std::string& fault) { throw std::runtime_error(fault); }

// --- what stands in a file ---

// Where new pieces come in: at the top of every column, or only where the legend says so.
enum class EntriesText { top, marked };

// Both ends start off the board, so one that stays unset is refused by At.
struct TeleportText {
    Cell from{-1, -1}, to{-1, -1};
    bool isHidden = false;
    template <class V> void Fields(V& v) {
        v("from", from);
        v("to", to);
        v("hidden", isHidden);
    }
};

struct FencesText {
    std::vector<Cell> below, right;
    template <class V> void Fields(V& v) {
        v("below", below);
        v("right", right);
    }
};

struct FallWayText {
    std::vector<Cell> cells;
    SquareFallWayEnum order = SquareFallWayEnum::Circle;
    std::vector<std::string> pieces;
    template <class V> void Fields(V& v) {
        v("cells", cells);
        v("order", order);
        v("pieces", pieces);
    }
};

struct FlowText {
    std::vector<Cell> cells;
    Vec2 to{0, -1};
    template <class V> void Fields(V& v) {
        v("cells", cells);
        v("to", to);
    }
};

struct LimitText {
    std::string piece;
    int onBoard = 0;
    int inAll = 0;
    template <class V> void Fields(V& v) {
        v("piece", piece);
        v("onBoard", onBoard);
        v("inAll", inAll);
    }
};

// What the file says, before it is checked. The targets stay raw JSON because their member names
// are words for pieces, which AddTargets translates one by one.
struct LevelText {
    int level = 0;
    int moves = 0;
    std::vector<int> colors;
    std::vector<float> odds;
    int colorLimit = 0;
    Engine::JsonDocument targets;
    std::vector<std::string> board, overlay;
    std::map<std::string, std::string> legend;
    EntriesText entries = EntriesText::top;
    std::vector<TeleportText> teleports;
    FencesText fences;
    std::vector<FallWayText> fallWays;
    std::vector<FlowText> flows;
    LimitText limit;
    std::shared_ptr<DifficultyAdjustData> difficulty = std::make_shared<DifficultyAdjustData>();
    std::shared_ptr<TutorialData> tutorial = std::make_shared<TutorialData>();

    template <class V> void Fields(V& v) {
        v("level", level);
        v("moves", moves);
        v("colors", colors);
        v("odds", odds);
        v("colorLimit", colorLimit);
        v("targets", targets);
        v("board", board);
        v("overlay", overlay);
        v("legend", legend);
        v("entries", entries);
        v("teleports", teleports);
        v("fences", fences);
        v("fallWays", fallWays);
        v("flows", flows);
        v("limit", limit);
        v("difficulty", difficulty);
        v("tutorial", tutorial);
    }
};

// --- words ---

// Plain pieces by their colour. All other kinds have their word in their configuration.
struct ColorWord {
    const char* name;
    int subId;
};
constexpr ColorWord kColorWords[]{{"red", 1},    {"yellow", 2}, {"green", 3},
                                  {"purple", 4}, {"blue", 5},   {"any", kRandomSubId}};

// The hundreds of a kind tell its layer.
ElementType LayerOf(ElementSubType subType) {
    using enum ElementType;
    // A kind of 203 gives 203 / 100 = 2, so Ground. The table has six entries and the index isn't
    // checked, so a kind must lie from 0 to 599.
    return std::array{None, Item, Ground, BaseBoard, Parasitism, Mask}[static_cast<size_t>(subType) / 100];
}

// Cuts the mark and its number out of the word and returns the number; without the mark the word
// stays whole. "red#2:3" with ':' gives 3 and leaves "red#2", and a second call with '#' gives 2
// and leaves "red". Parsing stops at the first sign that is no digit, so "red:3#2" comes out the
// same.
int NumberAfter(std::string& word, char mark, int otherwise) {
    const size_t at = word.find(mark);
    if (at == std::string::npos) return otherwise;
    size_t end = at + 1;
    int number = 0;
    const auto parsed = std::from_chars(word.data() + end, word.data() + word.size(), number);
    if (parsed.ec != std::errc()) Refuse("'" + word + "' has no number after '" + mark + "'");
    end = static_cast<size_t>(parsed.ptr - word.data());
    word.erase(at, end - at);
    return number;
}

// --- from text to records ---

class Builder {
public:
    // The text is held by reference and must live until Build is done.
    explicit Builder(const LevelText& text) : m_Text(text), m_Level(std::make_unique<LevelData>()) {}

    // Works once, as the level is moved out at the end. AddCells must come before AddPlaces: it
    // sets the size and makes the cells that teleports, fences and lists are put on. A refusal on
    // the way drops the unfinished level with the builder.
    std::unique_ptr<LevelData> Build() {
        m_Level->level = m_Text.level;
        m_Level->maxMoveCount = m_Text.moves;
        m_Level->difficultyAdjustData = m_Text.difficulty;
        AddColors();
        AddTargets();
        AddLimit();
        AddCells();
        AddPlaces();
        Board().TutorialData = m_Text.tutorial;
        return std::move(m_Level);
    }

private:
    FieldBoardData& Board() { return *m_Level->fieldDBData; }

    SquareData& At(Cell cell, const char* what) {
        if (!Board().IsOnBoard({cell.x, cell.y})) {
            Refuse(Tovin::Format("{0}: column {1}, row {2} is off the board", what, cell.x, cell.y));
        }
        return *Board().GetSquareData(cell.x, cell.y);
    }

    void AddColors() {
        const auto& colors = m_Text.colors;
        if (!m_Text.odds.empty() && m_Text.odds.size() != colors.size())
            Refuse("odds: one for each of the colors");
        for (size_t i = 0; i < colors.size(); ++i) {
            if (colors[i] < 1 || colors[i] > 5) Refuse("colors: they go from 1 to 5");
            const float even = 1.0f / static_cast<float>(colors.size());
            m_Level->AddElementColorData(
                {ElementSubType::Item_Normal, colors[i], m_Text.odds.empty() ? even : m_Text.odds[i]});
        }
        // Fills in colours 1 to 4 where the file names none. It must run before the count is
        // taken, which is then 4 and not 0.
        m_Level->InitElementColorData();
        const int count = static_cast<int>(m_Level->elementColorDataList.size());
        m_Level->colorLimit = m_Text.colorLimit > 0 ? m_Text.colorLimit : count;
    }

    void AddTargets() {
        m_Text.targets.Root().ForEachMember([&](const std::string& word, JsonView count) {
            // The range is checked before the cast below, which would otherwise turn a large count
            // into some other int.
            if (count.Integer() < 1 || !std::in_range<int>(count.Integer()))
                Refuse("targets: '" + word + "' needs a count");
            const ElementName name = ElementName::Parse(word);
            TargetItemData target(name.subType, static_cast<int>(count.Integer()), name.subId);
            target.ChangeType(TargetType::CollectElementWithGivenCount);
            m_Level->AddTarget(target);
        });
    }

    // What is to come in at entries. Anything else would never get into its cell.
    static ElementName ParseFallingPiece(const std::string& word) {
        const ElementName name = ElementName::Parse(word);
        const auto* const config = ElementConfigMgr::S->GetElementItemConfig(name.subType);
        // An item without a configuration passes, as it takes a configuration to say that a piece
        // doesn't fall.
        if (name.type != ElementType::Item || (config && !config->isFallable))
            Refuse("'" + word + "' is no piece that falls");
        return name;
    }

    void AddLimit() {
        if (m_Text.limit.piece.empty()) return;
        const ElementName name = ParseFallingPiece(m_Text.limit.piece);
        m_Level->elementCountLimitData = {name.subType, name.subId, m_Text.limit.onBoard, m_Text.limit.inAll};
    }

    void AddCells() {
        const auto& rows = m_Text.board;
        if (rows.empty() || rows[0].empty()) Refuse("board: there is none");
        Board().InitSize(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
        // InitSize made the top row entries and gave each cell ground. Both must go: blank cells
        // would otherwise be no holes, and AddElementData would refuse the chessboard's ground, as
        // the cell already has one of that kind and sub-id.
        for (const auto& square : Board().squareDataArray) {
            square->isEnterPoint = false;
            square->RemoveAllElement();
        }
        AddGrid(rows, "board", true);
        if (!m_Text.overlay.empty()) AddGrid(m_Text.overlay, "overlay", false);
        if (m_Text.entries == EntriesText::top) LetPiecesInFromAbove();
        CheckLargePieces();
        CheckEntries();
    }

    void AddGrid(const std::vector<std::string>& rows, const std::string& name, bool isBoard) {
        if (rows.size() != static_cast<size_t>(Board().maxRow))
            Refuse(name + ": it has another number of rows");
        for (size_t row = 0; row < rows.size(); ++row) {
            if (rows[row].size() != static_cast<size_t>(Board().maxCol)) {
                Refuse(Tovin::Format("{0}: row {1} is {2} cells long, not {3}", name, row, rows[row].size(),
                                     Board().maxCol));
            }
            for (size_t col = 0; col < rows[row].size(); ++col) {
                const char sign = rows[row][col];
                // On the board a space leaves a hole, as no ground is added. In the overlay both a
                // space and a dot leave the cell as the board made it.
                if (sign == ' ' || (sign == '.' && !isBoard)) continue;
                SquareData& square = *Board().GetSquareData(static_cast<int>(col), static_cast<int>(row));
                // The floor is a chessboard.
                if (isBoard)
                    Add(square, ElementSubType::Ground_Normal, 1 + static_cast<int>(row + col) % 2, 1);
                Stack(square, sign);
            }
        }
    }

    void Stack(SquareData& square, char sign) {
        if (sign == '.') return;
        // The legend is asked first, so it may give a digit another meaning. A digit from 1 to 5
        // that it leaves out is a plain piece: '3' - '0' is colour 3.
        const auto meaning = m_Text.legend.find(std::string(1, sign));
        if (meaning == m_Text.legend.end()) {
            if (sign < '1' || sign > '5') Refuse(std::string("legend: it doesn't explain '") + sign + "'");
            return Add(square, ElementSubType::Item_Normal, 1, sign - '0');
        }
        std::istringstream words(meaning->second);
        for (std::string word; words >> word;) {
            if (word == "entry") {
                square.isEnterPoint = true;
            } else if (word == "exit") {
                square.isNuddleExitPoint = true;
            } else if (word != "any") { // the board itself fills what is left open
                const ElementName name = ElementName::Parse(word);
                Add(square, name.subType, name.layers, name.subId);
            }
        }
    }

    static void Add(SquareData& square, ElementSubType subType, int layers, int subId) {
        square.AddElementData(ElementData::Make(LayerOf(subType), subType, layers, subId));
    }

    void LetPiecesInFromAbove() {
        for (int col = 0; col < Board().maxCol; ++col) {
            // Holes at the top are skipped: where rows 0 and 1 have no ground, row 2 becomes the
            // entry. A column of holes gets none.
            for (int row = 0; row < Board().maxRow; ++row) {
                if (!Board().GetSquareData(col, row)->HasGround()) continue;
                Board().GetSquareData(col, row)->isEnterPoint = true;
                break;
            }
        }
    }

    void CheckLargePieces() {
        std::set<const SquareData*> covered;
        for (const auto& square : Board().squareDataArray) {
            // What is drawn under a large piece isn't made.
            if (covered.contains(square.get())) continue;
            for (const auto& element : square->elementDataList) {
                const auto* const config = ElementConfigMgr::S->GetElementItemConfig(element->elementSubType);
                if (!config) continue;
                // Cells come row by row from the top, so a piece's upper left cell is met before
                // the others it covers. With a size of 2 x 3, i = 3 is one column right and one
                // row down, as 3 % 2 = 1 and 3 / 2 = 1.
                for (int i = 0; i < config->size.x * config->size.y; ++i) {
                    const Cell cell(square->col + i % config->size.x, square->row + i / config->size.x);
                    // The insert tells whether the cell was still free. A 2 x 2 piece at (2,0)
                    // covers (2,1), so another at (1,1) is refused. Even a 1 x 1 piece takes its
                    // cell, so two elements with an item configuration can't share one.
                    if (!covered.insert(&At(cell, "A large piece")).second)
                        Refuse("board: large pieces lie over each other");
                }
            }
        }
    }

    // Outside an empty cell that nothing can get into, the next piece would wait for ever.
    void CheckEntries() {
        const auto isEmpty = [](const auto& element) {
            return element->elementSubType == ElementSubType::Item_EmptyElement;
        };
        const auto shutsCell = [](const auto& element) {
            const auto* const config =
                ElementConfigMgr::S->GetElementParasitismConfig(element->elementSubType);
            return config && config->isSquareGoInForbidden;
        };
        for (const auto& square : Board().squareDataArray) {
            const auto& elements = square->elementDataList;
            // Both must hold in the same cell. A shut entry passes when it isn't marked as empty,
            // since the board fills it at the start.
            if (square->isEnterPoint && std::ranges::any_of(elements, isEmpty) &&
                std::ranges::any_of(elements, shutsCell)) {
                Refuse(
                    Tovin::Format("board: nothing can come in at column {0}, row {1}, which is empty and "
                                  "shut",
                                  square->col, square->row));
            }
        }
    }

    void AddPlaces() {
        for (const TeleportText& teleport : m_Text.teleports) {
            SquareData &from = At(teleport.from, "teleports"), &to = At(teleport.to, "teleports");
            if (&from == &to) Refuse("teleports: one leads to where it begins");
            // A cell may be the end of one and the beginning of another only towards the same cell.
            if (from.HaveLinkedTeleport() || to.HaveLinkedTeleport())
                Refuse("teleports: a cell is in two of them");
            from.SetTeleport(true, false, to.position);
            to.SetTeleport(false, true, from.position);
            from.SetShowTeleportEffectValue(!teleport.isHidden);
            to.SetShowTeleportEffectValue(!teleport.isHidden);
        }
        // Rows count downwards, so {0, 1} leads to the cell below. A wall under the last row is
        // refused, since its second cell is off the board.
        for (const Cell cell : m_Text.fences.below) AddFence(cell, {0, 1});
        for (const Cell cell : m_Text.fences.right) AddFence(cell, {1, 0});
        // In a loop of its own after the fences, because the way on may lead through a teleport
        // listed later or end at a wall.
        for (const TeleportText& teleport : m_Text.teleports) CheckWayOn(teleport);
        for (const FlowText& flow : m_Text.flows) {
            for (const Cell cell : flow.cells) At(cell, "flows").SetDirection(flow.to.x, flow.to.y);
        }
        for (const FallWayText& fallWay : m_Text.fallWays) AddFallWay(fallWay);
    }

    // What comes out must not fall back to where it went in, or it would go round for ever.
    void CheckWayOn(const TeleportText& teleport) {
        // With the exit at (0,1), the entrance at (0,5) and open ground between, the fifth cell
        // looked at is the entrance and the level is refused. A way that visits no cell twice is
        // at most as long as the board has cells, so after that many steps the entrance can't come
        // any more.
        const SquareData* const entrance = &At(teleport.from, "teleports");
        const SquareData* square = &At(teleport.to, "teleports");
        // Others may lead around in a circle without this one; they are checked in their turn.
        for (size_t steps = Board().squareDataArray.size(); square && steps > 0; --steps) {
            if (square == entrance) {
                Refuse(Tovin::Format(
                    "teleports: pieces that go in at column {0}, row {1} come back there for ever",
                    teleport.from.x, teleport.from.y));
            }
            square = NextOf(*square);
        }
    }

    // Gives the cell a piece goes to next, or null where its way ends. An entrance leads to its
    // exit and not to the cell below. From other cells the way ends at the board's edge, a fence,
    // a hole or a teleport's exit, which takes pieces only from its link.
    const SquareData* NextOf(const SquareData& square) {
        if (square.IsTeleportEnterPoint()) {
            const auto exit = square.GetLinkedTeleportCoord();
            return Board().GetSquareData(exit.x, exit.y).get();
        }
        const Tovin::Vector2Int below{square.col, square.row + 1};
        if (!Board().IsOnBoard(below) || Board().fenceData.GetFence(square.position, below)) return nullptr;
        const SquareData& next = *Board().GetSquareData(below.x, below.y);
        return next.HasGround() && !next.IsTeleportExitPoint() ? &next : nullptr;
    }

    void AddFence(Cell cell, Cell towards) {
        Board().fenceData.AddFence(At(cell, "fences").position, At(cell + towards, "fences").position);
    }

    void AddFallWay(const FallWayText& text) {
        SquareFallWayData data;
        data.squareFallWayEnum = text.order;
        if (text.pieces.empty()) Refuse("fallWays: the list of pieces is empty");
        for (const std::string& choice : text.pieces) {
            FallWayData entry;
            entry.showName = choice;
            std::istringstream words(choice);
            // The words between bars are choices within one entry: "red|blue" becomes a single
            // entry with the sub-ids 1 and 5.
            for (std::string word; std::getline(words, word, '|');) {
                const ElementName name = ParseFallingPiece(word);
                if (!entry.subIdList.empty() && name.subType != entry.subType)
                    Refuse("fallWays: '" + choice + "' mixes kinds of pieces");
                entry.subType = name.subType;
                entry.layerCount = name.layers;
                entry.subIdList.push_back(name.subId);
            }
            data.AddFallWay(entry);
        }
        for (const Cell cell : text.cells) {
            SquareData& square = At(cell, "fallWays");
            if (!square.isEnterPoint) Refuse("fallWays: pieces only come in at entries");
            // Each cell gets its own copy; a cell named in two lists keeps the later one.
            square.squareFallWayData = data;
        }
    }

    const LevelText& m_Text;
    std::unique_ptr<LevelData> m_Level;
};

class LevelDataClass final : public Engine::ConfigAssetClass {
public:
    std::unique_ptr<Engine::ConfigAsset> Read(Engine::FieldReader& reader) const override {
        return ReadLevel(reader);
    }
};

struct RegisterLevelData {
    RegisterLevelData() { Engine::ClassRegistry<Engine::ConfigAssetClass>::Add<LevelData, LevelDataClass>(); }
};
// Its constructor runs when the program starts, which puts LevelDataClass into the registry
// without a call from elsewhere.
const RegisterLevelData registeredLevelData;

} // namespace

// Takes the numbers off first and then looks up the bare name, among the colours and after them in
// the configurations, so a colour wins over a kind with the same word.
ElementName ElementName::Parse(const std::string& text) {
    std::string word = text;
    // Without '#' the sub-id is 0, which below stands for the name's own: "blue" gives 5, "any"
    // gives -1 and other kinds give 1. Writing "#0" is therefore the same as leaving it out.
    const int layers = NumberAfter(word, ':', 1), subId = NumberAfter(word, '#', 0);
    if (layers < 1) Refuse("'" + text + "' has no layers");
    for (const ColorWord& color : kColorWords) {
        if (word == color.name)
            return {ElementType::Item, ElementSubType::Item_Normal, subId ? subId : color.subId, layers};
    }
    for (const ElementItemConfigBase* const kind : ElementConfigMgr::S->GetElementConfigs()) {
        // The empty word, as left by "#2", is ruled out first, or it would match a kind whose own
        // word is empty.
        if (!word.empty() && word == kind->levelWord)
            return {LayerOf(kind->elementSubType), kind->elementSubType, subId ? subId : 1, layers};
    }
    Refuse("'" + word + "' is no kind of element");
}

std::unique_ptr<LevelData> ReadLevel(Engine::FieldReader& reader) {
    // Kinds tell their own words, and a level may be looked at before the first one is played.
    if (ElementConfigMgr::S->GetElementConfigs().empty()) ElementConfigMgr::S->LoadAllConfigs();
    LevelText text;
    text.Fields(reader);
    return Builder(text).Build();
}

} // namespace Match3Engine
