/*
 * Puts the seal, paint and remover items through races of four karts, in which the red leader and
 * chaser face the blue player and mate. A test uses an item, lets the karts drive, and compares
 * effect flags, pattern counts and event totals with what should have happened by then. DriveUntil
 * returns the time it drove, so a Drive before it has to be added to the sum or taken off the
 * expected value. Event totals add up over a whole test. Holds taken by a test are given back
 * before ExpectCleanEnd.
 */
#include "engine/audio/AudioSource.h"
#include "game/items/SkillCodes.h"
#include "game/patterns/paint/YxPatternPaint.h"
#include "game/patterns/remover/YxPatternRemover.h"
#include "game/patterns/seal/YxItemSeal.h"
#include "game/patterns/seal/YxPatternSeal.h"
#include "tests/game/patterns/CurseRace.h"

using namespace engine;
using namespace game;

class SealTest : public CurseRace
{
protected:
    static bool IsSealed(const Car& car) { return car.m_Effects.m_OnItemEffectSeal; }
};
using PaintTest = CurseRace;
using RemoverTest = CurseRace;

TEST_F(SealTest, LocksAllOpponentsForFiveSecondsDespiteGuardsAndPauses)
{
    // The guard must not keep the seal off: the player is expected to be sealed all the same.
    Use(Guard(), m_Player, {At(m_Player)});
    Use(PlainSkill("Seal"), m_Chaser);
    Drive(0.3f);
    // These seals appear while the first ones are still closing, and must not restart them.
    Use(PlainSkill("Seal"), m_Leader);
    // The time counts from the chaser's use, 0.3 s earlier, so about 2.4 s of the 2.7 s are left
    // to drive. If the leader's seals restarted the closing, the sum would be near 3 s and miss
    // the tolerance.
    EXPECT_NEAR(0.3f + DriveUntil([&] { return IsSealed(m_Player); }, 3), 0.7f + 1.5f + 0.5f, 0.1f);
    EXPECT_TRUE(IsSealed(m_Mate));
    EXPECT_FALSE(IsSealed(m_Chaser) || IsSealed(m_Leader));

    Drive(0.5f);
    Pause(2);
    Use(PlainSkill("Seal"), m_Leader);    // must not prolong the seals
    // A fresh five-second seal would still have far more than 2.8 s to go.
    EXPECT_NEAR(DriveUntil([&] { return !IsSealed(m_Player); }), 2.8f, 0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_SEAL_START), 4);
    // The guard lasts 20 s and would outlive the seals, so it is ended by hand.
    m_Player.m_Patterns.StopNowAffectedPatternGuard();
    ExpectCleanEnd();
}

TEST_F(SealTest, SparesItsUserWithoutTeamsAndCanBeLiftedFromOneCar)
{
    // Without teams the mate is an opponent too, and must be sealed along with the two red karts.
    m_Master.SetGameMode(eGameMode::ITEM);
    Use(PlainSkill("Seal"), m_Player);
    DriveUntil([&] { return IsSealed(m_Mate); }, 3);
    EXPECT_FALSE(IsSealed(m_Player));
    EXPECT_TRUE(Find<YxItemSeal>()->Stop(&m_Mate));
    EXPECT_FALSE(IsSealed(m_Mate));
    EXPECT_TRUE(IsSealed(m_Leader) && IsSealed(m_Chaser));
    ExpectCleanEnd();
}

TEST_F(SealTest, BlocksItemUseUntilItOpens)
{
    m_Pool.AddTemplate(
        Template::FromText(R"({"name": "Curse", "template": "Items/Nitro"})", "test"));
    m_Player.m_Slots.AddRacingItem(SkillCode::SkullCurse);    // the only code that this pool knows
    auto& seal =
        static_cast<YxItemSeal&>(*m_Pool.Create(PlainSkill("Seal"), &m_Chaser)->ItemBase());
    // Names the player as the one target, so the mate stays unsealed although it is an opponent of
    // the chaser.
    seal.SpawnNetwork(m_Player, &m_Chaser);
    seal.ClearWhenDone();
    DriveUntil([&] { return IsSealed(m_Player); }, 3);
    EXPECT_FALSE(IsSealed(m_Mate));
    // The condition itself tries to use the slot. It fails while the seal is closed, and the first
    // success ends the wait, so the item is used just once.
    EXPECT_NEAR(DriveUntil([&] { return m_Player.m_Slots.UseItem(0, false); }), 5, 0.1f);
    ExpectCleanEnd();
}

TEST_F(PaintTest, SparesRushingTargetsAndOnlyTheLastPaintSendsTheEndEvent)
{
    // The two holds show the difference: rush keeps the paint off the mate, while the guard
    // doesn't keep it off the player.
    Hold rush = m_Mate.m_Effects.m_OnItemEffectDragonRush.Take();
    Hold guard = m_Player.m_Effects.m_OnItemEffectGuard.Take();
    Use(PlainSkill("Paint"), m_Chaser, {At(m_Player), At(m_Mate)});
    Drive(0.3f);
    EXPECT_EQ(EventCount(Event::ITEM_PAINT_PAINT), 0);
    Drive(2);
    EXPECT_EQ(EventCount(Event::ITEM_PAINT_PAINT), 1);
    ASSERT_EQ(Count<YxPatternPaint>(), 1);
    EXPECT_EQ(Find<YxPatternPaint>()->TargetVehicle(), &m_Player);
    SceneObject& body = *m_Player.m_Chassis->m_KeyRoot;
    body.SetPosition(body.Position() + Up * 2.0f);
    // The paint has to hang on m_KeyRoot. BodyPosition doesn't rise with that node, so a paint
    // that follows it ends up about 2 m above.
    EXPECT_GT(Find<YxPatternPaint>()->Object().Position().y, m_Player.BodyPosition().y + 1.9f);

    ChangeItemTemplate("Paint", "YxItemPaint", R"("m_Upgraded": true)");
    Use(PlainSkill("Paint"), m_Chaser, {At(m_Player)});
    // The player still wears the first paint, which the upgraded one replaces. If the replaced
    // paint sent the end event as well, this wait would stop too early.
    EXPECT_NEAR(DriveUntil([&] { return EventCount(Event::ITEM_PAINT_CAMERA_PAINT_END) > 0; }),
                0.4f + PaintValues::m_PaintTimeUpgrade, 0.1f);
    EXPECT_EQ(EventCount(Event::ITEM_PAINT_PAINT_UPGRADE), 1);

    Use(PlainSkill("Paint"), m_Chaser, {At(m_Mate)});
    // No frame runs after the use, so a paint whose sole target is rushing has to report its
    // failure at once.
    EXPECT_EQ(EventCount(Event::ITEM_ANI_RESULT_FAIL1), 1);
    rush = {};
    guard = {};
    ExpectCleanEnd();
}

TEST_F(PaintTest, SoundsOnceHoweverManyCarsAreHitAtTheSameTime)
{
    const auto soundCount = [this]
    {
        return std::ranges::count_if(m_World.FindComponents<YxPatternPaint>(),
                                     [](const YxPatternPaint* paint)
                                     { return paint->Get<AudioSource>()->IsPlaying(); });
    };
    Use(PlainSkill("Paint"), m_Player, {At(m_Leader), At(m_Chaser)});
    Drive(0.1f);
    EXPECT_EQ(Count<YxPatternPaint>(), 2);
    EXPECT_EQ(soundCount(), 1);

    // The second paint replaces the first one, but must still be heard.
    for (Car* const user : {&m_Leader, &m_Chaser})
        Use(PlainSkill("Paint"), *user, {At(m_Player)});
    Drive(0.1f);
    // Two of the paints are those on the leader and the chaser. The player has one and not two,
    // because the chaser's paint took the place of the leader's.
    EXPECT_EQ(Count<YxPatternPaint>(), 3);
    // One sound is left from the first use, and one comes from the two paints on the player.
    EXPECT_EQ(soundCount(), 2);
}

TEST_F(RemoverTest, ProtectsForASecondAndThenMakesItsUserTheDecoy)
{
    // The first value tells whether the car is protected, the second whether it is the decoy.
    const auto flagsOf = [](const Car& car)
    {
        return std::pair<bool, bool>(car.m_Effects.IsGuardPattern(),
                                     car.m_Effects.m_OnItemEffectRemoverGod);
    };
    const TagSkill& remover = Row(17, "Remover", Effect::Remover, 1);
    Use(remover, m_Player, {At(m_Player), At(m_Mate)});
    Drive(1);
    EXPECT_EQ(flagsOf(m_Player), std::pair(true, false));
    EXPECT_EQ(flagsOf(m_Mate), std::pair(true, false));
    Drive(1);
    EXPECT_EQ(flagsOf(m_Player), std::pair(false, true));
    EXPECT_EQ(flagsOf(m_Mate), std::pair(false, false));

    Use(Missile(), m_Chaser, {At(m_Mate)});
    EXPECT_EQ(SlotsSlowedWithin(3), std::set{m_Player.m_PlayerSlot})
        << "the remover's user must draw the missile";

    Use(remover, m_Player, {At(m_Player)});
    Drive(2);
    Use(remover, m_Mate, {At(m_Player), At(m_Mate)});    // replaces the player's own remover
    Drive(1);
    EXPECT_EQ(Count<YxPatternRemover_Hit>(), 2);
    // The mate's remover protects the player again, but must not take away the decoy role that the
    // player earned with its own.
    EXPECT_EQ(flagsOf(m_Player), std::pair(true, true));

    ExpectCleanEnd();
    for (const Car* car : {&m_Player, &m_Mate})
        EXPECT_FALSE(car->m_Effects.m_OnItemEffectRemoverGod ||
                     car->m_Effects.m_OnItemEffectRemoverUser);
}

TEST_F(RemoverTest, DecoyDrawsNoMissilesOfItsOwnTeamAndNoneAfterItsFinish)
{
    for (Car* const user : {&m_Player, &m_Mate})
    {
        // Sets the decoy flag directly, so that no remover has to run first. The hold must last
        // until the missile has hit.
        Hold decoy = m_Player.m_Effects.m_OnItemEffectRemoverGod.Take();
        Use(Missile(), *user, {At(m_Leader)});
        EXPECT_EQ(SlotsSlowedWithin(4), std::set{m_Leader.m_PlayerSlot});
        decoy = {};
        ExpectCleanEnd();
    }

    Hold decoy = m_Player.m_Effects.m_OnItemEffectRemoverGod.Take();
    m_Player.m_Progress.SetFinished();
    Use(Missile(), m_Chaser, {At(m_Mate)});
    EXPECT_EQ(SlotsSlowedWithin(4), std::set{m_Mate.m_PlayerSlot});
}
