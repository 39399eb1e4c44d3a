// Scrolls the texture of its object's renderer in steps, from one offset to another and again.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbUVAnim : public engine::Component
{
    COMPONENT(HbUVAnim, engine::Component)

public:
    // Other bounds start the scroll anew.
    float X_Offset_Start = 0;
    float X_Offest_End = 0;
    float Y_Offset_Start = 0;
    float Y_Offset_End = 0;
    float LoopTime = 0.01f;    // seconds between two steps; there is one a frame at most
    float XRatio = 10;         // steps from start to end
    float YRatio = 10;
    glm::vec2 scale{1, 1};

    void OffsetCal();    // one step, which is seen with the next

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    void scaleAnim();
    void offsetAnim(float seconds);
    void SetRatio();
    void XOffsetFun();
    void YOffsetFun();

    float timer = 0;
    float Xoffect = 0;    // the length of a step
    float Yoffect = 0;
    glm::vec2 Tempoffset{0, 0};         // where the scroll stands
    glm::vec2 Controllerscale{1, 1};    // what the material has
    glm::vec4 m_Bounds{0};              // that the steps were worked out for
};

// Winds the clock "_EnvTimer" of its object's material, by which the shader moves the picture.
class SetScrollSpeed : public engine::Component
{
    COMPONENT(SetScrollSpeed, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    bool flipDirection = false;
    float speed = 0;
    float timer = 0;
};
}    // namespace game
