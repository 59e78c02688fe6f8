/*
 * Feeds command lists as text to GuideCommands::Load and compares what comes out of it with short
 * strings. Kept and Spelled write the parameters they receive back as text, so that splitting,
 * references to the common list and created objects can be seen in one line. The fixture registers
 * both under their names before each test. The later tests open a real panel and look up its
 * nodes, first directly and then through finder objects made from such a list.
 */
#include "engine/scene/scene_object.h"
#include "framework/guide/guide_names.h"
#include "framework/guide/ui_node_finder.h"
#include "tests/framework/guide/guide_test.h"

using namespace Tovin;

namespace {

// "Kept:a" remembers all it is given, as a finder that finds nothing.
class Kept final : public IUINodeFinder {
public:
    void SetParam(const GuideParams& params) override { text = Spell(params); }
    Ref<SceneObject> FindNode(bool) override { return {}; }
    std::string text;

    // Texts as they are, objects in brackets, empty slots as "-".
    static std::string Spell(const GuideParams& params) {
        // A Kept object is tried first, then text, and whatever is neither becomes "-". Slots
        // holding the text "a", a Kept made from "b,c" and nothing give "a,[b,c],-".
        std::string all;
        for (int i = 0; i < params.Count(); ++i) {
            const auto object = std::dynamic_pointer_cast<Kept>(params.Finder(i));
            const bool isText = std::holds_alternative<std::string>(params[i]);
            all += (i ? "," : "") + (object ? "[" + object->text + "]" : isText ? params.Text(i) : "-");
        }
        return all;
    }
};

class Spelled final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override {
        finder = params.Finder(0);
        // The text is stored before the throw, so the "throw b" case can tell that the command
        // stays in the list although its parameters failed.
        text = Kept::Spell(params);
        if (text == "throw") throw std::runtime_error("No such thing");
    }
    // Stays "none" when SetParam isn't called, which tells "Spelled" without a colon from
    // "Spelled:", whose text is empty.
    std::string text = "none";
    std::shared_ptr<IUINodeFinder> finder;
};

class GuideListsTest : public GuideTest {
protected:
    GuideListsTest() {
        GuideMgr::S->RegisterRuntimeParam<Kept>();
        GuideMgr::S->RegisterGuideCommand<Spelled>();
    }
    static std::string Load(const std::string& list, const std::optional<std::string>& common) {
        std::string all;
        // The cast to a reference throws if the list made any other class, so a wrong class fails
        // the test instead of passing unnoticed.
        for (const auto& command : GuideCommands::Load(list, common, {"guide_step", 7, "Command"}).made)
            all += (all.empty() ? "" : " ") + dynamic_cast<Spelled&>(*command).text;
        return all;
    }
};

TEST_F(GuideListsTest, ReadsCells) {
    struct Case {
        std::string list;
        std::optional<std::string> common;
        std::string made;
    };
    // "#n" stands for slot n of the common list, counted from 0. With "a;;Kept:b,c", "#0,#1,#2"
    // gives "a", an empty text and the object. An empty common list still has one empty slot 0,
    // while with nullopt "#0" stays plain text. An object within the common list reaches just the
    // slots before its own: in "a;Kept:#0,#1,#2;b" it gets "a" and two empty slots. A bad
    // reference or an unknown class leaves "-" in its slot, but an unknown command is left out.
    const Case cases[] = {
        {"", "a", ""},
        {";Spelled:a;;Spelled;Spelled:", "", "a none "},
        {"Spelled:a,,b:c", "", "a,,b"},
        {"Spelled:#0,#1,#2", "a;;Kept:b,c", "a,,[b,c]"},
        {"Spelled:#0,x", "", ",x"},
        {"Spelled:#0,x", std::nullopt, "#0,x"},
        {"Spelled:#1", "a;Kept:#0,#1,#2;b", "[a,-,-]"},
        {"Spelled:#0,x,#1,#-1,#,#1x", "a", "a,x,-,-,-,-"},
        {"Spelled:#0;Nobody;Spelled:b", "Nobody:1", "- b"},
        {"Spelled:throw;Spelled:b", "", "throw b"},
    };
    for (const Case& c : cases) EXPECT_EQ(Load(c.list, c.common), c.made) << c.list;
    // The place in brackets is what Load was given: table, row and column.
    EXPECT_TRUE(Logged("Invalid Param For Process:#0,x,#1,#-1,#,#1x (guide_step 7, Command)"));
    EXPECT_TRUE(Logged("Create RuntimeParam Failed:Nobody"));
    // An exception from SetParam is caught and logged, and the commands behind it are still made.
    EXPECT_TRUE(Logged("parameters of Spelled:throw (guide_step 7, Command)"));
}

TEST_F(GuideListsTest, SharesObjectsWithinOneListOnly) {
    const auto load = [] {
        return GuideCommands::Load("Spelled:#0;Spelled:#0", "Kept:a", {"guide_step", 7, "Command"}).made;
    };
    const auto finder = [](const auto& command) { return dynamic_cast<Spelled&>(*command).finder; };
    // Both lists are kept alive together, so the finders can't have different addresses or equal
    // ones by reuse of memory.
    const auto one = load(), other = load();
    EXPECT_EQ(finder(one[0]), finder(one[1]));
    EXPECT_NE(finder(one[0]), finder(other[0]));
}

TEST_F(GuideListsTest, KeepsTheFirstClassOfAName) {
    // The fixture has already taken the name "Spelled". Had the second creator replaced it, Load
    // would make a Do and its cast would throw.
    GuideCommandFactory::S->RegisterCreator("Spelled", [] { return std::make_unique<Do>(); });
    EXPECT_TRUE(Logged("Already Add Creator for :Spelled"));
    EXPECT_EQ(Load("Spelled:a", ""), "a");
}

// --- nodes ---

class Shelf final : public Component {
public:
    Ref<SceneObject> FindItem(const std::string& name) const { return Node().Find(name); }
    Ref<SceneObject> First() { return Node().Child(0); }
    int Count() { return 3; }
    Ref<SceneObject> Broken() { throw std::runtime_error("Shelf fell down"); }
    template <class V> void Fields(V&) {}
};

TEST_F(GuideListsTest, FindsNodesOfOpenPanels) {
    // Hat is active itself below an inactive Row, while Hidden is inactive itself. The first is
    // found and the second isn't.
    files["assets/resources/Shop.json"] = PanelJson(
        1, "", R"("Row": {"active": false, "children": {"Hat": {}}}, "Hidden": {"active": false},)");
    Install();
    Register(Shop, "Shop");
    const auto find = [](const std::string& panel, const std::string& path) {
        const auto node = UINodeFinder::FindTransformInPanel(panel, path);
        // Both an absent node and a refused one become "", so the checks can compare names without
        // touching an empty reference.
        return node ? node->Name() : "";
    };
    EXPECT_EQ(find("Shop", ""), "");
    UIMgr::S->OpenPanel(Shop);
    EXPECT_EQ(find("Shop", "Body"), "") << "it is only about to open";
    // OpenPanel alone doesn't make the panel's nodes available; a frame has to pass first.
    Step();
    EXPECT_EQ(find("Shop", ""), Find(Shop)->Node().Name());
    EXPECT_EQ(find("Shop", "Row/Hat"), "Hat") << "nodes above it don't matter";
    for (const char* path : {"Hidden", "Nowhere", "Row/Nowhere"}) EXPECT_EQ(find("Shop", path), "") << path;
    EXPECT_EQ(find("Bag", ""), "");
}

TEST_F(GuideListsTest, AsksOnlyAllowedMethodsForNodes) {
    Install();
    Register(Shop, "Shop");
    UIMgr::S->OpenPanel(Shop);
    Step();
    // The calls are made on a component of the node that the first finder returns, so the Shelf
    // has to sit on the panel's own node.
    Find(Shop)->Node().Add<Shelf>();
    GuideNames::S->AllowMethod<&Shelf::FindItem>("FindItem");
    GuideNames::S->AllowMethod<&Shelf::First>("First");
    GuideNames::S->AllowMethod<&Shelf::Count>("Count");
    GuideNames::S->AllowMethod<&Shelf::Broken>("Broken");
    const std::string shelf = Engine::TypeName<Shelf>();
    const auto find = [&](const std::string& call) {
        // Slot 0 of the common list finds the panel, and slot 1 takes it as its first parameter,
        // followed by type, method and arguments. The command receives slot 1, and the method runs
        // when FindNode is called, not while the list is loaded.
        const auto list = GuideCommands::Load("Spelled:#1", "UINodeFinder:Shop;MonoFuncCall:#0," + call,
                                              {"guide_step", 7, "Command"});
        const auto node = dynamic_cast<Spelled&>(*list.made[0]).finder->FindNode(false);
        return node ? node->Name() : "";
    };
    EXPECT_EQ(find(shelf + ",FindItem,Body"), "Body");
    EXPECT_EQ(find(shelf + ",First"), "Body");
    EXPECT_EQ(find(shelf + ",Count"), "") << "it tells no node";
    // Each row fails at another point: the number of arguments, the call itself, a method that
    // wasn't allowed, and a type that wasn't made known. All end as "no node" with a line in the
    // log, and no exception gets out.
    const std::pair<std::string, std::string> wrong[] = {
        {shelf + ",First,1", "Another number of parameters"},
        {shelf + ",Broken", "Shelf fell down"},
        {shelf + ",SetEnabled", "Not Find Method Info:SetEnabled"},
        {"Tovin.UIMgr,OpenPanel", "Not Find Type Class:Tovin.UIMgr"},
    };
    for (const auto& [call, told] : wrong) {
        EXPECT_EQ(find(call), "") << call;
        EXPECT_TRUE(Logged(told)) << call;
    }
}

} // namespace
