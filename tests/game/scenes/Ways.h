// Paths from the lobby to other screens, for SignedIn::Steps.
#pragma once

#include <initializer_list>
#include <string>

// Returns steps that tap these widgets, each given as "widget" or "widget:text".
inline std::string Taps(std::initializer_list<std::string> widgets)
{
    // "Goods:Wedge" becomes { "tap": "Goods", "text": "Wedge" }, and "Equip" becomes { "tap":
    // "Equip", "nth": 1 }, each followed by a wait. Every step ends in a comma, so paths can be
    // joined with +, and the caller must add a last step without one, such as { "wait": 0 }.
    std::string steps;
    for (const std::string& widget : widgets)
    {
        const size_t colon = widget.find(':');
        steps += R"({ "tap": ")" + widget.substr(0, colon) +
                 (colon == widget.npos ? R"(", "nth": 1)"
                                       : R"(", "text": ")" + widget.substr(colon + 1) + '"') +
                 R"( }, { "wait": 0.7 },)";
    }
    return steps;
}

inline const std::string ToOfferOfWedge = Taps({"LobbyMenuUI/Shop", "Goods:Wedge", "BuyForGold"});
inline const std::string ToOfferOfPanda =
    Taps({"LobbyMenuUI/Shop", "DriversTab", "Goods:Panda", "BuyForGold"});
// Only works right after a path that ends with BuyForGold, since it begins in the purchase popup.
inline const std::string PaymentSteps =
    Taps({"ShopPurchasePopupUI/Ok", "BasicPopupUI/Ok", "TaskBarUI/Back"});
inline const std::string CouponSteps =
    Taps({"LobbyMenuUI/Coupon", "Serial"}) + R"({ "type": "WELCOME2KARTS" },)";
inline const std::string ToChest =
    Taps({"LobbyMenuUI/Chests", "Waiting", "ChestOpenConfirmPopupUI/Ok"});
inline const std::string ToUpgrade = Taps({"LobbyMenuUI/Garage", "Chips", "Tuning", "AutoSelect"});
inline const std::string ToModes = Taps({"LobbyMenuUI/Play"});
// Longer paths are built from shorter ones while the program starts, so each must be defined below
// those it uses.
inline const std::string ToLeague = ToModes + Taps({"SpeedMode"});
inline const std::string ToRoom = ToLeague + Taps({"LeaguePlay"});
inline const std::string ToRace = ToRoom + Taps({"GameRoomMenuUI/Ready"});
inline const std::string ToTimeAttack = ToModes + Taps({"TimeAttackMode"});
inline const std::string ToTimeAttackRace = ToTimeAttack + Taps({"TimeAttackModeMenuUI/Play"});
