/*
 * Describes the listener, which has no fields to list.
 */
#include "engine/physics/TriggerListener.h"

namespace engine
{
DESCRIBE(TriggerListener)
}
