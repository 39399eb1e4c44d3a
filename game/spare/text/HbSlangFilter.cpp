/*
 * Stores the words as a tree with one character per level, so words with the same beginning share
 * nodes. Filter tries a match at each position in turn. AddSlang and Filter both convert to upper
 * case, which makes the comparison ignore case.
 */
#include "game/spare/text/HbSlangFilter.h"

#include "engine/base/Text.h"

namespace game
{
void HbSlangFilter::AddSlang(std::string_view word)
{
    if (word.empty())
        return;
    HbSlangNode* node = &m_Root;
    // The index operator creates nodes that don't exist yet.
    for (const char32_t character : engine::ToCharacters(engine::ToUpper(word)))
        node = &node->m_Hash[character];
    node->m_IsLeafNode = true;
}

size_t HbSlangFilter::Match(std::u32string_view text) const
{
    size_t longest = 0;
    const HbSlangNode* node = &m_Root;
    for (size_t i = 0; i < text.size(); ++i)
    {
        const auto next = node->m_Hash.find(text[i]);
        if (next == node->m_Hash.end())
            break;
        node = &next->second;
        // Continues after a match, since a longer word may follow.
        if (node->m_IsLeafNode)
            longest = i + 1;
    }
    return longest;
}

std::string HbSlangFilter::Filter(std::string_view text) const
{
    std::u32string masked = engine::ToCharacters(text);
    // Indices into `upper` are also used for `masked`, so both must have the same number of
    // characters.
    const std::u32string upper = engine::ToCharacters(engine::ToUpper(text));
    for (size_t i = 0; i < upper.size();)
    {
        const size_t length = Match(std::u32string_view(upper).substr(i));
        std::fill_n(masked.begin() + std::ptrdiff_t(i), length, U'*');
        // Skips a masked word, or moves on by one so that the loop ends.
        i += std::max<size_t>(length, 1);
    }
    return engine::FromCharacters(masked);
}
}    // namespace game
