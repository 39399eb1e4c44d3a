// Masks listed words in what players write, whatever their case; of several that begin at the same
// place the longest.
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
        bool m_IsLeafNode = false;    // a word ends here; longer ones may go on
    };

    // Characters of the longest word that the text begins with.
    size_t Match(std::u32string_view text) const;

    HbSlangNode m_Root;    // of upper-case characters
};
}    // namespace game
