#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

using OnGetCloudTextSuccess = Run<const std::string&>;
using OnGetCloudError = Run<const std::string&>;

// A newer copy of a sheet, to take the place of the rows that came with the game.
struct CloudSheet {
    std::vector<std::string> files;                // asked for in turn, until the cloud has one
    std::function<bool()> isWanted;                // still, now that the answer has come
    std::function<bool(const std::string&)> parse; // false for a text that is no such sheet
    Run<> onReplaced;
    Run<> onMissing; // the cloud has none of the files
};

// Fetches texts from the cloud's address in the app configuration.
class CloudMgr final : public TMonoSingleton<CloudMgr> {
public:
    // Answers in a later frame, once. The error hears of a status other than 200. Without a connection, or
    // when it breaks off, nobody hears anything, so nothing may wait for an answer.
    void GetCloudTextRes(const std::string& fileName, OnGetCloudTextSuccess success, OnGetCloudError error);

    void ReplaceSheet(CloudSheet sheet) { AskFor(std::move(sheet), 0); }

private:
    void AskFor(CloudSheet sheet, size_t file);
};

} // namespace Tovin
