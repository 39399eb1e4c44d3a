// Builds cars for races and for the developers' play tool.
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

// Returns the start points in `group`, in the order of their slots. Logs an error if `group` is
// null.
StartPoints FindStartPoints(const engine::SceneObject* group);

// Creates a computer driver for each of these ids of the item database. The drivers fill the slots
// in order, except the local player's, and have no team. Unknown ids are logged and skipped.
std::vector<YxRoomPlayer> ComputerDrivers(std::span<const int> ids, int localSlot);

// Returns the table row of `body`, or of the default body if there is none.
const tagCarPartsInfo* RowOfBody(int body);

// Creates a car without stats as a child of `parent`, and seats the driver if the car is shown.
// Logs an error and returns null if the factory can't create the car.
YxVehicleBase* MakeCar(const YxRoomPlayer& player, engine::SceneObject* parent,
                       const VehicleOptions& options);
}    // namespace game::CarSetUp
