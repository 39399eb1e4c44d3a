// Fades out its object as the camera comes close, so that the object doesn't fill the view.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class FadesNearCamera : public engine::Component
{
    COMPONENT(FadesNearCamera, engine::Component)

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    void Fade(float alpha);

    struct Part
    {
        std::shared_ptr<engine::Material> material;
        std::string shader;    // the material's shader while it is opaque
    };

    float m_GoneAt = 3.5f;     // invisible at this distance from the camera, in metres
    float m_WholeAt = 7.5f;    // opaque at this distance, in metres

    std::vector<Part> m_Parts;    // all materials in the object's subtree
    float m_Alpha = -1;           // current alpha of the materials
};
}    // namespace game
