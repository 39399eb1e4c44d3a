// One player of a race, before there is a car: who drives what, from which place on the grid.
#pragma once

#include "game/race/context/GameMode.h"

#include <string>
#include <vector>

namespace game
{
struct YxRoomPlayer
{
    static constexpr int m_ConstRoomPlayerMAX = 6;

    bool IsLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsAI() const { return m_PlayerType == DqPlayerType::AI || m_AITableID > 0; }

    int m_Slot = 0;    // 0 to 5
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    std::vector<int> m_ArrayVehicleParts;    // ids: body, spoiler, wheels, 0, paint
    int m_CharacterTopID = 0;
    std::string m_Nickname;
    int m_AITableID = 0;    // the computer driver's row in the item database; 0 for people
    DqTeamColor m_Team = DqTeamColor::NONE;
};
}    // namespace game
