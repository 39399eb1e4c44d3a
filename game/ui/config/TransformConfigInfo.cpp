/*
 * Names the fields of a pose for reading by reflection.
 */
#include "game/ui/config/TransformConfigInfo.h"

namespace game
{
DESCRIBE(TransformConfigInfo, _position, _rotation, _fov, _duration, _tweenEase, _delay)
}    // namespace game
