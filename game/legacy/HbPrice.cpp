/*
 * Converts prices between cash and game money, and adds or subtracts them. Game money is the
 * common unit: InGameMoney turns a price into it with one of two exchange rates, and both type
 * changes and mixed sums start from that amount. The rates are read from the constants table on
 * first use and then cached.
 */
#include "game/legacy/HbPrice.h"

#include "game/data/YxCSVDataPool.h"
#include "game/legacy/UserItem.h"

namespace game
{
namespace
{
constexpr int32_t DefaultExchangeRatio = 800;

int32_t CachedRatio(int32_t& cached, std::string_view name)
{
    // 0 means not read yet, so a rate of 0 in the table is read again on each call and returned as
    // 0.
    if (int64_t value = 0; cached == 0)
        cached = YxCSVDataPool::Init().IfConstValueInfo.TryGetValue(name, value)
                     ? int32_t(value)
                     : DefaultExchangeRatio;
    return cached;
}

int32_t ExchangeRatioFor(bool isForWaitingTime)
{
    return isForWaitingTime ? HbPrice::GetExchangeRatioForTime() : HbPrice::GetExchangeRatio();
}
}    // namespace

int32_t HbPrice::GetExchangeRatio()
{
    return CachedRatio(m_nExchangeRatio, "ExchangeGameMoneyToCashStarRate");
}

int32_t HbPrice::GetExchangeRatioForTime()
{
    return CachedRatio(m_nExchangeRatioForTime, "ExchangeGameMoneyToCashStarRateForTime");
}

int64_t HbPrice::InGameMoney(bool isForWaitingTime) const
{
    // Multiplied in 64 bits, because 3,000,000 cash at a rate of 800 is 2,400,000,000, more than
    // an int32_t can hold.
    if (m_PriceType == LwGoodsType::CASH)
        return int64_t(m_nPrice) * ExchangeRatioFor(isForWaitingTime);
    return m_PriceType == LwGoodsType::GAMEMONEY ? m_nPrice : 0;
}

int32_t HbPrice::GetExchangeGameMoneyValue(bool bForTime) const
{
    return ClampToInt32(InGameMoney(bForTime));
}

void HbPrice::SetPrice(LwGoodsType type, int32_t price)
{
    if (type == LwGoodsType::CASH || type == LwGoodsType::GAMEMONEY)
        *this = {type, price};
}

void HbPrice::ChangePriceType(LwGoodsType type, bool bForTime)
{
    // Computed first, because the assignment below overwrites the price it is based on. The
    // division drops the remainder: at a rate of 800, 1000 game money becomes 1 cash.
    const int64_t money = InGameMoney(bForTime);
    const int32_t ratio = type == LwGoodsType::CASH ? ExchangeRatioFor(bForTime) : 1;
    *this = {type, ratio != 0 ? ClampToInt32(money / ratio) : 0};
}

HbPrice HbPrice::Combine(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs,
                         int64_t (*combine)(int64_t, int64_t))
{
    if (!lhs || !rhs)
        return lhs.value_or(rhs.value_or(HbPrice()));
    if (lhs->m_PriceType == LwGoodsType::CASH && rhs->m_PriceType == LwGoodsType::CASH)
        return {LwGoodsType::CASH, ClampToInt32(combine(lhs->m_nPrice, rhs->m_nPrice))};
    // At a rate of 800, 2 cash plus 500 game money gives 2100.
    return HbPrice(ClampToInt32(combine(lhs->InGameMoney(false), rhs->InGameMoney(false))));
}

HbPrice operator+(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs)
{
    return HbPrice::Combine(lhs, rhs, [](int64_t left, int64_t right) { return left + right; });
}

HbPrice operator-(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs)
{
    // Stops at 0: 300 minus 500 gives 0, not -200.
    return HbPrice::Combine(
        lhs, rhs, [](int64_t left, int64_t right) { return std::max<int64_t>(left - right, 0); });
}
}    // namespace game
