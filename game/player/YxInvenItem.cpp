/*
 * Creates owned items from the rows of the user tables and ties each to the data of its type in
 * YxDataManager. That tie is made once, in the base constructor, so the type tables have to be
 * filled before the items are created. A chip's socket and a chest's price depend on it and have
 * fallbacks for an unknown type.
 */
#include "game/player/YxInvenItem.h"

#include "game/player/YxDataManager.h"
#include "game/protocol/SharedRules.h"
#include "game/settings/YxServerTime.h"

namespace game
{
// If the type isn't found, the item data stays null for the item's whole life, even if the type
// arrives later. If it is found, the item shares it and keeps it after the tables are cleared.
YxInvenItem::YxInvenItem(eRESOURCE_INDEX slot, eSHARE_INDEX category, int64_t index,
                         int32_t dataIndex, State state)
    : m_Slot(slot),
      m_InventoryIndex(index),
      m_ItemDataIndex(dataIndex),
      m_ItemData(YxDataManager::Get().GetItemData(category, dataIndex)),
      m_State(int32_t(state))
{
}

YxInvenBodyItem::YxInvenBodyItem(const YxNetwork::R_CAR& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::CAR, eSHARE_INDEX::CAR, row.index, row.cca_index, state),
      m_Exp(row.upgrade_exp),
      m_Level(row.upgrade_count)
{
}

YxInvenSpoilerItem::YxInvenSpoilerItem(const YxNetwork::R_SPOILER& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::SPOILER, eSHARE_INDEX::SPOILER, row.index, row.csp_index, state)
{
}

YxInvenWheelItem::YxInvenWheelItem(const YxNetwork::R_TIRE& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::TIRE, eSHARE_INDEX::TIRE, row.index, row.cti_index, state)
{
}

YxInvenCharacterItem::YxInvenCharacterItem(const YxNetwork::R_CHARACTER& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::CHARACTER, eSHARE_INDEX::CHARACTER, row.index, row.cch_index,
                  state)
{
}

YxInvenChipItem::YxInvenChipItem(const YxNetwork::R_CHIP& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::CHIP, eSHARE_INDEX::CHIP, row.index, row.cchi_index, state)
{
    // The base class starts with the general CHIP slot, because the socket is known only from the
    // chip's type. With an unknown type the slot stays CHIP.
    if (const auto* const chip = GetItemData<YxChipItemData>())
        m_Slot = GetResourceIndex(chip->Slot());
}

eRESOURCE_INDEX YxInvenChipItem::GetResourceIndex(int32_t socket)
{
    // Sockets count from 1 and the array from 0: socket 3 reads element 2, CHIP_3. Both 0 and 5
    // give CHIP_1.
    return socket >= 1 && socket <= std::ssize(ChipSockets) ? ChipSockets[socket - 1]
                                                            : ChipSockets.front();
}

YxInvenChestItem::YxInvenChestItem(const YxNetwork::R_CHEST& row, State state)
    : YxInvenItem(eRESOURCE_INDEX::CHEST, eSHARE_INDEX::CHEST, row.index, row.cche_index, state),
      m_ChestOpenTime(ParseDateTime(row.open_unlock_timer))
{
}

bool YxInvenChestItem::CanOpen() const
{
    return m_ChestOpenTime <= YxServerTime::Get().Current();
}

int32_t YxInvenChestItem::GetChestOpenPrice() const
{
    const TimeSpan left = YxServerTime::Get().GetRemainingTime(m_ChestOpenTime);
    // Seconds as a double keep their fraction, so with half a second left the chest still has a
    // price.
    return GetChestOpenPrice(std::chrono::duration<double>(left).count());
}

int32_t YxInvenChestItem::GetChestOpenPrice(double secondsLeft) const
{
    // Comes before the type lookup, so an unlocked chest is free even if its type is unknown.
    if (secondsLeft <= 0)
        return 0;
    const auto* const chest = GetItemData<YxChestItemData>();
    if (!chest)
    {
        engine::WarnOnce("there is no chest type " + std::to_string(ItemDataIndex()) +
                         ", so its price is unknown");
        // Not 0, which would make a locked chest look free.
        return 1;
    }
    return ChestPrice(chest->Price(), chest->Timer(), secondsLeft);
}
}    // namespace game
