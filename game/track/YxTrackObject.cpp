#include "game/track/YxTrackObject.h"

#include "engine/object/World.h"
#include "game/context/YxGameGlobals.h"
#include "game/track/YxWayPointManager.h"

namespace game
{
DESCRIBE(YxTrackObject, m_UseBouncyMaterial, m_Dir, m_OffsetVehicleWidth, m_CheckPlayerTypeList,
         m_IsItem, m_bStaticArea, m_bCheckUntilFar, m_fRadius, m_bDynamicSize)

void YxTrackObject::OnStart()
{
    const YxWayPointManager* const lines = YxGameGlobals::m_ScriptWPM.Get();
    HbTrackObjectPool* const pool = lines ? lines->m_TrackObjPool.Get()
                                          : engine::World::Get().FindComponent<HbTrackObjectPool>();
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
