// The garage with a made-up account, without a server. The account owns the odd-numbered cars and
// drivers, and for each socket three chips of grade D, two of C and one of B. The first car has a D
// chip in socket 1.
#pragma once

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/garage/MyRoomMenuUI.h"
#include "game/player/YxInventory.h"
#include "game/ui/YxUIMgr.h"
#include "tests/TemporaryContent.h"
#include "tests/game/script/ScriptFixture.h"

class GarageScreens : public ScriptedTest
{
protected:
    using Slot = game::eRESOURCE_INDEX;

    void SetUp() override
    {
        WriteCarAndDriverTables();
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
    // Runs `steps`, and waits until all animations have finished.
    testing::AssertionResult PlaySteps(const std::string& steps)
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

    // The kinds of the items in a list, in order.
    static std::vector<int> KindsIn(const game::ScrollListUI& list)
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

private:
    // Replaces the tables of cars and drivers with eight of each, so that the tests don't depend on
    // the real ones.
    void WriteCarAndDriverTables() const
    {
        struct CarAndDriver
        {
            const char* car;
            int carType;
            const char* driver;
            int driverType;
        };
        std::string cars = "index\tname\tis_use\ttype\n";
        std::string sets = "index\tname\tis_use\tcle_index\tcsp_index\tcti_index\tcpa_index\n";
        std::string drivers = "index\tname\tis_use\ttype\tcsk_index\n";
        int index = 0;
        for (const CarAndDriver& each : {CarAndDriver{"Classic", 4, "Fox", 1},
                                         {"Wedge", 1, "Panda", 3},
                                         {"Comet", 2, "Frog", 4},
                                         {"Rhino", 3, "Rabbit", 1},
                                         {"Bullet", 1, "Penguin", 2},
                                         {"Bumble", 2, "Cat", 4},
                                         {"Puffer", 3, "Pig", 3},
                                         {"Dodgem", 4, "Owl", 2}})
        {
            cars += engine::Format("{0}\t{1}\t1\t{2}\n", ++index, each.car, each.carType);
            sets += engine::Format("{0}\t{1}\t1\t{0}\t{0}\t{0}\t1\n", index, each.car);
            drivers +=
                engine::Format("{0}\t{1}\t1\t{2}\t21:31:37\n", index, each.driver, each.driverType);
        }
        m_Content.Write("Server/car.txt", cars);
        m_Content.Write("Server/car_set.txt", sets);
        m_Content.Write("Server/character.txt", drivers);
    }

    TemporaryContent m_Content;
};
