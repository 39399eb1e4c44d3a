// Two blooms with materials of their own, for cameras outside the race: they know no quality
// profile. On a device that can't run them they switch themselves off.
#pragma once

#include "engine/render/ImageEffect.h"

namespace game
{
// What both have.
class MobileBloomBase : public engine::ImageEffect
{
    COMPONENT(MobileBloomBase, engine::ImageEffect)

public:
    float intensity = 0.12f;
    float threshhold = 0.1f;    // what is brighter glows

protected:
    MobileBloomBase() = default;

    // Makes the material its own; without an authored one, the one of that name.
    void TakeMaterial(const std::string& name);
    bool EarlyOutIfNotSupported(const engine::CameraImage& image);
    void SetParameter();
    void SetOffsets(const glm::vec4& a, const glm::vec4& b);
    void SetCornerOffsets(const glm::vec2& size);
    static std::shared_ptr<engine::RenderTexture> QuarterOfScreen();

    std::shared_ptr<engine::Material> bloomMaterial;

private:
    bool Supported(const engine::CameraImage& image);

    bool supported = false;
};

// Blurs what is bright at a quarter of the size, across and then upright.
class MobileBloom2 : public MobileBloomBase
{
    COMPONENT(MobileBloom2, MobileBloomBase)

public:
    float blurWidth = 1;
    bool extraBlurry = false;    // blurs twice

    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnCreate() override { TakeMaterial("RenderEffect/MobileBloom"); }
    void OnDisable() override;

private:
    void CreateBuffers();

    std::shared_ptr<engine::RenderTexture> tempRtA;
    std::shared_ptr<engine::RenderTexture> tempRtB;
};

// One pass and a narrow glow. Other values count from the next time that it is switched on.
class MobileBloomNew : public MobileBloomBase
{
    COMPONENT(MobileBloomNew, MobileBloomBase)

public:
    void OnRenderImage(const engine::CameraImage& image) override;

protected:
    void OnCreate() override { TakeMaterial("RenderEffect/MobileBloomNew"); }
    void OnEnable() override { SetParameter(); }

private:
    int m_Width = 0;    // of the last picture
    int m_Height = 0;
};
}    // namespace game
