/*
 * Turns finger events into a pressed look, a sound and a click. Presses and drags go through
 * ShowPressed, which keeps the state in m_IsDown and changes the sprite, scale, colour and extra
 * object when that state flips. SetUsable ends a press and then chooses between the unusable
 * sprite and grey. The colour and sprite from before a press are stored here, so the order of
 * saving and replacing them matters.
 */
#include "engine/widget/control/Button.h"

#include "engine/audio/AudioSource.h"
#include "engine/tween/ValueTweens.h"
#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(Button, m_OnClick, m_Target, m_IsUsable, m_PressedScale, m_PressedColour, m_PressedSprite,
         m_UnusableSprite, m_ShownWhilePressed, m_Sound, m_UsualSprite)

namespace
{
std::function<bool()> s_IsSoundOn;

// Shared, so that the sound outlives a screen that the click closes.
AudioSource& Speaker()
{
    static Handle<AudioSource> speaker;
    if (!speaker)
    {
        speaker = SceneObject::Create("ButtonSounds").Add<AudioSource>();
        World::Get().KeepAcrossScenes(speaker->Object());
    }
    return *speaker;
}

bool TouchMayClick()
{
    const TouchRouter::Finger* const finger = TouchRouter::Get().CurrentTouch();
    // Without a current touch, nothing forbids the click.
    return !finger || finger->mayClick;
}
}    // namespace

void Button::SetSoundSwitch(std::function<bool()> isOn)
{
    s_IsSoundOn = std::move(isOn);
}

void Button::CheckContent(FieldReader& file) const
{
    if (!m_Sound.empty() && !Content::FindFile(Sound::Kind(), m_Sound))
        file.ReportProblem("there is no sound " + m_Sound + ", the button stays silent");
    // The names are looked up in the target's atlas, so they can be checked only if the target is
    // a Sprite.
    if (const auto* sprite = dynamic_cast<const Sprite*>(Target()))
        for (const std::string& name : {m_PressedSprite, m_UnusableSprite})
            CheckSprite(sprite->GetAtlas(), name, file);
}

void Button::OnCreate()
{
    TouchArea::Ensure(Object());
    if (m_ShownWhilePressed)
        m_ShownWhilePressed->SetActive(false);
    if (!m_IsUsable)
        SetUsable(false);
}

void Button::OnStart()
{
    m_OnClick.Check(*this);
    DragForwarder::AddInsideScrollView(Object());
}

void Button::OnDisable()
{
    // A finger may lift while the button is disabled. Its old count would then make the button
    // look pressed later.
    m_FingerCount = 0;
    ShowPressed(false);
}

void Button::SetUsable(bool isUsable)
{
    m_IsUsable = isUsable;
    if (!isUsable)
        ShowPressed(false);
    // ShowPressed returns early if the button wasn't pressed, so the sprite has to be updated here
    // as well.
    ShowSprite();
    if (Widget* target = Target(); target && m_UnusableSprite.empty())
        target->SetGrey(!isUsable);
}

void Button::RecordDefaultColour()
{
    if (const Widget* target = Target())
        m_DefaultColour = target->GetColour();
}

void Button::SetDefaultColour(const Colour& colour)
{
    m_DefaultColour = colour;
    // While the pressed colour is showing, the new colour is just stored. The release then shows
    // it.
    if (Widget* target = Target(); target && !(m_IsDown && m_PressedColour))
        target->SetColour(colour);
}

// --- touches ---

void Button::OnPress(bool isPressed)
{
    // With two fingers the count goes 1, 2, 1, 0, and the button stays pressed until the last one
    // lifts. The lower limit covers a release that arrives after OnDisable has reset the count.
    m_FingerCount = std::max(m_FingerCount + (isPressed ? 1 : -1), 0);
    ShowPressed(m_IsUsable && m_FingerCount > 0);
    if (isPressed && m_IsUsable)
        PlaySound();
}

void Button::OnDrag(const glm::vec2& pixels)
{
    if (!TouchMayClick())    // a list has taken over the drag
        ShowPressed(false);
}

void Button::OnDragOver()
{
    ShowPressed(m_IsUsable && m_FingerCount > 0 && TouchMayClick());
}

void Button::OnDragOut()
{
    ShowPressed(false);
}

void Button::OnClick()
{
    if (m_IsUsable)
        Raise(m_OnClick);
}

// --- look and sound ---

Widget* Button::Target() const
{
    return m_Target ? m_Target.Get() : Get<Widget>();
}

void Button::ShowPressed(bool isDown)
{
    // Repeated calls with the same state stop here, so they don't restart the scaling.
    if (std::exchange(m_IsDown, isDown) == isDown)
        return;
    if (m_ShownWhilePressed)
        m_ShownWhilePressed->SetActive(isDown);
    Widget* const target = Target();
    if (!target)
        return;
    ShowSprite();
    UpdateScale();
    // This must come before SetColour, or the pressed colour would be recorded as the default.
    if (m_PressedColour && !m_DefaultColour)
        RecordDefaultColour();
    if (m_PressedColour)
        target->SetColour(isDown ? *m_PressedColour : *m_DefaultColour);
}

void Button::ShowSprite()
{
    auto* const sprite = dynamic_cast<Sprite*>(Target());
    if (!sprite)
        return;
    // Puts the usual sprite back before a special one is chosen. On a change from pressed to
    // unusable, the pressed sprite would otherwise be saved as the usual one.
    if (!m_UsualSprite.empty())
        sprite->SetSpriteName(std::exchange(m_UsualSprite, {}));
    // Being unusable takes precedence over being pressed.
    const std::string special = !m_IsUsable ? m_UnusableSprite : m_IsDown ? m_PressedSprite : "";
    if (special.empty())
        return;
    m_UsualSprite = sprite->SpriteName();
    sprite->SetSpriteName(special);
}

void Button::UpdateScale()
{
    // The old tween would go on writing the scale against the new one. ShowPressed has already
    // checked that there is a target.
    m_Scaling.Kill();
    if (!IsRunning())
        Target()->SetDrawnScale(1);
    else if (m_PressedScale != 1)
        m_Scaling = TweenProperty(*Target(), &Widget::DrawnScale, &Widget::SetDrawnScale,
                                  m_IsDown ? m_PressedScale : 1, m_IsDown ? 0.06f : 0.2f)
                        .With(m_IsDown ? Ease::QuadOut : Ease::BackOut)
                        .InRealTime();
}

void Button::PlaySound() const
{
    if (!m_Sound.empty() && (!s_IsSoundOn || s_IsSoundOn()))
        Speaker().PlayOnce(Content::Load<Sound>(m_Sound));
}
}    // namespace engine
