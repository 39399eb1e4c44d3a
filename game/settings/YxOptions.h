// Controls and graphics options. Stored in "YxOption.sav".
//
//     if (YxOptions::Get().ControlTypeOption == ControlType::Simple) ...
//     YxOptions::Get().ControlTypeOption.Save(ControlType::Default);
#pragma once

#include "engine/reflect/Enum.h"
#include "game/core/YxSingleton.h"
#include "game/settings/YxSaveGame.h"

namespace game
{
DESCRIBED_ENUM(KeyPad, Type1, Type2, Type3)

DESCRIBED_ENUM(ControlType, Default, Simple, China)

DESCRIBED_ENUM(BoosterType, Auto, Manual)

DESCRIBED_ENUM(LayoutType, Right, Left)

DESCRIBED_ENUM(SlipStream, Off, On)

DESCRIBED_ENUM(GraphicsQuality, Low, Medium, High)

inline constexpr const char* s_OptionSaveFile = "YxOption.sav";
inline constexpr const char* s_PrefGraphicsQuality = "GraphicsQuality";
inline constexpr const char* s_PrefResolution = "Resolution";

// One value of the options file.
template <class T> class SavedOption
{
public:
    explicit SavedOption(std::string key) : m_Key(std::move(key)) {}

    operator T() const { return m_Value; }

    void Save(T value)
    {
        if (value != m_Value)
            Write(value);
    }

    // If the file has no value, uses the default and writes it to the file.
    void Load(T defaultValue) { Write(YxSaveGame::Load(m_Key, s_OptionSaveFile, defaultValue)); }

private:
    void Write(T value)
    {
        m_Value = value;
        YxSaveGame::Save(m_Key, value, s_OptionSaveFile);
    }

    std::string m_Key;
    T m_Value{};
};

class YxOptions : public YxSingleton<YxOptions>
{
public:
    void Init() override { LoadOptions(); }
    void LoadOptions();

    SavedOption<KeyPad> KeypadOption{"KeyPadType"};
    SavedOption<ControlType> ControlTypeOption{"ControlType"};
    SavedOption<BoosterType> BoosterTypeOption{"BoosterType"};
    SavedOption<LayoutType> LayoutTypeOption{"LayoutType"};
    SavedOption<SlipStream> SlipStreamOption{"SlipStreamSetting"};
    SavedOption<GraphicsQuality> GraphicsQualityOption{s_PrefGraphicsQuality};
    SavedOption<bool> ResolutionOption{s_PrefResolution};    // true: native (at most 1080 rows)
};
}    // namespace game
