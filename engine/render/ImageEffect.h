// Changes a camera's picture once it is drawn: bloom, blur.
//
// The shader of an image material is the name of a .glsl file, the fragment shader of all its
// passes. It is compiled for each with PASS as its number, reads `in vec2 at` and the source
// `_MainTex`, and writes `out vec4 result`. Its other uniforms are the material's properties of the
// same name, or else global vectors.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/render/Material.h"

namespace engine
{
class Camera;
class GraphicsDevice;

struct ImagePass
{
    const Material& material;
    int index = 0;
    Blending blending = Blending::Opaque;
};

// What a camera has just drawn, wherever that is: with smoothed edges, on an inner picture, or in a
// texture.
class CameraImage
{
public:
    CameraImage(GraphicsDevice& device, const Camera& camera) : m_Device(device), m_Camera(camera)
    {
    }

    glm::ivec2 Size() const;    // in pixels
    // A temporary texture with the picture as it is now, its sides divided by that.
    std::shared_ptr<RenderTexture> Copy(int divisor = 1) const;

    // False for a shader that is missing or that the device can't compile; that is told once.
    bool Supports(const Material& material) const;
    // One pass over a whole texture, or over the picture itself.
    void Draw(const Texture& source, RenderTexture& destination, const ImagePass& pass) const;
    void Draw(const Texture& source, const ImagePass& pass) const;

private:
    GraphicsDevice& m_Device;
    const Camera& m_Camera;
};

// Stands beside its camera. Several take turns in their stored order.
class ImageEffect : public Component
{
    COMPONENT(ImageEffect, Component)

public:
    static bool AreSupported();                                       // by this device at all
    static std::vector<ImageEffect*> Beside(const Camera& camera);    // those that run

    // While it doesn't, it gets neither hook and costs nothing.
    virtual bool ChangesPicture() const { return true; }
    virtual void OnPreRender() {}    // before the camera looks what it sees
    virtual void OnRenderImage(const CameraImage& image) {}

protected:
    ImageEffect() = default;
};
}    // namespace engine
