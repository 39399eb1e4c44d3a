/*
 * Runs the lobby entrance as a routine that is driven by a countdown. UpdateActionType seats the
 * driver, puts the car at StartPos and starts Drive, which moves the car each frame until
 * CheckActionEnd is true. UpdateActionEnd then lets the driver out through the controller, reports
 * the end and starts the show clip. Both car and driver must be set before a LobbyIntro request.
 */
#include "game/showroom/YxDisplayModelAction.h"

#include "engine/object/World.h"
#include "game/core/YxEventManager.h"
#include "game/data/YxGlobals.h"
#include "game/showroom/ShowroomEvents.h"
#include "game/showroom/YxDisplayModelController.h"

namespace game
{
DESCRIBE(YxDisplayModelAction, MoveActionTime, StartPos, TargetPos, m_ActionVehicle,
         m_ActionCharacter, Drive)

void YxDisplayModelAction::OnEnable()
{
    ModelActionRequested.Subscribe(*this, &YxDisplayModelAction::UpdateActionType);
}

void YxDisplayModelAction::OnDisable()
{
    YxEventManager::Init().RemoveEventListener(*this);
}

void YxDisplayModelAction::Initialize(const engine::SceneObject& vehicle,
                                      const engine::SceneObject& character)
{
    m_ActionVehicle = vehicle.Get<YxVehicleDisplayModel>();
    m_ActionCharacter = character.Get<YxCharacterDisplayModel>();
}

void YxDisplayModelAction::UpdateActionType(ModelActionType type)
{
    ActionType = type;
    // A new request of either type cancels the drive under way, without running UpdateActionEnd
    // for it.
    Stop(&YxDisplayModelAction::Drive);
    if (type != ModelActionType::LobbyIntro)
        return;
    // OnDisplayCharacterSit switches between standing and sitting, so the driver must stand first.
    m_ActionCharacter->StandCharacter();
    YxGlobals::DisplayModelController->OnDisplayCharacterSit(YxDisplayModelInfo::LobbySit);
    // The controller places its car immediately in OnDisplayCharacterSit, so StartPos must be set
    // after that call.
    m_ActionVehicle->Object().SetLocalPosition(StartPos);
    m_MoveActionTime = MoveActionTime;
    Start(&YxDisplayModelAction::Drive);
}

engine::Routine YxDisplayModelAction::Drive()
{
    while (!CheckActionEnd())
    {
        co_await engine::NextFrame();
        m_MoveActionTime -= engine::World::Get().Time().FrameTime();
        // The quotient is the share of time left: with 0.25 of 1 second left, the car has covered
        // three quarters of the way. If MoveActionTime is 0, the loop ends before this division.
        m_ActionVehicle->Object().SetLocalPosition(
            engine::Lerp(TargetPos, StartPos, m_MoveActionTime / MoveActionTime));
    }
    UpdateActionEnd();
}

bool YxDisplayModelAction::CheckActionEnd() const
{
    // Arrival can come before the time is up. On a way of 10 units in 1 second, the car is within
    // 0.65 units of TargetPos when 0.065 seconds are left.
    return m_MoveActionTime <= 0 || (ActionType == ModelActionType::LobbyIntro &&
                                     engine::Distance(m_ActionVehicle->Object().LocalPosition(),
                                                      TargetPos) <= ArrivalDistance);
}

void YxDisplayModelAction::UpdateActionEnd()
{
    if (ActionType != ModelActionType::LobbyIntro)
        return;
    // Toggles the seat, so this may run only once per entrance; a second call would seat the
    // driver again.
    YxGlobals::DisplayModelController->OnDisplayCharacterSit(YxDisplayModelInfo::Lobby);
    LobbyActionEnded.Send(false);
    // Must come after OnDisplayCharacterSit, which starts the default clip.
    m_ActionCharacter->PlayShowAnimation(false);
}

glm::vec3 YxDisplayModelAction::GetDistance() const
{
    const glm::vec3 offset = TargetPos - StartPos;
    return {std::abs(offset.x), offset.y, std::abs(offset.z)};
}
}    // namespace game
