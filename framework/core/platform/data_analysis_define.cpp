/*
 * Keeps two lists of advertising platforms in different orders and translates a position in one
 * into a position in the other, by way of the name. A separate table groups languages under
 * ratios.
 */
#include "framework/core/platform/data_analysis_define.h"

#include <algorithm>

namespace Tovin {

// Positions are what GetPlatformIndexByWesdkIndex returns, so a name inserted in the middle shifts
// the results for those after it. "unknown", at 37, has to stay, as the fallback.
const std::vector<std::string> DataAnalysisDefine::PLATFORMLIST{
    "mopub",  "adx",        "admob",    "facebook",     "applovin",     "max",       "unity",
    "fyber",  "ironsource", "adcolony", "chartboost",   "vungle",       "displayio", "alt",
    "senjoy", "appnext",    "bat",      "inmobi",       "inneractive",  "csj",       "gdt",
    "spread", "dspmob",     "wemob",    "360",          "4399",         "baidu",     "mobvista",
    "oppo",   "vivo",       "xiaomi",   "creative",     "duadplatform", "amazon",    "flurry",
    "tapjoy", "nend",       "unknown",  "adgeneration", "maio",         "aligames"};
const std::vector<std::string> DataAnalysisDefine::WesdkPlatformList{
    "unknown",  "adcolony",     "admob",        "applovin",  "chartboost", "facebook", "ironsource",
    "mopub",    "unity",        "marketplace",  "fyber",     "inmobi",     "vungle",   "dfp",
    "creative", "duadplatform", "baidu",        "displayio", "csj",        "gdt",      "amazon",
    "flurry",   "tapjoy",       "360",          "xiaomi",    "4399",       "oppo",     "vivo",
    "mobvista", "nend",         "adgeneration", "maio",      "aligames",   "criteo",   "zhonghuiads",
    "tms",      "five",         "kuaishou",     "imobile",   "pangle"};

// Index 1 here leads to 9 in PLATFORMLIST. A negative index, or one from 40 on, gives 37, the
// place of "unknown".
int DataAnalysisDefine::GetPlatformIndexByWesdkIndex(int index) {
    const bool isKnown = index >= 0 && index < static_cast<int>(WesdkPlatformList.size());
    const std::string name = isKnown ? WesdkPlatformList[static_cast<size_t>(index)] : "unknown";
    auto found = std::ranges::find(PLATFORMLIST, name);
    // Some names stand only in the second list, such as its last, at 39; they become "unknown"
    // too.
    if (found == PLATFORMLIST.end()) found = std::ranges::find(PLATFORMLIST, "unknown");
    return static_cast<int>(found - PLATFORMLIST.begin());
}

// The ratios fall from 1.0 to 0.1. A language may stand in two groups, as English and Spanish do,
// so a search from the top meets the higher ratio first.
const std::vector<std::pair<float, std::vector<std::string>>> DataAnalysisDefine::countryRatioDic{
    {1.0f, {"Dutch", "English", "German", "Swedish", "German", "Dutch", "Japanese", "Norwegian", "Danish"}},
    {0.6f, {"ChineseTraditional", "Icelandic", "English", "French", "Finnish", "Spanish"}},
    {0.36f,
     {"Korean", "Spanish", "Portuguese", "Estonian", "Slovenian", "Latvian", "Italian", "Greek",
      "Bulgarian"}},
    {0.1f,
     {"Romanian", "Belarusian", "Polish", "Slovak", "Czech", "SerboCroatian", "Indonesian", "Hungarian",
      "Russian", "Ukrainian"}},
};

} // namespace Tovin
