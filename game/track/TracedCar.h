// A car as the track sees it: something that moves along roads. YxVehicleBase derives from this.
#pragma once

#include "engine/object/SceneObject.h"
#include "game/context/GameMode.h"
#include "game/track/OBB.h"

#include <optional>

namespace game
{
class TracedCar : public engine::Component
{
    COMPONENT(TracedCar, engine::Component)

public:
    virtual glm::vec3 Velocity() const = 0;    // m/s

    // The box around the car's body. Used only on segments with m_IsUseOBBCheck.
    virtual std::optional<OBB> GetOBB() const { return std::nullopt; }

    virtual DqPlayerType GetPlayerType() const { return DqPlayerType::LOCAL; }
    // True while an item such as the dragon rush drives the car, or a skill makes it invincible.
    virtual bool IsInRush() const { return false; }

    // The car's choice of a shortcut, updated by YxWayPointManager and the shortcut gates. It has
    // no effect on where the car drives.
    float m_EnterShortcutRoadRatio = 1;
    bool m_IsCalculatedEnterShortcutRoad = true;
    bool m_IsEnterShortcutRoad = true;
    int m_TargetShortcutRoadNumber = 0;
};
}    // namespace game
