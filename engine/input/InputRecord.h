// Keys over time: what a test presses, and what a race was driven with. As it counts frames, it
// repeats exactly where these are all of one length. It is written and read as JSON: WriteRecord,
// ReadRecord<InputRecord>.
#pragma once

#include "engine/input/Key.h"
#include "engine/reflect/Describe.h"

namespace engine
{
struct KeyChange
{
    RECORD(KeyChange)
    int frame = 0;    // 0 is the first one
    Key key = Key::Left;
    bool isDown = false;
};

struct InputRecord
{
    RECORD(InputRecord)
    std::vector<KeyChange> changes;    // by frame

    // Holds a key, in seconds of 60 frames.
    InputRecord& Press(Key key, float from, float seconds);
};
}    // namespace engine
