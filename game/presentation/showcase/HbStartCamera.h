// Films the starting grid with a clip chosen by the number of cars.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbStartCamera : public engine::Component
{
    COMPONENT(HbStartCamera, engine::Component)

public:
    // Returns the clip's length in seconds, or 0 if there is no clip for this number of cars.
    float Play();

private:
    // The camera's clips for races with one car, two cars and so on.
    std::vector<std::string> m_ArrayAniamtionName{"StartReady_Camera 02", "StartReady_Camera 02",
                                                  "StartReady_Camera 03", "StartReady_Camera 04"};
};
}    // namespace game
