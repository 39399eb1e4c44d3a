// How the screen shows the other cars: rows, tags, markers, notices and reticles.
#include "engine/render/Screen.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/hud/HudEvents.h"
#include "game/hud/aim/YxGUICrossHairs.h"
#include "game/hud/rivals/YxIngameUI3DNickName.h"
#include "game/hud/rivals/YxIngameUIRearNotification.h"
#include "game/hud/rivals/YxIngameUIRearNotificationInfo.h"
#include "game/items/YxItemPool.h"
#include "game/items/YxSkillItem.h"
#include "tests/game/hud/screen/ScreenFixture.h"
#include "tests/game/vehicle/MutableState.h"

using namespace engine;
using namespace game;

TEST_F(RaceScreenTest, DriverRowsSlideFromJoiningOrderToRaceOrder)
{
    m_Settings.slot = 3;    // the player joins first, so the first row is still theirs
    Begin();
    // Rows keep their child index for the same car even after they change places, so the index
    // means joining order and only the position shows the rank.
    const auto row = [](size_t car) { return &Part("Rows").Child(car); };
    const float first = row(0)->LocalPosition().y, second = row(1)->LocalPosition().y;
    Car(0).m_Progress.SetRankCurrent(2);
    Car(1).m_Progress.SetRankCurrent(1);
    // After 6 frames the row must be strictly between the two places, which proves that it slides.
    // After 60 more it must match the other place exactly, so the slide has to end on its target
    // and not just approach it.
    Frames(6);
    EXPECT_LT(row(0)->LocalPosition().y, first);
    EXPECT_GT(row(0)->LocalPosition().y, second);
    Frames(60);
    EXPECT_EQ(row(0)->LocalPosition().y, second);
    EXPECT_EQ(row(1)->LocalPosition().y, first);
    EXPECT_EQ(TextOf("Own/Rank", row(0)) + TextOf("Rival/Rank", row(1)), "21");

    // By now the race itself ranks the cars and has replaced the ranks set above, so the place is
    // compared with the current rank and not with a fixed number.
    m_World.RunSeconds(4);
    EXPECT_EQ(TextOf("Place/Figure"), std::to_string(Own().m_Progress->m_RankCurrent));
}

TEST_F(RaceScreenTest, RowsShowTeamsItemsAndHits)
{
    Begin(eGameMode::ITEMTEAM);
    for (size_t car = 1; car < 6; ++car)
        EXPECT_EQ(Part("Rival/Red", &Part("Rows").Child(car)).IsActive(),
                  Car(car).m_Team == DqTeamColor::RED);

    // No call to the screen is made here: giving the kart an item is enough to fill the row. Item
    // slot 0 belongs to the element Held1, which the null item then clears.
    Own().m_Slots.AddRacingItem(Missile);
    EXPECT_TRUE(IsShown("Rows/Own/Held1"));
    EXPECT_EQ(SpriteOf("Rows/Own/Held1"), "Icon_Item_Missile");
    Hud().SetItemUseIcon(Own().m_PlayerSlot, 0, nullptr);
    EXPECT_FALSE(IsShown("Rows/Own/Held1"));

    // The second hit restarts the icon's time. It is still shown 1.5 seconds after that hit, 3
    // seconds after the first, and is gone at 2.1 seconds after the second.
    for (int hit = 0; hit < 2; ++hit)
    {
        Hud().SetItemHitIcon(Own().m_PlayerSlot, Skill(Missile));
        m_World.RunSeconds(1.5);
        EXPECT_TRUE(IsShown("Rows/Own/Hit"));
    }
    m_World.RunSeconds(0.6);
    EXPECT_FALSE(IsShown("Rows/Own/Hit"));

    const LogCapture log;
    // Neither an item slot of 9 nor a driver slot of 17 exists. The two calls must be survived and
    // log exactly one line between them.
    Hud().SetItemUseIcon(Own().m_PlayerSlot, 9, &Skill(Missile));
    Hud().SetItemHitIcon(17, Skill(Missile));
    EXPECT_EQ(std::ranges::count(log.Text(), '\n'), 1);
}

TEST_F(RaceScreenTest, UnusualNamesAndUnknownDriversHaveFallbacks)
{
    // Rows keep six characters and then add dots. They count characters, not bytes: each Korean
    // syllable takes three bytes in UTF-8, yet six of them stay. The third name looks like colour
    // markup and must be shown as plain text, cut to its first six characters.
    const std::pair<std::string, std::string> names[] = {{"Sixsix", "Sixsix"},
                                                         {"일이삼사오육칠", "일이삼사오육..."},
                                                         {"[ff0000][b]", "[ff000..."},
                                                         {std::string(5000, 'W'), "WWWWWW..."}};
    Load(eGameMode::ITEMTEAM);
    const LogCapture log;
    for (size_t car = 1; const auto& [name, cut] : names)
    {
        Car(car).m_NickName = name;
        // No avatar has this number, so the row needs a fallback. The last check of the test makes
        // sure that the number isn't written to the log.
        Car(car).m_AvatarTopID = 999;
        Hud().AddNickName(Car(car));
        Hud().SetAttackState(Car(car++), Skill(Missile));
    }
    Frames(30);
    for (size_t car = 1; const auto& [name, cut] : names)
    {
        const Label& label = *Part("Rival/Name", &Part("Rows").Child(car++)).Get<Label>();
        EXPECT_EQ(label.Text(), cut);
        EXPECT_FALSE(label.HasMarkup());
    }
    for (const char* element : {"NickNames", "Notices"})
    {
        // Unlike the rows, tags and notices carry the whole name. Even 5000 wide letters must fit
        // in a width of 180. A multiset keeps duplicates, so a name that appears twice would fail
        // the count.
        std::multiset<std::string> whole;
        // Inactive labels are included because notices wait for their turn and tags can be hidden.
        for (Label* label : Part(element).GetAllInSubtree<Label>(Search::WithInactive))
            if (label->Object().Name() == "Name")
            {
                EXPECT_FALSE(label->HasMarkup());
                EXPECT_LE(label->PrintedSize().x, 180);
                whole.insert(label->Text());
            }
        for (const auto& [name, cut] : names)
            EXPECT_EQ(whole.count(name), 1u) << element;
    }
    EXPECT_EQ(log.Text().find("999"), std::string::npos);
}

TEST_F(RaceScreenTest, NameTagsFollowTheirCarsAtEveryScreenSizeAndHideWithThem)
{
    // Starting from the last slot puts the other cars in front of the camera, where their tags can
    // be seen.
    m_Settings.slot = 5;
    Begin();
    SceneObject& tag = Part("NickNames").Child(4);    // the name tag of Car(5), the next car ahead
    const glm::vec3 tagPosition = Car(5).BodyPosition() + Car(5).Object().UpDirection() * 1.5f;
    for (const glm::ivec2 size : {glm::ivec2(1024, 768), {2560, 1080}, {1280, 720}})
    {
        // The tag is drawn by an interface camera and the kart by the main one. Comparing both in
        // pixels at three aspect ratios shows that the conversion between them doesn't depend on
        // the screen's shape.
        Screen::SetSize(size.x, size.y);
        Frames(2);
        const glm::vec2 drawn = InterfaceCamera::Showing(tag)->ToPixels(tag).origin;
        EXPECT_LT(glm::distance(drawn, glm::vec2(Camera::Main()->WorldToScreen(tagPosition))), 3);
    }
    const float metres = glm::distance(Camera::Main()->Object().Position(), Car(5).BodyPosition());
    // The scale is 2 divided by the distance from the camera, so a kart 10 metres away has a tag
    // at 0.2 of its full size.
    EXPECT_NEAR(tag.LocalScale().x, 2 / metres, 0.002f);
    EXPECT_FALSE(IsShown("Name", &Part("NickNames").Child(1)))
        << "a nearer driver's tag covers this one";
    EXPECT_TRUE(IsShown("Name", &tag));

    // Only the global that names the player's kart is changed, so the cars and the camera keep
    // their places. The old handle is saved here and put back afterwards.
    const Handle<YxVehicleBase> own = std::exchange(YxGameGlobals::m_ScriptVL, Handle(Car(2)));
    Frames(12);
    EXPECT_FALSE(IsShown("Name", &tag)) << "this tag would cover the player's kart";
    EXPECT_TRUE(IsShown("Name", &Part("NickNames").Child(1))) << "a faded tag doesn't hide others";
    YxGameGlobals::m_ScriptVL = own;
    Frames(12);
    EXPECT_TRUE(IsShown("Name", &tag));

    {
        // The car is invisible for as long as this hold exists. One frame is enough to hide the
        // tag, with no time for a fade, and the end of the block makes the car visible again.
        const Hold invisibility = Car(5).m_Effects.m_bIsInvisible.Take();
        Frames(1);
        EXPECT_FALSE(IsShown("Name", &tag));
    }
    // The tag is about to return after the invisibility, but now it is also in the way. It must
    // start out hidden, not appear at full strength and then fade.
    YxGameGlobals::m_ScriptVL = Car(2);
    Frames(1);
    EXPECT_FALSE(IsShown("Name", &tag)) << "a tag that reappears near the camera doesn't flash up";
    YxGameGlobals::m_ScriptVL = own;

    Frames(12);
    ASSERT_TRUE(IsShown("Name", &tag));
    const SceneObject& eye = Camera::Main()->Object();
    // The tag is attached to a new object 3 units in front of the camera. The tag was fully
    // visible just before, so the single frame rules out a gradual fade.
    SceneObject& nearKart = SceneObject::Create("Near");
    nearKart.SetPosition(eye.Position() + eye.ForwardDirection() * 3.0f);
    tag.Get<YxIngameUI3DNickName>()->Set("Near", DqTeamColor::RED, 1, nearKart);
    Frames(1);
    EXPECT_FALSE(IsShown("Name", &tag)) << "a tag this close must vanish at once";

    // From the first slot the others start behind the player. The new race builds a new screen, so
    // the tag is looked up again and the old reference is not used.
    m_Settings.slot = 0;
    Begin();
    EXPECT_FALSE(IsShown("Name", &Part("NickNames").Child(4)))
        << "this driver is behind the camera";
}

TEST_F(RaceScreenTest, OffScreenMarkersStayAtTheEdgeAndExtraTargetsAreLoggedOnce)
{
    Screen::SetSize(2560, 1080);
    Begin();
    SceneObject& eye = Camera::Main()->Object();
    const glm::vec2 half = InterfaceRoot::ScreenSizeFor(Hud().Object()) / 2.0f;
    // Positions count from the centre of the screen. A target straight ahead stays there. One 900
    // to the right and 100 ahead, about 84 degrees off, is held 64 units inside the right edge.
    // One directly behind goes to the bottom edge with the same margin.
    const std::pair<glm::vec3, glm::vec2> cases[] = {
        {{0, 0, 300}, {0, 0}}, {{900, 0, 100}, {half.x - 64, 0}}, {{0, 0, -300}, {0, 64 - half.y}}};
    for (const auto& [offsetFromCamera, markerPosition] : cases)
    {
        SceneObject& target = SceneObject::Create("Target");
        // As a child of the camera, the target keeps its offset if the camera moves while the
        // frames run.
        target.SetParent(&eye);
        target.SetLocalPosition(offsetFromCamera);
        MarkerTarget.Send(&target);
    }
    {
        const LogCapture log;
        // The three targets above have taken the markers there are, so this fourth one gets none
        // and leaves a single line in the log.
        MarkerTarget.Send(&Own().Object());
        EXPECT_EQ(std::ranges::count(log.Text(), '\n'), 1);
    }
    Frames(30);
    for (size_t pin = 0; const auto& [offsetFromCamera, markerPosition] : cases)
        EXPECT_LT(glm::distance(glm::vec2(Part("ScreenMarkers").Child(pin++).LocalPosition()),
                                markerPosition),
                  1);
}

TEST_F(RaceScreenTest, RearMarkersShowTheRivalsCloseBehind)
{
    const auto markers = []
    { return Part("RearMarkers").GetAllInSubtree<YxIngameUIRearNotificationInfo>(); };
    Begin(eGameMode::ITEMTEAM);
    auto& strip = *Part("RearMarkers").Get<YxIngameUIRearNotification>();
    // With equal distances there is no zone in which a marker keeps its earlier state, so the
    // first counts depend only on where the cars are.
    strip._show_distance = strip._hide_distance = 90;
    EXPECT_TRUE(markers().empty()) << "not before the start";
    m_World.RunSeconds(3.5);
    size_t behind = 0;
    // The expected number comes from the race itself: a rival counts if it is on the other team
    // and has further to go than the player.
    for (const Handle<YxVehicleBase>& car : Master().Vehicles())
        behind += car->m_Team != Own().m_Team &&
                  car->m_Progress->m_DistanceToGoal > Own().m_Progress->m_DistanceToGoal;
    ASSERT_GE(behind, 2u);
    ASSERT_EQ(markers().size(), behind) << "none for the player's own team";

    // The map is sorted by gap, so its first entry is the closest rival. That marker must have the
    // greatest depth to be drawn over the others where they overlap.
    std::map<int, int> depthByGap;
    std::set<float> positions;
    for (const YxIngameUIRearNotificationInfo* marker : markers())
    {
        positions.insert(marker->Object().LocalPosition().x);
        depthByGap[std::stoi(TextOf("Gap", &marker->Object()))] = marker->panel->Depth();
        EXPECT_GT(marker->Object().LocalPosition().x, 100) << "markers start on the right";
        EXPECT_LE(marker->Object().LocalPosition().x, 572);
    }
    EXPECT_GT(depthByGap.begin()->second, depthByGap.rbegin()->second);
    EXPECT_LT(*positions.rbegin() - *positions.begin(), 79) << "markers may overlap";

    // The camera would otherwise turn back to the kart. Skipping the interpolation makes the new
    // direction count in the very next frame.
    YxGameGlobals::Camera().SetFollowing(false);
    SceneObject& eye = Camera::Main()->Object();
    eye.SetRotation(AngleAxis(-80, Up) * Own().Object().Rotation());
    eye.SkipInterpolation();
    Frames(1);
    for (const YxIngameUIRearNotificationInfo* marker : markers())
        EXPECT_EQ(marker->Object().LocalPosition().x, 572) << "the right side is behind the camera";
    YxGameGlobals::Camera().SetFollowing(true);

    const auto markerCountAt = [&](float show, float hide)
    {
        strip._show_distance = show;
        strip._hide_distance = hide;
        Frames(1);
        return markers().size();
    };
    // The order of these three calls matters. The first starts with visible markers, the second
    // removes them, and the third repeats the first distances with hidden ones, so the same
    // settings give two different results.
    EXPECT_EQ(markerCountAt(0, 90), behind) << "between the two distances, visible markers stay";
    EXPECT_EQ(markerCountAt(0, 0), 0u);
    EXPECT_EQ(markerCountAt(0, 90), 0u) << "between the two distances, hidden markers stay hidden";
    strip._is_first_only = true;
    ASSERT_EQ(markerCountAt(90, 90), 1u);
    // The car left must be the closest one. A difference of 1 is allowed because the cars have
    // driven on since the gaps were read.
    EXPECT_NEAR(std::stoi(TextOf("Gap", &markers().front()->Object())), depthByGap.begin()->first,
                1);
    strip._is_first_only = false;
    for (const Handle<YxVehicleBase>& car : Master().Vehicles())
        if (car != &Own())
            car->m_Progress.SetFinished();
    EXPECT_EQ(markerCountAt(90, 90), 0u) << "drivers who have finished get no marker";
}

TEST_F(RaceScreenTest, NoticesAppearOneAtATimeAndFasterIfMoreAreWaiting)
{
    m_Settings.showsStartFilm = true;    // nobody attacks during the start film
    Begin(eGameMode::ITEMTEAM);
    const auto strike = [](size_t car) { Hud().SetAttackState(Car(car), Skill(Missile)); };
    const auto shown = []
    {
        std::vector<std::string> names;
        // The opacity limit leaves out notices that are still sliding in or out, so the list holds
        // only those that can be read.
        for (SceneObject* notice : Part("Notices").Children())
            if (notice->IsActive() && notice->Get<Widget>()->Alpha() > 0.9f)
                names.push_back(TextOf("Name", notice));
        return names;
    };
    strike(1);
    strike(2);
    m_World.RunSeconds(0.3);
    EXPECT_EQ(shown(), std::vector{Car(1).m_NickName});
    EXPECT_EQ(SpriteOf("Notices/Item"), "Icon_Item_Missile");
    // The third attack puts another notice in the queue. Only 0.3 seconds later the second name
    // must already have replaced the first.
    strike(3);
    m_World.RunSeconds(0.3);
    EXPECT_EQ(shown(), std::vector{Car(2).m_NickName});

    // These 30 frames cover 7.5 seconds. Each is longer than a whole slide, so a notice that
    // relied on seeing a frame in the middle of its slide would stay forever.
    for (int frame = 0; frame < 30; ++frame)    // notices slide in and out in less than one frame
        m_World.RunFrame(0.25);
    EXPECT_EQ(Part("Notices").ChildCount(), 0u);
}

TEST_F(RaceScreenTest, ReticlesFollowTheChosenCarsWithinReach)
{
    using enum YxPatternCrossHairs::State;
    m_Settings.slot = 5;
    Begin(eGameMode::ITEMTEAM);
    Hud().SetEnabled(false);    // because the test does the aiming
    YxGUICrossHairs& crossHairs = *Part("CrossHairs").Get<YxGUICrossHairs>();
    YxSkillItem& missile = *YxItemPool::Current()->Create(Missile, &Own());
    // Aiming has to be repeated in each frame, so the helper updates the reticles before every
    // frame and returns their states in child order.
    const auto aim = [&](const HeldItem* item, int frames)
    {
        for (int frame = 0; frame < frames; ++frame)
        {
            crossHairs.UpdateCrossHairs(item);
            Frames(1);
        }
        std::vector<YxPatternCrossHairs::State> states;
        for (const auto* reticle : crossHairs.Object().GetAllInSubtree<YxPatternCrossHairs>())
            states.push_back(reticle->GetState());
        return states;
    };
    HeardSounds heard;
    const auto beeps = [&] { return heard.playing.contains(SOUND_FX::MISSILE_TARGET); };
    missile.SetBaseMaxTargetCount(2);
    // The missile may have two targets, so two of the three reticles wait for a car and the third
    // stays off.
    EXPECT_EQ(aim(&missile, 1), (std::vector{IDLE, IDLE, DISABLE}));
    missile.AddTarget(Car(2));

    float& distanceAlongTrack = MutableState(Car(2).m_Progress).m_CurrentDistance;
    // The car is placed 201 further along the track than the player, just for this check. The
    // update is called directly, without running a frame, and the real distance is put back
    // straight afterwards.
    const float distanceOnGrid =
        std::exchange(distanceAlongTrack, Own().m_Progress->m_CurrentDistance + 201);
    crossHairs.UpdateCrossHairs(&missile);
    EXPECT_FALSE(IsShown("Reticle1/Targeting") || beeps()) << "the target is out of reach";
    distanceAlongTrack = distanceOnGrid;

    aim(&missile, 1);
    EXPECT_TRUE(beeps());
    EXPECT_EQ(aim(nullptr, 1), (std::vector{DISABLE, DISABLE, DISABLE}));
    EXPECT_FALSE(beeps()) << "no missile is ready to fire";

    // Twelve frames are enough for the first reticle to lock on to the only target. The second
    // stays idle because the missile has room for another.
    EXPECT_EQ(aim(&missile, 12), (std::vector{LOCK_ON, IDLE, DISABLE}));
    const glm::vec2 carOnScreen = Camera::Main()->WorldToScreen(Car(2).BodyPosition());
    EXPECT_LT(glm::distance(CentreOf(*ScreenRectOf(Part("Reticle1/Targeting"))), carOnScreen), 24);

    // The test doesn't take the car off the missile's target list, yet finishing the race must
    // release the lock and stop the sound in the next update.
    Car(2).m_Progress.SetFinished();
    EXPECT_EQ(aim(&missile, 1), (std::vector{IDLE, IDLE, DISABLE}));
    EXPECT_FALSE(beeps());
    EXPECT_EQ(aim(nullptr, 1), (std::vector{DISABLE, DISABLE, DISABLE}));
}
