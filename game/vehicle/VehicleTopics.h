// All topics of one car, as only the car and its topics may touch them.
#pragma once

#include "game/vehicle/Chassis.h"
#include "game/vehicle/course/Collisions.h"
#include "game/vehicle/course/DrivingStatistics.h"
#include "game/vehicle/course/PassThrough.h"
#include "game/vehicle/course/Progress.h"
#include "game/vehicle/course/Respawn.h"
#include "game/vehicle/course/WrongWay.h"
#include "game/vehicle/drift/Drift.h"
#include "game/vehicle/drift/DriftGauge.h"
#include "game/vehicle/drift/DriftSwing.h"
#include "game/vehicle/driving/AutoDrive.h"
#include "game/vehicle/driving/BodyLean.h"
#include "game/vehicle/driving/Drive.h"
#include "game/vehicle/driving/Grip.h"
#include "game/vehicle/driving/Ground.h"
#include "game/vehicle/driving/Motion.h"
#include "game/vehicle/driving/Road.h"
#include "game/vehicle/driving/SlipForce.h"
#include "game/vehicle/items/ActiveSkill.h"
#include "game/vehicle/items/Flatten.h"
#include "game/vehicle/items/ItemAim.h"
#include "game/vehicle/items/ItemHits.h"
#include "game/vehicle/items/ItemSlots.h"
#include "game/vehicle/items/PatternRegister.h"
#include "game/vehicle/speed/Boosts.h"
#include "game/vehicle/speed/GaugeBooster.h"
#include "game/vehicle/speed/MomentBooster.h"
#include "game/vehicle/speed/SlipStreamState.h"
#include "game/vehicle/speed/SlowDowns.h"
#include "game/vehicle/speed/Stops.h"
#include "game/vehicle/tuning/Performance.h"

namespace game
{
// The car passes itself in, and each topic is built with that same reference, so this set must not
// outlive its car. It can't be copied, because topics such as Road forbid it; a copy would still
// work on the first car.
struct VehicleTopics
{
    GROUP(VehicleTopics)

public:
    // Needs no initialisers for the topics, since each has its own below.
    explicit VehicleTopics(YxVehicleBase& car) : m_Car(car) {}

    // Must stay the first field. Fields are initialised in the order of their declaration, and
    // each topic below takes m_Car; declared after them, it would be used before it refers to a
    // car.
    YxVehicleBase& m_Car;
    // Topics are built from here downwards and destroyed in reverse. A topic's constructor must
    // therefore not use the state of one that is declared further down.
    Chassis m_Chassis{m_Car};
    Performance m_Performance{m_Car};
    Motion m_Motion{m_Car};
    Ground m_Ground{m_Car};
    Road m_Road{m_Car};
    Drive m_Drive{m_Car};
    Grip m_Grip{m_Car};
    SlipForce m_SlipForce{m_Car};
    BodyLean m_BodyLean{m_Car};
    AutoDrive m_AutoDrive{m_Car};
    Drift m_Drift{m_Car};
    DriftSwing m_DriftSwing{m_Car};
    DriftGauge m_DriftGauge{m_Car};
    Boosts m_Boosts{m_Car};
    GaugeBooster m_GaugeBooster{m_Car};
    MomentBooster m_MomentBooster{m_Car};
    SlipStreamState m_SlipStream{m_Car};
    SlowDowns m_SlowDowns{m_Car};
    Stops m_Stops{m_Car};
    Progress m_Progress{m_Car};
    WrongWay m_WrongWay{m_Car};
    Collisions m_Collisions{m_Car};
    PassThrough m_PassThrough{m_Car};
    Respawn m_Respawn{m_Car};
    DrivingStatistics m_Statistics{m_Car};
    ItemSlots m_Slots{m_Car};
    ItemAim m_Aim{m_Car};
    ActiveSkill m_ActiveSkill{m_Car};
    PatternRegister m_Patterns{m_Car};
    ItemHits m_Hits{m_Car};
    Flatten m_Flatten{m_Car};
};
}    // namespace game
