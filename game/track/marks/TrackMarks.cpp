/*
 * Describes the annotation components; only two of them have described fields.
 */
#include "game/track/marks/TrackMarks.h"

namespace game
{
DESCRIBE(HbSegInfo, m_SegNum)
DESCRIBE(HbTagInfo, m_TagList)
DESCRIBE(HbTrackObjectOpaque)
DESCRIBE(HbTrackObjectTransparent)
}    // namespace game
