// Gates around the entrance of a side road that update a car's choice of a shortcut. The choice has
// no effect on where the car drives. The gates' colliders must be touchOnly, so that cars drive
// through them, and must not be on a layer that cars treat as a fence.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"

namespace game
{
// A gate past the entrance of a side road. Clears the shortcut choice of cars that have missed the
// entrance.
class HbShortcutRoad_CheckEnterFailed : public engine::Component
{
    COMPONENT(HbShortcutRoad_CheckEnterFailed, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;
};

// A gate before the entrance of a side road. Clears the shortcut choice of cars whose player type
// is in m_arrayCloseTarget.
class HbShortcutRoad_ForcedClose : public engine::Component
{
    COMPONENT(HbShortcutRoad_ForcedClose, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    std::vector<DqPlayerType> m_arrayCloseTarget{DqPlayerType::AI, DqPlayerType::REMOTE};
};
}    // namespace game
