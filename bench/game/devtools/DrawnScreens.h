// The scene "Screens" without its buttons, rendered off screen at 1280x720.
#pragma once

#include "engine/app/Window.h"
#include "engine/base/System.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "engine/render/Graphics.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/render/gl/GlDevice.h"
#include "game/data/YxLocalization.h"

struct DrawnScreens
{
    static constexpr double Frame = 1.0 / 60;

    DrawnScreens()
    {
        engine::KeepFreedMemory();    // as the game does
        engine::Quality::Now() = engine::Quality::For(device.Name());
        engine::Content::SetFolder("content");
        engine::Screen::SetSize(1280, 720);
        game::YxLocalization::Get().SetLocale(game::YxLocale::EN);
        world.LoadScene("Screens");
        graphics.WarmUp();
        world.RunSeconds(0.2);
        engine::SceneObject::Find("ScreenList")->SetActive(false);
    }

    // Members are built in this order before the constructor's body runs, and destroyed in
    // reverse, so graphics goes before the world, device and window it uses.
    const std::unique_ptr<engine::Window> window = engine::Window::Open({"", 1280, 720, true, 0});
    engine::GlDevice device;
    engine::World world;
    engine::Input input{world};
    engine::Graphics graphics{world, device, [this] { window->Present(); }};
};
