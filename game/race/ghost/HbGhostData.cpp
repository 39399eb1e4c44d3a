/*
 * Gives the motion part of a sample as SyncData, leaving out animation and boost, and adds samples
 * to a run only while it is open.
 */
#include "game/race/ghost/HbGhostData.h"

#include "game/core/logs/YxLog.h"

namespace game
{
SyncData HbGhostDataUnit::getSyncData() const
{
    return {.m_Time = m_Time,
            .m_Position = m_Position,
            .m_Rotation = m_Rotation,
            .m_Velocity = m_Velocity,
            .m_AngularVel = m_AngularVel};
}

void HbGhostData::pushData(const HbGhostDataUnit& sample)
{
    if (isReady())
        m_DataList.push_back(sample);
    else
        YxLog::Nor("HbGhostData::pushData() => It has not init");
}
}    // namespace game
