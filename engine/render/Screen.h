// The screen's size, and full-screen overlays.
#pragma once

#include "engine/math/Math.h"
#include "engine/render/Renderer.h"

namespace engine
{
struct Screen
{
    static int Width();
    static int Height();
    static void SetSize(int width, int height);
};

// Covers the image with a material, above the world and below the UI: speed lines, a crash overlay.
// Drawn by each camera that shows its layer.
class ScreenPicture : public Renderer
{
    COMPONENT(ScreenPicture, Renderer)

public:
    void Draw(DrawList& list) const override;

    const Colour& GetColour() const { return m_Colour; }
    void SetColour(const Colour& colour) { m_Colour = colour; }
    void SetArea(const Rect& fractionsOfScreen) { m_Area = fractionsOfScreen; }

private:
    Colour m_Colour;
    Rect m_Area{0, 0, 1, 1};    // in fractions of the camera's image
};
}    // namespace engine
