#include "game/lobby/MenuReadAhead.h"

#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Graphics.h"
#include "engine/widget/picture/Atlas.h"
#include "game/flow/YxSceneMgr.h"

namespace game
{
DESCRIBE(MenuReadAhead, m_Atlases, m_Pictures, m_Layouts, ReadAll)

std::vector<MenuReadAhead::Wish> MenuReadAhead::Wishes() const
{
    std::vector<Wish> wishes;
    for (const auto& [kind, names] : {std::pair(&engine::Atlas::Kind(), &m_Atlases),
                                      std::pair(&engine::Texture::Kind(), &m_Pictures),
                                      std::pair(&engine::Template::Kind(), &m_Layouts)})
        for (const std::string& name : *names)
            wishes.emplace_back(kind, name);
    return wishes;
}

void MenuReadAhead::CheckContent(engine::FieldReader& file) const
{
    for (const auto& [kind, name] : Wishes())
        if (!engine::Content::FindFile(*kind, name))
            file.Complain("there is no " + std::string(kind->name) + " " + name);
}

// Loads one asset every few drawn frames, to keep the lobby's frame rate steady.
engine::Routine MenuReadAhead::ReadAll()
{
    constexpr int PicturesBetween = 2;
    for (const Wish& wish : Wishes())
    {
        const int64_t due = engine::Graphics::PictureCount() + PicturesBetween;
        while (engine::Graphics::PictureCount() < due || YxSceneMgr::IsChangingScene())
            co_await engine::NextFrame();
        m_Held.push_back(engine::Content::Load(*wish.first, wish.second, false));
    }
}
}    // namespace game
