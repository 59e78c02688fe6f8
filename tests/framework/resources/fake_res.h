/*
 * Gives tests a resource whose loading they control. Register makes the factory create it for
 * names that begin with "Fake:" and clears the shared static state, so it has to run before each
 * test that uses it. A load notes its name, stays in the loading state and waits for End, unless
 * endsAtOnce settles it within the call.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/text_asset.h"
#include "framework/core/text/helper_text.h"
#include "framework/resources/abstract_res.h"
#include "framework/resources/res_factory.h"
#include "framework/resources/res_mgr.h"

// A resource whose loads the test ends by hand. "Fake:menu<icons,fonts" depends on "Fake:icons" and
// "Fake:fonts".
class FakeRes final : public Tovin::AbstractRes {
public:
    static Tovin::Ref<Tovin::IRes> Allocate(const std::string& name) {
        auto* res = new FakeRes;
        res->SetName(name);
        const size_t from = name.find('<');
        if (from == name.npos) return res;
        // No closing '>' is stripped, so names must do without one or it becomes part of the last
        // dependency.
        for (const std::string& other : Tovin::Helper::String2ListString(name.substr(from + 1), ",")) {
            res->m_Depends.push_back("Fake:" + other);
        }
        return res;
    }
    static void Register() {
        // The static makes the registration happen once per process, while the lines below reset
        // the state on every call.
        static const bool once = (Tovin::ResFactory::RegisterResCreate("Fake:", Allocate), true);
        (void)once;
        endsAtOnce = {};
        loads.clear();
    }
    static FakeRes& Get(const std::string& name) {
        return *Tovin::ResMgr::S->GetRes<FakeRes>("Fake:" + name);
    }

    void End(bool succeeded) {
        if (!succeeded) return OnResLoadFaild();
        // The state comes last, so whoever reacts to kReady finds the asset in place.
        m_Text = std::make_unique<Engine::TextAsset>(name());
        m_Asset = m_Text.get();
        SetResState(Tovin::eResState::kReady);
    }
    bool IsLoading() const { return resState() == Tovin::eResState::kLoading; }

    bool LoadSync() override {
        if (!Begin()) return false;
        // A synchronous load can't wait for End, so with endsAtOnce unset it succeeds; only an
        // explicit false makes it fail.
        End(!endsAtOnce || *endsAtOnce);
        return Tovin::eResState::isReady(resState());
    }
    void LoadAsync() override {
        if (Begin() && endsAtOnce) End(*endsAtOnce);
    }
    std::vector<std::string> GetDependResList() const override { return m_Depends; }
    // Objects come from new in Allocate and must not be touched after this.
    void Recycle2Cache() override { delete this; }

    // How asynchronous loads end inside the call that starts them; unset, they wait for End.
    static inline std::optional<bool> endsAtOnce;
    // The names of all begun so far, without "Fake:".
    static inline std::vector<std::string> loads;

protected:
    void OnReleaseRes() override {
        // m_Asset points to what m_Text owns, so it is let go first.
        m_Asset.Reset();
        m_Text.reset();
    }

private:
    bool Begin() {
        if (!CheckLoadAble()) return false;
        // Drops the five characters of "Fake:". Refused loads have returned above and aren't
        // listed.
        loads.push_back(name().substr(5));
        SetResState(Tovin::eResState::kLoading);
        return true;
    }

    std::vector<std::string> m_Depends;
    std::unique_ptr<Engine::TextAsset> m_Text;
};
