#include "game/devtools/PhoneCall.h"

#include "engine/object/World.h"

namespace game
{
DESCRIBE(PhoneCall)

void PhoneCall::OnStart()
{
    for (const bool isAway : {true, false})
        engine::World::Get().NotifyApplicationPause(isAway);
}
}    // namespace game
