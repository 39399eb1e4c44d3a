// On/off settings, stored in the preferences. The game reads only BGM and EFFECT, and has no screen
// to change them.
//
//     if (HbSettingManager::Get().EFFECT.IsOn()) ...
#pragma once

#include "engine/base/Device.h"
#include "game/core/YxSingleton.h"

#include <string>

namespace game
{
class SettingFlag
{
public:
    explicit SettingFlag(std::string key, bool isOnByDefault = true)
        : m_Key(std::move(key)), m_IsOnByDefault(isOnByDefault)
    {
    }

    bool IsOn() const { return Value() != OFF; }
    void Set(bool on);    // saved immediately

private:
    friend class HbSettingManager;

    enum Setting : int32_t
    {
        INVALID,    // not read yet
        ON,
        OFF
    };
    Setting Value() const;
    void Store() const;

    std::string m_Key;
    bool m_IsOnByDefault;
    mutable Setting m_Value = INVALID;
};

class HbSettingManager : public YxSingleton<HbSettingManager>
{
public:
    // Writes the most important settings to the preferences, even if they still have their default
    // values.
    void Init() override;

    // False only for weak Android phones.
    static bool isHighSpec(const engine::Device& device = engine::ThisDevice());

    SettingFlag BGM{"_BGM_"};          // music in races
    SettingFlag EFFECT{"_EFFECT_"};    // most sound effects
    SettingFlag AUTO_STEER{"_AUTO_STEER_", false};

    SettingFlag PUSH{"_PUSH_"};
    SettingFlag LOCALPUSH{"_LOCALPUSH_"};
    SettingFlag RECEIVEMESSAGE{"_RECEIVEMESSAGE_"};
    SettingFlag FLOWER{"_FLOWER_"};
    SettingFlag PICTURE{"_PICTURE_"};
    SettingFlag PROFILEIMGAE{"_PROFILEIMGAE_"};
    SettingFlag POSTING{"_POSTING_", false};
    SettingFlag SNSLOG{"_SNSLOG_", false};

    // Reduced graphics for weak devices. The stored value is ignored: LOWSPEC is always false.
    SettingFlag LOWSPEC_TEMP{"_LOWSPEC_", !isHighSpec()};
    static constexpr bool LOWSPEC = false;
};
}    // namespace game
