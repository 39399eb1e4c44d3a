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

// Covers the image of each camera that shows its layer with a material, above the world and below
// the UI: speed lines, a crash overlay.
class ScreenPicture : public Renderer
{
    COMPONENT(ScreenPicture, Renderer)

public:
    void Draw(DrawList& list) const override;

    const Colour& GetColour() const { return m_Colour; }
    void SetColour(const Colour& colour) { m_Colour = colour; }

private:
    Colour m_Colour;
    Rect m_Area{0, 0, 1, 1};    // in shares of the screen
};
}    // namespace engine
