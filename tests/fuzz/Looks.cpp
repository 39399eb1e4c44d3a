// Reads the input as a material, as an atlas, and as a label's font.
#include "engine/render/Material.h"
#include "engine/widget/picture/Atlas.h"
#include "engine/widget/text/LabelFont.h"
#include "tests/fuzz/MountedFile.h"
#include "tests/fuzz/Reader.h"

template <class T> static void ReadAs(const std::string& ending, std::string_view bytes)
{
    const MountedFile file("Look" + ending, bytes);
    engine::Content::Load<T>("Look");
}

READER(Looks)
{
    ReadAs<engine::Material>(".material", bytes);
    ReadAs<engine::Atlas>(".atlas", bytes);
    ReadAs<engine::LabelFont>(".font", bytes);
}
