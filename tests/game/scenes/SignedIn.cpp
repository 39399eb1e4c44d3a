/*
 * Brings the game to the lobby with a signed-in player, on a server whose tables are partly
 * rewritten for the tests, and offers quick ways to act from there. SetUp starts the game,
 * restarts the server and only then signs in, so derived classes must choose their chips, chest
 * and coupons before it runs. Touches and keys go to m_Input and take effect in the frames that
 * m_World runs, while a callback in the input phase slows these frames down as PauseForServer
 * demands. ReturnsToLobby combines the helpers: it skips a race, taps a known button or presses
 * the back key, and looks again.
 */
#include "tests/game/scenes/SignedIn.h"

#include "engine/base/Format.h"
#include "game/context/YxGameGlobals.h"
#include "game/league/matchmaking/MatchmakingProgressPopupUI.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/Packed.h"
#include "game/race/YxGameMaster.h"
#include "game/results/rewards/GameResultRewardPopupUI.h"
#include "game/track/YxTrackSystem.h"
#include "game/ui/YxUIMgr.h"

using namespace engine;
using namespace game;
using namespace std::chrono_literals;

namespace
{
// Splits at the first colon: "Tracks/Card:Starlight Bowl" becomes the path "Tracks/Card" and the
// text "Starlight Bowl". Without a colon, substr gets npos as its length, so the whole string is
// the path.
WidgetQuery Query(const std::string& widget, const char* textKey)
{
    WidgetQuery query;
    const size_t colon = widget.find(':');
    query.path = widget.substr(0, colon);
    if (colon != widget.npos)
        query.text = widget.substr(colon + 1);
    query.textKey = textKey;
    return query;
}

// Applies the changes in order, each to the first match only. If `before` isn't in the file,
// replace throws std::out_of_range, so a table that has changed its format stops the test instead
// of keeping the normal values.
void Change(const std::filesystem::path& file,
            const std::vector<std::pair<std::string, std::string>>& changes)
{
    std::string text = ReadFile(file).value();
    for (const auto& [before, after] : changes)
        text.replace(text.find(before), before.size(), after);
    WriteFile(file, text);
}
}    // namespace

SignedIn::SignedIn()
{
    m_Settings = {"race_track=9901",    "relay_request_seconds=0.1", "socket_pause_seconds=0.05",
                  "match_seconds=0.5",  "room_list_seconds=0.1",     "ready_seconds=0.2",
                  "retire_seconds=0.2", "report_seconds=1",          "result_seconds=0.5"};
    // Timeouts that don't expire even on a slow machine.
    for (const char* const wait : {"join", "room", "loading", "countdown", "silence", "sign_in"})
        m_Settings.push_back(Format("{0}_seconds=200", wait));
    // No fixed pause between frames; the callback in SetUp sleeps instead when it is needed.
    m_FramePause = {};
}

void SignedIn::SetUp()
{
    WholeGame::SetUp();
    // Must come before GoToLobby, so that the player signs in to the server that has the test
    // tables.
    RestartServerWithGifts();
    m_World.AddPhaseCallback(Phase::Input,
                             [this]
                             {
                                 // Read in every frame, so a test can turn the pauses off and on
                                 // while it runs.
                                 if (m_IsServerAwake)
                                     std::this_thread::sleep_for(PauseForServer());
                             });
    GoToLobby();
    RunUntil([] { return YxGlobals::is_UdpConnected; });
}

// Restarts the server with test tables. When it starts, it reads its tables from the game's content
// folder, so the game switches to another folder for a moment.
void SignedIn::RestartServerWithGifts()
{
    const std::filesystem::path own = Content::Folder(), tables = PersistentFolder() / "Tables";
    std::filesystem::create_directories(tables);
    // Copies all tables, because the server needs the unchanged ones too, and the files of the
    // build must not be modified.
    std::filesystem::copy(PackedFolders::OfThisBuild().Server(), tables,
                          std::filesystem::copy_options::recursive);
    // With the default values, the row is 1, 1, 30000, 3, 1, 1000, 101: 30000 gold, 3 chips and
    // chest 1.
    WriteFile(tables / "Server" / "gifts.txt",
              Format("car_set\tcharacter\tgold\tchip_count\tchest\trating\tchip\n"
                     "1\t1\t{0}\t{1}\t{2}\t1000\t101\n",
                     StartGold, m_SpareChips, m_GiftChest));
    std::string coupons = "index\tserial\tchest\n1\tWELCOME2KARTS\t4\n";
    // Index 1 belongs to WELCOME2KARTS, so COUPON1 gets index 2, COUPON2 gets 3 and so on.
    for (int number = 1; number <= m_CouponCount; ++number)
        coupons += Format("{0}\tCOUPON{1}\t4\n", number + 1, number);
    WriteFile(tables / "Server" / "coupon.txt", coupons);
    // Races only give chest 1. It has no karts or drivers, so that nobody gets them by chance.
    WriteFile(tables / "Server" / "race_chest.txt", "index\tweight\n1\t1\n");
    // Fixed amounts: normally, a chest's price falls with time, and its gold is random.
    Change(tables / "Server" / "chest.txt", {{"180\t60\t40:90", "180000\t60\t50:50"},
                                             {"600\t150\t100:220", "600000\t150\t100:100"}});
    Change(tables / "Server" / "chest_unit.txt", {{"9999\t2\t0", "9999\t0\t1"}});
    // Lowers the minimum lap time, so that the server accepts what SkipToFinish does.
    Change(tables / "Server" / "map.txt", {{"3292\tShort", "1\tShort"}});
    Content::SetFolder(tables);
    ASSERT_TRUE(Server().Restart());
    Content::SetFolder(own);
}

// Returns the pause between frames. The game counts timeouts in frames, so it must run in real time
// while it waits for a response. Waiting in a room has no timeout, so a shorter pause is enough.
std::chrono::milliseconds SignedIn::PauseForServer()
{
    YxUIMgr* const screens = YxUIMgr::Get();
    // A frame advances the game by 1/60 second, so sleeping 16 ms in each keeps it close to real
    // time.
    if (Web().Transport().PendingCount() > 0 || YxGlobals::net_interface->AwaitsAnswer() ||
        (screens && screens->GetOpenedUI<MatchmakingProgressPopupUI>()))
        return 16ms;
    const YxRoomData* const room = YxGlobals::PlayerM->GameRoomData();
    // The room can still exist while the rewards are shown, but then it is no reason to pause. The
    // cast gives null if there is no popup.
    const bool isOver = screens && dynamic_cast<GameResultRewardPopupUI*>(screens->CurrentPopup());
    if (room && room->ServerRoomNumber() != 0 && !isOver)
        return 3ms;
    return screens && screens->LoadingUI() && screens->LoadingUI()->IsRunning() ? 16ms : 0ms;
}

testing::AssertionResult SignedIn::Steps(const std::string& steps)
{
    // The left side of << is evaluated first, so the message names the screens that are open after
    // the steps.
    return Play(R"({ "timeout": 60, "steps": [)" + steps + "] }") << "; open:" << WhatIsOpen();
}

// --- the way back ---

testing::AssertionResult SignedIn::ReturnsToLobby()
{
    // With 0.4 seconds for each attempt, this allows at least 120 seconds of game time.
    constexpr int MaxAttempts = 300;
    for (int attempt = 0; attempt < MaxAttempts && !m_World.WantsToQuit(); ++attempt)
    {
        m_World.RunSeconds(0.4);
        if (IsOnlyLobbyOpen())
            return testing::AssertionSuccess();
        SkipToFinish();

        std::optional<glm::vec2> pixel;
        // The first touchable widget wins, so the order matters. Cancel comes before Ok, so a
        // system popup that offers both is declined.
        for (const char* const widget :
             {"System/Cancel", "System/Ok", "TouchScreen", "OpenButton",
              "ChestOpenAnimationPopupUI/Exit", "CouponAnimationPopupUI/Exit", "OfferedChip/Ok",
              "MatchmakingProgressPopupUI/Cancel", "GameResultPopupUI/Next",
              "LeaguePromotionPopupUI/Confirm", "GameResultRewardPopupUI/Lobby",
              "GameResultPopupUI_TimeAttack/Lobby"})
            pixel = pixel ? pixel : PixelOf(widget);
        // Also compares the text, so that the button isn't tapped while it says something else.
        pixel = pixel ? pixel : PixelOf("GameRoomMenuUI/Ready", "Text_Ready");
        if (pixel)
            Tap(*pixel);
        else
            PressBackKey();
    }
    return testing::AssertionFailure()
           << "can't get back to the lobby; open screens:" << WhatIsOpen();
}

bool SignedIn::IsOnlyLobbyOpen()
{
    // The names alone aren't enough: the lobby can be the only open screen while its buttons can't
    // be touched yet. The leading blank comes from WhatIsOpen, which puts one before each name.
    return PixelOf("LobbyMenuUI/Play") && PixelOf("TaskBarUI/Options") &&
           WhatIsOpen() == " LobbyMenuUI";
}

// --- fingers ---

std::optional<glm::vec2> SignedIn::PixelOf(const std::string& widget, const char* textKey)
{
    glm::vec2 pixel;
    WidgetQuery query = Query(widget, textKey);
    // With `nth` 0, the query fails if several widgets match. With 1, it finds the first of them.
    for (query.nth = 0; query.nth <= 1; ++query.nth)
        if (query.WhyNotTouchable(0, pixel).empty())
            return pixel;
    return std::nullopt;
}

void SignedIn::Press(const glm::vec2& pixel, int finger)
{
    // Finger 0 is also the mouse, so the pointer has to be there when the touch begins. Other
    // fingers leave it where it is.
    if (finger == 0)
        m_Input.MovePointer(pixel);
    m_Input.BeginTouch(finger, pixel);
}

void SignedIn::Tap(const glm::vec2& pixel)
{
    Press(pixel);
    // Without a frame between the two calls, the touch would begin and end before the game could
    // see it pressed.
    m_World.RunFrame(1.0 / 60);
    m_Input.EndTouch(0);
    m_World.RunFrame(1.0 / 60);
}

void SignedIn::PressBackKey()
{
    // Pressing and releasing each get a frame of their own, for the same reason as in Tap.
    for (const bool isDown : {true, false})
    {
        m_Input.SetKey(Key::Escape, isDown);
        m_World.RunFrame(1.0 / 60);
    }
}

// --- the game ---

bool SignedIn::IsShown(const std::string& widget, const char* textKey)
{
    // WhyNotShown returns a reason, so an empty string means that the widget is shown.
    return Query(widget, textKey).WhyNotShown().empty();
}

std::string SignedIn::WhatIsOpen()
{
    // Tests compare the whole result, for example " LobbyMenuUI GameModeSelectPopupUI", so the
    // blanks and the order of the names matter.
    std::string names;
    for (const BaseUI* const screen : World::Get().FindComponents<BaseUI>())
        if (dynamic_cast<const MenuUI*>(screen) || dynamic_cast<const PopupUI*>(screen))
            names += " " + std::string(screen->Class().Name());
    return names + (IsShown("Spinner") ? " Spinner" : "");
}

bool SignedIn::IsRacing()
{
    return YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->IsGameState(GameState::ON_GAME);
}

void SignedIn::SkipToFinish()
{
    // The check also protects the pointers below, which are used without a test for null.
    if (IsRacing())
        YxGameGlobals::m_ScriptTrackM->SetLapCount(*YxGameGlobals::GetVehicleLOCAL_OBJECT(),
                                                   YxGameGlobals::m_ScriptGM->m_TotalLaps);
}

int32_t SignedIn::Gold()
{
    return YxUserInfo::Get().Account().Gold();
}
