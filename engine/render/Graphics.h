// Renders the world's cameras once per frame. Without a Graphics, the world runs, but nothing is
// drawn.
#pragma once

#include "engine/object/World.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/WarmUpList.h"

namespace engine
{
class Graphics
{
public:
    // Makes the world call DrawFrame every frame. `present` presents a finished frame.
    Graphics(World& world, GraphicsDevice& device, std::function<void()> present = {});
    ~Graphics();

    // True if a Graphics exists, even if drawing is off. Without one, animations that are only
    // needed on the screen aren't updated.
    static bool Exists();

    GraphicsDevice& Device() { return m_Device; }

    void DrawFrame();

    // If off, the game continues without rendering.
    void SetDrawing(bool isDrawing) { m_IsDrawing = isDrawing; }
    bool IsDrawing() const { return m_IsDrawing; }

    // If on, each frame is presented just before the next one is drawn. Until then, the frame's
    // pixels can be read, and the software device can render it while the game continues. On by
    // default.
    void SetDeferredPresenting(bool isDeferred) { m_DefersPresent = isDeferred; }

    // Draws all loaded scenes, templates, materials and UI textures once, invisibly, as their first
    // use is slow. Templates and materials loaded later are prepared before the next frame, and UI
    // textures a few per frame, once they are decoded.
    void WarmUp();

    // If set, called every frame to draw over everything else.
    inline static std::function<void(Canvas&)> s_Overlay;

    // The number of frames drawn so far, by all Graphics objects together.
    static int64_t DrawnFrameCount();

private:
    void PresentFrame();
    void DrawCamera(Camera& camera);
    void AddDebugShapes(const Camera& camera, DrawList& list);
    void DrawOverlay();
    void WarmUpAssets();
    void WarmUpTextures(bool all);
    void WarmUpEffects();
    void WarmUpCanvas();
    void DrawCanvasAlone();

    GraphicsDevice& m_Device;
    std::function<void()> m_Present;
    Canvas m_Canvas;    // a member, to reuse its memory
    WarmUpList m_WarmUp;
    size_t m_PreviousSceneCount = 0;
    bool m_IsDrawing = true;
    bool m_DefersPresent = true;
    bool m_HasUnshownFrame = false;
};
}    // namespace engine
