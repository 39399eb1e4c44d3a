// Renders off screen. On machines that can't, the tests are skipped.
#pragma once

#include "engine/app/Window.h"
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/GlDevice.h"

#include <gtest/gtest.h>

class RenderedFrameTest : public testing::Test
{
protected:
    static constexpr int Width = 160;
    static constexpr int Height = 90;

    void SetUp() override
    {
        engine::LogCapture log;
        m_Window = engine::Window::Open({"", Width, Height, true, m_WindowSamples});
        if (!m_Window)
            GTEST_SKIP() << log.Text();
        m_Device = std::make_unique<engine::GlDevice>();
        m_Graphics = std::make_unique<engine::Graphics>(m_World, *m_Device);
        auto& camera = engine::SceneObject::Create("Camera").Add<engine::Camera>();
        camera.SetBackdrop(engine::Backdrop::Colour, {0, 0, 0, 1});
    }

    engine::MeshRenderer& AddCube(const glm::vec3& position, const engine::Colour& colour)
    {
        engine::SceneObject& object = engine::SceneObject::Create("Cube");
        object.SetPosition(position);
        auto& renderer = object.Add<engine::MeshRenderer>();
        renderer.SetMesh(engine::Mesh::Cube());
        const auto material = std::make_shared<engine::Material>("Unlit");
        material->SetColour(colour);
        renderer.SetMaterial(material);
        return renderer;
    }

    // The colour at a point of the frame; x and y run from 0 to 1, starting at the lower left.
    engine::Colour At(float x, float y) const
    {
        const std::vector<uint8_t> pixels = m_Device->ReadPixels();
        const size_t index = (size_t(y * Height) * Width + size_t(x * Width)) * 4;
        return {float(pixels[index]) / 255, float(pixels[index + 1]) / 255,
                float(pixels[index + 2]) / 255, 1};
    }

    // Counts colour values between black and full brightness, such as those of an antialiased edge.
    ptrdiff_t CountGreyValues() const
    {
        return std::ranges::count_if(m_Device->ReadPixels(),
                                     [](uint8_t value) { return value > 20 && value < 235; });
    }

    int m_WindowSamples = 0;
    std::unique_ptr<engine::Window> m_Window;
    std::unique_ptr<engine::GlDevice> m_Device;
    engine::World m_World;
    std::unique_ptr<engine::Graphics> m_Graphics;
};
