// Whatever reads bytes from outside is handed some by a file of this folder. `tools/fuzz` lets
// libFuzzer make them up, and the tests replay those of cases/, which has a folder for each reader:
// a few whole files to begin with, and the smallest that has ever broken something.
//
//     READER(Pages)
//     {
//         engine::PageText(bytes);
//     }
//
// A reader may say no, with a line in the log. It must not crash, stop at an assert, hang, or take
// memory without end.
#pragma once

#include <map>
#include <string>
#include <string_view>

using ReadBytes = void (*)(std::string_view bytes);

// Those that the program has, by name.
inline std::map<std::string, ReadBytes>& Readers()
{
    static std::map<std::string, ReadBytes> readers;
    return readers;
}

#define READER(Name)                                                                               \
    static void Read##Name(std::string_view bytes);                                                \
    [[maybe_unused]] static const bool s_Has##Name = Readers().emplace(#Name, &Read##Name).second; \
    static void Read##Name(std::string_view bytes)
