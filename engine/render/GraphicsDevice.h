// Where pictures end up. Only the device itself knows the graphics library: all else works without
// a window, in tests and headless races.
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

    // One camera's part of the picture.
    struct Pass
    {
        Pass();    // of nothing, and without depth
        explicit Pass(const DrawList& drawn) : list(drawn) {}
        Pass(const DrawList& drawn, const Camera& camera) : list(drawn) { PlaceLike(camera); }
        void PlaceLike(const Camera& camera);

        const DrawList& list;
        const Canvas* canvas = nullptr;     // over all of the list
        RenderTexture* target = nullptr;    // none: the screen
        Rect viewport{0, 0, 1, 1};
        Backdrop backdrop = Backdrop::Nothing;
        Colour background;
        Ambience ambience;
        glm::vec3 sunlight{0};
        glm::vec3 sunDirection{0, -1, 0};    // in which it shines
        bool hasDepth = true;                // off: what comes later covers what came before
        float seconds = 0;                   // of game time, for what moves by itself
        int height = 0;    // of an inner picture that is then stretched; 0: the screen's own
    };
    virtual void Draw(const Pass& pass) {}

    // --- whole pictures. `place` tells the target, its viewport and its inner height ---
    virtual glm::ivec2 SizeOf(const Pass& place) const;    // in pixels
    // What has been drawn there, stretched over the texture.
    virtual void Copy(const Pass& place, RenderTexture& into) {}
    virtual bool CanRun(const Material& imageMaterial) { return true; }
    virtual void Cover(const Pass& place, const Texture& source, const ImagePass& how) {}

    // All is handed over; the pixels may be drawn while the game goes on.
    virtual void Flush() {}
    // Lets go of what pictures before this one have shown.
    virtual void Forget() {}
    // Brings meshes and the looks of materials to the device, so that their first picture doesn't
    // stall. The list's triangles have no area.
    virtual void Prepare(const DrawList& list) {}

    virtual std::string Name() const { return "none"; }
};

// Draws nothing: for tests and headless races.
using NullDevice = GraphicsDevice;
}    // namespace engine
