/*
 * Checks the profile button and the popup it opens, from the player's level and league data to the
 * borrowed showroom. The constructor signs in player 42 at level 12, and a test may fill in league
 * data before MakeButton creates the button. Scripted taps then open the popup and switch tabs,
 * and the visible texts are compared as one joined string.
 */
#include "engine/widget/control/Slider.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/data/YxCSVDataPool.h"
#include "game/flow/YxCameraMgr.h"
#include "game/results/profile/YxProfileInfo.h"
#include "tests/game/results/ResultTest.h"

class Profile : public ResultTest
{
protected:
    Profile()
    {
        YxNetwork::Account signedInAccount;
        signedInAccount.uuid = 42;
        account.SetAccountInfo(signedInAccount);
        account.SetAccountLevelInfo(12, 1);
    }

    // The changes are pasted behind the template's name inside the same JSON object, so they must
    // begin with a comma.
    YxProfileInfo& MakeButton(const std::string& changes = "")
    {
        YxProfileInfo& button = Make<YxProfileInfo>(
            R"({ "type": "Panel", "children": [ { "template": "UI_Prefabs/Results/ProfileButton")" +
            changes + "} ] }");
        Frame();
        return button;
    }
};

TEST_F(Profile, ShowsEachLeagueOnItsTab)
{
    // One win in 6 races is 16.7%, shown rounded as 17%. The rank is left unset and appears as a
    // dash. The other league has no races, and its win rate must be 0% despite the zero divisor.
    league.GetUserLeagueInfo(eGameMode::SPEED) = {
        .leagueClass = LeagueClass::Gold, .rating = 1250, .winCount = 1, .playCount = 6};
    league.GetUserLeagueInfo(eGameMode::ITEMTEAM).rank = 7;
    MakeButton();
    EXPECT_EQ(VisibleText("ProfileButton"), "Player_42|Lv 12");

    ASSERT_TRUE(Play(R"([ { "tap": "ProfileButton" }, { "wait": 0.5 } ])"));
    EXPECT_EQ(VisibleText("League"), "Gold|Rating|1250|Rank|-|Win rate|17%|Races|6|Wins|1");
    EXPECT_TRUE(IsShown("Portrait") && !IsShown("Models"));    // because there is no showroom
    ASSERT_TRUE(Play(R"([ { "tap": "ItemTab" } ])"));
    EXPECT_EQ(VisibleText("League"), "Bronze|Rating|0|Rank|7|Win rate|0%|Races|0|Wins|0");
    EXPECT_TRUE(Play(R"([ { "tap": "Close" }, { "gone": "ProfilePopupUI" } ])"));
    EXPECT_EQ(m_Log.Text(), "");
}

TEST_F(Profile, ButtonShowsLevelAndExperienceIfItsLayoutHasThem)
{
    YxProfileInfo& button = MakeButton(R"(, "m_LevelType": "Full", "m_LevelText": "Number",
        "m_UserExp": "Exp", "children": [ { "name": "Number", "style": "Plain" },
                                          { "name": "Exp", "style": "Bar" } ])");
    EXPECT_EQ(VisibleText("ProfileButton"), "Player_42|Level|12");
    const engine::Slider& bar = *Below("Exp").Get<engine::Slider>();
    // The bar fills over time, so it is partly full after 0.25 seconds. The second ResetUI comes
    // in the middle of that and must also stop the filling, or the bar would have moved on from 0
    // half a second later.
    button.ResetUI();
    button.SetUserExp();
    Wait(0.25);
    EXPECT_TRUE(bar.Value() > 0 && bar.Value() < 1);
    button.ResetUI();
    Wait(0.5);
    EXPECT_EQ(bar.Value(), 0);
}

TEST_F(Profile, BorrowsTheShowroomAndGivesItBack)
{
    using enum YxCameraMgr::CameraType;
    YxCSVDataPool::Init().LoadAllData();
    YxCameraMgr& cameras = engine::SceneObject::Create("Cameras").Add<YxCameraMgr>();
    engine::Instantiate(engine::Content::Load<engine::Template>("Lobby/Showroom"));
    MakeButton();
    // The second round only works if the first one really gave the showroom back.
    for (int opening = 0; opening < 2; ++opening)
    {
        ASSERT_TRUE(Play(R"([ { "tap": "ProfileButton" }, { "shown": "Models" } ])"));
        // A weak pointer does not keep the texture alive, so it can show after closing that no
        // owner is left.
        const std::weak_ptr texture = Below("Models").Get<engine::TextureWidget>()->GetTexture();
        EXPECT_FALSE(texture.expired());
        EXPECT_TRUE(cameras.GetCamera(LobbyModelForPopup)->IsEnabled());
        EXPECT_FALSE(cameras.GetCamera(LobbyModel)->IsEnabled());

        m_UI.HandleBackButton();
        Wait(0.5);
        EXPECT_TRUE(texture.expired());
        EXPECT_FALSE(cameras.GetCamera(LobbyModelForPopup)->IsEnabled());
        EXPECT_TRUE(cameras.GetCamera(LobbyModel)->IsEnabled());
    }
}
