// Two bloom effects that ignore the quality profile, and disable themselves on devices that can't
// run them.
#pragma once

#include "engine/render/ImageEffect.h"

namespace game
{
class MobileBloomBase : public engine::ImageEffect
{
    COMPONENT(MobileBloomBase, engine::ImageEffect)

public:
    float intensity = 0.12f;
    float threshhold = 0.1f;    // only pixels above this brightness glow

protected:
    MobileBloomBase() = default;

    // Sets bloomMaterial to a copy of itself or, if it is null, of the material called `name`.
    void CopyMaterial(const std::string& name);
    bool EarlyOutIfNotSupported(const engine::CameraImage& image);
    void ApplySettings();
    void SetOffsets(const glm::vec4& a, const glm::vec4& b);
    void SetCornerOffsets(const glm::vec2& size);
    static std::shared_ptr<engine::RenderTexture> CreateQuarterTexture();

    std::shared_ptr<engine::Material> bloomMaterial;

private:
    bool Supported(const engine::CameraImage& image);

    bool supported = false;
};

// Blurs the bright parts at a quarter of the size, first horizontally, then vertically.
class MobileBloom2 : public MobileBloomBase
{
    COMPONENT(MobileBloom2, MobileBloomBase)

public:
    float blurWidth = 1;
    bool extraBlurry = false;    // blurs twice

    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnCreate() override { CopyMaterial("RenderEffect/MobileBloom"); }
    void OnDisable() override;

private:
    void CreateBuffers();

    std::shared_ptr<engine::RenderTexture> tempRtA;
    std::shared_ptr<engine::RenderTexture> tempRtB;
};

// A narrow glow in a single pass. Changed settings take effect when the component is next enabled.
class MobileBloomNew : public MobileBloomBase
{
    COMPONENT(MobileBloomNew, MobileBloomBase)

public:
    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnCreate() override { CopyMaterial("RenderEffect/MobileBloomNew"); }
    void OnEnable() override { ApplySettings(); }

private:
    // Size of the camera's image in the previous frame.
    int m_Width = 0;
    int m_Height = 0;
};
}    // namespace game
