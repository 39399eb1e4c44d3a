// Many item races on the first track, one after the other in one world, with pauses, resets and
// cars that finish or leave in the middle of whatever acts on them. At home under ./test --address.
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/data/YxCSVDataPool.h"
#include "game/patterns/YxPatternItemBase.h"
#include "tests/game/items/ItemRace.h"

using namespace engine;
using namespace game;

namespace
{
constexpr int Races = 10;
constexpr int SecondsOfItems = 45;

class SeededRaces : public RaceFixture
{
protected:
    ~SeededRaces() { YxCharSkills::ms_BanUseConsumeOnTutorial = false; }

    void Start(int seed)
    {
        YxCharSkills::ms_BanUseConsumeOnTutorial = false;
        m_Chance.Seed(seed);
        m_Settings.seed = seed;
        m_Settings.mode = eGameMode::ITEMTEAM;
        m_Settings.hasPlayer = seed % 2 == 1;
        m_Settings.drivers = {1, 2, 3, 4, 5};
        if (!m_Settings.hasPlayer)
            m_Settings.drivers.push_back(6);
        ASSERT_TRUE(StartOfflineRace(m_World, m_Settings));
        m_World.RunFrame(1.0 / 60);
        m_Master = static_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
        RunUntil(GameState::ON_GAME);
    }

    std::vector<YxVehicleRemoteController*> Racing() const
    {
        auto cars = m_Master->Cars();
        std::erase_if(cars, [](const auto* car) { return !car->Object().IsActive(); });
        return cars;
    }

    // A quarter of a second.
    void RaceOn()
    {
        m_World.RunSeconds(0.25);
        for (const YxItemBase* item : m_World.FindComponents<YxItemBase>())
            if (item->IsUse)
                m_Fired.insert(item->m_EffectInfo->tagSkill->Code);

        if (YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL())
        {
            if (m_Chance.Range(0, 9) == 0)
                m_Master->DetermineItem();
            player->UseItem(m_Chance.Range(-1, 2), false);
            if (m_Chance.Range(0, 39) == 0)
                player->m_CharSkill->EVENT_USE_SKILL(0);
        }
        for (YxVehicleRemoteController* car : Racing())
            if (car->HasItemEffects())
                Disturb(*car);
    }

    void Disturb(YxVehicleRemoteController& car)
    {
        const int draw = m_Chance.Range(0, 199);
        const bool mayGo = !car.IsVehicleLocal() && Racing().size() > 4;
        if (draw < 4)
            car.ForceReset();
        else if (draw < 6)
        {
            m_Master->m_Pause.OnForcedPause(true);
            m_World.RunSeconds(1);
            m_Master->m_Pause.OnForcedPause(false);
        }
        else if (draw == 6 && mayGo)
            car.Object().SetActive(false);
        else if (draw == 7 && mayGo)
        {
            car.RacingItemClear();    // or they would stay in the pool to the end of the race
            car.Object().Destroy();
        }
        else if (draw == 8 && mayGo && !car.IsGoal())
        {
            car.SetGoal();
            car.Goal_AI();
        }
    }

    void StopItems()
    {
        SceneObject::Find("@SkillBoxList")->SetActive(false);
        YxCharSkills::ms_BanUseConsumeOnTutorial = true;
        for (YxVehicleBase* car : m_Master->Cars())
            car->RacingItemClear();
        m_World.RunSeconds(2);
        for (YxPatternItemBase* trap : m_World.FindComponents<YxPatternItemBase>())
            if (trap->CurrentState() == YxPatternItemBase::State::WAIT)
                trap->OnStop();
        m_World.RunSeconds(10);
    }

    // Pads and resets do some of this, too: it is enough that each car is free for a moment.
    std::string WhatStaysOn(const YxVehicleBase& car)
    {
        std::string left = WhatIsOn(car);
        for (int tries = 0; tries < 20 && !left.empty(); ++tries, left = WhatIsOn(car))
            m_World.RunSeconds(0.25);
        return left;
    }

    std::string WhatIsOn(const YxVehicleBase& car) const
    {
        const EffectFlags& flags = car.m_Effects;
        if (flags.IsGuardPattern() || flags.m_OnItemEffectGuardRateON || flags.is_item_hit)
            return "a flag";
        if (car.HasItemEffects())
            return "a pattern or an effect";
        if (car.IsGoal())
            return "";
        if (car.IsStopped() || car.m_SlowDowns.m_OnSlowDownState || car.CheckBooster(BOOST::GAUGE))
            return "a change of speed";
        for (const YxVehicleBase* other : Racing())
            if (other != &car && !other->IsGoal() &&
                Physics::Get().IsIgnored(*car.m_Chassis.m_ColliderBody,
                                         *other->m_Chassis.m_ColliderBody))
                return "an ignored collision";
        return "";
    }

    Random m_Chance;
    std::set<int> m_Fired;
};
}    // namespace

TEST_F(SeededRaces, FireEveryItemAndLeaveNothingBehind)
{
    const LogCapture log;
    for (int seed = 1; seed <= Races; ++seed)
    {
        SCOPED_TRACE(seed);
        Start(seed);
        for (int quarter = 0; quarter < 4 * SecondsOfItems; ++quarter)
            RaceOn();

        // Some races end in the thick of it.
        const auto patterns = m_World.FindComponents<YxPatternItemBase>();
        const std::vector<Handle<YxPatternItemBase>> lastPatterns(patterns.begin(), patterns.end());
        if (seed % 3 != 0)
        {
            StopItems();
            for (const YxVehicleBase* car : Racing())
                EXPECT_EQ(WhatStaysOn(*car), "") << "slot " << car->m_PlayerSlot;
            for (const YxPatternItemBase* pattern : m_World.FindComponents<YxPatternItemBase>())
                ADD_FAILURE() << pattern->Object().Name() << " is left";
            for (const YxItemBase* item : m_World.FindComponents<YxItemBase>())
                EXPECT_TRUE(item->m_IsSkill) << item->Object().Name() << " is left";
        }

        m_World.UnloadScene(m_Settings.track);
        m_World.RunFrame(1.0 / 60);
        EXPECT_FALSE(YxItemPool::Current());
        EXPECT_FALSE(m_World.FindComponent<YxItemBase>() || m_World.FindComponent<YxSkillItem>());
        EXPECT_EQ(std::ranges::count(lastPatterns, nullptr), std::ssize(lastPatterns));
    }

    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    for (const ItemList& row : tables.IfRandomBoxItemList.data())
        EXPECT_TRUE(m_Fired.contains(row.SkillID)) << row.SkillID;
    for (const tagCharacter& driver : tables.IfCharacter.data())
        EXPECT_TRUE(m_Fired.contains(driver.m_SkillInfo[0].i_SkillID)) << driver.s_Name;
    EXPECT_EQ(log.Text(), "");
}
