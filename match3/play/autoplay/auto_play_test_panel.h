#pragma once

#include <vector>

#include "engine/ui/text.h"
#include "framework/core/args.h"

namespace Match3Engine {

// Not used by the game yet.
// Shows developers what the bot thinks of each cell.
class AutoPlayTestPanel final : public Engine::Component {
public:
    void RefreshScore();

    template <class V> void Fields(V& v) { v("m_TextArray", m_TextArray); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnRefreshAutoPlayScore(int, Tovin::Args) { RefreshScore(); }
    std::vector<Engine::Ref<Engine::Text>> m_TextArray; // one for each cell, row by row
};

} // namespace Match3Engine
