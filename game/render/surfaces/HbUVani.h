// Plays the cells of a sprite sheet on its object's renderer.
#pragma once

#include "game/render/surfaces/SpriteSheet.h"

namespace game
{
class HbUVani : public engine::Component
{
    COMPONENT(HbUVani, engine::Component)

public:
    enum class AnimationType
    {
        once,
        loop,
        pingpong,
        clampforever
    };

    void Play();    // plays from the first cell
    bool isPlaying() const { return m_IsPlaying; }

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    SpriteSheet Sheet() const;
    void InitMaterial();
    void SetSpriteAnimation(const SpriteSheet& sheet);
    void ShowRenderer(bool isShown);

    int m_ColCount = 4;
    int m_RowCount = 4;
    int m_RowNumber = 0;    // row of the first cell, counted from the top
    int m_ColNumber = 0;
    int m_TotalCells = 4;
    int m_Fps = 10;
    AnimationType m_eType = AnimationType::once;
    // Shows the renderer when the animation starts. Hides it at the end if m_eType is `once`.
    bool m_AutoEnable = true;
    // Starts playing automatically, but counts from game time 0. An effect that appears later and
    // plays `once` would therefore end immediately: call Play instead.
    bool m_AutoStart = false;

    bool m_IsPlaying = false;
    double m_StartTime = 0;
};
DESCRIBE_ENUM(HbUVani::AnimationType, once, loop, pingpong, clampforever)

// Like HbUVani, but starts by itself and always loops.
class UVani : public engine::Component
{
    COMPONENT(UVani, engine::Component)

protected:
    void Frame(float seconds) override;

private:
    int colCount = 4;
    int rowCount = 4;
    int rowNumber = 0;
    int colNumber = 0;
    int totalCells = 4;
    int fps = 10;
};
}    // namespace game
