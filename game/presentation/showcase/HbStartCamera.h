// Films the grid with a clip that suits the number of cars on it.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbStartCamera : public engine::Component
{
    COMPONENT(HbStartCamera, engine::Component)

public:
    float Play();    // the seconds that it takes; 0 if there is no clip for this race

private:
    // For one car, two cars and so on.
    std::vector<std::string> m_ArrayAniamtionName{"StartReady_Camera 02", "StartReady_Camera 02",
                                                  "StartReady_Camera 03", "StartReady_Camera 04"};
};
}    // namespace game
