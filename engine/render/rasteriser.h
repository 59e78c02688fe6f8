#pragma once

#include <memory>

#include "engine/backend/pictures.h"

namespace Engine {

// Draws pictures on other threads before they are needed, as a screen full of them takes a good part of a
// second.
class Rasteriser {
public:
    struct Job;
    using Handle = std::shared_ptr<Job>;
    static Handle Start(std::shared_ptr<const Pictures::Drawing> drawing, float scale);
    // As ForCard makes it. Waits where it isn't done; what wasn't begun is drawn here. Throws what the
    // drawing threw.
    static bool IsDone(const Job& job);
    static Pixels Finish(Job& job);
};

} // namespace Engine
