// The player's kart, a computer car and a remote car, far apart on the plain and all at 100 km/h.
#pragma once

#include "engine/audio/AudioReverbFilter.h"
#include "engine/object/Template.h"
#include "game/core/motion/Speed.h"
#include "tests/game/vehicle/KartTest.h"

class ThreeCars : public KartTest
{
protected:
    using Car = game::YxVehicleRemoteController;
    using Event = game::YxVehicleEvent::Type;

    // Takes the place of both the race camera and the HUD. The counters only grow, so tests
    // compare them with an earlier count or a known total; shakePower and farClipDistance hold the
    // latest state.
    struct CameraRecorder : game::RaceCamera, game::RaceHud
    {
        CameraRecorder()
        {
            // The casts pick which of the two roles is registered. The destructor withdraws both,
            // or the globals would point to a dead object.
            game::YxGameGlobals::Use(static_cast<RaceCamera*>(this));
            game::YxGameGlobals::Use(static_cast<RaceHud*>(this));
            filter.SetEnabled(false);
        }
        ~CameraRecorder() override
        {
            game::YxGameGlobals::Use(static_cast<RaceCamera*>(nullptr));
            game::YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
        }
        engine::Component* AsComponent() override { return &filter; }
        void Shake(float, const glm::vec3&, const glm::vec3&, float) override { ++jolts; }
        void ShakeNewTrigger(float power, bool active) override { shakePower = active ? power : 0; }
        void SetCameraFarClipPlane(float metres) override { farClipDistance = metres; }
        void MoveToCamera(const glm::vec3&) override { ++moves; }
        void DriftEndAction() override { ++driftEnds; }

        engine::AudioReverbFilter& filter =
            engine::SceneObject::Create("Camera").Add<engine::AudioReverbFilter>();
        int jolts = 0, moves = 0, driftEnds = 0;
        float shakePower = 0, farClipDistance = 0;
    };

    // The karts are members, so they already exist when this body runs. The speed is set after the
    // cars have had 0.2 s on the ground: 100 km/h is about 27.8 m/s along z.
    ThreeCars()
    {
        AddFlatGround();
        StartRace();
        Drive(0.2f);
        m_Remote.m_PlayerType = game::DqPlayerType::REMOTE;
        m_Remote.m_IsLocalSimulate = false;
        for (Car* car : m_Cars)
            car->SetVelocity(engine::Forward * game::KMHToMPS(100));
        Drive(0.1f);
    }

    // Creates a volume that contains the car for the next few seconds. `fields` are those of its
    // component.
    static engine::SceneObject& AddVolumeAround(const Car& car, const std::string& fields,
                                                const std::string& children = "",
                                                const std::string& kind = "trigger")
    {
        // The box reaches 15 m to each side, so it misses the next car 100 m away, and 150 m
        // ahead, about 5.4 s at 100 km/h. fields and children are pasted into the text unchanged
        // and must be valid there; kind names the collider flag to set.
        const auto original = engine::Template::FromText(
            R"({ "name": "Trigger", "components": [{ "type": "BoxCollider", "size": [30, 8, 300], ")" +
                kind + R"(": true }, { )" + fields + R"( }], "children": [)" + children + "] }",
            "a test");
        return *engine::Instantiate(original, car.BodyPosition(), engine::NoRotation);
    }
    void Lift(engine::SceneObject& volume)
    {
        // Moving the volume instead of destroying it keeps its component alive to handle the exit.
        // The drive gives physics time to notice.
        volume.SetPosition(volume.Position() + engine::Up * 500.0f);
        Drive(0.1f);
    }

    // Declared before the karts, so that camera and HUD are registered when the karts are made.
    CameraRecorder m_CameraRecorder;
    Car& m_Player = AddKart({0, 0.1f, 0});
    Car& m_Computer = AddKart({100, 0.1f, 0}, 0, game::DqPlayerType::AI);
    Car& m_Remote = AddKart({200, 0.1f, 0}, 0, game::DqPlayerType::REMOTE);
    const std::array<Car*, 3> m_Cars{&m_Player, &m_Computer, &m_Remote};
};
