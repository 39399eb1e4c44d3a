// Checks what the compiler doesn't: that areas only include lower areas, and that coroutines avoid
// a construct that g++ 12 miscompiles.
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace
{
namespace files = std::filesystem;
const files::path Root = SOURCE_FOLDER;

std::string Read(const files::path& file)
{
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

std::vector<files::path> SourcesBelow(std::initializer_list<const char*> folders)
{
    std::vector<files::path> sources;
    for (const char* folder : folders)
        for (const auto& entry : files::recursive_directory_iterator(Root / folder))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                sources.push_back(entry.path().lexically_relative(Root));
    return sources;
}

// The folders that areas.txt lists, lowest layer first.
class Areas
{
public:
    explicit Areas(std::istream&& list)
    {
        // Only lines that start with a lower-case letter are entries. The name ends at the first
        // space, or at the line's end if there is none.
        for (std::string line; std::getline(list, line);)
            if (!line.empty() && std::islower(line[0]))
                m_Folders.push_back(line.substr(0, line.find(' ')));
    }

    // The area's position in the list; null if the file is in no area. The longest matching name
    // wins.
    std::optional<size_t> Of(const std::string& file) const
    {
        // The added slash keeps an area named a from matching ab/x.h. With game and game/ui
        // listed, game/ui/x.h belongs to game/ui, in whichever order they stand.
        std::optional<size_t> best;
        for (size_t i = 0; i < m_Folders.size(); ++i)
            if (file.starts_with(m_Folders[i] + '/') &&
                (!best || m_Folders[i].size() > m_Folders[*best].size()))
                best = i;
        return best;
    }

    bool Has(const std::string& folder) const
    {
        return std::ranges::find(m_Folders, folder) != m_Folders.end();
    }

private:
    std::vector<std::string> m_Folders;
};

// The text without comments and string literals.
std::string CodeOf(const std::string& text)
{
    std::string code;
    // Each skipping branch leaves i on the last character it drops, as the loop adds one. The
    // newline after a line comment stays. The min calls turn npos into the text's end, so an
    // unclosed comment ends the loop.
    for (size_t i = 0; i < text.size(); ++i)
    {
        const std::string_view rest = std::string_view(text).substr(i);
        if (rest.starts_with("//"))
            i = std::min(text.find('\n', i), text.size()) - 1;
        else if (rest.starts_with("/*"))
            i = std::min(text.find("*/", i + 2), text.size() - 2) + 1;
        else if (text[i] == '"' || (text[i] == '\'' && i > 0 && !std::isalnum(text[i - 1])))
        {
            // A single quote after a letter or digit, as in 1'000, is kept as a digit separator. A
            // backslash also skips the next character, so that an escaped quote doesn't end the
            // literal.
            const char quote = text[i];
            while (++i < text.size() && text[i] != quote)
                i += text[i] == '\\';
        }
        else
            code += text[i];
    }
    return code;
}

// Returns the first condition of an if, while or switch that contains co_await; empty if there is
// none.
std::string FindConditionWithAwait(const std::string& code)
{
    for (const std::string word : {"if", "while", "switch"})
        for (size_t at = code.find(word); at != std::string::npos; at = code.find(word, at + 1))
        {
            // Only a whole word followed by a parenthesis counts: notif is rejected by the letter
            // before the match, ifdef by the one after it.
            const size_t open = code.find_first_not_of(" \n", at + word.size());
            if (open == std::string::npos || code[open] != '(' ||
                (at > 0 && (std::isalnum(code[at - 1]) || code[at - 1] == '_')))
                continue;
            // The depth is 1 at the opening parenthesis and 0 at its partner; if (x(1)) goes
            // through 1, 2, 1, 0. Without a partner, the condition runs to the end of the code.
            size_t end = open;
            for (int depth = 0; end < code.size(); ++end)
                if ((depth += code[end] == '(' ? 1 : code[end] == ')' ? -1 : 0) == 0)
                    break;
            const std::string condition = code.substr(at, end + 1 - at);
            if (condition.find("co_await") != std::string::npos)
                return condition;
        }
    return {};
}
}    // namespace

TEST(Sources, OnlyIncludeLowerAreas)
{
    const Areas areas{std::ifstream(Root / "areas.txt")};
    for (const files::path& source : SourcesBelow({"engine", "game", "server"}))
    {
        const std::optional<size_t> own = areas.Of(source);
        EXPECT_TRUE(own) << source << " lies in no folder of areas.txt";
        std::istringstream text(Read(Root / source));
        for (std::string line; own && std::getline(text, line);)
            if (line.starts_with("#include \""))
            {
                const std::string included = line.substr(10, line.find('"', 10) - 10);
                // Includes from the same area are allowed. A file in no area counts as position 0,
                // so any source may include it.
                EXPECT_LE(areas.Of(included).value_or(0), *own)
                    << source << " includes " << included << ", which areas.txt lists below it";
            }
    }
}

// A folder with a CMakeLists.txt is an area. A new one below a listed folder would otherwise go
// unnoticed, as Of would return the parent's position.
TEST(Sources, EveryAreaIsListed)
{
    const Areas areas{std::ifstream(Root / "areas.txt")};
    for (const char* top : {"engine", "game", "server"})
        for (const auto& entry : files::recursive_directory_iterator(Root / top))
            if (entry.path().filename() == "CMakeLists.txt")
            {
                const std::string folder =
                    entry.path().parent_path().lexically_relative(Root).string();
                EXPECT_TRUE(areas.Has(folder)) << "areas.txt doesn't list " << folder;
            }
}

// g++ 12 destroys the temporaries of a condition with co_await while the coroutine is still
// suspended.
TEST(Sources, NoConditionContainsCoAwait)
{
    // The helpers are tried first, as a broken one could find nothing and let all sources pass.
    ASSERT_EQ(FindConditionWithAwait(CodeOf("if (x(1) &&\n !co_await Y()) \"if (co_await 2)\";")),
              "if (x(1) &&\n !co_await Y())");
    ASSERT_EQ(FindConditionWithAwait(CodeOf("notif (a); while (b) co_await c; // if (co_await d)")),
              "");
    // This source is scanned too; the samples above don't count because CodeOf drops strings.
    for (const files::path& source : SourcesBelow({"engine", "game", "tests", "bench"}))
        EXPECT_EQ(FindConditionWithAwait(CodeOf(Read(Root / source))), "") << "in " << source;
}
