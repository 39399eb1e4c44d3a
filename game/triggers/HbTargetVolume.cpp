#include "game/triggers/HbTargetVolume.h"

namespace game
{
DESCRIBE(HbTargetVolume)
}    // namespace game
