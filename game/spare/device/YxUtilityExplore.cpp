/*
 * Builds a command line for each system's file browser, after converting the path to that system's
 * slashes. Folders are opened, while anything else is selected in its parent folder.
 */
#include "game/spare/device/YxUtilityExplore.h"

#include "engine/base/System.h"

namespace game::YxUtilityExplore
{
namespace
{
bool IsFolder(const std::string& path)
{
    // With an error code the check doesn't throw, and a path that can't be examined counts as a
    // file.
    std::error_code ignored;
    return std::filesystem::is_directory(path, ignored);
}
}    // namespace

void OpenInFileBrowser(const std::string& path)
{
    OpenInWinFileBrowser(path);
    OpenInMacFileBrowser(path);
}

void OpenInWinFileBrowser(std::string path)
{
    // For a file, "C:/a/b.txt" becomes "/select,C:\a\b.txt".
    const char* const option = IsFolder(path) ? "/root," : "/select,";
    std::ranges::replace(path, '/', '\\');
    engine::StartProgram({"explorer.exe", option + path});
}

void OpenInMacFileBrowser(std::string path)
{
    std::ranges::replace(path, '\\', '/');
    // The size check keeps a single quote mark from counting as a pair.
    if (path.size() >= 2 && path.starts_with('"') && path.ends_with('"'))
        path = path.substr(1, path.size() - 2);
    if (!path.starts_with('/'))
        path = "./" + path;    // otherwise it could be read as an option or a URL
    if (IsFolder(path))
        engine::StartProgram({"open", path});
    else
        engine::StartProgram({"open", "-R", path});
}
}    // namespace game::YxUtilityExplore
