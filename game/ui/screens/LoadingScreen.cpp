#include "game/ui/screens/LoadingScreen.h"

namespace game
{
DESCRIBE(LoadingScreen)
}    // namespace game
