// A ribbon that follows a moving object and always faces the camera.
#pragma once

#include "engine/math/Curve.h"
#include "engine/render/Renderer.h"

#include <deque>

namespace engine
{
class Trail : public Renderer
{
    COMPONENT(Trail, Renderer)

public:
    Trail() { SetHookOrder(1000); }

    // When off, the existing ribbon fades.
    void SetEmitting(bool isEmitting) { m_IsEmitting = isEmitting; }
    bool IsEmitting() const { return m_IsEmitting; }
    void Clear() { m_Points.clear(); }

    // Seconds until a point of the ribbon disappears.
    float Duration() const { return m_Duration; }
    void SetDuration(float seconds) { m_Duration = seconds; }
    float MinVertexDistance() const { return m_LeastStep; }    // in metres
    void SetMinVertexDistance(float metres) { m_LeastStep = metres; }
    int CapVertexCount() const { return m_CapVertexCount; }    // vertices that round off each end
    void SetCapVertexCount(int vertices) { m_CapVertexCount = vertices; }

    Box Bounds() const override { return m_Bounds; }
    void Draw(DrawList& list) const override;

protected:
    void OnDisable() override;
    void LateFrame(float seconds) override;

private:
    struct Point
    {
        glm::vec3 position;
        float age = 0;
        bool isStart = false;    // not connected to the point before
    };
    struct Edge    // a cross-section of the ribbon, turned to face the camera
    {
        glm::vec3 middle;
        glm::vec3 side;    // from the middle to the right edge
        float ageFraction;
        Colour colour;
    };

    void DrawSection(const glm::vec3& eye, Batch& batch, size_t first, size_t end) const;
    void AddCap(Batch& batch, const Edge& edge, const glm::vec3& outward) const;

    float m_Duration = 0.5f;
    float m_LeastStep = 0.2f;
    int m_CapVertexCount = 0;
    bool m_IsEmitting = true;
    float m_Width = 0.3f;      // metres
    Curve m_WidthOverTrail;    // multiplies the width, by age: 0 is new, 1 about to vanish
    Colour m_Colour;           // at the newest point
    Colour m_EndColour{1, 1, 1, 0};

    std::deque<Point> m_Points;    // oldest first; the last one moves with the object
    bool m_WasEmitting = false;
    Box m_Bounds;
};
}    // namespace engine
