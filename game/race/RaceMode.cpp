#include "game/race/RaceMode.h"

namespace game
{
namespace
{
using Ready = RaceMode::Ready;
using Ceremony = RaceMode::Ceremony;

// clang-format off
//                           name       rivals rests  boosts camera ready      ceremony               result centre
constexpr RaceMode Item      {"ITEM",       true,  true,  false, Ready::Never,     Ceremony::RetireCount, true,  false};
constexpr RaceMode ItemTeam  {"ITEMTEAM",   true,  false, false, Ready::AtOnce,    Ceremony::RetireCount, true,  false};
constexpr RaceMode Speed     {"SPEED",      true,  true,  false, Ready::AfterFilm, Ceremony::RetireCount, true,  false};
constexpr RaceMode StandAlone{"STANDALONE", true,  true,  true,  Ready::Never,     Ceremony::FourSeconds, true,  true};
constexpr RaceMode TimeAttack{"TIMEATTACK", false, false, false, Ready::AfterFilm, Ceremony::FourSeconds, false, false};
// clang-format on
}    // namespace

const RaceMode& RaceModeOf(eGameMode mode)
{
    switch (mode)
    {
    case eGameMode::SPEED:
    case eGameMode::LEAGUE_SPEED:
    case eGameMode::GRANDPRIX_SPEED:
    case eGameMode::DAILYTRACK_SPEED:
        return Speed;
    case eGameMode::ITEMTEAM:
        return ItemTeam;
    case eGameMode::STANDALONE:
    case eGameMode::PRACTICE:
        return StandAlone;
    case eGameMode::TIMEATTACK:
        return TimeAttack;
    default:
        return Item;
    }
}
}    // namespace game
