// The race screen as a whole: labels, counters, times and the minimap.
#include "engine/render/Renderer.h"
#include "engine/tween/Tween.h"
#include "game/context/RaceLayers.h"
#include "game/context/RaceNetwork.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/YxPrefs.h"
#include "game/data/YxGlobals.h"
#include "game/hud/aim/YxIngameUIWarringAlam.h"
#include "game/hud/labels/YxIngameUIWind.h"
#include "game/hud/minimap/YxIngameUIMini.h"
#include "game/presentation/kart/effects/YxVehicleEffect.h"
#include "game/race/RaceEvents.h"
#include "game/track/YxTrackSystem.h"
#include "tests/game/hud/screen/ScreenFixture.h"

using namespace engine;
using namespace game;

TEST_F(RaceScreenTest, EachModeShowsItsElements)
{
    // The records columns and the lap gap vary independently: SPEED shows best times without a
    // gap, while TIMEATTACK shows both. A new mode needs a row here with both flags.
    const struct
    {
        eGameMode mode;
        bool hasRecords, hasGap;
    } cases[] = {{eGameMode::SPEED, true, false},
                 {eGameMode::ITEMTEAM, false, false},
                 {eGameMode::STANDALONE, false, false},
                 // The HUD doesn't support career mode, so each element stays shown or hidden as in
                 // the layout.
                 {eGameMode::CAREER, true, false},
                 {eGameMode::TIMEATTACK, true, true}};
    for (const auto& each : cases)
    {
        SCOPED_TRACE(EnumName(each.mode));
        // Capturing starts before Begin, so errors logged while the race is being set up count
        // too. A new capture for each row keeps one mode's messages out of the next.
        const LogCapture log;
        Begin(each.mode);
        EXPECT_TRUE(IsShown("Times/Current"));
        EXPECT_EQ(IsShown("Times/Best"), each.hasRecords);
        EXPECT_EQ(IsShown("Times/BestLap"), each.hasRecords);
        EXPECT_EQ(Part("LapGap").IsActive(), each.hasGap);
        EXPECT_EQ(log.Text().find("error"), std::string::npos) << log.Text();
    }
}

TEST_F(RaceScreenTest, HiddenDuringTheFilmAndGoneAtTheEnd)
{
    m_Settings.showsStartFilm = true;
    Begin();
    EXPECT_FALSE(IsShown("Place"));
    // The steps run in order. Three is expected to go only after Two has appeared, so the signs
    // may overlap for a moment. The longer timeout on the first step leaves time for the film.
    ASSERT_TRUE(
        Play(R"([ { "shown": "StartCount/Three", "timeout": 30 }, { "shown": "Ranking/Place" },
                          { "shown": "StartCount/Two" }, { "gone": "StartCount/Three" },
                          { "shown": "StartCount/Go" }, { "gone": "StartCount/Go", "timeout": 2 },
                          { "shown": "LapBanner", "text": "1 LAP" }, { "gone": "LapBanner" } ])"));

    // The count is of completed laps, so 2 of them put the player on lap 3. That is what the
    // banner and the figure show, along with the final lap sign.
    YxGameGlobals::m_ScriptTrackM->SetLapCount(Own().Object(), 2);
    ASSERT_TRUE(Play(R"([ { "shown": "LapBanner", "text": "3 LAP" }, { "shown": "FinalLap" },
                          { "shown": "Laps/Figure", "text": "3" }, { "gone": "LapBanner" } ])"));
    EXPECT_NE(TextOf("BestLap/Time"), "00:00:00");

    // Completing the third lap must not raise the figure to 4, so it is checked again while the
    // retire countdown runs from 9 to 0. The ranking's place goes only after the game over sign
    // has appeared.
    YxGameGlobals::m_ScriptTrackM->SetLapCount(Own().Object(), 3);
    ASSERT_TRUE(Play(R"([ { "shown": "RetireCount/Seconds", "text": "9" },
                          { "shown": "Laps/Figure", "text": "3" },
                          { "shown": "RetireCount/Seconds", "text": "0" }, { "shown": "GameOver" },
                          { "gone": "RetireCount/Seconds" }, { "gone": "Ranking/Place" } ])"));
}

TEST_F(RaceScreenTest, PlaceIsBlankUntilTheCarsAreRanked)
{
    // Slots count from zero, so slot 3 is the fourth place on the grid and the figure becomes 4 at
    // the start.
    m_Settings.slot = 3;
    Begin();
    EXPECT_EQ(TextOf("Place/Figure"), "");
    ASSERT_TRUE(Play(R"([ { "shown": "StartCount/Go" } ])"));
    EXPECT_EQ(TextOf("Place/Figure"), "4");
}

TEST_F(RaceScreenTest, CountdownShowsOneDigitOrGo)
{
    m_Settings.showsStartFilm = true;    // delays the race's own countdown
    Begin();
    HeardSounds heard;
    // These values sit on the borders of the ranges. Three covers 2 to 3 inclusive, so 2 still
    // shows it and 1.999 is the first to show Two. Zero still belongs to One, and Go needs a
    // negative value.
    const std::pair<float, std::string> cases[] = {{3.5f, ""},      {3, "Three"}, {2, "Three"},
                                                   {1.999f, "Two"}, {0, "One"},   {-0.001f, "Go"}};
    for (const auto& [left, shown] : cases)
    {
        CountDownTime.Send(left);
        // Checking the whole set of signs, not just the expected one, also catches a previous sign
        // that was left on.
        for (const SceneObject* sign : Part("StartCount").Children())
            EXPECT_EQ(sign->IsActive(), sign->Name() == shown) << sign->Name() << " at " << left;
    }
    // Six values give five sounds, because 3.5 comes before the count. The two values that show
    // Three sound 3 twice, so a repeated digit isn't filtered out, and Go sounds as 0.
    EXPECT_EQ(heard.counts, (std::vector{3, 3, 2, 1, 0}));
}

TEST_F(RaceScreenTest, LabelsShowSpeedPingAndWrongWay)
{
    Begin();
    // The figures fit the speed times 1.5, rounded up: 9.9 gives 14.85 and shows 15, and 66.7
    // gives 100.05 and shows 101, where rounding to the nearest would give 100. Zero is padded to
    // two digits. The first element is written as a pair so that the list's type can be deduced.
    for (const auto& [speed, text] : {std::pair(0.0f, "00"), {9.9f, "15"}, {66.7f, "101"}})
    {
        Hud().UI_SET_SPEED(speed);
        EXPECT_EQ(TextOf("Speed/Figure"), text);
    }
    Hud().SetTcpPing(7);
    Hud().SetUdpPing(42);
    // Joining both texts proves that the UDP value appears once and that the TCP value of 7
    // appears in neither label.
    EXPECT_EQ(TextOf("TcpPing") + TextOf("UdpPing"), "42ms");
    EXPECT_FALSE(IsShown("WrongWay"));
    Hud().ShowOnReverse(true);
    EXPECT_TRUE(IsShown("WrongWay"));
    EXPECT_EQ(TextOf("WrongWay"), "WRONG WAY");
}

TEST_F(RaceScreenTest, SpeedLinesAppearAboveTheTopSpeedAndKeepTheSharedRandomSequence)
{
    Begin();
    YxIngameUIWind& wind = *Part("Wind").Get<YxIngameUIWind>();
    // NextAlpha moves the opacity by one step from the value passed in, so the result is fed back
    // for 40 steps to reach a steady value. The last argument, 160, is the top speed.
    const auto settled = [&](float alpha, float speed)
    {
        for (int frame = 0; frame < 40; ++frame)
            alpha = wind.NextAlpha(alpha, speed, 160);
        return alpha;
    };
    // This is a copy of the generator, taken before the wind runs. If the wind drew even one
    // number from the shared generator, the two would differ in the last check, which takes the
    // next number from both.
    Random before = Random::Shared();
    // Being slightly over the top speed isn't enough: 180 against 160 still settles at zero, while
    // 240 gives visible lines. The third case starts at 0.5 to show that lines already visible
    // fade out completely.
    EXPECT_EQ(settled(0, 180), 0);
    EXPECT_NEAR(settled(0, 240), 0.43f, 0.1f);
    EXPECT_EQ(settled(0.5f, 100), 0);
    EXPECT_EQ(Random::Shared().Fraction(), before.Fraction());
}

TEST_F(RaceScreenTest, ALayoutHidesWhatDoesNotBelongInOrOutsideARace)
{
    const auto layout = Template::FromText(
        R"({ "type": "YxIngameUnActiveObj", "m_UnActiveObject": ["Menu"], "m_UnActiveObjectOut": ["Race"],
             "children": [ { "name": "Menu" }, { "name": "Race" } ] })",
        "test");
    // The case outside a race must come first, because nothing in the loop ends the race that
    // Begin starts. The layout is instantiated again in each pass, so it meets the new state from
    // the beginning.
    for (const bool isInRace : {false, true})
    {
        if (isInRace)
            Begin();
        const SceneObject& screen = *Instantiate(layout);
        Frames(1);
        EXPECT_EQ(screen.FindPath("Menu")->IsActive(), !isInRace);
        EXPECT_EQ(screen.FindPath("Race")->IsActive(), isInRace);
    }
}

TEST_F(RaceScreenTest, BestTimeIsKeptByTrackAndOnlyImproves)
{
    YxPlayerManager& players = SceneObject::Create("Players").Add<YxPlayerManager>();
    // Begin is called three times below, and the manager with its room and track must outlive
    // those scene changes. Otherwise the room reference would dangle.
    m_World.KeepAcrossScenes(players.Object());
    YxRoomData& room = players.CreateGameRoom(eGameMode::TIMEATTACK);
    Begin(eGameMode::TIMEATTACK);
    Hud().BestTime_TimeAttack(70);
    EXPECT_EQ(TextOf("Best/Time"), "00:00:00") << "the room has no track";

    room.SetTrackData(YxTrackData::LoadLocal().front());
    const std::string key = "InGameBestTime_TimeAttack" + std::to_string(room.TrackData()->Index());
    // A negative stored time must count as no record. Taken as a real time, -5 would beat any run
    // and block the 83.5 below.
    YxPrefs::SetFloat(key, -5);    // a damaged value
    Hud().PrevBestTime_TimeAttack();
    EXPECT_EQ(TextOf("Best/Time"), "00:00:00");
    // The runs share one stored value, so their order matters: 83.5 replaces the damaged value, 90
    // is slower and changes nothing, 80 improves it, and 0 is not accepted as a time.
    for (const auto& [run, best] : {std::pair(83.5f, 83.5f), {90, 83.5f}, {80, 80}, {0, 80}})
    {
        Hud().BestTime_TimeAttack(run);
        EXPECT_EQ(YxPrefs::GetFloat(key), best) << "after " << run;
    }
    // A new race shows the record from the preferences before any run is reported: 80 seconds read
    // as 01:20:00.
    Begin(eGameMode::TIMEATTACK);
    EXPECT_EQ(TextOf("Best/Time"), "01:20:00");

    Begin(eGameMode::SPEED);    // offline, only time attacks show a best time
    Hud().BestTime(60);
    EXPECT_EQ(TextOf("Best/Time"), "00:00:00");

    struct : RaceNetwork
    {
        bool IsInOnlineRace() const override { return true; }
    } online;
    YxGameGlobals::Use(&online);
    Hud().BestTime(61);
    // The network is a local object, so the global must let go of it before this test returns. The
    // cast gives the null pointer a type, which a bare nullptr lacks.
    YxGameGlobals::Use(static_cast<RaceNetwork*>(nullptr));
    EXPECT_EQ(TextOf("Best/Time"), "01:01:00");
    EXPECT_EQ(YxPrefs::GetFloat(Format("InGameBestTime_SPEED_{0}", room.TrackData()->Index())), 61);
    // The online 61 is faster than 80 but has its own key for the mode, so the time attack record
    // stays as it was.
    EXPECT_EQ(YxPrefs::GetFloat(key), 80);
}

TEST_F(RaceScreenTest, AgainstARecordEachLapShowsItsGapAndTheGoalIsCelebrated)
{
    Begin(eGameMode::TIMEATTACK);
    ASSERT_TRUE(Play(R"([ { "shown": "LapBanner", "timeout": 30 }, { "wait": 3 } ])"));
    YxGameGlobals::m_ScriptTrackM->SetLapCount(Own().Object(), 1);
    EXPECT_TRUE(Play(R"([ { "shown": "LapBanner" }, { "gone": "LapGap/Ahead", "timeout": 0 } ])"))
        << "without a record, there is no gap";
    // The first argument chooses the side: false shows the gap under Ahead and true under Behind.
    // A gap of zero with false still counts as ahead and is shown.
    Hud().ShowTimeAttackTimeGuide(false, 0);
    EXPECT_TRUE(Play(R"([ { "shown": "LapGap/Ahead/Time", "text": "00:00:00" } ])"));
    Hud().ShowTimeAttackTimeGuide(true, 1.5f);
    // A timeout of 0 checks at once, so Ahead must go as soon as Behind is set. Behind must still
    // be there after 1.5 seconds and be gone within one more. The last pair of digits is
    // hundredths: 1.5 seconds read as 00:01:50.
    EXPECT_TRUE(Play(R"([ { "gone": "LapGap/Ahead", "timeout": 0 }, { "wait": 1.5 },
                          { "shown": "LapGap/Behind/Time", "text": "00:01:50", "timeout": 0 },
                          { "gone": "LapGap/Behind", "timeout": 1 } ])"));

    YxGameGlobals::m_ScriptTrackM->SetLapCount(Own().Object(), 3);
    m_World.RunSeconds(1);
    // The kart must still be rolling here, or the zero on the speed label would prove nothing.
    // After the goal the label no longer follows the real speed.
    EXPECT_GT(Own().m_Drive->m_CurrentSpeedPerHour, 5);
    EXPECT_EQ(TextOf("Speed/Figure"), "00");
    EXPECT_TRUE(Own().Get<YxVehicleEffect>()->Table().IsOn("GOAL"));
}

TEST_F(RaceScreenTest, TheTimeAttackResultClosesTheOptions)
{
    Begin(eGameMode::TIMEATTACK);
    ASSERT_TRUE(Play(R"([ { "shown": "LapBanner", "timeout": 30 }, { "tap": "Pad/Option" },
                          { "shown": "IngameOptionPopupUI/Continue" } ])"));
    Hud().ShowTimeAttackResult({10, 11, 12}, 33);
    EXPECT_TRUE(Play(R"([ { "gone": "IngameOptionPopupUI", "timeout": 1 },
                          { "shown": "GameResultPopupUI_TimeAttack/Total" } ])"));
}

TEST_F(RaceScreenTest, EachMissileHasItsWarningOnceItIsAimedAtThePlayer)
{
    Begin(eGameMode::ITEMTEAM);
    // Each visible warning has two sprites, so half the number of sprites is the number of
    // warnings. Added warnings don't count until an update shows them.
    const auto shown = [] { return Part("Warnings").GetAllInSubtree<Sprite>().size() / 2; };
    const int first = Hud().AddWarningUI("Icon_Item_Missile");
    const int second = Hud().AddWarningUI("Icon_Item_SpikeMissile");
    EXPECT_EQ(shown(), 0u);
    for (const int marker : {first, second})
        Hud().UpdateWarningUI(marker, {}, 0.1f, true);
    EXPECT_EQ(shown(), 2u);
    const std::vector<YxIngameUIWarringAlam*> pair =
        Part("Warnings").GetAllInSubtree<YxIngameUIWarringAlam>();
    EXPECT_EQ(pair[0]->Object().Position(), pair[1]->Object().Position());
    // The first false ends the warning. A second false must do no harm, and a later true with the
    // same marker must not bring it back, so only the other missile's warning is left.
    for (const bool isShown : {false, false, true})
        Hud().UpdateWarningUI(first, {}, 0, isShown);
    Frames(1);
    ASSERT_EQ(shown(), 1u);
    EXPECT_EQ(Part("Warnings").GetAllInSubtree<Sprite>().back()->SpriteName(),
              "Icon_Item_SpikeMissile");
}

TEST_F(RaceScreenTest, MinimapOfEachTrackShowsItsRoadAndTheCarsByTeam)
{
    for (const YxTrackData& track : YxTrackData::LoadLocal())
    {
        // The assignment inside the trace also selects the track for Begin. Removing the trace
        // line would run the same track in each pass.
        SCOPED_TRACE(m_Settings.track = track.SceneName());
        Begin(eGameMode::ITEMTEAM);
        const Camera& camera = *Node("MinimapRig/Camera").Get<Camera>();
        EXPECT_EQ(camera.Target(), Hud().MinimapRenderTexture);
        EXPECT_FALSE(Camera::Main()->Layers() & MaskOf(m_LayerMinimap));
        // A point 40 units in front of the kart must lie on the map's vertical centre line and in
        // its upper part, so the map turns with the player and ahead is up.
        const glm::vec3 ahead = camera.WorldToViewport(Own().BodyPosition() +
                                                       Own().Object().ForwardDirection() * 40.0f);
        EXPECT_NEAR(ahead.x, 0.5f, 0.01f);
        EXPECT_GT(ahead.y, 0.6f);
        for (const char* part : {"MinimapRoad", "MinimapStart"})
            EXPECT_TRUE(camera.Layers() & MaskOf(Node(part).Layer()));
        const glm::vec3 start = Node("MinimapStart").Get<MeshRenderer>()->Bounds().Centre();
        EXPECT_NEAR(camera.WorldToViewport(start).y, 0.6f, 0.1f);

        // Icons are told apart by texture. The player's own icon replaces one of a team colour, so
        // six cars give 1, 2 and 3.
        std::map<std::string, int> icons;
        for (const YxIngameUIMini* icon : m_World.FindComponents<YxIngameUIMini>())
            if (icon->IsRunning())
                ++icons
                    [icon->Get<MeshRenderer>()->SharedMaterial()->GetTexture("_MainTex")->Name()];
        EXPECT_EQ(icons, (std::map<std::string, int>{
                             {"Minimap_Me", 1}, {"Minimap_Blue", 2}, {"Minimap_Red", 3}}));
    }
}

TEST_F(RaceScreenTest, NothingIsLeftAfterTenRaces)
{
    m_Settings.track = "Short";
    // Raw pointers identify the maps without owning them. Shared pointers here would keep the
    // textures alive and raise the use count checked at the end.
    std::set<const RenderTexture*> maps;
    std::vector<std::array<size_t, 3>> counts;
    for (int race = 0; race < 10; ++race)
    {
        Begin(eGameMode::ITEMTEAM);
        // The counts are taken at the same point of each race, before the calls below add to the
        // screen. Whatever a race leaves behind would therefore show up as a higher count in a
        // later one.
        counts.push_back({m_World.FindComponents<Component>().size(), m_World.Routines().Count(),
                          FindTweens("Punch").size()});
        maps.insert(Hud().MinimapRenderTexture.get());
        // A lap banner, an attack notice and a warning are left unfinished on purpose, so that the
        // next Begin has something to clear away.
        Hud().ShowCurrentLap(2, 3);
        Hud().SetAttackState(Car(1), Skill(Missile));
        Hud().AddWarningUI("Icon_Item_Missile");
        Frames(2);
    }
    EXPECT_EQ(counts.back(), counts.front());
    EXPECT_LE(maps.size(), 2u) << "the maps must return to their pool";

    // The copy must be taken before the scene is unloaded, because the screen that holds the map
    // goes with it. This copy is one of the two owners counted below.
    const std::shared_ptr<RenderTexture> map = Hud().MinimapRenderTexture;
    m_World.UnloadScene(m_World.ActiveScene().Name());
    Frames(2);
    EXPECT_FALSE(YxIngameUI::Get());
    EXPECT_EQ(map.use_count(), 2) << "the pool and this test";
    EXPECT_TRUE(FindTweens("Punch").empty());
    EXPECT_TRUE(m_World.FindComponents<YxIngameUIMini>().empty());
}
