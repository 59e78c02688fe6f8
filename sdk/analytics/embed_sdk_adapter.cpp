/*
 * Passes analytics events on to the client that EmbedSDKMgr holds, as texts only. The custom event
 * methods all end in the CustomEventDic that takes texts, which drops W_AD_IMP and reports the
 * rest. DoAdapterInit has to run first, as it puts the real client in place.
 */
#include "sdk/analytics/embed_sdk_adapter.h"

#include "framework/core/platform/data_analysis_define.h"
#include "sdk/analytics/embed_sdk_mgr.h"

namespace Tovin {

using Define = DataAnalysisDefine;

static const Engine::RegisterClass<EmbedSDKAdapter, ISDKAdapter> registeredEmbedSDKAdapter;

static constexpr const char* kLabelKey = "label";

// A part of the class's short name will do.
static bool IsMeant(const std::string& adapterClassName) {
    // The search heeds case and takes any part: "Embed" is found at position 0 and matches,
    // "embed" doesn't. An empty name matches too.
    return Engine::ShortTypeName<EmbedSDKAdapter>().find(adapterClassName) != std::string_view::npos;
}

bool EmbedSDKAdapter::DoAdapterInit(const SDKConfig&, const SDKAdapterConfig& adapterConfig) {
    // The cast isn't checked at run time, so the caller must hand over a config that really is an
    // EmbedSDKConfig.
    EmbedSDKMgr::S->Init(static_cast<const EmbedSDKConfig&>(adapterConfig));
    return true;
}

// The id isn't kept here, so one given before DoAdapterInit isn't sent later.
void EmbedSDKAdapter::SetUserId(const std::string& userId) { EmbedSDKMgr::S->client().SetUserAppId(userId); }

void EmbedSDKAdapter::CustomEvent(const std::string& eventID, const Arg& label) {
    CustomEventDic(eventID, label.IsNothing() ? EventTexts() : EventTexts{{kLabelKey, ToText(label)}});
}
void EmbedSDKAdapter::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    if (eventID != Define::W_AD_IMP) EmbedSDKMgr::S->client().ReportCustomEvent(eventID, dic);
}
void EmbedSDKAdapter::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    CustomEventDic(eventID, ToTexts(dic));
}

void EmbedSDKAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                       EventTexts& dic) {
    if (eventID == Define::W_AD_IMP) return;
    // This writes into the caller's map and replaces an entry of the same key. The check for
    // W_AD_IMP comes before, so for that event the map stays as it was.
    dic[Define::RevenueKey(eventID)] = ToText(value);
    if (!label.empty()) dic[kLabelKey] = label;
    CustomEventDic(eventID, dic);
}
// Here the map's own entries hold.
void EmbedSDKAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                       EventParams& dic) {
    // The additions go into a copy, so the caller's map is unchanged.
    EventTexts texts = ToTexts(dic);
    texts.try_emplace(Define::RevenueKey(eventID), ToText(value));
    if (!label.empty()) texts.try_emplace(kLabelKey, label);
    CustomEventDic(eventID, texts);
}

void EmbedSDKAdapter::AddIgnoreEvent(const std::string& adapterClassName,
                                     const std::vector<std::string>& eventIDs) {
    if (IsMeant(adapterClassName)) EmbedSDKMgr::S->client().SetBlacklist(eventIDs);
}
void EmbedSDKAdapter::AddWhiteListEvent(const std::string& adapterClassName,
                                        const std::vector<std::string>& eventIDs) {
    if (IsMeant(adapterClassName)) EmbedSDKMgr::S->client().SetWhitelist(eventIDs);
}

} // namespace Tovin
