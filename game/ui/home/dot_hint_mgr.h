#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
enum class DotHintType { None, Exclamation, Dot };

// Puts a small mark on a button behind which something waits for the player, and counts the rewards of maps
// and chapters that do.
class DotHintMgr final : public Tovin::TSingleton<DotHintMgr> {
public:
    using Element = Tovin::Ref<Tovin::SceneObject>;

    // In place of the one that the element has. The position counts from its centre.
    void AddDot(const Element& element, DotHintType type, Engine::Vec2 position);
    void RemoveDot(const Element& element);

    // Maps that are passed from the first one on, and not rewarded yet.
    int GetMapRewardNum() const;
    // Opened chapters whose item wasn't taken. The first one has none.
    int GetMapStoryShowItemNum() const;

protected:
    void OnSingletonInit() override;

private:
    struct Mark {
        Element element, dot;
    };
    std::vector<Tovin::Ref<Tovin::SceneObject>> m_DotObjs; // templates
    std::vector<Mark> m_DotDic;
};

} // namespace Corvanta::Game
