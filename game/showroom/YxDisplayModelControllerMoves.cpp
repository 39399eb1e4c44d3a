// Moves the models, the stand and the camera to their places.
#include "game/showroom/YxDisplayModelController.h"

#include "engine/render/Camera.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/tween/ValueTweens.h"
#include "engine/widget/InterfaceRoot.h"
#include "game/showroom/YxDragRotator.h"

namespace game
{
// Turns a placement into a move of 0.35 seconds. An empty pose becomes a default Place, so callers
// must handle a missing one themselves: the stand gets scale 0, and the camera isn't moved at all.
template <class Place> static TransformConfigInfo TargetTransform(const std::optional<Place>& pose)
{
    TransformConfigInfo move;
    move._duration = 0.35f;
    move.CopyData(pose.value_or(Place()));
    return move;
}

// --- to the current placement ---

void YxDisplayModelController::UpdateCharacterModel(bool immediate)
{
    UpdateModel(*characterModel, TargetTransform(m_DisplayInfo.Character),
                m_DisplayInfo.ShowCharacter(), immediate);
}

void YxDisplayModelController::UpdateVehicleModel(bool immediate)
{
    UpdateModel(*vehicleModel, TargetTransform(m_DisplayInfo.Vehicle), m_DisplayInfo.ShowVehicle(),
                immediate);
}

void YxDisplayModelController::UpdateStandModel(bool immediate)
{
    // A placement without a stand passes scale 0, which hides it before its default pose could be
    // used.
    UpdateStandModel(TargetTransform(m_DisplayInfo.Stand),
                     m_DisplayInfo.Stand ? m_DisplayInfo.StandScale : 0, immediate);
}

void YxDisplayModelController::UpdateModelCamera(bool immediate)
{
    // A placement without a camera leaves the view as it is.
    if (m_DisplayInfo.Camera)
        UpdateModelCamera(TargetTransform(m_DisplayInfo.Camera), immediate);
}

// --- to a preset; nothing moves if it doesn't exist ---

void YxDisplayModelController::UpdateCharacterModel(eKey key, bool isShow, bool immediate)
{
    if (const TransformConfigInfo* const preset = GetTransformInfo(key))
        UpdateModel(*characterModel, *preset, isShow, immediate);
}

void YxDisplayModelController::UpdateVehicleModel(eKey key, bool isShow, bool immediate)
{
    if (const TransformConfigInfo* const preset = GetTransformInfo(key))
        UpdateModel(*vehicleModel, *preset, isShow, immediate);
}

void YxDisplayModelController::UpdateStandModel(eKey key, float scale, bool immediate)
{
    if (const TransformConfigInfo* const preset = GetTransformInfo(key))
        UpdateStandModel(*preset, scale, immediate);
}

void YxDisplayModelController::UpdateModelCamera(eKey key, bool immediate)
{
    if (const TransformConfigInfo* const preset = GetTransformInfo(key))
        UpdateModelCamera(*preset, immediate);
}

// --- to the given pose ---

void YxDisplayModelController::UpdateModel(YxDisplayModel& holder, const TransformConfigInfo& to,
                                           bool isShow, bool immediate)
{
    if (!holder.IsModelLoaded())
        return;
    // Hiding happens at once, even if `immediate` is false. All three cases move the holder, not
    // the model in it, so a model loaded later appears in the same place.
    if (!isShow)
        holder.HideModel();
    else if (immediate)
        holder.SetTransformInfo({to._position, to._rotation});
    else
        Move(holder.Object(), to, false);
}

void YxDisplayModelController::UpdateStandModel(const TransformConfigInfo& to, float scale,
                                                bool immediate)
{
    // Hiding returns early, so the turntable keeps its pose and the stand its scale.
    standModel->SetActive(scale != 0);
    if (scale == 0)
        return;
    // The scale changes at once, even if the move below takes time.
    standModel->SetLocalScale(glm::vec3(scale));
    if (YxDragRotator* const rotator = characterModel->Get<YxDragRotator>(); rotator && !immediate)
        rotator->modelCameraLookPos = {};
    // The pose goes to the turntable. The stand itself gets only its scale and visibility.
    Move(*root, to, immediate);
}

void YxDisplayModelController::UpdateModelCamera(const TransformConfigInfo& to, bool immediate)
{
    // Must run before the zoom joins, because Move creates the sequence if there is none.
    Move(modelCamera->Object(), to, immediate);
    if (immediate)
        return SetFieldOfView(to._fov);
    // The zoom goes through SetFieldOfView and so updates m_FieldOfView. If it changed only the
    // camera, LateFrame would overwrite it in the same frame.
    const engine::Tween zoom = engine::TweenValue(
        *this, [this] { return m_FieldOfView; }, [this](float now) { SetFieldOfView(now); },
        to._fov, to._duration);
    m_TweenSequence.Join(zoom.With(engine::Ease::Linear));
}

void YxDisplayModelController::InitTweenSequence()
{
    // The new sequence is in place before the old one is killed, so m_TweenSequence is never empty
    // afterwards.
    std::exchange(m_TweenSequence, engine::Sequence::Make()).Kill();
}

void YxDisplayModelController::Move(engine::SceneObject& object, const TransformConfigInfo& to,
                                    bool immediate)
{
    // An immediate move leaves m_TweenSequence alone. If the object may still be moving, the
    // caller must replace the sequence first.
    if (immediate)
    {
        object.SetLocalPosition(to._position);
        object.SetLocalEuler(to._rotation);
        return;
    }
    if (!m_TweenSequence)
        InitTweenSequence();
    // The single tweens are linear so that only the ease of the whole sequence shapes the
    // movement. Ease and delay belong to the sequence, so the move that joins last sets them for
    // all.
    m_TweenSequence
        .Join(engine::MoveLocallyTo(object, to._position, to._duration).With(engine::Ease::Linear))
        .Join(engine::TurnLocallyTo(object, to._rotation, to._duration).With(engine::Ease::Linear))
        .With(to._tweenEase)
        .After(to._delay);
}

// In a narrow window, the view keeps its width, as the UI does.
void YxDisplayModelController::SetFieldOfView(float degrees)
{
    constexpr glm::vec2 DesignSize = engine::InterfaceRoot::StandardSize;
    // Keeps the value without the correction below. If the corrected one were stored, LateFrame
    // would widen the view further every frame in a narrow window.
    m_FieldOfView = degrees;
    // The factor is 1 in a window at least as wide as the design. At 4:3 and a 16:9 design it is
    // 1.33.
    const float heightFactor = std::max(1.0f, DesignSize.x / DesignSize.y / modelCamera->Aspect());
    // The visible height grows with the tangent of half the angle, so the factor applies to the
    // tangent and not to the angle. With 30 degrees and a factor of 1.33, the result is about 39.3
    // degrees.
    modelCamera->SetFieldOfView(
        2 * glm::degrees(std::atan(std::tan(glm::radians(degrees) / 2) * heightFactor)));
}
}    // namespace game
