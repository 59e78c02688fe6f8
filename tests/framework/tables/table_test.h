#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/scene/scene_object.h"
#include "framework/core/actors/abstract_actor.h"
#include "framework/tables/table_module.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

// A sheet's text without its first two rows, which say nothing here: "Id\tValue\n" and the data.
inline std::string Sheet(const std::string& namesAndRows) {
    std::string tabs;
    for (const char c : namesAndRows.substr(0, namesAndRows.find('\n')))
        if (c == '\t') tabs += c;
    return "ID" + tabs + "\n" + tabs + "\n" + namesAndRows;
}

// A game that has just the sheets it is given.
class TableTest : public FrameworkTest {
protected:
    using Sheets = std::map<std::string, std::string>;

    // Each by its key, as Sheet takes it.
    void Ship(const Sheets& sheets) {
        std::map<std::string, std::string> entries;
        for (const auto& [key, rows] : sheets) entries["assets/config/" + key + ".txt"] = Sheet(rows);
        package = std::make_unique<TestPackage>(entries);
    }
    Engine::Ref<Tovin::TableModule> AddModule() {
        actor = Engine::SceneObject::Create("Game")->Add<Tovin::AbstractModuleMgr>();
        return actor->AddCom<Tovin::TableModule>();
    }
    // The start-up's sheets, to the end.
    Engine::Ref<Tovin::TableModule> Load() {
        const auto module = AddModule();
        EXPECT_TRUE(StepUntil([&] { return module->isTableLoadFinish(); }));
        return module;
    }
    std::unique_ptr<TestPackage> package;
    Engine::Ref<Tovin::AbstractModuleMgr> actor;
};
