// For what hangs high over a kart: it fades out near the camera, where it would fill the picture.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class FadesNearCamera : public engine::Component
{
    COMPONENT(FadesNearCamera, engine::Component)

protected:
    void OnStart() override;
    void LateFrame(float seconds) override;

private:
    float m_GoneAt = 3.5f;    // metres from the camera
    float m_WholeAt = 7.5f;

    std::vector<std::shared_ptr<engine::Material>> m_Materials;    // of all below it
};
}    // namespace game
