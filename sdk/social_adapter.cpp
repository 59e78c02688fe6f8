#include "sdk/social_adapter.h"

#include <algorithm>

#include "engine/base/application.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/custom_extensions_services.h"

namespace Tovin {

static std::string PageOf(const std::string& appIdentifier) { return "market://details?id=" + appIdentifier; }

// Identifiers also come from sheets that were downloaded. Anything else in them could change the link.
static bool IsIdentifier(const std::string& text) {
    constexpr std::string_view kSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._";
    // Looks at the signs, not at the form: "com.a_b.c1" passes, "com.a&x" fails at the '&'. Empty
    // text has no wrong sign to find, hence the separate test.
    return !text.empty() && text.find_first_not_of(kSigns) == std::string::npos;
}

std::string AndroidSocialAdapter::GetMarketDetailPageURL() const {
    return PageOf(Engine::Application::Identifier());
}
void AndroidSocialAdapter::OpenMarketRatePage() { CustomExtensions::OpenWebLink(GetMarketDetailPageURL()); }

bool AndroidSocialAdapter::OpenMarketDownloadPage(const std::string& appIdentifier) {
    if (IsIdentifier(appIdentifier)) {
        CustomExtensions::OpenWebLink(PageOf(appIdentifier));
        // Says that the link was handed over, not that a page opened.
        return true;
    }
    Log::w("Not an application's identifier: {0}", appIdentifier);
    return false;
}

} // namespace Tovin
