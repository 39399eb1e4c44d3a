/*
 * Builds a quiet race in which only the test causes item effects, and provides the steps to place
 * cars, report uses and wait. Restart has to come first, since it sets the master and the watch
 * that the other methods rely on. Fire goes through the same path as a received packet, so no
 * targeting rule runs.
 */
#include "tests/game/items/StagedRace.h"

#include "game/data/YxCSVDataPool.h"

using namespace engine;
using namespace game;

void StagedRace::Restart()
{
    // The watch was built on the previous race's master, so it goes before that race is replaced.
    m_Watch.reset();
    m_Settings.mode = eGameMode::ITEMTEAM;
    m_Settings.isShown = true;
    ASSERT_TRUE(StartOfflineRace(m_World, m_Settings));
    m_World.RunFrame(1.0 / 60);
    m_Master = static_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
    RunUntil(GameState::ON_GAME);
    SceneObject::Find("@SkillBoxList")->SetActive(false);
    for (YxVehicleBase* car : m_Master->Cars())
    {
        YxCharSkills::Of(car)->Destroy();
        car->m_Effects = {};
        // The car gets an empty skill component, so that m_CharSkill does not keep referring to
        // the destroyed one.
        YxCharSkills& none = car->Object().Add<YxCharSkills>();
        none.Set(*car, std::nullopt);
        car->m_CharSkill = none;
    }
    RemoveFromRace({4, 5});
    Run(2.5f);    // until the start boosters have ended
    m_Watch.emplace(*m_Master);
}

void StagedRace::Put(Car& car, float metres, float metresRight)
{
    const RoadPoint point = YxGameGlobals::m_ScriptTrackM->PointInLap(metres);
    const glm::quat rotation = LookRotation(point.forward, point.normal);
    car.Object().SetPose(point.position + rotation * glm::vec3(metresRight, 0.1f, 0), rotation);
    car.SetVelocity(point.forward * car.m_Drive->m_MaxSpeedMPSDefault);
}

void StagedRace::RemoveFromRace(std::initializer_list<int> slots)
{
    for (const int slot : slots)
        m_Master->DeactiveVehicleFromPlayerID(Slot(slot).Object().InstanceId());
}

float StagedRace::DistanceDriven(const Car& car) const
{
    return YxGameGlobals::m_ScriptTrackM->GetDistanceFromStart(car.Object());
}

void StagedRace::Fire(int code, Car& user, std::vector<Car*> targets, TargetResponse answer)
{
    const TagSkill& row = *YxCSVDataPool::Init().IfSkill.GetSkillTag(code);
    Packet_SkillUse use{uint8_t(row.EffectInfos[0].EffectType), uint8_t(user.m_PlayerSlot), {}};
    for (const Car* target : targets)
        use.m_TargetInfo.push_back({uint8_t(target->m_PlayerSlot), 50, answer});
    // A use without targets still needs one entry, just as a sending device writes it.
    if (targets.empty())
        use.m_TargetInfo.emplace_back();
    YxItemPool::Current()->Create(row, &user)->Execute_RsNet({use});
}

bool StagedRace::RunUntil(const std::function<bool()>& isDone, float maxSeconds)
{
    // The condition is tested before each frame, not after the last: 10 seconds allow 600 tests.
    for (int frame = 0; frame < maxSeconds * 60; ++frame)
    {
        if (isDone())
            return true;
        m_World.RunFrame(1.0 / 60);
    }
    return false;
}

void StagedRace::Pause(float seconds)
{
    m_Master->m_Pause.OnForcedPause(true);
    Run(seconds);
    m_Master->m_Pause.OnForcedPause(false);
}

void StagedRace::ExpectEffectsToEnd()
{
    // Waits at most 120 × 0.25 = 30 seconds.
    for (int tries = 0; tries < 120 && !m_Watch->Leftovers().empty(); ++tries)
        Run(0.25f);
    EXPECT_EQ(m_Watch->Leftovers(), "");
}
