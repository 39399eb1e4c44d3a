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
    std::string model;    // of a phone
    std::string id;       // empty on a desktop
    Reachability reachability = Reachability::LocalNetwork;

    // What isn't known is told as good enough, or the recommended picture quality would drop.
    int processors = 1;
    int processorMegahertz = 2000;
    int memoryMegabytes = 0;

    // Known once there is a picture.
    int graphicsLevel = 45;    // of shaders: 35 is OpenGL ES 3.0, 45 is 3.1
    std::string graphicsName;
    std::string graphicsVersion;
    std::string graphicsVendor;
};

// The renderer fills in what draws.
Device& ThisDevice();

// Where the program stands now, a line for each call; empty where the system can't tell.
std::string StackTrace();
}    // namespace engine
