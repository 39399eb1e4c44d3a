// glTF models from packages, with their clips and colliders.
#include "engine/object/Template.h"
#include "tests/fuzz/Packaged.h"
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/SampleClips.h"

READER(Models)
{
    const Packaged model("Model.glb", bytes);
    engine::World world;
    engine::Instantiate(engine::Content::Load<engine::Template>("Model"));
    world.RunFrame(0.1);
    SampleClips(engine::Content::Load<engine::ClipSet>("Model"));
}
