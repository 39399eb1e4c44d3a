// Which drivers celebrate at the finish, and what the player hears there.
#include "tests/game/race/OnlineFixture.h"

using namespace engine;
using namespace game;

namespace
{
// Takes the place of the race's sound while it exists and notes the result in each GOAL event of
// the cars given to Watch. Tests keep a reference to it, so they see later events too.
class FinishRecorder : public Component, public RaceSound
{
    COMPONENT(FinishRecorder, Component)

public:
    void Watch(YxVehicleBase& car)
    {
        YxEventManager::Init().AddListenerVehicle(car.Object(), *this,
                                                  &FinishRecorder::OnVehicleNoti);
    }

    std::map<int, int> m_Ranks;    // by slot; -1 for drivers who look defeated
    std::string m_Voice;

protected:
    void OnCreate() override { YxGameGlobals::Use(this); }
    // The globals would otherwise keep a pointer to a destroyed component. The cast tells Use
    // which interface to reset.
    void OnDestroy() override { YxGameGlobals::Use(static_cast<RaceSound*>(nullptr)); }

private:
    void PlaySoundFx(SOUND_FX sound) override
    {
        // Names are appended, so comparing with a single name also proves that no second finishing
        // sound was played.
        if (sound == SOUND_FX::SYSV_INGAME_WINNER || sound == SOUND_FX::SYSV_INGAME_GOAL)
            m_Voice += EnumName(sound);
    }
    void OnVehicleNoti(const YxVehicleNotify& notice)
    {
        const YxVehicleBase& car = *YxGameGlobals::GetVehicleScript(notice.m_VehicleObject.Get());
        if (notice.m_Type == YxVehicleEvent::Type::GOAL)
            m_Ranks[car.m_PlayerSlot] = notice.m_Event.GetIntValue(0);
    }
};
DESCRIBE(FinishRecorder)
}    // namespace

class GoalTest : public OnlineFixture
{
protected:
    using Ranks = std::map<int, int>;

    // The base class always answers true. RaceOffline turns this off before Prepare, so the race
    // is offline from its start.
    bool IsInOnlineRace() const override { return m_IsOnline; }

    const FinishRecorder& RaceOffline(eGameMode mode, std::initializer_list<int> order)
    {
        m_IsOnline = false;
        m_Settings.mode = mode;
        m_Settings.slot = Me;
        Prepare();
        RunUntil(GameState::ON_GAME);
        return FinishAll(order);
    }
    const FinishRecorder& RaceOnline(eGameMode mode, std::initializer_list<int> order)
    {
        Race(mode);
        return FinishAll(order);
    }
    // Watching begins before the first finish, because earlier events would be missed. Each Finish
    // lets 0.3 seconds pass, so the order of the slots is the order of arrival.
    const FinishRecorder& FinishAll(std::initializer_list<int> order)
    {
        const FinishRecorder& recorder = Watch();
        for (const int slot : order)
            Finish(slot);
        return recorder;
    }
    const FinishRecorder& Watch()
    {
        FinishRecorder& recorder = SceneObject::Create("Grandstand").Add<FinishRecorder>();
        for (int slot = 0; slot < 6; ++slot)
            recorder.Watch(Car(slot));
        return recorder;
    }

private:
    bool m_IsOnline = true;
};

TEST_F(GoalTest, FinishersCheerAndRetiredDriversHangTheirHeads)
{
    // Slots 3 and 4 are left out and still driving when the player arrives fourth.
    const FinishRecorder& recorder = RaceOffline(eGameMode::SPEED, {5, 0, 2, Me});
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{5, 1}, {0, 2}, {2, 3}, {Me, 4}}));
    EXPECT_EQ(recorder.m_Voice, "SYSV_INGAME_GOAL") << "only the winner gets the fanfare";
    RunUntil(GameState::ENDING);
    // Gives the two unfinished drivers time to report -1; the ranks of the finishers must stay as
    // they were.
    m_World.RunSeconds(1);
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{5, 1}, {0, 2}, {2, 3}, {Me, 4}, {3, -1}, {4, -1}}));
}

TEST_F(GoalTest, OnlyTheFirstWinsAStandAloneRace)
{
    // The player comes second and hears the ordinary goal sound, not the winner's.
    const FinishRecorder& recorder = RaceOffline(eGameMode::STANDALONE, {3, Me});
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{3, 1}, {Me, 2}}));
    EXPECT_EQ(recorder.m_Voice, "SYSV_INGAME_GOAL");
}

TEST_F(GoalTest, WhoCrossesTheLineFirstIsFirstAndTheClockStopsAtThatMoment)
{
    // The empty order starts the race and finishes nobody.
    RaceOffline(eGameMode::SPEED, {});
    // Everybody finishes between two lap checks.
    const std::vector order{5, 4, Me, 3, 2, 0};
    for (const int slot : order)
    {
        SetLaps(slot, 3);
        m_World.RunFrame(1.0 / 60);
    }
    // Long enough for the lap check to run after the last car is over the line.
    m_World.RunSeconds(0.5);
    for (size_t i = 0; i < order.size(); ++i)
    {
        EXPECT_EQ(Car(order[i]).m_Progress->m_FinalRank, int(i) + 1);
        // The times must differ by the frames between the cars: the player, third in the order, is
        // 2/60 or about 0.033 seconds behind the first.
        EXPECT_NEAR(Car(order[i]).m_Progress->m_FinalRecord,
                    Car(order[0]).m_Progress->m_FinalRecord + float(i) / 60, 0.001f);
    }
    EXPECT_EQ(m_ShownTime, Car(Me).m_Progress->m_FinalRecord);
}

TEST_F(GoalTest, AgainstOtherPlayersAllFinishersCheer)
{
    // The player is first here and hears the winner's sound. The others keep their ranks instead
    // of getting -1.
    const FinishRecorder& recorder = RaceOnline(eGameMode::SPEED, {Me, 0, 2});
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{Me, 1}, {0, 2}, {2, 3}}));
    EXPECT_EQ(recorder.m_Voice, "SYSV_INGAME_WINNER");
}

TEST_F(GoalTest, ATeamWinsAndLosesTogether)
{
    // Slots 3 and 5 are a team here, as are 0 and the player, unlike in Seat, where odd slots go
    // together. Slot 5 cheers in third place, while slot 0 looks defeated although it came second.
    const FinishRecorder& recorder = RaceOffline(eGameMode::ITEMTEAM, {3, 0, 5, Me});
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{3, 1}, {0, -1}, {5, 3}, {Me, -1}}));
    EXPECT_EQ(recorder.m_Voice, "SYSV_INGAME_GOAL");
}

TEST_F(GoalTest, GoalsFromTheServerMakeTheFirstTeamTheWinner)
{
    Race(eGameMode::ITEMTEAM);
    const FinishRecorder& recorder = Watch();
    // The race has slots 0 to 5, so the goal of slot 9 must be ignored and not take the first rank
    // from slot 3. Slot 3 is odd and therefore blue, which makes slot 2 a loser.
    for (const int slot : {9, 3, 2})
        m_Master->m_Result.GoalFromServer(slot);
    EXPECT_EQ(m_Master->m_TeamWin, DqTeamColor::BLUE);
    EXPECT_EQ(recorder.m_Ranks, (Ranks{{3, 1}, {2, -1}}));
    EXPECT_EQ(Car(2).m_Progress->m_RankOnRace, std::numeric_limits<int>::max());
}
