#include "game/core/logs/DeveloperConsole.h"

namespace game
{
DESCRIBE(DeveloperConsole)
}    // namespace game
