// The running game: its scenes, its clock, and the order of a frame.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Clock.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/RoutineRunner.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine
{
class World;

// A loaded scene: a list of object trees.
class Scene
{
public:
    const std::string& Name() const { return m_Name; }
    std::vector<SceneObject*> Roots() const;
    SceneObject& Add(std::string name);
    SceneObject& Add(std::unique_ptr<SceneObject> root);    // doesn't activate it

    // Copies the children of the template's root into the scene.
    void Fill(const Template& content);

private:
    friend class SceneObject;
    friend class World;
    explicit Scene(std::string name) : m_Name(std::move(name)) {}

    std::string m_Name;
    std::vector<std::unique_ptr<SceneObject>> m_Roots;
};

// The progress of loading or unloading a scene, which happens at the start of the next frame.
struct SceneOperation
{
    float progress = 0;
    bool isDone = false;
    Scene* scene = nullptr;    // null until a scene is loaded
};

// The points of the frame at which other parts of the engine run.
enum class Phase
{
    Input,
    Simulate,    // one physics step
    Contacts,    // reports a physics step's contacts
    Tweens,
    Clips,
    Draw,
    Count
};

class World
{
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // There is one world at a time. Find returns null before it is created and after it is
    // destroyed.
    static World& Get();
    static World* Find();

    Clock& Time() { return m_Clock; }
    RoutineRunner& Routines() { return m_Routines; }

    // Runs one frame. The function's body shows the order of its steps.
    void RunFrame(double realSeconds);
    // Runs frames of 1/60 s as fast as possible.
    void RunSeconds(double seconds);

    // Calls the function in this phase of each frame, or of each physics step for Simulate and
    // Contacts. Functions run in the order in which they were added.
    void AddPhaseCallback(Phase phase, std::function<void()> callback);

    // --- scenes ---
    Scene& ActiveScene();    // by default the scene loaded last; there is always one
    void SetActiveScene(Scene& scene) { m_ActiveScene = &scene; }
    Scene* FindScene(std::string_view name) const;
    std::vector<Scene*> Scenes() const;
    Scene& AddScene(std::string name);    // empty; becomes the active scene
    // Null for an unknown name.
    std::shared_ptr<SceneOperation> LoadScene(const std::string& name);
    std::shared_ptr<SceneOperation> UnloadScene(const std::string& name);
    // First unloads all scenes, except for objects given to KeepAcrossScenes.
    std::shared_ptr<SceneOperation> ReplaceScenes(const std::string& name);
    void MoveToScene(SceneObject& root, Scene& scene);
    void KeepAcrossScenes(SceneObject& object);    // survives all scene changes
    CallbackList<Scene&> SceneLoaded;

    // Return the first component of this type, or all of them, on active objects in the loaded
    // scenes.
    template <class T> T* FindComponent() const
    {
        const auto all = FindComponents<T>();
        return all.empty() ? nullptr : all.front();
    }
    template <class T> std::vector<T*> FindComponents() const;

    // --- the program ---
    void NotifyApplicationPause(bool paused, float secondsInBackground = 0);
    bool IsInBackground() const { return m_IsInBackground; }
    // Ends the program at the end of the frame, or after some real time.
    void Quit(float afterSeconds = 0);
    bool WantsToQuit() const { return m_WantsToQuit; }
    // True once OnQuit has been called and the scenes are being destroyed.
    bool IsEnding() const { return m_IsEnding; }

    // --- for engine code ---
    // Calls a hook, and logs any exception that it throws.
    template <class... Parameters, class... Arguments>
    static void CallHook(Component& component, void (Component::*hook)(Parameters...),
                         Arguments&&... arguments)
    {
        try
        {
            (component.*hook)(std::forward<Arguments>(arguments)...);
        }
        catch (...)
        {
            LogHookError(component);
        }
    }
    void CallAfter(const Handle<Thing>& owner, float seconds, std::string name,
                   std::function<void()> call);
    void CancelCalls(const Handle<Thing>& owner, std::string_view name);

    // Seconds that each class spent in its frame and physics hooks in the latest frame, slowest
    // first. Only measured with the switch "timings" on.
    std::vector<std::pair<std::string, double>> SlowestClasses() const;

private:
    friend class Component;
    friend class SceneObject;

    // The components with one kind of hook, in call order.
    struct HookList
    {
        std::vector<Component*> members;
        std::vector<Component*> added;    // components added since the hooks last ran; unsorted
    };
    struct DelayedCall
    {
        double time;
        Handle<Thing> owner;
        std::string name;
        std::function<void()> call;
    };

    static void LogHookError(const Component& component);

    // Calls a hook on all components whose OnCreate has run.
    template <class... Parameters>
    void NotifyAll(Search search, void (Component::*hook)(Parameters...), Parameters... arguments)
    {
        NotifyAll(search, [&](Component& component) { CallHook(component, hook, arguments...); });
    }
    void NotifyAll(Search search, const std::function<void(Component&)>& notify);
    void Create(Component& component);
    void Enable(Component& component);
    void Disable(Component& component);
    void Register(Component& component);
    void RunStartHooks();
    void RunPhysicsStep();
    void RunHooks(HookList& list, void (Component::*hook)(float), float seconds);
    void RunPhase(Phase phase);
    void RunDelayedCalls();
    void RunSceneOperations();
    void RemoveScene(Scene& scene);
    void DestroyNow(SceneObject& object);
    void DestroyNow(Component& component);
    void NotifyDestroyed(Component& component);
    void MarkAsDead(Component& component);
    void DestroyMarked();
    void FreeDeadThings();

    Clock m_Clock;
    RoutineRunner m_Routines{m_Clock};
    std::vector<std::unique_ptr<Scene>> m_Scenes;
    Scene* m_ActiveScene = nullptr;
    std::array<std::vector<std::function<void()>>, size_t(Phase::Count)> m_PhaseCallbacks;
    HookList m_PhysicsHooks;
    HookList m_FrameHooks;
    HookList m_LateHooks;
    std::vector<Handle<Component>> m_UnstartedComponents;
    std::vector<Handle<SceneObject>> m_ObjectsToDestroy;
    std::vector<Handle<Component>> m_ComponentsToDestroy;
    std::vector<Handle<SceneObject>> m_InterpolatedObjects;
    std::vector<DelayedCall> m_DelayedCalls;
    std::vector<std::function<void()>> m_SceneOperations;
    // Dead, but perhaps still in use: freed at the end of the frame, or once no routine needs them.
    std::vector<std::unique_ptr<SceneObject>> m_DeadObjects;
    std::vector<std::unique_ptr<Component>> m_DeadComponents;
    std::map<const ClassInfo*, double> m_SecondsOfClass;
    double m_QuitTime = Infinity;
    bool m_IsInBackground = false;
    bool m_WantsToQuit = false;
    bool m_IsEnding = false;
};

template <class T> std::vector<T*> World::FindComponents() const
{
    std::vector<T*> all;
    for (const auto& scene : m_Scenes)
        for (SceneObject* root : scene->Roots())
            if (root->IsActiveInTree())
            {
                const auto below = root->GetAllInSubtree<T>(Search::ActiveOnly);
                all.insert(all.end(), below.begin(), below.end());
            }
    return all;
}
}    // namespace engine
