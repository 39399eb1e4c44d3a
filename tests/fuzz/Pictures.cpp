// Reads the input as an image and as a compressed texture.
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/files/Jpeg.h"
#include "tests/fuzz/Reader.h"

READER(Pictures)
{
    engine::ReadImage(bytes, "picture");
    if (const auto compressedTexture =
            engine::CompressedTexture::From(std::string(bytes), "picture"))
        compressedTexture->Unpack();
}
