/*
 * Gives ad tests a stage without real networks. AdsTest puts a ScriptedAds behind the mediation
 * and a ReportedEvents behind the analysis. A test fills the tables, calls StartAds, plays the
 * network through Ad and its Tell calls, and reads with Happened what was reported. Whatever the
 * game asks of the network is merely written down, so nothing loads or closes unless a test says
 * so.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "ads/ad_displayer.h"
#include "ads/ads_analysis_mgr.h"
#include "ads/ads_mgr.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/resources/res_mgr.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/ui/ui_mgr.h"
#include "outside/ads/mediated_ad.h"
#include "tests/framework/tables/table_test.h"

// Ads that do nothing by themselves: tests play the networks through the Tell calls of each ad.
class ScriptedAds final : public Outside::IAdSource {
public:
    using AdPtr = std::shared_ptr<Outside::MediatedAd>;

    void Load(const AdPtr& ad) override {
        loads.push_back(ad->UnitId());
        // A later load of the same unit replaces the earlier ad, so tests talk to the latest one.
        ads[ad->UnitId()] = ad;
    }
    void Show(const AdPtr& ad) override {
        shows.push_back(ad->UnitId());
        // Runs inside the call, so news can arrive before the caller has finished asking. Empty
        // unless a test sets it.
        if (whileAsked) whileAsked(*ad);
    }
    void Hide(const AdPtr& ad) override { hides.push_back(ad->UnitId()); }

    std::map<std::string, AdPtr> ads;
    std::vector<std::string> loads, shows, hides;
    std::function<void(Outside::MediatedAd&)> whileAsked; // what services tell before Show returns
};

// Writes down all reports, as "ShowAD Box-request".
class ReportedEvents final : public Tovin::IDataAnalysis {
public:
    explicit ReportedEvents(std::vector<std::string>& events) : m_Events(events) {}

private:
    // The kinds of report differ by their ending: a plain one stays "id label", a dated one gets
    // "+day" and a daily one " daily". The flags of the latter two are not recorded.
    void CustomEvent(const std::string& id, const std::string& label) override { Add(id, label); }
    void CustomEventWithAppsflyer(const std::string& id, const std::string& label) override {
        Add(id, label);
    }
    void CustomEventWithDate(const std::string& id, const std::string& label, bool) override {
        Add(id, label + "+day");
    }
    void CustomEventDailySingle(const std::string& id, const std::string& label, bool) override {
        Add(id, label + " daily");
    }
    // Writes the values as "a=1 b=2", in the order of the map's keys and not in that of the call.
    void CustomEventDic(const std::string& id, const std::map<std::string, Tovin::Arg>& values) override {
        std::string all;
        for (const auto& [name, value] : values)
            all += (all.empty() ? "" : " ") + name + "=" + value.Get<std::string>();
        Add(id, all);
    }
    void Add(const std::string& id, const std::string& label) { m_Events.push_back(id + " " + label); }

    // Belongs to the fixture, which must uninstall this object before the list goes.
    std::vector<std::string>& m_Events;
};

class AdsTest : public FrameworkTest {
protected:
    using Texts = std::vector<std::string>;

    AdsTest() {
        auto made = std::make_unique<ScriptedAds>();
        // The mediation takes over the object; this pointer is good as long as the source stays
        // set.
        network = made.get();
        Outside::AdMediation::SetSource(std::move(made));
        Tovin::ServicesAbove::Install(std::make_unique<ReportedEvents>(events));
    }
    // The loop and the singletons go first, while the source and the analysis they may call are
    // still in place. The list of events, being a member, outlives all of this.
    ~AdsTest() override {
        Engine::FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        Outside::AdMediation::SetSource(nullptr);
        Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
    }

    // The id is that of the unit, too.
    static Tovin::AdsUnitConfig Unit(const std::string& id, int type, const std::string& slot, int ecpm) {
        return {id, type, slot, "wesdk", ecpm, id};
    }
    // Rows are separated by commas and their cells by blanks; "~" is an empty one.
    static void SetPlacements(const std::string& rows) {
        Tovin::TDAdPlacementTable::Parse(
            Rows("Id AdInterface0 AdInterface1 IsEnable RewardWhenDisable "
                 "TimeInterval TimeIntervalGroup MaxWaitTime,",
                 rows));
    }
    static void SetRemote(const std::string& rows) {
        Tovin::TDRemoteConfigTable::Parse(Rows("Id Value,", rows));
    }

    // As after the permission answer, with all sheets read.
    static void StartAds() {
        Tovin::AdsMgr::S->Init();
        Tovin::AdsMgr::S->OnSheetsRead();
    }
    // Throws for a unit that hasn't been asked to load, instead of adding an empty entry.
    Outside::MediatedAd& Ad(const std::string& unit) const { return *network->ads.at(unit); }
    static Tovin::Ref<Tovin::AdInterface> Slot(const std::string& name) {
        return Tovin::AdsMgr::S->GetAdInterface(name);
    }
    static Outside::AdLineItem Served(Outside::AdFormat format, float eCPM = 1) { return {format, 1, eCPM}; }
    // Empties the list as it returns it, so each call gives what was reported since the last one.
    Texts Happened() { return std::exchange(events, {}); }

    ScriptedAds* network;
    Texts events;

private:
    // Turns blanks into tabs and commas into line ends, and drops "~": "Id Value," with "a ~"
    // becomes a header and a row with an empty second cell. Cells can't hold any of these three
    // characters. The comma added here ends the last row, so callers leave it out.
    static std::string Rows(const std::string& names, const std::string& rows) {
        std::string text;
        for (const char c : names + rows + ",")
            if (c != '~') text += c == ' ' ? '\t' : c == ',' ? '\n' : c;
        return Sheet(text);
    }
};
