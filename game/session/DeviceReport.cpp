/*
 * Writes a table of device and graphics properties to the log, framed by two lines of '#'. The
 * values come from the engine's device and graphics descriptions, from uname and from the battery,
 * and are all turned into text before the first line is logged. It uses no state of a
 * YxApplicationMgr, so it can run before one exists.
 */
#include "engine/base/Device.h"
#include "engine/base/DeviceDetails.h"
#include "game/session/YxApplicationMgr.h"

#include <sys/utsname.h>

namespace game
{
// Some values are constants, because they are the same on all devices with OpenGL ES 3. The
// graphics memory and the vendor and device ids are unknown, because OpenGL ES doesn't reveal them.
void YxApplicationMgr::WriteDeviceInfo()
{
    const engine::Device& device = engine::ThisDevice();
    const engine::GraphicsLimits& graphics = engine::ThisGraphics();
    const auto yesIf = [](bool condition) { return std::string(condition ? "True" : "False"); };
    const std::string yes = yesIf(true);
    const std::string no = yesIf(false);
    const std::string unknown = "Unknown";
    // Compute shaders and multisampled textures share this condition: a graphics level of 45 gives
    // "True", 44 gives "False".
    const std::string yesFromVersion31 = yesIf(device.graphicsLevel >= 45);
    const bool isPhone = device.platform != engine::Platform::Desktop;
    // If no battery is found, a phone reports "Unknown", because it surely has one, while a
    // desktop reports "None". The same word then serves as percentage and as status.
    const std::string noBattery = isPhone ? unknown : "None";
    const engine::Battery battery =
        engine::FindBattery().value_or(engine::Battery{noBattery, noBattery});
    // The braces zero the structure, so its fields are empty strings if uname fails.
    utsname system{};
    uname(&system);

    // An array keeps the rows in the order in which they are logged; a map would sort them by
    // name. The values must be strings, so numbers go through std::to_string and conditions
    // through yesIf. On a desktop, the host name replaces the model as the device name.
    const std::pair<const char*, std::string> properties[] = {
        {"3D textures", yes},
        {"2D array textures", yes},
        {"3D render textures", yes},
        {"cube map array textures", yesIf(graphics.hasCubeMapArrays)},
        {"texture copies", "Basic"},
        {"compute shaders", yesFromVersion31},
        {"instancing", yes},
        {"sparse textures", no},
        {"render targets", std::to_string(graphics.maxRenderTargets)},
        {"multisampled textures", yesFromVersion31},
        {"mirror-once wrap mode", no},
        {"reversed depth buffer", no},
        {"non-power-of-two textures", "Full"},
        {"device identifier", device.id},
        {"device name", isPhone ? device.model : system.nodename},
        {"gyroscope", isPhone ? unknown : no},
        {"location", isPhone ? unknown : no},
        {"vibration", isPhone ? unknown : no},
        {"audio", yes},
        {"device type", isPhone ? "Handheld" : "Desktop"},
        {"largest texture", std::to_string(graphics.largestTexture)},
        {"largest cube map", std::to_string(graphics.largestCubeMap)},
        {"image effects", yes},
        {"rendering to cube maps", yes},
        {"motion vectors", no},
        {"battery level", battery.percent},
        {"battery status", battery.status},
        {"operating system", std::string(system.sysname) + " " + system.release},
        {"operating system family", system.sysname},
        {"processor type", system.machine},
        {"processor frequency", std::to_string(device.processorMegahertz)},
        {"processor count", std::to_string(device.processorCount)},
        {"system memory", std::to_string(device.memoryMegabytes)},
        {"graphics memory", unknown},
        {"asynchronous compute", no},
        {"graphics vendor", device.graphicsVendor},
        {"graphics name", device.graphicsName},
        {"graphics vendor id", unknown},
        {"graphics type", "OpenGL ES 3"},
        {"texture coordinates start at the top", no},
        {"graphics version", device.graphicsVersion},
        {"shader level", std::to_string(device.graphicsLevel)},
        {"graphics on several threads", no},
        {"shadows", yes},
        {"raw shadow depth sampling", yes},
        {"graphics id", unknown},
        {"fences", yes}};

    const std::string rule(63, '#');
    engine::Warn(rule);
    // A row becomes, for example, "**#### audio:True".
    for (const auto& [name, value] : properties)
        engine::Warn(engine::Format("**#### {0}:{1}", name, value));
    engine::Warn(rule);
}
}    // namespace game
