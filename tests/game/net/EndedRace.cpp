/*
 * Each ranked car gets an object of its own, switched off before the vehicle is added, and
 * receives just a slot, team and final time.
 */
#include "tests/game/net/EndedRace.h"

#include "game/vehicle/YxVehicleBase.h"

DESCRIBE(EndedRace)

void EndedRace::Rank(int slot, float seconds, game::DqTeamColor team)
{
    engine::SceneObject& object = engine::SceneObject::Create("Car");
    object.SetActive(false);
    game::YxVehicleBase& car = object.Add<game::YxVehicleBase>();
    car.m_PlayerSlot = slot;
    car.m_Team = team;
    car.m_Progress.SetFinalRecord(seconds);
    rankedVehicles.push_back(car);
}
