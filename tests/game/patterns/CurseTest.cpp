/*
 * Checks which cars are slowed or stopped by curses, magnetic fields and other items, and how
 * guards, reflection, finishing or leaving change this. A test aims items with Use, or places a
 * single pattern with SpawnPattern, then lets the race run and compares the set of slowed slots,
 * the raised events and the patterns still alive. Several rounds often share one race: event
 * counts add up over them, and ExpectCleanEnd separates them.
 */
#include "engine/render/Light.h"
#include "engine/render/Screen.h"
#include "game/patterns/magnetic/YxPatternMagneticField.h"
#include "game/patterns/skull/YxPatternSkull.h"
#include "game/patterns/thunder/HbPatternThunderUpgrade.h"
#include "game/patterns/ufo/YxPatternUFO.h"
#include "game/render/lights/HbMainLightControl.h"
#include "tests/game/patterns/CurseRace.h"

using namespace engine;
using namespace game;

using Slots = std::set<int>;

class CurseTest : public CurseRace
{
protected:
    void CurseByFollowUp(Car& car)
    {
        m_Pool.Create(SlowingSkill("SkullCurse"), &m_Chaser)->ExcuteToTarget(&car);
    }

    // Applies a pattern from the chaser to the player, as if an item had created it.
    YxPatternItemBase& SpawnPattern(const YxItemBase::Prefab& pattern)
    {
        // The item only carries the pattern: it supplies the owner and the Activate_Local
        // callback, and its own thunder isn't used.
        YxItemBase& item = *m_Pool.Create(SlowingSkill("Thunder"), &m_Chaser)->ItemBase();
        YxPatternItemBase& spawned = *YxPatternItemBase::Spawn_CallBack<YxPatternItemBase>(
            pattern, &m_Chaser, &m_Player, item, {}, {&item, &YxItemBase::Activate_Local});
        item.ClearWhenDone();
        return spawned;
    }
};

TEST_F(CurseTest, GuardBlocksTheCurseAndItsFollowUpOnlyForItsOwnCar)
{
    struct Case
    {
        const char* item;
        size_t followUpCount;
    };
    GiveFollowUpCurse(m_Chaser);
    for (const Case& each :
         {Case{"Thunder", 2}, Case{"UFO", 1}, Case{"UFOGold", 1}, Case{"SkullBomb", 1}})
    {
        SCOPED_TRACE(each.item);
        CurseRecorder::s_TargetSlots.clear();
        Use(Guard(), m_Mate, {At(m_Mate)});
        Use(SlowingSkill(each.item), m_Chaser, {At(m_Player), At(m_Mate)});
        EXPECT_EQ(SlotsSlowedWithin(7), Slots{m_Player.m_PlayerSlot});
        // Builds a list of followUpCount equal slots: for Thunder, the player's slot twice.
        EXPECT_EQ(CurseRecorder::s_TargetSlots,
                  std::vector(each.followUpCount, m_Player.m_PlayerSlot));
        EXPECT_FALSE(m_Mate.m_Effects.IsGuardPattern()) << "the guard must be used up";
    }
    EXPECT_EQ(EventCount(Event::ITEM_UFO_HITTED), 4) << "each carrier only curses its own target";
    ExpectCleanEnd();
}

TEST_F(CurseTest, ReflectedCursesHitTheirUserOnlyOnce)
{
    for (const char* item : {"Thunder", "UFO", "UFOGold"})
    {
        SCOPED_TRACE(item);
        Use(SlowingSkill(item), m_Chaser, {At(m_Player, 50, TargetResponse::Reflect)});
        EXPECT_EQ(SlotsSlowedWithin(7), Slots{m_Chaser.m_PlayerSlot});
    }

    // Skull bombs are never reflected in a race, so the test sets the outcome itself.
    Use(SlowingSkill("SkullBomb"), m_Chaser, {At(m_Player)});
    Find<YxPatternSkullBomb>()->SetIsItemDeffence(TargetResponse::Reflect);
    // A bomb that isn't reflected strikes within 1.9 + 1.5 = 3.4 seconds, as the meteor test below
    // shows, so 3.8 quiet seconds prove a new countdown.
    EXPECT_EQ(SlotsSlowedWithin(3.8f), Slots{}) << "the warning starts again";
    EXPECT_EQ(SlotsSlowedWithin(5), Slots{m_Chaser.m_PlayerSlot});

    for (const char* curse : {"SkullCurseGhost", "SkullBombCurse", "MagneticHold"})
    {
        // The outcome is set before the race runs on, so that the pattern meets it from its first
        // frame.
        SpawnPattern(LoadPattern(curse)).SetIsItemDeffence(TargetResponse::Reflect);
        EXPECT_EQ(SlotsSlowedWithin(3), Slots{m_Chaser.m_PlayerSlot}) << curse;
    }
    // A guard held this way lasts until the hold is released, whereas one from a guard item is
    // used up by a hit.
    Hold guard = m_Chaser.m_Effects.m_OnItemEffectGuard.Take();
    SpawnPattern(LoadPattern("SkullBombCurse")).SetIsItemDeffence(TargetResponse::Reflect);
    Drive(0.5f);
    EXPECT_EQ(Count<yxPatternSkullBombActive>(), 0) << "the user's own guard blocks it";
    guard = {};
    ExpectCleanEnd();
}

TEST_F(CurseTest, InvisibleCarIsNotHitAndOnlyThePlainUfoStays)
{
    Hold invisibility = m_Player.m_Effects.m_bIsInvisible.Take();
    Use(SlowingSkill("UFO"), m_Chaser, {At(m_Player)});
    Use(SlowingSkill("UFOGold"), m_Chaser, {At(m_Player)});
    EXPECT_EQ(SlotsSlowedWithin(3), Slots{});
    EXPECT_EQ(Count<YxPatternUFO>(), 1);
    EXPECT_EQ(Count<YxPatternUFOGold>(), 0);
    // The plain UFO outlasts the three seconds above, so the car is made visible again before
    // everything is expected to end.
    invisibility = {};
    ExpectCleanEnd();
}

TEST_F(CurseTest, NewBoltTakesTheOldOnesPlaceButNotInARush)
{
    for (const bool isInRush : {false, true})
    {
        // An empty hold leaves the car without a rush, so one loop covers both cases.
        Hold rush = isInRush ? m_Player.m_Effects.m_OnItemEffectDragonRush.Take() : Hold();
        Use(SlowingSkill("Thunder"), m_Chaser, {At(m_Player)});
        Drive(0.3f);
        Use(SlowingSkill("Thunder"), m_Leader, {At(m_Player)});
        Drive(1.1f);
        // 1.4 seconds after the first bolt was used, the second has replaced it, as both skills
        // have the same code. In a rush both remain.
        EXPECT_EQ(Count<YxPatternThunder>(), isInRush ? 2 : 1);
        rush = {};
        ExpectCleanEnd();
    }
}

TEST_F(CurseTest, ThunderDoesNotStopTheGuardSoundOfItsUser)
{
    Use(Guard(), m_Player, {At(m_Player)});
    Use(SlowingSkill("Thunder"), m_Player, {At(m_Leader), At(m_Chaser)});
    // Waits for both bolts to appear first; otherwise the next wait for none would end at once.
    DriveUntil([&] { return Count<YxPatternThunder>() == 2; });
    DriveUntil([&] { return Count<YxPatternThunder>() == 0; }, 9);
    EXPECT_TRUE(m_Sounds.contains(SOUND_FX::GUARD_ING));
    EXPECT_FALSE(m_Sounds.contains(SOUND_FX::GUARD_END));
    // The guard was never hit, so it has to be stopped by hand before the clean end.
    m_Player.m_Patterns.StopNowAffectedPatternGuard();
    ExpectCleanEnd();
}

TEST_F(CurseTest, StrongThunderDarkensTheWorldAndStopsWhoIsUnprotected)
{
    SceneObject& sun = SceneObject::Create("Sun");
    const Light& light = sun.Add<Light>();
    sun.Add<HbMainLightControl>();
    const float day = light.Intensity();
    ChangeItemTemplate("Thunder", "YxItemThunder", R"("m_Upgraded": true)");

    Use(Guard(), m_Mate, {At(m_Mate)});
    // One target is unprotected, one guarded and one reflects. Only the first may be stopped, and
    // in this test the reflection doesn't fall back on the chaser.
    Use(SlowingSkill("Thunder"), m_Chaser,
        {At(m_Player), At(m_Mate), At(m_Leader, 0, TargetResponse::Reflect)});
    EXPECT_EQ(SlotsSlowedWithin(2.2f), Slots{});
    const auto screenPictures = m_World.FindComponents<ScreenPicture>();
    EXPECT_EQ(std::ranges::count_if(screenPictures, &ScreenPicture::IsEnabled), 1)
        << "three clouds must share one dusk";
    // The strike falls between 2.2 and 3.2 seconds after use.
    EXPECT_EQ(SlotsSlowedWithin(1), Slots{m_Player.m_PlayerSlot});
    EXPECT_EQ(Count<HbPatternThunderUpgradeHit>(), 1);
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_SUCCESS1), 1);
    EXPECT_LT(light.Intensity(), 0.4f * day);
    ExpectCleanEnd();
    EXPECT_EQ(EventCount(Event::ITEM_ANI_THUNDER_ELECTRIC_SHOCK2_END), 1);
    // The daylight has to be back, within a small remainder of the fade, once everything has
    // ended.
    EXPECT_NEAR(light.Intensity(), day, 0.04f);
}

TEST_F(CurseTest, MeteorHitsEverybodyNearbyExceptItsUser)
{
    m_Player.m_Boosts.CoroutineSpeedUp(
        CreateSpeedUpParameter(10, 10, 9, glm::vec3(0), BOOST::INSTANT, 1));
    Use(SlowingSkill("SkullBomb"), m_Chaser, {At(m_Player)});
    Drive(1.9f);
    EXPECT_FALSE(m_Player.m_Boosts.CheckBooster(BOOST::INSTANT))
        << "the meteor must end its target's boost";
    // The cars move in just before the impact, four metres to either side. The user is as close as
    // the leader, so only his being the user can spare him.
    PutBeside(m_Chaser, m_Player, 4);
    PutBeside(m_Leader, m_Player, -4);
    EXPECT_EQ(SlotsSlowedWithin(1.5f), (Slots{m_Player.m_PlayerSlot, m_Leader.m_PlayerSlot}));
    EXPECT_EQ(Count<yxPatternSkullBombActive>(), 2);
    ExpectCleanEnd();
}

TEST_F(CurseTest, SkullBombEndsBoostsOfItsTargetAndNearbyCarsDespiteGuards)
{
    std::vector<Hold> guards;
    for (Car* const car : {&m_Player, &m_Leader})
    {
        // The holds live in the vector, so both guards last until it is cleared.
        guards.push_back(car->m_Effects.m_OnItemEffectGuard.Take());
        car->m_Boosts.CoroutineSpeedUp(
            CreateSpeedUpParameter(10, 10, 9, glm::vec3(0), BOOST::INSTANT, 1));
    }
    Use(SlowingSkill("SkullBomb"), m_Chaser, {At(m_Player)});
    Drive(1.9f);
    EXPECT_FALSE(m_Player.m_Boosts.CheckBooster(BOOST::INSTANT));
    // This boost was started with the same values and still runs, so the player's was ended by the
    // bomb and didn't run out.
    EXPECT_TRUE(m_Leader.m_Boosts.CheckBooster(BOOST::INSTANT));
    PutBeside(m_Leader, m_Player, -4);
    EXPECT_EQ(SlotsSlowedWithin(1), Slots{});
    EXPECT_FALSE(m_Leader.m_Boosts.CheckBooster(BOOST::INSTANT));
    guards.clear();
    ExpectCleanEnd();
}

TEST_F(CurseTest, NearbyCarsAreHitEvenIfSimulatedByAnotherDevice)
{
    // A banana spares such a car, but these area effects must not.
    m_Leader.m_IsLocalSimulate = false;
    for (const char* item : {"SkullBomb", "MagneticField"})
    {
        SCOPED_TRACE(item);
        // Aimed at the user himself, so the effect is centred on him and reaches the opponents
        // moved beside him.
        Use(SlowingSkill(item), m_Player, {At(m_Player)});
        Drive(1.9f);
        PutBeside(m_Chaser, m_Player, 4);
        PutBeside(m_Leader, m_Player, -4);
        const Slots slowed = SlotsSlowedWithin(1.5f);
        EXPECT_TRUE(slowed.contains(m_Chaser.m_PlayerSlot));
        EXPECT_TRUE(slowed.contains(m_Leader.m_PlayerSlot));
        ExpectCleanEnd();
    }
}

TEST_F(CurseTest, GuardEndsTheSkullCurseAndKeepsItOff)
{
    CurseByFollowUp(m_Player);
    Drive(0.3f);
    EXPECT_TRUE(IsSlowed(m_Player));
    Hold remover = m_Player.m_Effects.m_OnItemEffectRemover.Take();
    Drive(0.05f);
    EXPECT_FALSE(IsSlowed(m_Player) || m_Player.m_Patterns.IsNowAffectedPattern());
    EXPECT_EQ(Count<yxPatternSkullCurse>(), 1) << "the removed curse is still fading out";
    // A second curse while the hold lasts must not take effect at all.
    CurseByFollowUp(m_Player);
    EXPECT_EQ(SlotsSlowedWithin(1), Slots{});
    remover = {};
    ExpectCleanEnd();
}

TEST_F(CurseTest, MagneticFieldsAffectNearbyCarsOnceTheyActivate)
{
    struct Case
    {
        std::string field;
        float secondsToEffect;
        Slots slowed;
    };
    // The guarded leader is never slowed. "Upgrade" slows nobody, not even the mate, and is
    // checked by its event below.
    for (const Case& each : {Case{"Around", 2, {m_Mate.m_PlayerSlot}},
                             Case{"Active", 0, {m_Mate.m_PlayerSlot}}, Case{"Upgrade", 0, {}}})
    {
        SCOPED_TRACE(each.field);
        const LogCapture ignoredLog;
        // The case's name completes the path: "Around" selects Items/Patterns/MagneticFieldAround.
        ChangeItemTemplate("MagneticField", "YxItemMagneticField",
                           R"("m_PrefabMagneticField": "Items/Patterns/MagneticField)" +
                               each.field + '"');
        const auto gather = [&]
        {
            PutBeside(m_Mate, m_Player, 5);
            PutBeside(m_Leader, m_Player, -5);
            // Only the upgraded field is to reach the chaser, so he stands at 10 metres there and
            // out of reach at 40 otherwise.
            PutBeside(m_Chaser, m_Player, each.slowed.empty() ? 10 : 40);
        };
        gather();
        Hold guard = m_Leader.m_Effects.m_OnItemEffectGuard.Take();
        Use(SlowingSkill("MagneticField"), m_Player);
        EXPECT_EQ(SlotsSlowedWithin(each.secondsToEffect + 0.25f), Slots{});
        // The cars drift apart while waiting, so they're gathered again just before the effect.
        // For "Around" that is after 2 + 0.25 = 2.25 seconds.
        gather();
        EXPECT_EQ(SlotsSlowedWithin(1), each.slowed);
        guard = {};
        ExpectCleanEnd();
    }
    // One hit on the mate from "Around" and one from "Active".
    EXPECT_EQ(EventCount(Event::ITEM_MAGNETIC_HIT), 2);
    EXPECT_EQ(EventCount(Event::ITEM_MAGENTICFIELD_UPGRADE_HITTED), 1)
        << "team mates and guarded cars aren't hit";
    EXPECT_EQ(EventCount(Event::ITEM_HIT_DEFENSE_EFFECT), 1);
    EXPECT_FALSE(m_Sounds.contains(SOUND_FX::MAGNETICFIEID));
}

TEST_F(CurseTest, NothingStaysWhenUserOrTargetLeavesHalfWay)
{
    // 8 items, 4 moments and 2 leavers make 64 rounds in one race, so whatever one round leaves
    // would disturb the next.
    for (const char* item :
         {"Thunder", "UFO", "SkullBomb", "MagneticField", "Seal", "Remover", "Paint", "IceBall"})
        for (const float after : {0.1f, 0.6f, 1.3f, 2.5f})
            for (Car* const leaver : {&m_Chaser, &m_Mate})
            {
                SCOPED_TRACE(item + std::to_string(after));
                Use(SlowingSkill(item), m_Chaser,
                    {At(m_Mate, 50, after > 1 ? TargetResponse::Reflect : TargetResponse::None)});
                Drive(after);
                leaver->Object().SetActive(false);
                Drive(9);
                EXPECT_EQ(Count(), 0);
                leaver->Object().SetActive(true);
                // Keeps the cars on the plain.
                for (const auto& car : m_Master.Vehicles())
                    car->Object().SetPosition({car->BodyPosition().x, 0.1f, 0});
            }
    ExpectCleanEnd();
}

TEST_F(CurseTest, CursesDoNotHitACarThatHasFinished)
{
    GiveFollowUpCurse(m_Chaser);
    // The paint is already active when the player finishes, which must end it; the curses are
    // still on their way and must not hit.
    Use(PlainSkill("Paint"), m_Chaser, {At(m_Player)});
    Drive(1);
    for (const char* item : {"Thunder", "UFO", "SkullBomb"})
        Use(SlowingSkill(item), m_Chaser, {At(m_Player)});
    Drive(0.1f);
    m_Player.m_Progress.SetFinished();
    Drive(0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_PAINT_CAMERA_PAINT_END), 1);
    EXPECT_EQ(SlotsSlowedWithin(4), Slots{});
    EXPECT_EQ(EventCount(Event::ITEM_THUNDER_HITTED) + EventCount(Event::ITEM_UFO_HITTED), 0);
    ExpectCleanEnd();
    EXPECT_TRUE(CurseRecorder::s_TargetSlots.empty());
}

TEST_F(CurseTest, SkullBombAuraAlwaysEndsWithTheBomb)
{
    // Lets the bomb run its course, stops the target's patterns, or takes the car away. The last
    // must stay last, as nothing activates the car again.
    const std::function<void()> ends[] = {[] {},
                                          [&] { m_Mate.m_Patterns.StopNowAffectedPatternALL(); },
                                          [&] { m_Mate.Object().SetActive(false); }};
    for (const auto& end : ends)
    {
        Use(SlowingSkill("SkullBomb"), m_Chaser, {At(m_Mate)});
        Drive(1);
        end();
        Drive(1.2f);
        EXPECT_EQ(EventCount(Event::ITEM_SKULL_BOMB_END), EventCount(Event::ITEM_SKULL_BOMB));
        ExpectCleanEnd();
    }
    m_Pool.Create(SlowingSkill("SkullBomb"), &m_Chaser)->ItemBase()->Use();    // without a target
    ExpectCleanEnd();
    // Three rounds and the bomb without a target: even that one raises the end event.
    EXPECT_EQ(EventCount(Event::ITEM_SKULL_BOMB_END), 4);
}

TEST_F(CurseTest, IncompleteTemplatesAreLoggedOnceAndHaveNoEffect)
{
    struct Case
    {
        std::string kind;
        // An existing template to change. If empty, the test creates one that contains only the
        // pattern.
        std::string stored{};
        std::string clip{};    // the field that gets the name of a clip that doesn't exist
    };
    // The first group lacks everything but the pattern component; the others are stored templates
    // in which one clip is missing.
    const Case cases[] = {{"YxPatternThunder"},
                          {"YxPatternUFO"},
                          {"YxPatternSkullBomb"},
                          {"YxPatternMagneticField"},
                          {"YxPatternMagneticFieldUpgrade"},
                          {"YxPatternSeal"},
                          {"YxPatternRemover_Hit"},
                          {"YxPatternPaint"},
                          {"YxPatternIceThrow"},
                          {"YxPatternIceField"},
                          {"YxPatternIceCube"},
                          {"YxPatternIceBall"},
                          {"YxPatternPigShield"},
                          {"YxPatternHammer", "HammerThrow", "m_AnimFail"},
                          {"YxPatternBinder", "Binder", "m_AnimBind"},
                          {"YxPatternBallon", "BallonFloating", "m_AnimBoom"},
                          {"YxPatternTurtleThrow", "TurtleSaucer", "m_AnimFire"},
                          {"YxPatternTurtle", "TurtleCurse", "m_AnimBackward"},
                          {"HbPatternTurtleUpgrade", "TurtleUpgrade", "m_AnimIdle"}};
    for (const auto& [kind, stored, clip] : cases)
    {
        SCOPED_TRACE(kind);
        const LogCapture log;
        // For the hammer this yields {"template": "Items/Patterns/HammerThrow", "name":
        // "YxPatternHammer", "components": [{"type": "YxPatternHammer", "m_AnimFail": "Gone"}]}.
        const std::string base =
            stored.empty() ? "" : R"("template": "Items/Patterns/)" + stored + "\", ";
        const std::string field = clip.empty() ? "" : ", \"" + clip + R"(": "Gone")";
        SpawnPattern(Template::FromText("{" + base + R"("name": ")" + kind +
                                            R"(", "components": [{"type": ")" + kind + '"' + field +
                                            "}]}",
                                        "test"));
        EXPECT_EQ(SlotsSlowedWithin(0.3f), Slots{});
        EXPECT_EQ(Count(), 0);
        // A fresh capture per case makes the limit of one line count for each pattern separately.
        EXPECT_EQ(log.Lines(), 1) << log.Text();
    }
    EXPECT_EQ(SlotsSlowedWithin(3), Slots{});
    ExpectCleanEnd();
}
