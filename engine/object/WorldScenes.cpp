// The world's scenes: loading, unloading, and objects that survive scene changes.
#include "engine/object/Template.h"
#include "engine/object/World.h"

namespace engine
{
// Adds, fills and removes scenes, each of which owns its root objects. Requests to load, unload or
// replace scenes only queue a function, and RunSceneOperations runs the queue early in the next
// frame, so no scene vanishes under a running hook. The caller and the queued function share a
// SceneOperation, through which the caller sees the result. Objects that outlive scene changes sit
// in a scene with this reserved name, which ReplaceScenes leaves alone and RemoveScene never picks
// as the next active one.
static const std::string PersistentSceneName = "Kept for ever";

std::vector<SceneObject*> Scene::Roots() const
{
    std::vector<SceneObject*> roots;
    for (const auto& root : m_Roots)
        roots.push_back(root.get());
    return roots;
}

SceneObject& Scene::Add(std::string name)
{
    SceneObject& root = Add(SceneObject::CreateOriginal(std::move(name)));
    // The other overload leaves activation to its caller.
    root.RefreshActive();
    return root;
}

SceneObject& Scene::Add(std::unique_ptr<SceneObject> root)
{
    m_Roots.push_back(std::move(root));
    m_Roots.back()->EnterScene(this);
    return *m_Roots.back();
}

Scene& World::ActiveScene()
{
    // Needs no null check: the constructor adds a scene, and RemoveScene chooses a successor
    // before it destroys anything.
    return *m_ActiveScene;
}

Scene* World::FindScene(std::string_view name) const
{
    // If several scenes share the name, the one added first is found.
    const auto found = std::ranges::find(
        m_Scenes, name, [](const auto& scene) -> std::string_view { return scene->Name(); });
    return found == m_Scenes.end() ? nullptr : found->get();
}

std::vector<Scene*> World::Scenes() const
{
    std::vector<Scene*> scenes;
    for (const auto& scene : m_Scenes)
        scenes.push_back(scene.get());
    return scenes;
}

Scene& World::AddScene(std::string name)
{
    // The constructor is private, so make_unique can't call it. Scenes are held by pointer and
    // keep their address when the list grows.
    m_Scenes.push_back(std::unique_ptr<Scene>(new Scene(std::move(name))));
    m_ActiveScene = m_Scenes.back().get();
    return *m_ActiveScene;
}

std::shared_ptr<SceneOperation> World::LoadScene(const std::string& name)
{
    const std::string file = "Scenes/" + name;
    // Checked right away, so that an unknown name gives null instead of an operation. "Track" is
    // looked up as "Scenes/Track".
    if (!Content::FindFile(Template::Kind(), file))
        return nullptr;
    const auto operation = std::make_shared<SceneOperation>();
    m_SceneOperations.push_back(
        [this, name, file, operation]
        {
            // The new scene is active before it is filled, so objects that its OnCreate hooks add
            // to the active scene land in it. If the content can't be loaded, the scene stays
            // empty.
            Scene& scene = AddScene(name);
            if (const auto content = Content::Load<Template>(file))
                scene.Fill(*content);
            // Filled in before SceneLoaded, whose callbacks may look at the operation.
            operation->scene = &scene;
            operation->progress = 1;
            operation->isDone = true;
            SceneLoaded(scene);
        });
    return operation;
}

std::shared_ptr<SceneOperation> World::UnloadScene(const std::string& name)
{
    if (!FindScene(name))
        return nullptr;
    const auto operation = std::make_shared<SceneOperation>();
    m_SceneOperations.push_back(
        [this, name, operation]
        {
            // Looks the scene up again, because an earlier operation in the queue may have removed
            // it. The operation counts as done either way.
            if (Scene* scene = FindScene(name))
                RemoveScene(*scene);
            operation->progress = 1;
            operation->isDone = true;
        });
    return operation;
}

std::shared_ptr<SceneOperation> World::ReplaceScenes(const std::string& name)
{
    if (!Content::FindFile(Template::Kind(), "Scenes/" + name))
        return nullptr;
    m_SceneOperations.push_back(
        [this]
        {
            // Loops over a copy, because RemoveScene changes the list of scenes.
            for (Scene* scene : Scenes())
                if (scene->Name() != PersistentSceneName)
                    RemoveScene(*scene);
        });
    // Queued behind the removal, so the old scenes are gone before the new one is created.
    return LoadScene(name);
}

void World::RunSceneOperations()
{
    // Operations queued by these functions go into the emptied list and wait for the next frame.
    for (const auto& operation : std::exchange(m_SceneOperations, {}))
        operation();
}

// Runs all OnCreate hooks of the scene before its first OnEnable hook.
void Scene::Fill(const Template& content)
{
    // The template is shared, so its tree is copied. The copy's root only carries the children and
    // is freed at the end.
    const std::unique_ptr<SceneObject> all = CopyTree(content.Root());
    std::vector<SceneObject*> roots;
    for (SceneObject* child : all->Children())
    {
        m_Roots.push_back(child->Detach());
        child->EnterScene(this);
        if (child->IsActive())
            roots.push_back(child);
    }
    // One call for all active roots keeps that order across the whole scene, not just within each
    // tree.
    SceneObject::Activate(roots);
}

// If the active scene is removed, another one becomes active first, because objects created by
// OnDestroy hooks go there.
void World::RemoveScene(Scene& scene)
{
    if (m_ActiveScene == &scene)
    {
        m_ActiveScene = nullptr;
        // Doesn't stop at the first match, so the scene added last wins.
        for (const auto& each : m_Scenes)
            if (each.get() != &scene && each->Name() != PersistentSceneName)
                m_ActiveScene = each.get();
        if (!m_ActiveScene)
            AddScene("Main");
    }
    // OnDestroy hooks may add roots here, so this runs until none are left.
    while (!scene.m_Roots.empty())
        DestroyNow(*scene.m_Roots.front());
    std::erase_if(m_Scenes, [&](const auto& each) { return each.get() == &scene; });
}

void World::MoveToScene(SceneObject& root, Scene& scene)
{
    if (root.m_Scene == &scene)
        return;
    std::unique_ptr<SceneObject> self = root.Detach();
    scene.m_Roots.push_back(std::move(self));
    root.EnterScene(&scene);
}

void World::KeepAcrossScenes(SceneObject& object)
{
    Scene* const active = m_ActiveScene;
    Scene* persistentScene = FindScene(PersistentSceneName);
    if (!persistentScene)
        persistentScene = &AddScene(PersistentSceneName);
    // AddScene made the new scene active, which must not show outside.
    m_ActiveScene = active;
    // MoveToScene does nothing for an object that is already in the target scene, so the parent
    // has to be cleared separately.
    object.SetParent(nullptr);
    MoveToScene(object, *persistentScene);
}
}    // namespace engine
