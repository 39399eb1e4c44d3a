// Markers that follow objects of the world, and wait at the screen's edge for those out of sight.
//
//     MarkerTarget.Send(&object);
#pragma once

#include "game/hud/rivals/OverTheWorld.h"

namespace game
{
class YxIngameUI3DTo2D : public OverTheWorld
{
    COMPONENT(YxIngameUI3DTo2D, OverTheWorld)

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

    std::vector<engine::Handle<engine::SceneObject>> m_arrTrasSprite;    // the markers
    std::vector<UIInfo> m_ListUIInfo;                                    // those in use
};
}    // namespace game
