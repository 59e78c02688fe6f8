#pragma once

#include "framework/core/actors/abstract_com.h"

namespace Corvanta::Game {

// Tells the panel manager where all panels come from. The first three are needed before there are sheets and
// bundles; the module knows the rest.
class UIDataModule final : public Tovin::AbstractModule {
public:
    static void RegisterStaticPanel();

protected:
    void OnComAwake() override;

private:
    static void InitUIPath();
    static void RegisterAllPanel();
};

} // namespace Corvanta::Game
