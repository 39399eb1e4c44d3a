// Gates around the mouth of a side road, which settle a car's choice of it. Like all guides they
// read contacts: their colliders are touchOnly, and lie on no layer that cars take for a fence.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"

namespace game
{
// Behind the mouth: who wanted the side road and comes here has missed it.
class HbShortcutRoad_CheckEnterFailed : public engine::Component
{
    COMPONENT(HbShortcutRoad_CheckEnterFailed, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;
};

// Before the mouth: these drivers don't choose the side road.
class HbShortcutRoad_ForcedClose : public engine::Component
{
    COMPONENT(HbShortcutRoad_ForcedClose, engine::Component)

protected:
    void OnContactBegin(const engine::Contact& contact) override;

private:
    std::vector<DqPlayerType> m_arrayCloseTarget{DqPlayerType::AI, DqPlayerType::REMOTE};
};
}    // namespace game
