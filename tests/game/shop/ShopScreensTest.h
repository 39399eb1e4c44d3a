// The shop's screens with a made-up account, without a server. The account owns the odd-numbered
// cars and drivers.
#pragma once

#include "engine/base/Log.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/script/ScriptFixture.h"

// Starts the Screens scene anew before a test body runs, and reaches the game's singletons through
// the short accessors below.
class ShopScreensTest : public ScriptedTest
{
protected:
    void SetUp() override
    {
        // The inventory is global, so items from an earlier test could still be in it when the
        // scene starts.
        Inventory().ClearInventory();
        ASSERT_TRUE(Play(R"({ "scene": "Screens", "steps": [ { "shown": "OpenShopMenuUI" } ] })"));
        // Switching the layer's root off also hides what hangs below it. This has to follow Play,
        // which creates the scene.
        Screens().GetLayerRootObject(game::YxUILayer::Scenario)->SetActive(false);
    }

    static game::YxUIMgr& Screens() { return *game::YxUIMgr::Get(); }
    static game::YxInventory& Inventory() { return game::YxInventory::Get(); }
    static game::YxAccountInfo& Account() { return game::YxUserInfo::Get().Account(); }

    // The name must exist below the screen manager's object, because the result is dereferenced at
    // once.
    static engine::SceneObject& Below(const std::string& name)
    {
        return *engine::Handle(Screens().Object().FindBelow(name));
    }
    // The visible texts of each visible child: "Wedge 1000|Comet|".
    static std::string TextsOfCells(const std::string& grid)
    {
        std::string all;
        for (const engine::SceneObject* const cell : Below(grid).Children())
        {
            std::string texts;
            for (const engine::Label* const label : cell->GetAllInSubtree<engine::Label>())
                texts += (texts.empty() ? "" : " ") + label->Text();
            // A hidden cell adds nothing, while a visible cell without text still adds its bar, so
            // the number of bars is the number of visible cells.
            all += cell->IsActive() ? texts + "|" : "";
        }
        return all;
    }
    void Wait(double seconds) { m_World.RunSeconds(seconds); }
};
