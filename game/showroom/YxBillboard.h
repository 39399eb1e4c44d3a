// Turns its object towards the main camera every frame.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxBillboard : public engine::Component
{
    COMPONENT(YxBillboard, engine::Component)

public:
    // Beyond this distance in metres, the object doesn't turn and m_DisObject is hidden; 0 for no
    // limit.
    int Distance = 0;
    engine::Handle<engine::SceneObject> m_DisObject;
    // If true, the object turns about all axes; otherwise, it keeps its initial pitch and roll.
    bool IsForceCamera = false;
    bool IsUI = false;    // shows its back to the camera, as widgets do

protected:
    void OnStart() override { vec = Object().Euler(); }
    void LateFrame(float seconds) override;

private:
    glm::vec3 vec{0};    // the object's world angles
};
}    // namespace game
