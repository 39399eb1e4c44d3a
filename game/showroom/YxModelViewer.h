// Renders a player's driver and car into a texture for a screen. A screen that gets a viewer from
// YxGameRoomModelViewer must destroy the viewer's object when finished.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class Camera;
class RenderTexture;
class TextureWidget;
}    // namespace engine

namespace game
{
class YxModelViewer : public engine::Component
{
    COMPONENT(YxModelViewer, engine::Component)

public:
    static constexpr int VehicleLayer = 20;
    static constexpr int CharacterLayer = 21;
    static constexpr int TextureSize = 256;    // side length in pixels, doubled with anti-aliasing

    void Initialize(engine::TextureWidget& targetTexture);
    bool IsInitialized() const { return static_cast<bool>(m_TargetTexture); }
    void ShowViewer(bool show);    // a hidden viewer keeps its models and its last frame

    // These two functions do nothing if that driver or body is already loaded.
    void LoadCharacter(int index);
    void LoadVehicle(std::span<const int32_t> parts);    // body, spoiler, wheels, paint

    engine::SceneObject* LoadedCharacter() const { return m_LoadedCharacter.Get(); }
    engine::SceneObject* LoadedVehicle() const { return m_LoadedVehicle.Get(); }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    engine::Routine Idle();

    engine::Handle<engine::Camera> m_RenderCamera;
    glm::vec3 characterShowPosition{0};
    glm::vec3 characterShowRotation{0};    // degrees
    glm::vec3 vehicleShowPosition{0};
    glm::vec3 vehicleShowRotation{0};

    std::shared_ptr<engine::RenderTexture> m_RenderTexture;
    engine::Handle<engine::TextureWidget> m_TargetTexture;
    engine::Handle<engine::SceneObject> m_LoadedCharacter;
    engine::Handle<engine::SceneObject> m_LoadedVehicle;
    int m_LoadedCharacterID = 0;
    int m_LoadedVehicleBodyID = 0;
};
}    // namespace game
