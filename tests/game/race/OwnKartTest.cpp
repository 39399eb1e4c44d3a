/*
 * Checks that the signed-in player's account, kart, chips and league reach his car in a local
 * race, and that a computer driver sent by the server gets the right seat. The garage is filled
 * first, because Race loads the scene and the cars take their equipment from it at that point.
 * Most tests then compare car 0, the player's, with the table values of its body, and some use car
 * 1 to show that opponents aren't affected.
 */
#include "game/context/YxPlayerManager.h"
#include "game/data/tables/tagCarPartsInfo.h"
#include "game/items/skills/YxCharSkills.h"
#include "game/vehicle/YxVehicleStats.h"
#include "tests/game/player/Garage.h"
#include "tests/game/race/RaceFixture.h"

using namespace game;

// The signed-in player is driver 4, in a kart with body 2.
class OwnKart : public RaceFixture, protected Garage
{
protected:
    OwnKart()
    {
        AddCar(100, {2, 3, 4, 0});
        AddDriverInUse(9, 4);
    }

    // The chip's own id is derived from its kind, for example 1106 for kind 106, and 100 is the
    // kart from the constructor.
    void Fit(std::initializer_list<int32_t> chips)
    {
        for (const int32_t kind : chips)
            inventory.EquipItem(AddChip(1000 + kind, kind), 100);
    }
    void Race(eGameMode mode)
    {
        m_Settings.mode = mode;
        Prepare();
        RunUntil(GameState::ON_GAME);
    }
};

TEST_F(OwnKart, PlayerUsesHisEquipmentAgainstKartsOfHisLeagueClass)
{
    YxNetwork::Account me;
    me.nick_name = "Ann";
    account.SetAccountInfo(me);
    SetLeagues({{0, 1}, {1000, 1}});
    // A rating of 1500 lies above the second league's limit of 1000, so the opponents get karts of
    // the silver class.
    league.UpdateUserLeagueInfo(eGameMode::SPEED, 1500);
    auto track = KindInUse<YxNetwork::S_MAP>(1);
    track.scene = m_World.ActiveScene().Name();
    track.lap_count = 5;
    cache.SetTrackData({track});
    // With 0 laps in the settings, the track's own count of 5 applies.
    m_Settings.laps = 0;
    Race(eGameMode::SPEED);

    EXPECT_EQ(Car(0).m_ArrayParts, (std::vector{2, 3, 4, 0, 0}));
    EXPECT_EQ(Car(0).m_AvatarTopID, 4);
    EXPECT_EQ(Car(0).m_NickName, "Ann");
    // The league class is the part of the code above its last four digits.
    EXPECT_EQ(Car(1).m_CarPartsInfo->i_code / 10000, int(LeagueClass::Silver));
    EXPECT_EQ(m_Master->m_TotalLaps, 5);
}

TEST_F(OwnKart, PlayerKeepsHisNameInTeamRaces)
{
    YxNetwork::Account me;
    me.uuid = 7;
    me.nick_name = "Ann";
    account.SetAccountInfo(me);
    Race(eGameMode::ITEMTEAM);
    EXPECT_EQ(Car(0).m_NickName, "Ann");
}

TEST_F(OwnKart, HisDriversSkillsActInItemRacesWithoutTeams)
{
    Race(eGameMode::ITEM);
    const YxCharSkills& skills = *YxCharSkills::Of(&Car(0));
    EXPECT_TRUE(skills.m_RaceSkill);
    EXPECT_FALSE(skills.m_DicPassiveLocal.empty());
}

TEST_F(OwnKart, ChipsMakeHisKartBetterAndNobodyElses)
{
    Fit({106, 301, 499});    // the table has no item 499
    Race(eGameMode::SPEED);
    YxVehicleBase& car = Car(0);
    const tagCarPartsInfo& body = *car.m_CarPartsInfo;
    const auto& stats = car.Get<YxVehicleStats>()->m_ArrayStatTotal;
    EXPECT_EQ(stats[0], body.i_max_speed + 12);
    EXPECT_EQ(stats[1], body.i_max_accel + 6) << "the chip's side effect is missing";
    EXPECT_EQ(stats[3], body.i_max_power);
    EXPECT_EQ(Car(1).Get<YxVehicleStats>()->m_ArrayStatTotal[0],
              Car(1).m_CarPartsInfo->i_max_speed);
    // The chip lengthens only the basic duration, by 4%; the part that grows with acceleration is
    // added unchanged.
    EXPECT_FLOAT_EQ(car.m_Drift->m_fDriftBooster[0].duration,
                    1.04f * body.f_drft_dash_1tear_time +
                        body.f_drft_dash_1tear_add_time * car.m_Performance->m_fStatAccel)
        << "the chips are counted before the car starts";
    EXPECT_FLOAT_EQ(car.m_EquipItem.GetMainEquipEffectVal(eEquipEffect::LV3_BOOSTER_TIME),
                    0.04f * body.f_drft_dash_3tear_time);

    // The value has to be read first, because the next line recalculates it from the body's speed
    // without the chip.
    const float maxSpeedWithChip = car.m_Drive->m_MaxSpeedPerHourDefault;
    car.m_Performance.RefreshValuesAffectedBySpeedStat(float(body.i_max_speed));
    EXPECT_GT(maxSpeedWithChip, car.m_Drive->m_MaxSpeedPerHourDefault + 5);
}

TEST_F(OwnKart, NitroChipsWorkOnlyInModesWithADriftGauge)
{
    Fit({201});
    Race(eGameMode::ITEMTEAM);
    YxVehicleEquipItem& equipment = Car(0).m_EquipItem;
    EXPECT_EQ(equipment.GetMainEquipEffectVal(eEquipEffect::LV2_NITRO_TIME), 0);

    m_Master->SetGameMode(eGameMode::SPEED);
    // The effects are worked out for the current mode, so the chips must be set up again after the
    // mode changes.
    equipment.Initialize(std::array{201});
    equipment.SettingMainEquipItem();
    EXPECT_GT(equipment.GetMainEquipEffectVal(eEquipEffect::LV2_NITRO_TIME), 0);
}

TEST_F(OwnKart, ABotOfTheServerTakesItsSlotAndItsTeam)
{
    YxRoomData& room = engine::SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(
        eGameMode::ITEMTEAM);
    for (const int slot : {4, 5})
        room.AddRoomPlayer(YxRoomPlayer::CreateAIPlayerFromServer(
            {7, 77, 1234, 2, 3, 4, 9, 1, 0, "Bolt"}, room.CurrentGameMode(), slot));

    // Server slots count from one, so 5 is the driver in slot 4. Even slots are RED and odd ones
    // BLUE.
    const YxRoomPlayer& bot = *room.GetRoomPlayerByServerSlot(5);
    EXPECT_TRUE(bot.IsAI());
    EXPECT_EQ(bot.m_ArrayVehicleParts, (std::vector{2, 3, 4, 0, 0}));
    EXPECT_EQ(bot.m_Rating, 1234);
    EXPECT_EQ(bot.Uuid(), 0u);
    EXPECT_EQ(bot.m_Team, DqTeamColor::RED);
    EXPECT_EQ(room.GetRoomPlayerBySlot(5)->m_Team, DqTeamColor::BLUE);
}
