/*
 * Turns key presses given in seconds into pairs of down and up changes, kept sorted by frame.
 */
#include "engine/input/InputRecord.h"

namespace engine
{
DESCRIBE(KeyChange, frame, key, isDown)
DESCRIBE(InputRecord, changes)

InputRecord& InputRecord::Press(Key key, float from, float seconds)
{
    const auto add = [&](float at, bool isDown)
    {
        KeyChange change;
        change.frame = ToInt(at * 60 + 0.5f);
        change.key = key;
        change.isDown = isDown;
        // Goes after existing changes of the same frame, so these keep their order.
        changes.insert(std::ranges::upper_bound(changes, change.frame, {}, &KeyChange::frame),
                       change);
    };
    add(from, true);
    add(from + seconds, false);
    return *this;
}
}    // namespace engine
