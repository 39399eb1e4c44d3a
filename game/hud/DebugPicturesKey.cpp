#include "game/hud/DebugPicturesKey.h"

#include "engine/base/Switch.h"
#include "engine/input/Input.h"

namespace game
{
DESCRIBE(DebugPicturesKey)

void DebugPicturesKey::Frame(float)
{
    if (!engine::Input::Get().WentDown(engine::Key::F1))
        return;
    const auto& all = engine::Switch::All();
    const bool anyIsOn = std::ranges::any_of(all, [](const auto* each) { return bool(*each); });
    for (engine::Switch* each : all)
        each->Set(!anyIsOn);
}
}    // namespace game
