/*
 * Measures what the engine itself costs per frame hook, waiting routine, copied object and call by
 * name. Each benchmark builds its own world of objects that carry MinimalComponent, and does its
 * set-up before the timed loop. The hook and routine figures come from running whole frames of
 * 1/60 s, the other two from calling the engine directly. Objects are created without naming a
 * world, so the local World has to exist first.
 */
#include "engine/object/Template.h"
#include "engine/object/World.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace
{
// Does as little as a component can, so that the figures only show the engine's overhead.
class MinimalComponent : public Component
{
    COMPONENT(MinimalComponent, Component)

public:
    int m_Frames = 0;
    float m_Gain = 1;
    Handle<SceneObject> m_Target;

protected:
    void Frame(float seconds) override { ++m_Frames; }

private:
    void OnHit(int damage) { m_Frames += damage; }
    Routine WaitFor(float seconds)
    {
        while (true)
            co_await Seconds(seconds);
    }
};
// Start and Call find the methods by these names, so the strings in the benchmarks below must
// match them.
DESCRIBE(MinimalComponent, m_Gain, m_Target, OnHit, WaitFor)

constexpr double Frame = 1.0 / 60;

// 10,000 components with a frame hook.
void frame_hooks_ms(benchmark::State& state)
{
    World world;
    for (int i = 0; i < 10000; ++i)
        SceneObject::Create("X").Add<MinimalComponent>();
    // One frame runs unmeasured, so that work done only in the components' first frame stays out
    // of the figure.
    world.RunFrame(Frame);
    for (auto _ : state)
        world.RunFrame(Frame);
}
BENCHMARK(frame_hooks_ms)->Unit(benchmark::kMillisecond);

// 10,000 routines, of which 100 are due every frame.
void routines_ms(benchmark::State& state)
{
    World world;
    for (int i = 0; i < 10000; ++i)
    {
        MinimalComponent& component = SceneObject::Create("X").Add<MinimalComponent>();
        // Keeps the components' frame hooks out of the figure, which is about routines that wait.
        component.SetEnabled(false);
        component.Start("WaitFor", 100.0f / 60);
        // Staggers the routines. Each group of 100 starts one frame after the previous one and
        // waits for 100 frames, so the 100 groups fall due in turn, one per frame.
        if (i % 100 == 99)
            world.RunFrame(Frame);
    }
    for (auto _ : state)
        world.RunFrame(Frame);
}
BENCHMARK(routines_ms)->Unit(benchmark::kMillisecond);

// Copies 200 objects, whose 400 components refer to them. Destroying the copies isn't measured.
void template_copy_ms(benchmark::State& state)
{
    World world;
    const std::shared_ptr<SceneObject> original = SceneObject::CreateOriginal("Root");
    SceneObject* parent = original.get();
    for (int i = 0; i < 200; ++i)
    {
        // The first object is the root itself, whose target is then also itself. Every tenth
        // object becomes the next parent: the root holds objects 1 to 10, object 10 holds 11 to
        // 20, and so on.
        SceneObject& object =
            i == 0 ? *original : parent->AdoptOriginal(SceneObject::CreateOriginal("X"));
        object.Add<MinimalComponent>().m_Target = *parent;
        object.Add<MinimalComponent>().m_Target = object;
        if (i % 10 == 0)
            parent = &object;
    }
    for (auto _ : state)
    {
        SceneObject* const copy = Instantiate(original.get());
        // The copy is destroyed in each iteration, so that copies don't pile up in the world. The
        // frame of zero length runs within the pause, too.
        state.PauseTiming();
        copy->DestroyNow();
        world.RunFrame(0);
        state.ResumeTiming();
    }
}
BENCHMARK(template_copy_ms)->Unit(benchmark::kMillisecond);

// Calls a method by name on each of 10 objects.
void call_by_name_us(benchmark::State& state)
{
    World world;
    std::vector<MinimalComponent*> components;
    for (int i = 0; i < 10; ++i)
        components.push_back(&SceneObject::Create("X").Add<MinimalComponent>());
    for (auto _ : state)
    {
        // Building the argument is part of the measured time, and one iteration covers all ten
        // calls.
        const std::array<Value, 1> arguments{1};
        for (MinimalComponent* component : components)
            component->Call("OnHit", arguments);
    }
}
BENCHMARK(call_by_name_us)->Unit(benchmark::kMicrosecond);
}    // namespace
