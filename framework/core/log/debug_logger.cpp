/*
 * Collects console messages into two queues, one for a file and one for the screen. OnMessage
 * fills them on whatever thread logs, OnFrame appends the first to the file, and Draw lays out a
 * copy of the second over the rest of the picture. One mutex guards both queues. InitDebuggerLog
 * has to run first, as it sets the path and subscribes to the console.
 */
#include "framework/core/log/debug_logger.h"

#include <fstream>
#include <limits>
#include <stdexcept>

#include "engine/base/call_stack.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/core/pools/game_object_pool.h"

namespace Tovin {

using Engine::Camera;
using Engine::Console;
using Engine::Renderer;
using Engine::Vec2;
using Engine::Vec3;

void DebugLogger::InitDebuggerLog(const std::string& dumpPath, bool dump2File, bool dump2Screen) {
    Log::i("Init[DebugLogger]");
    m_DumpPath = dumpPath;
    m_Dump2File = dump2File;
    m_Dump2Screen = dump2Screen;
    m_Outpath = (dumpPath.empty() ? Engine::Application::DataFolder() : dumpPath) + "/outLog.txt";
    Log::i("日志记录文件：" + m_Outpath);
    if (dump2File) Engine::Files::Delete(m_Outpath);

    // Ends the subscription of an earlier call, or each message would be queued twice.
    Console::Unsubscribe(std::exchange(m_Subscription, 0));
    if (!dump2File && !dump2Screen) return;
    Node().SetLayer(UIPoolStrategy::kUILayer);
    m_Subscription =
        Console::Subscribe([this](Console::Kind kind, const std::string& text) { OnMessage(kind, text); });
}

// The subscribed callback holds a plain this, so it must not outlive the object.
void DebugLogger::OnGone() { Console::Unsubscribe(m_Subscription); }

void DebugLogger::OnMessage(Console::Kind kind, const std::string& text) {
    constexpr size_t kMostLines = 20;
    const std::lock_guard guard(m_Lock);
    if (m_Dump2File) m_WriteTxt.push_back(text);
    if (!m_Dump2Screen || kind == Console::Kind::Info) return;
    // Checked before adding, so the queue grows to 21 lines; from then on the oldest goes for each
    // new one.
    if (m_Lines.size() > kMostLines) m_Lines.pop_front();
    m_Lines.push_back(text);
}

std::vector<std::string> DebugLogger::lines() const {
    const std::lock_guard guard(m_Lock);
    // A copy, so that Draw can lay out the text without holding up threads that log.
    return {m_Lines.begin(), m_Lines.end()};
}

void DebugLogger::OnFrame() {
    const std::unique_lock guard(m_Lock);
    if (m_WriteTxt.empty()) return;
    // Opened for appending on each frame with something to write. A line leaves the queue only
    // after it was written and flushed, so a failure keeps it and those behind it in order.
    std::ofstream file(m_Outpath, std::ios::binary | std::ios::app);
    while (!m_WriteTxt.empty() && file << m_WriteTxt.front() << '\n' << std::flush) m_WriteTxt.pop_front();
    // What couldn't be written waits for the next frame. Said once, as saying it makes another line to write.
    const bool hadFailed = std::exchange(m_HasFailed, !file);
    // Leaving by the throw also releases the lock, so whoever logs this can get into OnMessage. A
    // successful write clears the flag, and a later failure is told again.
    if (m_HasFailed && !hadFailed) throw std::runtime_error("Can't write the log to " + m_Outpath);
}

void DebugLogger::Draw(Engine::DrawList& list, const Engine::DrawState& state) {
    // Only over everything else: by the last camera that draws to the screen and sees this object.
    const Camera* last = nullptr;
    for (const Camera* camera : Camera::All())
        if (!camera->Target() && camera->Sees(Node().Layer())) last = camera;
    if (!last || last != Renderer::DrawingCamera()) return;

    std::string text;
    for (const std::string& line : lines()) text += line + "\n";
    const Vec2 screen = Renderer::ScreenSize();
    // The layout works in reference units. On a screen twice as wide as the reference this is 2,
    // so the text box has half the screen's pixel size, less 20 units each way.
    const float pixelsPerUnit = screen.x / Renderer::kReferenceSize.x;
    m_Layout.Set(text, {.size = 20, .alignX = Engine::AlignX::Left, .alignY = Engine::AlignY::Top},
                 screen / pixelsPerUnit - Vec2(20, 20));

    Engine::DrawState onTop = state;
    // The highest order within the UI layer, set on a copy so that the caller's state stays as it
    // was.
    onTop.order = {Engine::SortingLayerRank("UI"), std::numeric_limits<int>::max()};
    const uint32_t red = Engine::Pack({1, 0, 0, 1});
    const auto place = [&](float x, float y) {
        // The layout's origin falls on the centre of the screen.
        return last->ScreenToWorld(Vec3(screen * 0.5f + Vec2(x, y) * pixelsPerUnit, 1));
    };
    for (const auto& [rect, area, texture, character] : m_Layout.Glyphs()) {
        // The area holds a corner and a size, not two corners: its far side is x + z and y + w.
        // Both rectangles are walked in the same order of corners.
        const Vec2 min = rect.min, max = rect.Max();
        const Engine::Vertex quad[] = {{place(min.x, min.y), {area.x, area.y}, red},
                                       {place(min.x, max.y), {area.x, area.y + area.w}, red},
                                       {place(max.x, max.y), {area.x + area.z, area.y + area.w}, red},
                                       {place(max.x, min.y), {area.x + area.z, area.y}, red}};
        list.AddQuads(onTop, quad, texture);
    }
}

void DebugLogger::DumpStack() {
    // Asks for at most 6 - 1 = 5 frames.
    const std::vector<Engine::StackFrame> frames = Engine::CallStack(2, MAX_DUMP_STACK_LINE - 1);
    if (frames.empty()) return;
    std::string text;
    for (const auto& [file, function, line] : frames)
        text += Format("{0}: {1}() :[{2}]\n", file, function, line);
    Log::w("********** BEGIN STACK **********");
    // Passed without arguments, so braces in a function's name aren't taken for placeholders.
    Log::w(text);
    Log::w("**********  END STACK **********");
}

} // namespace Tovin
