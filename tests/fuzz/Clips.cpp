// Reads the input as a text file of animation clips.
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/SampleClips.h"

READER(Clips)
{
    SampleClips(engine::ClipSet::FromText(bytes, "clips"));
}
