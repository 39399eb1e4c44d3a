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
class FPSDisplay : public engine::Component
{
    COMPONENT(FPSDisplay, engine::Component)

protected:
    void OnCreate() override;
    void Frame(float seconds) override;

private:
    engine::Handle<engine::Label> m_UILabelFPS;    // defaults to the label on the same object
    float deltaTime = 0;
};

// Lets a clip animate "_MaskPow" of the material on the same object.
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

// Two routines for network tests. Neither starts automatically.
class test : public engine::Component
{
    COMPONENT(test, engine::Component)

public:
    engine::Routine CoroutineflatBufferTest();    // logs every second whether StartUDP was called
    engine::Routine CoroutineUDPSyncTest();

protected:
    void OnDestroy() override;
};
}    // namespace game
