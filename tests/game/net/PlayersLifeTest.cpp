/*
 * Plays an account's life through the client's web requests against a separate server process,
 * then checks what both sides hold. Requests are followed by Settle() before their results are
 * read. Where the game server would change data, AsGameServer() stops the web server, edits its
 * store and starts it again. The steps of PlayerProgress share one signed-in player and build on
 * each other: the race has to come before its chest is opened, and a second sign-in shows what was
 * kept. The other tests cover stale client data and rankings whose names arrive in parts.
 */
#include "engine/storage/Files.h"
#include "game/context/YxGameGlobals.h"
#include "game/context/YxPlayerManager.h"
#include "game/player/YxDataManager.h"
#include "game/vehicle/YxVehicleBase.h"
#include "server/rules/Accounts.h"
#include "server/rules/Chests.h"
#include "server/rules/Leagues.h"
#include "server/rules/TimeAttack.h"
#include "tests/game/net/EndedRace.h"
#include "tests/game/net/WebTest.h"

#include <regex>

namespace
{
constexpr char CouponSerial[] = "WELCOME2KARTS";
// The client's room and the race in the server's store must carry the same number, or the rewards
// could not be matched to this race.
constexpr uint64_t RaceNumber = 77;

class PlayerProgress : public WebTest
{
protected:
    using enum eRESOURCE_INDEX;

    // Changes the server's data as the game server would. The web server is down meanwhile.
    void AsGameServer(const std::function<void(server::Store&, server::Uuid)>& act)
    {
        // The player must be signed in before this, because the account is found by the client's
        // current session. Killing the server first leaves the store to this process alone.
        m_Server->Kill();
        {
            // The inner block destroys the store before the server starts again and opens the same
            // folder.
            server::Store store(m_Folder);
            act(store, server::Accounts(store)
                           .FindBySession(m_Login->m_Credentials.m_sessiond_id)
                           .value()
                           .uuid);
        }
        ASSERT_TRUE(m_Server->Restart());
    }

    // Selects the item, asks the server to fit it and checks the inventory after the answer. A
    // missing item ends only this helper, not the step that called it.
    void Equip(const InvenItem& item)
    {
        ASSERT_TRUE(item);
        m_Inventory.SelectItem(item);
        // A car is sent under INVENTORY instead of its own slot; other items, such as chips, use
        // the slot they report.
        Web().ReqChangeParts(m_Inventory.GetEquipmentIndex(item),
                             item->Slot() == CAR ? INVENTORY : item->Slot(), item->Index());
        Settle();
        EXPECT_TRUE(m_Inventory.IsEquippedItem(item));
    }

    void BuyAndDriveACar()
    {
        const int32_t gold = Gold();
        Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, Offer(eSHOP_TYPE::CAR_SET, 2));
        Settle();
        EXPECT_LT(Gold(), gold);
        Equip(m_Inventory.GetInvenItemWithDataIndex(CAR, 2));
        EXPECT_EQ(m_Inventory.GetEquippedVehicleParts()[0], 2);

        // This second offer is refused, and the popup has to be confirmed here because the whole
        // run must end without open popups.
        Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, Offer(eSHOP_TYPE::CAR_SET, 3));
        Settle();
        EXPECT_EQ(PressOk(), Texts{"Msg_Error_Shop_4"});
    }

    void UpgradeAndFitAChip()
    {
        std::vector<int64_t> chips;
        for (const InvenItem& chip : m_Inventory.GetInventoryItemList(CHIP))
            chips.push_back(chip->Index());
        // All chips go into one request and are merged, so exactly one may remain, and it must be
        // marked as new.
        Web().RequestEnchantChipIdList(chips);
        Settle();
        const InvenItems left = m_Inventory.GetInventoryItemList(CHIP);
        ASSERT_EQ(left.size(), 1u);
        EXPECT_TRUE(left[0]->IsState(YxInvenItem::State::New));
        Equip(left[0]);
    }

    // Redeems the same serial twice. The first answer has an empty error key and brings a chest,
    // which is opened at price 0; the second must report that the coupon cannot be used again. The
    // higher gold shows that the chest's contents were credited.
    void UseACoupon()
    {
        const int32_t gold = Gold();
        Texts answers;
        const auto open = [&](const ChestCoupon* chest, const std::string& textKey)
        {
            answers.push_back(textKey);
            if (chest)
                Web().RequestChestOpen(chest->index, 0);
        };
        for (int attempt = 0; attempt < 2; ++attempt)
        {
            Web().GetUseCoupon(CouponSerial, open);
            Settle();
        }
        EXPECT_EQ(answers, (Texts{"", "Msg_Error_Coupon_2"}));
        EXPECT_GT(Gold(), gold);
    }

    void WinALeagueRace()
    {
        // Starts without a value, so a missing answer is told apart from a league that is closed.
        std::optional<bool> isOpen;
        Web().OnResponseGetLeagueOpenListeners.Add([&](std::optional<bool> answer)
                                                   { isOpen = answer; });
        Web().GetLeagueOpen(true);
        Web().RequestMyLeagueInfo();
        Settle();
        EXPECT_EQ(isOpen, true);
        const int32_t rating = Speed().rating;

        YxRoomData& room =
            engine::SceneObject::Create("Players").Add<YxPlayerManager>().CreateGameRoom(
                eGameMode::SPEED);
        room.SetServerRoomNumber(RaceNumber);
        // The player is added first and takes slot 0, so the five bots fill slots 1 to 5.
        room.AddRoomPlayer({.m_Rating = rating,
                            .m_ServerData = YxRoomPlayer::ServerData{.m_UID = m_Login->m_uuid}});
        room.SetBotPlayerCount(5);
        Web().RequestAIPlayerList(eGameMode::SPEED, 5, 1);
        Settle();
        ASSERT_TRUE(room.GetRoomPlayerBySlot(5));
        EXPECT_TRUE(room.GetRoomPlayerBySlot(1)->IsAI());

        // Both races must be in the store before the client asks for its rewards below.
        AsGameServer(
            [](server::Store& store, server::Uuid uuid)
            {
                server::Leagues leagues(store);
                leagues.RecordRace({RaceNumber, server::League::Speed, {{.uuid = uuid}}});
                // An earlier race that the player had left only ends now.
                leagues.RecordRace(
                    {RaceNumber - 1, server::League::Speed, {{.uuid = uuid, .hasLeft = true}}});
            });
        EndedRace& race = engine::SceneObject::Create("Race").Add<EndedRace>();
        YxGameGlobals::m_ScriptGM = race;
        // Slot 0 wins with 90 seconds, slots 1, 2, 3 and 5 follow with 91, 92, 93 and 95, and slot
        // 4 never finishes. Its infinite time must therefore be last, at index 5 of the ranking.
        for (int slot = 0; slot < 6; ++slot)
            race.Rank(slot, slot == 4 ? engine::Infinity : 90.0f + float(slot));
        Web().RequestLeagueModeGameRewards();
        Web().RequestBotRatingInfo();
        Settle();
        EXPECT_TRUE(std::isinf(race.GetCurrentRankList()[5]->m_Progress->m_FinalRecord));
        // The race that the player left has already lowered the rating, so the value before the
        // win is below the one read at the start. The win then raises it from there.
        EXPECT_LT(Speed().prevRating, rating);
        EXPECT_GT(Speed().rating, Speed().prevRating);
        EXPECT_EQ(room.GetRatingInfo(0), Speed().rating);
        EXPECT_GT(room.GetRatingInfo(5), 0);
    }

    void OpenTheRacesChestEarly()
    {
        const auto chest = m_Inventory.GetChestInvenItem(eGameMode::SPEED, 1);
        ASSERT_TRUE(chest);
        // The chest is not ready yet, so the request below has to pay its opening price.
        EXPECT_FALSE(chest->CanOpen());
        bool isOpen = false;
        Web().OnResponseRequestChestOpenListeners.Add([&](const auto* rewards)
                                                      { isOpen = rewards; });
        Web().RequestChestOpen(chest->Index(), chest->GetChestOpenPrice());
        Settle();
        EXPECT_TRUE(isOpen);
        m_Inventory.RemoveChestInvenItem(eGameMode::SPEED, 1);    // as the chest's popup does
    }

    static LeagueInfo& Speed()
    {
        return YxUserInfo::Get().League().GetUserLeagueInfo(eGameMode::SPEED);
    }
};
}    // namespace

TEST_F(PlayerProgress, ProgressSurvivesRestartsAndLogsContainNoSecrets)
{
    SignIn();
    BuyAndDriveACar();
    UpgradeAndFitAChip();
    UseACoupon();
    WinALeagueRace();
    OpenTheRacesChestEarly();
    // State 3 is read back as 4 after the next sign-in.
    Web().SetTutorialState(3);
    Settle();
    EXPECT_EQ(m_Screens->popups, Texts());

    const std::string owned = AccountSummary();
    const int32_t rating = Speed().rating;
    // Kept because the second sign-in replaces it, and neither session may appear in the logs.
    const std::string firstSession = m_Login->m_Credentials.m_sessiond_id;
    SignIn();
    Web().RequestMyProfileInfo();
    Web().RequestLeagueRankingList();
    Settle();
    EXPECT_EQ(AccountSummary(), owned);
    EXPECT_EQ(m_Login->m_TutorialGID, 4);
    EXPECT_EQ(Speed().rating, rating);
    // The abandoned race counts as played but not as won, hence two races and one win.
    EXPECT_EQ(Speed().playCount, 2);
    EXPECT_EQ(Speed().winCount, 1);
    EXPECT_TRUE(YxDataManager::Get().GetRankingList(eGameMode::SPEED)->at(0).IsUser());

    // Proves that the log was captured at all. With an empty log, the searches below would pass
    // without testing anything.
    ASSERT_TRUE(m_Log.Has("LoadWebLogin user_id"));
    const std::string logs = m_Log.Text() + engine::ReadFile(m_Server->LogFile()).value();
    for (const std::string& secret :
         {m_Settings.publisher_private_key, m_Settings.CipherKey(), m_Login->m_Credentials.m_userID,
          firstSession, m_Login->m_Credentials.m_sessiond_id, std::string(CouponSerial)})
        EXPECT_EQ(logs.find(secret), logs.npos) << secret;
    // Only matches whole words, because the password's four digits may be part of a port.
    EXPECT_FALSE(std::regex_search(logs, std::regex("\\b" + m_Settings.password + "\\b")));
}

TEST_F(PlayerProgress, ARefusedOfferReloadsGoldAndGarage)
{
    SignIn();
    const auto chest = m_Inventory.GetChestInvenItem(eGameMode::SPEED, 0);
    ASSERT_TRUE(chest);
    // Changes only the client's copy. The server still knows the real amount and refuses, and the
    // client must then drop the made-up million.
    YxUserInfo::Get().Account().SetGold(1'000'000);
    Web().ReqBuyItem(eSHOP_TYPE::CAR_SET, Offer(eSHOP_TYPE::CAR_SET, 3));
    Settle();
    EXPECT_EQ(PressOk(), Texts{"Msg_Error_Shop_4"});
    EXPECT_LT(Gold(), 1'000'000);

    // Opens the chest behind the client's back, so the client's own request comes too late and
    // must remove the chest from its garage.
    AsGameServer([&](server::Store& store, server::Uuid uuid)
                 { server::Chests(store, uuid).Open(chest->Index(), chest->GetChestOpenPrice()); });
    Web().RequestChestOpen(chest->Index(), chest->GetChestOpenPrice());
    Settle();
    EXPECT_EQ(PressOk(), Texts{"Msg_Error_Chest_1"});
    EXPECT_FALSE(m_Inventory.GetChestInvenItem(eGameMode::SPEED, 0));
}

TEST_F(PlayerProgress, TimeAttackRankingAsksForNamesByTens)
{
    SignIn();
    const YxTrackData track = YxDataManager::Get().GetTimeAttackTrackList().at(0);
    std::vector<int32_t> notifiedMaps;
    Web().OnUTimeAttackRankingInit.Add([&](int32_t map) { notifiedMaps.push_back(map); });
    Web().RequestTimeAttackRankingList(track.Index());
    Settle();
    // A ranking without runs notifies once with 0 instead of the track's index. The exchange also
    // empties the list for the next request.
    EXPECT_EQ(std::exchange(notifiedMaps, {}), std::vector{0});

    AsGameServer(
        [&](server::Store& store, server::Uuid)
        {
            // Adds 25 rivals, numbered 10 to 34. Two digits keep their ids equally long, and rival
            // 10 is the fastest with laps of 60'010.
            for (int rival = 10; rival < 35; ++rival)
            {
                const auto session = server::Accounts(store).SignIn(
                    std::string(30, 'a') + std::to_string(rival), "");
                server::TimeAttack(store).RecordRun(
                    server::Uuid(session.sessionData->account->uuid), track.Index(),
                    std::vector<int32_t>(size_t(track.LapCount()), 60'000 + rival));
            }
        });
    Web().RequestTimeAttackRankingList(track.Index());
    Settle();
    // 25 names arrive as 10, 10 and 5, with one notification for each part.
    EXPECT_EQ(notifiedMaps, std::vector(3, track.Index()));
    EXPECT_EQ(YxDataManager::Get().GetAllUserInfoDataList().size(), 25u);
    EXPECT_EQ(YxDataManager::Get().GetTimeAttackTopRankData().track_on_times.at(0), 60'010);

    // The player selects another track before all names for this ranking have arrived. The late
    // names must not appear in the other track's ranking.
    notifiedMaps.clear();
    Web().OnUTimeAttackRankingInit.Add(
        [&, other = track.Index() + 1](int32_t)
        {
            // Runs after the first part only. That notification and the one for the other track
            // make two; late names from the first ranking would add more.
            if (notifiedMaps.size() == 1)
                Web().RequestTimeAttackRankingList(other);
        });
    Web().RequestTimeAttackRankingList(track.Index());
    Settle();
    EXPECT_EQ(notifiedMaps.size(), 2u);
    EXPECT_EQ(m_Screens->popups, Texts());
}
