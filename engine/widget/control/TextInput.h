// A single-line text field that edits a label. The label's text in the template is the hint for an
// empty field.
#pragma once

#include "engine/widget/control/EditedLine.h"
#include "engine/widget/text/Label.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
struct TextEdit;

class TextInput : public Component, public TouchListener, public ActionRaiser<TextInput>
{
    COMPONENT(TextInput, Component)

public:
    ActionList m_OnChange;    // runs for changes by the player and by code
    ActionList m_OnSubmit;    // runs on the return key

    const std::string& Text() const { return m_Text; }
    void SetText(const std::string& text);
    void SetHint(const std::string& hint);
    int MaxCharacters() const { return m_MostCharacters; }    // 0 means TextLayout::MaxCharacters
    void SetMaxCharacters(int count);
    bool IsMasked() const { return m_IsMasked; }    // a password: neither shown nor copied
    void SetMasked(bool isMasked);

    bool HasFocus() const;
    void SetFocus(bool hasFocus);
    static TextInput* Focused();    // if not null, keys enter text and shouldn't steer

protected:
    void OnCreate() override;
    void OnDisable() override;
    void Frame(float seconds) override;
    void OnSelect(bool isSelected) override;
    void OnPress(bool isPressed) override;
    void OnDrag(const glm::vec2& pixels) override;

private:
    void Apply(const TextEdit& edit);
    void ApplyLine();
    void ScrollTo(const std::u32string& all, size_t caret);
    void UpdateWidgets();
    void UpdateCaretAndSelection(size_t caret, size_t from, size_t to);
    size_t TouchedCharacter() const;

    Handle<Label> m_Label;
    std::string m_Text;
    int m_MostCharacters = 0;
    bool m_IsMasked = false;
    float m_HintAlpha = 0.5f;

    EditedLine m_Line;
    std::string m_Hint;
    std::string m_LabelText;      // the last text written to the label
    std::string m_Composition;    // what an input method is composing; not yet part of m_Text
    size_t m_FirstShownCharacter = 0;
    size_t m_ShownCharacterCount = 0;
    std::tuple<std::u32string, size_t, int> m_StateAtLastScroll;    // characters, caret and width
    // Seconds since the last edit or caret movement.
    float m_SecondsSinceEdit = 0;
    Handle<Widget> m_Caret;
    Handle<Widget> m_Selection;
};
}    // namespace engine
