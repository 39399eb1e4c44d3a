// Images from packages and the web.
#include "engine/render/files/Jpeg.h"
#include "engine/render/files/PackedPicture.h"
#include "tests/fuzz/Reader.h"

READER(Pictures)
{
    engine::ReadImage(bytes, "picture");
    if (const auto packed = engine::PackedPicture::From(std::string(bytes), "picture"))
        packed->Unpack();
}
