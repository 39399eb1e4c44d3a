// The four sockets of the selected car. In the garage, tapping one opens the drawer of chips for
// it, and shows the chip fitted there, if any.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/player/YxInvenItem.h"

namespace game
{
// The icon of one socket. Needs an engine::Button on the same object.
class YxEquipChipSlot : public engine::Component
{
    COMPONENT(YxEquipChipSlot, engine::Component)

public:
    void SetIconImage(int32_t chipIndex);

private:
    engine::Handle<engine::Sprite> iconImage;
};

class YxEquipChipInfo : public engine::Component
{
    COMPONENT(YxEquipChipInfo, engine::Component)

public:
    void SetActiveInfo(bool active);    // false also closes the garage's list of chips
    void SetChipInfo(const std::array<const YxItemData*, 4>& chips);    // null for an empty socket

    void OnPressButton_Chip(eRESOURCE_INDEX socket);

protected:
    void OnCreate() override;

private:
    static void OpenItemDetailInfoPopup(eRESOURCE_INDEX socket);

    engine::Handle<engine::SceneObject> m_TitleInfo;
    engine::Handle<engine::SceneObject> m_SlotInfo;
    std::vector<engine::Handle<YxEquipChipSlot>> m_ArrEquipChip;    // in the order of ChipSockets
};
}    // namespace game
