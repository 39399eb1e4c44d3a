/*
 * Scrolls and scales the main texture of an object's own material. Each frame, the scale reaches
 * the material only if it has changed, and then a timer decides whether the offset moves on by one
 * step. Before that, the four authored bounds are compared with those of the running scroll: a
 * difference resets the offset, the timer and the step sizes, and the frame ends there. The second
 * component only moves a number on, which it passes to the shader.
 */
#include "game/render/surfaces/HbUVAnim.h"

#include "game/render/surfaces/OwnMaterial.h"

namespace game
{
DESCRIBE(HbUVAnim, X_Offset_Start, X_Offest_End, Y_Offset_Start, Y_Offset_End, LoopTime, XRatio,
         YRatio, scale, OffsetCal)
DESCRIBE(SetScrollSpeed, flipDirection, speed, timer)

void HbUVAnim::OnStart()
{
    if (const auto material = OwnMaterialOf(Object()))
        material->SetVector("_MainTex_ST", {1, 1, 0, 0});
}

void HbUVAnim::Frame(float seconds)
{
    scaleAnim();
    offsetAnim(seconds);
}

void HbUVAnim::scaleAnim()
{
    constexpr float ScaleTolerance = 1e-5f;
    if (glm::distance(scale, Controllerscale) < ScaleTolerance)
        return;
    Controllerscale = scale;
    if (const auto material = OwnMaterialOf(Object()))
        material->SetTextureScale("_MainTex", scale);
}

void HbUVAnim::offsetAnim(float seconds)
{
    const glm::vec4 bounds(X_Offset_Start, X_Offest_End, Y_Offset_Start, Y_Offset_End);
    // Stores the new bounds and compares the old ones in one go, so a change is noticed once.
    // XRatio and YRatio aren't compared: changing them alone keeps the old step size.
    if (std::exchange(m_ScrollRange, bounds) != bounds)
    {
        Tempoffset = {X_Offset_Start, Y_Offset_Start};
        timer = 0;
        SetRatio();
        return;
    }
    timer += seconds;
    if (timer < LoopTime)
        return;
    // The time beyond LoopTime is dropped. With LoopTime 0.01 and frames of 0.016 s, each frame
    // makes one step, so the scroll speed then follows the frame rate.
    timer = 0;
    OffsetCal();
    if (const auto material = OwnMaterialOf(Object()))
        material->SetTextureOffset("_MainTex", Tempoffset);
}

void HbUVAnim::SetRatio()
{
    // From 0 to 1 with a ratio of 10, a step is 0.1. A ratio of 0 or less gives no movement
    // instead of a division by zero.
    const auto step = [](float start, float end, float steps)
    { return steps > 0 ? (std::abs(start) + std::abs(end)) / steps : 0; };
    Xoffect = step(X_Offset_Start, X_Offest_End, XRatio);
    Yoffect = step(Y_Offset_Start, Y_Offset_End, YRatio);
}

void HbUVAnim::OffsetCal()
{
    XOffsetFun();
    YOffsetFun();
}

static float NextOffset(float offset, float start, float end, float step)
{
    if (start < end)
    {
        // What goes beyond the end carries over, which keeps the motion even: from 0 to 1 in steps
        // of 0.1, 0.95 becomes 1.05 and wraps to 0.05.
        offset = offset >= end ? start : offset + step;
        return offset > end ? offset - end : offset;
    }
    if (start > end)
    {
        // The mirror image: from 1 to 0 in steps of 0.1, 0.05 becomes -0.05 and wraps to 0.95.
        offset = offset <= end ? start : offset - step;
        return offset < end ? offset + start : offset;
    }
    return 0;
}

void HbUVAnim::XOffsetFun()
{
    // When a backward scroll restarts, x begins one step past X_Offset_Start, but y exactly at
    // Y_Offset_Start.
    if (X_Offset_Start > X_Offest_End && Tempoffset.x <= X_Offest_End)
        Tempoffset.x = X_Offset_Start;
    Tempoffset.x = NextOffset(Tempoffset.x, X_Offset_Start, X_Offest_End, Xoffect);
}

void HbUVAnim::YOffsetFun()
{
    Tempoffset.y = NextOffset(Tempoffset.y, Y_Offset_Start, Y_Offset_End, Yoffect);
}

void SetScrollSpeed::Frame(float seconds)
{
    timer += seconds * (flipDirection ? -speed : speed);
    if (const auto material = OwnMaterialOf(Object()))
        material->SetFloat("_EnvTimer", timer);
}
}    // namespace game
