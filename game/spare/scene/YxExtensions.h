// Most of these functions set one or two axes of an object's position or scale, and return the
// complete new vector.
#pragma once

#include "engine/object/Placement.h"

namespace game
{
// These six write Position. An argument of 0 moves the object to 0 on that axis; it doesn't mean
// "unchanged".
glm::vec3 SetPosX(engine::Placement& object, float x);
glm::vec3 SetPosY(engine::Placement& object, float y);
glm::vec3 SetPosZ(engine::Placement& object, float z);
glm::vec3 SetPosXY(engine::Placement& object, float x, float y);
glm::vec3 SetPosXZ(engine::Placement& object, float x, float z);
glm::vec3 SetPosYZ(engine::Placement& object, float y, float z);

// The same six for LocalPosition. The returned vector is local as well, so don't mix it with
// results of the SetPos functions.
glm::vec3 SetLocalPosX(engine::Placement& object, float x);
glm::vec3 SetLocalPosY(engine::Placement& object, float y);
glm::vec3 SetLocalPosZ(engine::Placement& object, float z);
glm::vec3 SetLocalPosXY(engine::Placement& object, float x, float y);
glm::vec3 SetLocalPosXZ(engine::Placement& object, float x, float z);
glm::vec3 SetLocalPosYZ(engine::Placement& object, float y, float z);

// These write the local scale. To scale an object evenly, all three axes must change, which takes
// more than one of these calls.
glm::vec3 SetScaleX(engine::Placement& object, float x);
glm::vec3 SetScaleY(engine::Placement& object, float y);
glm::vec3 SetScaleZ(engine::Placement& object, float z);
glm::vec3 SetScaleXY(engine::Placement& object, float x, float y);
glm::vec3 SetScaleXZ(engine::Placement& object, float x, float z);
glm::vec3 SetScaleYZ(engine::Placement& object, float y, float z);

// Sets all three axes of both values and returns nothing. The angles are in degrees.
void SetLocalPositionAndRotation(engine::Placement& object, const glm::vec3& position,
                                 const glm::vec3& eulerDegrees);
}    // namespace game
