// The row of viewers for a room's places, far enough apart that each films only its own models.
#pragma once

#include "engine/object/Template.h"
#include "game/showroom/YxModelViewer.h"

namespace game
{
class YxGameRoomModelViewer : public engine::Component
{
    COMPONENT(YxGameRoomModelViewer, engine::Component)

public:
    static YxGameRoomModelViewer* Get();    // that of YxUIMgr; none outside the lobby

    // Made when the place has none, or no longer. None for a place that doesn't exist.
    YxModelViewer* GetModelViewer(int slot);

protected:
    void OnCreate() override;

private:
    std::shared_ptr<engine::Template> modelViewerPrefab;
    int positionOffset = 20;    // metres

    std::array<engine::Handle<YxModelViewer>, 6> m_ModelViewers;
};
}    // namespace game
