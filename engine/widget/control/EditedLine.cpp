/*
 * Edits text as UTF-32 characters between a caret and an anchor. Insert and Erase both replace the
 * selection, and afterwards the two positions coincide.
 */
#include "engine/widget/control/EditedLine.h"

#include "engine/base/Text.h"

namespace engine
{
std::string EditedLine::Selection() const
{
    return FromCharacters(m_Characters.substr(SelectionStart(), SelectionEnd() - SelectionStart()));
}

void EditedLine::Insert(std::string_view text, size_t maxCharacters)
{
    std::u32string added = ToCharacters(text);
    std::erase_if(added, [](char32_t character) { return character < ' ' || character == 0x7F; });
    const size_t start = SelectionStart();
    m_Characters.erase(start, SelectionEnd() - start);
    // With a limit of 10 and 8 characters left, 2 of 5 new ones fit. The inner minimum keeps the
    // unsigned subtraction from wrapping if the line is already too long.
    added.resize(
        std::min(added.size(), maxCharacters - std::min(maxCharacters, m_Characters.size())));
    m_Characters.insert(start, added);
    MoveTo(start + added.size(), false);
}

void EditedLine::Erase(int direction)
{
    // Selects the neighbouring character, so that Insert removes it. At the end of the line
    // nothing gets selected or erased.
    if (!HasSelection())
        Step(direction, true);
    Insert({}, 0);
}

void EditedLine::MoveTo(size_t index, bool selects)
{
    m_Caret = std::min(index, m_Characters.size());
    if (!selects)
        m_SelectionAnchor = m_Caret;
}

void EditedLine::Step(int direction, bool selects)
{
    if (HasSelection() && !selects)
        MoveTo(direction < 0 ? SelectionStart() : SelectionEnd(), false);
    else if (direction > 0 || m_Caret > 0)
        MoveTo(direction > 0 ? m_Caret + 1 : m_Caret - 1, selects);
}

void EditedLine::SelectAll()
{
    m_SelectionAnchor = 0;
    m_Caret = m_Characters.size();
}
}    // namespace engine
