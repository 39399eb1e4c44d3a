// A ribbon of light that rises from the road behind a drifting wheel and shrinks away. Its colour
// shows the drift's level.
#pragma once

#include "engine/render/Renderer.h"

#include <deque>

namespace game
{
class YxDriftEffect : public engine::Component
{
    COMPONENT(YxDriftEffect, engine::Component)

public:
    YxDriftEffect() { SetHookOrder(1000); }    // runs after the code that calls AddDriftEffect

    // Extends the ribbon behind the wheel to `foot`, a point on the road. Call this in each frame
    // while the ribbon grows.
    void AddDriftEffect(const glm::vec3& foot, const glm::vec3& normal, int driftLevel);
    void Clear();

protected:
    void OnCreate() override;
    void LateFrame(float seconds) override;

private:
    struct markSection
    {
        glm::vec3 pos;    // where the section meets the road
        glm::vec3 normal;
        float age = 0;
    };
    void Rebuild();
    float AlphaOf(size_t index) const;

    std::vector<std::shared_ptr<engine::Material>> EffectMaterials;    // by drift level, 0 to 3
    float markMaxWidth = 1;    // height of the ribbon at the wheel, in metres
    float markMinWidth = 0.1f;
    float LifeTime = 0.24f;    // seconds
    engine::Handle<engine::DynamicMesh> m_Mesh;
    std::deque<markSection> drifteffects;    // oldest first; the last one moves with the wheel
};
}    // namespace game
