// Many item races on the default track, one after another in the same world, with pauses, resets
// and cars that finish or leave in the middle of effects. Most races also include the skills and
// patterns that no item box gives. Most useful with ./test --address.
#include "engine/math/Random.h"
#include "game/data/YxCSVDataPool.h"
#include "game/data/tables/SkillFaults.h"
#include "game/items/ThrownItem.h"
#include "game/patterns/rock/YxPatternRockHit.h"
#include "game/patterns/shields/YxPatternPigShield.h"
#include "game/triggers/HbTriggerRock.h"
#include "tests/game/items/StagedRace.h"

#include <filesystem>

using namespace engine;
using namespace game;

namespace
{
constexpr int Races = 10;
constexpr int SecondsWithItems = 45;

std::vector<YxItemBase::Prefab> AllPatternTemplates()
{
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator("content/Items/Patterns"))
        names.insert(file.path().stem().string());
    std::vector<YxItemBase::Prefab> templates;
    for (const std::string& name : names)
        if (const auto found = Content::Load<Template>("Items/Patterns/" + name);
            found->Root().Get<YxPatternItemBase>())
            templates.push_back(found);
    return templates;
}

class SeededRaces : public RaceFixture
{
protected:
    ~SeededRaces() { YxCharSkills::ms_BanUseConsumeOnTutorial = false; }

    void Start(int seed)
    {
        YxCharSkills::ms_BanUseConsumeOnTutorial = false;
        m_Random.Seed(seed);
        m_Settings.seed = seed;
        m_Settings.mode = eGameMode::ITEMTEAM;
        m_Settings.hasPlayer = seed % 2 == 1;
        m_Settings.isShown = seed % 4 < 2;
        m_Settings.drivers = {1, 2, 3, 4, 5};
        if (!m_Settings.hasPlayer)
            m_Settings.drivers.push_back(6);
        ASSERT_TRUE(StartOfflineRace(m_World, m_Settings));
        m_World.RunFrame(1.0 / 60);
        m_Master = static_cast<YxGameMaster*>(YxGameGlobals::m_ScriptGM.Get());
        RunUntil(GameState::ON_GAME);
        m_Watch.emplace(*m_Master);
    }

    std::vector<YxVehicleRemoteController*> Racing() const
    {
        auto cars = m_Master->Cars();
        std::erase_if(cars, [](const auto* car) { return !car->Object().IsActive(); });
        return cars;
    }

    // Continues the race for a quarter of a second. Then, at random, uses the player's items and
    // disturbs cars that are affected by an item.
    void ContinueRace()
    {
        m_World.RunSeconds(0.25);
        RecordUsedSkills();

        if (YxVehicleBase* const player = YxGameGlobals::GetVehicleLOCAL())
        {
            if (m_Random.Range(0, 9) == 0)
                m_Master->DetermineItem();
            player->m_Slots.UseItem(m_Random.Range(-1, 2), false);
            if (m_Random.Range(0, 39) == 0)
                player->m_CharSkill->EVENT_USE_SKILL(0);
        }
        for (YxVehicleRemoteController* car : Racing())
            if (car->m_Patterns.HasItemEffects())
                Disturb(*car);
    }

    void Disturb(YxVehicleRemoteController& car)
    {
        const int draw = m_Random.Range(0, 199);
        const bool mayLeaveRace = !car.IsVehicleLocal() && Racing().size() > 4;
        if (draw < 4)
            car.m_Respawn.ForceReset();
        else if (draw < 6)
        {
            m_Master->m_Pause.OnForcedPause(true);
            m_World.RunSeconds(1);
            m_Master->m_Pause.OnForcedPause(false);
        }
        else if (draw == 6 && mayLeaveRace)
            car.Object().SetActive(false);
        else if (draw == 7 && mayLeaveRace)
            car.Object().Destroy();
        else if (draw == 8 && mayLeaveRace && !car.m_Progress->m_IsGoal)
        {
            car.m_Progress.SetFinished();
            car.m_Computer.Goal_AI();
        }
    }

    void StopItems()
    {
        SceneObject::Find("@SkillBoxList")->SetActive(false);
        YxCharSkills::ms_BanUseConsumeOnTutorial = true;
        for (YxVehicleBase* car : m_Master->Cars())
            car->m_Slots.RacingItemClear();
        m_World.RunSeconds(2);
        for (YxPatternItemBase* lasting : m_World.FindComponents<YxPatternItemBase>())
            if (lasting->CurrentState() == YxPatternItemBase::State::WAIT ||
                dynamic_cast<YxPatternShadowShield*>(lasting))
                lasting->OnStop();
        for (int tries = 0; tries < 100 && !m_Watch->Leftovers().empty(); ++tries)
            m_World.RunSeconds(0.25);
    }

    // Uses the next skill of the table and starts the next pattern, even those that no item box
    // gives. Every second time through the table, upgrades the skills, unless this would add
    // throws.
    void UseNextSkillAndPattern()
    {
        const auto cars = Racing();
        const int first = m_Random.Range(0, int(cars.size()) - 1);
        YxVehicleBase* const user = cars[size_t(first)];
        YxVehicleBase* const target = cars[size_t(first + 1) % cars.size()];
        UseNextSkill(user, target);
        StartNextPattern(user, target);
        ++m_StagedUseCount;
    }

    void UseNextSkill(YxVehicleBase* user, YxVehicleBase* target)
    {
        const auto& rows = YxCSVDataPool::Init().IfSkill.data();
        const TagSkill& row = *std::next(rows.begin(), long(m_StagedUseCount % rows.size()));
        if (YxSkillItem& skill = *YxItemPool::Current()->Create(row, user);
            skill.ItemBase() && row.Skill_Type == TagSkill::eOPERATION::ACTIVE)
        {
            if (m_StagedUseCount / rows.size() % 2 == 1 &&
                !dynamic_cast<MultiThrowItem*>(skill.ItemBase()))
                skill.ItemBase()->Upgrade();
            skill.AddTarget(*target);
            skill.Execute();
            RecordUsedSkills();
        }
        else
            skill.Discard();
    }

    // Starts the next pattern. It needs an item: one whose model's name begins with the same three
    // letters, or else `LubuRush`, whose row has enough values for any pattern.
    void StartNextPattern(YxVehicleBase* user, YxVehicleBase* target)
    {
        const YxItemBase::Prefab& pattern = m_Patterns[m_StagedUseCount % m_Patterns.size()];
        if (pattern->Root().Get<YxPatternRockHit>())
            return YxPatternRockHit::Spawn(pattern, target, m_Rock->Add<HbTriggerRock>());
        int code = LubuRush;
        for (const TagSkill& row : YxCSVDataPool::Init().IfSkill.data())
            if (row.EffectInfos[0].Effect_Model.starts_with(pattern->Root().Name().substr(0, 3)))
                code = row.Code;
        YxItemBase& item = *YxItemPool::Current()->Create(code, user)->ItemBase();
        YxPatternItemBase::Spawn<YxPatternItemBase>(pattern, user, target, item, {});
        item.ClearWhenDone();
    }

    void RecordUsedSkills()
    {
        for (const YxItemBase* item : m_World.FindComponents<YxItemBase>())
            if (item->IsUse)
                m_UsedSkills.insert(item->m_EffectInfo->tagSkill->Code);
    }

    std::vector<YxItemBase::Prefab> m_Patterns = AllPatternTemplates();
    size_t m_StagedUseCount = 0;
    // Belongs to no scene, so that it outlasts the races.
    std::unique_ptr<SceneObject> m_Rock = SceneObject::CreateOriginal("Rock");
    std::optional<RaceWatch> m_Watch;
    Random m_Random;
    std::set<int> m_UsedSkills;
};
}    // namespace

// A car that is being destroyed drives until the end of the frame, and may still hit a box.
TEST_F(StagedRace, ItemsOfCarsThatLeaveTheRaceAreRemoved)
{
    Rival().Object().Destroy();
    Rival().m_Slots.AddRacingItem(Guard);
    Teammate().m_Slots.AddRacingItem(Guard);
    RemoveFromRace({2});
    Run(0.1f);
    ExpectEffectsToEnd();
}

TEST_F(SeededRaces, FireEveryItemAndLeaveNothingBehind)
{
    const LogCapture log;
    for (int seed = 1; seed <= Races; ++seed)
    {
        SCOPED_TRACE(seed);
        Start(seed);
        for (int quarter = 0; quarter < 4 * SecondsWithItems; ++quarter)
        {
            if (seed % 5 < 3 && quarter % 4 == 0)
                UseNextSkillAndPattern();
            ContinueRace();
        }

        // Some races end while effects are still running.
        const auto patterns = m_World.FindComponents<YxPatternItemBase>();
        const std::vector<Handle<YxPatternItemBase>> lastPatterns(patterns.begin(), patterns.end());
        if (seed % 3 != 0)
        {
            StopItems();
            EXPECT_EQ(m_Watch->Leftovers(), "");
        }

        m_Watch.reset();
        m_World.UnloadScene(m_Settings.track);
        m_World.RunFrame(1.0 / 60);
        EXPECT_FALSE(YxItemPool::Current());
        EXPECT_FALSE(m_World.FindComponent<YxItemBase>() || m_World.FindComponent<YxSkillItem>());
        EXPECT_EQ(std::ranges::count(lastPatterns, nullptr), std::ssize(lastPatterns));
    }

    const YxCSVDataPool& tables = YxCSVDataPool::Init();
    for (const ItemList& row : tables.IfRandomBoxItemList.data())
        EXPECT_TRUE(m_UsedSkills.contains(row.SkillID)) << row.SkillID;
    for (const tagCharacter& driver : tables.IfCharacter.data())
        EXPECT_TRUE(m_UsedSkills.contains(driver.m_SkillInfo[0].i_SkillID)) << driver.s_Name;
    for (const TagSkill& row : tables.IfSkill.data())
        EXPECT_TRUE(m_UsedSkills.contains(row.Code) || !HasItemTemplate(row)) << row.Code;
    EXPECT_GE(m_StagedUseCount, m_Patterns.size());
    EXPECT_EQ(log.Text(), "");
}
