#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/console.h"
#include "engine/render/draw.h"
#include "engine/render/text_layout.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Not used by the game yet.
// Copies the engine's log to a file, and its errors and warnings to the screen. A developer's tool: nothing
// in the game starts it.
class DebugLogger final : public TMonoSingleton<DebugLogger>, public Engine::IDrawable {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/DebugLogger"};
    static constexpr int MAX_DUMP_STACK_LINE = 6;

    // The file is "outLog.txt" in that folder, by default in the player's. An older one is deleted.
    void InitDebuggerLog(const std::string& dumpPath, bool dump2File, bool dump2Screen);

    // Logs who called the caller, as warnings.
    static void DumpStack();

    // What stands on the screen, oldest first.
    std::vector<std::string> lines() const;

    Engine::IDrawable* AsDrawable() override { return m_Dump2Screen ? this : nullptr; }
    void Draw(Engine::DrawList& list, const Engine::DrawState& state) override;

protected:
    void OnFrame() override;
    void OnGone() override;

private:
    void OnMessage(Engine::Console::Kind kind, const std::string& text);

    std::string m_DumpPath;
    bool m_Dump2Screen = true;
    bool m_Dump2File = true;
    std::string m_Outpath;
    int m_Subscription = 0;
    bool m_HasFailed = false; // to write the file

    Engine::TextLayout m_Layout;

    mutable std::mutex m_Lock; // messages come from any thread
    std::deque<std::string> m_Lines;
    std::deque<std::string> m_WriteTxt; // waits for the file
};

} // namespace Tovin
