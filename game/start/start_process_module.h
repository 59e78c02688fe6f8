#pragma once

#include "framework/core/start/abstract_start_process.h"

namespace Tovin {
class TableModule;
}

namespace Corvanta::Game {

class ABTestModule;

// The steps from the first frame to gameplay.
class StartProcessModule final : public Tovin::AbstractStartProcess {
protected:
    void InitExechuteContainer() override;
};

// Resources, settings and chance.
class InitEnvironmentNode final : public Tovin::ExecuteNode {
    void OnBegin() override;
};

// Reads the sheets, which takes as long as it takes.
class LoadTableNode final : public Tovin::ExecuteNode {
    void OnBegin() override;
    void OnExecute() override;
    Tovin::Ref<Tovin::TableModule> m_TableModule;
};

// The modules that need the sheets.
class InitModuleNode final : public Tovin::ExecuteNode {
    void OnBegin() override;
};

class LoginNode final : public Tovin::ExecuteNode {
    void OnExecute() override;
};

class ABTestNode final : public Tovin::ExecuteNode {
    void OnBegin() override;
    void OnExecute() override;
    Tovin::Ref<ABTestModule> m_ABTestModule;
};

} // namespace Corvanta::Game
