#include "game/core/device/GraphicsChip.h"

#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "game/core/logs/YxLog.h"

namespace game
{
namespace
{
void LogDetails(const engine::Device& device)
{
    const std::string rule(50, '-');
    YxLog::Err(rule);
    YxLog::Err("graphicsShaderLevel : ", device.graphicsLevel);
    YxLog::Err("graphicsDeviceName : ", device.graphicsName);
    YxLog::Err("graphicsDeviceVersion : ", device.graphicsVersion);
    YxLog::Err("graphicsDeviceVendor : ", device.graphicsVendor);
    for (const std::string* text : {&device.graphicsName, &device.graphicsVersion})
        for (const std::string_view word : engine::Split(*text, ' '))
            YxLog::Err(word);
    YxLog::Err(rule);
    YxLog::Err("Model Name is : ", device.model);
}

bool HasWord(std::string_view text, std::string_view word)
{
    return std::ranges::any_of(engine::Split(text, ' '), [&](std::string_view each)
                               { return engine::EqualsIgnoringCase(each, word); });
}
}    // namespace

bool IsNotSupportGrapicsBlit()
{
    const engine::Device& device = engine::ThisDevice();
    if (device.platform != engine::Platform::Android)
        return false;
    LogDetails(device);
    const bool isSuspect =
        HasWord(device.graphicsName, "Adreno") || HasWord(device.graphicsName, "GC1000");
    return isSuspect && HasWord(device.graphicsVersion, "2.0");
}
}    // namespace game
