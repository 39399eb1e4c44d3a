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
    s_Width = std::max(width, 1);
    s_Height = std::max(height, 1);
}

// A pane right behind the camera's near side.
void ScreenPicture::Draw(DrawList& list) const
{
    const View& view = list.GetView();
    const glm::mat4& projection = view.Projection();
    const bool isPerspective = projection[2][3] != 0;
    const float near = isPerspective ? -projection[3][2] / (projection[2][2] + 1)
                                     : -(projection[3][2] + 1) / projection[2][2];
    const float depth = near * 1.01f + 0.001f;
    const float reach = isPerspective ? depth : 1;
    const glm::vec3 right = view.RightDirection() * (reach / projection[0][0]);
    const glm::vec3 up = view.UpDirection() * (reach / projection[1][1]);
    const glm::vec2 centre(m_Area.x * 2 + m_Area.width - 1, m_Area.y * 2 + m_Area.height - 1);
    constexpr int OverTheWorld = 1000;
    list.BatchFor(SharedMaterial(), 0, OverTheWorld)
        .AddQuad(view.Eye() + view.ForwardDirection() * depth + right * centre.x + up * centre.y,
                 right * m_Area.width, up * m_Area.height, m_Colour);
}
}    // namespace engine
