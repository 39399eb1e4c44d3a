// Keyboard input for text fields: typed text, and editing keys such as Backspace.
#pragma once

#include "engine/math/Math.h"

#include <string>

namespace engine
{
enum class EditKind
{
    Type,       // inserts text, replacing the composition
    Compose,    // `text` is the current composition, or empty if it was cancelled
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste,    // inserts `text`, the clipboard's content
    Submit
};

struct TextEdit
{
    EditKind kind = EditKind::Type;
    std::string text = {};
    bool selects = false;    // Shift is held: extends the selection
};

// The system's input method and clipboard. Without a window there is no input method, and the
// clipboard is internal.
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
