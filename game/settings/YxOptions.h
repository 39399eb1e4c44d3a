// How the player steers and what the picture may cost. Kept in "YxOption.sav".
//
//     if (YxOptions::Get().ControlTypeOption == ControlType::Simple) ...
//     YxOptions::Get().ControlTypeOption.Save(ControlType::Default);
#pragma once

#include "engine/reflect/Enum.h"
#include "engine/storage/StoredValues.h"
#include "game/core/YxSingleton.h"

namespace game
{
DESCRIBED_ENUM(KeyPad, Type1, Type2, Type3)

DESCRIBED_ENUM(ControlType, Default, Simple, China)

DESCRIBED_ENUM(BoosterType, Auto, Manual)

DESCRIBED_ENUM(LayoutType, Right, Left)

DESCRIBED_ENUM(SlipStream, Off, On)

DESCRIBED_ENUM(GraphicsQuality, Low, Medium, High)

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

    // What the file doesn't have is written into it.
    void Load(T otherwise) { Write(engine::SaveStore::Load(m_Key, otherwise, File)); }

    static constexpr const char* File = "YxOption.sav";

private:
    void Write(T value)
    {
        m_Value = value;
        engine::SaveStore::Save(m_Key, value, File);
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
    SavedOption<GraphicsQuality> GraphicsQualityOption{"GraphicsQuality"};
    SavedOption<bool> ResolutionOption{"Resolution"};    // the whole resolution of the screen
};
}    // namespace game
