#pragma once

#include <memory>
#include <string>

#include "framework/core/types.h"
#include "outside/cash/h5_scenes.h"

namespace Tovin {

// Answers the pages of the cash-reward service that ask for a link to share.
class H5ShareCallback final : public Outside::IH5ShareReceiver {
public:
    using GenShareUrlAction = Run<const std::string&, Outside::OXTable>;
    using ShareContentAction = Run<const std::string&, const std::string&, const std::string&>;

    // One that gets its links from the share module.
    static std::shared_ptr<H5ShareCallback> Make();

    void RegisterGenShareUrlCallback(GenShareUrlAction action) { m_GenShareUrlAction = std::move(action); }
    void RegisterShareContentAction(ShareContentAction action) { m_ShareContentAction = std::move(action); }

    void GenShareUrl(const std::string& host, Outside::OXTable paramsMap) override {
        m_GenShareUrlAction(host, std::move(paramsMap));
    }
    void ShareContent(const std::string& title, const std::string& content,
                      const std::string& bitmap) override {
        m_ShareContentAction(title, content, bitmap);
    }

private:
    GenShareUrlAction m_GenShareUrlAction;
    ShareContentAction m_ShareContentAction;
};

} // namespace Tovin

namespace Corvanta::Game {

// Hears of one link: 0 and the link, or a code and what went wrong.
class ROXH5ShareCallback final : public Outside::IResultReceiver<std::string> {
public:
    Tovin::Run<int, const std::string&> callback;

    void OnSuccess(std::string link) override { callback(0, link); }
    void OnFailed(int code, std::string msg) override { callback(code, msg); }
};

} // namespace Corvanta::Game
