#include "game/hud/rivals/YxIngameUI3DNickName.h"

#include "engine/render/Camera.h"
#include "game/context/YxGameGlobals.h"
#include "game/hud/rivals/DriverLooks.h"
#include "game/presentation/kart/VehicleVisuals.h"
#include "game/results/ProfileIcon.h"
#include "game/vehicle/YxVehicleBase.h"

namespace game
{
DESCRIBE(YxIngameUI3DNickName, m_Obj, Nickname, profileImage, profileBorder, TeamColor)
REQUIRED(YxIngameUI3DNickName, m_Obj, Nickname, profileImage, profileBorder)

void YxIngameUI3DNickName::Set(const std::string& name, DqTeamColor team, int characterId,
                               engine::SceneObject& car)
{
    m_TraTarget = car;
    Nickname->SetUntrustedText(name);
    // Fits the label to the name, because the background is as wide as the label.
    Nickname->SetSize(glm::ceil(Nickname->PrintedSize()));
    Nickname->SetColour(ColourOfTeam(TeamColor, team));
    ShowProfileIcon(*profileImage, characterId);
    profileBorder->SetSpriteName("Img_Profile_" + TeamSuffix(team));
}

std::string YxIngameUI3DNickName::GetTeamBG(DqTeamColor team)
{
    const bool isInTeam = team == DqTeamColor::RED || team == DqTeamColor::BLUE;
    return "Icon_Profile" + (isInTeam ? TeamSuffix(team) : "") + "_Ingame";
}

void YxIngameUI3DNickName::LateFrame(float seconds)
{
    // In metres.
    constexpr float MinDistance = 3.5f;
    constexpr float MaxDistance = 50;
    constexpr float FullSizeDistance = 2;
    constexpr float HeightAboveCar = 1.5f;
    const engine::Camera* const camera = engine::Camera::Main();
    if (!camera)
        return;
    if (!IsTargetSeen())
        return Hide();

    const glm::vec3 car = DrawnPosition(*m_TraTarget);
    const glm::vec3 toCar = car - DrawnPosition(camera->Object());
    m_Distance = glm::length(toCar);
    if (glm::dot(camera->Object().ForwardDirection(), toCar) < 0 || m_Distance > MaxDistance)
        return Hide();
    m_Obj->Object().SetActive(true);
    const glm::vec2 screenPosition =
        ScreenPositionOf(*camera, car + m_TraTarget->UpDirection() * HeightAboveCar);
    Object().SetLocalScale(glm::vec3(FullSizeDistance / m_Distance));
    Object().SetLocalPosition({glm::clamp(screenPosition, -HalfScreenSize(), HalfScreenSize()), 0});

    constexpr float FadeSeconds = 0.15f;
    const engine::Box box = engine::WidgetBounds(Nickname->Object(), *Object().Parent());
    m_TagBounds = engine::RectBetween(box.low, box.high);
    const bool fades = IsCovered() || IsNearerThanPlayer(*camera);
    const float alpha = m_Obj->Alpha() + (fades ? -seconds : seconds) / FadeSeconds;
    // If the player passes the car at speed, the tag would grow faster than it fades.
    m_Obj->SetAlpha(m_Distance < MinDistance ? 0 : engine::Clamp(alpha, 0.0f, 1.0f));
}

// The tag fades in when it reappears.
void YxIngameUI3DNickName::Hide()
{
    m_Obj->Object().SetActive(false);
    m_Obj->SetAlpha(0);
}

// True for a car closer to the camera than the player's. Its tag would hide the player's car and
// the road ahead.
bool YxIngameUI3DNickName::IsNearerThanPlayer(const engine::Camera& camera) const
{
    const YxVehicleBase* const own = YxGameGlobals::GetVehicleLOCAL();
    return own && m_Distance < engine::Distance(DrawnPosition(camera.Object()),
                                                DrawnPosition(own->Object()));
}

// True if a nearer car's tag overlaps this one. All tags are drawn in one batch, so overlapping
// names would mix.
bool YxIngameUI3DNickName::IsCovered() const
{
    return std::ranges::any_of(Object().Parent()->Children(),
                               [this](const engine::SceneObject* object)
                               {
                                   const auto* const other = object->Get<YxIngameUI3DNickName>();
                                   return other && other->m_Obj->IsRunning() &&
                                          other->m_Obj->Alpha() > 0 &&
                                          other->m_Distance < m_Distance &&
                                          engine::Overlap(other->m_TagBounds, m_TagBounds);
                               });
}

// False if the car is inactive, invisible or faded out. Its name tag is then hidden, too, because
// it would give the car away.
bool YxIngameUI3DNickName::IsTargetSeen() const
{
    if (!m_TraTarget || !m_TraTarget->IsActiveInTree())
        return false;
    const YxVehicleBase* const car = m_TraTarget->Get<YxVehicleBase>();
    const VehicleVisuals* const visuals = m_TraTarget->Get<VehicleVisuals>();
    return !(car && car->m_Effects.m_bIsInvisible) && !(visuals && visuals->IsFadedAway());
}
}    // namespace game
