// A line of text with a caret and a selection. Positions count characters.
#pragma once

#include <string>
#include <string_view>

namespace engine
{
class EditedLine
{
public:
    const std::u32string& Characters() const { return m_Characters; }
    size_t Caret() const { return m_Caret; }
    size_t SelectionStart() const { return std::min(m_Caret, m_SelectionAnchor); }
    size_t SelectionEnd() const { return std::max(m_Caret, m_SelectionAnchor); }
    bool HasSelection() const { return m_Caret != m_SelectionAnchor; }
    std::string Selection() const;

    // Replaces the selection with as much text as fits, without control characters.
    void Insert(std::string_view text, size_t maxCharacters);
    void Erase(int direction);    // the selection, or the character before (-1) or after (1)
    void MoveTo(size_t index, bool selects);
    void Step(int direction, bool selects);
    void SelectAll();

private:
    std::u32string m_Characters;
    size_t m_Caret = 0;
    size_t m_SelectionAnchor = 0;    // the text between this and the caret is selected
};
}    // namespace engine
