// Renders frames. Only the device itself uses the graphics library, so everything else works
// without a window, in tests and headless races.
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/ImageEffect.h"
#include "engine/render/Light.h"

namespace engine
{
class GraphicsDevice
{
public:
    virtual ~GraphicsDevice() = default;

    // What one camera or canvas draws, and where.
    struct Pass
    {
        Pass();    // has an empty list, and `hasDepth` is off
        explicit Pass(const DrawList& drawn) : list(drawn) {}
        Pass(const DrawList& drawn, const Camera& camera) : list(drawn) { UseTargetOf(camera); }
        void UseTargetOf(const Camera& camera);

        const DrawList& list;
        const Canvas* canvas = nullptr;     // drawn on top of `list`
        RenderTexture* target = nullptr;    // null: the screen
        Rect viewport{0, 0, 1, 1};
        Backdrop backdrop = Backdrop::Nothing;
        Colour background;
        Ambience ambience;
        glm::vec3 sunlight{0};
        glm::vec3 sunDirection{0, -1, 0};    // the direction of its rays
        bool hasDepth = true;                // if off, later items always cover earlier ones
        float seconds = 0;                   // game time, for animated materials
        // Height of the internal image that is scaled up to the screen; 0: renders at full
        // resolution.
        int height = 0;
    };
    virtual void Draw(const Pass& pass) {}

    // --- whole images: `targetPass` gives the target, its viewport and its internal height ---
    virtual glm::ivec2 SizeOf(const Pass& targetPass) const;    // in pixels
    // Copies the target's viewport into a texture, scaled to the texture's size.
    virtual void Copy(const Pass& targetPass, RenderTexture& into) {}
    virtual bool CanRun(const Material& imageMaterial) { return true; }
    virtual void DrawImagePass(const Pass& targetPass, const Texture& source,
                               const ImagePass& imagePass)
    {
    }

    // Ends the frame. The GPU may still be drawing while the game continues.
    virtual void Flush() {}
    // Frees the memory that the device still keeps from earlier frames.
    virtual void FreeFrameMemory() {}
    // Draws triangles without an area, to upload their meshes and compile their shaders. This
    // avoids a stall when the meshes first become visible.
    virtual void Prepare(const DrawList& list) {}

    virtual std::string Name() const { return "none"; }
};

// Draws nothing, for tests.
using NullDevice = GraphicsDevice;
}    // namespace engine
