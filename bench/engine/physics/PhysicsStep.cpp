// One physics step of a race: six karts at speed and fifty loose crates on a hilly track of 20,000
// triangles.
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Wheel.h"

#include <benchmark/benchmark.h>

#include <numbers>

using namespace engine;

namespace
{
constexpr int RoadLayer = 8;
constexpr int FenceLayer = 10;
constexpr int CarLayer = 11;
constexpr float TrackRadius = 150;
constexpr float RoadHalfWidth = 8.5f;

// A point on the ring-shaped track: `lapFraction` is how far around the track it is, as a fraction
// of a lap, `outward` its distance from the centre line, and `above` its height above the road.
glm::vec3 RingPoint(float lapFraction, float outward, float above = 0)
{
    const float angle = lapFraction * 2 * std::numbers::pi_v<float>;
    const float radius = TrackRadius + outward;
    // The height makes three hills and three dips of 4 units per lap. All terms repeat after a
    // full lap, so fractions below 0 or above 1 are fine, and the end of the track meets its
    // start.
    return {radius * std::cos(angle), above + 4 * std::sin(3 * angle), radius * std::sin(angle)};
}

// Builds a grid of points and turns it into one collider. `place` maps the fraction of a lap and a
// position across the piece, from 0 to 1, to a point in the world.
void AddPiece(int layer, float from, float to, int lengthSteps, int widthSteps,
              const std::function<glm::vec3(float lapFraction, float side)>& place)
{
    Triangles piece;
    for (int i = 0; i <= lengthSteps; ++i)
        for (int j = 0; j <= widthSteps; ++j)
            piece.points.push_back(
                place(Lerp(from, to, float(i) / float(lengthSteps)), float(j) / float(widthSteps)));
    const auto row = static_cast<uint32_t>(widthSteps + 1);
    for (uint32_t i = 0; i < uint32_t(lengthSteps); ++i)
        for (uint32_t j = 0; j < uint32_t(widthSteps); ++j)
        {
            // Splits each cell into two triangles that share the diagonal from a + 1 to a + row.
            // With 8 width steps a row has 9 points, so cell i = 1, j = 2 has a = 11 and gives
            // (11, 12, 20) and (20, 12, 21).
            const uint32_t a = i * row + j;
            piece.corners.insert(piece.corners.end(),
                                 {a, a + 1, a + row, a + row, a + 1, a + row + 1});
        }
    SceneObject& object = SceneObject::Create("Piece");
    object.SetLayer(layer);
    MeshCollider& collider = object.Add<MeshCollider>();
    collider.sheet = layer == FenceLayer;
    collider.SetTriangles(std::move(piece));
}

void BuildTrack()
{
    // Each piece has 40 * 8 * 2 = 640 triangles of road and 2 * 80 of fence, so 25 pieces make
    // 16,000 + 4,000 = 20,000.
    constexpr int PieceCount = 25;
    for (int i = 0; i < PieceCount; ++i)
    {
        const float from = float(i) / PieceCount;
        // Computed just as the next piece computes its start, so that neighbouring pieces meet
        // without a gap.
        const float to = float(i + 1) / PieceCount;
        // The road reaches one unit beyond the fences on both sides. It runs from the outer edge
        // to the inner one, which makes the cross product of a triangle's edges point up. Swapping
        // the two ends would turn the surface over.
        AddPiece(
            RoadLayer, from, to, 40, 8,
            [](float lapFraction, float side)
            { return RingPoint(lapFraction, Lerp(RoadHalfWidth + 1, -RoadHalfWidth - 1, side)); });
        // The fence reaches from 0.5 below the road to 2 above it, so there is no slit at the
        // bottom.
        AddPiece(FenceLayer, from, to, 40, 1,
                 [](float lapFraction, float side)
                 { return RingPoint(lapFraction, RoadHalfWidth, 2.5f * side - 0.5f); });
        // Has the same height as the outer fence but runs from top to bottom, so its triangles are
        // wound the opposite way, as in a mirror image.
        AddPiece(FenceLayer, from, to, 40, 1,
                 [](float lapFraction, float side)
                 { return RingPoint(lapFraction, -RoadHalfWidth, 2 - 2.5f * side); });
    }
}

// Holds references to an object and a body that live in the world, so the world has to outlive the
// karts. Drive must run before each step, as it sets the heading and the speed anew.
class Kart
{
public:
    Kart(float lapFraction, float outward)
        : m_Object(SceneObject::Create("Kart")),
          m_Body(m_Object.Add<RigidBody>()),
          m_LapFraction(lapFraction),
          m_OutwardDistance(outward)
    {
        m_Body.mass = 1000;
        m_Body.inertia = {919.5505f, 458.4f, 919.5505f};
        m_Body.keepsLevel = true;
        // Heading reads the lap fraction and the outward distance, which the initialiser list has
        // already set.
        m_Object.SetPose(RingPoint(lapFraction, outward), Heading());
        std::vector<glm::vec3> corners;
        // The three lowest bits of i choose the side in x, y and z. For example, i = 5 gives (0.6,
        // 0.15, 1). The box starts 0.15 above the kart's origin.
        for (int i = 0; i < 8; ++i)
            corners.emplace_back(i & 1 ? 0.6f : -0.6f, i & 2 ? 0.85f : 0.15f, i & 4 ? 1 : -1);
        m_Object.Add<ConvexCollider>().SetPoints(corners);
        m_Object.SetLayer(CarLayer);
        for (int i = 0; i < 4; ++i)
        {
            SceneObject& hub = SceneObject::Create("Wheel", &m_Object);
            // Bit 0 chooses left or right, bit 1 back or front: i = 2 is at (-0.64, 0.26, 0.7).
            // The position is relative to the kart, as the hub is its child.
            hub.SetLocalPosition({i & 1 ? 0.64f : -0.64f, 0.26f, i & 2 ? 0.7f : -0.7f});
            hub.SetLayer(13);
            hub.Add<Wheel>();
        }
    }

    // Makes the physics calls that the driving code makes every step.
    void Drive()
    {
        Physics& physics = Physics::Get();
        const glm::vec3 position = m_Object.Position();
        // Inverts RingPoint's angle. The result lies between -0.5 and 0.5, which RingPoint accepts
        // because it repeats after each lap. The outward distance isn't updated, so the heading
        // still follows the lane that the kart started in.
        m_LapFraction = std::atan2(position.z, position.x) / (2 * std::numbers::pi_v<float>);
        m_Object.SetRotation(Heading());
        const glm::vec3 up = m_Object.UpDirection();
        const glm::vec3 forward = m_Object.ForwardDirection();
        const RaycastHit below = physics.Raycast(position + up, -up, 3.7f, 768, &m_Body);
        // The result isn't used; the ray is cast for its cost.
        physics.Raycast(position + up, -up, 100, 768, &m_Body);
        // Multiplying by the mass turns the factor into a change of speed: 0.24 per step, towards
        // the ground. If the first ray hit nothing, the kart's own up direction replaces the
        // normal.
        m_Body.AddImpulse((below ? below.normal : up) * -0.24f * m_Body.mass);
        // Brings the forward speed to 30 in one go. At 20, the impulse is 10 * 1000; above 30 it
        // becomes negative and brakes. Sideways speed is left alone.
        m_Body.AddImpulse(forward * (30 - glm::dot(m_Body.Velocity(), forward)) * m_Body.mass);
    }

private:
    glm::quat Heading() const
    {
        const glm::vec3 back = RingPoint(m_LapFraction, m_OutwardDistance);
        // Looks at a point a thousandth of a lap ahead, which is about 0.94 units on the centre
        // line. Both points include the height, so the kart also tilts with the slope.
        return LookRotation(RingPoint(m_LapFraction + 0.001f, m_OutwardDistance) - back);
    }

    SceneObject& m_Object;
    RigidBody& m_Body;
    float m_LapFraction;
    float m_OutwardDistance;
};
}    // namespace

static void physics_step_ms(benchmark::State& state)
{
    World world;
    // The karts' bodies pass through the road, which leaves it to the wheels to carry them.
    Physics::Get().SetLayersCollide(CarLayer, RoadLayer, false);
    BuildTrack();
    std::vector<std::unique_ptr<Kart>> karts;
    // The karts start about 3.8 units apart along the track, in lanes at -3, 0 and 3.
    for (int i = 0; i < 6; ++i)
        karts.push_back(std::make_unique<Kart>(float(i) * 0.004f, float(i % 3 - 1) * 3));
    for (int i = 0; i < 50; ++i)
    {
        SceneObject& crate = SceneObject::Create("Crate");
        // The crates are spread over the whole lap, alternately near the outer and the inner
        // fence, and start one unit above the road.
        crate.SetPosition(RingPoint(float(i) / 50, i % 2 ? 7.0f : -7.0f, 1));
        crate.Add<RigidBody>().mass = 20;
        crate.Add<BoxCollider>().size = glm::vec3(0.6f);
    }
    const auto step = [&]
    {
        for (const auto& kart : karts)
            kart->Drive();
        // The world is declared before the karts, so it is destroyed after them. Each frame lasts
        // exactly one standard step of the clock.
        world.RunFrame(Clock::StandardStep);
    };
    for (int i = 0; i < 100; ++i)    // lets the crates fall to the ground first
        step();
    for (auto _ : state)
        step();
}
BENCHMARK(physics_step_ms)->Unit(benchmark::kMillisecond);
