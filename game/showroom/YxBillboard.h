// Turns its object toward the main camera in every frame.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxBillboard : public engine::Component
{
    COMPONENT(YxBillboard, engine::Component)

public:
    int Distance = 0;    // metres beyond which it rests and m_DisObject is hidden; 0: none
    engine::Handle<engine::SceneObject> m_DisObject;
    bool IsForceCamera = false;    // about all axes; else it keeps the pitch and roll of its start
    bool IsUI = false;             // it is seen from behind, as widgets are

protected:
    void OnStart() override { vec = Object().Euler(); }
    void LateFrame(float seconds) override;

private:
    glm::vec3 vec{0};    // its angles in the world
};
}    // namespace game
