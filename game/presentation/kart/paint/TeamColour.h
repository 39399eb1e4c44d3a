// In a team race a kart's paint turns red or blue.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/render/Material.h"
#include "game/context/GameMode.h"

namespace game
{
class TeamColour
{
    GROUP(TeamColour)

public:
    // Within a second, in routines of `runner`: the first material of all that is active from
    // `bodyRoot` down and has a "_BB" material. Whoever isn't red is blue.
    void Apply(engine::Component& runner, const engine::SceneObject& bodyRoot,
               DqTeamColor team) const;

private:
    engine::Routine RoutineApplyTeamColor(std::shared_ptr<engine::Material> material,
                                          engine::Colour team) const;

    float ConstOriginalColorRatio = 0.12f;    // of its own colour that the paint keeps
};
}    // namespace game
