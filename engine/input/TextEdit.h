// What somebody does to the text that is being typed.
#pragma once

#include "engine/math/Math.h"

#include <string>

namespace engine
{
enum class EditKind
{
    Type,       // text; it takes the place of what was being composed
    Compose,    // text: the unfinished syllables as they stand now; empty when they are given up
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste,    // text: what the clipboard held
    Submit
};

struct TextEdit
{
    EditKind kind = EditKind::Type;
    std::string text = {};
    bool selects = false;    // the caret moves with Shift held
};

// The system's side of typing: its input method and its clipboard. Without a window there is no
// input method, and the clipboard is the program's own.
class TextSystem
{
public:
    virtual ~TextSystem() = default;
    virtual void BeginTextInput(const Rect& caret) {}
    virtual void EndTextInput() {}
    virtual std::string Clipboard() const { return m_Clipboard; }
    virtual void SetClipboard(const std::string& text) { m_Clipboard = text; }

private:
    std::string m_Clipboard;
};
}    // namespace engine
