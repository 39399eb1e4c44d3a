// A UI with its camera and simulated touches. Positions are in UI units from the screen's centre.
#pragma once

#include "engine/input/Input.h"
#include "engine/object/Template.h"
#include "engine/render/Screen.h"
#include "engine/widget/DrawingOrder.h"
#include "engine/widget/InterfaceRoot.h"

#include <gtest/gtest.h>

namespace engine
{
// A test passes JSON to Show, moves fingers with Press, Slide and Lift, and reads the outcome
// through SidesOf, PaintedCanvas or m_Log. Each of the touch helpers runs one frame, so the
// widgets have reacted by the test's next line.
class InterfaceTest : public testing::Test
{
protected:
    InterfaceTest()
    {
        // Set anew for each test, because tests may change the size and it isn't stored in the
        // fixture.
        Screen::SetSize(1280, 720);
        // Away from the world's origin, local and world positions differ, so SidesOf and Pixel
        // have to convert through m_Root.
        m_Root.SetLocalPosition({5000, 5000, 0});
        m_Root.Add<InterfaceRoot>();
        m_Camera = SceneObject::Create("Camera", &m_Root).Add<InterfaceCamera>();
    }

    // Shows `nodes`, which are given as JSON, and runs one frame so that they start.
    void Show(const std::string& nodes)
    {
        // `nodes` is the inside of a JSON array: objects separated by commas, without the
        // brackets. Each call adds another panel named Screen.
        const std::string screen =
            R"({ "name": "Screen", "type": "Panel", "children": [)" + nodes + "] }";
        Instantiate(Template::FromText(screen, "screen"), &m_Root);
        Frames(1);
    }
    SceneObject& Node(const std::string& name) { return *Handle(m_Root.FindBelow(name)); }
    template <class T> T& The(const std::string& name) { return *Handle(Node(name).Get<T>()); }

    void Frames(int count) { m_World.RunSeconds(count / 60.0); }

    glm::vec2 Pixel(const glm::vec2& position) const
    {
        return m_Camera->ToPixels(m_Root)(position);
    }
    void Press(const glm::vec2& position, int finger = 1)
    {
        m_Input.BeginTouch(finger, Pixel(position));
        Frames(1);
    }
    void Slide(const glm::vec2& position, int finger = 1)
    {
        m_Input.MoveTouch(finger, Pixel(position));
        Frames(1);
    }
    void Lift(int finger = 1)
    {
        m_Input.EndTouch(finger);
        Frames(1);
    }
    void Tap(const glm::vec2& position)
    {
        Press(position);
        Lift();
    }

    // The widget's left, bottom, right and top edges.
    glm::ivec4 SidesOf(const std::string& name)
    {
        // Corners 0 and 2 are opposite: bottom left and top right. Rounding hides differences of
        // less than half a unit.
        const auto corners = Anchored::Of(Node(name))->WorldCorners();
        return glm::round(glm::vec4(glm::vec2(m_Root.PointToLocal(corners[0])),
                                    glm::vec2(m_Root.PointToLocal(corners[2]))));
    }

    Canvas PaintedCanvas() const
    {
        Canvas canvas;
        canvas.Clear({Screen::Width(), Screen::Height()});
        DrawingOrder(*m_Camera).Paint(canvas, m_Camera->GetCamera().DrawnView());
        return canvas;
    }

    // Members are built from the top down and destroyed in reverse, so the log capture outlasts
    // the world, and m_World exists before m_Input takes it.
    LogCapture m_Log;
    World m_World;
    Input m_Input{m_World};
    SceneObject& m_Root = SceneObject::Create("Root");
    Handle<InterfaceCamera> m_Camera;
};
}    // namespace engine

namespace glm
{
// GoogleTest finds this overload through its argument's namespace, so it must stay in glm.
inline void PrintTo(const ivec4& sides, std::ostream* out)
{
    *out << sides.x << ' ' << sides.y << ' ' << sides.z << ' ' << sides.w;
}
}    // namespace glm
