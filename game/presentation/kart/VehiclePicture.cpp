/*
 * Connects a race car to the parts that draw it. OnCreate registers this object with the car,
 * which then reaches it as its VehicleLooks, and adds the components for effects and body
 * animation. OnStart finds the body, seats a driver who is already there, and creates shadow and
 * marks. After that the wheels are updated on request and the marks are laid late in each frame,
 * both only while the body is visible.
 */
#include "game/presentation/kart/VehiclePicture.h"

#include "engine/object/Template.h"
#include "engine/render/Projector.h"
#include "game/context/RaceLayers.h"
#include "game/data/YxCSVDataPool.h"
#include "game/presentation/kart/YxCharacterAnimation.h"
#include "game/presentation/kart/YxVehicleAnimation.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(VehiclePicture)

// --- life ---

void VehiclePicture::OnCreate()
{
    m_Car = Get<YxVehicleBase>();
    m_Car->Use(this);
    m_VehicleEffect = Object().Add<YxVehicleEffect>();
    Object().Add<YxVehicleAnimation>();
}

void VehiclePicture::OnStart()
{
    // The body renderer is looked up once; IsBodyVisible relies on it from here on.
    if (engine::SceneObject* const body = m_Car->m_Chassis.m_MainRoot.Get())
    {
        m_BodyRenderer = body->GetInSubtree<engine::MeshRenderer>();
        body->DrawBetweenSteps();    // physics rolls it
    }
    // A driver set before the start takes precedence; otherwise the first child of the seat
    // becomes the driver.
    const engine::SceneObject* const seat = Object().FindBelow("CockpitRoot");
    if (!m_ObjectAvatar && seat && seat->ChildCount() > 0)
        SetupChratacter(seat->Child(0));
    SetupShadowProjector();
    m_Marks.Create();
}

void VehiclePicture::OnDestroy()
{
    // The car must not keep a pointer to this object once it is gone.
    if (m_Car)
        m_Car->Use(nullptr);
    if (engine::World::Find())
        m_Marks.Destroy();
}

// Without a seat the driver is only remembered: he is neither placed nor initialized.
void VehiclePicture::SetupChratacter(engine::SceneObject& driver)
{
    m_ObjectAvatar = driver;
    engine::SceneObject* const seat = Object().FindBelow("CockpitRoot");
    if (!seat)
        return;
    m_ObjectAvatarRoot = seat;
    // The new driver may already sit here, as when OnStart passes the seat's own child, so he is
    // spared.
    for (engine::SceneObject* const former : seat->Children())
        if (former != &driver)
            former->Destroy();
    ChangeLayer(driver, m_LayerCharacter);
    driver.SetParent(seat, engine::Keep::LocalPlacement);
    driver.SetLocalPosition(glm::vec3(0));
    driver.SetLocalRotation(engine::NoRotation);
    // An existing animation component is reused, so that the driver doesn't get a second one;
    // either way it is tied to this car.
    auto* const animation = driver.Get<YxCharacterAnimation>();
    (animation ? *animation : driver.Add<YxCharacterAnimation>()).Initialize(*m_Car);
}

void VehiclePicture::SetupShadowProjector()
{
    engine::SceneObject* const root = m_Car->m_Chassis.m_MainRoot.Get();
    engine::SceneObject* const shadow =
        Instantiate(engine::Content::Load<engine::Template>("VehicleEffect/EFFECT_SHADOW"), root);
    m_ProjectorShadow = shadow ? shadow->Get<engine::Projector>() : nullptr;
    if (!m_ProjectorShadow)
        return;
    const std::string model = m_Car->m_CarPartsInfo ? m_Car->m_CarPartsInfo->s_Model : "";
    // A model without a row in the table gets a square shadow: aspect 1 and half height 1.3.
    const TagInGameShadow* const size = YxCSVDataPool::Init().IfShadow.GetInfo(model);
    m_ProjectorShadow->SetAspect(size ? size->aspectRatio : 1);
    m_ProjectorShadow->SetHalfHeight(size ? size->OrthoSize : 1.3f);
}

void VehiclePicture::SetShadowAlpha(float alpha)
{
    if (m_ProjectorShadow)
        m_ProjectorShadow->SetAlpha(alpha);
}

// --- each frame ---

void VehiclePicture::UpdateWheelGraphicsBase()
{
    if (IsBodyVisible())
        m_Wheels.Update(*m_Car);
}

// Marks begin where the wheels are drawn, which is known only now.
void VehiclePicture::LateFrame(float seconds)
{
    // No marks are laid in a frame in which no time passes.
    if (seconds > 0 && m_Car && IsBodyVisible())
        m_Marks.Lay(*m_Car);
}

bool VehiclePicture::IsBodyVisible() const
{
    // Without a body renderer the car counts as visible, so wheels and marks are still updated.
    return !m_BodyRenderer || m_BodyRenderer->IsSeen();
}

// --- hidden and shown ---

void VehiclePicture::HideVehicle()
{
    m_HiddenVehicle.Hide(Object(), m_ObjectAvatar.Get());
}

void VehiclePicture::HideAvatar()
{
    if (m_ObjectAvatar)
        m_HiddenAvatar.Hide(*m_ObjectAvatar);
}

// Also brings back a driver who was hidden separately by HideAvatar.
void VehiclePicture::ShowVehicle()
{
    m_HiddenAvatar.Show();
    m_HiddenVehicle.Show();
}

// --- effects ---

void VehiclePicture::OnCollisionFenceEffect(const glm::vec3& point)
{
    if (m_VehicleEffect)
        m_VehicleEffect->FenceHitEffect(point);
}

void VehiclePicture::ResetEffect()
{
    m_Marks.Clear();
    if (m_VehicleEffect)
        m_VehicleEffect->ResetEffect();
}
}    // namespace game
