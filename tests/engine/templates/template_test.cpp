/*
 * Loads scene objects from JSON templates and checks their nodes, components, references,
 * inheritance and rectangles, as well as the messages for faulty ones. Load packs a map of
 * template texts into a fresh package and asks Assets for one of them. What comes back is a
 * prototype, which some tests examine directly and others pass through Instantiate. Label carries
 * the kinds of reference a template can fill, and the log shows whether loading found faults.
 */
#include "engine/assets/assets.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_package.h"

using namespace Engine;

namespace {

// Refers to an object, to a component, to a list of components and to another template, so one
// type covers the different ways of resolving a reference.
class Label : public Component {
public:
    std::string m_Text = "default";
    // The default shows up again wherever a template doesn't name the field.
    int m_Size = 20;
    Ref<SceneObject> m_Icon;
    Ref<Label> m_Next;
    std::vector<Ref<RectTransform>> m_Frames;
    Ref<Label> m_Prefab;
    template <class V> void Fields(V& v) {
        v("m_Text", m_Text);
        v("m_Size", m_Size);
        v("m_Icon", m_Icon);
        v("m_Next", m_Next);
        v("m_Frames", m_Frames);
        v("m_Prefab", m_Prefab);
    }
};
// Makes the component known under its name, so that templates can mention it.
const RegisterComponent<Label> registeredLabel;

namespace Home {
// Shares its short name with the Door in Garden, so a template that says just "Door" is ambiguous
// and must be reported.
struct Door : Component {
    template <class V> void Fields(V&) {}
};
const RegisterComponent<Door> registeredDoor;
} // namespace Home
namespace Garden {
struct Door : Component {
    template <class V> void Fields(V&) {}
};
const RegisterComponent<Door> registeredDoor;
} // namespace Garden

class TemplateTest : public EngineTest {
protected:
    // By name of the template.
    Ref<SceneObject> Load(const std::map<std::string, std::string>& templates, const std::string& name) {
        std::map<std::string, std::string> entries;
        // A name such as "UI/Panel" becomes the entry assets/resources/UI/Panel.json.
        for (auto& [path, text] : templates) entries["assets/resources/" + path + ".json"] = text;
        package.reset();
        package.emplace(entries);
        return Assets::Load<SceneObject>(name);
    }
    // Belongs to the fixture so that the package is still there after Load returns; a test can
    // then load a second template from it.
    std::optional<TestPackage> package;
};

} // namespace

TEST_F(TemplateTest, BecomeObjectsWithReferencesOfTheirOwn) {
    // References are paths from the node that holds them: "." is the node itself, ".." its parent,
    // and "@" leads to another template. "Label#2" adds a second component of the same type, since
    // a key may stand only once.
    const auto prototype = Load({{"UI/Panel", R"({
        // A comment
        "tag": "panel", "layer": 5,
        "components": {
            "Label": {"m_Text": "first", "m_Next": ".", "m_Icon": "Bar/Icon", "m_Frames": ["Bar", "Bar/Icon"],
                      "m_Prefab": "@UI/Part"},
            "Label#2": {"m_Text": "second", "enabled": false}
        },
        "children": {
            "Bar": {"rect": {}, "children": [
                {"name": "Icon", "components": {"Label": {"m_Next": "../..", "m_Icon": "../Star"}}},
                {"name": "Star", "active": false, "layer": 10, "rotation": 90, "scale": 2, "position": [3, 4, 5]}]},
            "Alpha": {}
        }})"},
                                 {"UI/Part", R"({"components": {"Label": {"m_Text": "part"}}})"}},
                                "UI/Panel");
    // The references must lead to nodes of the new object, not back to those of the prototype.
    const auto panel = Instantiate(prototype);
    // The message is evaluated only when the check fails, so log[0] isn't touched while the log is
    // empty.
    EXPECT_TRUE(log.empty()) << log[0];
    // The name is the last part of the template's path.
    EXPECT_EQ(panel->Name(), "Panel");
    EXPECT_EQ(panel->Tag(), "panel");
    EXPECT_EQ(panel->Child(0)->Name(), "Bar") << "children stand in written order";

    const auto labels = panel->GetAll<Label>();
    ASSERT_EQ(labels.size(), 2u);
    EXPECT_EQ(labels[0]->m_Next, labels[0]);
    EXPECT_EQ(labels[0]->m_Icon, panel->Find("Bar/Icon"));
    // The path names a node, but the list holds RectTransform references, so the matching
    // component of that node is taken.
    EXPECT_EQ(labels[0]->m_Frames[1], panel->Find("Bar/Icon")->Rect());
    EXPECT_EQ(labels[0]->m_Prefab->m_Text, "part");
    EXPECT_EQ(labels[0]->m_Size, 20);
    EXPECT_FALSE(labels[1]->IsEnabled());
    // Two steps up from Icon, past Bar, is the panel. It has two labels, and the first is chosen.
    EXPECT_EQ(panel->Find("Bar/Icon")->Get<Label>()->m_Next, labels[0]);

    const auto star = panel->Find("Bar/Star");
    EXPECT_EQ(panel->Find("Bar/Icon")->Get<Label>()->m_Icon, star);
    EXPECT_FALSE(star->IsActiveSelf());
    EXPECT_FALSE(star->Rect()) << "it names a position instead";
    EXPECT_EQ(star->LocalPosition(), Vec3(3, 4, 5));
    EXPECT_NEAR(star->LocalEuler().z, 90, 1e-3);
    // A single number stands for all three axes.
    EXPECT_EQ(star->LocalScale(), Vec3(2));
    EXPECT_EQ(star->Layer(), 10);
    // Icon names no layer and takes the 5 of the panel, while Star keeps its own 10.
    EXPECT_EQ(panel->Find("Bar/Icon")->Layer(), 5);
}

TEST_F(TemplateTest, InheritAndOverrideFieldByField) {
    // Top builds on Middle and Middle on Base. Children are matched by name, and the second "Star"
    // of Top matches the second one of Base. A key like "Box/Deep" reaches a node further down.
    const std::map<std::string, std::string> templates{
        {"Base", R"({"tag": "base", "components": {"Label": {"m_Text": "base", "m_Size": 1}},
            "children": [{"name": "Star"}, {"name": "Star", "tag": "second"},
                         {"name": "Box", "rect": {"size": [10, 20]}, "children": {"Deep": {"tag": "deep"}}}]})"},
        {"Middle", R"({"base": "Base", "components": {"Label": {"m_Text": "middle"}},
            "children": {"Box/Deep": {"scale": 3}, "Box": {"rect": {"pos": [1, 2]}}}})"},
        {"Top", R"({"base": "Middle", "components": {"Label": {"m_Next": "Badge"}, "Label#2": {}},
            "children": [{"name": "Star"}, {"name": "Star", "scale": 2}, {"name": "New"},
                         {"template": "Base", "name": "Badge", "tag": "badge"}]})"}};
    const auto top = Load(templates, "Top");
    EXPECT_TRUE(log.empty()) << log[0];
    EXPECT_EQ(top->Name(), "Top");
    EXPECT_EQ(top->Tag(), "base");
    EXPECT_EQ(top->Get<Label>()->m_Text, "middle");
    // Middle changes the text alone, so the size still comes from Base.
    EXPECT_EQ(top->Get<Label>()->m_Size, 1);
    EXPECT_EQ(top->GetAll<Label>().size(), 2u);
    // Star twice and Box from Base, then New and Badge added by Top.
    ASSERT_EQ(top->ChildCount(), 5);
    EXPECT_EQ(top->Child(1)->Tag(), "second");
    EXPECT_EQ(top->Child(1)->LocalScale(), Vec3(2));
    EXPECT_EQ(top->Find("Box")->Rect()->Size(), Vec2(10, 20));
    // The size comes from Base and the position from Middle: a rect is merged field by field, not
    // replaced.
    EXPECT_EQ(top->Find("Box")->Rect()->AnchoredPosition(), Vec2(1, 2));
    EXPECT_EQ(top->Find("Box/Deep")->Tag(), "deep");
    EXPECT_EQ(top->Find("Box/Deep")->LocalScale(), Vec3(3));
    EXPECT_EQ(top->Find("Badge")->Tag(), "badge");
    // Badge is itself made from Base, which gives it the Label that this reference needs.
    EXPECT_EQ(top->Get<Label>()->m_Next, top->Find("Badge")->Get<Label>());
    // Deriving other templates must not alter the one they start from.
    EXPECT_EQ(Assets::Load<SceneObject>("Base")->Get<Label>()->m_Text, "base");
}

TEST_F(TemplateTest, PlaceRectanglesAsTheirAuthorsThink) {
    // On a parent of 400 x 200 with its centre at 0, 0.
    const struct {
        // With a named anchor, pos moves the matching edge or corner. For "top" the anchor is at
        // (0, 100), and pos [5, -20] puts the middle of the upper edge at (5, 80). A size of 40 x
        // 10 then begins at (-15, 70). An explicit pivot doesn't shift the result. With a numeric
        // anchor, pos places the centre instead: [0.25, 1] is (-100, 100), so the centre is (-100,
        // 90) and the corner (-120, 85).
        const char* rect;
        // Margins run left, top, right, bottom: [1, 2, 3, 4] leaves 400 - 1 - 3 = 396 by 200 - 2 -
        // 4 = 194, starting at (-199, -96). For "stretch-top" the margin narrows the width to 380,
        // but the upper edge stays at 100.
        Rect expected;
    } cases[] = {
        {R"({})", {{-50, -50}, {100, 100}}},
        {R"({"anchor": "top", "pos": [5, -20], "size": [40, 10]})", {{-15, 70}, {40, 10}}},
        {R"({"anchor": "bottom-left", "pos": [5, 6], "size": [40, 10]})", {{-195, -94}, {40, 10}}},
        {R"({"anchor": "top", "pos": [5, -20], "size": [40, 10], "pivot": [0, 0]})", {{-15, 70}, {40, 10}}},
        {R"({"anchor": [0.25, 1], "pos": [0, -10], "size": [40, 10]})", {{-120, 85}, {40, 10}}},
        {R"({"anchor": "stretch"})", {{-200, -100}, {400, 200}}},
        {R"({"anchor": "stretch", "margin": [1, 2, 3, 4], "pivot": [0, 1]})", {{-199, -96}, {396, 194}}},
        {R"({"anchor": "stretch-top", "margin": 10, "size": [0, 30]})", {{-190, 70}, {380, 30}}},
        {R"({"anchor": [0, 0, 0.5, 1], "margin": 10})", {{-190, -90}, {180, 180}}},
    };
    for (const auto& [rect, expected] : cases) {
        const auto parent =
            Instantiate(Load({{"Panel", R"({"rect": {"size": [400, 200]}, "children": {"Child": {"rect": )" +
                                            std::string(rect) + "}}}"}},
                             "Panel"));
        const auto corners = parent->Find("Child")->Rect()->WorldCorners();
        // Corners 0 and 2 lie diagonally opposite, lower left and upper right, so their difference
        // is the size.
        const Rect found{Vec2(corners[0]), Vec2(corners[2] - corners[0])};
        EXPECT_EQ(found, expected) << rect << ": " << found.min.x << " " << found.min.y << " " << found.size.x
                                   << " " << found.size.y;
        EXPECT_TRUE(log.empty()) << log[0];
    }
}

TEST_F(TemplateTest, NameFileNodeAndFieldOfAFaultAndGoOn) {
    const struct {
        // Each text holds one fault. It is reported for the file in which it is written: a
        // template based on "Bad" gets a message that begins with Bad.json, not T.json.
        const char* text;
        // Read from left to right it narrows down from file to node, component, field and index.
        // In the first case the text ends after 13 characters, hence column 14.
        const char* message;
    } cases[] = {
        {R"({"children": )", "T.json: parse error at line 1, column 14"},
        {R"({"children": {"B": {}, "A": {}, "A": {}}})", "T.json: the key \"A\" stands twice"},
        {R"({"compoments": {}})", "T.json: unknown field 'compoments'"},
        {R"({"base": "None"})", "T.json: there is no template 'None'"},
        {R"({"base": "Loop"})", "Loop.json: 'T' inherits itself in a circle"},
        {R"({"children": {"A": {"components": {"Lable": {}}}}})",
         "T.json: node 'A': unknown component 'Lable'"},
        {R"({"children": {"A": {"components": {"Door": {}}}}})", "T.json: node 'A': 'Door' may be "},
        {R"({"children": {"A": {"components": {"Label": {"m_Szie": 1}}}}})",
         "T.json: node 'A': Label: unknown field 'm_Szie'"},
        {R"({"components": {"Label": {"m_Icon": "A/B"}}})", "T.json: Label: m_Icon: there is no node 'A/B'"},
        {R"({"components": {"Label": {"m_Next": "."}}, "children": {"A": {"components": {"Label": {"m_Frames": [".."]}}}}})",
         "T.json: node 'A': Label: m_Frames: [0]: '..' is no RectTransform"},
        {R"({"components": {"Label": {"m_Prefab": "@None"}}})",
         "T.json: Label: m_Prefab: there is no asset '@None'"},
        {R"({"components": {"Label": {"m_Prefab": "@T"}}})",
         "T.json: Label: m_Prefab: T.json refers to itself"},
        {R"({"children": {"A/B": {}}})", "T.json: there is no node 'A/B' to change"},
        {R"({"rect": {"anchor": "topp"}})", "T.json: rect: anchor: unknown name 'topp'"},
        {R"({"rect": {"size": 5}})", "T.json: rect: size: expected two numbers"},
        {R"({"base": "Bad"})", "Bad.json: node 'X': Label: m_Size: expected a whole number"},
        {R"({"children": [{"name": "A"}, {"name": "A"}], "components": {"Label": {"m_Icon": "A"}}})",
         "T.json: several nodes are called 'A'"},
    };
    for (const auto& [text, message] : cases) {
        log.clear();
        const auto object = Load(
            {{"T", text},
             {"Loop", R"({"base": "T"})"},
             {"Bad", R"({"children": {"X": {"components": {"Label": {"m_Size": "x", "m_Text": "read"}}}}})"}},
            "T");
        // Even a text that can't be parsed gives an object, so callers have something to go on
        // with.
        ASSERT_TRUE(object) << text;
        // A fault must not be repeated when a template is read again on behalf of another.
        EXPECT_EQ(log.size(), 1u) << text;
        EXPECT_TRUE(Logged(message)) << message << "\n" << log[0];
        const auto x = object->Find("X");
        // X exists only where T is based on "Bad". There the faulty m_Size must not keep the
        // m_Text after it from being read.
        EXPECT_TRUE(!x || x->Get<Label>()->m_Text == "read");
    }
}
