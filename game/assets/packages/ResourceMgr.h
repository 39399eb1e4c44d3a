// The front of the packages: brings them up to date behind the loading screen, and is the component
// on which their fetches run.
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
    // Lets go of all packages: the title does so each time it begins.
    void Initialize();
    bool IsInitialized() const { return m_IsInitialized; }

    // From where BundleMgr's load type says. The loading screen stays if nothing was downloaded.
    // After a failure this waits for ever behind the popup that ends the game.
    static engine::Routine LoadOrDownloadBundles();

    // Runs a fetch for as long as the game runs, whatever becomes of whoever asked for it.
    static void HandleLoadBundle(engine::Routine routine);

    // Hands the new screen over in a later frame; none if there is no such template.
    void LoadUIAsync(std::string path, std::function<void(engine::SceneObject*)> onComplete,
                     engine::SceneObject* parent);
    static std::shared_ptr<engine::Atlas> LoadAtlas(const std::string& atlasName);

protected:
    void OnDestroy() override;

private:
    bool m_IsInitialized = false;
};
}    // namespace game
