// Opens a folder in a desktop's file browser, or shows a file there. Where the system has no such
// program nothing happens.
#pragma once

#include <string>

namespace game::YxUtilityExplore
{
void OpenInFileBrowser(const std::string& path);    // tries both
void OpenInWinFileBrowser(std::string path);
void OpenInMacFileBrowser(std::string path);
}    // namespace game::YxUtilityExplore
