#pragma once

namespace Tovin {

// Not used by the game yet.
// What reports call the steps of an ad.
struct ADLabelDefine {
    static constexpr const char* CLKICK = "click";
    static constexpr const char* REWARD = "reward";
    static constexpr const char* ABANDON = "abandon";
    static constexpr const char* SHOW = "show";
    static constexpr const char* IMPRESSION = "impression";
    static constexpr const char* LOADED_SUCCESS = "load_success";
    static constexpr const char* LOADED_FAILED = "load_failed";
    static constexpr const char* LOADED_REQUEST = "load_request";
    static constexpr const char* INIT = "init";
};

} // namespace Tovin
