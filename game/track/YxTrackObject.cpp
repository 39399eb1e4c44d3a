/*
 * Registers an obstacle with the current object pool at its start, and tells which player types it
 * applies to.
 */
#include "game/track/YxTrackObject.h"

#include "game/track/HbTrackObjectPool.h"

namespace game
{
DESCRIBE(YxTrackObject, m_UseBouncyMaterial, m_Dir, m_OffsetVehicleWidth, m_CheckPlayerTypeList,
         m_IsItem, m_bStaticArea, m_bCheckUntilFar, m_fRadius, m_bDynamicSize)

void YxTrackObject::OnStart()
{
    HbTrackObjectPool* const pool = HbTrackObjectPool::Current();
    // The collider is looked up before the pool is checked, so GetCollider works without a pool.
    // It can still be null.
    m_Collider = Object().GetInSubtree<engine::Collider>();
    if (!pool)
        return;
    pool->AddTrackObject(*this);
    if (m_Collider && m_UseBouncyMaterial)
        m_Collider->material = pool->m_MaterialBouncy;
}

bool YxTrackObject::IsCheckPlayerType(DqPlayerType type) const
{
    return std::ranges::find(m_CheckPlayerTypeList, type) != m_CheckPlayerTypeList.end();
}
}    // namespace game
