/*
 * Prepares a kart's shadow projector and keeps it under the car while the body moves.
 * VehicleShadowInit stores the body and finds the projector; FollowCar then hangs the projector on
 * the chassis and adjusts it each frame. While the body is thrown, the projector moves from
 * m_KeyRoot to m_MainRoot, and a second routine brings it back. The projector's current parent is
 * the only record of which of the two states applies.
 */
#include "game/presentation/kart/effects/YxVehicleShadow.h"

#include "engine/animation/ClipPlayer.h"
#include "game/context/RaceLayers.h"
#include "game/core/device/GraphicsChip.h"
#include "game/items/SkillCodes.h"
#include "game/presentation/kart/animation/BodyClips.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxVehicleShadow, camera_, original_shadow_texture, fallOff_texture, FollowCar)

// --- look ---

void YxVehicleShadow::VehicleShadowInit(engine::SceneObject& bodyRoot)
{
    // Must be set first, because SetCustomShadow searches this subtree for the projector.
    body_root = bodyRoot;
    SetCustomShadow();
}

void YxVehicleShadow::SetCustomShadow()
{
    constexpr float shadow_tex_size = 1.4f;    // half the shadow's length, in metres
    Object().SetLayerOfAll(m_LayerLight2);
    if (camera_)
        camera_->SetEnabled(false);
    // On such a chip the projector isn't looked up here, so FollowCar ends at once unless
    // SetDefaultShadow has found one.
    if (IsNotSupportGrapicsBlit() || !body_root)
        return;
    projector_ = body_root->GetInSubtree<engine::Projector>();
    if (!projector_)
        return;
    // A new material keeps these changes away from anything that shares the projector's earlier
    // one.
    const auto material = std::make_shared<engine::Material>("Projector/Multiply");
    material->SetColour({0, 0, 0, 1});    // the texture's alpha is the shadow
    SetTextures(*material);
    projector_->SetMaterial(material);
    projector_->SetHalfHeight(shadow_tex_size);
}

void YxVehicleShadow::SetDefaultShadow()
{
    // If the search finds nothing, the projector found earlier stays in use. FollowCar may have
    // moved it out of the body's subtree.
    if (auto* const found = body_root ? body_root->GetInSubtree<engine::Projector>() : nullptr)
        projector_ = found;
    if (!projector_)
        return;
    if (const auto material = projector_->OwnMaterial())
        SetTextures(*material);
    projector_->SetHalfHeight(1);
}

void YxVehicleShadow::SetTextures(engine::Material& material) const
{
    material.Add("_ShadowTex", original_shadow_texture);
    material.Add("_FalloffTex", fallOff_texture);
}

// --- position ---

engine::Routine YxVehicleShadow::FollowCar()
{
    constexpr float Margin = 1;    // metres
    m_ShadowVehicle = body_root ? body_root->GetAtOrAbove<YxVehicleBase>() : nullptr;
    if (!m_ShadowVehicle || !projector_)
        co_return;
    SetParentTransform(m_ShadowVehicle->m_Chassis->m_KeyRoot);
    // Read after the change of parent, because a local rotation is relative to the parent.
    const glm::quat resting = projector_->Object().LocalRotation();
    while (m_ShadowVehicle && projector_)
    {
        const engine::RaycastHit& ground = m_ShadowVehicle->m_Ground->m_GroundHitData;
        // The projection must end just below the road. With ground 0.6 m away it reaches 1.6 m;
        // without ground it reaches only the margin.
        projector_->SetReach((ground.collider ? ground.distance : 0) + Margin);
        // Under m_MainRoot a restoring routine is already waiting. Checking again would start
        // another one each frame.
        if (projector_->Object().Parent() == m_ShadowVehicle->m_Chassis->m_KeyRoot.Get())
            StayOnRoadIfThrown();
        projector_->Object().SetLocalRotation(resting);
        co_await engine::NextFrame();
    }
}

// Starts at most one restoring routine per call, hence the returns. The crash clip is checked
// before the item patterns.
void YxVehicleShadow::StayOnRoadIfThrown()
{
    const char* const spin = body_clips::m_AnimFenceCollide4.name;
    const YxVehicleBase& car = *m_ShadowVehicle;
    if (const auto* const clips = car.Get<engine::ClipPlayer>(); clips && clips->IsPlaying(spin))
    {
        SetParentTransform(car.m_Chassis->m_MainRoot);
        // The wait is the clip's whole length plus 0.1 seconds, counted from when FollowCar
        // noticed it. If the clip still plays afterwards, the next check moves the projector away
        // again.
        Run(RestoreAfterAnimation(clips->Length(spin)));
        return;
    }
    for (const int skill : {SkillCode::Missile, SkillCode::IceBall})
        if (car.m_Patterns.EnableStop(skill))
        {
            SetParentTransform(car.m_Chassis->m_MainRoot);
            Run(RestoreAfterPattern(skill));
            return;
        }
}

void YxVehicleShadow::SetParentTransform(const engine::Handle<engine::SceneObject>& root) const
{
    if (root && projector_)
        projector_->Object().SetParent(root.Get());
}

engine::Routine YxVehicleShadow::RestoreAfterAnimation(float seconds)
{
    co_await engine::Seconds(seconds + 0.1f);
    // The car may have been destroyed during the wait, so the handle is tested again.
    if (m_ShadowVehicle)
        SetParentTransform(m_ShadowVehicle->m_Chassis->m_KeyRoot);
}

engine::Routine YxVehicleShadow::RestoreAfterPattern(int skill)
{
    // The loop also ends when the car is gone, which is why the handle is tested once more below.
    while (m_ShadowVehicle && m_ShadowVehicle->m_Patterns.EnableStop(skill))
        co_await engine::EndOfFrame();
    if (m_ShadowVehicle)
        SetParentTransform(m_ShadowVehicle->m_Chassis->m_KeyRoot);
}
}    // namespace game
