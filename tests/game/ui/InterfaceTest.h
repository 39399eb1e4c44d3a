// The game's real UI manager, with nothing on the screen yet.
#pragma once

#include "engine/base/Log.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/script/ScriptFixture.h"

class InterfaceTest : public ScriptedTest
{
protected:
    // Creates an object from a template's text, in the Default layer.
    template <class T> T& Make(std::string_view json)
    {
        return *engine::Instantiate(engine::Template::FromText(json, "test"), &Root())
                    ->GetInSubtree<T>(engine::Search::WithInactive);
    }
    engine::SceneObject& Root() { return *m_UI.GetLayerRootObject(game::YxUILayer::Default); }

    void Frame() { m_World.RunFrame(1.0 / 60); }
    void Wait(double seconds) { m_World.RunSeconds(seconds); }

    void ChangeScene(game::SceneType next)
    {
        game::SceneChanges& scenes = game::UIServices::scenes;
        scenes.PreUnloadListeners(scenes.CurSceneType, next);
        Frame();
        scenes.PreloadListeners(next, std::exchange(scenes.CurSceneType, next));
        scenes.ChangeSceneCompleteListeners();
    }

    game::YxUIMgr& m_UI =
        *engine::Instantiate(engine::Content::Load<engine::Template>("Prefab/UIMgr"))
             ->Get<game::YxUIMgr>();
};
