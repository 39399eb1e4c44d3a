// GLM with this project's settings. The world is left-handed (x right, y up, z forward), so don't
// use GLM's look-at and projection functions: see LookRotation and engine/render/View.h.
#pragma once

#define GLM_FORCE_XYZW_ONLY
#define GLM_FORCE_RADIANS

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
