/*
 * Makes itself the game's current HUD when created and forwards the race time to its clock.
 */
#include "game/devtools/playtool/RaceTimeHud.h"

#include "game/context/YxGameGlobals.h"
#include "game/hud/times/YxIngameUITimes.h"

namespace game
{
DESCRIBE(RaceTimeHud, m_UITimes)
REQUIRED(RaceTimeHud, m_UITimes)

void RaceTimeHud::OnCreate()
{
    YxGameGlobals::Use(static_cast<RaceHud*>(this));
}

void RaceTimeHud::OnDestroy()
{
    // A HUD that registered later must stay in place.
    if (&YxGameGlobals::Hud() == this)
        YxGameGlobals::Use(static_cast<RaceHud*>(nullptr));
}

void RaceTimeHud::SetCurrentTime(float seconds)
{
    m_UITimes->SetCurrentTime(seconds);
}
}    // namespace game
