// Splits text into tokens. Ignored characters only separate tokens; a symbol is a token by itself.
// With the default delimiters, `speed = max(1, 2)` gives speed, max, (, 1, 2 and ).
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game
{
class HbTextParser
{
public:
    enum enDelimiterType
    {
        DelimiterType_Ignore,
        DelimiterType_Symbol,
        DelimiterType_Size
    };

    // Sets the text to parse, but keeps the cursor position.
    void readTextString(std::string_view text);
    void setDelimiter(std::string_view characters, enDelimiterType type);

    bool compDelimiter_Ignore(char32_t character) const;
    bool compDelimiter_Symbol(char32_t character) const;

    // The cursor position, in characters.
    size_t getCursorIndex() const { return m_CurrentIndex; }
    void setCursorIndex(size_t index) { m_CurrentIndex = index; }

    // Returns the next token, or null at the end of the text or at a NUL. If `cursorIndex` isn't 0,
    // moves the cursor there first.
    std::optional<std::string> getTok(size_t cursorIndex = 0);

private:
    std::u32string m_Delimiter[DelimiterType_Size] = {U" \t\r\n[]=,{}\"", U"()"};
    std::u32string m_Buffer;
    size_t m_CurrentIndex = 0;
};
}    // namespace game
