/*
 * Creates model viewers on demand, one for each slot, as children of this object. The component
 * registers itself in YxUIMgr when created, and Get finds it there.
 */
#include "game/showroom/YxGameRoomModelViewer.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(YxGameRoomModelViewer, modelViewerPrefab, positionOffset)

void YxGameRoomModelViewer::OnCreate()
{
    if (YxUIMgr* const screens = YxUIMgr::Get())
        screens->gameRoomModelViewer = this;
}

YxGameRoomModelViewer* YxGameRoomModelViewer::Get()
{
    const YxUIMgr* const screens = YxUIMgr::Get();
    return screens ? dynamic_cast<YxGameRoomModelViewer*>(screens->gameRoomModelViewer.Get())
                   : nullptr;
}

YxModelViewer* YxGameRoomModelViewer::GetModelViewer(int slot)
{
    if (slot < 0 || slot >= std::ssize(m_ModelViewers))
        return nullptr;
    engine::Handle<YxModelViewer>& viewer = m_ModelViewers[size_t(slot)];
    // A viewer that is about to be destroyed counts as absent, so the slot gets a new one at once.
    if (viewer && !viewer->Object().IsMarkedForDestruction())
        return viewer.Get();

    engine::SceneObject* const made = engine::Instantiate(modelViewerPrefab, &Object());
    if (!made)
        return nullptr;
    // With the default offset, slot 0 stands at 0 and slot 2 at 40 metres to the right.
    made->SetLocalPosition(engine::Right * float(slot * positionOffset));
    made->SetLocalScale(glm::vec3(1));
    viewer = made->Get<YxModelViewer>();
    return viewer.Get();
}
}    // namespace game
