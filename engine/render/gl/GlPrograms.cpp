/*
 * Holds the text of the shaders and turns it into linked programs with known uniform locations.
 * Find uses one pair of shaders for every appearance: it reduces the appearance to a few features,
 * packs these into a key, and on the first use of a key passes them as #define lines to Build.
 * Build compiles and links through LinkProgram, and the result stays in the map until the object
 * is destroyed. The sky has its own pair of shaders but shares the map. A GL context must be
 * current throughout.
 */
#include "engine/render/gl/GlPrograms.h"

#include "engine/base/Log.h"
#include "engine/render/gl/GlReport.h"

namespace engine
{
namespace
{
// Transforms each vertex and calculates its light. Glossy surfaces are lit per pixel instead. The
// sum of all light is raised to 1/2.2, because it is multiplied with sRGB colours.
const char* const VertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 vertexColour;
uniform mat4 worldToClip;
uniform mat4 toWorld;
uniform mat3 normalToWorld;
uniform vec3 eye;
uniform vec4 colour;
uniform vec4 textureScaleAndOffset;
uniform vec3 hazeRange;    // start, 1 / length, maximum
out vec2 textureCoordinate;
out vec4 tint;
out float hazeFraction;
#ifdef SKINNED
layout(location = 4) in uvec4 boneIndices;
layout(location = 5) in vec4 boneWeights;
uniform vec4 bones[BONES * 3];    // three matrix rows per bone
#endif
#ifdef LIT
uniform mediump vec3 toSun, sunlight, skyLight, groundLight;
#endif
#ifdef GLOSS
out vec3 worldNormal;
out vec3 fromEye;
#endif
#ifdef WATER
uniform float seconds;
out vec4 rippleCoordinates;    // texture coordinates of two crossing layers
out vec3 fromEye;
#endif

void main()
{
#ifdef SKINNED
    vec4 rows[3] = vec4[3](vec4(0.0), vec4(0.0), vec4(0.0));
    for (int i = 0; i < 4; ++i)
        for (int row = 0; row < 3; ++row)
            rows[row] += boneWeights[i] * bones[int(boneIndices[i]) * 3 + row];
    vec4 local = vec4(position, 1.0);
    vec3 world = vec3(dot(rows[0], local), dot(rows[1], local), dot(rows[2], local));
    vec3 up = vec3(dot(rows[0].xyz, normal), dot(rows[1].xyz, normal), dot(rows[2].xyz, normal));
#else
    vec3 world = (toWorld * vec4(position, 1.0)).xyz;
    vec3 up = normalToWorld * normal;
#endif
    gl_Position = worldToClip * vec4(world, 1.0);
    textureCoordinate = uv * textureScaleAndOffset.xy + textureScaleAndOffset.zw;
    tint = vertexColour * colour;
    vec3 away = world - eye;
    hazeFraction = clamp((length(away) - hazeRange.x) * hazeRange.y, 0.0, 1.0) * hazeRange.z;
#ifdef LIT
    up = normalize(up);
    vec3 light = mix(groundLight, skyLight, up.y * 0.5 + 0.5) + sunlight * max(dot(up, toSun), 0.0);
    tint.rgb *= pow(light, vec3(1.0 / 2.2));
#endif
#ifdef GLOSS
    worldNormal = up;
    fromEye = away;
#endif
#ifdef WATER
    vec2 place = world.xz * textureScaleAndOffset.xy;
    rippleCoordinates = vec4(place, place.yx * 0.63) + fract(seconds * vec4(0.031, 0.017, -0.022, 0.013));
    fromEye = away;
#endif
}
)";

// Finds the surface colour, then adds gloss, emission and haze, in that order. Haze must leave the
// screen unchanged where it is complete for blended surfaces, so ADDITIVE fades to black and
// MULTIPLY to white: a channel of 0.2 with alpha 0.5 and haze 0.5 moves a quarter of the way from
// white and becomes 0.8. The second water layer is sampled with swapped coordinates, so `.rbg`
// swaps its slopes back. In the sphere map lookup, 2.01 instead of 2 keeps the root above zero for
// a reflection straight down.
const char* const FragmentShader = R"(
precision mediump float;
uniform sampler2D picture;
uniform vec3 haze;
uniform vec3 emission;
in highp vec2 textureCoordinate;    // half floats are too coarse for a texture's pixels
in vec4 tint;
in float hazeFraction;
out vec4 result;
#ifdef GLOSS
uniform vec3 toSun, sunlight, skyLight, groundLight, skyTop, skyHorizon;
uniform vec4 highlight, fresnelColour;
in vec3 worldNormal;
in highp vec3 fromEye;
#endif
#ifdef MIRROR
uniform sampler2D surroundings;    // a sphere map with the point straight overhead in its centre
#endif
#ifdef WATER
uniform vec3 toSun, sunlight, skyTop, skyHorizon;
in highp vec4 rippleCoordinates;
in highp vec3 fromEye;

// The red channel contains the light on the ripples; green and blue contain their slopes.
vec3 Water()
{
    vec3 ripples = texture(picture, rippleCoordinates.xy).rgb;
#if WATER >= 2
    ripples = 0.5 * (ripples + texture(picture, rippleCoordinates.zw).rbg);
#endif
    vec3 water = tint.rgb * (0.88 + 0.3 * ripples.r) + 0.5 * max(ripples.r - 0.45, 0.0);
#if WATER >= 3
    vec3 up = vec3(ripples.g - 0.5, 1.0, ripples.b - 0.5);
    vec3 look = normalize(fromEye);
    float flatness = clamp(1.0 + dot(look, up), 0.0, 1.0);
    flatness *= flatness;
    water = mix(water, mix(skyTop, skyHorizon, flatness), 0.45 * flatness * flatness);
    water += sunlight * clamp((dot(reflect(look, normalize(up)), toSun) - 0.99) * 70.0, 0.0, 0.5);
#endif
    return water;
}
#endif

void main()
{
#ifdef WATER
    vec4 surface = vec4(Water(), tint.a);
#elif defined(PLAIN)
    vec4 surface = tint;
#else
    vec4 surface = texture(picture, textureCoordinate) * tint;
#endif
#ifdef GLOSS
    // Car paint reflects the sky, most strongly at flat angles, and has a highlight from the sun.
    vec3 up = normalize(worldNormal);
    vec3 look = normalize(fromEye);
    vec3 light = mix(groundLight, skyLight, up.y * 0.5 + 0.5) + sunlight * max(dot(up, toSun), 0.0);
    float flatness = 1.0 + min(dot(look, up), 0.0);
    surface.rgb = mix(surface.rgb, fresnelColour.rgb, fresnelColour.a * flatness * flatness * 0.6);
    vec3 mirrored = reflect(look, up);
#ifdef MIRROR
    surface.rgb *= texture(surroundings, 0.5 + 0.5 * mirrored.xz * inversesqrt(2.01 + 2.0 * mirrored.y)).rgb;
#else
    surface.rgb *= pow(light, vec3(1.0 / 2.2));
#endif
    vec3 seen = mirrored.y < 0.0 ? groundLight * 0.5 : mix(skyHorizon, skyTop, min(mirrored.y * 2.0, 1.0));
    surface.rgb = mix(surface.rgb, seen, (0.04 + 0.5 * flatness * flatness * flatness * flatness) * highlight.a);
    surface.rgb += highlight.rgb * sunlight * pow(max(dot(mirrored, toSun), 0.0), 60.0);
#endif
    surface.rgb = max(surface.rgb, emission);    // adding it would flatten the shading
#if defined(ADDITIVE)
    surface.rgb *= 1.0 - hazeFraction;
#elif defined(MULTIPLY)
    surface = vec4(mix(vec3(1.0), surface.rgb, surface.a * (1.0 - hazeFraction)), 1.0);
#else
    surface.rgb = mix(surface.rgb, haze, hazeFraction);
#endif
    result = surface;
}
)";

// Covers the screen with one triangle and no vertex data: the vertex numbers 0, 1 and 2 give the
// corners (-1, -1), (3, -1) and (-1, 3). Depth equals w, which is the far plane, so a depth test
// of GL_LESS would reject the sky on a buffer cleared to 1. The direction isn't normalized here,
// because interpolation would change its length again.
const char* const SkyVertex = R"(
uniform mat4 toWorld;    // from screen corners to view directions
out vec3 direction;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(corner, 1.0, 1.0);
    direction = (toWorld * vec4(corner, 1.0, 0.0)).xyz;
}
)";

const char* const SkyFragment = R"(
precision mediump float;
uniform vec3 skyTop, skyHorizon;
in highp vec3 direction;
out vec4 result;

void main()
{
    float height = clamp(direction.y * inversesqrt(dot(direction, direction)) * 2.2, 0.0, 1.0);
    result = vec4(mix(skyHorizon, skyTop, height), 1.0);
}
)";

// The software device has no half floats: it would convert each one to full precision and back.
const char* const FullPrecision = R"(
#define mediump highp
precision highp sampler2D;
)";

// Logs a failure but returns the shader anyway, so LinkProgram can attach and delete it like any
// other.
GLuint Compile(GLenum kind, const std::string& head, const char* body)
{
    // The order matters. GLSL wants the version first, the redefinition of mediump must precede
    // the precision statements in the body, and the features in `head` must be defined before the
    // body tests them.
    const std::string text = std::string("#version 300 es\nprecision highp float;\n") +
                             (IsSoftwareDevice() ? FullPrecision : "") + head + body;
    const char* const source = text.c_str();
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled)
    {
        char why[1000] = "";
        glGetShaderInfoLog(shader, sizeof why, nullptr, why);
        LogError(std::string("a shader can't be compiled, what it draws is missing or wrong: ") +
                 why);
    }
    return shader;
}

// Looks up every uniform for every variant. Those that a variant doesn't use get location -1,
// which glUniform calls silently ignore, so the code that sets them needn't know the variant.
GlProgram Build(const std::string& head, const char* vertex, const char* fragment)
{
    GlProgram program;
    program.name = LinkProgram(head, vertex, fragment);

    const auto find = [&](const char* name) { return glGetUniformLocation(program.name, name); };
    program.worldToClip = find("worldToClip");
    program.eye = find("eye");
    program.toSun = find("toSun");
    program.sunlight = find("sunlight");
    program.skyLight = find("skyLight");
    program.groundLight = find("groundLight");
    program.haze = find("haze");
    program.hazeRange = find("hazeRange");
    program.skyTop = find("skyTop");
    program.skyHorizon = find("skyHorizon");
    program.toWorld = find("toWorld");
    program.normalToWorld = find("normalToWorld");
    program.bones = find("bones");
    program.colour = find("colour");
    program.emission = find("emission");
    program.highlight = find("highlight");
    program.textureScaleAndOffset = find("textureScaleAndOffset");
    program.fresnelColour = find("fresnelColour");
    program.seconds = find("seconds");
    // glUniform writes to the current program, so this one has to be made current first, and it
    // stays so on return. The sphere map reads from texture unit 1, while `picture` keeps the
    // default, unit 0.
    glUseProgram(program.name);
    glUniform1i(find("surroundings"), 1);
    return program;
}
}    // namespace

GLuint LinkProgram(const std::string& head, const char* vertex, const char* fragment)
{
    const GLuint program = glCreateProgram();
    for (const GLuint shader :
         {Compile(GL_VERTEX_SHADER, head, vertex), Compile(GL_FRAGMENT_SHADER, head, fragment)})
    {
        glAttachShader(program, shader);
        // An attached shader is only marked for deletion and lives as long as the program needs
        // it, so nobody has to keep its name.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    return program;
}

// Alpha adds up coverage in the target's alpha: two layers of 0.5 over a transparent image give
// 0.5 and then 0.75. Their colours end up multiplied by alpha, which is the form that
// Premultiplied expects when such an image is drawn later. Additive and Multiply leave the
// target's alpha as it was.
void UseBlending(Blending blending)
{
    blending == Blending::Opaque ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    if (blending == Blending::Alpha)
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    else if (blending == Blending::Additive)
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
    else if (blending == Blending::Multiply)
        glBlendFuncSeparate(GL_DST_COLOR, GL_ZERO, GL_ZERO, GL_ONE);
    else if (blending == Blending::Premultiplied)
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

GlPrograms::~GlPrograms()
{
    for (const auto& [key, program] : m_Programs)
        glDeleteProgram(program.name);
}

// The reference remains valid when more programs are added, because a std::map doesn't move its
// elements.
GlProgram& GlPrograms::Find(const MaterialAppearance& appearance, bool isSkinned)
{
    // Only differences that matter to the shaders get their own program, because each program takes
    // a megabyte on the software device.
    const ShaderKind shader = appearance.shader;
    const bool isWater = shader == ShaderKind::Water;
    // The shaders see these names as macros. Each value must lie between 0 and 3 to fit its place
    // in the key. Water also counts as lit, and its detail selects one of three levels: 50 gives
    // 1, 250 gives 2, and 300 or more gives 3.
    const std::pair<const char*, int> features[] = {
        {"SKINNED", isSkinned},
        // Most models only have vertex colours and need no texture lookup.
        {"PLAIN", appearance.texture == Texture::White().get()},
        {"LIT", shader == ShaderKind::Lit || isWater},
        {"WATER", isWater ? Clamp(appearance.detail / 100, 1, 3) : 0},
        {"GLOSS", shader == ShaderKind::Gloss || shader == ShaderKind::Mirror},
        {"MIRROR", shader == ShaderKind::Mirror},
        {"ADDITIVE", appearance.blending == Blending::Additive},
        {"MULTIPLY", appearance.blending == Blending::Multiply}};
    // Each feature takes two bits, the first one the highest. A textured, unskinned Lit material
    // with alpha blending sets only LIT, which five more features then shift to 1024. Eight
    // features need 16 bits, so the key is never negative.
    int key = 0;
    for (const auto& [name, value] : features)
        key = key * 4 + value;
    const auto known = m_Programs.find(key);
    if (known != m_Programs.end())
        return known->second;

    std::string head = "#define BONES " + std::to_string(MaxBones) + "\n";
    // Features that are 0 must stay undefined, because #ifdef would also accept a macro with the
    // value 0.
    for (const auto& [name, value] : features)
        if (value != 0)
            head += std::string("#define ") + name + " " + std::to_string(value) + "\n";
    return m_Programs[key] = Build(head, VertexShader, FragmentShader);
}

GlProgram& GlPrograms::Sky()
{
    // Can't collide with a key from Find, as those start at 0.
    constexpr int Key = -1;
    const auto known = m_Programs.find(Key);
    return known != m_Programs.end() ? known->second
                                     : m_Programs[Key] = Build("", SkyVertex, SkyFragment);
}
}    // namespace engine
