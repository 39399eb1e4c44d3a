/*
 * Turns HTML into blocks of text in a single pass, without building a tree. PageText looks at the
 * start of the remaining view and hands it to a reader, which removes what it has consumed and
 * passes text or separators to the PageBlockBuilder. The builder starts another block where a
 * heading begins or ends, and Take closes the last one. If the end of a comment, tag or hidden
 * element isn't found, the rest of the input is dropped.
 */
#include "engine/webview/PageText.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <map>
#include <set>

namespace engine
{
namespace
{
constexpr size_t MaxBlockLength = 4000;    // characters
constexpr size_t MaxHeadings = 200;        // later ones are treated as plain text
constexpr std::string_view Blanks = " \t\r\n\f";

// Collects the text. As in a browser, white space is collapsed, and removed at both ends.
class PageBlockBuilder
{
public:
    // White space is only remembered as a gap, and written before the next visible byte. So "a \n
    // b" becomes "a b", and a gap at the start or end of a block is dropped.
    void Add(std::string_view text)
    {
        for (const char byte : text)
            if (Blanks.find(byte) != Blanks.npos)
                Separate(' ');
            else
            {
                if (m_Gap && !m_CurrentBlock.text.empty())
                    m_CurrentBlock.text += m_Gap;
                m_CurrentBlock.text += byte;
                m_Gap = 0;
            }
    }

    // A line break outranks a space: once the gap is '\n', later blanks can't weaken it.
    void Separate(char gap) { m_Gap = m_Gap == '\n' ? m_Gap : gap; }

    void Begin(bool isHeading)
    {
        // Needed even if no block is closed: a heading beyond the limit still gets its own line
        // within the text.
        Separate('\n');
        // The count only rises when a heading follows text. For the 201st, the block stays plain
        // text, so its closing tag changes nothing either.
        if (isHeading != m_CurrentBlock.isHeading &&
            (!isHeading || ++m_HeadingCount <= MaxHeadings))
            Close(isHeading);
    }

    std::vector<PageBlock> Take()
    {
        Close(false);
        return std::move(m_FinishedBlocks);
    }

private:
    void Close(bool isNextHeading)
    {
        // Splits by characters rather than bytes, so that no multi-byte character is cut. An empty
        // block skips the loop and leaves no entry.
        const std::u32string characters = ToCharacters(m_CurrentBlock.text);
        for (std::u32string_view rest = characters; !rest.empty();)
        {
            // Prefers to cut after the last line break: of 5000 characters with that break at
            // index 3000, the first part takes 3001 and the second 1999. Without a break it takes
            // 4000.
            std::u32string_view part = rest.substr(0, MaxBlockLength);
            if (const size_t lineEnd = part.rfind('\n'); part != rest && lineEnd != part.npos)
                part = part.substr(0, lineEnd + 1);
            rest.remove_prefix(part.size());
            m_FinishedBlocks.push_back(
                {std::string(Trim(FromCharacters(part))), m_CurrentBlock.isHeading});
        }
        m_CurrentBlock = {"", isNextHeading};
    }

    std::vector<PageBlock> m_FinishedBlocks;
    PageBlock m_CurrentBlock;
    char m_Gap = 0;
    size_t m_HeadingCount = 0;
};

// Ignores case in `html` only, so `end` must be lower case. If it isn't found, `html` becomes
// empty.
void SkipPast(std::string_view& html, std::string_view end)
{
    const auto found = std::ranges::search(
        html, end, {}, [](unsigned char each) { return char(std::tolower(each)); });
    html = {found.end(), html.end()};
}

// Decodes a name such as "amp" or "#x41". Null if it isn't a character.
std::optional<char32_t> CharacterNamed(std::string_view name)
{
    static const std::map<std::string_view, char32_t> names = {
        {"amp", U'&'},   {"lt", U'<'},    {"gt", U'>'},     {"quot", U'"'},  {"apos", U'\''},
        {"nbsp", U' '},  {"ndash", U'–'}, {"mdash", U'—'},  {"lsquo", U'‘'}, {"rsquo", U'’'},
        {"ldquo", U'“'}, {"rdquo", U'”'}, {"hellip", U'…'}, {"copy", U'©'},  {"middot", U'·'}};
    if (const auto found = names.find(name); found != names.end())
        return found->second;
    if (!name.starts_with('#'))
        return std::nullopt;

    const bool isHex = name.starts_with("#x") || name.starts_with("#X");
    uint32_t code = 0;
    // Digits start after "#" or "#x": "#x41" gives 65, "A". An overflowing number leaves `code` at
    // 0, which is rejected like surrogates and trailing characters.
    const auto read = std::from_chars(name.begin() + 1 + isHex, name.end(), code, isHex ? 16 : 10);
    const bool isCharacter = code > 0 && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
    return read.ptr == name.end() && isCharacter ? std::optional<char32_t>(code) : std::nullopt;
}

void ReadEntity(std::string_view& html, PageBlockBuilder& blocks)
{
    // Counts "&" and ";". Without a known entity in this range, only the "&" is consumed and the
    // rest is read as text, as in "AT&T".
    constexpr size_t MaxEntityLength = 12;
    const size_t end = html.substr(0, MaxEntityLength).find(';');
    const auto character =
        end == html.npos ? std::nullopt : CharacterNamed(html.substr(1, end - 1));
    blocks.Add(character ? FromCharacters({&*character, 1}) : "&");
    html.remove_prefix(character ? end + 1 : 1);
}

// Ignores ">" in quoted attribute values.
void SkipRestOfTag(std::string_view& html)
{
    for (size_t at = html.find_first_of("=>"); at != html.npos; at = html.find_first_of("=>"))
    {
        const bool isEnd = html[at] == '>';
        html.remove_prefix(at + 1);
        if (isEnd)
            return;
        // Only a quote directly after "=" opens a value, so a stray apostrophe in a tag doesn't
        // hide its ">".
        if (html.starts_with('"') || html.starts_with('\''))
        {
            const std::string_view quote = html.substr(0, 1);
            html.remove_prefix(1);
            SkipPast(html, quote);
        }
    }
    html = {};
}

void ReadTag(std::string_view& html, PageBlockBuilder& blocks)
{
    using Names = std::set<std::string_view>;
    static const Names hiddenTags = {"script", "style", "title", "template"};
    static const Names headings = {"h1", "h2", "h3", "h4", "h5", "h6"};
    static const Names lines = {"p",  "br", "hr",  "div",   "li",      "ul",      "ol",        "tr",
                                "dt", "dd", "pre", "table", "section", "article", "blockquote"};

    const bool isClosing = html.starts_with("</");
    html.remove_prefix(1 + isClosing);
    const std::string name = ToLower(html.substr(0, html.find_first_of(" \t\r\n/>")));
    SkipRestOfTag(html);
    if (hiddenTags.contains(name) && !isClosing)
    {
        // Jumps straight to the closing tag, so a "<" in a script isn't taken for a tag.
        SkipPast(html, "</" + name);
        SkipRestOfTag(html);
    }
    else if (headings.contains(name))
        blocks.Begin(!isClosing);
    else if (lines.contains(name))
        blocks.Separate('\n');
    else if (name == "td" || name == "th")
        blocks.Separate(' ');
}

// Keeps the "<" of "a < b" or "<3" as text.
bool BeginsWithTag(std::string_view html)
{
    return html.size() > 1 && html[0] == '<' &&
           (std::isalpha(uint8_t(html[1])) || html[1] == '/' || html[1] == '!' || html[1] == '?');
}
}    // namespace

std::vector<PageBlock> PageText(std::string_view html)
{
    PageBlockBuilder blocks;
    while (!html.empty())
    {
        // Must come before the tag test, which also accepts "<!" and would end the comment at its
        // first ">".
        if (html.starts_with("<!--"))
            SkipPast(html, "-->");
        else if (BeginsWithTag(html))
            ReadTag(html, blocks);
        else if (html.starts_with('&'))
            ReadEntity(html, blocks);
        else
        {
            blocks.Add(html.substr(0, 1));
            html.remove_prefix(1);
        }
    }
    return blocks.Take();
}
}    // namespace engine
