/*
 * Combines the three lists of names into one list of requests, which serves both the content check
 * and the loading, so that both cover the same assets.
 */
#include "game/lobby/MenuReadAhead.h"

#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Graphics.h"
#include "engine/widget/picture/Atlas.h"
#include "game/flow/YxSceneMgr.h"

namespace game
{
DESCRIBE(MenuReadAhead, m_Atlases, m_Pictures, m_Layouts, ReadAll)

std::vector<MenuReadAhead::AssetRequest> MenuReadAhead::AssetRequests() const
{
    std::vector<AssetRequest> requests;
    // Layouts come last. A layout is loaded together with its pictures, so having those in memory
    // already leaves less work for its frame.
    for (const auto& [kind, names] : {std::pair(&engine::Atlas::Kind(), &m_Atlases),
                                      std::pair(&engine::Texture::Kind(), &m_Pictures),
                                      std::pair(&engine::Template::Kind(), &m_Layouts)})
        for (const std::string& name : *names)
            requests.emplace_back(kind, name);
    return requests;
}

void MenuReadAhead::CheckContent(engine::FieldReader& file) const
{
    for (const auto& [kind, name] : AssetRequests())
        if (!engine::Content::FindFile(*kind, name))
            file.ReportProblem("there is no " + std::string(kind->name) + " " + name);
}

// Loads one asset every few drawn frames, to keep the lobby's frame rate steady.
engine::Routine MenuReadAhead::ReadAll()
{
    constexpr int FramesBetweenLoads = 2;
    for (const AssetRequest& request : AssetRequests())
    {
        // If 100 frames have been drawn, the next load waits until the count is 102. A scene
        // change extends the wait, however many frames it takes.
        const int64_t due = engine::Graphics::DrawnFrameCount() + FramesBetweenLoads;
        while (engine::Graphics::DrawnFrameCount() < due || YxSceneMgr::IsChangingScene())
            co_await engine::NextFrame();
        // Keeping the pointer is what keeps the asset in memory.
        m_LoadedAssets.push_back(engine::Content::Load(*request.first, request.second, false));
    }
}
}    // namespace game
