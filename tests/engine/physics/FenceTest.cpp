/*
 * Sends karts against a fence at various angles and checks that they stay inside, lose little
 * speed and get one contact for each piece. The fixture lays 900 m of flat road with a fence 8 m
 * to either side before each test. What happened is read from the kart's position and from the
 * names its recorder collected.
 */
#include "tests/engine/physics/TestTrack.h"

using namespace engine;

class FenceTest : public TrackTest
{
protected:
    FenceTest()
    {
        BuildRoad(900);
        BuildFences(900, HalfWidth);
    }
    static constexpr float HalfWidth = 8;
};

TEST_F(FenceTest, ScrapingCostsLittleSpeedAndReportsEachFencePieceOnce)
{
    Kart kart({6, 0, 10}, 5);
    kart.m_Body.SetVelocity({0, 0, 55});
    float lowestSpeed = 55;
    Steps(600,
          [&]
          {
              // Steers into the fence and accelerates by up to 0.2 m/s per step, to at most 55 m/s.
              kart.m_Object.SetEuler({0, 5, 0});
              // At 54.9 m/s 0.1 is missing, at 50 m/s the limit of 0.2 applies. Times the kart's
              // mass of 1000 kg, this is the impulse that adds as much speed.
              const float missing = Clamp(55 - kart.Speed(), 0.0f, 0.2f);
              kart.m_Body.AddImpulse(kart.m_Object.ForwardDirection() * missing * 1000.0f);
              kart.m_Body.AddImpulse({0, -250, 0});
              lowestSpeed = std::min(lowestSpeed, kart.Speed());
          });
    const float distance = kart.m_Object.Position().z;
    EXPECT_GT(lowestSpeed, 45);
    EXPECT_NEAR(kart.m_Object.Position().y, 0, 0.05f);

    std::vector<std::string> fences = kart.m_Contacts.m_TouchedObjects;
    std::erase(fences, "Road");
    const size_t contactCount = fences.size();
    // `unique` removes only neighbours that are equal, hence the sorting. If a contact with a
    // piece had ended and begun again, its name would be there twice and the sizes would differ.
    std::ranges::sort(fences);
    fences.erase(std::ranges::unique(fences).begin(), fences.end());
    EXPECT_EQ(contactCount, fences.size());
    // Pieces are 30 m long, so 600 m of scraping should touch about 20.
    EXPECT_NEAR(float(contactCount), distance / 30, 2);
    EXPECT_LT(kart.m_Contacts.m_LastContact.points.at(0).normal.x, -0.99f);    // towards the kart
}

TEST_F(FenceTest, AFreeKartTurnsAlongTheFenceAndKeepsItsSpeed)
{
    Kart kart({3, 0, 20}, 20);
    // The constructor sets 10, which would hinder the fence more in turning the kart.
    kart.m_Body.angularDrag = 1;
    kart.m_Body.SetVelocity(kart.m_Object.ForwardDirection() * 40.0f);
    Steps(100, [&] { kart.m_Body.AddImpulse({0, -250, 0}); });
    EXPECT_GT(kart.Speed(), 33);
    EXPECT_GT(kart.m_Object.ForwardDirection().z, 0.99f);
}

TEST_F(FenceTest, KartsNeverPassThroughTheFence)
{
    for (const float angle : {5.0f, 15.0f, 30.0f, 60.0f, 90.0f})
        for (int phase = 0; phase < 10; ++phase)
        {
            // The ten phases shift the start by up to 0.99 m sideways and 15.3 m along the road,
            // so that the karts meet the fence at different points within a step and along a
            // piece.
            Kart kart({float(phase) * 0.11f, 0, 100.0f + float(phase) * 1.7f}, angle);
            kart.m_Body.SetVelocity(kart.m_Object.ForwardDirection() * 55.0f);
            float furthestRight = 0;
            float highest = 0;
            Steps(100,
                  [&]
                  {
                      furthestRight = std::max(furthestRight, kart.m_Object.Position().x);
                      highest = std::max(highest, kart.m_Object.Position().y);
                  });
            EXPECT_LT(furthestRight, HalfWidth) << angle << " degrees, phase " << phase;
            EXPECT_LT(highest, 0.1f) << angle << " degrees, phase " << phase;
            // `Kart` only holds references and doesn't destroy its object, which would otherwise
            // stand in the way of the next karts.
            kart.m_Object.DestroyNow();
        }
}
