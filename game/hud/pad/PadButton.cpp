/*
 * Tracks which fingers are on the button and updates its look only when the first arrives or the
 * last leaves. With two fingers down, lifting one keeps it pressed.
 */
#include "game/hud/pad/PadButton.h"

#include "engine/tween/ValueTweens.h"
#include "engine/widget/touch/TouchRouter.h"

namespace game
{
using engine::Ease;
using engine::Widget;

DESCRIBE(PadButton, m_Face, m_Ring, m_HeldScale)
REQUIRED(PadButton, m_Face, m_Ring)

void PadButton::OnDisable()
{
    // Fingers still down are forgotten, so the button isn't stuck as held when enabled again.
    m_Fingers.clear();
    if (m_Face && m_Ring)
        Show();
}

void PadButton::UpdateFingers(bool isOn)
{
    const int finger = engine::TouchRouter::Get().CurrentTouch()->id;
    const bool wasHeld = IsHeld();
    if (isOn)
        m_Fingers.insert(finger);
    else
        m_Fingers.erase(finger);
    if (IsHeld() != wasHeld)
        Show();
}

void PadButton::Show()
{
    m_Ring->SetActive(IsHeld());
    // Otherwise the old tween would compete with the new one over the scale.
    m_Scaling.Kill();
    if (!IsRunning())
        return m_Face->SetDrawnScale(1);
    m_Scaling = engine::TweenProperty(*m_Face, &Widget::DrawnScale, &Widget::SetDrawnScale,
                                      IsHeld() ? m_HeldScale : 1, IsHeld() ? 0.06f : 0.2f)
                    .With(IsHeld() ? Ease::QuadOut : Ease::BackOut)
                    .InRealTime();
}
}    // namespace game
