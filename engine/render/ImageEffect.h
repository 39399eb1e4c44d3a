// Post-processes a camera's image: bloom, blur.
//
// An image material names a .glsl file as its shader: the fragment shader of all its passes. It is
// compiled once per pass, with PASS defined as the pass's number. It reads `in vec2 at` and the
// source `_MainTex`, and writes `out vec4 result`. Other uniforms are material properties of the
// same name, or global vectors.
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

// A camera's finished image, which image effects can copy and draw over.
class CameraImage
{
public:
    CameraImage(GraphicsDevice& device, const Camera& camera) : m_Device(device), m_Camera(camera)
    {
    }

    glm::ivec2 Size() const;    // in pixels
    // A temporary texture with the current image, its sides divided by `divisor`.
    std::shared_ptr<RenderTexture> Copy(int divisor = 1) const;

    // False if the device can't run the material. A missing or invalid shader is logged once.
    bool Supports(const Material& material) const;
    // Draws one pass of an effect over a whole texture, or over the camera's image.
    void Draw(const Texture& source, RenderTexture& destination, const ImagePass& pass) const;
    void Draw(const Texture& source, const ImagePass& pass) const;

private:
    GraphicsDevice& m_Device;
    const Camera& m_Camera;
};

// Add an effect to the object of the camera whose image it changes. Several effects run in the
// order of the object's components.
class ImageEffect : public Component
{
    COMPONENT(ImageEffect, Component)

public:
    static bool IsSupported();                                           // by this graphics device
    static std::vector<ImageEffect*> EffectsOf(const Camera& camera);    // enabled ones only

    // While this is false, OnPreRender isn't called, and OnRenderImage is only called to compile
    // shaders.
    virtual bool ChangesImage() const { return true; }
    virtual void OnPreRender() {}    // called before the camera collects what it sees
    virtual void OnRenderImage(const CameraImage& image) {}

protected:
    ImageEffect() = default;
};
}    // namespace engine
