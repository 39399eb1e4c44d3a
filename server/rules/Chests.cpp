/*
 * Gives chests to an account, sells their opening and turns them into rewards. A chest is an item
 * in the garage; one on a shelf also has a row in shelved_chests with its slot and the time when
 * it unlocks. A chest without such a row has unlock time 0, which is long past. Open checks the
 * price, takes the payment, removes the chest and grants the rewards, in this order.
 */
#include "server/rules/Chests.h"

#include "engine/base/Text.h"
#include "game/protocol/SharedRules.h"

namespace server
{
namespace
{
using enum eRESOURCE_INDEX;

// Seconds by which a client's clock may be ahead of the server's.
constexpr double MaxClockDifference = 5;

// Both ends are included. The numbers are row indexes for car sets and characters, but grades for
// chips.
bool IsInRangeOf(const S_CHEST_UNIT& unit, int32_t number)
{
    return unit.min <= number && number <= unit.max;
}

// Returns null if no row qualifies. Otherwise the pointer leads into `rows`, so it is valid only
// as long as the table stays unchanged.
template <class Row>
const Row* PickRandomRow(Store& store, const std::vector<Row>& rows, auto isCandidate)
{
    std::vector<const Row*> choices;
    for (const Row& row : rows)
        if (row.is_use == 1 && isCandidate(row))
            choices.push_back(&row);
    return choices.empty() ? nullptr : store.PickRandom(choices);
}
}    // namespace

std::vector<R_CHEST> Chests::All() const
{
    std::vector<R_CHEST> rows;
    for (const Item& chest : m_Garage.Items(CHEST))
    {
        R_CHEST& row = rows.emplace_back();
        row.index = chest.index;
        row.cche_index = chest.dataIndex;
        row.open_unlock_timer = ToDateText(UnlockTime(chest));
        row.register_time = row.update_time = chest.registered;
    }
    return rows;
}

int64_t Chests::InSlot(League league, int slot) const
{
    return m_Database
        .Value<int64_t>(
            "SELECT item FROM shelved_chests WHERE uuid = ? AND league = ? AND slot = ?", m_Owner,
            league, slot)
        .value_or(0);
}

std::optional<LeagueModeGameChestReward> Chests::PutInFreeSlot(League league, int32_t dataIndex)
{
    // Takes the lowest free slot. The chest is added only once a slot is found, so a full shelf
    // changes nothing. `dataIndex` must be in the chest table.
    for (int slot = 0; slot < Slots; ++slot)
        if (InSlot(league, slot) == 0)
        {
            const Item chest = m_Garage.Add(CHEST, dataIndex);
            const int64_t unlocks =
                m_Store.NowInSeconds() + Find(m_Store.tables.chests, dataIndex)->timer;
            m_Database.Run("INSERT INTO shelved_chests (item, uuid, league, slot, unlocks) VALUES "
                           "(?, ?, ?, ?, ?)",
                           chest.index, m_Owner, league, slot, unlocks);
            return LeagueModeGameChestReward{chest.index, dataIndex, ToDateText(unlocks), slot};
        }
    return std::nullopt;
}

DataCoupon Chests::UseCoupon(std::string_view serial)
{
    const std::vector<CouponOffer>& offers = m_Store.tables.coupons;
    const auto offer = std::ranges::find_if(
        offers, [&](const CouponOffer& each)
        { return engine::EqualsIgnoringCase(each.serial, engine::Trim(serial)); });
    Require(offer != offers.end(), Refusal::NoSuchCoupon);

    const auto given = m_Database.Value<int64_t>(
        "SELECT chest FROM used_coupons WHERE uuid = ? AND coupon = ?", m_Owner, offer->index);
    // A coupon used before leads to the chest that it gave. If that has been opened, it is no
    // longer in the garage, and the coupon is refused.
    const std::optional<Item> chest =
        given ? m_Garage.FindItem(CHEST, *given) : m_Garage.Add(CHEST, offer->chest);
    Require(chest.has_value(), Refusal::CouponUsed);
    if (!given)
        m_Database.Run("INSERT INTO used_coupons (uuid, coupon, chest) VALUES (?, ?, ?)", m_Owner,
                       offer->index, chest->index);

    Coupon coupon;
    coupon.index = offer->index;
    coupon.is_use = coupon.use_count = 1;
    // The chest's date rather than the current one, so that repeated calls give the same answer.
    coupon.use_time = chest->registered;
    return {true, coupon,
            ChestCoupon{.index = int32_t(chest->index),
                        .cche_index = chest->dataIndex,
                        .open_unlock_timer = chest->registered,
                        .register_time = chest->registered}};
}

std::vector<NetChestItems> Chests::Open(int64_t index, int64_t cost)
{
    const std::optional<Item> chest = m_Garage.FindItem(CHEST, index);
    const S_CHEST* const data = chest ? Find(m_Store.tables.chests, chest->dataIndex) : nullptr;
    Require(data, Refusal::NoSuchChest);
    const Time unlocks{std::chrono::seconds(UnlockTime(*chest))};
    const double secondsLeft = std::chrono::duration<double>(unlocks - m_Store.Now()).count();
    const auto priceAt = [&](double left)
    { return game::ChestPrice(data->open_cost, data->timer, left); };
    // The client works out the price with its own clock, which may be ahead, so the price for 5
    // seconds less is accepted too: with 100 seconds left, the lowest accepted price is the one
    // for 95. The upper limit is the full price.
    Require(priceAt(secondsLeft - MaxClockDifference) <= cost && cost <= data->open_cost,
            Refusal::WrongPrice);
    // If time has passed since the client showed its price, the current one may be lower; if its
    // clock is ahead, `cost` may be. The payment comes before the removal, so that a refusal
    // leaves the chest in place.
    m_Garage.Pay(std::min(priceAt(secondsLeft), int32_t(cost)), Refusal::TooPoorToOpen);
    m_Garage.Remove(*chest);
    return GrantRewards(*data);
}

int64_t Chests::UnlockTime(const Item& chest) const
{
    return m_Database
        .Value<int64_t>("SELECT unlocks FROM shelved_chests WHERE item = ?", chest.index)
        .value_or(0);
}

// Grants any gold first, then the rarest items, since there may not be room for all of them.
Chests::Rewards Chests::GrantRewards(const S_CHEST& data)
{
    Rewards rewards;
    if (m_Store.RollSucceeds(data.gold_rate))
        rewards.push_back(GrantRandomGold(data));

    // The first `fix` grants need no roll, the others up to `count` do: for a count of 3 and a fix
    // of 1, the second and third are rolled. A grant is tried only if its largest result still
    // fits. After gold and a car with two new parts there are 4 rewards, so a second car, which
    // may need 3 places, is not tried. An unknown unit index grants nothing.
    const auto grant = [&](int32_t unitIndex, size_t rewardsPerGrant, auto grantOne)
    {
        const S_CHEST_UNIT* const unit = Find(m_Store.tables.chestUnits, unitIndex);
        for (int i = 0; unit && i < unit->count && rewards.size() + rewardsPerGrant <= MaxRewards;
             ++i)
            if (i < unit->fix || m_Store.RollSucceeds(unit->rate))
                (this->*grantOne)(*unit, rewards);
    };
    grant(data.ccu_car_set_index, 3, &Chests::GrantRandomCar);
    grant(data.ccu_character_index, 1, &Chests::GrantRandomCharacter);
    grant(data.ccu_chip_index, 1, &Chests::GrantRandomChip);

    // The rolls may all have failed, or the player may already own everything on offer. Gold makes
    // sure that no chest is empty.
    if (rewards.empty())
        rewards.push_back(GrantRandomGold(data));
    return rewards;
}

NetChestItems Chests::GrantRandomGold(const S_CHEST& data)
{
    // `get_gold` must contain two numbers, the bounds of the range.
    const std::vector<int32_t> range = ParseNumbers(data.get_gold).value();
    const int32_t gold = m_Store.random.Range(range[0], range[1]);
    m_Garage.Earn(gold);
    return {.goods = Goods{.gold = gold}};
}

void Chests::GrantRandomCar(const S_CHEST_UNIT& unit, Rewards& rewards)
{
    const S_CARSET* const set = PickRandomRow(m_Store, m_Store.tables.carSets,
                                              [&](const S_CARSET& each) {
                                                  return IsInRangeOf(unit, each.index) &&
                                                         !m_Garage.FindOwned(CAR, each.cle_index);
                                              });
    if (!set)
        return;
    // Must be asked before the set is added, while its parts can still count as new.
    const bool isSpoilerNew = !m_Garage.FindOwned(SPOILER, set->csp_index);
    const bool isTireNew = !m_Garage.FindOwned(TIRE, set->cti_index);
    const Data2ShopCarSet parts = m_Garage.AddCar(*set);
    rewards.push_back({.car_set = parts.car});
    if (isSpoilerNew)
        rewards.push_back({.spoiler = parts.spoiler});
    if (isTireNew)
        rewards.push_back({.tire = parts.tire});
}

void Chests::GrantRandomCharacter(const S_CHEST_UNIT& unit, Rewards& rewards)
{
    const auto isNew = [&](const S_CHARACTER& each)
    { return IsInRangeOf(unit, each.index) && !m_Garage.FindOwned(CHARACTER, each.index); };
    if (const S_CHARACTER* const driver = PickRandomRow(m_Store, m_Store.tables.characters, isNew))
        rewards.push_back({.character = m_Garage.Add(CHARACTER, driver->index).AsCharacter()});
}

void Chests::GrantRandomChip(const S_CHEST_UNIT& unit, Rewards& rewards)
{
    // Unlike cars and characters, a chip may be granted again, so there is no test for owned ones.
    const auto hasGrade = [&](const S_CHIP& each) { return IsInRangeOf(unit, each.grade); };
    if (const S_CHIP* const chip = PickRandomRow(m_Store, m_Store.tables.chips, hasGrade))
        rewards.push_back({.chip = m_Garage.Add(CHIP, chip->index).AsChip()});
}
}    // namespace server
