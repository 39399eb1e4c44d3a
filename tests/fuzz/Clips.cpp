// Clip files in text form, stored beside models.
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/SampleClips.h"

READER(Clips)
{
    SampleClips(engine::ClipSet::FromText(bytes, "clips"));
}
