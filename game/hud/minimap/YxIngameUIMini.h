// A car's icon on the minimap: a flat square that faces up.
#pragma once

#include "engine/render/Renderer.h"

namespace game
{
class YxVehicleBase;

class YxIngameUIMini : public engine::Component
{
    COMPONENT(YxIngameUIMini, engine::Component)

public:
    void Init(bool isLocal, const YxVehicleBase& car);

private:
    engine::Handle<engine::MeshRenderer> m_Render;
    // The first texture is for the player's car, the second for the others.
    std::vector<std::shared_ptr<engine::Texture>> m_Texture;
    std::vector<std::shared_ptr<engine::Texture>> m_Texture_TeamColor;    // red, blue
};
}    // namespace game
