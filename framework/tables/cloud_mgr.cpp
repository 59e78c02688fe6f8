/*
 * Fetches text files over the web and uses them to replace sheets. AskFor goes through a sheet's
 * files by calling itself with the next index whenever the cloud answers with an error status.
 */
#include "framework/tables/cloud_mgr.h"

#include "engine/base/application.h"
#include "engine/net/web_request.h"
#include "framework/core/config/app_config.h"
#include "framework/core/log/log.h"

namespace Tovin {

void CloudMgr::GetCloudTextRes(const std::string& fileName, OnGetCloudTextSuccess success,
                               OnGetCloudError error) {
    if (!AppConfig::S) return;
    const std::string url =
        AppConfig::S->cloudUrl() + "/" + Engine::Application::Identifier() + "/" + fileName;
    const auto onAnswer = [success, error](const Engine::WebAnswer& answer) {
        // An error along with status 200 means a body that didn't arrive whole. With other
        // statuses the error text is part of the message.
        const bool isWhole = answer.status != 200 || answer.error.empty();
        if (answer.status == 0 || !isWhole) return;
        try {
            // Called within the try, so an exception from the listener ends up below as an empty
            // message, which keeps AskFor from trying the next file.
            if (answer.status == 200) return success(answer.body);
            const std::string message = Format("{0} >>> {1}", answer.status, answer.error);
            Log::e(message);
            error(message);
        } catch (const std::exception& exception) {
            Log::e(std::string("CloudMgr   :") + exception.what());
            error("");
        }
    };
    Engine::WebRequest::Fetch(url, onAnswer, {.timeout = 15});
}

void CloudMgr::AskFor(CloudSheet sheet, size_t file) {
    // With two files the index goes 0, 1, 2, and 2 ends here. A sheet without files ends here at
    // once.
    if (file == sheet.files.size()) return sheet.onMissing();
    const std::string name = sheet.files[file];
    // Holds a copy of the sheet, since the answer comes after AskFor has returned.
    const auto onText = [sheet](const std::string& text) {
        if (sheet.isWanted() && sheet.parse(text)) sheet.onReplaced();
    };
    const auto onError = [this, sheet, file](const std::string& message) {
        // Without a message it wasn't the cloud that failed.
        if (!message.empty() && sheet.isWanted()) AskFor(sheet, file + 1);
    };
    GetCloudTextRes(name, onText, onError);
}

} // namespace Tovin
