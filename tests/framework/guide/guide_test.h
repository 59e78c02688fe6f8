/*
 * Gives guide tests a trigger and a command they can steer by hand, and a fixture that runs guides
 * from rows of text. Start registers Flag and Do, so rows can name them; the test then raises
 * flags and ends commands by name, and both classes note what they hear in Heard. Their static
 * sets and maps hold plain pointers to objects owned elsewhere, so each object takes itself out
 * when it is destroyed. Kill drops everything but the saved settings, and a test calls Start again
 * after it.
 */
#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/saves/data_record.h"
#include "framework/guide/guide_mgr.h"
#include "tests/framework/tables/table_test.h"
#include "tests/framework/ui/panel_test.h"

// "Flag:a" is ready while the test says so.
class Flag final : public Tovin::ITrigger {
public:
    ~Flag() override { s_Started.erase(this); }
    bool isReady() const override { return s_Up.contains(m_Name); }
    void SetParam(const Tovin::GuideParams& params) override { m_Name = params.Text(0); }
    // Doesn't call the listener, even if the flag is already up. Whoever starts the trigger has to
    // ask isReady.
    void Start(Tovin::TriggerListener listener) override {
        m_Listener = std::move(listener);
        s_Started.insert(this);
    }
    void Stop() override {
        s_Started.erase(this);
        Heard::Note("stop " + m_Name);
    }

    static void Set(const std::string& name, bool isUp) {
        // s_Up changes before any listener runs, so isReady already agrees with what the listener
        // is told.
        if (isUp) s_Up.insert(name);
        else s_Up.erase(name);
        // A listener may start, stop or destroy flags, so the loop runs over a copy. Each pointer
        // is looked up in the live set before it is used, as its Flag may be gone by then. Flags
        // started meanwhile aren't called.
        const std::set<Flag*> all = s_Started;
        for (Flag* flag : all)
            if (s_Started.contains(flag) && flag->m_Name == name) flag->m_Listener(isUp, flag);
    }
    // Kill leaves this alone: a flag that is up stays up over a restart unless the test clears it.
    static inline std::set<std::string> s_Up;
    static inline std::set<Flag*> s_Started;

private:
    std::string m_Name;
    Tovin::TriggerListener m_Listener;
};

// "Do:a" runs until the test ends it. What it hears is noted as "+a", "-a" and, when it is suspended, "~a".
// "Do:a,now" ends its step at once.
class Do final : public Tovin::AbstractGuideCommand {
public:
    ~Do() override {
        const auto running = s_Running.find(m_Name);
        // A newer command of the same name may have taken the entry, and it must not be lost when
        // the older one goes.
        if (running != s_Running.end() && running->second == this) s_Running.erase(running);
    }
    void SetParam(const Tovin::GuideParams& params) override {
        m_Name = params.Text(0);
        m_EndsAtOnce = params.Text(1) == "now";
    }
    void OnStart() override {
        // Entered and noted before FinishStep, which can lead straight to OnFinish. "Do:b,now"
        // thus gives "+b -b", and no entry is left behind.
        s_Running[m_Name] = this;
        Heard::Note("+" + m_Name);
        if (m_EndsAtOnce) FinishStep();
    }
    void OnFinish(bool forceClean) override {
        s_Running.erase(m_Name);
        Heard::Note((forceClean ? "~" : "-") + m_Name);
    }
    void Watch(const Tovin::Ref<Tovin::SceneObject>& target) { WatchTarget(target); }

    // Throws if no command of that name runs, so a test can't end something that hasn't started.
    // The name may be a key of s_Running itself, as it isn't used after the lookup.
    static void End(const std::string& name) { s_Running.at(name)->FinishStep(); }
    static inline std::map<std::string, Do*> s_Running;

private:
    std::string m_Name;
    bool m_EndsAtOnce = false;
};

// The guides of two made-up sheets, for a new player.
class GuideTest : public PanelTest {
protected:
    GuideTest() {
        // Static members outlive a test, so each one begins by clearing them.
        Flag::s_Up.clear();
        Flag::s_Started.clear();
        Do::s_Running.clear();
        Engine::Settings::DeleteAll();
        Forget();
    }

    static void Guides(const std::string& rows) {
        Tovin::TDGuideTable::Parse(Sheet("Id\tTrigger\tCommonParam\tRequireGuideId\tJumpTrigger\n" + rows));
    }
    static void Steps(const std::string& rows) {
        Tovin::TDGuideStepTable::Parse(
            Sheet("Id\tGuideID\tTrigger\tCommand\tCommonParam\tRequireStepId\tKeyFrame\n" + rows));
    }
    static void Start() {
        // Registered on every Start, because Kill resets the singletons and the names with them.
        Tovin::GuideMgr::S->RegisterGuideTrigger<Flag>();
        Tovin::GuideMgr::S->RegisterGuideCommand<Do>();
        Tovin::GuideMgr::S->StartGuideTrack();
    }
    static void Kill() {
        // The objects go first, then the pointers to them, and the new record comes before the
        // next run begins. Settings aren't deleted, so saved progress survives.
        Engine::FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        Flag::s_Started.clear();
        Do::s_Running.clear();
        Forget();
        Engine::Application::BeginRun();
    }
    static bool IsDone(int guide) { return Tovin::GuideMgr::S->IsGuideFinish(guide); }
    static bool IsGuiding(int guide) { return Tovin::GuideMgr::S->IsGuiding(guide); }
    static int KeyStep(int guide) {
        // 0 means that no key step has been reached.
        return Tovin::DataRecord::S->GetInt(Tovin::GuideMgr::GetLastKeyStepKey(guide), 0);
    }

private:
    // What wasn't saved.
    static void Forget() {
        auto record = std::make_unique<Tovin::DataRecord_Default>();
        record->Init();
        Tovin::DataRecord::SetInstance(std::move(record));
    }
};
