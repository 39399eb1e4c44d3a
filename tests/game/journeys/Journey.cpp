/*
 * Gives each test its own copy of the content tables, then starts one server and any number of
 * games on it and reads their output. Tests adjust settings and tables first, because the first
 * game started also starts the server. Results come back as logged lines, which are either
 * searched for listed labels or checked against the allowed ones.
 */
#include "tests/game/journeys/Journey.h"

#include "engine/base/Text.h"
#include "engine/content/Content.h"
#include "engine/storage/Files.h"

namespace fs = std::filesystem;

// Limits the wait for a script's end, and in AwaitText the wait for each single line.
static constexpr std::chrono::minutes MaxScriptTime{20};

Journey::Journey() : m_Tables(engine::PersistentFolder() / "Content")
{
    engine::Content::SetFolder(SOURCE_FOLDER "/content");
    m_Settings = game::ServerSettings::Read().value();
    m_Settings.relay_request_seconds = m_Settings.socket_pause_seconds = 0.1f;
    m_Settings.has_tutorial = false;
    m_Settings.match_seconds = 2;
    m_Settings.ready_seconds = m_Settings.result_seconds = m_Settings.retire_seconds = 0.5f;
    // Timeouts that don't expire even on a slow machine.
    m_Settings.players_seconds = m_Settings.join_seconds = m_Settings.loading_seconds = 100;
    m_Settings.udp_seconds = m_Settings.report_seconds = 100;
    m_Settings.silence_seconds = m_Settings.lost_seconds = 600;

    // Data left by an earlier test would count as progress, so it goes first. m_Tables lies inside
    // this folder and is created afterwards.
    fs::remove_all(engine::PersistentFolder());
    fs::create_directories(m_Tables);
    // By default fs::copy takes only the files directly in a folder, not its subfolders. The
    // content folder may be switched only after this loop, which still reads from the old one.
    for (const char* const folder : {"Server", "Tables", "Configs"})
        fs::copy(engine::Content::Folder() / folder, m_Tables / folder);
    engine::Content::SetFolder(m_Tables);
}

void Journey::SetColumn(const std::string& table, const std::string& column,
                        const std::string& value, const std::string& row)
{
    const fs::path file = m_Tables / (table + ".txt");
    const std::string text = engine::ReadFile(file).value();
    const std::vector<std::string_view> lines = engine::Split(text, '\n');
    const std::vector<std::string_view> titles = engine::Split(lines.front(), '\t');
    // An unknown title gives an index past the last column, and the at() below then throws if the
    // row has no such cell. An unknown row changes nothing and raises no error.
    const size_t columnIndex = std::ranges::find(titles, column) - titles.begin();

    std::string changed = std::string(lines.front()) + '\n';
    // Copying stops at the first empty line, so anything after it is dropped.
    for (size_t line = 1; line < lines.size() && !lines[line].empty(); ++line)
    {
        std::vector<std::string_view> cells = engine::Split(lines[line], '\t');
        if (row.empty() || cells.front() == row)
            cells.at(columnIndex) = value;
        // The cell must be taken by reference: its address tells whether it is the last one, which
        // ends the line.
        for (const std::string_view& cell : cells)
            (changed += cell) += &cell == &cells.back() ? '\n' : '\t';
    }
    engine::WriteFile(file, changed);
}

game::LocalServer& Journey::Server()
{
    if (!m_Server)
        m_Server = game::LocalServer::Start(m_Settings, engine::PersistentFolder() / "Server");
    if (!m_Server)
        throw std::runtime_error("the server didn't start");
    return *m_Server;
}

Game& Journey::Start(const std::string& script, int player, const Game::Texts& arguments)
{
    Game::Texts words{"--script",   "scripts/journeys/" + script + ".json",
                      "--window",   "off",
                      "--film",     "off",
                      "--pictures", PICTURES_FOLDER};
    words.insert(words.end(), arguments.begin(), arguments.end());
    return StartProgram(player, words);
}

Game& Journey::StartProgram(int player, const Game::Texts& arguments)
{
    // A deque keeps references to earlier games valid when another is added. The same player
    // number reuses the same folder, and so the same progress.
    return m_Games.emplace_back(Server().Settings(), "127.0.0.1",
                                engine::PersistentFolder() / ("Player" + std::to_string(player)),
                                arguments);
}

testing::AssertionResult Journey::Ends(Game& game, const Game::Texts& allowedLines)
{
    const bool hasEnded = game.AwaitEnd(MaxScriptTime) == 0;
    const auto isAllowed = [&](const std::string& line)
    {
        return std::ranges::any_of(allowedLines, [&](const std::string& allowed)
                                   { return line.find(allowed) != std::string::npos; });
    };
    // With no allowed lines, any logged line at all is a failure, even if the script ended well.
    if (hasEnded && std::ranges::all_of(game.All(""), isAllowed))
        return testing::AssertionSuccess();
    return testing::AssertionFailure() << "--- the game's log ---\n"
                                       << game.Log() << "--- the server's log ---\n"
                                       << engine::ReadFile(m_Server->LogFile()).value_or("");
}

Game::Texts Journey::TextsOf(const Game& game, const std::string& endOfPath)
{
    Game::Texts texts;
    // The text runs from the first quote to the last, so quotes inside it are kept. With quotes at
    // 20 and 25, four characters are taken from 21.
    for (const std::string& line : game.All(""))
        if (const size_t quote = line.find('"');
            line.find(endOfPath + ListedLineMarker) != line.npos && quote != line.npos)
            texts.push_back(line.substr(quote + 1, line.rfind('"') - quote - 1));
    return texts;
}

void Journey::AwaitText(Game& game, const std::string& endOfPath)
{
    // Text that is already listed returns at once. If the game ends first, this returns without
    // reporting it, and a later check has to notice.
    for (bool isGameRunning = true; isGameRunning && TextsOf(game, endOfPath).empty();)
        isGameRunning = game.Await("", MaxScriptTime).has_value();
}
