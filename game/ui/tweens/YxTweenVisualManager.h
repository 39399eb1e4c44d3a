// Plays or restarts this object's YxTweenAnimations when the component is enabled, and pauses,
// rewinds or kills them when it is disabled. By default, it does neither.
#pragma once

#include "game/ui/tweens/YxTweenAnimation.h"

namespace game
{
class YxTweenVisualManager : public engine::Component
{
    COMPONENT(YxTweenVisualManager, engine::Component)

public:
    enum class OnEnableBehaviour
    {
        None,
        Play,
        Restart,
        // Restarts in the next frame, from the pose that the object has by then.
        RestartFromSpawnPoint
    };
    enum class OnDisableBehaviour
    {
        None,
        Pause,
        Rewind,
        Kill,
        KillAndComplete,
        DestroyObject
    };

protected:
    void OnCreate() override;
    void OnEnable() override;
    void Frame(float seconds) override;
    void OnDisable() override;

private:
    void ForEachTween(void (engine::Tween::*order)() const) const;

    OnEnableBehaviour onEnableBehaviour = OnEnableBehaviour::None;
    OnDisableBehaviour onDisableBehaviour = OnDisableBehaviour::None;

    bool _requiresRestartFromSpawnPoint = false;
    std::vector<engine::Handle<YxTweenAnimation>> _animComponents;
};
DESCRIBE_ENUM(YxTweenVisualManager::OnEnableBehaviour, None, Play, Restart, RestartFromSpawnPoint)
DESCRIBE_ENUM(YxTweenVisualManager::OnDisableBehaviour, None, Pause, Rewind, Kill, KillAndComplete,
              DestroyObject)
}    // namespace game
