#pragma once

#include <memory>
#include <string>

#include "engine/render/texture.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/core/types.h"
#include "match3/play/targets/target_data.h"

namespace Match3Engine {

// Counts one target of the level.
class ITargetHandler {
public:
    virtual ~ITargetHandler() = default;
    // One was collected there; the arguments are those of the event that told it.
    virtual void OnTargetCollected(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount,
                                   Tovin::Args args) = 0;
    virtual bool IsTargetFinished() const = 0;
    virtual int GetCurCount() const = 0;
    virtual int GetTotalCount() const = 0;
};

// The count changes at once. What flies to the level's screen meanwhile only shows it.
class TargetHandler : public ITargetHandler {
public:
    explicit TargetHandler(const TargetItemData& target);
    void OnTargetCollected(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount,
                           Tovin::Args args) final;
    bool IsTargetFinished() const override { return m_CurCount >= m_TotalCount; }
    int GetCurCount() const final { return m_CurCount; }
    int GetTotalCount() const final { return m_TotalCount; }

    // Lets the picture jump to the target's place, after so many seconds.
    static void JumpTargetItem(Engine::Vec3 start, ElementSubType kind, int subId,
                               const Tovin::Ref<Engine::Sprite>& sprite, const std::string& templatePath,
                               float delay);

protected:
    virtual void Fly(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount, Tovin::Args args);
    // The picture has reached the screen.
    static void OnArrived(ElementSubType kind, int subId);

private:
    int m_CurCount = 0;
    int m_TotalCount;
};

class TargetCollectHander_ItemNormal final : public TargetHandler {
public:
    using TargetHandler::TargetHandler;

protected:
    void Fly(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount, Tovin::Args args) override;
};

class TargetCollectHander_PenContainer final : public TargetHandler {
public:
    using TargetHandler::TargetHandler;

protected:
    void Fly(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount, Tovin::Args args) override;
};

class TargetCollectHander_GoldFishBowl final : public TargetHandler {
public:
    using TargetHandler::TargetHandler;
    static void GoldfishBowlTargetItem(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount);

protected:
    void Fly(Engine::Vec3 start, ElementSubType kind, int subId, int layerCount, Tovin::Args args) override;
};

// These bear the names of the target types. As every target counts alike, the factory needs neither.
class TargetCollectGivenCountHandler final : public TargetHandler {
public:
    using TargetHandler::TargetHandler;
};
class TargetCollectAllHandler final : public TargetHandler {
public:
    using TargetHandler::TargetHandler;
};

class TargetHandlerFactory final : public Tovin::TSingleton<TargetHandlerFactory> {
public:
    std::unique_ptr<ITargetHandler> CreateTargetHandler(const TargetItemData& target);
};

} // namespace Match3Engine
