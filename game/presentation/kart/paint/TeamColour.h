// Turns a kart's paint red or blue in team races.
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
    // Fades to the team's colour within a second, in routines of `runner`. Changes the first
    // material of each active renderer in `bodyRoot`, but only if the renderer has a "_BB"
    // material. Teams other than red count as blue.
    void Apply(engine::Component& runner, const engine::SceneObject& bodyRoot,
               DqTeamColor team) const;

private:
    engine::Routine RoutineApplyTeamColor(std::shared_ptr<engine::Material> material,
                                          engine::Colour team) const;

    float ConstOriginalColorRatio = 0.12f;    // fraction of its own colour that the paint keeps
};
}    // namespace game
