#pragma once

namespace Match3Engine {

// Why the bot would like a cell to be hit, as of the moves that it judged last.
struct AutoTestScore {
    float umbrellaPowerScore = 0;
    float impactBlockScore = 0;
    float impactTargetScore = 0;
    float impactAssisObjScore = 0;
    float createBombScore = 0;
    float impactObjUnderDrinksScore = 0;
    float impactObjUnderPreseScore = 0;
    float inRange8Score = 0;
    float inRange16Score = 0;

    void Clear() { *this = {}; }
    float GetScore() const {
        return umbrellaPowerScore + impactBlockScore + impactTargetScore + impactAssisObjScore +
               createBombScore + impactObjUnderDrinksScore + impactObjUnderPreseScore + inRange8Score +
               inRange16Score;
    }
};

} // namespace Match3Engine
