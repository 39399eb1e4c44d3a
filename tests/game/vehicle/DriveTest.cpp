#include "tests/game/vehicle/KartWorld.h"

using namespace engine;
using namespace game;

class DriveTest : public KartWorld
{
};

TEST_F(DriveTest, ReachesItsTopSpeedByItself)
{
    AddPlain();
    YxVehicleRemoteController& kart = AddKart({0, 2, 0});
    StartRace();
    float secondsTo100 = 0;
    for (int frame = 0; frame < 60 * 25; ++frame)
    {
        m_World.RunFrame(1.0 / 60);
        if (kart.m_Drive.m_CurrentSpeedPerHour < 100)
            secondsTo100 += 1.0f / 60;
        if (frame % 120 == 0)
            printf("%5.1f s %6.1f km/h y %.3f\n", frame / 60.0, kart.m_Drive.m_CurrentSpeedPerHour, kart.BodyPosition().y);
    }
    EXPECT_GE(secondsTo100, 5);
    EXPECT_LE(secondsTo100, 7);
    EXPECT_NEAR(kart.m_Drive.m_CurrentSpeedPerHour, 145, 8);
    EXPECT_NEAR(kart.BodyPosition().y, 0, 0.03f);
}
