/*
 * Opens store pages through market links, and shares text and pictures by Android's send window or
 * by Java helper classes. Links go out through CustomExtensions, while sharing calls Java through
 * AndroidBridge, with the current activity as the context. Where a text comes with an address,
 * both are joined by a line break into one message.
 */
#include "sdk/social/social_adapter.h"

#include "engine/base/application.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "outside/android_bridge.h"

namespace Tovin {

static std::string PageOf(const std::string& appIdentifier) { return "market://details?id=" + appIdentifier; }

// Identifiers also come from sheets that were downloaded. Anything else in them could change the link.
static bool IsIdentifier(const std::string& text) {
    // Letters, digits, dots and underscores pass, as in "com.example.game". "a&b=c" is refused,
    // because "&" would begin another parameter of the link, and so is an empty text.
    constexpr std::string_view kSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._";
    return !text.empty() && text.find_first_not_of(kSigns) == std::string::npos;
}

std::string AndroidSocialAdapter::GetMarketDetailPageURL() const {
    return PageOf(Engine::Application::Identifier());
}
void AndroidSocialAdapter::OpenMarketRatePage() { CustomExtensions::OpenWebLink(GetMarketDetailPageURL()); }

bool AndroidSocialAdapter::OpenMarketDownloadPage(const std::string& appIdentifier) {
    if (IsIdentifier(appIdentifier)) {
        CustomExtensions::OpenWebLink(PageOf(appIdentifier));
        // True says that the identifier was accepted and the link handed on, not that a store page
        // has opened.
        return true;
    }
    Log::w("Not an application's identifier: {0}", appIdentifier);
    return false;
}

// --- sharing, by Android's own window or by the game's helpers there ---

using Outside::AndroidBridge;
using Outside::AndroidClass;
using Outside::AndroidObject;

void AndroidSocialAdapter::ShareTextWithURL(const std::string& title, const std::string& message,
                                            const std::string& url) {
    // The action and the type decide which applications Android offers: those that take plain
    // text.
    const AndroidObject intent = AndroidObject::New("android.content.Intent");
    intent.Call("setAction", {"android.intent.action.SEND"});
    intent.Call("setType", {"text/plain"});
    intent.Call("putExtra", {"android.intent.extra.SUBJECT", title});
    intent.Call("putExtra", {"android.intent.extra.TEXT", message + "\n" + url});
    // The title has two uses: as the subject for the receiving application, and here as the
    // heading of the chooser.
    const auto chooser = AndroidClass("android.content.Intent").CallStatic("createChooser", {intent, title});
    AndroidBridge::CurrentActivity().Call("startActivity", {chooser});
}

static constexpr const char* kShare = "com.ruzo.share.AndroidShare";

void AndroidSocialAdapter::ShareTextWithURLByPackage(const std::string& title, const std::string& message,
                                                     const std::string& url, const std::string& package) {
    // Class and method are found by their names at run time, so the C++ compiler doesn't notice if
    // the name, the order or the number of the arguments no longer fits the Java side.
    AndroidClass(kShare).CallStatic("shareText",
                                    {AndroidBridge::CurrentActivity(), title, message + "\n" + url, package});
}
void AndroidSocialAdapter::ShareImage(const std::string& title, const std::string& path) {
    // Hands over the path and not the picture, so the file has to exist when the helper reads it.
    AndroidClass(kShare).CallStatic("sharePicture", {AndroidBridge::CurrentActivity(), title, path});
}
void AndroidSocialAdapter::RecommandApp(const std::string& appIdentifier) {
    AndroidClass("com.ruzo.share.MarketHelper")
        .CallStatic("openMarket", {AndroidBridge::CurrentActivity(), appIdentifier});
}

} // namespace Tovin
