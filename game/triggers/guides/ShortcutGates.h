// Gates around the entrance of a side road that settle whether a car takes it. Like all guides,
// they react to contacts: their colliders are touchOnly, and not on a layer that cars treat as a
// fence.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"

namespace game
{
// A gate behind the entrance. A car that gets here has missed the side road that it wanted to take.
class HbShortcutRoad_CheckEnterFailed : public engine::Component
{
    COMPONENT(HbShortcutRoad_CheckEnterFailed, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;
};

// A gate before the entrance that keeps players of the given types off the side road.
class HbShortcutRoad_ForcedClose : public engine::Component
{
    COMPONENT(HbShortcutRoad_ForcedClose, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    std::vector<DqPlayerType> m_arrayCloseTarget{DqPlayerType::AI, DqPlayerType::REMOTE};
};
}    // namespace game
