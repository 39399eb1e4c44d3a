/*
 * Builds players and switches who controls them. The short Create and CreateAIPlayerFromServer
 * both end in the long Create, so the nickname rule applies to them too. ChangeAIPlayer and
 * ChangePlayer alter an existing player in place and keep the slot, nickname and kart.
 */
#include "game/context/YxRoomPlayer.h"

#include "game/protocol/web/RankingRecords.h"

namespace game
{
void YxRoomPlayer::ServerData::Reset()
{
    m_UdpIP.clear();
    m_UID = 0;
}

YxRoomPlayer YxRoomPlayer::Create(int slot, std::string nickname, std::vector<int> vehicleParts,
                                  int character, DqPlayerType type, bool isHost, DqTeamColor team,
                                  int driver, std::optional<ServerData> serverData, int rating)
{
    // Must come before the return below, which moves serverData away.
    if (nickname.empty())
        nickname = "Player_" + (serverData ? std::to_string(serverData->m_UID) : "");
    // Fields not named here keep their defaults from the header, so a new player isn't ready.
    return {.m_Slot = slot,
            .m_IsHost = isHost,
            .m_Nickname = std::move(nickname),
            .m_PlayerType = type,
            .m_ArrayVehicleParts = std::move(vehicleParts),
            .m_CharacterTopID = character,
            .m_AITableID = driver,
            .m_Team = team,
            .m_Rating = rating,
            .m_ServerData = std::move(serverData)};
}

YxRoomPlayer YxRoomPlayer::Create(int slot, DqPlayerType type, std::vector<int> vehicleParts,
                                  int character, std::string nickname, int driver, DqTeamColor team)
{
    return Create(slot, std::move(nickname), std::move(vehicleParts), character, type, false, team,
                  driver, std::nullopt, -1);
}

YxRoomPlayer YxRoomPlayer::CreateAIPlayerFromServer(const YxNetwork::AIPlayerInfo& bot,
                                                    eGameMode mode, int slot)
{
    // Even slots are red and odd ones blue, but the team is only used in ITEMTEAM. Slot 3 becomes
    // BLUE there, with server slot 4.
    const DqTeamColor team = slot % 2 == 0 ? DqTeamColor::RED : DqTeamColor::BLUE;
    return Create(slot, bot.nick_name, {bot.cca_index, bot.csp_index, bot.ctr_index, 0, 0},
                  bot.cch_index, DqPlayerType::AI, false,
                  mode == eGameMode::ITEMTEAM ? team : DqTeamColor::NONE, -1,
                  ServerData{.m_ServerSlot = slot + 1}, bot.rating);
}

void YxRoomPlayer::ChangeAIPlayer(int driver)
{
    m_PlayerType = DqPlayerType::AI;
    m_AITableID = driver;
    // Only the user id and IP address are cleared. ServerSlot() still returns the old number.
    if (m_ServerData)
        m_ServerData->Reset();
}

void YxRoomPlayer::ChangePlayer()
{
    m_PlayerType = DqPlayerType::REMOTE;
    // IsAI() is also true for a positive row, so changing the type alone wouldn't be enough.
    m_AITableID = 0;
}

void YxRoomPlayer::SetUDPPort(int32_t port)
{
    if (m_ServerData)
        m_ServerData->m_UdpPort = port;
}

std::string YxRoomPlayer::ToString() const
{
    return "Slot: " + std::to_string(m_Slot) + " IsHost: " + (m_IsHost ? "True" : "False") +
           " Nickname: " + m_Nickname;
}
}    // namespace game
