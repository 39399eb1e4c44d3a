// A target pose for the showroom's models, stand or cameras, and how they move there. Stored in an
// engine::Configuration.
#pragma once

#include "engine/reflect/Describe.h"
#include "engine/tween/Ease.h"

namespace game
{
struct TransformConfigInfo
{
    RECORD(TransformConfigInfo)
    glm::vec3 _position{0};
    glm::vec3 _rotation{0};    // degrees
    float _fov = 0;
    float _duration = 0;    // seconds
    engine::Ease _tweenEase = engine::Ease::Linear;
    float _delay = 0;

    // Copies the pose from a TransformInfo or a CameraTransformInfo.
    template <class TransformInfo> void CopyData(const TransformInfo& info)
    {
        _position = info.Position;
        _rotation = info.Rotation;
        if constexpr (requires { info.Fov; })
            _fov = info.Fov;
        else
            _fov = 0;
    }
};
}    // namespace game
