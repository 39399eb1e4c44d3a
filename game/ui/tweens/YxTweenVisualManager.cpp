/*
 * Finds the object's YxTweenAnimations once, on creation, and passes one order to all their tweens
 * when the component is enabled or disabled. ForEachTween does the passing, so the two handlers
 * only choose the order. RestartFromSpawnPoint is the exception: OnEnable sets a flag and Frame
 * carries the restart out.
 */
#include "game/ui/tweens/YxTweenVisualManager.h"

namespace game
{
DESCRIBE(YxTweenVisualManager, onEnableBehaviour, onDisableBehaviour)

void YxTweenVisualManager::OnCreate()
{
    // Animations added to the object after this point are not controlled, because the list is
    // never rebuilt.
    for (engine::Component* component : Object().Components())
        if (auto* const animation = dynamic_cast<YxTweenAnimation*>(component))
            _animComponents.emplace_back(animation);
}

void YxTweenVisualManager::ForEachTween(void (engine::Tween::*order)() const) const
{
    for (const auto& animation : _animComponents)
        if (animation)
            (animation->tween.*order)();
}

void YxTweenVisualManager::OnEnable()
{
    if (onEnableBehaviour == OnEnableBehaviour::Play)
        ForEachTween(&engine::Tween::Play);
    else if (onEnableBehaviour == OnEnableBehaviour::Restart)
        ForEachTween(&engine::Tween::Restart);
    else if (onEnableBehaviour == OnEnableBehaviour::RestartFromSpawnPoint)
        _requiresRestartFromSpawnPoint = true;
}

void YxTweenVisualManager::Frame(float seconds)
{
    // Clears the flag while testing it, so that one enable causes one restart.
    if (std::exchange(_requiresRestartFromSpawnPoint, false))
        ForEachTween(&engine::Tween::RestartFromHere);
}

void YxTweenVisualManager::OnDisable()
{
    // Drops a restart that no frame has carried out yet; otherwise it would still run after the
    // next enable, whatever that enable asked for.
    _requiresRestartFromSpawnPoint = false;
    switch (onDisableBehaviour)
    {
    case OnDisableBehaviour::None:
        break;
    case OnDisableBehaviour::Pause:
        ForEachTween(&engine::Tween::Pause);
        break;
    case OnDisableBehaviour::Rewind:
        ForEachTween(&engine::Tween::Rewind);
        break;
    case OnDisableBehaviour::KillAndComplete:
        ForEachTween(&engine::Tween::Complete);
        [[fallthrough]];
    case OnDisableBehaviour::Kill:
        ForEachTween(&engine::Tween::Kill);
        break;
    case OnDisableBehaviour::DestroyObject:
        ForEachTween(&engine::Tween::Kill);
        Object().Destroy();
        break;
    }
}
}    // namespace game
