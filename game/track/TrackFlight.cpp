/*
 * Flies its object along the lap: it takes from the track the point reached and one further ahead,
 * places the object above the first and faces the second.
 */
#include "game/track/TrackFlight.h"

#include "game/context/YxGameGlobals.h"
#include "game/track/YxTrackSystem.h"

namespace game
{
DESCRIBE(TrackFlight, m_Start, m_Speed, m_Height, m_LookAheadMetres)

void TrackFlight::LateFrame(float seconds)
{
    const YxTrackSystem* const track = YxGameGlobals::m_ScriptTrackM.Get();
    if (!track)
        return;
    m_MetresFlown += m_Speed * seconds;
    const RoadPoint here = track->PointInLap(m_Start + m_MetresFlown);
    const RoadPoint ahead = track->PointInLap(m_Start + m_MetresFlown + m_LookAheadMetres);
    // At 60 frames a second this closes about 7% of the gap each frame, which softens sudden
    // changes of the normal.
    m_Up = engine::Normalise(engine::Lerp(m_Up, here.normal, 4 * seconds));
    Object().SetPosition(here.position + m_Up * m_Height);
    Object().LookAt(ahead.position + engine::Up * (m_Height * 0.7f), m_Up);
}
}    // namespace game
