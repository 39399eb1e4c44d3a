// The four sockets of the selected car. Tapping one opens its chip drawer and shows the fitted
// chip.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/player/YxInvenItem.h"

namespace game
{
// The icon of one socket. Belongs on a button's object.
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
    void SetActiveInfo(bool active);    // hiding it closes the drawer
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
