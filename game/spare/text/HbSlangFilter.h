// Masks listed words in players' texts, ignoring case. If several words match at the same place,
// the longest one is masked.
//
//     HbSlangFilter filter;
//     filter.AddSlang("darn");
//     filter.Filter("Oh, DARN!");    // "Oh, ****!"
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace game
{
class HbSlangFilter
{
public:
    void AddSlang(std::string_view word);
    std::string Filter(std::string_view text) const;

private:
    struct HbSlangNode
    {
        std::map<char32_t, HbSlangNode> m_Hash;
        bool m_IsLeafNode = false;    // a word ends here; longer words may continue
    };

    // Returns the length in characters of the longest slang word at the start of the text, or 0.
    size_t Match(std::u32string_view text) const;

    HbSlangNode m_Root;    // words are stored in upper case
};
}    // namespace game
