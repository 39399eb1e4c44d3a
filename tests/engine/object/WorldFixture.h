// A separate world for each test.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"

#include <gtest/gtest.h>

// Gives each test a fresh world, adds named objects under an optional parent and advances time by
// one sixtieth of a second.
class WorldTest : public testing::Test
{
protected:
    engine::SceneObject& Add(std::string name, engine::SceneObject* parent = nullptr)
    {
        return engine::SceneObject::Create(std::move(name), parent);
    }
    void Frame() { m_World.RunFrame(1.0 / 60); }

    engine::World m_World;
};
