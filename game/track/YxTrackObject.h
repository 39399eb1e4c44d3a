// Something on or beside the road that cars avoid or bump into: a barrel, an item that lies there.
#pragma once

#include "engine/physics/Collider.h"
#include "game/track/TracedCar.h"

namespace game
{
class YxTrackObject : public engine::Component
{
    COMPONENT(YxTrackObject, engine::Component)

public:
    enum class PathDir : int32_t    // the side of the road that it belongs to
    {
        None,
        Left,
        Right
    };
    DESCRIBE_NESTED_ENUM(PathDir, None, Left, Right)

    engine::Collider* GetCollider() const { return m_Collider.Get(); }
    glm::vec3 GetVelocity() const { return glm::vec3(0); }    // all of them stand still
    bool IsCheckPlayerType(DqPlayerType type) const;

    bool m_UseBouncyMaterial = true;
    PathDir m_Dir = PathDir::None;
    float m_OffsetVehicleWidth = 0;    // metres to keep clear on each side; 0: as usual
    std::vector<DqPlayerType> m_CheckPlayerTypeList{DqPlayerType::AI, DqPlayerType::REMOTE};
    bool m_IsItem = false;            // cars in a dragon rush and the camera ignore it
    bool m_bStaticArea = false;       // an area of fixed size
    bool m_bCheckUntilFar = false;    // also watched behind the car, as far as m_fRadius
    float m_fRadius = 0;
    std::array<bool, 3> m_bDynamicSize{};    // axes along which its size follows its rotation

protected:
    void OnStart() override;

private:
    engine::Handle<engine::Collider> m_Collider;
};
}    // namespace game
