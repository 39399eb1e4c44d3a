// A car as the track knows it: something that moves along roads. YxVehicleBase derives from this.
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
    virtual glm::vec3 Velocity() const = 0;    // of the body, m/s

    // The box around the body; needed only on roads that test boxes.
    virtual std::optional<OBB> GetOBB() const { return std::nullopt; }

    virtual DqPlayerType GetPlayerType() const { return DqPlayerType::LOCAL; }
    virtual bool IsInDragonRush() const { return false; }    // things on the road don't stop it

    // The choice of a shortcut, kept by the waypoint lines and read by the volumes around its
    // entry.
    float m_EnterShortcutRoadRatio = 1;
    bool m_IsCalculatedEnterShortcutRoad = true;
    bool m_IsEnterShortcutRoad = true;
    int m_TargetShortcutRoadNumber = 0;
};
}    // namespace game
