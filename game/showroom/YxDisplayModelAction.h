// A staged entrance: the driver arrives in the car, then stands beside it and waves. The event
// ModelActionRequested starts it, and LobbyActionEnded reports its end.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxCharacterDisplayModel;
class YxVehicleDisplayModel;

DESCRIBED_ENUM(ModelActionType, None, LobbyIntro)

class YxDisplayModelAction : public engine::Component
{
    COMPONENT(YxDisplayModelAction, engine::Component)

public:
    static constexpr float ArrivalDistance = 0.65f;

    float MoveActionTime = 1;    // seconds
    // Local positions of the car at the start and at the end of the entrance.
    glm::vec3 StartPos{0};
    glm::vec3 TargetPos{0};

    // Replaces the car and the driver that the template has set.
    void Initialize(const engine::SceneObject& vehicle, const engine::SceneObject& character);
    void UpdateActionType(ModelActionType type);
    bool CheckActionEnd() const;
    void UpdateActionEnd();
    glm::vec3 GetDistance() const;    // absolute in x and z, signed in y

protected:
    void OnCreate() override { m_MoveActionTime = MoveActionTime; }
    void OnEnable() override;
    void OnDisable() override;

private:
    engine::Routine Drive();

    ModelActionType ActionType = ModelActionType::None;
    engine::Handle<YxVehicleDisplayModel> m_ActionVehicle;
    engine::Handle<YxCharacterDisplayModel> m_ActionCharacter;
    float m_MoveActionTime = 0;    // seconds left
};
}    // namespace game
