// The garage over the made-up account, without a server. It owns the odd cars and drivers, and for
// each socket three chips of grade D, two of C and one of B. The first car has a D in socket 1.
#pragma once

#include "engine/base/Log.h"
#include "game/garage/MyRoomMenuUI.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/script/ScriptFixture.h"

class GarageScreens : public ScriptedTest
{
protected:
    using Slot = game::eRESOURCE_INDEX;

    void SetUp() override
    {
        Inventory().ClearInventory();
        ASSERT_TRUE(
            Play(R"({ "scene": "Screens", "steps": [ { "shown": "OpenMyRoomMenuUI" } ] })"));
        Screens().GetLayerRootObject(game::YxUILayer::Scenario)->SetActive(false);
    }

    static game::YxUIMgr& Screens() { return *game::YxUIMgr::Get(); }
    static game::YxInventory& Inventory() { return game::YxInventory::Get(); }
    void Wait(double seconds) { m_World.RunSeconds(seconds); }

    game::MyRoomMenuUI& OpenGarage()
    {
        game::MyRoomMenuUI& garage = *Screens().ShowMenu<game::MyRoomMenuUI>();
        Wait(0.5);
        return garage;
    }
    // Plays these steps, and lets all come to rest.
    testing::AssertionResult Do(const std::string& steps)
    {
        return Play(R"({ "timeout": 2, "steps": [)" + steps + R"(, { "wait": 0.6 } ] })");
    }

    template <class T> static T& Part(const engine::Component& screen, const std::string& name)
    {
        const engine::Handle<engine::SceneObject> node = screen.Object().FindBelow(name);
        return *engine::Handle<T>(node->Get<T>());
    }
    template <class T> static T& Inside(const engine::Component& screen)
    {
        return *engine::Handle<T>(screen.Object().GetInSubtree<T>(engine::Search::WithInactive));
    }
    template <class T> T& Load(const std::string& layout)
    {
        return *game::InstantiateLayout(layout,
                                        *Screens().GetLayerRootObject(game::YxUILayer::Default))
                    ->Get<T>();
    }

    // The kinds of the items in a list, in its order.
    static std::vector<int> Listed(const game::ScrollListUI& list)
    {
        std::map<int, int> kinds;
        for (const auto& cell : list.scrollView->GetItemList())
            for (const engine::Component* const component : cell->Target()->Components())
                if (const auto* const row = dynamic_cast<const game::InvenItemRow*>(component);
                    row && row->Item())
                    kinds[cell->Index()] = row->Item()->ItemDataIndex();
        std::vector<int> ordered;
        for (const auto& [index, kind] : kinds)
            ordered.push_back(kind);
        return ordered;
    }
};
