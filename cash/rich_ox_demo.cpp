#include "cash/rich_ox_demo.h"

#include "cash/private_texts.h"
#include "cash/rich_ox_mgr.h"
#include "cash/rich_ox_save_data.h"
#include "engine/assets/assets.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/text/helper_text.h"

namespace Corvanta::Game {

using Tovin::kMasked;
using Tovin::Log;
using Tovin::RichOXMgr;
using Tovin::RichOXSaveDataHandler;

static const Engine::RegisterComponent<RichOXDemo> registeredRichOXDemo;

namespace {

std::string TextOf(bool isTrue) { return isTrue ? "True" : "False"; }
template <class T> std::string TextOf(const T&) { return std::string(Engine::ShortTypeName<T>()); }

// Logs what a successful answer brought.
auto Logging(const char* name) {
    return [name](const auto& answer) {
        if (answer.success) Log::i(name + TextOf(answer.result));
    };
}

} // namespace

void RichOXDemo::PlaceForDevelopers() {
    if (!Engine::Input::AllowsAllKeys() || !RichOXMgr::IsEnabled()) return;
    if (const auto canvas = Engine::Assets::Load<Engine::SceneObject>("UI/RichOXDemo"))
        Engine::Instantiate(canvas)->KeepAcrossScenes();
}

void RichOXDemo::OnWake() {
    Show(false);
    demoBtn->onClick.Add(Engine::Bind<&RichOXDemo::Toggle>(this));

    const auto task = [this] { return taskIDInputField->GetText(); };
    const auto amountIn = [](const auto& field) {
        return double{Tovin::Helper::String2Float(field->GetText())};
    };
    size_t next = 0;
    const auto on = [&](auto call) { m_Buttons[next++]->onClick.Add(std::move(call)); };

    on([] {
        RichOXMgr::S->GetUserInfoWithoutFission([](const auto& answer) {
            if (answer.success) Log::i("ox_user_info:" + kMasked);
        });
    });
    on([] {
        RichOXMgr::S->FetchAppNormalStrategy(Tovin::SDKConfig::S->richOXConfig.strategyId,
                                             Logging("ox_fetch_normal_strategy:"));
    });
    on([=, this] {
        RichOXMgr::S->DoVariableMission(task(), amountIn(phoneInputField),
                                        Logging("ox_do_variable_mission:"));
    });
    on([=] { RichOXMgr::S->DoMission(task(), Logging("ox_do_mission:")); });
    on([] { RichOXMgr::S->QueryAssetInfo(Logging("ox_query_asset:")); });
    on([=] { RichOXMgr::S->ExtremeWithdraw(task(), Logging("ox_extremeWithdraw:")); });
    on([=, this] {
        RichOXMgr::S->Withdraw(task(), realNameInputField->GetText(), cardInputField->GetText(),
                               phoneInputField->GetText(), Logging("ox_withdraw:"));
    });
    on([=, this] {
        RichOXMgr::S->VariableTransform(task(), amountIn(realNameInputField),
                                        Logging("ox_variable_transform:"));
    });
    on([=] { RichOXMgr::S->Transform(task(), Logging("ox_transform:")); });
    on([=] { RichOXMgr::S->QueryMissionRecord(task(), Logging("ox_mission_record:")); });
    on([] { RichOXMgr::S->GetSectInfo(); });
    on([] { RichOXMgr::S->GetSectSettings(); });
    on([] { RichOXMgr::S->QueryAllMissionRecord(Logging("ox_all_mission_record:")); });
    on([] {
        RichOXMgr::S->GetInstallParams([](const auto& answer) {
            Log::i(TextOf(answer.success));
            for (const auto& [key, value] : answer.result)
                Log::i("ox_mob_param:" + key + "/" + Tovin::MaskedValue(key, value));
        });
    });
    on([] {
        const auto* const account = RichOXSaveDataHandler::data();
        RichOXMgr::S->GenShareUrl("test", {{"uid", account ? account->userId : ""}}, [](const auto& answer) {
            Log::i("ox_gen_url:" + (answer.success ? kMasked : ""));
        });
    });
    on([] {
        RichOXMgr::S->QueryPiggyBankList([](const auto& answer) {
            Log::i("ox_piggy_query:" + TextOf(answer.success));
            for (const auto& bank : answer.result)
                Log::i("ox_piggy_query:{0} {1} {2}", bank.piggyBankId, bank.prizeAmount, bank.updateTimeMS);
        });
    });
    on([] {
        constexpr int kPiggyBank = 1030;
        RichOXMgr::S->PiggyBankWithdraw(
            kPiggyBank, [](const auto& answer) { Log::i("ox_piggy_withdraw:" + TextOf(answer.success)); });
    });
}

void RichOXDemo::Toggle() { Show(!m_Open); }

void RichOXDemo::Show(bool isOpen) {
    m_Open = isOpen;
    demoGroup->SetAlpha(isOpen ? 1 : 0);
    demoGroup->SetInteractable(isOpen);
    demoGroup->SetBlocksRaycasts(isOpen);
}

} // namespace Corvanta::Game
