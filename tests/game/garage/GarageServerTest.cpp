// The garage with the real server. A new player has three chips for the first socket.
#include "game/context/YxGameGlobals.h"
#include "game/garage/MyRoomMenuUI.h"
#include "game/player/YxUserInfo.h"
#include "game/ui/YxUIMgr.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/scenes/WholeGame.h"

using namespace game;

// Plays the whole game from the lobby, and leaves each test on the screen with the chips of the
// first socket.
class GarageWithServer : public WholeGame
{
protected:
    void SetUp() override
    {
        WholeGame::SetUp();
        GoToLobby();
        ASSERT_TRUE(
            PlaySteps(R"({ "tap": "LobbyMenuUI/Garage" }, { "tap": "Chips" }, { "wait": 0.3 })"));
    }
    // Runs at real pace with a long timeout, because the server is a separate process that needs
    // real time to answer.
    testing::AssertionResult PlaySteps(const std::string& steps)
    {
        return Play(R"({ "pace": "real", "timeout": 30, "steps": [)" + steps + "] }");
    }
};

TEST_F(GarageWithServer, TheRaceUsesTheChipThatWasFittedLast)
{
    // The second chip replaces the first, which has to be confirmed. The replaced chip doesn't
    // come back: of three chips one is fitted and one is gone, so there is no second spare chip.
    ASSERT_TRUE(PlaySteps(
        R"({ "tap": "SpareChip", "nth": 1 }, { "tap": "Fit" }, { "shown": "Socket1/Chip" },
                      { "tap": "SpareChip", "nth": 1 }, { "tap": "Fit" }, { "tap": "BasicPopupUI/Ok" }, { "gone": "SpareChip", "nth": 2 },
                      { "tap": "TaskBarUI/Back" }, { "tap": "SinglePlay" }, { "tap": "SinglePlayMode" }, { "tap": "City/Speed" })"));
    // The player's vehicle must exist before its equipment can be read below.
    RunUntil([] { return YxGameGlobals::GetVehicleLOCAL() != nullptr; });
    AwaitScene(SceneType::Ingame);
    EXPECT_EQ(
        YxGameGlobals::GetVehicleLOCAL()->m_EquipItem.GetMainEquipEffectVal(eEquipEffect::MAXSPEED),
        2);
}

TEST_F(GarageWithServer, WithoutTheServerAnUpgradeEndsInAMessageAndCostsNothing)
{
    const int32_t gold = YxUserInfo::Get().Account().Gold();
    // The rate appears once three chips are chosen, so the upgrade is ready to start before the
    // server goes away.
    ASSERT_TRUE(PlaySteps(R"({ "tap": "Tuning" }, { "tap": "AutoSelect" }, { "shown": "Rate" })"));
    Server().Kill();
    const engine::Button& upgrade =
        *YxUIMgr::Get()->CurrentMenu()->Object().FindBelow("Upgrade")->Get<engine::Button>();
    // Runs the button's action directly, because a message about the lost game server may cover it.
    upgrade.m_OnClick.Run(upgrade);
    // The slots are empty again and a third spare chip is listed, so no chip was used up either.
    ASSERT_TRUE(PlaySteps(
        R"({ "shown": "System", "textKey": "Msg_CommonError_NoAnswer" }, { "gone": "Blocker" }, { "gone": "Slot1/Chip" },
                      { "shown": "SpareChip", "nth": 3 })"));
    EXPECT_EQ(YxUserInfo::Get().Account().Gold(), gold);
}
