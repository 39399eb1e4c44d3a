/*
 * Loads a driver and a car below this object and lets a camera draw them into a texture, which
 * Initialize hands to a widget. OnCreate makes the texture, so it must run before Initialize. The
 * IDs of the loaded models decide whether a load request does anything. Each new driver gets its
 * own run of the Idle routine, which alternates between standing and a random idle clip.
 */
#include "game/showroom/YxModelViewer.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/factory/DisplayModelLoader.h"

namespace game
{
DESCRIBE(YxModelViewer, m_RenderCamera, characterShowPosition, characterShowRotation,
         vehicleShowPosition, vehicleShowRotation, Idle)
REQUIRED(YxModelViewer, m_RenderCamera)

static void PlaceModel(engine::SceneObject& model, const glm::vec3& position,
                       const glm::vec3& rotation, int layer)
{
    model.SetLocalPosition(position);
    model.SetLocalEuler(rotation);
    model.SetLayerOfAll(layer);
}

// Sets the camera's target immediately, because the camera would otherwise draw to the screen.
void YxModelViewer::OnCreate()
{
    const int side = engine::Quality::Now().TextureSizeFor(TextureSize);
    m_RenderTexture = engine::RenderTexture::Temporary(glm::ivec2(side), true);
    m_RenderCamera->SetTarget(m_RenderTexture);
}

void YxModelViewer::OnDestroy()
{
    // The widget may show another texture by now, and that one must stay.
    if (m_TargetTexture && m_TargetTexture->GetTexture() == m_RenderTexture)
        m_TargetTexture->SetTexture(nullptr);    // because the render texture returns to its pool
}

void YxModelViewer::Initialize(engine::TextureWidget& targetTexture)
{
    m_TargetTexture = targetTexture;
    targetTexture.SetTexture(m_RenderTexture);
}

void YxModelViewer::ShowViewer(bool show)
{
    m_RenderCamera->SetEnabled(show);
}

void YxModelViewer::LoadCharacter(int index)
{
    // The index is stored before loading, so a driver that fails to load isn't tried again until
    // another index is requested. The initial ID is 0, so index 0 does nothing at first.
    if (std::exchange(m_LoadedCharacterID, index) == index)
        return;
    // Ends the old driver's Idle before the object with its clips is destroyed.
    StopAllRoutines();
    if (m_LoadedCharacter)
        m_LoadedCharacter->DestroyNow();
    m_LoadedCharacter = DisplayModelLoader::LoadDisplayCharacter(index, &Object());
    if (!m_LoadedCharacter)
        return;
    for (engine::ParticleSystem* const particles :
         m_LoadedCharacter->GetAllInSubtree<engine::ParticleSystem>(engine::Search::WithInactive))
        particles->Destroy();
    PlaceModel(*m_LoadedCharacter, characterShowPosition, characterShowRotation, CharacterLayer);
    Start(&YxModelViewer::Idle);
}

void YxModelViewer::LoadVehicle(std::span<const int32_t> parts)
{
    // An empty list counts as body 0. It returns quietly if no car is loaded, and otherwise
    // removes the car and warns.
    const int body = parts.empty() ? 0 : parts[0];
    if (body == m_LoadedVehicleBodyID)
        return;
    if (m_LoadedVehicle)
        m_LoadedVehicle->DestroyNow();
    // An incomplete list stores 0 instead of its body, so a later complete list with the same body
    // still loads.
    m_LoadedVehicleBodyID = parts.size() < 4 ? 0 : body;
    if (parts.size() < 4)
        return engine::Warn("A player's car has missing parts, so it isn't shown");
    m_LoadedVehicle =
        DisplayModelLoader::LoadDisplayVehicle(body, parts[1], parts[2], parts[3], &Object());
    if (m_LoadedVehicle)
        PlaceModel(*m_LoadedVehicle, vehicleShowPosition, vehicleShowRotation, VehicleLayer);
}

// Random start times keep drivers who stand side by side out of step.
engine::Routine YxModelViewer::Idle()
{
    // All viewers draw from this one sequence, so they don't each repeat the same numbers.
    static engine::Random s_Random;
    constexpr float FadeSeconds = 0.2f;
    constexpr float MaxStandingSeconds = 5;

    const engine::Handle<engine::ClipPlayer> clips = m_LoadedCharacter->Get<engine::ClipPlayer>();
    if (clips)
    {
        clips->Play("Stand");
        clips->SetTime("Stand", s_Random.Range(0.0f, clips->Length("Stand")));
        // Together with the first wait in the loop, this puts the first idle clip 5 to 10 seconds
        // after the start.
        co_await engine::Seconds(s_Random.Range(0.0f, MaxStandingSeconds));
    }
    while (clips)
    {
        clips->CrossFade("Stand", FadeSeconds);
        co_await engine::Seconds(MaxStandingSeconds);

        const char* const idle = s_Random.Range(0, 1) == 0 ? "Idle1" : "Idle2";
        // The driver may have been destroyed during the wait, so the handle is tested again before
        // use.
        if (!clips || !clips->Has(idle))
            co_return;
        clips->CrossFade(idle, FadeSeconds);
        const float seconds = clips->Length(idle);
        co_await engine::Seconds(seconds);
    }
}
}    // namespace game
