// A small track: a road along z between two fences, and karts to drive on it.
#pragma once

#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"

#include <gtest/gtest.h>

constexpr int RoadLayer = 8;
constexpr int FenceLayer = 10;
constexpr int CarLayer = 11;
constexpr int WheelLayer = 13;

class ContactRecorder : public engine::Component
{
    COMPONENT(ContactRecorder, engine::Component)

public:
    std::vector<std::string> m_TouchedObjects;    // names
    std::vector<std::string> m_SeparatedObjects;
    int m_StayCount = 0;
    engine::Contact m_LastContact;
    std::function<void(const engine::Contact&)> m_OnBegin;

    std::vector<std::string> m_EnteredNames;
    std::vector<std::string> m_ExitedNames;

protected:
    void OnContactBegin(const engine::Contact& contact) override;
    void OnContactStay(const engine::Contact& contact) override { ++m_StayCount; }
    void OnContactEnd(const engine::Contact& contact) override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
};

class Kart
{
public:
    Kart(const glm::vec3& position, float yaw = 0);

    engine::SceneObject& m_Object;
    engine::RigidBody& m_Body;
    engine::ConvexCollider& m_Hull;
    ContactRecorder& m_Contacts;
    std::vector<engine::Wheel*> m_Wheels;

    float Speed() const { return engine::Length(m_Body.Velocity()); }
    int CountGroundedWheels() const;
};

class TrackTest : public testing::Test
{
protected:
    TrackTest();

    // Builds a road of 6 m strips, with a separate collider for every 60 m.
    void BuildRoad(
        float length, std::function<float(float z)> height = [](float) { return 0.0f; });
    void BuildFences(float length, float halfWidth);
    engine::BoxCollider& AddBox(const std::string& name, const glm::vec3& position,
                                const glm::vec3& size);

    // Runs frames of exactly one physics step each, and calls `beforeEach` before each of them.
    void Steps(int count, const std::function<void()>& beforeEach = {});

    engine::World m_World;
    engine::Physics& m_Physics = engine::Physics::Get();
};
