/*
 * Walks a cursor through the decoded text and returns one token per getTok call. The two delimiter
 * sets decide where a token ends.
 */
#include "game/data/reading/HbTextParser.h"

#include "engine/base/Text.h"

namespace game
{
void HbTextParser::readTextString(std::string_view text)
{
    m_Buffer = engine::ToCharacters(text);
}

void HbTextParser::setDelimiter(std::string_view characters, enDelimiterType type)
{
    if (type < DelimiterType_Size)
        m_Delimiter[type] = engine::ToCharacters(characters);
}

bool HbTextParser::compDelimiter_Ignore(char32_t character) const
{
    return m_Delimiter[DelimiterType_Ignore].find(character) != std::u32string::npos;
}

bool HbTextParser::compDelimiter_Symbol(char32_t character) const
{
    return m_Delimiter[DelimiterType_Symbol].find(character) != std::u32string::npos;
}

std::optional<std::string> HbTextParser::getTok(size_t cursorIndex)
{
    // Because 0 means "continue", only setCursorIndex(0) can go back to the start.
    if (cursorIndex != 0)
        m_CurrentIndex = cursorIndex;
    std::u32string token;
    while (m_CurrentIndex < m_Buffer.size() && m_Buffer[m_CurrentIndex] != 0)
    {
        const char32_t character = m_Buffer[m_CurrentIndex];
        // A character in both sets counts as a symbol.
        const bool isSymbol = compDelimiter_Symbol(character);
        const bool isIgnored = !isSymbol && compDelimiter_Ignore(character);
        // The delimiter isn't consumed here. In "max(1" the first call returns "max" and leaves
        // the cursor at 3, so the next one returns "(".
        if ((isSymbol || isIgnored) && !token.empty())
            break;
        ++m_CurrentIndex;
        if (!isIgnored)
            token += character;
        if (isSymbol)
            break;
    }
    return token.empty() ? std::nullopt : std::optional(engine::FromCharacters(token));
}
}    // namespace game
