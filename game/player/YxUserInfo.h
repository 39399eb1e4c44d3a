// The local player's account and league standings.
#pragma once

#include "game/core/YxSingleton.h"
#include "game/player/YxAccountInfo.h"
#include "game/player/YxUserLeagueInfo.h"

namespace game
{
class YxUserInfo : public YxSingleton<YxUserInfo>
{
public:
    YxAccountInfo& Account() { return m_Account; }
    YxUserLeagueInfo& League() { return m_League; }

private:
    YxAccountInfo m_Account;
    YxUserLeagueInfo m_League;
};
}    // namespace game
