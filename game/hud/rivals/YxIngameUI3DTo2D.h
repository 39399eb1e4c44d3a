// Markers that follow objects in the world, and stay at the screen's edge while the objects are out
// of sight.
//
//     MarkerTarget.Send(&object);
#pragma once

#include "game/hud/rivals/WorldOverlay.h"

namespace game
{
class YxIngameUI3DTo2D : public WorldOverlay
{
    COMPONENT(YxIngameUI3DTo2D, WorldOverlay)

public:
    void Event_NavUISetTarget(engine::SceneObject* target);

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;
    void OnDestroy() override;

private:
    struct UIInfo
    {
        engine::Handle<engine::SceneObject> m_TraTarget;
        engine::Handle<engine::SceneObject> m_TraUI;
    };

    std::vector<engine::Handle<engine::SceneObject>> m_arrTrasSprite;    // all markers
    std::vector<UIInfo> m_ListUIInfo;                                    // the markers in use
};
}    // namespace game
