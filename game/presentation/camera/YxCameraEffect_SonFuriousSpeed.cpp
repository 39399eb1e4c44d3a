/*
 * Watches the local player's rank during the race and, when it changes, swaps the SonCloud
 * acceleration and the streaks shown. Init must come first, because Frame does nothing without the
 * car it looks up.
 */
#include "game/presentation/camera/YxCameraEffect_SonFuriousSpeed.h"

#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/scene/Effects.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxCameraEffect_SonFuriousSpeed, m_ObjEffect)

void YxCameraEffect_SonFuriousSpeed::Init(float accelPerRank)
{
    m_Local = YxGameGlobals::GetVehicleLOCAL();
    m_Accel = engine::Clamp(accelPerRank, 0.0f, 10.0f);
    PSObjectActive(m_ObjEffect, false);
}

void YxCameraEffect_SonFuriousSpeed::Frame(float seconds)
{
    constexpr int LastRank = 6;
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!m_Local || !master || !master->IsGameState(GameState::ON_GAME))
        return;
    const int rank = std::min(m_Local->m_Progress->m_RankCurrent, LastRank);
    // CurRank starts at 0, so a first rank of 1 to 6 counts as a change.
    if (std::exchange(CurRank, rank) == rank)
        return;

    m_Local->m_Boosts.RemoveDicAccel(eAddSpeedID::SonCloud);
    PSObjectActive(m_ObjEffect, false);
    if (rank == 1)
        return;
    // With 0.5 per rank, rank 4 adds 2 and shows index 3. Ranks beyond 6 count as 6.
    m_Local->m_Boosts.AddDicAccel(eAddSpeedID::SonCloud, m_Accel * float(rank));
    if (const size_t index = size_t(std::max(rank - 1, 0));
        index < m_ObjEffect.size() && m_ObjEffect[index])
        m_ObjEffect[index]->SetActive(true);
}
}    // namespace game
