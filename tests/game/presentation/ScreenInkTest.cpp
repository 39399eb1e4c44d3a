/*
 * Measures how opaque the ink picture is through its life: clear at first, full until just before
 * cleaning starts, faint but still there afterwards, and gone once wiped.
 */
#include "engine/object/Template.h"
#include "engine/render/Screen.h"
#include "game/presentation/camera/YxCameraEffect.h"
#include "game/vehicle/items/ItemValues.h"
#include "tests/game/vehicle/KartTest.h"

using namespace engine;
using namespace game;

using ScreenInkTest = KartTest;

TEST_F(ScreenInkTest, CoversThinsOutAndStaysUntilItIsWiped)
{
    SceneObject& view = *Instantiate(Content::Load<Template>("VehicleEffect/CameraEffect"));
    YxCameraEffect& effect = *view.Get<YxCameraEffect>();
    const auto cover = [&]
    {
        const SceneObject& ink = *view.FindBelow("Ink");
        return ink.IsActive() ? ink.Get<ScreenPicture>()->GetColour().a : 0;
    };
    EXPECT_EQ(cover(), 0);
    // The second pass starts with faint ink left over, so a new splash must restore full cover and
    // restart the wait.
    for (int splash = 0; splash < 2; ++splash)
    {
        effect.ShowInk(false);
        Drive(PaintValues::m_PaintCleanStartTime - 0.1f);
        EXPECT_EQ(cover(), 1);
        Drive(2);
        EXPECT_NEAR(cover(), 0.1f, 0.05f);
    }
    effect.WipeInk();
    EXPECT_EQ(cover(), 0);
}
