// Tests the attacks listed below against shields, a rush and reflection.
#include "tests/game/items/StagedRace.h"

using namespace engine;
using namespace game;

namespace
{
// The values index both the Defences array in Outcome and the letters of Attack::outcomes, so a
// new defence needs a new entry at the same place in both. NoDefence has to stay first, because
// its run measures when the attack hits.
enum Defence
{
    NoDefence,
    ByGuard,
    ByGodShield,
    ByRush,
    ByReflection,
    DefenceCount
};

// Decides where the victim starts, how the item is launched and whether the victim is moved during
// the run.
enum class VictimPosition
{
    Ahead,      // the victim drives ahead of the attacker
    Beside,     // the victim drives next to the attacker
    OverTrap    // the victim drives over the item on the road
};

struct Attack
{
    Item item;
    VictimPosition victimPosition;
    // Indexed by Defence. H: the victim is hit. -: nobody is. U: the attack hits its user instead.
    std::string_view outcomes;
};

// "H---U" for Missile reads: it hits an undefended victim, is stopped by guard, god shield and
// rush, and strikes its own user when reflected.
constexpr Attack Attacks[] = {
    {Banana, VictimPosition::OverTrap, "H---H"},  {GoldenBomb, VictimPosition::OverTrap, "H---H"},
    {IceBall, VictimPosition::OverTrap, "H---H"}, {Magnet, VictimPosition::Beside, "H---H"},
    {Missile, VictimPosition::Ahead, "H---U"},    {SpikeMissile, VictimPosition::Ahead, "HHH-H"},
    {Hammer, VictimPosition::Ahead, "H---H"},     {Thunder, VictimPosition::Ahead, "H---U"},
    {Ufo, VictimPosition::Ahead, "H---U"},        {GoldenUfo, VictimPosition::Ahead, "H---U"},
    {Turtle, VictimPosition::Ahead, "H----"},     {SkullBomb, VictimPosition::Ahead, "H---H"},
    {SkullCurse, VictimPosition::Ahead, "H---H"}, {Seal, VictimPosition::Ahead, "HHHHH"},
    {Paint, VictimPosition::Ahead, "HHH-H"},      {LubuRush, VictimPosition::Beside, "HHH-H"}};

// GoogleTest finds this function through the namespace of Attack and uses it to describe a failed
// parameter, instead of dumping the bytes of the struct.
void PrintTo(const Attack& attack, std::ostream* out)
{
    *out << "item " << attack.item;
}

class DefenceTest : public StagedRace, public testing::WithParamInterface<Attack>
{
protected:
    // One race serves five runs in a row, in which the cars are put back on the track again and
    // again, so the finish is kept far away.
    DefenceTest() { m_Settings.laps = 99; }

    Car& User() { return Rival(); }
    Car& Victim() { return Teammate(); }

    // Paint counts only while its pattern is in the state ACTIVATE; a car without paint yields a
    // null pointer and false. The cast is unchecked, so the handle must refer to a
    // YxPatternItemBase.
    static bool IsPainted(const Car& car)
    {
        const auto* const paint =
            static_cast<const YxPatternItemBase*>(car.m_Effects.m_ListItemAffectedPaint.Get());
        return paint && paint->CurrentState() == YxPatternItemBase::State::ACTIVATE;
    }

    // Attacks harm a car in different ways, so a stop, a slowdown, a seal or active paint each
    // counts as a hit.
    static bool IsHit(const Car& car)
    {
        return car.m_Stops->m_OnStopState || car.m_SlowDowns->m_OnSlowDownState ||
               car.m_Effects.m_OnItemEffectSeal || IsPainted(car);
    }

    // Only items fired at a target pass on the answer. SkullCurse, Magnet and the traps ignore it,
    // which is why their last letter stays H even in the run with reflection.
    void Launch(const Attack& attack, TargetResponse answer)
    {
        if (attack.item == SkullCurse)
            YxItemPool::Current()->Create(SkullCurse, &User())->ExcuteToTarget(&Victim());
        else if (attack.victimPosition == VictimPosition::Ahead || attack.item == LubuRush)
            Fire(attack.item, User(), {&Victim()}, answer);
        else
            Fire(attack.item, User(), {});
    }

    // Puts the victim over the trap. Returns false if there is no trap yet.
    bool PutOverTrap()
    {
        // Takes the first pattern that is waiting for a car. An ice field is accepted in whatever
        // state it is.
        for (const YxPatternItemBase* trap : m_World.FindComponents<YxPatternItemBase>())
            if (trap->CurrentState() == YxPatternItemBase::State::WAIT ||
                trap->Class().Name() == "YxPatternIceField")
            {
                const YxTrackSystem& track = *YxGameGlobals::m_ScriptTrackM;
                glm::vec3 position = trap->Object().Position(), up = Up;
                track.CalcRoadPosition(position, up);
                Put(Victim(), track.CalcDistanceFromStart(position));
                // Put got only a distance along the track, so the exact place of the trap has to
                // be set after it.
                Victim().Object().SetPosition(position + up * 0.1f);
                return true;
            }
        return false;
    }

    // Returns how the attack ends, as a letter of `Attack::outcomes`. A shield or rush starts
    // shortly before the attack would hit.
    char Outcome(const Attack& attack, Defence defence)
    {
        // An empty Item() means that nothing is fired: the first run has no defence, and
        // reflection comes from the answer given at the launch.
        constexpr Item Defences[] = {Item(), Guard, GodShield, Dragon, Item()};
        Put(Player(), 700);
        Put(User(), 150);
        Put(Victim(), attack.victimPosition == VictimPosition::Beside ? 154 : 180, 2);
        Run(1);
        const int successCount = m_Watch->EventCount(User(), Event::ITEM_ANI_RESULT_SUCCESS1);
        // A hit measured in frame 80 starts the defence in frame 50, half a second earlier. An
        // early hit, say in frame 25, would give -5 and is raised to 0, as no frame would match
        // otherwise.
        const int defenceFrame = std::max(m_HitFrame - 30, 0);
        char outcome = '-';
        bool isPlaced = false;
        // Runs until somebody is hit, or for 360 frames, which are six seconds.
        for (int frame = 0; frame < 60 * 6 && outcome == '-'; ++frame)
        {
            if (frame == defenceFrame && Defences[defence])
                FireAtSelf(Defences[defence], Victim());
            if (frame == LaunchFrame)
                Launch(attack,
                       defence == ByReflection ? TargetResponse::Reflect : TargetResponse::None);
            // The trap appears some time after the launch, so this is tried in each frame until it
            // succeeds once. From then on the victim drives freely.
            if (attack.victimPosition == VictimPosition::OverTrap && !isPlaced)
                isPlaced = PutOverTrap();
            // Holds the victim 4 m ahead of the user until half a second after the expected hit.
            // In the first run m_HitFrame follows the current frame, so the victim is held there
            // throughout.
            if (attack.victimPosition == VictimPosition::Beside && frame < m_HitFrame + 30)
                Put(Victim(), DistanceDriven(User()) + 4, 2);
            m_World.RunFrame(1.0 / 60);
            outcome = IsHit(Victim()) ? 'H' : IsHit(User()) ? 'U' : '-';
            // Overwritten in each frame of the first run, so it ends up as the frame of the hit
            // and stays valid for the four runs that follow.
            if (defence == NoDefence)
                m_HitFrame = frame;
        }

        // An attack without a hit must not be announced as a success to its user, and the victim
        // must still be driving fast, which rules out harm that IsHit doesn't look for.
        if (outcome == '-')
        {
            EXPECT_EQ(m_Watch->EventCount(User(), Event::ITEM_ANI_RESULT_SUCCESS1), successCount)
                << defence;
            EXPECT_GT(Victim().m_Drive->m_CurrentSpeedPerHour, 60) << defence;
        }
        // The next run uses the same cars, and a lasting effect would count as its hit.
        ExpectEffectsToEnd();
        return outcome;
    }

    static constexpr int LaunchFrame = 20;
    int m_HitFrame = 0;
};
}    // namespace

TEST_P(DefenceTest, AttackIsStoppedByTheRightDefences)
{
    RemoveFromRace({3});
    std::string outcomes;
    for (int defence = NoDefence; defence < DefenceCount; ++defence)
        outcomes += Outcome(GetParam(), Defence(defence));
    EXPECT_EQ(outcomes, GetParam().outcomes);
}

// The item's number becomes the test's name. GoogleTest demands unique names, so an item may have
// only one row in Attacks.
INSTANTIATE_TEST_SUITE_P(Each, DefenceTest, testing::ValuesIn(Attacks),
                         [](const auto& each) { return "Item" + std::to_string(each.param.item); });

// These attacks notify the victim again when they hit, so a shield received after the launch is
// still used.
TEST_F(StagedRace, ComputerDriverUsesAShieldReceivedDuringAnAttack)
{
    for (const Item attack : {Turtle, SpikeMissile})
    {
        SCOPED_TRACE(attack);
        Put(Rival(), 150);
        Put(Teammate(), 180, 2);
        Fire(attack, Rival(), {&Teammate()});
        Run(1);
        Teammate().m_Slots.AddRacingItem(Guard);
        // The shield must still be there right after it is handed over; otherwise the wait below
        // would succeed without showing that the driver used it.
        EXPECT_TRUE(Teammate().m_Slots.GetCurrentRaceItem());
        EXPECT_TRUE(RunUntil([&] { return !Teammate().m_Slots.GetCurrentRaceItem(); }, 3));
        // Removes a shield that was not used, so that a failure with the first attack doesn't
        // influence the second.
        Teammate().m_Slots.RacingItemClear();
        ExpectEffectsToEnd();
    }
}
