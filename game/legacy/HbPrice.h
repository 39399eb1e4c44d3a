// A price in the older shop. Game money (silver) and cash (gold) can be converted; other currencies
// can only be stored.
#pragma once

#include "game/data/HbItemUtil.h"

namespace game
{
class HbPrice
{
public:
    HbPrice() = default;
    explicit HbPrice(int32_t silverValue) : m_nPrice(silverValue) {}
    HbPrice(LwGoodsType type, int32_t value) : m_nPrice(value), m_PriceType(type) {}

    // Game money per unit of cash. Each ratio is cached after the first call, unless it is 0.
    static int32_t GetExchangeRatio();
    static int32_t GetExchangeRatioForTime();    // for paying to skip waiting times

    int32_t Value() const { return m_nPrice; }
    LwGoodsType GetPriceType() const { return m_PriceType; }
    // 0 if the currency can't be converted.
    int32_t GetExchangeGameMoneyValue(bool bForTime) const;

    // Does nothing if the currency can't be converted.
    void SetPrice(LwGoodsType type, int32_t price);
    void SetPrice(int32_t price) { SetPrice(m_PriceType, price); }
    void SetSilver(int32_t silver) { SetPrice(LwGoodsType::GAMEMONEY, silver); }
    void SetGold(int32_t gold) { SetPrice(LwGoodsType::CASH, gold); }
    void Clear() { SetSilver(0); }
    // Converts the price to another currency. Cash amounts are rounded towards 0. For any currency
    // other than cash, the new amount is the price in game money.
    void ChangePriceType(LwGoodsType type, bool bForTime);

    // The result is in game money, unless both prices are cash. A difference is never negative. If
    // one price is missing, returns the other.
    friend HbPrice operator+(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs);
    friend HbPrice operator-(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs);

private:
    static HbPrice Combine(const std::optional<HbPrice>& lhs, const std::optional<HbPrice>& rhs,
                           int64_t (*combine)(int64_t, int64_t));
    int64_t InGameMoney(bool isForWaitingTime) const;

    static inline int32_t m_nExchangeRatio = 0;
    static inline int32_t m_nExchangeRatioForTime = 0;
    int32_t m_nPrice = 0;
    LwGoodsType m_PriceType = LwGoodsType::GAMEMONEY;
};
}    // namespace game
