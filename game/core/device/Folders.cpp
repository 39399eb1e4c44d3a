#include "game/core/device/Folders.h"

#include "engine/base/Device.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

namespace game
{
std::filesystem::path PathForDocumentsFile(const std::string& fileName)
{
    const std::filesystem::path application =
        std::filesystem::absolute(engine::Content::Folder()).parent_path();
    switch (engine::ThisDevice().platform)
    {
    case engine::Platform::Ios:
        return application.parent_path() / "Documents" / fileName;
    case engine::Platform::Android:
        return engine::PersistentFolder() / fileName;
    default:
        return application / fileName;
    }
}
}    // namespace game
