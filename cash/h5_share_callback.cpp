/*
 * Makes a receiver whose link requests go to the share module, with the game's own parameters
 * added, and whose outcome goes back through H5Manager. A request to share content is only logged.
 */
#include "cash/h5_share_callback.h"

#include "cash/private_texts.h"
#include "framework/core/log/log.h"

namespace Tovin {

using Outside::OXTable;

// Where links of this game lead.
static constexpr const char* kLinkDomain = "parasolgrove.example";

static void GenerateUrl(const std::string& url, OXTable params) {
    Log::e("ox_h5_gen_url:" + url);
    const auto answer = std::make_shared<Corvanta::Game::ROXH5ShareCallback>();
    // Holds its own copy of the url, as it may run after GenerateUrl has returned. When no link
    // was made, that url goes back with -1, whatever the code was.
    answer->callback = [url](int code, const std::string& text) {
        Log::e("ox_h5_gen_callback:" + kMasked);
        if (code == 0) Outside::H5Manager::ShareUrlGenerated(text, 0, "success");
        else Outside::H5Manager::ShareUrlGenerated(url, -1, "failed");
    };
    for (const auto& [key, value] : params)
        Log::e("ox_RegisterGenShareUrlCallback:" + key + " : " + MaskedValue(key, value));
    // Set after the page's values and so in place of any under the same names.
    params["firebase_domain_host"] = kLinkDomain;
    params["fission_activity_name"] = "default";
    params["fission_share_channel_id"] = "default";
    Outside::ShareModule::GenShareUrl(url, params, answer);
}

std::shared_ptr<H5ShareCallback> H5ShareCallback::Make() {
    auto made = std::make_shared<H5ShareCallback>();
    made->RegisterGenShareUrlCallback(Bind<&GenerateUrl>());
    made->RegisterShareContentAction(
        [](const std::string& title, const std::string& content, const std::string& image) {
            Log::e("ox_h5_share:" + title + "--" + content + "--" + std::to_string(image.size()) + " bytes");
        });
    return made;
}

} // namespace Tovin
