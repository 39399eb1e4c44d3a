/*
 * Loads every option from the options file, with the value to use if the file has none.
 */
#include "game/settings/YxOptions.h"

#include "game/settings/YxInGameOption.h"

namespace game
{
void YxOptions::LoadOptions()
{
    KeypadOption.Load(KeyPad::Type1);
    ControlTypeOption.Load(ControlType::Default);
    BoosterTypeOption.Load(BoosterType::Manual);
    LayoutTypeOption.Load(LayoutType::Right);
    SlipStreamOption.Load(SlipStream::Off);
    GraphicsQualityOption.Load(RecommandQuality(engine::ThisDevice()));
    // Must follow the quality, because native resolution is the default only at High.
    ResolutionOption.Load(GraphicsQualityOption == GraphicsQuality::High);
}
}    // namespace game
