/*
 * Builds a table at creation that maps each key pad to its button positions and drift buttons, for
 * GetControlData to look up.
 */
#include "game/hud/pad/YxIngameUIInterface.h"

namespace game
{
DESCRIBE(YxIngameUIInterfaceData, controlType)
DESCRIBE(YxIngameUIInterface, LeftInterfaceData, RightInterfaceData)

void YxIngameUIInterface::OnCreate()
{
    using enum InterfaceDriftType;
    // The index is cast to KeyPad, so this order must follow that enum.
    constexpr std::array DriftTypes{OneBtn, TwoBtnChina, TwoBtn};
    // On a mismatch the table stays empty, and GetControlData returns null for every key pad.
    if (LeftInterfaceData.size() != DriftTypes.size() ||
        RightInterfaceData.size() != DriftTypes.size())
        return engine::Warn("YxIngameUIInterface Class: arrKeyPadType.Length != LeftInterfaceData "
                            "!= RightInterfaceData");

    for (size_t row = 0; row < DriftTypes.size(); ++row)
    {
        const KeyPad keyPad = KeyPad(row);
        const auto findPosition = [&](const Handles<YxIngameUIInterfaceData>& positions)
        {
            return positions[row] && positions[row]->controlType == keyPad ? positions[row].Get()
                                                                           : nullptr;
        };
        ControlDataList[keyPad] = {keyPad, findPosition(LeftInterfaceData),
                                   findPosition(RightInterfaceData), DriftTypes[row]};
    }
}

// The pointer refers to an entry of the map, which is only filled in OnCreate, so it stays valid
// as long as this component.
const YxIngameUIControlData* YxIngameUIInterface::GetControlData(KeyPad keyPad) const
{
    const auto row = ControlDataList.find(keyPad);
    return row == ControlDataList.end() ? nullptr : &row->second;
}
}    // namespace game
