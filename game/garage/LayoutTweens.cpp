/*
 * Finds tweens by id or by component and switches or restarts them.
 */
#include "game/garage/LayoutTweens.h"

#include "game/ui/tweens/YxTweenAnimation.h"

namespace game
{
engine::Tween SwitchTweens(const engine::SceneObject& object, std::string_view fromId,
                           std::string_view toId)
{
    // Paused first, because both sets would otherwise move the same object at once.
    for (const engine::Tween& tween : engine::FindTweens(object, fromId))
        tween.Pause();
    engine::Tween last;
    for (const engine::Tween& tween : engine::FindTweens(object, toId))
        (last = tween).RestartFromHere();
    return last;
}

void ShowWithTweens(engine::SceneObject& object)
{
    // Activated before the search, which covers only the active subtree.
    object.SetActive(true);
    for (const YxTweenAnimation* const animation : object.GetAllInSubtree<YxTweenAnimation>())
        animation->tween.Restart();
}
}    // namespace game
