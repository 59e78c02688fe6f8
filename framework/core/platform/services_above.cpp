/*
 * Holds the ad service and the analysis that higher layers install, and answers with idle
 * substitutes until then, so callers get a reference without checking for null.
 */
#include "framework/core/platform/services_above.h"

namespace Tovin {
namespace {

class NoAds : public IAdService {
    bool IsAdReady(const std::string&) override { return false; }
    bool IsPlacementReady(const std::string&) override { return false; }
    void Show(const std::string&, const std::string&, AdShowResultDelegate, Run<>) override {}
};
class NoAnalysis : public IDataAnalysis {
    void CustomEvent(const std::string&, const std::string&) override {}
};

std::unique_ptr<IAdService> s_Ads;
std::unique_ptr<IDataAnalysis> s_Analysis;

} // namespace

void ServicesAbove::Install(std::unique_ptr<IAdService> ads) { s_Ads = std::move(ads); }
// Installing again destroys the earlier analysis, so references from Analysis shouldn't be kept.
void ServicesAbove::Install(std::unique_ptr<IDataAnalysis> analysis) { s_Analysis = std::move(analysis); }

IAdService& ServicesAbove::Ads() {
    // Made at the first call and kept until the program ends.
    static NoAds none;
    return s_Ads ? *s_Ads : none;
}
IDataAnalysis& ServicesAbove::Analysis() {
    static NoAnalysis none;
    return s_Analysis ? *s_Analysis : none;
}

} // namespace Tovin
