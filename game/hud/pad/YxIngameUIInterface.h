// The table of the key pads: where each has its steering buttons, and which drift buttons it shows.
#pragma once

#include "game/hud/pad/PadHelpers.h"

#include <map>

namespace game
{
enum class InterfaceDriftType
{
    None,
    OneBtn,
    TwoBtnChina,    // two that steer, too
    TwoBtn
};

// A place for a steering button, below its own object.
class YxIngameUIInterfaceData : public engine::Component
{
    COMPONENT(YxIngameUIInterfaceData, engine::Component)

public:
    KeyPad controlType = KeyPad::Type1;
};

struct YxIngameUIControlData
{
    KeyPad keyPadType = KeyPad::Type1;
    // None where the place of this row belongs to another key pad.
    engine::Handle<YxIngameUIInterfaceData> LeftInterfaceData;
    engine::Handle<YxIngameUIInterfaceData> RightInterfaceData;
    InterfaceDriftType DriftType = InterfaceDriftType::None;
};

class YxIngameUIInterface : public engine::Component
{
    COMPONENT(YxIngameUIInterface, engine::Component)

public:
    const YxIngameUIControlData* GetControlData(KeyPad keyPad) const;    // may be none

protected:
    void OnCreate() override;

private:
    // One for each key pad, in their order.
    Handles<YxIngameUIInterfaceData> LeftInterfaceData;
    Handles<YxIngameUIInterfaceData> RightInterfaceData;

    std::map<KeyPad, YxIngameUIControlData> ControlDataList;
};
}    // namespace game
