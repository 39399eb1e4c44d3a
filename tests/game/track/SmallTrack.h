// A hilly, banked circuit of 500 m, and a car that stays where the test puts it.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"
#include "tests/game/track/SmallPlan.h"
#include "tools/track/TrackScene.h"

#include <gtest/gtest.h>

// Answers with whatever the test has put in its fields. With the default size of zero, its box is
// a mere point.
class TestCar : public game::TracedCar
{
    COMPONENT(TestCar, game::TracedCar)

public:
    glm::vec3 Velocity() const override { return m_Velocity; }
    std::optional<game::OBB> GetOBB() const override { return game::OBB(Object(), m_Size); }

    glm::vec3 m_Velocity{0};
    glm::vec3 m_Size{0};
};

class SmallTrack : public testing::Test
{
protected:
    // m_Line is built from m_Plan and m_Faults, so both must stay declared before it: members are
    // initialised in the order of their declarations, whatever this list says.
    SmallTrack() : m_Line(m_Plan = SmallPlan(), m_Faults) {}

    // Loads the track; `change` can modify its segments first.
    void Load(const std::function<void(const std::vector<game::YxRoadPlane*>&)>& change = {})
    {
        track::TrackScene scene = track::BuildScene(m_Plan, m_Line, "Small");
        if (change)
            change(scene.root->GetAllInSubtree<game::YxRoadPlane>(engine::Search::WithInactive));
        // The template takes over the scene, so `change` must not keep its pointers.
        m_World.ActiveScene().Fill(engine::Template(std::move(scene.root)));
        m_Track = game::YxGameGlobals::m_ScriptTrackM;
        m_World.RunFrame(1.0 / 60);
    }

    // Needs a loaded track. The car is registered before Put, whose frame is the first to trace
    // it.
    TestCar& AddCar(float metres)
    {
        TestCar& car = engine::SceneObject::Create("Car").Add<TestCar>();
        m_Track->AddMovingTarget(car.Object());
        Put(car, metres);
        return car;
    }

    // Puts the car on the road, this many metres from the start line.
    void Put(TestCar& car, float metres, float above = 0.3f)
    {
        const track::RoadFrame frame = m_Line.At(metres);
        car.Object().SetPosition(frame.centre + frame.up * above);
        m_World.RunFrame(1.0 / 60);
    }

    // Moves one metre per frame, forwards or backwards, so that the track sees each place on the
    // way. From -10 to 10 the loop ends at 9, and the last Put lands exactly on `to`.
    void Drive(TestCar& car, float from, float to)
    {
        const float step = to > from ? 1.0f : -1.0f;
        for (float metres = from; std::abs(to - metres) >= 1; metres += step)
        {
            car.m_Velocity = m_Line.At(metres).forward * step * 20.0f;
            Put(car, metres);
        }
        Put(car, to);
    }

    float Lap() const { return m_Line.Length(); }

    engine::World m_World;
    track::TrackPlan m_Plan;
    std::vector<std::string> m_Faults;
    track::RoadLine m_Line;
    engine::Handle<game::YxTrackSystem> m_Track;
};
