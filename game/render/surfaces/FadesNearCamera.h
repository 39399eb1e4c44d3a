// For what the camera may come close to, over or beside a kart: it fades out before it fills the
// picture.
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
    struct Part
    {
        std::shared_ptr<engine::Material> material;
        std::string shader;    // while it is whole
    };

    float m_GoneAt = 3.5f;    // metres from the camera
    float m_WholeAt = 7.5f;

    std::vector<Part> m_Parts;    // all below it
    float m_Alpha = -1;           // as they have it
};
}    // namespace game
