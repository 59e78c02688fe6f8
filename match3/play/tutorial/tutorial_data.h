#pragma once

#include <string>
#include <vector>

#include "engine/base/maths.h"
#include "engine/render/texture.h"

namespace Match3Engine {

// One step of a level's tutorial. Cells are written (row, column), unlike everywhere else.
struct TutorialDetailData {
    // What the player must do: double tap the one cell, or swap the first towards the second.
    std::vector<Engine::Vec2> ForceSlipeHandMovePos;
    // Without that: two cells between which the hand shows a swipe. Any tap ends the step.
    std::vector<Engine::Vec2> SlipeHandMovePos;
    // The cells that stay light, at most 20.
    std::vector<Engine::Vec2> MaskItemIndex;
    // Where the speaker's head stands.
    Engine::Vec2 HeadPos{0, 0};
    // Key of what is said.
    std::string TutorialStr;
    Engine::Ref<Engine::Sprite> HeadImg;

    const std::vector<Engine::Vec2>& GetMaskItemIndexList() const { return MaskItemIndex; }
    void Reset() { *this = {}; }

    template <class V> void Fields(V& v) {
        v("ForceSlipeHandMovePos", ForceSlipeHandMovePos);
        v("SlipeHandMovePos", SlipeHandMovePos);
        v("MaskItemIndex", MaskItemIndex);
        v("HeadPos", HeadPos);
        v("TutorialStr", TutorialStr);
        v("HeadImg", HeadImg);
    }
};

// What a level teaches before the player's first free move.
struct TutorialData {
    bool isOpenTutorialData = false;
    std::vector<TutorialDetailData> dataList{1};

    // Nothing past the last step.
    const TutorialDetailData* GetTutorialDetailData(int index) const {
        return index < static_cast<int>(dataList.size()) ? &dataList[static_cast<size_t>(index)] : nullptr;
    }
    void Reset() {
        isOpenTutorialData = false;
        dataList.clear();
    }

    template <class V> void Fields(V& v) {
        v("isOpenTutorialData", isOpenTutorialData);
        v("dataList", dataList);
    }
};

} // namespace Match3Engine
