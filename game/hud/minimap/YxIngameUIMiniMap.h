// The camera rig of the minimap: it follows and turns with the local car, and looks down on a
// ribbon of the track and an icon for each car. Ribbon and icons are on a separate layer, far below
// the world.
#pragma once

#include "engine/render/Camera.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIMiniMap : public engine::Component
{
    COMPONENT(YxIngameUIMiniMap, engine::Component)

public:
    // Adds the minimap's camera to the scene, and the track's ribbon if there is one.
    static void AddToActiveScene();

    void Init(bool);    // called when the cars have been created

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    struct Icon
    {
        engine::Handle<YxVehicleBase> car;
        engine::Handle<engine::SceneObject> object;
    };

    void Follow(float followFraction);

    engine::Handle<engine::Camera> minimapCamera;
    engine::Handle<engine::SceneObject> m_ObjMiniTexture;    // template of the cars' icons
    // In each frame, the camera and the icons cover this fraction of the distance to their cars.
    float m_fRatio = 0.11f;
    // Only y is used: the height of the lowest icon.
    glm::vec3 localPosMini{0, -50, 0};

    engine::Handle<YxVehicleBase> m_Target;
    std::vector<Icon> m_listTranMiniTexture;
};
}    // namespace game
