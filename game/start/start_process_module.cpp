/*
 * Queues the five start steps and defines what each one does. A step is over once it calls
 * SetIsFinish(true): those with nothing to wait for do so at once, while the table and AB test
 * steps add a module in OnBegin and ask it in OnExecute. The order counts, since the modules of
 * InitModuleNode need the tables that LoadTableNode has read.
 */
#include "game/start/start_process_module.h"

#include "framework/core/config/app_config.h"
#include "framework/core/log/log.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/time/sign_system.h"
#include "framework/resources/res_mgr.h"
#include "framework/tables/table_module.h"
#include "game/game_services.h"
#include "game/start/ab_test_module.h"
#include "game/start/common_res_module.h"
#include "game/start/game_mgr.h"
#include "game/start/input_module.h"
#include "game/start/ui_data_module.h"

namespace Corvanta::Game {

// Node is deduced from *this, so each step logs the name of its own class.
template <class Node> static void LogBegin(const Node&) {
    Tovin::Log::i("ExecuteNode:{0}", Engine::ShortTypeName<Node>());
}

void StartProcessModule::InitExechuteContainer() {
    Append(std::make_unique<InitEnvironmentNode>());
    Append(std::make_unique<LoadTableNode>());
    Append(std::make_unique<InitModuleNode>());
    Append(std::make_unique<LoginNode>());
    Append(std::make_unique<ABTestNode>());
}

void InitEnvironmentNode::OnBegin() {
    LogBegin(*this);
    Tovin::ResMgr::S->InitResMgr();
    if (Tovin::AppConfig::S) Tovin::AppConfig::S->InitAppConfig();
    // The cast keeps the low 32 bits of the ticks, the part that changes fastest, so that runs get
    // different seeds.
    Tovin::RandomHelper::seed = static_cast<int32_t>(Tovin::DateTime::Now().ticks);
    SetIsFinish(true);
}

void LoadTableNode::OnBegin() {
    LogBegin(*this);
    m_TableModule = GameMgr::S->AddCom<Tovin::TableModule>();
}
// Passing false leaves the step open, so it is asked again.
void LoadTableNode::OnExecute() { SetIsFinish(m_TableModule->isTableLoadFinish()); }

void InitModuleNode::OnBegin() {
    LogBegin(*this);
    GameServices::InitAds();
    GameServices::GoOnWithCashRewards();
    GameMgr::S->AddCom<UIDataModule>();
    GameMgr::S->AddCom<InputModule>();
    GameMgr::S->AddCom<CommonResModule>();
    GameServices::AddGuide();
    Tovin::SignSystem::S->InitSignSystem();
    SetIsFinish(true);
}

void LoginNode::OnExecute() {
    LogBegin(*this);
    SetIsFinish(true);
}

void ABTestNode::OnBegin() {
    LogBegin(*this);
    m_ABTestModule = GameMgr::S->AddCom<ABTestModule>();
}
void ABTestNode::OnExecute() { SetIsFinish(m_ABTestModule->isABLoadFinish()); }

} // namespace Corvanta::Game
