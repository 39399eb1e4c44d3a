// Scrolls the texture of its object's renderer in steps from one offset to another, repeatedly.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class HbUVAnim : public engine::Component
{
    COMPONENT(HbUVAnim, engine::Component)

public:
    // Changing any of these four offsets restarts the scroll.
    float X_Offset_Start = 0;
    float X_Offest_End = 0;
    float Y_Offset_Start = 0;
    float Y_Offset_End = 0;
    float LoopTime = 0.01f;    // seconds between steps; at most one step per frame
    float XRatio = 10;         // one step scrolls by (|X_Offset_Start| + |X_Offest_End|) / XRatio
    float YRatio = 10;
    glm::vec2 scale{1, 1};

    void OffsetCal();    // scrolls by one step, which becomes visible with the next automatic step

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
    float Xoffect = 0;    // how far the texture scrolls in each step
    float Yoffect = 0;
    glm::vec2 Tempoffset{0, 0};         // the current offset
    glm::vec2 Controllerscale{1, 1};    // the scale last set on the material
    glm::vec4 m_ScrollRange{0};         // x start, x end, y start and y end of the current scroll
};

// Advances the value "_EnvTimer" of its object's material, with which the shader scrolls the
// texture.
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
