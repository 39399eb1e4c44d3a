// Draws the most that a frame of a race may contain: 100,000 triangles in 250 draw calls, sky,
// haze, particles over a quarter of the screen and the shadows of 12 karts, off screen at 1280x720.
#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "engine/math/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Graphics.h"
#include "engine/render/Projector.h"
#include "engine/render/gl/GlDevice.h"

#include <benchmark/benchmark.h>

namespace
{
using namespace engine;

// A lumpy ball of 2 * rows * rows triangles.
std::shared_ptr<Mesh> MakeBall(int rows, Random& random)
{
    MeshData data;
    for (int y = 0; y <= rows; ++y)
        for (int x = 0; x <= rows; ++x)
        {
            // The remainder brings the last column back to longitude 0, so its normals equal those
            // of the first column. It still needs vertices of its own, because its u is 1 there
            // and not 0.
            const float longitude = glm::radians(360.0f * float(x % rows) / float(rows));
            const float up = glm::radians(180.0f * float(y) / float(rows));
            const glm::vec3 normal(std::sin(up) * std::cos(longitude), std::cos(up),
                                   std::sin(up) * std::sin(longitude));
            data.positions.push_back(normal * random.Range(0.95f, 1.05f));
            data.normals.push_back(normal);
            data.uvs.push_back(glm::vec2(x, y) / float(rows));
            // The last row and column only supply corners, as no cell starts there. For 14 rows
            // that makes 15 * 15 = 225 vertices, but 14 * 14 cells of two triangles, which is 392.
            if (x == rows || y == rows)
                continue;
            // A row holds rows + 1 vertices, so `next` is the vertex one row further on. The
            // indices may point at vertices that later passes of the loop have yet to add. For 14
            // rows, the first cell joins vertices 0, 1, 15 and 16.
            const auto first = uint32_t(data.positions.size() - 1);
            const auto next = first + uint32_t(rows) + 1;
            data.AddTriangle(first, first + 1, next);
            data.AddTriangle(first + 1, next + 1, next);
        }
    return std::make_shared<Mesh>(std::move(data));
}

// Gives each material a texture of its own, filled with light grey noise. The generator starts
// from the same seed in each call, so the textures have equal pixels and differ only in the colour
// set on the material.
std::shared_ptr<Material> MakeMaterial(const char* shader, const Colour& colour)
{
    Random random(1);
    std::vector<uint8_t> pixels(512 * 512 * 4, 255);
    // The step of 4 skips the fourth byte of each pixel, which stays at 255.
    for (size_t i = 0; i < pixels.size(); i += 4)
        pixels[i] = pixels[i + 1] = pixels[i + 2] = uint8_t(random.Range(200, 255));
    const auto material = std::make_shared<Material>(shader);
    material->SetTexture("_MainTex", std::make_shared<Texture>(512, 512, std::move(pixels)));
    material->SetColour(colour);
    return material;
}

// Places its quads relative to the view on each draw, so they fill the same part of the picture
// wherever the camera stands. All of them go into a single batch.
class Smoke : public Renderer
{
    COMPONENT(Smoke, Renderer)

public:
    void Draw(DrawList& list) const override
    {
        const View& view = list.GetView();
        Batch& batch = list.BatchFor(SharedMaterial(), 10);
        // 100 puffs, each covering 1/400 of the screen.
        for (int i = 0; i < 100; ++i)
        {
            // A grid of ten by ten, 10 units in front of the eye. Puff 0 is 7.2 to the left and 4
            // below the centre, puff 99 is 7.2 to the right and 3.2 above it. The integer division
            // i / 10 gives the row.
            const glm::vec3 at = view.Eye() + view.ForwardDirection() * 10.0f +
                                 view.RightDirection() * (float(i % 10) * 1.6f - 7.2f) +
                                 view.UpDirection() * (float(i / 10) * 0.8f - 4.0f);
            // The two extents have a ratio of about 16:9, like the window, so a puff takes up
            // about the same fraction of the width as of the height.
            batch.AddQuad(at, view.RightDirection() * 0.51f, view.UpDirection() * 0.29f,
                          {1, 1, 1, 0.4f});
        }
    }
};
DESCRIBE(Smoke)

struct Race
{
    // Members are built in the order of their declaration. The graphics are given the world and
    // the device, and their callback uses the window, so they have to come last. They are also
    // destroyed first, while the others still exist.
    std::unique_ptr<Window> window = Window::Open({"", 1280, 720, true, 0});
    GlDevice device;
    World world;
    Graphics graphics{world, device, [this] { window->Present(); }};

    Race()
    {
        Random random(1);
        SceneObject& camera = SceneObject::Create("Camera");
        camera.SetPosition({0, 3, -10});
        camera.SetLocalEuler({8, 0, 0});
        camera.Add<Camera>();
        SceneObject& sun = SceneObject::Create("Sun");
        sun.SetLocalEuler({50, 30, 0});
        sun.Add<Light>();
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetLayer(8);
        ground.SetPosition({0, -0.5f, 0});
        ground.Add<BoxCollider>().size = {400, 1, 400};

        // One mesh of 392 triangles is shared by all 200 balls. Together with the 50 road tiles of
        // the same size, that makes 250 objects and 98,000 triangles, to which the smoke adds 200.
        const auto ball = MakeBall(14, random);
        const auto scenery = MakeMaterial("Lit", {0.5f, 0.8f, 0.4f, 1});
        const auto paint = MakeMaterial("Gloss", {1, 0.2f, 0.2f, 1});
        for (int i = 0; i < 200; ++i)
        {
            // The first 12 balls are karts, at distances from 4 to 26. The others are scenery,
            // which starts at 12 + 12 * 0.45 = 17.4 and ends at about 101.6.
            const bool isKart = i < 12;
            const float distance = isKart ? 4 + float(i) * 2 : 12 + float(i) * 0.45f;
            // The sideways range grows with the distance, so that the balls spread like the
            // camera's view: up to 3 to either side at distance 4, and 19.5 at distance 26.
            const float side = random.Range(-0.75f, 0.75f) * distance;
            AddMesh(ball, isKart ? paint : scenery, {side, 0.8f, distance - 8},
                    glm::vec3(isKart ? 0.8f : 1.6f));
            if (isKart)
            {
                // Each kart has its own projector, straight above it and turned by 90 degrees to
                // point down.
                SceneObject& shadow = SceneObject::Create("Shadow");
                shadow.SetPosition({side, 1, distance - 8});
                shadow.SetLocalEuler({90, 0, 0});
                shadow.Add<Projector>();
            }
        }
        // Continues the random sequence of the first ball, so the tiles get different lumps.
        const auto tile = MakeBall(14, random);
        const auto road = MakeMaterial("Lit", {0.55f, 0.54f, 0.61f, 1});
        // Five columns and ten rows of flattened balls, 12 apart: x runs from -24 to 24, and z
        // from -2 to 106. Dividing i by 5 before the conversion to float keeps the rows straight.
        for (int i = 0; i < 50; ++i)
            AddMesh(tile, road, {float(i % 5) * 12 - 24, -0.2f, float(i / 5) * 12 - 2},
                    {8, 0.2f, 8});
        SceneObject::Create("Smoke").Add<Smoke>().SetMaterial(
            MakeMaterial("Particle", {0.9f, 0.9f, 0.95f, 0.5f}));
        // Warming up and running the world for a moment belong to the set-up, so that their cost
        // stays out of the measured loop.
        graphics.WarmUp();
        world.RunSeconds(0.2);
    }

    static void AddMesh(const std::shared_ptr<Mesh>& mesh,
                        const std::shared_ptr<Material>& material, const glm::vec3& position,
                        const glm::vec3& scale)
    {
        SceneObject& object = SceneObject::Create("Thing");
        object.SetPosition(position);
        object.SetLocalScale(scale);
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(mesh);
        renderer.SetMaterial(material);
    }
};

// Only the drawing is timed. The world doesn't advance between the iterations, so each one draws
// the same scene.
void DrawRace(benchmark::State& state)
{
    KeepFreedMemory();    // as the game does
    Race race;
    for (auto _ : state)
        race.graphics.DrawFrame();
}

void race_view_main_ms(benchmark::State& state)
{
    DrawRace(state);
}
// Without further settings, the library counts the CPU time of the thread that runs the benchmark.
BENCHMARK(race_view_main_ms)->Unit(benchmark::kMillisecond);

void race_view_cpu_ms(benchmark::State& state)
{
    DrawRace(state);
}
// This also counts the process's other threads, for example those that a software renderer draws
// with.
BENCHMARK(race_view_cpu_ms)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();
}    // namespace
