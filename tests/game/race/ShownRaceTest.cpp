#include "engine/content/Content.h"
#include "game/context/YxGameGlobals.h"
#include "game/presentation/kart/VehiclePicture.h"
#include "game/race/IngameScene.h"
#include "game/race/YxGameMaster.h"
#include "game/vehicle/YxVehicleBase.h"
#include "tests/game/track/SmallPlan.h"
#include "tools/track/TrackScene.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;

TEST(ShownRace, GoesOnWithAnUnknownDriverAndPaint)
{
    Content::SetFolder(SOURCE_FOLDER "/content");
    World world;
    std::vector<std::string> faults;
    const track::TrackPlan plan = SmallPlan();
    world.ActiveScene().Fill(
        Template(track::BuildScene(plan, track::RoadLine(plan, faults), "Small").root));
    RaceSettings settings;
    settings.isFilmed = false;
    YxGameMaster& master = StartRaceHere(settings).Master();
    master.m_Grid.m_Character_ID = 77;
    master.m_Grid.m_LOCAL_PAINT = 12345;
    for (int frame = 0; !master.IsGameState(GameState::ON_GAME) && frame < 60 * 30; ++frame)
        world.RunFrame(1.0 / 60);
    world.RunSeconds(2);

    YxVehicleBase& player = *YxGameGlobals::GetVehicleLOCAL();
    EXPECT_GT(Length(player.Velocity()), 3);
    EXPECT_FALSE(player.Looks().Avatar());
    player.Looks().HideAvatar();
    player.Looks().HideVehicle();
    player.Looks().ShowVehicle();
    for (const auto& car : master.Vehicles())
    {
        const VehiclePicture& picture = *car->Get<VehiclePicture>();
        ASSERT_FALSE(picture.m_ListModelMaterial.empty());
        const bool isBare = picture.m_ListModelMaterial.front()->Name() == "Paint_BB";
        EXPECT_EQ(isBare, car == &player) << car->m_NickName;
        EXPECT_EQ(!picture.Avatar(), car == &player) << car->m_NickName;
    }
}
