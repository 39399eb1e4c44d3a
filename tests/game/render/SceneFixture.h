// Creates objects from template text, with a minimal race that only runs its clock.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

#include <gtest/gtest.h>

class SceneFixture : public testing::Test
{
protected:
    SceneFixture()
    {
        game::YxGameGlobals::m_ScriptGM = engine::SceneObject::Create("@GM").Add<game::YxGM>();
    }

    static engine::SceneObject& Make(const std::string& text)
    {
        return *engine::Instantiate(engine::Template::FromText(text, "test"));
    }
    void Frame() { m_World.RunFrame(1.0 / 60); }

    engine::World m_World;
    engine::LogCapture m_Log;
};
