/*
 * Plays one dialog line per ShowBox call. ShowBox resets and opens the box, lets Show start the
 * text, waits, and then closes the box. The base box waits a fixed time, while the text box polls
 * a flag that its click handler sets. The picture box changes only Show. Since a box can be
 * destroyed during the wait, each routine checks a handle to it before using its members again.
 */
#include "game/tutorial/dialogs/ScenarioDialogBoxes.h"

#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/touch/Triggers.h"

namespace game
{
using namespace engine;
using Typing = AutoScrollText::eScrollState;

DESCRIBE(ScenarioBaseDialogBox, _autoText)
REQUIRED(ScenarioBaseDialogBox, _autoText)
DESCRIBE(ScenarioTextDialogBox, _sptTextBox, _btnNext, _objectGroup, m_BackGround)
REQUIRED(ScenarioTextDialogBox, _sptTextBox, _btnNext, _objectGroup, m_BackGround)
DESCRIBE(ScenarioTextureDialogBox, _spriteOperator, _itemBoxObject, _BoosterZone)
REQUIRED(ScenarioTextureDialogBox, _spriteOperator, _itemBoxObject, _BoosterZone)

// --- at the finish ---

void ScenarioBaseDialogBox::InitDialogBox()
{
    // A box can be reused for several lines, so the previous line's request must not close this
    // one.
    IsCloase = false;
    ShowUI();
}

void ScenarioBaseDialogBox::Show(const DialogLine& line, Callback<> finished)
{
    // Only registered here; ShowBox doesn't call it directly.
    CloseCompleteListeners.Add(std::move(finished));
    _autoText->Play(line.TextKey, 0);
    _autoText->SetState(Typing::Oneshot);
}

Routine ScenarioBaseDialogBox::ShowBox(DialogLine line, Callback<> finished)
{
    const Handle<ScenarioBaseDialogBox> box = this;
    InitDialogBox();
    Show(line, finished);
    co_await Seconds(3);
    if (box)
        CloseUI();
}

// --- with a typewriter ---

void ScenarioTextDialogBox::OnCreate()
{
    Super::OnCreate();
    // The button and the background share one handler, so a tap on either has the same effect.
    _btnNext->m_OnClick.Add({this, &ScenarioTextDialogBox::ClickAutoText});
    m_BackGround->Get<ActionTrigger>()->m_OnClick.Add(
        {this, &ScenarioTextDialogBox::ClickAutoText});
}

// Shows the line until the player closes the box, or until a scene change destroys it.
Routine ScenarioTextDialogBox::ShowBox(DialogLine line, Callback<> finished)
{
    const Handle<ScenarioTextDialogBox> box = this;
    InitDialogBox();
    Show(line, finished);
    m_ScreenPosition = line.Position;
    UpdatePosition();
    // The handle is tested first because IsCloase belongs to the box and can't be read once it is
    // destroyed.
    while (box && !IsCloase)
        co_await NextFrame();
    if (!box)
        co_return;
    _autoText->Init();
    CloseUI();
}

void ScenarioTextDialogBox::Show(const DialogLine& line, Callback<> finished)
{
    constexpr float SecondsPerCharacter = 0.03f;
    // This override doesn't call the base version, so it has to register the callback itself.
    CloseCompleteListeners.Add(std::move(finished));
    // Hidden before typing starts, because ShowNextButton brings it back when the text is
    // finished.
    _btnNext->Object().SetActive(false);
    if (line.Type == eDialogType::AutoTextType)
        FitFrameToText(line.TextKey);
    _autoText->Play(line.TextKey, SecondsPerCharacter,
                    {this, &ScenarioTextDialogBox::ShowNextButton});
}

void ScenarioTextDialogBox::FitFrameToText(const std::string& textKey)
{
    UILocalizedLabel& label = *_autoText->Get<UILocalizedLabel>();
    label.SetFit(TextFit::GrowHeight);
    label.SetText(textKey);
    // Measured with the whole text while the label may grow, so the frame has its final size
    // before typing begins.
    const float height = label.PrintedSize().y;
    label.SetFit(TextFit::Shrink);    // keeps the first line in place while the text is typed
    label.SetHeight(int(std::ceil(height)));
    label.Object().SetLocalPosition({0, 0, 0});
    // Adds a font size and a line spacing above and below. A height of 57.2 with font size 24 and
    // spacing 4 gives a label of 58 and a frame of 113.
    _sptTextBox->SetHeight(int(height + 2 * (float(label.FontSize()) + label.LineSpacing())));
}

void ScenarioTextDialogBox::UpdatePosition()
{
    // Converts from a top left origin with y down to a centre origin with y up. (0.25, 0.25) on a
    // 1280 by 720 screen becomes (-320, 180).
    const glm::vec2 fromMiddle(m_ScreenPosition.x - 0.5f, 0.5f - m_ScreenPosition.y);
    _objectGroup->SetLocalPosition({fromMiddle * InterfaceRoot::ScreenSizeFor(Object()), 0});
}

void ScenarioTextDialogBox::ClickAutoText()
{
    if (_autoText->ScrollState() == Typing::Run)
        _autoText->SetState(Typing::Oneshot);
    else if (_autoText->ScrollState() == Typing::End)
        IsCloase = true;
}

// --- with a picture ---

void ScenarioTextureDialogBox::Show(const DialogLine& line, Callback<> finished)
{
    Super::Show(line, std::move(finished));
    // All three are set each time, because the same box may have shown another picture for the
    // previous line.
    _spriteOperator->SetActive(line.Type == eDialogType::TextureType);
    _itemBoxObject->SetActive(line.Type == eDialogType::ItemBoxType);
    _BoosterZone->SetActive(line.Type == eDialogType::BoosterZoneType);
}
}    // namespace game
