/*
 * Runs the game as a child process and talks to it in text. Commands go through a socket that is
 * the child's standard input, and its output goes to a file, which ReadMore polls for complete
 * lines. Await consumes these lines in order, while All searches all that have been read, consumed
 * or not. ReadMore is also where the child's exit status is recorded, which Signal and the
 * destructor check before they touch the process.
 */
#include "tests/game/app/online/Game.h"

#include "engine/base/Format.h"
#include "engine/storage/Files.h"

#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>

using namespace std::chrono_literals;

Game::Game(const game::ServerSettings& server, const std::string& host,
           const std::filesystem::path& folder, const Texts& arguments)
{
    static int s_StartedCount = 0;
    std::filesystem::create_directories(folder);
    // The count runs across all folders, so two games that share an account still write to
    // different files.
    m_Output = folder / engine::Format("game{0}.txt", ++s_StartedCount);
    Texts words{GAME_PROGRAM, "--driver", "computer", "--console", "on", "--data", folder};
    for (const std::string& setting :
         {engine::Format("front_web_server={0}:{1}", host, server.web_port),
          engine::Format("relay_port={0}", server.relay_port),
          engine::Format("relay_request_seconds={0}", server.relay_request_seconds),
          engine::Format("players_seconds={0}", server.players_seconds),
          engine::Format("lost_seconds={0}", server.lost_seconds),
          engine::Format("socket_pause_seconds={0}", server.socket_pause_seconds)})
        words.insert(words.end(), {"--set", setting});
    words.insert(words.end(), arguments.begin(), arguments.end());
    // These point into `words`, which mustn't change from here on. They are built before the fork,
    // because the child of a process with several threads should do little more than system calls
    // until execv.
    std::vector<char*> argumentPointers;
    for (std::string& word : words)
        argumentPointers.push_back(word.data());
    argumentPointers.push_back(nullptr);

    int console[2] = {-1, -1};
    // Close-on-exec keeps this socket out of games that start later. The copies that dup2 makes
    // lack the flag, so the child keeps its standard streams.
    socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, console);
    const int output = open(m_Output.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    m_Process = fork();
    if (m_Process == 0)
    {
        prctl(PR_SET_PDEATHSIG, SIGKILL);    // ends the game if the test crashes
        dup2(console[1], STDIN_FILENO);
        dup2(output, STDOUT_FILENO);
        dup2(output, STDERR_FILENO);
        if (chdir(SOURCE_FOLDER) == 0)
            execv(GAME_PROGRAM, argumentPointers.data());
        // Skips the exit handlers that the child has inherited from the test. AwaitEnd then
        // returns 127.
        _exit(127);
    }
    if (m_Process < 0)
        throw std::runtime_error("can't start the game");
    m_ConsoleSocket = console[0];
    close(console[1]);
    close(output);
}

Game::~Game()
{
    Signal(SIGKILL);
    if (!m_Status)
        waitpid(m_Process, nullptr, 0);
    close(m_ConsoleSocket);
}

void Game::SendCommand(const std::string& line) const
{
    send(m_ConsoleSocket, (line + '\n').data(), line.size() + 1, MSG_NOSIGNAL);
}

void Game::Signal(int signal) const
{
    // Once the process has been waited for, its number may belong to another one.
    if (!m_Status)
        kill(m_Process, signal);
}

// Returns false once the game has ended and all its output is read.
bool Game::ReadMore()
{
    // Comes before the reading: if the game has already ended here, the file is complete and the
    // loop below gets the last lines.
    if (int status = 0; !m_Status && wait4(m_Process, &status, WNOHANG, &m_Usage) == m_Process)
        m_Status = status;
    const size_t known = m_Lines.size();
    std::ifstream output(m_Output);
    output.seekg(std::streamoff(m_BytesRead));
    // A last line without a line break sets eof and is left for the next call. After "seat 2\nra",
    // m_BytesRead grows by 7.
    for (std::string line; std::getline(output, line) && !output.eof();)
    {
        m_BytesRead += line.size() + 1;
        m_Lines.push_back(line);
    }
    if (m_Lines.size() == known && !m_Status)
        std::this_thread::sleep_for(20ms);
    return m_Lines.size() > known || !m_Status;
}

std::optional<std::string> Game::Await(std::string_view beginning, Timeout timeout)
{
    // Lines that have been read already are searched first, whatever the timeout. Lines that don't
    // match are consumed as well, so callers must wait for lines in the order in which the game
    // writes them.
    const auto limit = std::chrono::steady_clock::now() + timeout;
    do
        while (m_ConsumedLineCount < m_Lines.size())
            if (const std::string& line = m_Lines[m_ConsumedLineCount++];
                line.starts_with(beginning))
                return line.substr(beginning.size());
    while (ReadMore() && std::chrono::steady_clock::now() < limit);
    return std::nullopt;
}

std::optional<int> Game::AwaitEnd(Timeout timeout)
{
    Await("\n", timeout);    // matches no line, so this reads until the game ends
    return m_Status && WIFEXITED(*m_Status) ? std::optional(WEXITSTATUS(*m_Status)) : std::nullopt;
}

Game::Texts Game::All(std::string_view beginning) const
{
    Texts rests;
    for (const std::string& line : m_Lines)
        if (line.starts_with(beginning))
            rests.push_back(line.substr(beginning.size()));
    return rests;
}

std::string Game::Log() const
{
    const std::string text = engine::ReadFile(m_Output).value_or("");
    return m_Status && WIFSIGNALED(*m_Status)
               ? text + engine::Format("signal {0} has ended it\n", WTERMSIG(*m_Status))
               : text;
}
