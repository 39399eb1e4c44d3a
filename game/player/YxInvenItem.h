// One thing that the player owns, made from its row of a user table.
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
    enum class State : int32_t    // bits
    {
        Default = 1,
        New = 2    // the player hasn't looked at it yet
    };

    YxInvenItem(eRESOURCE_INDEX slot, eSHARE_INDEX category, int64_t index, int32_t dataIndex,
                State state);
    virtual ~YxInvenItem() = default;

    eRESOURCE_INDEX Slot() const { return m_Slot; }
    int64_t Index() const { return m_InventoryIndex; }    // the server's number of this very one
    int32_t ItemDataIndex() const { return m_ItemDataIndex; }

    // Its kind; none if the cache didn't know that when the item came.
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

// Menus may hold on to an item after the inventory has let go of it.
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

// Its slot is the socket that it fits.
class YxInvenChipItem : public YxInvenItem
{
public:
    explicit YxInvenChipItem(const YxNetwork::R_CHIP& row, State state = State::Default);

    static eRESOURCE_INDEX GetResourceIndex(int32_t socket);    // the first for any but 1 to 4
};

class YxInvenChestItem : public YxInvenItem
{
public:
    explicit YxInvenChestItem(const YxNetwork::R_CHEST& row, State state = State::Default);

    DateTime ChestOpenTime() const { return m_ChestOpenTime; }    // by the server's clock
    bool CanOpen() const;                                         // for nothing

    // What it costs not to wait: the less the shorter the wait, but never nothing.
    int32_t GetChestOpenPrice() const;
    int32_t GetChestOpenPrice(double secondsLeft) const;
    MoneyType ChestOpenMoneyType() const { return MoneyType::Gold; }

private:
    DateTime m_ChestOpenTime;
};
}    // namespace game
