// The machine that the program runs on.
#pragma once

#include <string>

namespace engine
{
enum class Platform
{
    Desktop,
    Android,
    Ios
};

enum class Reachability
{
    None = 0,
    Carrier = 1,
    LocalNetwork = 2
};

struct Device
{
    Platform platform = Platform::Desktop;
    std::string model;    // a phone's model; only tests set it
    std::string id;       // a phone's id; only tests set it
    Reachability reachability = Reachability::LocalNetwork;

    int processorCount = 1;
    // 2000 if unknown, as less would lower the recommended quality.
    int processorMegahertz = 2000;
    int memoryMegabytes = 0;

    // Known once the renderer has started.
    int graphicsLevel = 45;    // shader level: 35 is OpenGL ES 3.0, 45 is 3.1 or later
    std::string graphicsName;
    std::string graphicsVersion;
    std::string graphicsVendor;
};

// The renderer fills in the graphics fields.
Device& ThisDevice();

// The current call stack, one line per call. Empty if the system can't provide it.
std::string StackTrace();
}    // namespace engine
