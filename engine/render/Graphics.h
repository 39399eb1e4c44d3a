// Draws the world's cameras once a frame. A world without one isn't drawn, and nobody misses it.
#pragma once

#include "engine/object/World.h"
#include "engine/render/GraphicsDevice.h"

namespace engine
{
class Graphics
{
public:
    // Takes its place in the world's frame. `show` brings the picture before to the screen: it is
    // called right before the next one is drawn, so that pixels are drawn while the game goes on.
    Graphics(World& world, GraphicsDevice& device, std::function<void()> show = {});

    GraphicsDevice& Device() { return m_Device; }

    void DrawPicture();

    // Off, the game goes on without pictures.
    void SetDrawing(bool isDrawing) { m_IsDrawing = isDrawing; }

    // Draws every material that the scene holds once, unseen: a shader's first use takes long.
    void WarmUp();

    // Pictures drawn since the start, by any Graphics.
    static int64_t PictureCount();

private:
    void DrawCamera(const Camera& camera);
    void DrawOverlay();
    void WarmUpCanvas();
    void DrawCanvasAlone();

    GraphicsDevice& m_Device;
    std::function<void()> m_Show;
    Canvas m_Canvas;    // its room is kept from picture to picture
    bool m_IsDrawing = true;
};
}    // namespace engine
