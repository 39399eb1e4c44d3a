// A lamp of a car. Its mesh comes with two materials, unlit and lit, and shows one at a time.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class VehicleLight
{
public:
    void SetMesh(engine::MeshRenderer* renderer);    // it begins unlit
    void Enable(bool lit);
    void Save();    // gives the mesh both materials back

private:
    engine::Handle<engine::MeshRenderer> m_Renderer;
    std::shared_ptr<engine::Material> m_CopyOff;
    std::shared_ptr<engine::Material> m_CopyOn;
};
}    // namespace game
