// Draws the world's cameras once a frame. A world without one isn't drawn, and nobody misses it.
#pragma once

#include "engine/object/World.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/WarmUpList.h"

namespace engine
{
class Graphics
{
public:
    // Takes its place in the world's frame. `show` brings a picture to the screen.
    Graphics(World& world, GraphicsDevice& device, std::function<void()> show = {});
    ~Graphics();

    // Whether there is any, drawing or not. Without it nothing is moved just to be looked at.
    static bool IsThere();

    GraphicsDevice& Device() { return m_Device; }

    void DrawPicture();

    // Off, the game goes on without pictures.
    void SetDrawing(bool isDrawing) { m_IsDrawing = isDrawing; }
    bool IsDrawing() const { return m_IsDrawing; }

    // Shows each picture right before the next one is drawn, not at once. Until then it can be
    // read, and the software device draws its pixels while the game goes on. On at first.
    void SetShowingLate(bool isShowingLate) { m_IsShowingLate = isShowingLate; }

    // Draws all that the scenes and the loaded templates hold once, unseen: a shader's first use
    // takes long. What is loaded later is dealt with before the next picture; the interface's
    // pictures go to the device one by one, as they are decoded.
    void WarmUp();

    // Paints over everything, while there is one.
    inline static std::function<void(Canvas&)> s_Overlay;

    // Pictures drawn since the start, by any Graphics.
    static int64_t PictureCount();

private:
    void ShowPicture();
    void DrawCamera(Camera& camera);
    void AddDebugPictures(const Camera& camera, DrawList& list);
    void DrawOverlay();
    void WarmUpThings();
    void WarmUpPictures(bool all);
    void WarmUpEffects();
    void WarmUpCanvas();
    void DrawCanvasAlone();

    GraphicsDevice& m_Device;
    std::function<void()> m_Show;
    Canvas m_Canvas;    // its room is kept from picture to picture
    WarmUpList m_WarmUp;
    size_t m_Scenes = 0;    // at the last picture
    bool m_IsDrawing = true;
    bool m_IsShowingLate = true;
    bool m_HasUnshownPicture = false;
};
}    // namespace engine
