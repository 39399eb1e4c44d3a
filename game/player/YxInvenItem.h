// One item that the player owns, created from its row in a user table.
#pragma once

#include "game/player/YxAccountInfo.h"
#include "game/player/YxItemData.h"
#include "game/protocol/web/UserTableRecords.h"

namespace game
{
using YxNetwork::eRESOURCE_INDEX;

inline constexpr std::array<eRESOURCE_INDEX, 4> VehicleSlots = {
    eRESOURCE_INDEX::CAR, eRESOURCE_INDEX::SPOILER, eRESOURCE_INDEX::TIRE, eRESOURCE_INDEX::PAINT};
inline constexpr std::array<eRESOURCE_INDEX, 4> ChipSockets = {
    eRESOURCE_INDEX::CHIP_1, eRESOURCE_INDEX::CHIP_2, eRESOURCE_INDEX::CHIP_3,
    eRESOURCE_INDEX::CHIP_4};

class YxInvenItem
{
public:
    enum class State : int32_t    // flags that can be combined
    {
        Default = 1,
        New = 2    // the player hasn't looked at it yet
    };

    YxInvenItem(eRESOURCE_INDEX slot, eSHARE_INDEX category, int64_t index, int32_t dataIndex,
                State state);
    virtual ~YxInvenItem() = default;

    eRESOURCE_INDEX Slot() const { return m_Slot; }
    // The server's numbers for this item, and for its type.
    int64_t Index() const { return m_InventoryIndex; }
    int32_t ItemDataIndex() const { return m_ItemDataIndex; }

    // Data of the item's type; null if it was unknown when the item was created.
    const YxItemData* ItemData() const { return m_ItemData.get(); }
    template <class Kind> const Kind* GetItemData() const
    {
        return dynamic_cast<const Kind*>(ItemData());
    }

    bool IsState(State state) const { return (m_State & int32_t(state)) != 0; }
    void AddState(State state) { m_State |= int32_t(state); }
    void RemoveState(State state) { m_State &= ~int32_t(state); }
    void SetState(State state) { m_State = int32_t(state); }
    void ResetState() { SetState(State::Default); }

protected:
    eRESOURCE_INDEX m_Slot;

private:
    int64_t m_InventoryIndex;
    int32_t m_ItemDataIndex;
    std::shared_ptr<const YxItemData> m_ItemData;
    int32_t m_State;
};

// Shared, because menus may keep an item after the inventory has removed it.
using InvenItem = std::shared_ptr<YxInvenItem>;
using InvenItems = std::vector<InvenItem>;

class YxInvenBodyItem : public YxInvenItem
{
public:
    explicit YxInvenBodyItem(const YxNetwork::R_CAR& row, State state = State::Default);

    int32_t Exp() const { return m_Exp; }
    int32_t Level() const { return m_Level; }

private:
    int32_t m_Exp;
    int32_t m_Level;
};

class YxInvenSpoilerItem : public YxInvenItem
{
public:
    explicit YxInvenSpoilerItem(const YxNetwork::R_SPOILER& row, State state = State::Default);
};

class YxInvenWheelItem : public YxInvenItem
{
public:
    explicit YxInvenWheelItem(const YxNetwork::R_TIRE& row, State state = State::Default);
};

class YxInvenCharacterItem : public YxInvenItem
{
public:
    explicit YxInvenCharacterItem(const YxNetwork::R_CHARACTER& row, State state = State::Default);
};

// An owned chip. Its slot is the socket that it fits.
class YxInvenChipItem : public YxInvenItem
{
public:
    explicit YxInvenChipItem(const YxNetwork::R_CHIP& row, State state = State::Default);

    // Returns the first socket's slot if `socket` isn't 1 to 4.
    static eRESOURCE_INDEX GetResourceIndex(int32_t socket);
};

class YxInvenChestItem : public YxInvenItem
{
public:
    explicit YxInvenChestItem(const YxNetwork::R_CHEST& row, State state = State::Default);

    DateTime ChestOpenTime() const { return m_ChestOpenTime; }    // by the server's clock
    // True if the chest can be opened for free.
    bool CanOpen() const;

    // The price of opening the chest now, in gold. It drops over time, but only reaches 0 when the
    // chest unlocks.
    int32_t GetChestOpenPrice() const;
    int32_t GetChestOpenPrice(double secondsLeft) const;
    MoneyType ChestOpenMoneyType() const { return MoneyType::Gold; }

private:
    DateTime m_ChestOpenTime;
};
}    // namespace game
