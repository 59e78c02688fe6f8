/*
 * Throws random touches and skills at real levels and checks that each time the board comes to
 * rest its pieces are whole and in place. A round is 60 frames in which both fingers fidget, then
 * Rest lifts them and waits, then ExpectWholeBoard looks at every cell. The random numbers are
 * seeded with the level's number, so the touches can be repeated.
 */
#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "match3/play/board_waits.h"
#include "match3/play/skills/skill_mgr.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using Engine::Random;
using Phase = Engine::Touch::Phase;

// Two fingers all over the board, with skills between.
class RestlessFingers : public PlayTest {
protected:
    // The upper end of Range is left out, so the size itself is never an index. The list mustn't
    // be empty.
    template <class List> static const auto& OneOf(const List& list) {
        return list[static_cast<size_t>(Random::Range(0, static_cast<int>(list.size())))];
    }

    struct Finger {
        int id;
        bool isDown = false;
        Engine::Vec2 place{0, 0};

        // Takes no step, unlike PlayTest's Touch, so both fingers can act within one frame.
        void Feed(Phase phase) {
            Engine::Input::Feed(phase, place, id);
            isDown = phase != Phase::Ended;
        }
    };

    void Fidget(Finger& finger) {
        // Of six outcomes, 0 and 1 lift a finger that is down or press one that is up, 2 and 3
        // move it if it is down, and 4 and 5 leave it as it is.
        const int what = Random::Range(0, 6);
        if (what < 2 && finger.isDown) return finger.Feed(Phase::Ended);
        if (what < 2) {
            const auto& square = OneOf(Level()->CurFieldBoard()->SquareArray());
            finger.place = Engine::Vec2(Engine::Camera::Main()->WorldToScreen(square->GetPosition()));
            return finger.Feed(Phase::Began);
        }
        if (what > 3 || !finger.isDown) return;
        finger.place += Engine::Vec2(Random::Range(-60, 61), Random::Range(-60, 61));
        finger.Feed(Phase::Moved);
    }

    void ArmSkill() {
        const std::array skills{BoostType::FreeMove, BoostType::ExplodeArea, BoostType::CrossClear};
        Match3EngineMgr::S->SkillMgr()->OnSkillSelected(OneOf(skills), nullptr);
    }

    void Rest() {
        // A finger still down could hold a piece, and the board would not be at rest.
        for (Finger& finger : m_Fingers)
            if (finger.isDown) finger.Feed(Phase::Ended);
        WaitUntilStill wait(1.5f);
        // The limit ends the wait on a board that never comes to rest; the check after it then
        // tells what is wrong.
        for (int i = 0; i < 6000 && wait.keepWaiting(); ++i) Step();
    }

    Finger m_Fingers[2]{{0}, {1}};
};

TEST_F(RestlessFingers, LeaveEveryPieceInItsPlace) {
    // Level and frame time. At 0.1 s a frame is six times as long as usual, so pieces cover more
    // ground between two touches.
    for (const auto& [number, frameTime] : {std::pair(24, 1.0 / 60), {30, 1.0 / 60}, {16, 0.1}, {36, 0.1}}) {
        SCOPED_TRACE("level " + std::to_string(number));
        Random::SetSeed(static_cast<uint64_t>(number));
        const auto level = Match3LevelMgr::LoadLevelData(number);
        ASSERT_TRUE(level);
        level->maxMoveCount = 60;
        Load(level->DeepCopy());
        Begin();
        for (int round = 0; round < 20 && Level()->IsLevelPlaying(); ++round) {
            if (Random::Range(0, 4) == 0) ArmSkill();
            for (int i = 0; i < 60; ++i) {
                for (Finger& finger : m_Fingers) Fidget(finger);
                Step(1, frameTime);
            }
            Rest();
            if (Level()->IsLevelPlaying()) ExpectWholeBoard();
        }
        Leave();
    }
}
