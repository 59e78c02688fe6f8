/*
 * The base for tests of panels: it serves templates from a map of JSON files and records the calls
 * that panels get. A test registers an id with a name, fills or changes files, calls Install and
 * opens the id through UIMgr. The prefix turns the name into a resource path, the template brings
 * a TestPanel, and that notes each call in Heard under the panel's name. Heard is static and
 * shared by all tests, so the PanelTest constructor empties it.
 */
#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/base/type_name.h"
#include "engine/scene/scene_object.h"
#include "framework/resources/res_mgr.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

// Panels that write down what they hear, as "Shop.OnOpen". `on` lets a test act inside a call.
struct Heard {
    static inline std::vector<std::string> calls;
    static inline std::map<std::string, std::function<void()>> on;

    static void Note(const std::string& call) {
        calls.push_back(call);
        // The call is recorded before the action runs, so nested calls follow it. The action runs
        // from a copy, because it may change `on` and so destroy the function that is running.
        if (const auto found = on.find(call); found != on.end()) std::function(found->second)();
    }
    // What was heard since the last time, in one line. `only` picks calls that contain it.
    static std::string Take(const std::string& only = "") {
        std::string line;
        for (const std::string& call : calls)
            if (call.find(only) != std::string::npos) line += (line.empty() ? "" : " ") + call;
        // All calls are dropped, also those that `only` left out: after Take("Shop") the calls of
        // Bag are gone as well. An empty `only` matches every call.
        calls.clear();
        return line;
    }
};

class TestPanel : public Tovin::AbstractPanel {
public:
    // What the panel returns for the back key; 0 lets the key go on to the next panel.
    int backKeyAnswer = 0;

protected:
    void OnUIInit() override { Note("OnUIInit"); }
    void OnOpen() override { Note("OnOpen"); }
    void OnPanelOpen(Tovin::Args args) override {
        // The first argument must be a string if there is one. Opened with "first", Shop notes
        // "Shop.OnPanelOpen:first", and an action in `on` needs that whole text as its key.
        Note("OnPanelOpen" + (args.Count() > 0 ? ":" + args.Get<std::string>(0) : ""));
    }
    void OnParamUpdate() override { Note("OnParamUpdate"); }
    void OnClose() override { Note("OnClose"); }
    void OnBecomeVisible() override { Note("OnBecomeVisible"); }
    void OnBecomeHide() override { Note("OnBecomeHide"); }
    void BeforDestroy() override {
        Note("BeforDestroy");
        // The base still has its own work to do here.
        AbstractPanel::BeforDestroy();
    }
    int OnBackKeyDown() override {
        Note("OnBackKeyDown");
        return backKeyAnswer;
    }

private:
    void Note(const std::string& call) { Heard::Note(uiName() + "." + call); }
};

class TestPage : public Tovin::AbstractPage {
protected:
    void OnUIInit() override { Heard::Note("Page.OnUIInit"); }
    void OnOpen() override { Heard::Note("Page.OnOpen"); }
    void OnClose() override { Heard::Note("Page.OnClose"); }
};

// A game with a UI root and panels made from a few lines. Shop, Bag and Map are opened by these ids.
class PanelTest : public FrameworkTest {
protected:
    enum Id { Shop = 1, Bag, Map, Page = 50 };

    PanelTest() {
        Heard::calls.clear();
        Heard::on.clear();
        // {0} stands for the registered name, so "Shop" is looked up as Resources/Shop and found
        // in assets/resources/Shop.json.
        Tovin::PanelData::PREFIX_PATH = Tovin::PageData::PREFIX_PATH = "Resources/{0}";
        Tovin::UIDataTable::SetABMode(false);
    }

    static void Register(int id, const std::string& name, bool isSingleton = true, int cacheCount = 0) {
        Tovin::UIDataTable::AddPanelData(id, nullptr, name, isSingleton, cacheCount);
    }
    // With so many canvases and fields as in a template.
    static std::string PanelJson(int canvases = 1, const std::string& fields = "",
                                 const std::string& more = "") {
        // The count includes the canvas of the panel itself: 3 adds Nested1 and Nested2. `more`
        // goes in front of Body and so has to end with a comma.
        std::string nested;
        for (int i = 1; i < canvases; ++i)
            nested +=
                R"("Nested)" + std::to_string(i) + R"(": {"components": {"Canvas": {}, "Raycaster": {}}},)";
        return R"({"rect": {"anchor": "stretch"}, "components": {"TestPanel": {)" + fields +
               R"(}, "Canvas": {}, "Raycaster": {}}, "children": {)" + nested + more + R"("Body": {}}})";
    }
    static Tovin::Ref<Tovin::AbstractPanel> Find(int id) { return Tovin::UIMgr::S->FindPanel(id); }
    static Tovin::Ref<Tovin::UIRoot> Root() { return Tovin::UIMgr::S->uiRoot(); }
    // Being active isn't enough, as a hidden panel stays active. It must also be on layer 5, the
    // only one that the mask of UICamera lets through (32 is 1 << 5). The panel must be open.
    static bool IsSeen(int id) { return Find(id)->Node().IsActive() && Find(id)->Node().Layer() == 5; }

    std::map<std::string, std::string> files{
        {"assets/resources/Config/ProjectConfig.json", R"({"class": "ProjectPathConfig"})"},
        {"assets/resources/UI/UIRoot.json", R"({
            "components": {"UIRoot": {"m_PanelRoot": "Canvas/PanelRoot", "m_HideRoot": "Canvas/HideRoot",
                                      "m_UICamera": "UICamera", "m_RootCanvas": "Canvas"}},
            "children": {
                "UICamera": {"components": {"Camera": {"m_LayerMask": 32}}},
                "Canvas": {"layer": 5, "rect": {}, "components": {"Canvas": {"m_Camera": "../UICamera"},
                                                      "CanvasScaler": {}, "Raycaster": {}},
                           "children": {"PanelRoot": {"rect": {"anchor": "stretch"}},
                                        "HideRoot": {"rect": {"anchor": "stretch"}}}}}})"},
        {"assets/resources/Shop.json", PanelJson()},
        {"assets/resources/Bag.json", PanelJson()},
        {"assets/resources/Map.json", PanelJson()},
        {"assets/resources/Page.json", R"({"rect": {}, "components": {"TestPage": {}}})"}};
    // From the first access on.
    void Install() { package = std::make_unique<TestPackage>(files); }

private:
    std::unique_ptr<TestPackage> package;
};
