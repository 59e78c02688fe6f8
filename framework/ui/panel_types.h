#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "framework/core/args.h"
#include "framework/core/types.h"

namespace Tovin {

class AbstractPage;
class AbstractPanel;

// The layer a panel is opened in. Within Auto and Top the one opened last lies on top.
enum class PanelType : uint8_t { Bottom, Auto, Top };

// What a panel does to all those below it.
enum class PanelHideMask : uint8_t {
    None = 0,
    UnInteractive = 1, // they stay visible and take no input
    Hide = 2,
};
constexpr PanelHideMask operator|(PanelHideMask a, PanelHideMask b) {
    return static_cast<PanelHideMask>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(PanelHideMask mask, PanelHideMask flag) {
    return (static_cast<int>(mask) & static_cast<int>(flag)) != 0;
}

// What an open panel means for the screen that it lies on, such as a level's board.
enum class PanelRole : uint8_t {
    Screen,  // is that screen, or covers all of it
    Window,  // the player deals with it first
    Errand,  // a window that the player opened beside the level, and that closes once the level is decided
    Board,   // part of playing on the board, as a choice or a lesson
    Guide,   // shown by a guide
    Passing, // in nobody's way: comes and goes by itself, or belongs to another panel
};

// What the pages of one panel tell each other, on the panel manager's own bus.
enum class ViewEvent : int {
    MIN,
    // Asked of the panel by any of its pages.
    Action_ClosePanel,
    Action_HidePanel,
    Action_ShowPanel,
    // Told by the panel to all its pages.
    OnPanelOpen,
    OnPanelClose,
    OnParamUpdate,
    OnSortingLayerUpdate,
    DumpTest,
};

// How openings and closings of a panel are reported to analytics.
enum class PanelEventLogType : int {
    None,
    Single,           // once per run
    LifeCircleSingle, // once per install
    Repeat,
    Mix, // Single and Repeat
};

// Installed by the analytics as UIMgr::SetPanelEventLogger.
class IPanelEventLogger {
public:
    virtual ~IPanelEventLogger() = default;
    virtual void LogPanelOpen(const std::string& panelName, PanelEventLogType type) = 0;
    virtual void LogPanelClose(const std::string& panelName, PanelEventLogType type) = 0;
};

using PanelListener = Run<const Ref<AbstractPanel>&>;
using PageListener = Run<const Ref<AbstractPage>&>;
// Picks open panels by their run-time and their registered id.
using PanelFilter = std::function<bool(int panelID, int uiID)>;

// Flags that answer AbstractPanel::OnBackKeyDown. Unless a panel handles the key, a second press quits the
// game.
namespace BackKey {
inline constexpr int kNotHandled = 0;
inline constexpr int kStop = 1; // panels further down aren't asked
inline constexpr int kHandled = 2;
} // namespace BackKey

} // namespace Tovin
