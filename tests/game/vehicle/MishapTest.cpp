// Checks that the player's kart drives on normally after random combinations of mishaps, ten in
// each round.
#include "engine/math/Random.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class MishapTest : public KartTest
{
protected:
    using Event = YxVehicleEvent::Type;

    MishapTest()
    {
        AddFlatGround();
        StartRace();
    }

    SpeedUpParameter RandomBoost()
    {
        // Integer ranges include both ends, so any kind from ZONE to FLY can come up, and a last
        // argument from 1 to 3.
        const auto kind = BOOST(m_Random.Range(int(BOOST::ZONE), int(BOOST::FLY)));
        return CreateSpeedUpParameter(10, 10, m_Random.Range(0.0f, 3.0f), glm::vec3(0), kind,
                                      m_Random.Range(1, 3));
    }

    void StartAutoDrive()
    {
        const glm::vec3 ahead = m_Kart.Object().ForwardDirection();
        const glm::vec3 here = m_Kart.BodyPosition();
        // Only sets the direction: the automatic drive continues at the last step's speed.
        m_Kart.SetVelocity(ahead * 30.0f);
        m_Kart.m_AutoDrive.CoroutineAutoDrive({100, ahead, here, here + ahead * 60.0f});
    }

    // Returns one word for each thing that isn't back to normal, so a failure shows all of them
    // together. An empty string means that the kart has recovered.
    std::string Faults() const
    {
        std::string faults;
        const auto expect = [&faults](bool holds, const char* what)
        { faults += holds ? "" : std::string(what) + " "; };
        const Boosts& boosts = m_Kart.m_Boosts;
        const game::Drive& drive = m_Kart.m_Drive;
        expect(!boosts->m_OnBoostState && boosts->m_HashBooster.empty(), "boosting");
        expect(boosts->m_boost_type_list.empty(), "listed-boost");
        // Floats that were raised and lowered again may not return to exactly 0, so a small
        // remainder is allowed here.
        expect(std::abs(boosts->m_CurrentMaxSpeedIncrease) < 0.01f, "top-speed");
        expect(std::abs(boosts->m_AddAccelVal) < 0.01f, "acceleration");
        expect(m_Kart.m_Drift->m_DriftTransition == DRIFT_STATE::NONE, "drifting");
        expect(!m_Kart.m_Stops->m_OnStopState && !m_Kart.m_Chassis->m_EnableSideBreak, "held");
        expect(!m_Kart.m_SlowDowns->m_OnSlowDownState, "slowed");
        expect(drive->m_EnableInputAll && !drive->m_DisableSteerInput &&
                   !drive->m_DisableThrottleInput,
               "deaf");
        expect(!m_Kart.m_Effects.is_item_hit && !m_Kart.m_PassThrough.IsActive(), "hit");
        // The scale is compared exactly, so even a kart that is almost back to its full size
        // counts as faulty.
        expect(m_Kart.m_Chassis->m_MainRoot->LocalScale() == glm::vec3(1), "flat");
        expect(std::abs(m_Kart.m_Grip->m_CurrentStiffness - m_Kart.m_Grip->m_DefaultStiffness) < 1,
               "sliding");
        expect(!m_Kart.m_AutoDrive->m_OnAutoDrive && !m_Kart.m_Motion->m_RotateWithImpulse,
               "driven");
        // The checks above would also accept a kart that stands still, so it has to be driving
        // fast again as well.
        expect(drive->m_CurrentSpeedPerHour > 100, "slow");
        return faults;
    }

    // The actions in m_Mishaps draw from this generator too, so the seed determines the choice of
    // mishaps, their details and the pauses between them.
    Random m_Random;
    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});

    // Each name appears in the failure message. Some actions undo others, such as "set down" after
    // "carried" or "player" after "computer", so random sequences also cut mishaps short or end
    // ones that never began.
    const std::vector<std::pair<const char*, std::function<void()>>> m_Mishaps{
        {"left", [&] { m_Kart.m_Input.OnLeftPress(m_Random.Range(0, 1) == 1); }},
        {"right", [&] { m_Kart.m_Input.OnRightPress(m_Random.Range(0, 1) == 1); }},
        {"drift", [&] { m_Kart.m_Input.OnDriftRightPress(!m_Kart.m_Drift->m_OnDriftState); }},
        {"moment", [&] { m_Kart.m_Input.OnDriftBooster(true); }},
        {"gauge", [&] { m_Kart.m_DriftGauge.SetLevel(2), m_Kart.m_Input.OnBoosterPress(true); }},
        {"boost", [&] { m_Kart.m_Boosts.CoroutineSpeedUp(RandomBoost()); }},
        {"unlisted boost", [&] { m_Kart.m_Boosts.StartSpeedUp(RandomBoost()); }},
        {"no boost", [&] { m_Kart.m_Boosts.CancelSpeedUp(); }},
        {"no pad", [&] { m_Kart.m_Boosts.CancelSpeedUpZone(); }},
        {"reset", [&] { m_Kart.m_Respawn.ForceReset(); }},
        {"missile", [&] { m_Kart.Notify(Event::ITEM_MISSILE_HITTED); }},
        {"thunder", [&] { m_Kart.Notify(Event::ITEM_THUNDER_UPGRADE_HITTED); }},
        {"spin", [&] { m_Kart.Notify(Event::ITEM_SLIPSTREAM_SPIN_HITTED); }},
        {"hammer",
         [&] { m_Kart.m_Collisions.CollisionObjectProcess(Event::ITEM_HAMMER_HITTED, 0); }},
        {"bomb", [&] { m_Kart.m_Respawn.StartTimeBombReset(0.5f); }},
        {"free", [&] { m_Kart.m_Stops.CancelStop(); }},
        {"slow zone", [&] { m_Kart.m_SlowDowns.StartSlowDownZone(SlowDownParameter(), true); }},
        {"shove",
         [&] {
             m_Kart.m_Collisions.AddForceWithStiffness({300, 0, 0});
         }},
        {"drives itself", [&] { StartAutoDrive(); }},
        {"carried", [&] { m_Kart.m_Progress.SetJumpState(true); }},
        {"set down", [&] { m_Kart.m_Progress.SetJumpState(false); }},
        {"thrown up", [&] { m_Kart.Object().SetPosition(m_Kart.BodyPosition() + Up * 6.0f); }},
        {"computer", [&] { m_Kart.ChangeAutoAI(); }},
        {"player", [&] { m_Kart.ChangeLocal(); }}};
};

TEST_F(MishapTest, KartRecoversFromRandomMishaps)
{
    for (uint64_t round = 1; round <= 100; ++round)
    {
        // Seeding with the round number gives each round its own fixed sequence, however many
        // numbers earlier rounds used. Only the pose and the velocity are reset below; all other
        // state comes from the previous round, so a failure may need the earlier rounds to happen
        // again.
        m_Random.Seed(round);
        m_Kart.Object().SetPose({0, 0.1f, 0}, NoRotation);
        m_Kart.SetVelocity(Forward * 30.0f);
        std::string mishapNames;
        for (int i = 0; i < 10; ++i)
        {
            // The upper end is included, hence the - 1: without it, the index could lie just past
            // the last mishap.
            const auto& [name, happen] =
                m_Mishaps[size_t(m_Random.Range(0, int(m_Mishaps.size()) - 1))];
            happen();
            mishapNames += std::string(", ") + name;
            // The pause can be close to 0, so a mishap often strikes while the last one is still
            // in effect.
            Drive(m_Random.Range(0.0f, 1.2f));
        }
        // Ends the mishaps that don't end by themselves.
        m_Kart.m_Progress.SetJumpState(false);
        // A "computer" mishap may have handed the kart over, so it goes back to the player before
        // the keys are released.
        m_Kart.ChangeLocal();
        m_Kart.m_Input.OnLeftPress(false);
        m_Kart.m_Input.OnRightPress(false);
        // Gives the remaining effects 12 s to run out and the kart time to get above 100 again.
        Drive(12);
        // ASSERT stops at the first bad round, since the next one would begin with the faulty
        // kart. The names are listed in the order of the mishaps, so the message reads like "round
        // 3, left, bomb".
        ASSERT_EQ(Faults(), "") << "round " << round << mishapNames;
    }
}
