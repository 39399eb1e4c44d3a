// Updates the packages while the loading screen is shown, and runs the routines that fetch them.
#pragma once

#include "game/core/YxComponentSingleton.h"

namespace engine
{
class Atlas;
class Template;
}    // namespace engine

namespace game
{
class ResourceMgr : public YxComponentSingleton<ResourceMgr>
{
    COMPONENT(ResourceMgr, YxComponentSingleton)

public:
    // Releases all packages. The title screen calls this each time it starts.
    void Initialize();
    bool IsInitialized() const { return m_IsInitialized; }

    // Brings all packages up to date, from the source that BundleMgr's load type selects. The
    // loading screen stays visible if nothing was downloaded. After a failed download, this waits
    // forever behind the popup that quits the game.
    static engine::Routine LoadOrDownloadBundles();

    // Runs a fetch to its end, even if its caller is destroyed. While the world is ending, the
    // fetch is dropped.
    static void HandleLoadBundle(engine::Routine routine);

    // Passes the new screen to `onComplete` in a later frame; null if there is no such template or
    // `parent` has been destroyed.
    void LoadUIAsync(std::string path, std::function<void(engine::SceneObject*)> onComplete,
                     engine::SceneObject* parent);
    static std::shared_ptr<engine::Atlas> LoadAtlas(const std::string& atlasName);

protected:
    void OnDestroy() override;

private:
    bool m_IsInitialized = false;
};
}    // namespace game
