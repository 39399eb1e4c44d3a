// Holds one of the chips that an upgrade uses up, and keeps it selected in the inventory. Needs an
// engine::Button on the same object.
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/player/YxInvenItem.h"

namespace game
{
class YxEnchantItemSlot : public engine::Component
{
    COMPONENT(YxEnchantItemSlot, engine::Component)

public:
    const InvenItem& Info() const { return m_Info; }    // null if the slot is empty
    // True if the slot has a chip that is selected in the inventory.
    bool IsExistItem() const;

    void SetInfo(InvenItem chip);
    void UnSelectSlot();

private:
    void SetIconImage(int32_t chipIndex);

    engine::Handle<engine::Sprite> m_IconImage;
    // A copy of the icon for the upgrade's animation.
    engine::Handle<engine::Sprite> m_AnimatedImage;
    InvenItem m_Info;
};
}    // namespace game
