#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/core/platform/android_permission_callback.h"
#include "framework/core/types.h"

// Short forms for ads, permissions, a remote configuration and the device, for the main thread.
namespace Tovin::CustomExtensions {

// --- ads ---
// The callback hears whether the player clicked the ad. It never runs for an ad that isn't ready or fails, so
// nothing may wait for it.

bool IsAdReady(const std::string& adInterface);
bool IsMixViewAdReady(const std::string& adPlacement);
// Only for an ad that was watched to its reward, and once: `pay` as soon as the service grants it, while the
// ad may still lie over the game, and `callBack` when it is closed. Whatever the player must not lose if the
// game ends in between, or the screen that asked is gone by then, belongs into the first.
void PlayAd(const std::string& tag, Run<bool> callBack, const std::string& inter = "Reward0",
            const std::string& pId = "MainReward", Run<> pay = {});
// Runs after any ad that was shown.
void PlayInterAd(const std::string& tag, Run<bool> callBack, const std::string& inter = "Inter0",
                 const std::string& pId = "MainInter");
// Runs after every callback of the two above.
void SetAdCommonCallback(Run<> callback);

// --- permissions ---

using PermissionAction = AndroidPermissionCallback::Action;

bool IsPermissionGranted(const std::string& permission);
// Nothing happens when it is already granted.
void RequestPermission(const std::string& permission, PermissionAction onGrantedCallback,
                       PermissionAction onDeniedCallback, PermissionAction onDeniedAndDontAskAgainCallback);
// Asks for all together. One callback runs for each of them, also for those already granted.
void RequestPermissions(const std::vector<std::string>& permissions, PermissionAction onGrantedCallback,
                        PermissionAction onDeniedCallback, PermissionAction onDeniedAndDontAskAgainCallback);
void RequestSensitivePermissions();

// --- remote configuration ---

struct RemoteConfRequest {
    std::string uri;
    std::vector<std::string> headers;
    int timeout = 15;      // in seconds
    int retries = 3;       // when no answer comes
    int retryInterval = 5; // in seconds
};
using Headers = std::map<std::string, std::string>;
RemoteConfRequest GetRequestHelper_GetRemoteConf(const std::string& appName, const std::string& key,
                                                 const std::string& channelId, const std::string& baseUrl,
                                                 const Headers& headers);
// The callback runs only with a value; failures are logged.
void FetchRemoteConfParams(const std::string& appName, const std::string& key,
                           Run<const std::string&> responseCallback, const std::string& channelId,
                           const std::string& baseUrl, const Headers& headers);

// --- the device ---

inline std::string GetSDKChannel() { return "googleplay"; }
// Whether the stored attribution says that the player came by an advertisement.
bool IsAfNonOrganic();
// Turns the game and gives the panels room to match: 750 x 1334 upright, else 1334 x 750.
void SetGameOrientatio(bool isPortrait);
// A page of the web or of the store. Other kinds of links are refused with a warning: they come from servers,
// and could start any program.
bool OpenWebLink(const std::string& link);
bool GetInternetState();
std::string GetLocalIPv4();
// Unless the player has switched it off.
void DoBuzz(int64_t milliseconds);
// Between pixels and the length of a pixel at 160 dots per inch.
float Pixel2DP(float pixel);
float DP2Pixel(float dp);

} // namespace Tovin::CustomExtensions
