// Annotations that scenes can attach to their objects. Races don't use them.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
// The segment that the object belongs to.
class HbSegInfo : public engine::Component
{
    COMPONENT(HbSegInfo, engine::Component)

public:
    int m_SegNum = 0;
};

class HbTagInfo : public engine::Component
{
    COMPONENT(HbTagInfo, engine::Component)

public:
    std::vector<std::string> m_TagList;
};

class HbTrackObjectOpaque : public engine::Component
{
    COMPONENT(HbTrackObjectOpaque, engine::Component)
};

class HbTrackObjectTransparent : public engine::Component
{
    COMPONENT(HbTrackObjectTransparent, engine::Component)
};
}    // namespace game
