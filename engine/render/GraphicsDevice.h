// Where pictures end up. Only the device itself knows the graphics library: all else works without
// a window, in tests and headless races.
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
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
        explicit Pass(const DrawList& drawn) : list(drawn) {}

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
        int height = 0;    // of an inner picture that is then stretched; 0: the screen's own
    };
    virtual void Draw(const Pass& pass) {}

    // All is handed over; the pixels may be drawn while the game goes on.
    virtual void Flush() {}
    // Brings the mesh and the material's look to the device, so that their first picture doesn't
    // stall.
    virtual void Prepare(const Mesh* mesh, const Material& material) {}

    virtual std::string Name() const { return "none"; }
};

// Draws nothing: for tests and headless races.
using NullDevice = GraphicsDevice;
}    // namespace engine
