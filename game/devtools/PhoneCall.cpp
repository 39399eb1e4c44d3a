/*
 * Sends two pause notifications in a row at the start, true and then false.
 */
#include "game/devtools/PhoneCall.h"

#include "engine/object/World.h"

namespace game
{
DESCRIBE(PhoneCall)

void PhoneCall::OnStart()
{
    for (const bool isInBackground : {true, false})
        engine::World::Get().NotifyApplicationPause(isInBackground);
}
}    // namespace game
