/*
 * Gives the rules names for the web protocol's error codes and a short way to throw them. A rule
 * calls Require before a step that depends on the condition; if it is false, the exception carries
 * the code out of the rule and the later steps don't run.
 */
#pragma once

#include "game/protocol/web/WebNumbers.h"

namespace server
{
// Thrown when a request can't be granted. Its transaction is rolled back.
struct Refusal
{
    using Code = game::YxNetwork::ERROR_CODE;

    static constexpr Code ServerFailed = Code::Common_0;
    static constexpr Code Malformed = Code::Common_1;
    static constexpr Code NotOwned = Code::Common_2;
    static constexpr Code ItemDoesNotFit = Code::Common_3;
    static constexpr Code NotSignedIn = Code::Auth_1;
    static constexpr Code NoSuchOffer = Code::Shop_1;
    static constexpr Code AlreadyOwned = Code::Shop_2;
    static constexpr Code TooPoorToBuy = Code::Shop_4;
    static constexpr Code TooPoorToUpgrade = Code::Goods_1;
    static constexpr Code NoSuchCoupon = Code::Coupon_1;
    static constexpr Code CouponUsed = Code::Coupon_2;
    static constexpr Code NothingToPay = Code::Reward_1;
    static constexpr Code NotInRace = Code::Reward_2;
    static constexpr Code NoSuchChest = Code::Chest_1;
    static constexpr Code WrongPrice = Code::Chest_2;
    static constexpr Code TooPoorToOpen = Code::Chest_3;

    Code code;
};

// The condition is evaluated before the call, so a test for null must stand in the same
// expression, before the pointer is used.
inline void Require(bool condition, Refusal::Code otherwise)
{
    if (!condition)
        throw Refusal{otherwise};
}
}    // namespace server
