// From the record of a player to his car, in a race as in the developers' play tool.
#pragma once

#include "game/context/YxRoomPlayer.h"
#include "game/factory/YxFactory.h"

namespace game
{
struct tagCarPartsInfo;
}

namespace game::CarSetUp
{
using StartPoints = std::vector<engine::Handle<engine::SceneObject>>;

inline const std::string StartPointRoot = "@StartPointRoot";

// By slot. Without their group there are none, and a line says so.
StartPoints FindStartPoints(const engine::SceneObject* group);

// Rows of the item database. They take the slots in order, leave the player's free, and belong to
// no team. An unknown one costs a line.
std::vector<YxRoomPlayer> ComputerDrivers(std::span<const int> ids, int localSlot);

// The default body's, if the tables lack this one.
const tagCarPartsInfo* RowOfBody(int body);

// With its driver seated, at its parent's origin, and without stats. None, with a line, if the
// factory makes none.
YxVehicleBase* MakeCar(const YxRoomPlayer& player, engine::SceneObject* parent,
                       const VehicleOptions& options);
}    // namespace game::CarSetUp
