/*
 * Prints three lines at the start, each through a different log and with a different severity.
 */
#include "game/devtools/console/SampleLines.h"

#include "game/core/logs/Log.h"

namespace game
{
DESCRIBE(SampleLines)

void SampleLines::OnStart()
{
    Log::All.Print("a sample line");
    Log::Quorin.PrintWarning("a sample warning");
    Log::Network.PrintError("a sample error");
}
}    // namespace game
