// Request paths, relative to the web server's address.
#pragma once

namespace game::YxNetwork::WebPaths
{
// Usable without a session.
inline constexpr char GetFrontServer[] = "/api/temp/getFrontServer";
// The paths are char arrays, so joining two of them with + doesn't compile; one operand has to be
// a std::string.
inline constexpr char OIDTokenSend[] = "/yx_platform/auth/validation";
inline constexpr char Guestlogin[] = "/api/auth/guestID";
inline constexpr char WebLogin[] = "/api/auth/signin";

// From here to LeagueOpen, the requests rely on the session that signing in returned.
inline constexpr char authLogout[] = "/api/auth/logout";
// The only path of this group outside /api, so code that matches on that prefix misses it.
inline constexpr char ShareData[] = "/maintenance/command/data";
inline constexpr char ResourceData[] = "/api/resource/data";
inline constexpr char UpdateGoods[] = "/api/auth/goods";
inline constexpr char MyRoomInvnetorySet[] = "/api/inventory/set";
inline constexpr char ChipUpgrade[] = "/api/chip/upgrade";
inline constexpr char ShopBuyCarSet[] = "/api/shop/car_set";
inline constexpr char ShopBuyCharacter[] = "/api/shop/character";
inline constexpr char ChestOpen[] = "/api/chest/open";
inline constexpr char GameReward[] = "/api/resource/reward";
inline constexpr char UseCoupon[] = "/api/coupon/useC";
inline constexpr char SetTutorial[] = "/api/tutorial/set";
inline constexpr char TimeAttackRanking[] = "/api/recorder/time_attack/get";
inline constexpr char TimeAttackRankerNickName[] = "/api/auth/getUserSimpleInfo";
inline constexpr char AIPlayerList[] = "/api/botlist/get";
// Shares the rating branch with MyLeagueInfo, while LeagueRanking and LeagueOpen each have a
// branch of their own.
inline constexpr char BotRatingInfo[] = "/api/rating/set";
inline constexpr char MyLeagueInfo[] = "/api/rating/my";
inline constexpr char LeagueRanking[] = "/api/ranking/get";
inline constexpr char LeagueOpen[] = "/api/league/is_open";

// On the centre server, over HTTPS.
inline constexpr char WhiteListInfo[] = "/client";
}    // namespace game::YxNetwork::WebPaths
