/*
 * Connects the kart world to GoogleTest, which builds a new fixture, and so a new world, for every
 * test.
 */
#pragma once

#include "tests/game/vehicle/KartWorld.h"
#include "tests/game/vehicle/MutableState.h"

#include <gtest/gtest.h>

class KartTest : public testing::Test, protected KartWorld
{
};

// The player's kart alone on a flat plain, one second into the race.
class OneKartTest : public KartTest
{
protected:
    using Type = game::YxVehicleEvent::Type;

    OneKartTest()
    {
        AddFlatGround();
        StartRace();
        Drive(1);
    }

    float Speed() const { return m_Kart.m_Drive->m_CurrentSpeedPerHour; }
    float Heading() const
    {
        return engine::SignedAngle(engine::Forward, m_Kart.Object().ForwardDirection(), engine::Up);
    }
    // Starts from the current position, so repeated calls add up: lifting by 2 and then by 3
    // raises the kart by 5.
    void Lift(float metres)
    {
        m_Kart.Object().SetPosition(m_Kart.BodyPosition() + engine::Up * metres);
    }

    game::YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
};
