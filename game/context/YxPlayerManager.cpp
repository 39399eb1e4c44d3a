#include "game/context/YxPlayerManager.h"

#include "game/data/YxGlobals.h"

namespace game
{
DESCRIBE(YxPlayerManager)

void YxPlayerManager::OnCreate()
{
    YxGlobals::PlayerM = this;
}

YxRoomData& YxPlayerManager::CreateGameRoom(eGameMode mode)
{
    m_GameRoomData.Reset();
    m_GameRoomData.SetGameMode(mode);
    return m_GameRoomData;
}
}    // namespace game
