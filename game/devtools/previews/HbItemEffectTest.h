// Shows an item's effect that is made of several pieces. A button or a clip's event calls Play.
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

    void ShowAndStart(const Pieces& pieces, void (*start)(engine::SceneObject&)) const;

    Pieces m_Mesh;               // play their default clips
    Pieces m_Particle;           // emit once
    Pieces m_Custom;             // get the message "Play"
    bool m_AutoEnable = true;    // their renderers are switched on first
};
}    // namespace game
