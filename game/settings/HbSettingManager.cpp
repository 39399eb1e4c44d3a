#include "game/settings/HbSettingManager.h"

#include "engine/storage/StoredValues.h"

namespace game
{
namespace
{
constexpr int32_t ON = 1;
constexpr int32_t OFF = 2;
}    // namespace

bool SettingFlag::IsOn() const
{
    return engine::Preferences::GetInt(m_Key, m_IsOnAtFirst ? ON : OFF) != OFF;
}

void SettingFlag::Set(bool on)
{
    engine::Preferences::SetInt(m_Key, on ? ON : OFF);
    engine::Preferences::Flush();
}
}    // namespace game
