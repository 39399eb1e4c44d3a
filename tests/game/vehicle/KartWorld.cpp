/*
 * Builds roads and karts from bare scene objects and moves the race forward for the tests. AddKart
 * assembles the objects of a kart and hands it to AddToRace, which registers it with the race
 * master and gives it stats. StartRace then leads all registered cars into the running game, so
 * karts have to be added before it. ReachSpeed and MeasureDriftTurn wait with DriveUntil, which
 * fails instead of hanging.
 */
#include "tests/game/vehicle/KartWorld.h"

#include "engine/base/Format.h"

#include <stdexcept>

using namespace engine;
using namespace game;

DESCRIBE(TestMaster)

MeshCollider& KartWorld::AddSheet(const char* name, int layer, const glm::vec3& centre,
                                  const glm::vec3& a, const glm::vec3& b)
{
    SceneObject& sheet = SceneObject::Create(name);
    sheet.SetLayer(layer);
    // `centre` is the middle of the sheet, so the first corner lies half of both edges away. With
    // edges of 4000 along x and z around the origin, it is (-2000, 0, -2000).
    const glm::vec3 corner = centre - (a + b) * 0.5f;
    MeshCollider& collider = sheet.Add<MeshCollider>();
    // The triangles share the diagonal between corner + b and corner + a. Both wind the same way
    // round, so the whole sheet faces one side.
    collider.SetTriangles({{corner, corner + b, corner + a, corner + a + b}, {0, 1, 2, 2, 1, 3}});
    return collider;
}

YxVehicleRemoteController& KartWorld::AddKart(const glm::vec3& position, float yaw,
                                              DqPlayerType type)
{
    SceneObject& kart = SceneObject::Create("Kart");
    kart.SetPose(position, AngleAxis(yaw, Up));
    kart.SetLayer(m_LayerVehicle);
    SceneObject::Create("KeyRoot", &SceneObject::Create("MainRoot", &kart));
    SceneObject& hull = SceneObject::Create("Collision", &kart);
    hull.SetLocalPosition({0, 0.5f, 0});
    hull.Add<BoxCollider>().size = {1.2f, 0.7f, 1.9f};
    const glm::vec3 discs[] = {{-0.64f, 0.28f, 0.71f},
                               {0.64f, 0.28f, 0.71f},
                               {-0.64f, 0.28f, -0.69f},
                               {0.64f, 0.28f, -0.69f}};
    const char* const names[] = {"DiscBrakeFL", "DiscBrakeFR", "DiscBrakeRL", "DiscBrakeRR"};
    for (int i = 0; i < 4; ++i)
        SceneObject::Create(names[i], &kart).SetLocalPosition(discs[i]);

    // The controller is added last, when all the named child objects already exist.
    YxVehicleRemoteController& car = kart.Add<YxVehicleRemoteController>();
    AddToRace(car, type);
    return car;
}

void KartWorld::AddToRace(YxVehicleBase& car, DqPlayerType type)
{
    car.m_PlayerType = type;
    car.m_IsLocalSimulate = true;
    // Every car gets the first row of the parts table, so all have equal base values. The table
    // must not be empty.
    car.m_CarPartsInfo = &*YxCSVDataPool::Init().IfCarParts.data().begin();
    // The global refers to one car, so a second LOCAL car would take the place of the first.
    if (type == DqPlayerType::LOCAL)
        YxGameGlobals::m_ScriptVL = car;
    m_Master.Join(car);
    YxVehicleStats& stats = car.Object().Add<YxVehicleStats>();
    stats.InitializeStats({float(car.m_CarPartsInfo->i_max_speed),
                           float(car.m_CarPartsInfo->i_max_accel), 0,
                           float(car.m_CarPartsInfo->i_max_power)},
                          YxVehicleStats::PARTS);
    stats.Apply();
    car.m_Stops.EnablePhysics(false);
}

void KartWorld::StartRace()
{
    m_Master.Enter(GameState::CAMERA_TIME);
    m_World.RunFrame(1.0 / 60);
    m_World.RunFrame(1.0 / 60);
    m_Master.Enter(GameState::ON_GAME);
    for (const auto& car : m_Master.Vehicles())
        car->SetStart();
    if (YxVehicleBase* local = YxGameGlobals::GetVehicleLOCAL())
        local->RaceOnState(true);
}

float KartWorld::DriveUntil(const std::function<bool()>& isOver, float maxSeconds, Caller caller)
{
    const double begin = m_World.Time().GameTime();
    const auto seconds = [&] { return static_cast<float>(m_World.Time().GameTime() - begin); };
    // The condition is tested before the time limit. If it already holds, the result is 0 and no
    // frame runs; if the last frame fulfils it, that still counts.
    while (!isOver())
    {
        if (seconds() > maxSeconds)
            throw std::runtime_error(
                Format("{0}:{1}: the awaited state wasn't reached within {2} s", caller.file_name(),
                       caller.line(), maxSeconds));
        m_World.RunFrame(1.0 / 60);
    }
    return seconds();
}

void KartWorld::ReachSpeed(const YxVehicleBase& kart, float kilometresPerHour, Caller caller)
{
    DriveUntil([&] { return kart.m_Drive->m_CurrentSpeedPerHour >= kilometresPerHour; }, 30,
               caller);
}

float KartWorld::MeasureDriftTurn(YxVehicleRemoteController& kart, float secondsOfSteer,
                                  Caller caller)
{
    // Compares directions of travel, not of the kart's body, which can point elsewhere during a
    // drift.
    const glm::vec3 before = kart.Velocity();
    kart.m_Input.OnRightPress(true);
    kart.m_Input.OnDriftRightPress(true);
    Drive(secondsOfSteer);
    kart.m_Input.OnRightPress(false);
    // Steering left ends the drift; the key is released afterwards so that it doesn't affect later
    // driving.
    kart.m_Input.OnLeftPress(true);
    DriveUntil([&] { return !kart.m_Drift->m_OnDriftState; }, 4, caller);
    kart.m_Input.OnLeftPress(false);
    return SignedAngle(before, kart.Velocity(), Up);
}
