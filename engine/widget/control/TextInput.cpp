/*
 * A text field of one line. Key edits and touches change m_Line, and ApplyLine then copies it to
 * m_Text, redraws and raises m_OnChange if the text differs. s_Focused holds the one field with
 * the focus, and OnSelect changes it and starts or ends the text input. UpdateWidgets derives the
 * label, caret and selection from the line, the unfinished composition, the mask and the hint.
 * Code that changes m_Line must call ApplyLine afterwards, or m_Text falls behind.
 */
#include "engine/widget/control/TextInput.h"

#include "engine/base/Text.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/picture/TextureWidget.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"

namespace engine
{
DESCRIBE(TextInput, m_OnChange, m_OnSubmit, m_Label, m_Text, m_MostCharacters, m_IsMasked,
         m_HintAlpha)
REQUIRED(TextInput, m_Label)

namespace
{
Handle<TextInput> s_Focused;

size_t Limit(int maxCharacters)
{
    // Zero or less means no limit other than that of the text layout.
    return maxCharacters > 0 ? size_t(maxCharacters) : TextLayout::MaxCharacters;
}

char32_t MaskOf(const LabelFont& font)
{
    const Font* const face = font.FaceFor(U'•');
    return face && face->Find(U'•').number ? U'•' : U'*';
}

// Adds a bar in the label's colour, for the caret or the selection. A copy of another field already
// has one.
Widget& FindOrAddBar(Label& label, const std::string& name, float alpha)
{
    if (const SceneObject* known = label.Object().FindPath(name); known && known->Get<Widget>())
        return *known->Get<Widget>();
    auto& mark = SceneObject::Create(name, &label.Object()).Add<TextureWidget>();
    mark.SetPlain(true);
    mark.SetPivot(Pivot::Left);
    mark.SetDepth(label.Depth());
    mark.SetColour(label.GetColour());
    mark.SetAlpha(alpha);
    // Stays hidden until UpdateCaretAndSelection enables it.
    mark.SetEnabled(false);
    return mark;
}
}    // namespace

void TextInput::OnCreate()
{
    TouchArea::Ensure(Object());
    // Selecting everything makes Insert replace the whole line. It also removes control characters
    // and applies the limit, so m_Text is read back. m_OnChange doesn't run for this initial text.
    m_Line.SelectAll();
    m_Line.Insert(m_Text, Limit(m_MostCharacters));
    m_Text = FromCharacters(m_Line.Characters());
    if (!m_Label)
        return;
    // With markup, typed text could be taken for tags and not appear as typed.
    m_Label->SetMarkup(false);
    m_Label->SetFit(TextFit::Shrink);
    m_Label->SetMaxLines(1);
    m_Selection = FindOrAddBar(*m_Label, "Selection", 0.25f);
    m_Caret = FindOrAddBar(*m_Label, "Caret", 1);
}

void TextInput::OnDisable()
{
    SetFocus(false);
}

// --- the text ---

void TextInput::SetText(const std::string& text)
{
    m_Line.SelectAll();
    m_Line.Insert(text, Limit(m_MostCharacters));
    ApplyLine();
}

void TextInput::SetHint(const std::string& hint)
{
    // UpdateWidgets takes a label text that differs from m_LabelText for a new hint. Without this
    // line, such a text would replace the hint set here.
    if (m_Label)
        m_LabelText = m_Label->Text();
    m_Hint = hint;
    UpdateWidgets();
}

void TextInput::SetMaxCharacters(int count)
{
    m_MostCharacters = count;
    // Inserts the text again to cut it to the new limit. This moves the caret to the end, and
    // m_OnChange runs if something was cut off.
    SetText(m_Text);
}

void TextInput::SetMasked(bool isMasked)
{
    m_IsMasked = isMasked;
    UpdateWidgets();
}

void TextInput::ApplyLine()
{
    const std::string before = std::exchange(m_Text, FromCharacters(m_Line.Characters()));
    // Restarts the blinking, so that the caret is visible right after an edit or a move.
    m_SecondsSinceEdit = 0;
    UpdateWidgets();
    if (m_Text != before)
        Raise(m_OnChange);
}

// --- focus ---

TextInput* TextInput::Focused()
{
    return s_Focused.Get();
}

bool TextInput::HasFocus() const
{
    return s_Focused == this;
}

void TextInput::SetFocus(bool hasFocus)
{
    // The router may already call OnSelect here. The call below then returns early, because the
    // focus is as requested.
    if (hasFocus != HasFocus())
        TouchRouter::Get().Select(hasFocus ? &Object() : nullptr);
    // The router doesn't notify disabled fields, but they must lose the focus, too.
    OnSelect(hasFocus && IsRunning());
}

void TextInput::OnSelect(bool isSelected)
{
    if (isSelected == HasFocus())
        return;
    s_Focused = isSelected ? this : nullptr;
    if (isSelected)
        Input::Get().BeginTextInput(ScreenRectOf(Object()).value_or(Rect()));
    else
        Input::Get().EndTextInput();
    // Accepts an unfinished composition, such as the last syllable of a Korean name.
    m_Line.MoveTo(m_Line.Caret(), false);
    // The composition is emptied as it is inserted, or UpdateWidgets would show it twice. The
    // selection was dropped above, so that this text doesn't replace it.
    m_Line.Insert(std::exchange(m_Composition, {}), Limit(m_MostCharacters));
    ApplyLine();
}

// --- keys and touches ---

void TextInput::Frame(float seconds)
{
    // Unscaled time keeps the caret blinking while the game's time is stopped.
    m_SecondsSinceEdit += World::Get().Time().UnscaledFrameTime();
    const InterfaceCamera* const camera = HasFocus() ? InterfaceCamera::Showing(Object()) : nullptr;
    // Loops over a copy, because Apply runs actions that may lead to changes in the input. The
    // focus is checked again for each edit, since Submit gives it up and later edits no longer
    // belong to this field.
    if (camera && camera->takesKeys)
        for (const TextEdit& edit : std::vector(Input::Get().Edits()))
            if (HasFocus())
                Apply(edit);
    UpdateWidgets();
}

void TextInput::Apply(const TextEdit& edit)
{
    const size_t limit = Limit(m_MostCharacters);
    switch (edit.kind)
    {
    case EditKind::Type:
    case EditKind::Paste:
        // The finished text takes the place of the composition.
        m_Composition.clear();
        m_Line.Insert(edit.text, limit);
        break;
    case EditKind::Compose:
        m_Composition = edit.text;
        // A composition replaces the selection as soon as it has text, but stays out of m_Line and
        // m_Text until it is accepted.
        if (!m_Composition.empty())
            m_Line.Insert({}, limit);
        break;
    case EditKind::Backspace:
    case EditKind::Delete:
        m_Line.Erase(edit.kind == EditKind::Delete ? 1 : -1);
        break;
    case EditKind::Left:
    case EditKind::Right:
        m_Line.Step(edit.kind == EditKind::Right ? 1 : -1, edit.selects);
        break;
    case EditKind::Home:
    case EditKind::End:
        m_Line.MoveTo(edit.kind == EditKind::End ? m_Line.Characters().size() : 0, edit.selects);
        break;
    case EditKind::SelectAll:
        m_Line.SelectAll();
        break;
    case EditKind::Copy:
    case EditKind::Cut:
        // Masked text isn't copied to the clipboard, though a cut still removes it from the line.
        if (m_Line.HasSelection() && !m_IsMasked)
            Input::Get().SetClipboard(m_Line.Selection());
        if (edit.kind == EditKind::Cut)
            m_Line.Insert({}, limit);
        break;
    case EditKind::Submit:
        // Giving up the focus first accepts a pending composition, so the actions see the complete
        // text and can focus another field. OnSelect has then called ApplyLine, hence the return.
        SetFocus(false);
        Raise(m_OnSubmit);
        return;
    }
    ApplyLine();
}

size_t TextInput::TouchedCharacter() const
{
    if (!m_Label || m_Text.empty())
        return 0;
    // The label holds just the visible part of the text, so its indices start at
    // m_FirstShownCharacter.
    return m_FirstShownCharacter +
           m_Label->CharacterAt(TouchRouter::Get().TouchPositionIn(m_Label->Object()));
}

void TextInput::OnPress(bool isPressed)
{
    if (!isPressed)
        return;
    SetFocus(true);
    m_Line.MoveTo(TouchedCharacter(), false);
    ApplyLine();
}

void TextInput::OnDrag(const glm::vec2& pixels)
{
    // The anchor stays where the press put it, so the drag selects the text in between.
    m_Line.MoveTo(TouchedCharacter(), true);
    ApplyLine();
}

// --- drawing ---

// Picks the characters to show: as many as fit, the caret included.
void TextInput::ScrollTo(const std::u32string& all, size_t caret)
{
    const auto fits = [&](size_t first, size_t end)
    {
        return m_Label->WidthOf(FromCharacters(all.substr(first, end - first))) <=
               float(m_Label->Width());
    };
    // Walks left from the caret, then right, and then left again if the end of the text leaves
    // room. If 5 equally wide characters fit, a caret at 7 of 10 moves the view from 0 to
    // characters 2 to 6.
    size_t first = caret;
    // Keeps the previous scroll position where possible. If the caret moves to or before it, the
    // character before the caret is shown as well.
    const size_t preferredFirst = std::min(m_FirstShownCharacter, caret > 0 ? caret - 1 : 0);
    while (first > preferredFirst && fits(first - 1, caret))
        --first;
    size_t end = caret;
    while (end < all.size() && fits(first, end + 1))
        ++end;
    while (end == all.size() && first > 0 && fits(first - 1, end))
        --first;
    m_FirstShownCharacter = first;
    m_ShownCharacterCount = end - first;
}

void TextInput::UpdateWidgets()
{
    if (!m_Label || !m_Caret || !m_Selection)
        return;
    // If other code has changed the label, for example after a change of language, the label's text
    // is the new hint.
    if (m_Label->Text() != m_LabelText)
        m_Hint = m_Label->Text();

    const std::u32string composing = ToCharacters(m_Composition);
    std::u32string all = m_Line.Characters();
    all.insert(m_Line.Caret(), composing);
    // Replaces one character by one, so the caret and selection indices remain valid.
    if (m_IsMasked)
        std::ranges::fill(all, MaskOf(*m_Label->GetFont()));
    // Without the focus, the view returns to the start of the text.
    const size_t caret = HasFocus() ? m_Line.Caret() + composing.size() : 0;
    // ScrollTo measures text many times, so it is skipped while the text, caret and width are
    // unchanged.
    if (const std::tuple state(all, caret, m_Label->Width()); state != m_StateAtLastScroll)
    {
        ScrollTo(all, caret);
        m_StateAtLastScroll = state;
    }

    const bool showsHint = all.empty() && !HasFocus();
    // Remembers what is written to the label, so that the next call can recognise a change by
    // other code.
    m_LabelText = showsHint
                      ? m_Hint
                      : FromCharacters(all.substr(m_FirstShownCharacter, m_ShownCharacterCount));
    m_Label->SetText(m_LabelText);
    m_Label->SetAlpha(showsHint ? m_HintAlpha : 1);
    if (composing.empty())
        UpdateCaretAndSelection(caret, m_Line.SelectionStart(), m_Line.SelectionEnd());
    else
        UpdateCaretAndSelection(caret, m_Line.Caret(), caret);
}

void TextInput::UpdateCaretAndSelection(size_t caret, size_t from, size_t to)
{
    // Visible for the first 0.6 of each second since the last edit.
    m_Caret->SetEnabled(HasFocus() && std::fmod(m_SecondsSinceEdit, 1.0f) < 0.6f);
    m_Selection->SetEnabled(HasFocus() && from != to);
    if (!HasFocus())
        return;
    const auto positionOf = [&](size_t index)
    {
        // Positions before the visible part count as its start, without wrapping below zero: index
        // 2 with first character 5 gives 2 - 2 = 0.
        return glm::vec3(
            m_Label->PositionOfCharacter(index - std::min(index, m_FirstShownCharacter)), 0);
    };
    const float height = 1.2f * m_Label->PrintedFontSize();
    m_Caret->SetSize({2, height});
    m_Caret->Object().SetLocalPosition(positionOf(caret));
    m_Selection->SetSize({std::max(positionOf(to).x - positionOf(from).x, 1.0f), height});
    m_Selection->Object().SetLocalPosition(positionOf(from));
}
}    // namespace engine
