// Each reader in this folder passes bytes to code that parses outside data. `tools/fuzz` lets
// libFuzzer generate the bytes, and the tests replay those stored in cases/, which has a folder for
// each reader: a few valid files to start with, and the smallest input that caused each failure.
//
//     READER(Pages)
//     {
//         engine::PageText(bytes);
//     }
//
// A reader may reject its input and log why. It must not crash, fail an assert, hang, or use
// unlimited memory.
#pragma once

#include <map>
#include <string>
#include <string_view>

using ReadBytes = void (*)(std::string_view bytes);

// All functions defined with READER, by name.
inline std::map<std::string, ReadBytes>& Readers()
{
    static std::map<std::string, ReadBytes> readers;
    return readers;
}

#define READER(Name)                                                                               \
    static void Read##Name(std::string_view bytes);                                                \
    [[maybe_unused]] static const bool s_Has##Name = Readers().emplace(#Name, &Read##Name).second; \
    static void Read##Name(std::string_view bytes)
