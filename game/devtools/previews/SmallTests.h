// Small components for the developers' scenes.
#pragma once

#include "engine/object/Component.h"

namespace engine
{
class Label;
class Material;
}    // namespace engine

namespace game
{
// Writes the smoothed frame rate into a label.
class FPSDisplay : public engine::Component
{
    COMPONENT(FPSDisplay, engine::Component)

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    engine::Handle<engine::Label> m_UILabelFPS;    // none: the one beside it
    float deltaTime = 0;
};

// Lets a clip move "_MaskPow" of the material beside it.
class AnimationTest : public engine::Component
{
    COMPONENT(AnimationTest, engine::Component)

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    float MaskPow = 1;
    std::shared_ptr<engine::Material> mat;
};

// Two routines for trying the relay out. It starts neither itself.
class test : public engine::Component
{
    COMPONENT(test, engine::Component)

public:
    engine::Routine CoroutineflatBufferTest();    // once a second, for ever
    engine::Routine CoroutineUDPSyncTest();

protected:
    void OnDestroy() override;
};
}    // namespace game
