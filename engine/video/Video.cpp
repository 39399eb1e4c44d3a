/*
 * Loads .ogv files as video assets without decoding them; a file that can't be read becomes an
 * empty video.
 */
#include "engine/video/Video.h"

#include "engine/content/ContentSource.h"

namespace engine
{
const AssetKind& Video::Kind()
{
    static const AssetKind kind{
        "video", {".ogv"}, [](const std::string& path) -> std::shared_ptr<Asset> {
            return std::make_shared<Video>(ReadContentFile(path).value_or(""));
        }};
    return kind;
}
}    // namespace engine
