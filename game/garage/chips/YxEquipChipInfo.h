// The four sockets of the selected car. A tap on one opens the drawer of chips there, and tells of
// the chip that is fitted.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/player/YxInvenItem.h"

namespace game
{
// Beside a button.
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
    void SetActiveInfo(bool active);    // hidden, it closes the drawer
    void SetChipInfo(const std::array<const YxItemData*, 4>& chips);    // none: an empty socket

    void OnPressButton_Chip(eRESOURCE_INDEX socket);

protected:
    void OnCreate() override;

private:
    static void OpenItemDetailInfoPopup(eRESOURCE_INDEX socket);

    engine::Handle<engine::SceneObject> m_TitleInfo;
    engine::Handle<engine::SceneObject> m_SlotInfo;
    std::vector<engine::Handle<YxEquipChipSlot>> m_ArrEquipChip;    // as ChipSockets
};
}    // namespace game
