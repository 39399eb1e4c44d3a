// One player of a room or of a race without one: who drives what, from which place on the grid.
#pragma once

#include "game/context/GameMode.h"

#include <string>
#include <vector>

namespace game
{
struct YxRoomPlayer
{
    bool IsLocal() const { return m_PlayerType == DqPlayerType::LOCAL; }
    bool IsAI() const { return m_PlayerType == DqPlayerType::AI || m_AITableID > 0; }
    bool IsRemote() const
    {
        return m_PlayerType == DqPlayerType::REMOTE || (!IsLocal() && !IsAI());
    }
    void ChangeAIPlayer(int driver);    // a computer driver, by its row of the item database
    void ChangePlayer();                // a player elsewhere
    std::string ToString() const;

    int m_Slot = 0;    // 0 to 5
    bool m_IsHost = false;
    std::string m_Nickname;
    DqPlayerType m_PlayerType = DqPlayerType::LOCAL;
    std::vector<int> m_ArrayVehicleParts;    // ids: body, spoiler, wheels, 0, paint
    int m_CharacterTopID = 1;
    int m_AITableID = 0;    // the computer driver's row in the item database; 0 for people
    DqTeamColor m_Team = DqTeamColor::NONE;
    bool m_IsReadyInRoom = false;
    int m_Rating = 0;    // of the league
};
}    // namespace game
