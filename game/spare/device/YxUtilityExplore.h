// Opens a folder, or shows a file, in a desktop's file browser. Does nothing if the system has no
// such program.
#pragma once

#include <string>

namespace game::YxUtilityExplore
{
void OpenInFileBrowser(const std::string& path);    // works on both Windows and Mac
void OpenInWinFileBrowser(std::string path);
void OpenInMacFileBrowser(std::string path);
}    // namespace game::YxUtilityExplore
