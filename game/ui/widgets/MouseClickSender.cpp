/*
 * Registers the component with no described fields; its handler is inline.
 */
#include "game/ui/widgets/MouseClickSender.h"

namespace game
{
DESCRIBE(MouseClickSender)
}    // namespace game
