/*
 * Plays rounds that lead a signed-in player through the menus and notes the class of each
 * ManagedUI met on the way. A round runs a script, redeems a coupon, opens some popups directly
 * through YxUIMgr and ends with one of three kinds of race. Meanwhile RecordScreens runs in the
 * draw phase and fills m_Screens, which ExpectAllScreens compares with the layouts in UI_Prefabs.
 * SetUp must come first, then up to roundCount calls of PlayRound, because each uses up one
 * coupon.
 */
#include "tests/game/scenes/EveryMenu.h"

#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "game/garage/chips/CostConfirmPopupUI.h"
#include "game/league/ranking/LeagueRankingPopupUI.h"
#include "game/league/room/MatchRoomMenuUI.h"
#include "game/league/timeattack/PopupRankPromotion.h"
#include "game/results/classes/LeaguePromotionPopupUI.h"
#include "game/screens/popups/YxWhiteListPopupUI.h"
#include "game/ui/popups/BasicToastPopupUI.h"
#include "tests/game/scenes/Ways.h"

using namespace engine;
using namespace game;

EveryMenu::EveryMenu(int roundCount)
{
    // Set here because SetUp runs after the constructor. A roundCount of 23 gives 23 coupons and
    // 92 spare chips.
    m_CouponCount = roundCount;
    m_SpareChips = 4 * m_CouponCount;    // each round fits one chip and merges three others
}

void EveryMenu::SetUp()
{
    SignedIn::SetUp();
    // Registered before the first taps, so that the screens of the set-up are recorded too.
    m_World.AddPhaseCallback(Phase::Draw, [this] { RecordScreens(); });
    // Gets a second car, and fits a chip into the first.
    ASSERT_TRUE(Steps(Taps({"LobbyMenuUI/Shop", "Goods:Comet", "BuyForGold"}) + PaymentSteps +
                      Taps({"LobbyMenuUI/Garage", "Chips", "SpareChip", "Fit"}) +
                      R"({ "tap": "TaskBarUI/Back" })"));
}

void EveryMenu::PlayRound()
{
    ASSERT_TRUE(PlayFile("scripts/journeys/all_menus.json"));
    ASSERT_TRUE(ReturnsToLobby());
    // A failed ASSERT only leaves the function it is in, so this macro is needed to end the round
    // as well. The number is raised first: the first round types COUPON1.
    ASSERT_NO_FATAL_FAILURE(UseCoupon(++m_Round));
    ASSERT_NO_FATAL_FAILURE(OpenScreensWithoutButton());
    // Rounds 1, 4 and 7 race for speed, 2, 5 and 8 are time attacks, and 3, 6 and 9 use items.
    if (m_Round % RaceTypeCount == 1)
        RaceInLeague("SpeedMode");
    else if (m_Round % RaceTypeCount == 2)
        PlayTimeAttack();
    else
        RaceInLeague("ItemMode");
}

void EveryMenu::UseCoupon(int number)
{
    ASSERT_TRUE(Steps(R"({ "tap": "LobbyMenuUI/Coupon" }, { "tap": "Serial" },
                         { "type": "COUPON)" +
                      std::to_string(number) + R"(" }, { "tap": "CouponPopupUI/Ok" },
                         { "tap": "CouponAnimationPopupUI/Exit" })"));
}

void EveryMenu::OpenScreensWithoutButton()
{
    // If one popup fails, the ASSERT only leaves Open, so the others are still tried before
    // PlayRound stops.
    Open<BasicToastPopupUI>(BasicToastPopupUI::ToastPopupInfo());
    Open<CostConfirmPopupUI>(CostConfirmPopupUI::CostConfirmInfo());
    Open<LeagueRankingPopupUI>(LeagueRankingPopupUI::PopupInfo());
    Open<LeaguePromotionPopupUI>(LeaguePromotionPopupUI::PopupInfo());
    Open<PopupRankPromotion>(PopupRankPromotion::PopupInfo());
    Open<YxWhiteListPopupUI>(YxWhiteListPopupUI::WhiteListPopupInfo(), YxUILayer::System);
    ASSERT_TRUE(YxUIMgr::Get()->ShowMenu<MatchRoomMenuUI>());
    ASSERT_TRUE(ReturnsToLobby());
}

void EveryMenu::PlayTimeAttack()
{
    ASSERT_TRUE(Steps(R"({ "tap": "LobbyMenuUI/Play" }, { "tap": "TimeAttackMode" },
                         { "tap": "Tracks/Card", "nth": 2 },
                         { "tap": "TimeAttackModeMenuUI/Play" },
                         { "gone": "TimeAttackModeMenuUI" })"));
    ASSERT_TRUE(ReturnsToLobby());
}

void EveryMenu::RaceInLeague(const char* button)
{
    ASSERT_TRUE(Steps(Taps({"LobbyMenuUI/Play", button, "LeaguePlay"}) +
                      R"({ "tap": "GameRoomMenuUI/Change" },
                         { "tap": "GameRoomInventoryPopupUI/Close" },
                         { "tap": "GameRoomMenuUI/Ready" }, { "gone": "GameRoomMenuUI" })"));
    ASSERT_TRUE(ReturnsToLobby());
    // Needs a waiting chest. Cancels first and then confirms, to use both answers; waiting for the
    // popup to go keeps the second tap from coming too early.
    ASSERT_TRUE(Steps(R"({ "tap": "LobbyMenuUI/Chests" },
                         { "tap": "UserChestMenuUI/Waiting", "nth": 1 },
                         { "tap": "ChestOpenConfirmPopupUI/Cancel" },
                         { "gone": "ChestOpenConfirmPopupUI" },
                         { "tap": "UserChestMenuUI/Waiting", "nth": 1 },
                         { "tap": "ChestOpenConfirmPopupUI/Ok" }, { "tap": "OpenButton" },
                         { "tap": "ChestOpenAnimationPopupUI/Exit" },
                         { "tap": "TaskBarUI/Back" })"));
}

void EveryMenu::RecordScreens()
{
    constexpr int FrameInterval = 10;    // all screens stay open longer, so none is missed
    if (++m_Frame % FrameInterval == 0)
        for (const ManagedUI* const screen : m_World.FindComponents<ManagedUI>())
            m_Screens.insert(&screen->Class());
}

void EveryMenu::ExpectAllScreens() const
{
    for (const std::string& layout : Content::List(Template::Kind(), "UI_Prefabs"))
    {
        // The last part of the layout's path serves as the class name. A layout without a class of
        // that name, or whose class is no ManagedUI, passes unchecked.
        const ClassInfo* const kind =
            ClassInfo::Find(std::filesystem::path(layout).filename().string());
        const bool isScreen = kind && kind->IsKindOf(ManagedUI::StaticClass());
        EXPECT_TRUE(!isScreen || m_Screens.contains(kind)) << layout;
    }
}
