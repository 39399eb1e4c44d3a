// Runs script steps in a test: without a window, in English, at 1280x720, and with its own data
// folder. The test's area must use game/script: area_tests(USES game/script).
//
//     TEST_F(ScriptedTest, TheShopOpens)
//     {
//         ASSERT_TRUE(Play(R"([ { "tap": "Shop" }, { "shown": "ShopUI" } ])"));
//     }
#pragma once

#include "engine/input/Input.h"
#include "engine/storage/Files.h"
#include "engine/storage/StoredValues.h"
#include "game/script/ScriptPlayer.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

class ScriptedTest : public testing::Test
{
protected:
    ScriptedTest()
    {
        engine::Screen::SetSize(1280, 720);
        game::YxLocalization::Get().SetLocale(game::YxLocale::EN);
        game::YxLocalization::Get().Initialize();
    }

    // Runs the script's steps, in the script's scene if it names one. The next call continues where
    // this one ended.
    testing::AssertionResult Play(std::string_view script)
    {
        return Play(game::Script::FromText(script, "script"));
    }
    testing::AssertionResult PlayFile(const std::string& path)
    {
        return Play(game::Script::FromFile(path));
    }

    engine::SceneObject& Node(std::string_view path) const
    {
        return *engine::Handle(engine::SceneObject::Find(path));
    }

private:
    // Declared before the world, so that the folder still exists when the world's destructor saves.
    struct ScopedDataFolder
    {
        const std::filesystem::path before = engine::PersistentFolder();

        ScopedDataFolder() { Use(before / "scripted"); }
        ~ScopedDataFolder()
        {
            Use(before);
            engine::DeleteFile(before / "scripted");
        }
        static void Use(const std::filesystem::path& folder)
        {
            engine::StoredValues::CloseAll();
            engine::SetPersistentFolder(folder);
        }
    } m_DataFolder;

    testing::AssertionResult Play(const std::optional<game::Script>& script)
    {
        if (!script || (!script->scene.empty() && !m_World.ReplaceScenes(script->scene)))
            return testing::AssertionFailure() << "the script or its scene can't be read";
        std::optional<std::string> failure;
        engine::Stage stage;
        game::ScriptPlayer::Play(*script, stage, {},
                                 [&](const std::string& why) { failure = why; });
        for (constexpr std::chrono::duration<double> Frame(1.0 / 60); !failure;)
        {
            m_World.RunFrame(Frame.count());
            if (script->pace == game::ScriptPace::Real)
                std::this_thread::sleep_for(Frame);
        }
        return testing::AssertionResult(failure->empty()) << *failure;
    }

protected:
    engine::World m_World;
    engine::Input m_Input{m_World};
};
