// The shaders, and where their values go.
#pragma once

#include "engine/render/Material.h"

#include <GLES3/gl3.h>

namespace engine
{
// `head` stands before both shaders' texts.
GLuint LinkProgram(const std::string& head, const char* vertex, const char* fragment);
void UseBlending(Blending blending);

struct GlProgram
{
    GLuint name = 0;
    uint32_t pass = 0;    // whose values for the whole scene it holds

    GLint worldToClip = -1, eye = -1, toSun = -1, sunlight = -1, skyLight = -1, groundLight = -1;
    GLint haze = -1, hazeRange = -1, skyTop = -1, skyHorizon = -1;
    GLint toWorld = -1, normalToWorld = -1, bones = -1;
    GLint colour = -1, emission = -1, highlight = -1, textureScaleAndOffset = -1;
    GLint secondColour = -1, seconds = -1;
};

class GlPrograms
{
public:
    static constexpr int MostBones = 64;

    GlPrograms() = default;
    ~GlPrograms();
    GlPrograms(const GlPrograms&) = delete;
    GlPrograms& operator=(const GlPrograms&) = delete;

    // Built when first asked for.
    GlProgram& Find(const MaterialLook& look, bool isSkinned);
    GlProgram& Sky();

private:
    std::map<int, GlProgram> m_Programs;
};
}    // namespace engine
