#pragma once

#include "framework/core/actors/abstract_com.h"

namespace Corvanta::Game {

// Finds out which variants of the game this install plays.
class ABTestModule final : public Tovin::AbstractModule {
public:
    bool isABLoadFinish() const { return m_IsABLoadFinish; }
    static bool IsFirstInstall();

protected:
    void OnComAwake() override;

private:
    void OnABLoadFinish(bool succeeded);
    bool m_IsABLoadFinish = false;
};

} // namespace Corvanta::Game
