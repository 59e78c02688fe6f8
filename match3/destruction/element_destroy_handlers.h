#pragma once

#include "match3/destruction/element_destroy_handler_base.h"

namespace Match3Engine {

// A match that leaves nothing behind.
class Match3DestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

// A match whose pieces merge into a bonus piece.
class Match3BonusCombineDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

// Explosions, and skills that work like one.
class ExplosionDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

// All pieces of one colour, taken by an umbrella. Like a match it also hits what lies around them.
class UmbrellaDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

// A missile's target. A bonus piece goes off at once.
class MonkeyDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

// A piece that leaves the board through an exit.
class CollectDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

class NormalDestroyHandler final : public ElementDestroyHandlerBase {
public:
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay, int matchColor) override;
};

} // namespace Match3Engine
