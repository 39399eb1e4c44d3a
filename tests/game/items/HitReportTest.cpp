// Players are shown which opponents they have hit, and who in their own team was hit.
#include "engine/physics/Physics.h"
#include "game/context/RaceLayers.h"
#include "game/patterns/ice/YxPatternIceField.h"
#include "game/patterns/missile/YxPatternMissileHit.h"
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

namespace
{
// Serves as the race's HUD itself, so the reports of the race land in the two lists below. RaceHud
// is a private base, which is why the casts to it are made inside the class.
class HitReport : public StagedRace, RaceHud
{
protected:
    using Slots = std::vector<int>;

    void SetUp() override
    {
        StagedRace::SetUp();
        RemoveFromRace({3});
        YxGameGlobals::Use(static_cast<RaceHud*>(this));
    }
    // Runs before the lists and the race of the base class are destroyed, so nothing can be
    // reported to a HUD that no longer exists. The cast selects the overload for HUDs, as a bare
    // nullptr names no type.
    ~HitReport() override { YxGameGlobals::Use(static_cast<RaceHud*>(nullptr)); }

    void SetAttackState(const Car& struck, const TagSkill&) override
    {
        m_HitSlots.push_back(struck.m_PlayerSlot);
    }
    void SetItemHitIcon(int slot, const TagSkill&) override { m_HitTeammates.push_back(slot); }

    static glm::vec3 RoadBelow(const SceneObject& object)
    {
        return Physics::Get().Raycast(object.Position(), -Up, Infinity, RoadMask).point;
    }
    // The lists are cleared only after the effects have ended, so a late report can't be taken for
    // a hit of the next attack.
    void AwaitEffectsAndClearHits()
    {
        ExpectEffectsToEnd();
        m_HitSlots.clear();
        m_HitTeammates.clear();
    }

    Slots m_HitSlots;        // slots of the cars that the player has hit
    Slots m_HitTeammates;    // slots of cars in the player's team that were marked as hit
};
}    // namespace

TEST_F(HitReport, EachAimedAttackIsReportedOnce)
{
    // SetUp has already removed slot 3, so only the player in slot 0 and the rival in slot 1 are
    // left.
    RemoveFromRace({2});
    for (const Item item :
         {Hammer, Missile, Paint, Thunder, Ufo, GoldenUfo, Turtle, Seal, SkullBomb, SpikeMissile})
    {
        SCOPED_TRACE(item);
        Put(Player(), 30);
        Put(Rival(), 60);
        Fire(item, Player(), {&Rival()});
        Run(5);
        // Slots{1} is a list that holds the slot 1. An attack reported twice would give {1, 1} and
        // fail.
        EXPECT_EQ(m_HitSlots, Slots{1});
        EXPECT_EQ(m_HitTeammates, Slots{});
        AwaitEffectsAndClearHits();

        Put(Rival(), 30);
        Put(Player(), 60);
        Fire(item, Rival(), {&Player()});
        Run(5);
        EXPECT_EQ(m_HitSlots, Slots{});
        // The player belongs to his own team, so being hit himself goes to the list of teammates
        // and not to the list of hits he has scored.
        EXPECT_EQ(m_HitTeammates, Slots{0});
        AwaitEffectsAndClearHits();
    }
}

TEST_F(HitReport, IceAndRushAttacksReportWhomTheyHit)
{
    const auto strike = [&](Item item, Car& user, Car& victim)
    {
        // First moves the three cars to 200, 220 and 240 m, so the one that takes no part is out
        // of the way when the other two are placed at 30 and 50 m.
        for (Car* const car : {&Player(), &Rival(), &Teammate()})
            Put(*car, 200 + 20 * float(car->m_PlayerSlot));
        Put(user, 30);
        Put(victim, 50);
        victim.SetVelocity(glm::vec3(0));
        Run(0.1f);
        Fire(item, user, {&victim});
        if (item == IceBall && RunUntil([&] { return Find<YxPatternIceField>(); }))
        {
            // The ice doesn't necessarily form where the victim stands, so the victim is put onto
            // it.
            victim.Object().SetPosition(RoadBelow(Find<YxPatternIceField>()->Object()));
            Put(user, 300);    // otherwise the user would drive into its own ice
        }
        Run(3);
        // Copies the lists before they are cleared.
        const auto read = std::pair(m_HitSlots, m_HitTeammates);
        AwaitEffectsAndClearHits();
        return read;
    };
    for (const Item item : {IceBall, LubuRush})
    {
        SCOPED_TRACE(item);
        EXPECT_EQ(strike(item, Rival(), Player()), std::pair(Slots(), Slots{0}));
        EXPECT_EQ(strike(item, Rival(), Teammate()), std::pair(Slots(), Slots{2}));
        EXPECT_EQ(strike(item, Player(), Rival()), std::pair(Slots{1}, Slots()));
    }
}

TEST_F(HitReport, HitsOnRemoteCarsAreReadFromTheirAnimations)
{
    Rival().Get<YxVehicleRemoteController>()->ChangePlayerType(DqPlayerType::REMOTE);
    // Each clip is the animation number that the rival's device sends when this item has hit him.
    for (const auto& [item, clip] : {std::pair{Banana, 45}, {GoldenBomb, 43}, {LubuRush, 44}})
    {
        SCOPED_TRACE(item);
        Put(Player(), 30);
        Rival().m_Progress.SetCurrentDistance(Infinity);    // LubuRush needs a target ahead
        Fire(item, Player(), {&Rival()});
        Run(1);
        ASSERT_TRUE(Find());
        // Brings the remote car to the item that lies on the road or is under way, so that the
        // message which follows can be matched with it.
        Rival().Object().SetPosition(Find()->Object().Position());
        const auto receive = [&](int number)
        {
            Rival().Looks().PlayCheck_NET(number, 0);
            Run(0.1f);
            return m_HitSlots;
        };
        // Touching the item is not enough: with animation 0 no hit may be reported.
        EXPECT_EQ(receive(0), Slots());
        FireAtSelf(item == Banana ? GodShield : Guard, Rival());
        Run(0.1f);
        EXPECT_EQ(receive(clip), Slots{1});
        EXPECT_EQ(receive(clip), Slots{1}) << "repeated messages report the same hit";
        // Only LubuRush leaves the guard up, as it hits through a guard without using it.
        EXPECT_EQ(Rival().m_Effects.IsGuardPattern(), item == LubuRush)
            << "the guard must be in the same state as on the rival's device";
        AwaitEffectsAndClearHits();
    }
}

TEST_F(HitReport, MissileHitsArentAttributedToOtherItems)
{
    Rival().Get<YxVehicleRemoteController>()->ChangePlayerType(DqPlayerType::REMOTE);
    // The clips are those of the player's items. The missile comes from the teammate, so the
    // player must not be credited even though his own matching item is out at that moment.
    for (const auto& [missile, other, clip] :
         {std::tuple{Missile, GoldenBomb, 43}, {SpikeMissile, LubuRush, 44}})
    {
        SCOPED_TRACE(missile);
        Put(Player(), 30);
        Put(Rival(), 60);
        Put(Teammate(), 20);
        Fire(missile, Teammate(), {&Rival()});
        // The missile has to strike before the player fires, or the clip would have only one
        // possible cause.
        ASSERT_TRUE(RunUntil([&] { return Find<YxPatternMissileHit>(); }));
        Rival().m_Progress.SetCurrentDistance(Infinity);    // LubuRush needs a target ahead
        Fire(other, Player(), {&Rival()});
        Run(1);
        Rival().Looks().PlayCheck_NET(clip, 0);
        Run(0.1f);
        EXPECT_EQ(m_HitSlots, Slots());
        AwaitEffectsAndClearHits();
    }
}
