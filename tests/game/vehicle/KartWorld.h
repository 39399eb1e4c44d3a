// Karts on simple test roads, with a race master controlled by the test.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxCSVDataPool.h"
#include "game/vehicle/RaceField.h"
#include "game/vehicle/YxVehicleRemoteController.h"
#include "game/vehicle/YxVehicleStats.h"

#include <source_location>

class TestMaster : public game::RaceField
{
    COMPONENT(TestMaster, game::RaceField)

public:
    void Enter(game::GameState state) { m_eState = state; }
    void Join(game::YxVehicleBase& car)
    {
        AddVehicle(car);
        rankedVehicles.push_back(car);
        game::YxEventManager::Init().AddListenerVehicle(car.Object(), *this, &TestMaster::Note);
    }
    void Rank(std::vector<engine::Handle<game::YxVehicleBase>> cars)
    {
        rankedVehicles = std::move(cars);
    }
    // Called for events from any car.
    std::function<void(game::YxVehicleEvent::Type)> m_OnEvent;
    // How often any car has sent this event.
    int CountOf(game::YxVehicleEvent::Type event) const
    {
        return static_cast<int>(std::count(m_Events.begin(), m_Events.end(), event));
    }

protected:
    void OnCreate() override
    {
        m_GameMode = game::eGameMode::SPEED;
        game::YxGameGlobals::m_ScriptGM = this;
    }

private:
    void Note(const game::YxVehicleNotify& notification)
    {
        m_Events.push_back(notification.m_Type);
        if (m_OnEvent)
            m_OnEvent(notification.m_Type);
    }

    std::vector<game::YxVehicleEvent::Type> m_Events;
};

class KartWorld
{
public:
    using Caller = std::source_location;

    KartWorld()
    {
        engine::Content::SetFolder("content");
        game::YxCSVDataPool::Init().LoadAllData();
    }

    void AddFlatGround(const glm::vec3& centre = {0, 0, 0}, const glm::vec2& size = {4000, 4000})
    {
        AddSheet("Road", game::m_LayerRoad, centre, {size.x, 0, 0}, {0, 0, size.y});
    }
    // Adds a parallelogram with the edges `a` and `b`. Seen from its front, b is to the left of a.
    engine::MeshCollider& AddSheet(const char* name, int layer, const glm::vec3& centre,
                                   const glm::vec3& a, const glm::vec3& b);
    // Adds a fence. For a car that runs into it, `along` points to the right.
    void AddFence(const glm::vec3& centre, const glm::vec3& along)
    {
        AddSheet("Fence", game::m_LayerFence, centre, along, {0, 6, 0}).sheet = true;
    }

    game::YxVehicleRemoteController& AddKart(const glm::vec3& position, float yaw = 0,
                                             game::DqPlayerType type = game::DqPlayerType::LOCAL);
    // For cars that weren't created with AddKart.
    void AddToRace(game::YxVehicleBase& car, game::DqPlayerType type);
    void StartRace();

    void Drive(float seconds) { m_World.RunSeconds(seconds); }
    // Drives until `isOver` is true, and returns the elapsed seconds. After `maxSeconds` seconds,
    // throws an exception that names the caller's file and line.
    float DriveUntil(const std::function<bool()>& isOver, float maxSeconds = 30,
                     Caller caller = Caller::current());
    void ReachSpeed(const game::YxVehicleBase& kart, float kilometresPerHour,
                    Caller caller = Caller::current());
    // Drifts to the right for `secondsOfSteer`, then steers back until the drift ends. Returns the
    // change of direction in degrees.
    float MeasureDriftTurn(game::YxVehicleRemoteController& kart, float secondsOfSteer,
                           Caller caller = Caller::current());

    engine::World m_World;
    TestMaster& m_Master = engine::SceneObject::Create("@GM").Add<TestMaster>();
};
