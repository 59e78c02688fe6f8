/*
 * Turns the table of ratios and their languages round when the singleton starts, so that getRatio
 * can find the ratio by the name of the device's language.
 */
#include "sdk/utility_mgr.h"

#include "engine/backend/machine.h"
#include "engine/base/enum_name.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/custom_vibration.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/text/i18_mgr.h"

namespace Tovin {

void UtilityMgr::Vibrate() { CustomVibration::Vibrate(); }

void UtilityMgr::OnSingletonInit() {
    // A language that is listed twice keeps its first ratio.
    for (const auto& [ratio, languages] : DataAnalysisDefine::countryRatioDic) {
        for (const std::string& language : languages) ratioDic.emplace(language, ratio);
    }
}

float UtilityMgr::getRatio() const {
    // The map compares names letter for letter, so the table has to spell a language as the enum
    // does; otherwise it gets 0.1 and "nodic" in the log.
    const std::string language = Engine::EnumName(LanguageOfLocale(Engine::Machine::SystemLocale()));
    const auto found = ratioDic.find(language);
    const bool isKnown = found != ratioDic.end();
    const float ratio = isKnown ? found->second : 0.1f;
    Log::i("{0}lang ==>{1}ratio ==>{2}", isKnown ? "" : "nodic ", language, ratio);
    return ratio;
}

} // namespace Tovin
