// Compiles shaders and finds their uniforms.
#pragma once

#include "engine/render/Material.h"

#include <GLES3/gl3.h>

namespace engine
{
// `head` is placed before the text of both shaders.
GLuint LinkProgram(const std::string& head, const char* vertex, const char* fragment);
void UseBlending(Blending blending);

struct GlProgram
{
    GLuint name = 0;
    uint32_t pass = 0;    // the last pass that set the program's scene uniforms

    GLint worldToClip = -1, eye = -1, toSun = -1, sunlight = -1, skyLight = -1, groundLight = -1;
    GLint haze = -1, hazeRange = -1, skyTop = -1, skyHorizon = -1;
    GLint toWorld = -1, normalToWorld = -1, bones = -1;
    GLint colour = -1, emission = -1, highlight = -1, textureScaleAndOffset = -1;
    GLint fresnelColour = -1, seconds = -1;
};

class GlPrograms
{
public:
    static constexpr int MaxBones = 64;

    GlPrograms() = default;
    ~GlPrograms();
    GlPrograms(const GlPrograms&) = delete;
    GlPrograms& operator=(const GlPrograms&) = delete;

    // Return programs that are compiled on first use.
    GlProgram& Find(const MaterialAppearance& appearance, bool isSkinned);
    GlProgram& Sky();

private:
    std::map<int, GlProgram> m_Programs;
};
}    // namespace engine
