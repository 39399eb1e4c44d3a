// Previews an item effect made of several pieces. The scene's button calls Play.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbItemEffectTest : public engine::Component
{
    COMPONENT(HbItemEffectTest, engine::Component)

public:
    void Play();

private:
    using Pieces = std::vector<engine::Handle<engine::SceneObject>>;

    void ShowAndPlay(const Pieces& pieces, void (*start)(engine::SceneObject&)) const;

    Pieces m_Mesh;               // pieces that play their default clips
    Pieces m_Particle;           // pieces that emit particles once
    Pieces m_Custom;             // pieces that receive the message "Play"
    bool m_AutoEnable = true;    // Play also enables the pieces' renderers
};
}    // namespace game
