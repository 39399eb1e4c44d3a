// The rig that films the minimap: it hangs over the local car, turns with it and looks down on the
// track's ribbon and an icon for each car. These lie on a layer of their own, far below the world.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIMiniMap : public engine::Component
{
    COMPONENT(YxIngameUIMiniMap, engine::Component)

public:
    // Adds rig and ribbon of the active scene's track to it; the rig alone if it has no ribbon.
    static void PutIntoScene();

    void Init(bool);    // when the cars are there

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    struct Icon
    {
        engine::Handle<YxVehicleBase> car;
        engine::Handle<engine::SceneObject> object;
    };

    void Follow(float shareOfGap);

    engine::Handle<engine::Camera> minimapCamera;
    engine::Handle<engine::SceneObject> m_ObjMiniTexture;    // copied for each car
    float m_fRatio = 0.11f;                                  // of the gap, each frame
    glm::vec3 localPosMini{0, -50, 0};                       // its height is the lowest icon's

    engine::Handle<YxVehicleBase> m_Target;
    std::vector<Icon> m_listTranMiniTexture;
};
}    // namespace game
