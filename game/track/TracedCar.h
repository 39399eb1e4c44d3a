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
    virtual glm::vec3 Velocity() const = 0;    // of the body, m/s

    // The box around the body. Only needed on roads that test boxes.
    virtual std::optional<OBB> GetOBB() const { return std::nullopt; }

    virtual DqPlayerType GetPlayerType() const { return DqPlayerType::LOCAL; }
    virtual bool IsInDragonRush() const { return false; }    // such a car ignores items on the road

    // The car's choice of a shortcut, shared by the waypoint lines and the triggers around the
    // shortcut's entrance.
    float m_EnterShortcutRoadRatio = 1;
    bool m_IsCalculatedEnterShortcutRoad = true;
    bool m_IsEnterShortcutRoad = true;
    int m_TargetShortcutRoadNumber = 0;
};
}    // namespace game
