// The showroom with a made-up account, which uses the first car and the first driver.
#pragma once

#include "engine/base/Log.h"
#include "game/data/YxGlobals.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxInventory.h"
#include "game/showroom/ShowroomMenu.h"
#include "game/showroom/YxDisplayModelController.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/script/ScriptFixture.h"

// Stands in for the menu of the shop or the garage.
class ModelMenu : public game::MenuUI, public game::ShowroomMenu
{
    COMPONENT(ModelMenu, game::MenuUI)

public:
    // Returns a field, so that one class can pose as any screen. Until a test sets it, the menu
    // counts as no view.
    ViewID ID() const override { return view; }
    void ToggleModelView() override { ++taps; }
    // An odd number of taps means the close view: 1 is zoomed, 2 is back again.
    bool IsZoomed() const override { return taps % 2 == 1; }

    ViewID view = ViewID::None;
    int taps = 0;
};

// Starts the Screens scene for each test and gives short access to the controller and its two
// models, which must exist once Play has succeeded.
class ShowroomTest : public ScriptedTest
{
protected:
    void SetUp() override
    {
        game::YxInventory::Get().ClearInventory();
        ASSERT_TRUE(
            Play(R"({ "scene": "Screens", "steps": [ { "shown": "OpenBasicPopupUI" } ] })"));
        game::YxUIMgr::Get()->GetLayerRootObject(game::YxUILayer::Scenario)->SetActive(false);
    }

    static game::YxDisplayModelController& Showroom()
    {
        return *game::YxGlobals::DisplayModelController;
    }
    static game::YxCharacterDisplayModel& Driver() { return *Showroom().Character(); }
    static game::YxVehicleDisplayModel& Car() { return *Showroom().Vehicle(); }
    static const game::YxCarSetItemData& CarSet(int body)
    {
        return *game::YxDataManager::Get().GetCarSetDataWithBodyIndex(body);
    }

    // Puts a menu on the default layer and then gives it its identity. The layer owns the menu,
    // and one opened earlier stays there beneath it.
    static ModelMenu& Open(game::ManagedUI::ViewID view)
    {
        engine::SceneObject* const layer =
            game::YxUIMgr::Get()->GetLayerRootObject(game::YxUILayer::Default);
        ModelMenu& menu = engine::SceneObject::Create("Menu", layer).Add<ModelMenu>();
        menu.view = view;
        return menu;
    }

    // Samples a text for some seconds, and returns its successive values.
    std::string Watch(double seconds, const std::function<std::string()>& what)
    {
        // The first value is taken before any frame runs, so the state right after a call is part
        // of the result.
        std::string all = what(), last = all;
        for (int frame = 0; frame < seconds * 60; ++frame)
        {
            m_World.RunFrame(1.0 / 60);
            // The exchange stores the new value and compares the old one with it, so A A B B A
            // becomes "A B A". A clip that restarts under the same name leaves no trace.
            if (const std::string now = what(); std::exchange(last, now) != now)
                all += " " + now;
        }
        return all;
    }
};
