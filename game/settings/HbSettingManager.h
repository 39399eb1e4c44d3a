// What the player has switched on or off. Kept among the preferences.
//
//     if (HbSettingManager::Get().EFFECT.IsOn()) ...
#pragma once

#include "game/core/YxSingleton.h"

#include <string>

namespace game
{
class SettingFlag
{
public:
    explicit SettingFlag(std::string key, bool isOnAtFirst = true)
        : m_Key(std::move(key)), m_IsOnAtFirst(isOnAtFirst)
    {
    }

    bool IsOn() const;
    void Set(bool on);    // written at once

private:
    std::string m_Key;
    bool m_IsOnAtFirst;
};

class HbSettingManager : public YxSingleton<HbSettingManager>
{
public:
    SettingFlag BGM{"_BGM_"};          // music
    SettingFlag EFFECT{"_EFFECT_"};    // all other sounds
    SettingFlag AUTO_STEER{"_AUTO_STEER_", false};

    // Messages of the system and of friends, and what the player shows of himself.
    SettingFlag PUSH{"_PUSH_"};
    SettingFlag LOCALPUSH{"_LOCALPUSH_"};
    SettingFlag RECEIVEMESSAGE{"_RECEIVEMESSAGE_"};
    SettingFlag FLOWER{"_FLOWER_"};
    SettingFlag PICTURE{"_PICTURE_"};
    SettingFlag PROFILEIMGAE{"_PROFILEIMGAE_"};
    SettingFlag POSTING{"_POSTING_", false};
    SettingFlag SNSLOG{"_SNSLOG_", false};
};
}    // namespace game
