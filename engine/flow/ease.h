#pragma once

namespace Engine {

// clang-format off
enum class Ease {
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
};

// clang-format on

// How far a change has come at the fraction t of its time: 0 at 0 and 1 at 1, beyond them in between for the
// springy ones. The amplitude is how far elastic and back swing over, the period how long one elastic swing
// takes, as a fraction. An elastic amplitude below 1 counts as 1.
float Eased(Ease ease, float t, float amplitude = 1, float period = 0.3f);

} // namespace Engine
