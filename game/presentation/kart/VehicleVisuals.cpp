/*
 * Carries out what the car asks of its appearance: driver, wheels, shadow, marks, fading, paint
 * and effects. OnCreate registers this object with the car, and OnStart builds what depends on
 * things set in between. In each late frame the wheels follow the body first, then the fade
 * reaches the materials, items are hidden or restored, and marks are laid last. Hiding by layer,
 * fading away and switching effects off are separate states, each with its own flag, so that a
 * repeated request changes nothing. The shadow depends on two of these flags together.
 */
#include "game/presentation/kart/VehicleVisuals.h"

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Projector.h"
#include "game/assets/EffectFactory.h"
#include "game/context/RaceLayers.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/kart/DetailLevels.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"
#include "game/presentation/kart/animation/YxVehicleAnimation.h"
#include "game/vehicle/YxVehicleBase.h"
#include "game/vehicle/items/ItemPattern.h"

namespace game
{
DESCRIBE(VehicleVisuals, m_NameAvatarRoot, m_TeamColour, ReceiveParticleCollision,
         ShowWaterStreamEffect)

// --- life ---

void VehicleVisuals::OnCreate()
{
    m_Car = Get<YxVehicleBase>();
    m_Car->SetLooks(this);
}

// Needs the driver, the effects and the car's table row, which are set after OnCreate.
void VehicleVisuals::OnStart()
{
    // A car for DISPLAY gets no shadow projector, so the shadow methods below find none and do
    // nothing.
    if (m_Car->GetPlayerType() == DqPlayerType::DISPLAY)
        return;
    if (engine::SceneObject* const body = m_Car->m_Chassis->m_MainRoot.Get())
        body->EnableInterpolation();    // because the body rolls and hops in physics steps
    for (engine::ClipPlayer* clips : Object().GetAllInSubtree<engine::ClipPlayer>())
        clips->SetOnlyWhileSeen(true);
    SetupShadowProjector();
    m_Fade.SetVehicle(Object(), Avatar());
    m_MirrorLook.LoadMaterial();
    if (m_VehicleEffect && (m_Car->IsVehicleLocal() || m_Car->IsPlayerTypeRemote()))
        m_Marks.Create();
}

void VehicleVisuals::OnDestroy()
{
    // Clears the car's pointer to this object, which would otherwise dangle. The car itself may
    // already be gone.
    if (m_Car)
        m_Car->SetLooks(nullptr);
    if (engine::World::Find())
        m_Marks.Destroy();
}

// Runs after the clips have moved the body, because the wheels follow the body and skid marks start
// at the wheels.
void VehicleVisuals::LateFrame(float seconds)
{
    if (m_Car)
    {
        m_Wheels.FollowBody(*m_Car);
        m_Fade.ApplyToMaterials();
    }
    UpdateItemVisibility();
    // With no time passed, or with the body out of sight, no marks are added.
    if (seconds > 0 && m_Car && IsBodyVisible())
        m_Marks.LeaveMarks(*m_Car);
}

// --- the driver ---

void VehicleVisuals::SetupChratacter(engine::SceneObject& driver)
{
    m_ObjectAvatar = driver;
    // The backup lists the former driver's objects. If it were kept, HideAvatar would go on using
    // that list and leave the new driver visible.
    m_HiddenAvatar = {};
    // Has to be found before AttachRacerObject, which does nothing without it.
    m_ObjectAvatarRoot = Object().FindBelow(m_NameAvatarRoot);
    if (!m_ObjectAvatarRoot)
        return;
    ChangeLayer(driver, m_LayerCharacter);
    AttachRacerObject(driver);
    m_Fade.SetCharacter(driver);
    if (auto* const animation = driver.Get<YxCharacterAnimation>())
        animation->Initialize(*m_Car);
}

// Puts the racer at the origin of the driver's root and destroys all its other children, so one
// racer is left. Attaching the same racer again keeps him.
void VehicleVisuals::AttachRacerObject(engine::SceneObject& racer)
{
    if (!m_ObjectAvatarRoot)
        return;
    racer.SetParent(m_ObjectAvatarRoot.Get(), engine::Keep::LocalPlacement);
    racer.SetLocalPosition(glm::vec3(0));
    racer.SetLocalRotation(engine::NoRotation);
    for (engine::SceneObject* const former : m_ObjectAvatarRoot->Children())
        if (former != &racer)
            former->Destroy();
}

// Covers every material slot of every renderer at or below the driver, and skips slots that yield
// no material.
void VehicleVisuals::ChangeCharacterShader_TRACK(const engine::SceneObject& driver)
{
    for (engine::Renderer* renderer : driver.GetAllInSubtree<engine::Renderer>())
        for (size_t slot = 0; slot < renderer->MaterialCount(); ++slot)
            if (const auto material = renderer->OwnMaterial(slot))
                material->SetShader("@타렐게임즈/캐릭터/Chan");
}

// --- the model ---

void VehicleVisuals::ClearLODGroupComponent()
{
    for (const engine::SceneObject* part : Object().Subtree(engine::Search::ActiveOnly))
        ShowFinestLevelUpTo(*part, engine::Infinity);
}

void VehicleVisuals::SetAnimationAlways()
{
    auto* const clips = Get<engine::ClipPlayer>();
    if (!clips || !m_Car->IsLocalSimulate())
        return;
    clips->SetOnlyWhileSeen(true);
    YxLog::Error(YxLog::E_Category::None, "OnlyWhileSeen");
}

// Destroys the whole object that holds the camera, including its children. One call removes one
// camera at most.
void VehicleVisuals::DeleteVehicleCamera()
{
    if (const auto* const camera = Object().GetInSubtree<engine::Camera>())
        camera->Object().Destroy();
}

// While no body renderer is known the car counts as visible, so wheels and marks don't stop.
bool VehicleVisuals::IsBodyVisible() const
{
    return !m_BodyRenderer || m_BodyRenderer->IsSeen();
}

void VehicleVisuals::UpdateWheelGraphicsBase()
{
    if (IsBodyVisible())
        m_Wheels.Update(*m_Car);
}

void VehicleVisuals::CompulsionRotateWheel(int degrees)
{
    if (IsBodyVisible())
        WheelGraphics::RollTyres(*m_Car, float(degrees), float(degrees));
}

void VehicleVisuals::SaveLightMesh()
{
    m_FrontLight.Save();
    m_BackLight.Save();
}

// --- the shadow ---

void VehicleVisuals::SetupShadowProjector()
{
    engine::SceneObject* const shadow = m_Car->m_IsBike
                                            ? EffectFactory::InstantiateShadowEffectBike()
                                            : EffectFactory::InstantiateShadowEffect();
    if (!shadow)
        return;
    engine::SceneObject* const root = m_Car->m_Chassis->m_MainRoot.Get();
    // Below the main root the shadow moves with the body; the car's own object serves if there is
    // no such root.
    shadow->SetParent(root ? root : &Object(), engine::Keep::LocalPlacement);
    shadow->SetLocalPosition({0, 0.5f, 0});
    m_ProjectorShadow = shadow->Get<engine::Projector>();
    if (!m_ProjectorShadow)
        return;
    PointShadowDown(0);
    const std::string model = m_Car->m_CarPartsInfo ? m_Car->m_CarPartsInfo->s_Model : "";
    // If the table has no row for the model, the shadow is square, with a half height of 1.3.
    const TagInGameShadow* const size = YxCSVDataPool::Init().IfShadow.GetInfo(model);
    m_ProjectorShadow->SetAspect(size ? size->aspectRatio : 1);
    m_ProjectorShadow->SetHalfHeight(size ? size->OrthoSize : 1.3f);
    // The projector sits 0.5 above its parent and reaches 5 down, so with an unscaled, level
    // parent the shadow falls on ground up to 4.5 below the parent's origin.
    m_ProjectorShadow->SetReach(5);
}

// The pitch of 90 degrees aims the projector at the ground, and the yaw turns the shadow's outline
// there. Needs m_ProjectorShadow, which both callers check first.
void VehicleVisuals::PointShadowDown(float yaw)
{
    m_ProjectorShadow->Object().SetLocalRotation(engine::FromEuler({90, yaw, 0}));
}

// Turns the shadow along with the body's swing: an angle of 20 gives the rotation (90, 20, 0).
void VehicleVisuals::UpdateShadowProjector()
{
    if (m_ProjectorShadow)
        PointShadowDown(m_Car->m_DriftSwing->m_BodyGraphicCurrentAngle);
}

void VehicleVisuals::SetShadowAlpha(float alpha)
{
    if (m_ProjectorShadow)
        m_ProjectorShadow->SetAlpha(alpha);
}

// Both conditions are tested together so that neither caller overrides the other. If effects are
// switched on while the car is hidden, the shadow stays off until ShowVehicle.
void VehicleVisuals::UpdateShadowVisibility()
{
    if (m_ProjectorShadow)
        m_ProjectorShadow->Object().SetActive(m_AreEffectsOn && !m_OnHideState);
}

// --- hiding ---

void VehicleVisuals::HideVehicle()
{
    // The flag is set here, before UpdateShadowVisibility reads it. A second call ends at this
    // point.
    if (std::exchange(m_OnHideState, true))
        return;
    // The driver is left out; HideAvatar hides him separately.
    m_HiddenVehicle.Hide(Object(), m_ObjectAvatar.Get());
    UpdateShadowVisibility();
}

void VehicleVisuals::HideAvatar()
{
    if (m_ObjectAvatar)
        m_HiddenAvatar.Hide(*m_ObjectAvatar);
}

// Brings back the driver too, but only if the vehicle was hidden. After HideAvatar alone this
// returns at once, and the driver stays hidden.
void VehicleVisuals::ShowVehicle()
{
    if (!std::exchange(m_OnHideState, false))
        return;
    ShowAvatar();
    UpdateShadowVisibility();
    m_HiddenVehicle.Show();
}

void VehicleVisuals::FadeAway(bool isFadedAway)
{
    constexpr float Seconds = 0.3f;
    // Asking for the current state again must not restart a fade that is under way.
    if (std::exchange(m_IsFadedAway, isFadedAway) == isFadedAway)
        return;
    if (isFadedAway)
        m_Fade.Vanish(Seconds);
    else
        m_Fade.FadeBackIn(0, Seconds);
}

// Hides the items on a car that is faded away. Runs every frame, because items come and go. Objects
// with a collider keep their layer, so that physics continues.
void VehicleVisuals::UpdateItemVisibility()
{
    // Last frame's items get their layers back before anything is collected, also when the car is
    // no longer faded. Otherwise they would be found on m_LayerHide, be skipped below, and lose
    // their saved layers.
    RestoreLayerWithBackup(std::exchange(m_HiddenItems, {}));
    if (!m_IsFadedAway)
        return;
    // Objects already on m_LayerHide are not recorded, because restoring them would only put them
    // back there. This also keeps an object below two nested items from being listed twice.
    for (const ItemPattern* const item : Object().GetAllInSubtree<ItemPattern>())
        for (engine::SceneObject* each : item->Object().Subtree(engine::Search::ActiveOnly))
            if (each->Layer() != m_LayerHide && !each->Get<engine::Collider>())
            {
                m_HiddenItems.push_back({each, each->Layer()});
                each->SetLayer(m_LayerHide);
            }
}

// --- paint ---

void VehicleVisuals::ApplyHalfTransparency(float seconds)
{
    m_Fade.FadeTo(BodyFade::m_fHalfAlphaRatio, seconds);
}

void VehicleVisuals::RollBackHalfTransparency(float seconds)
{
    m_Fade.FadeBackIn(BodyFade::m_fHalfAlphaRatio, seconds);
}

void VehicleVisuals::ApplyTeamColor()
{
    if (const engine::SceneObject* const body = m_Car->m_Chassis->m_BodyRoot.Get())
        m_TeamColour.Apply(*this, *body, m_Car->m_Team);
}

// --- the clips of body and driver ---

int VehicleVisuals::BodyAnimationId() const
{
    auto* const body = Get<YxVehicleAnimation>();
    return body ? body->GetCurrentAnimationID() : -1;
}

int VehicleVisuals::DriverAnimationId() const
{
    const auto* const driver = Avatar() ? Avatar()->Get<YxCharacterAnimation>() : nullptr;
    return int(driver ? driver->GetCurrentAnimationID() : AnimationID::NONE);
}

// Turns the driver's number back into an AnimationID, the reverse of DriverAnimationId. Driver and
// body are handled separately, so one can be missing without affecting the other.
void VehicleVisuals::PlayCheck_NET(int body, int driver)
{
    if (auto* const clips = Avatar() ? Avatar()->Get<YxCharacterAnimation>() : nullptr)
        clips->PlayCheck_NET(static_cast<AnimationID>(driver));
    if (auto* const clips = Get<YxVehicleAnimation>())
        clips->PlayCheck_NET(body);
}

// --- effects ---

void VehicleVisuals::TurnOnOffEffects(bool isOn)
{
    if (std::exchange(m_AreEffectsOn, isOn) == isOn)
        return;
    // Entries can be empty or their objects gone, so each is checked.
    for (const auto& exhaust : m_ListObjEffectMuffler)
        if (exhaust)
            exhaust->SetActive(isOn);
    if (m_ObjVehicleEffect)
        m_ObjVehicleEffect->SetActive(isOn);
    UpdateShadowVisibility();
    // Comes last, when the effects' objects are active again; switching off needs no such step.
    if (isOn && m_VehicleEffect)
        m_VehicleEffect->Table().Resume();
}

void VehicleVisuals::OnCollisionFenceEffect(const glm::vec3& point)
{
    if (m_VehicleEffect)
        m_VehicleEffect->FenceHitEffect(point);
}

void VehicleVisuals::ResetEffect()
{
    m_Marks.End();
    if (m_VehicleEffect)
        m_VehicleEffect->ResetEffect();
}

// The event is the same whatever was hit.
void VehicleVisuals::ReceiveParticleCollision(engine::Handle<engine::SceneObject> hit)
{
    m_Car->Notify(YxVehicleEvent::Type::WATER_DROP);
}

// Never finishes by itself, so whoever starts it has to stop it. The event is raised at once and
// then every half second: at 0, 0.5, 1 and so on.
engine::Routine VehicleVisuals::ShowWaterStreamEffect()
{
    for (;;)
    {
        m_Car->Notify(YxVehicleEvent::Type::SLIP_STREAM_ON);
        // Without this wait the loop would never give control back.
        co_await engine::Seconds(0.5f);
    }
}
}    // namespace game
