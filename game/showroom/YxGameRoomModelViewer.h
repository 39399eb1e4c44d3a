// The model viewers for the slots of a room, in a row and far enough apart that each camera sees
// only its own models.
#pragma once

#include "engine/object/Template.h"
#include "game/showroom/YxModelViewer.h"

namespace game
{
class YxGameRoomModelViewer : public engine::Component
{
    COMPONENT(YxGameRoomModelViewer, engine::Component)

public:
    static YxGameRoomModelViewer* Get();    // the instance set in YxUIMgr; null outside the lobby

    // Creates the viewer if the slot has none. Null if there is no such slot.
    YxModelViewer* GetModelViewer(int slot);

protected:
    void OnCreate() override;

private:
    std::shared_ptr<engine::Template> modelViewerPrefab;
    int positionOffset = 20;    // metres

    std::array<engine::Handle<YxModelViewer>, 6> m_ModelViewers;
};
}    // namespace game
