/*
 * Sets up the race that the pattern tests share and gives them short ways to use skills, place
 * cars, pause and check that nothing is left over. The constructor registers the fixture as HUD
 * and sound, loads the item templates, assigns teams and slots and starts the race, so a test
 * begins with moving time. Skill rows are built in code by NewRow, and Use sends them through the
 * same packet call that a skill use from the network takes. ExpectCleanEnd closes most tests.
 */
#include "tests/game/patterns/PatternRace.h"

#include "engine/particles/ParticleSystem.h"
#include "game/items/SkillCodes.h"

#include <deque>

using namespace engine;
using namespace game;
using Effect = TagSkill::eEffects;

DESCRIBE(CurseRecorder)
DESCRIBE(CursingPool)

static TagSkill& NewRow(int code, const char* model, Effect effect, float seconds)
{
    // A deque keeps references to its elements valid when it grows at the end. In a vector, rows
    // in use would move.
    static std::deque<TagSkill> rows;    // must outlive the world, like the rows of the skill table
    // Each call adds a new row, so changing one, as Guard does with its rate, doesn't affect the
    // rows of earlier uses.
    TagSkill& row = rows.emplace_back();
    row.Code = code;
    row.IsAttack = effect == Effect::Reduced_current_speed;
    TagSkill::EffectInfo& info = row.EffectInfos[0];
    info.EffectType = effect;
    info.Effect_Model = model;
    info.Effect_Time = seconds;
    info.IValue.assign({30, 150});
    return row;
}

YxSkillItem* CursingPool::Create(int code, YxVehicleBase* owner)
{
    // The curse is requested by its code alone, so a row is made up for it here. Its model, Curse,
    // matches the template that the constructor adds, whose component records the target.
    EXPECT_EQ(code, SkillCode::SkullCurse);
    return Create(NewRow(code, "Curse", Effect::Reduced_current_speed, 1), owner);
}

PatternRace::PatternRace()
{
    // The casts choose which of the two roles is registered, as the fixture fills both.
    YxGameGlobals::Use(static_cast<RaceHud*>(this));
    YxGameGlobals::Use(static_cast<RaceSound*>(this));
    // The list is static and would otherwise still hold the targets of the previous test.
    CurseRecorder::s_TargetSlots.clear();
    for (const char* item : {"Banana", "Guard", "Missile", "Nitro"})
        m_Pool.AddTemplate(Content::Load<Template>(std::string("Items/") + item));
    m_Pool.AddTemplate(Template::FromText(
        R"({"name": "Curse", "components": [{"type": "CurseRecorder"}]})", "test"));

    m_Master.SetGameMode(eGameMode::ITEMTEAM);
    int slot = 0;
    for (const auto& car : m_Master.Vehicles())
    {
        // Teams alternate by slot: 0 and 2 are red, 1 and 3 are blue.
        car->m_Team = slot % 2 ? DqTeamColor::BLUE : DqTeamColor::RED;
        car->m_PlayerSlot = slot++;
    }
    AddFlatGround();
    StartRace();
    Drive(4);
}

PatternRace::~PatternRace()
{
    // Takes the fixture out of the globals, which would otherwise point to a destroyed object. A
    // typed null is needed to tell the two roles apart.
    YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
    YxGameGlobals::Use(static_cast<RaceSound*>(nullptr));
}

const TagSkill& PatternRace::Row(int code, const char* model, Effect effect, float seconds)
{
    return NewRow(code, model, effect, seconds);
}

const TagSkill& PatternRace::Banana()
{
    return Row(1, "Banana", Effect::Reduced_current_speed, 2);
}

const TagSkill& PatternRace::Missile()
{
    return Row(7, "Missile", Effect::Reduced_current_speed, 1.5f);
}

const TagSkill& PatternRace::Guard(int rate)
{
    TagSkill& row = NewRow(5, "Guard", Effect::shield, 20);
    row.EffectInfos[0].Effect_Rate = rate;
    return row;
}

YxItemBase::Prefab PatternRace::LoadPattern(const std::string& pattern)
{
    return Content::Load<Template>("Items/Patterns/" + pattern);
}

void PatternRace::Use(const TagSkill& row, Car& user, std::vector<Target> targets)
{
    m_Pool.Create(row, &user)
        ->Execute_RsNet({Packet_SkillUse{uint8_t(row.EffectInfos[0].EffectType),
                                         uint8_t(user.m_PlayerSlot), std::move(targets)}});
}

PatternRace::Target PatternRace::At(const Car& car, int rate, TargetResponse response)
{
    // Slot and rate are narrowed to one byte, so a rate must lie between 0 and 255. It is the
    // random number of the attack, not the strength of a guard.
    return {uint8_t(car.m_PlayerSlot), uint8_t(rate), response};
}

void PatternRace::GiveFollowUpCurse(Car& car)
{
    // This row only makes the car's attacks bring on the curse. The curse itself gets its own row
    // in CursingPool::Create.
    TagSkill& row = NewRow(SkillCode::SkullCurse, "0", Effect::Reduced_current_speed, 0);
    row.Skill_Type = TagSkill::eOPERATION::PASSIVE;
    GivePassive(car, row);
}

void PatternRace::GivePassive(Car& car, const TagSkill& row)
{
    YxCharSkills& skills = car.Object().Add<YxCharSkills>();
    car.m_CharSkill = skills;
    // The skills are bound to the car before the passive one is added. Only the row's first effect
    // is used.
    skills.Set(car, std::nullopt);
    skills.AddPassiveItem(row.EffectInfos[0]);
}

void PatternRace::PutOn(Car& car, const Component& trap)
{
    const glm::vec3 position = trap.Object().Position();
    // The car lands half a unit short of the trap along z and keeps its own height, so that it
    // isn't pushed into the ground. The short drive lets the trap notice it; tests that add up
    // times have to allow for these 0.05 seconds.
    car.Object().SetPosition({position.x, car.BodyPosition().y, position.z - 0.5f});
    Drive(0.05f);
}

void PatternRace::Pause(float seconds)
{
    // The using declarations make the protected members nameable here. The member pointers formed
    // from them still belong to YxGM, so they can be applied to m_Master, which is no ExposedGM.
    struct ExposedGM : YxGM
    {
        using YxGM::m_IsPause;
        using YxGM::m_PausedTime;
    };
    m_Master.*& ExposedGM::m_IsPause = true;
    m_World.Time().SetTimeScale(0);
    // Frames keep running while the time scale is 0, so a pattern that counted frames or real time
    // would give itself away. Pause(5) runs 300 frames and adds 5 seconds to the paused time.
    for (int frame = 0; frame < seconds * 60; ++frame)
    {
        m_Master.*& ExposedGM::m_PausedTime += 1.0 / 60;
        m_World.RunFrame(1.0 / 60);
    }
    m_World.Time().SetTimeScale(1);
    m_Master.*& ExposedGM::m_IsPause = false;
}

void PatternRace::UpdateWarningUI(int marker, const glm::vec3& direction, float blinkSeconds,
                                  bool shown)
{
    // A hidden marker is removed before its blink time would be recorded, so the list holds only
    // the times of visible markers.
    if (!shown)
        return void(m_Markers.erase(marker));
    m_Markers.insert(marker);
    m_BlinkSeconds.push_back(blinkSeconds);
}

void PatternRace::ExpectEverFasterBlinks()
{
    // This stops the check if there are few values, so the minimum, first and last below always
    // exist. The list covers the whole test, so the check suits tests with one chase.
    ASSERT_GT(m_BlinkSeconds.size(), 20u);
    EXPECT_GT(std::ranges::min(m_BlinkSeconds), 0.05f);
    EXPECT_LT(m_BlinkSeconds.back(), m_BlinkSeconds.front() / 2);
}

void PatternRace::ExpectCleanEnd()
{
    // Whatever a test started must end within these 8 seconds. The race goes on afterwards, so a
    // test can call this between its steps.
    Drive(8);
    for (SceneObject* root : m_World.ActiveScene().Roots())
    {
        // Inactive objects are searched too, since a pattern that was only switched off would be a
        // leftover as well.
        EXPECT_FALSE(root->GetInSubtree<YxPatternItemBase>(Search::WithInactive)) << root->Name();
        EXPECT_FALSE(root->GetInSubtree<ParticleSystem>(Search::WithInactive)) << root->Name();
    }
    EXPECT_EQ(Count<YxItemBase>(), 0);
    EXPECT_TRUE(m_Markers.empty());
    // These sounds play on until they are stopped, so one that is still listed was forgotten by
    // its pattern.
    for (SOUND_FX lasting :
         {SOUND_FX::MISSILE_FLY_WARNING, SOUND_FX::MISSILE_ON_FIRE, SOUND_FX::GUARD_ING})
        EXPECT_FALSE(m_Sounds.contains(lasting)) << EnumName(lasting);
    for (const auto& car : m_Master.Vehicles())
        if (car)
        {
            EXPECT_FALSE(car->m_Patterns.HasItemEffects()) << car->m_PlayerSlot;
            EXPECT_FALSE(car->m_Effects.IsGuardPattern() ||
                         car->m_Effects.m_OnItemEffectGuardRateON);
        }
}
