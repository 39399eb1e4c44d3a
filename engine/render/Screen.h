// The screen: its size, and what lies over every camera's picture.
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

// Fills each picture that shows its layer with a material, over the world and below the interface:
// speed lines, a crash overlay.
class ScreenPicture : public Renderer
{
    COMPONENT(ScreenPicture, Renderer)

public:
    void Draw(DrawList& list) const override;

    const Colour& GetColour() const { return m_Colour; }
    void SetColour(const Colour& colour) { m_Colour = colour; }

private:
    Colour m_Colour;
    Rect m_Area{0, 0, 1, 1};    // shares of the screen
};
}    // namespace engine
