// GLM as the whole game uses it. The world is left-handed (x right, y up, z forward); vector,
// matrix and quaternion formulas hold unchanged, but never use GLM's look-at and projection
// functions: engine/render has ours.
#pragma once

#define GLM_FORCE_XYZW_ONLY
#define GLM_FORCE_RADIANS

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
