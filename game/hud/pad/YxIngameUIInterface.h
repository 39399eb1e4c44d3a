// Defines for each key pad where its steering buttons are, and which drift buttons it shows.
#pragma once

#include "game/hud/pad/PadHelpers.h"

#include <map>

namespace game
{
enum class InterfaceDriftType
{
    None,
    OneBtn,
    TwoBtnChina,    // two drift buttons that also steer
    TwoBtn
};

// Marks the position of a steering button. The button becomes a child of this object.
class YxIngameUIInterfaceData : public engine::Component
{
    COMPONENT(YxIngameUIInterfaceData, engine::Component)

public:
    KeyPad controlType = KeyPad::Type1;
};

struct YxIngameUIControlData
{
    KeyPad keyPadType = KeyPad::Type1;
    // Where the two steering buttons go. Null if the position is missing or its controlType isn't
    // keyPadType.
    engine::Handle<YxIngameUIInterfaceData> LeftInterfaceData;
    engine::Handle<YxIngameUIInterfaceData> RightInterfaceData;
    InterfaceDriftType DriftType = InterfaceDriftType::None;
};

class YxIngameUIInterface : public engine::Component
{
    COMPONENT(YxIngameUIInterface, engine::Component)

public:
    const YxIngameUIControlData* GetControlData(KeyPad keyPad) const;    // may be null

protected:
    void OnCreate() override;

private:
    // One per key pad, in the order of KeyPad.
    Handles<YxIngameUIInterfaceData> LeftInterfaceData;
    Handles<YxIngameUIInterfaceData> RightInterfaceData;

    std::map<KeyPad, YxIngameUIControlData> ControlDataList;
};
}    // namespace game
