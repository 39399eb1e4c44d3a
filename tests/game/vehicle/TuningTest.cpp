/*
 * Checks that a kart's parts, stats, equipment and skills end up in its driving values. The
 * fixture gives the kart its own copy of the parts data; tests change it before StartRace() and
 * read the resulting speeds, times and suspension afterwards. SkillWatcher records which skills
 * are announced. The last test needs no kart and works through the arithmetic of the PID
 * controller.
 */
#include "engine/physics/Wheel.h"
#include "game/core/motion/Speed.h"
#include "game/vehicle/CarEvents.h"
#include "game/vehicle/computer/HbPIDController.h"
#include "game/vehicle/items/CarSkills.h"
#include "game/vehicle/tuning/PartsFunc.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

class SkillWatcher : public PartsSkills
{
    COMPONENT(SkillWatcher, PartsSkills)

public:
    // Neutral answers, so that the watcher adds no bonus of its own to the gains measured.
    float GetPartsFunctionValue(PARTS_FUNC) const override { return 0; }
    int GetActiveSkillID() const override { return 0; }
    eGAME_MODE GetActiveSkillGameMode(int) const override { return eGAME_MODE::END; }
    void AddToSkillDialogList(PARTS_FUNC skill) { m_ShownSkills.push_back(skill); }

    std::vector<PARTS_FUNC> m_ShownSkills;
};
DESCRIBE(SkillWatcher)

class TuningTest : public KartTest
{
protected:
    TuningTest()
    {
        AddFlatGround();
        // From here on the kart reads m_Part, which was copied from its original data before this
        // body runs.
        m_Kart.m_CarPartsInfo = &m_Part;
    }

    YxVehicleRemoteController& m_Kart = AddKart({0, 0.1f, 0});
    tagCarPartsInfo m_Part = *m_Kart.m_CarPartsInfo;
};

TEST_F(TuningTest, BodyEquipmentAndStatsAddUp)
{
    m_Part.i_handling = 15;
    m_Part.f_nitro_acquire = 0.5f;
    m_Part.f_drft_dash_2tear_speed = 30;
    m_Part.f_drft_dash_2tear_accel = 50;
    m_Part.f_drft_dash_2tear_add_accel = 0.1f;
    m_Part.f_drft_booster_3tear_time = 3;
    m_Part.f_drft_booster_3tear_add_time = 0.01f;
    m_Part.f_FlyToRoad_Booster_accel = 20;
    m_Kart.m_Performance.RefreshValuesAffectedBySpeedStat(100);
    m_Kart.m_Performance.RefreshValuesAffectedByAccelStat(80);
    m_Kart.m_Performance.RefreshValuesAffectedByPowerStat(50);
    using enum eEquipEffect;
    for (const auto& [effect, amount] : {std::pair{DRIFT, 9.0f},
                                         {NITRO_ACQUIRE, 0.25f},
                                         {LV2_BOOSTER_ACCSPEED, 4},
                                         {LV3_NITRO_TIME, 1},
                                         {FLYTOROAD_BOOSTER_ACCSPEED, 7}})
        m_Kart.m_EquipItem.AddMainEquipEffectVal(effect, amount);
    StartRace();

    EXPECT_FLOAT_EQ(m_Kart.m_Drive->m_MaxSpeedPerHourDefault, 110);
    // 15 from the parts and 9 from the equipment would make 24.
    EXPECT_EQ(m_Kart.m_Drive->m_Handler, 20) << "20 is the maximum";
    EXPECT_FLOAT_EQ(m_Kart.m_DriftGauge->m_DriftGaugeTakeRatio, 0.75f);
    EXPECT_FLOAT_EQ(m_Kart.m_Drift->m_fDriftBooster[1].speed, 30);
    // The part's 50, the equipment's 4, and 80 points of acceleration at 0.1 each, which is 8.
    EXPECT_FLOAT_EQ(m_Kart.m_Drift->m_fDriftBooster[1].accel, 50 + 4 + 8);
    // The part's 3 s, the equipment's 1 s, and 50 points of power at 0.01 s each. Index 2 is the
    // third level.
    EXPECT_FLOAT_EQ(m_Kart.m_GaugeBooster->m_GaugeBooster[2].duration, 3 + 1 + 0.5f);
    EXPECT_FLOAT_EQ(m_Kart.m_MomentBooster->m_FlyToRoadBooster.accel, 27);
}

TEST_F(TuningTest, SkillsRaiseBoostsAndAreShown)
{
    SkillWatcher& watcher = m_Kart.Object().Add<SkillWatcher>();
    PartsSkillMessage.Subscribe(watcher, &SkillWatcher::AddToSkillDialogList);
    m_Kart.m_PartsSkill = watcher;
    m_Part.f_start_booster_success_speed = m_Part.f_drft_dash_1tear_speed =
        m_Part.f_drft_booster_2tear_speed = 20;
    // The three speeds above are all 20 while the bonuses differ, so the gain tells which bonus
    // was used: 21, 22 or 23.
    m_Kart.m_SkillVariables.m_fStartBoosterSpeedUpBonus = 1;
    m_Kart.m_SkillVariables.m_fDriftBoosterSpeedUpBonus = 2;
    m_Kart.m_SkillVariables.m_fLimitlessBoosterBonus = 3;
    StartRace();

    const auto takeGain = [&]
    {
        const float gain = MPSToKPH(m_Kart.m_Boosts->m_CurrentMaxSpeedIncrease);
        // Ends the boost, so that the next gain is measured from zero.
        m_Kart.m_Boosts.AllCancelSpeedUp();
        return gain;
    };
    m_Kart.m_GaugeBooster.StartBoosterOnItemMode();
    EXPECT_NEAR(takeGain(), 21, 0.01f);
    m_Kart.Start("CoroutineDriftOutDirect", 1);
    EXPECT_NEAR(takeGain(), 22, 0.01f);
    m_Kart.m_DriftGauge.SetLevel(2);
    m_Kart.Start("CoroutineActivateGaugeBooster_M");
    EXPECT_NEAR(takeGain(), 23, 0.01f);
    // The limitless booster must leave the gauge level as it was.
    EXPECT_EQ(m_Kart.m_DriftGauge->m_DriftGaugeLevel, 2);
    // Two entries for three boosts: the first one raises the speed without being shown.
    EXPECT_EQ(watcher.m_ShownSkills,
              (std::vector{PARTS_FUNC::DRIFTBOOSTER_MASTER_SPEED, PARTS_FUNC::LIMITLESS_BOOSTER}));
}

TEST_F(TuningTest, WheelsHaveTheKartsOwnSuspension)
{
    // Has to happen before StartRace(), after which the wheels are expected to carry these values.
    ChassisState& chassis = MutableState(m_Kart.m_Chassis);
    chassis.m_SuspentionSpringRear = 50000;
    chassis.m_ConstSuspentionDistanceFront = 0.2f;
    StartRace();
    const Wheel& front = *m_Kart.m_Chassis.GetForwardWheel()[1];
    EXPECT_EQ(m_Kart.m_Chassis.GetRearWheel()[0]->spring, 50000);
    // The front spring was not changed above, so this is the kart's usual value.
    EXPECT_EQ(front.spring, 45000);
    EXPECT_EQ(front.suspensionDistance, 0.2f);

    m_Kart.m_Drift.SetOnDriftState(true);
    m_Kart.m_Chassis.ChangeWheelSuspension(0.5f);
    // The travel shrinks in stages, from 0.2 to 0.15 and then to 0.1, and not in one jump.
    EXPECT_FLOAT_EQ(front.suspensionDistance, 0.15f);
    m_Kart.m_Chassis.ChangeWheelSuspension(0.5f);
    EXPECT_EQ(front.suspensionDistance, 0.1f);
}

TEST(HbPIDController, RemembersTheLastTenErrors)
{
    HbPIDController controller;
    controller.SetCoeff(2, 3, 5);
    controller.Record(100, 0.5f);
    // A single error has no predecessor, so the derivative adds nothing: 200 + 3 * (100 * 0.5) =
    // 350.
    EXPECT_FLOAT_EQ(controller.GetOutput(), 2 * 100 + 3 * 50);
    for (int i = 0; i < 9; ++i)
        controller.Record(1, 0.5f);
    EXPECT_TRUE(controller.IsFull());
    controller.Record(2, 0.5f);
    // The eleventh error pushes out the 100. Nine ones and a two leave a sum of 11 * 0.5 = 5.5,
    // and the derivative is (2 - 1) / 0.5 = 2, so the output is 4 + 16.5 + 10 = 30.5.
    EXPECT_FLOAT_EQ(controller.GetOutput(), 2 * 2 + 3 * 5.5f + 5 * 2);
    controller.Clear();
    EXPECT_EQ(controller.GetOutput(), 0);
}
