// An obstacle on or beside the road, such as a barrel or an item. ObstaclePlanner plans paths
// around it.
#pragma once

#include "engine/physics/Collider.h"
#include "game/track/TracedCar.h"

namespace game
{
class YxTrackObject : public engine::Component
{
    COMPONENT(YxTrackObject, engine::Component)

public:
    enum class PathDir : int32_t    // the side on which cars pass the object
    {
        None,
        Left,
        Right
    };
    DESCRIBE_NESTED_ENUM(PathDir, None, Left, Right)

    engine::Collider* GetCollider() const { return m_Collider.Get(); }
    glm::vec3 GetVelocity() const { return glm::vec3(0); }    // track objects don't move
    bool IsCheckPlayerType(DqPlayerType type) const;

    bool m_UseBouncyMaterial = true;
    PathDir m_Dir = PathDir::None;
    float m_OffsetVehicleWidth = 0;    // metres of clearance on each side; 0 for the default
    std::vector<DqPlayerType> m_CheckPlayerTypeList{DqPlayerType::AI, DqPlayerType::REMOTE};
    bool m_IsItem = false;         // ignored by cars in a dragon rush and by the finish camera
    bool m_bStaticArea = false;    // the area to avoid is aligned with the box collider
    // If true, cars keep avoiding the object while they drive past it, within m_fRadius metres of
    // its position.
    bool m_bCheckUntilFar = false;
    float m_fRadius = 0;
    // If set for x or z, the size along that axis depends on the object's rotation. y has no
    // effect.
    std::array<bool, 3> m_bDynamicSize{};

protected:
    void OnStart() override;

private:
    engine::Handle<engine::Collider> m_Collider;
};
}    // namespace game
