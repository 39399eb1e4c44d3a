// Movements that stand in texts beside models.
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/SampleClips.h"

READER(Clips)
{
    SampleClips(engine::ClipSet::FromText(bytes, "clips"));
}
