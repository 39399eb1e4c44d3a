/*
 * Asks the GL driver for its names, version and limits, and stores them where the rest of the
 * engine can read them without GL calls. The queries need a current context.
 */
#include "engine/render/gl/GlReport.h"

#include "engine/base/Device.h"
#include "engine/base/DeviceDetails.h"
#include "engine/render/Quality.h"

#include <GLES3/gl3.h>

#include <string_view>

namespace engine
{
namespace
{
std::string DeviceText(GLenum parameter)
{
    // glGetString returns null on an error, from which a std::string must not be constructed.
    const auto* text = reinterpret_cast<const char*>(glGetString(parameter));
    return text ? text : "unknown";
}

// Shader level 35 means OpenGL ES 3.0, and 45 means 3.1 or later, which has compute shaders.
int ShaderLevel()
{
    GLint major = 0, minor = 0;
    glGetIntegerv(GL_MAJOR_VERSION, &major);
    glGetIntegerv(GL_MINOR_VERSION, &minor);
    return major < 3 ? 25 : major == 3 && minor == 0 ? 35 : 45;
}

int Limit(GLenum parameter)
{
    // Stays 0 if the driver doesn't know the parameter, since a failed query writes nothing.
    GLint limit = 0;
    glGetIntegerv(parameter, &limit);
    return limit;
}

// Compares only the end of each name, so that the prefix doesn't matter:
// GL_EXT_texture_cube_map_array and GL_OES_texture_cube_map_array both match.
bool HasExtension(std::string_view ending)
{
    for (int i = 0; i < Limit(GL_NUM_EXTENSIONS); ++i)
        if (const auto* name =
                reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, GLuint(i)));
            name && std::string_view(name).ends_with(ending))
            return true;
    return false;
}

GraphicsLimits ReadLimits()
{
    return {Limit(GL_MAX_TEXTURE_SIZE), Limit(GL_MAX_CUBE_MAP_TEXTURE_SIZE),
            Limit(GL_MAX_DRAW_BUFFERS), HasExtension("_texture_cube_map_array")};
}
}    // namespace

std::string ReportGraphics()
{
    Device& device = ThisDevice();
    device.graphicsName = DeviceText(GL_RENDERER);
    device.graphicsVendor = DeviceText(GL_VENDOR);
    device.graphicsVersion = DeviceText(GL_VERSION);
    device.graphicsLevel = ShaderLevel();
    ThisGraphics() = ReadLimits();
    return device.graphicsName;
}

bool IsSoftwareDevice()
{
    // Reads the name from the driver, so ReportGraphics needn't have run.
    return Quality::IsSoftwareRenderer(DeviceText(GL_RENDERER));
}
}    // namespace engine
