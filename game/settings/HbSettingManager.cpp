/*
 * Keeps on/off settings in the preferences as integers, 1 for on and 2 for off, and judges whether
 * a device is strong. A flag reads its preference when first asked and answers from memory
 * afterwards. Setting a flag changes both the memory and the preferences.
 */
#include "game/settings/HbSettingManager.h"

#include "game/core/YxPrefs.h"

#include <algorithm>

namespace game
{
SettingFlag::Setting SettingFlag::Value() const
{
    if (m_Value == INVALID)
        m_Value = Setting{YxPrefs::GetInt(m_Key, m_IsOnByDefault ? ON : OFF)};
    return m_Value;
}

void SettingFlag::Set(bool on)
{
    m_Value = on ? ON : OFF;
    Store();
    YxPrefs::Save();
}

void SettingFlag::Store() const
{
    YxPrefs::SetInt(m_Key, Value());
}

void HbSettingManager::Init()
{
    // Store writes what Value returns, so a choice saved earlier is kept and a missing one gets
    // its default.
    for (const SettingFlag* flag : {&BGM, &EFFECT, &FLOWER, &PUSH, &PICTURE, &AUTO_STEER})
        flag->Store();
    YxPrefs::Save();
}

bool HbSettingManager::isHighSpec(const engine::Device& device)
{
    if (device.platform != engine::Platform::Android || device.processorCount > 2)
        return true;
    if (device.processorCount == 1)
        return false;

    constexpr const char* SlowModels[] = {
        "SHV-E160", "SHV-M420",  "LG-SU870", "LG-SU540", "LG-KU5400", "LG-LU5400",
        "LG-F120",  "LG-LU6500", "LG-SU880", "LG-SU760", "LG-SU660",  "XT910",
        "MB860",    "MB861",     "PH39110",  "PG86200",  "PG58120",   "IMD501",
        "V889F",    "IM-A800",   "IM-A810",  "IM-A820",  "KM-S300"};
    if (std::ranges::any_of(SlowModels, [&](const char* model)
                            { return device.model.find(model) != std::string::npos; }))
        return false;
    // Unknown memory counts as enough. Otherwise 1024 MB is weak and 1025 MB is not.
    const bool isMemoryKnown = device.memoryMegabytes >= 1;
    return !isMemoryKnown || device.memoryMegabytes > 1024;
}
}    // namespace game
