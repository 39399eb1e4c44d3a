/*
 * Draws the physics world as coloured lines while the debug switch is on. Bullet produces the
 * outlines of its shapes and sends them through OutlineDrawer to DebugLines, whereas contacts,
 * rays and wheels are drawn directly from what the last step left behind. The same switch decides
 * whether Physics records rays at all.
 */
#include "engine/base/Switch.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Wheel.h"
#include "engine/physics/bullet/Solids.h"
#include "engine/physics/bullet/Touches.h"

namespace engine
{
namespace
{
Switch s_DebugView("physics", "colliders, contacts, rays and wheels");

constexpr Colour BodyColour{0.3f, 0.9f, 0.4f, 1};
constexpr Colour SceneryColour{0.5f, 0.6f, 0.7f, 1};
constexpr Colour VolumeColour{0.9f, 0.5f, 1, 1};
constexpr Colour ContactColour{1, 0.2f, 0.1f, 1};
constexpr Colour HitColour{1, 0.8f, 0.2f, 1};
constexpr Colour MissColour{0.6f, 0.5f, 0.3f, 1};

// Draws the outlines that Bullet generates for its shapes.
class OutlineDrawer : public btIDebugDraw
{
public:
    explicit OutlineDrawer(DebugLines& lines) : m_Lines(lines) {}

    void drawLine(const btVector3& from, const btVector3& to, const btVector3& colour) override
    {
        // Bullet's colours have no alpha, so the lines are opaque.
        m_Lines.Line(FromBullet(from), FromBullet(to), {colour.x(), colour.y(), colour.z(), 1});
    }
    // Bullet declares this and the next three as pure virtual, so they need bodies even if nothing
    // uses them.
    void drawContactPoint(const btVector3&, const btVector3&, btScalar, int,
                          const btVector3&) override
    {
    }
    void reportErrorWarning(const char*) override {}
    void draw3dText(const btVector3&, const char*) override {}
    void setDebugMode(int) override {}
    // Wireframe alone gives the outlines without the axes that DBG_DrawFrames would add to each
    // object.
    int getDebugMode() const override { return DBG_DrawWireframe; }

private:
    DebugLines& m_Lines;
};
}    // namespace

bool Physics::IsDebugViewOn()
{
    return s_DebugView;
}

void Physics::DrawDebug(DebugLines& lines)
{
    if (!s_DebugView)
        return;
    m_Solids->Refresh();
    OutlineDrawer outlines(lines);
    btDiscreteDynamicsWorld& world = m_Solids->World();
    world.setDebugDrawer(&outlines);
    for (int i = 0; i < world.getNumCollisionObjects(); ++i)
    {
        const btCollisionObject& object = *world.getCollisionObjectArray()[i];
        const BulletObject& solid = BulletObject::Of(object);
        // The order matters: a trigger volume gets its own colour even if it belongs to a body.
        const Colour& colour = solid.isTriggerVolume ? VolumeColour
                               : solid.body          ? BodyColour
                                                     : SceneryColour;
        world.debugDrawObject(object.getWorldTransform(), object.getCollisionShape(),
                              {colour.r, colour.g, colour.b});
    }
    // The drawer lives on the stack, so the world must not keep its address after this function.
    world.setDebugDrawer(nullptr);

    for (const ContactPoint& point : m_Touches->Points())
        lines.Line(point.position, point.position + point.normal, ContactColour);
    for (const Ray& ray : m_Rays)
        lines.Line(ray.from, ray.to, ray.hasHit ? HitColour : MissColour);
    for (const Wheel* wheel : m_Wheels)
        DrawWheel(*wheel, lines);
}

void Physics::DrawWheel(const Wheel& wheel, DebugLines& lines)
{
    constexpr int SegmentCount = 16;
    const glm::vec3 hub = wheel.Object().PointToWorld(wheel.centre);
    const auto rim = [&](int segment)
    {
        // Turns a point at the top of the wheel about the object's right axis, 22.5 degrees for
        // each segment; segment 4 is a quarter turn.
        return hub + wheel.Object().Rotation() *
                         AngleAxis(360.0f * float(segment) / SegmentCount, Right) *
                         (Up * wheel.radius);
    };
    // The last line ends at rim(16), a full turn of 360 degrees, which closes the circle.
    for (int i = 0; i < SegmentCount; ++i)
        lines.Line(rim(i), rim(i + 1), wheel.IsGrounded() ? BodyColour : MissColour);
}
}    // namespace engine
