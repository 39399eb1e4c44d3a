// Reads the input as a glTF model with clips and colliders: first unchanged, then with corrected
// length fields. Without the correction, almost all generated inputs would be rejected.
#include "engine/object/Template.h"
#include "tests/fuzz/MountedFile.h"
#include "tests/fuzz/Reader.h"
#include "tests/fuzz/SampleClips.h"

#include <cstring>

static std::string WithCorrectLengths(std::string file)
{
    constexpr size_t HeaderSize = 12, ChunkHeaderSize = 8;
    const size_t json = HeaderSize + ChunkHeaderSize;
    size_t binary = file.find(std::string_view("BIN\0", 4));
    if (binary == file.npos || binary < json + 4)
        return file;
    binary -= 4;
    const size_t padding = -binary % 4;
    file.insert(binary, padding, ' ');
    binary += padding;
    file.append(-file.size() % 4, '\0');
    const auto set = [&](size_t offset, size_t length) { std::memcpy(&file[offset], &length, 4); };
    set(8, file.size());
    set(HeaderSize, binary - json);
    set(binary, file.size() - binary - ChunkHeaderSize);
    return file;
}

static void ReadModel(std::string_view file)
{
    const MountedFile model("Model.glb", file);
    engine::World world;
    engine::Instantiate(engine::Content::Load<engine::Template>("Model"));
    world.RunFrame(0.1);
    SampleClips(engine::Content::Load<engine::ClipSet>("Model"));
}

READER(Models)
{
    ReadModel(bytes);
    if (const std::string corrected = WithCorrectLengths(std::string(bytes)); corrected != bytes)
        ReadModel(corrected);
}
