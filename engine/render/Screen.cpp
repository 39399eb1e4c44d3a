/*
 * Keeps the screen's size and adds overlays to the draw lists of cameras.
 */
#include "engine/render/Screen.h"

namespace engine
{
DESCRIBE(ScreenPicture, m_Colour, m_Area)

static int s_Width = 1280;
static int s_Height = 720;

int Screen::Width()
{
    return s_Width;
}

int Screen::Height()
{
    return s_Height;
}

void Screen::SetSize(int width, int height)
{
    // A minimised window may report 0, which would break divisions by the size.
    s_Width = std::max(width, 1);
    s_Height = std::max(height, 1);
}

void ScreenPicture::Draw(DrawList& list) const
{
    list.AddPane(SharedMaterial(), DrawList::Pane::Near, m_Area, m_Colour);
}
}    // namespace engine
