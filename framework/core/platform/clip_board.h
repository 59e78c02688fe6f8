#pragma once

#include <string>

namespace Tovin {

// Not used by the game yet.
class IClipBoard {
public:
    virtual ~IClipBoard() = default;
    virtual void SetText(const std::string& str) = 0;
    // Tells the player so with a message of one's own.
    virtual void SetText(const std::string& str, const std::string& msg) = 0;
    virtual std::string GetText() = 0;
};

// Says on the screen that something was copied.
class AndroidClipBoard : public IClipBoard {
public:
    void SetText(const std::string& str) override;
    void SetText(const std::string& str, const std::string& msg) override;
    std::string GetText() override;
};

// Says so in the log only.
class EditorClipBoard : public IClipBoard {
public:
    void SetText(const std::string& str) override;
    void SetText(const std::string& str, const std::string&) override { SetText(str); }
    std::string GetText() override;
};

} // namespace Tovin
