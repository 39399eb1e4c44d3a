// Images from packages and the web.
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/files/Jpeg.h"
#include "tests/fuzz/Reader.h"

READER(Pictures)
{
    engine::ReadImage(bytes, "picture");
    if (const auto packed = engine::CompressedTexture::From(std::string(bytes), "picture"))
        packed->Unpack();
}
