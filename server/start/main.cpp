/*
 * Starts the server process and turns its outcome into an exit code: 0 after a normal end or a
 * request for help, 1 if the settings or the server fail, 2 for invalid arguments. Options are
 * read first, because they choose the folders that must be set before the settings are read. The
 * settings come either from the game that started this process or from Servers.json with the
 * overrides applied, and Serve then runs until the server stops.
 */
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "game/protocol/Packed.h"
#include "server/Serve.h"

#include <csignal>
#include <cstdio>
#include <sys/resource.h>
#include <sys/stat.h>

namespace
{
constexpr char HowToStart[] =
    "./serve [--set NAME=VALUE]... [--data FOLDER] [--content FOLDER]\n"
    "  --set      overrides a setting of content/Configs/Servers.json. listen_address=0.0.0.0\n"
    "             lets other machines connect: only on a network you trust\n"
    "  --data     keeps accounts and Servers.json there, not in the player's folder\n"
    "  --content  reads settings and tables from there\n";

// Raises the limit of open files to the maximum. Each connection is an open file, and the server
// accepts more connections than the default limit allows.
void AllowManyConnections()
{
    // Only the soft limit changes, up to the hard limit, which needs no special rights. If either
    // call fails, the server goes on with the limit it has.
    if (rlimit files; getrlimit(RLIMIT_NOFILE, &files) == 0)
    {
        files.rlim_cur = files.rlim_max;
        setrlimit(RLIMIT_NOFILE, &files);
    }
}

struct Options
{
    std::vector<std::string> overrides;
    std::filesystem::path dataFolder;    // empty: the player's folder
    // The source folder is preferred; the packed one is used if there is none.
    std::filesystem::path contentFolder =
        game::SourceContentFolder().value_or(game::PackedFolders::OfThisBuild().Server());
    bool isStartedByGame = false;    // if true, the server stops when that game exits

    // Returns false at the first invalid argument.
    bool Read(std::span<char* const> arguments)
    {
        for (size_t i = 0; i < arguments.size(); ++i)
        {
            const std::string_view name = arguments[i];
            // An option that needs a value but comes last matches no branch below and ends in the
            // final else. The word after such an option is taken as it is, even if it starts with
            // "--".
            const bool hasValue = i + 1 < arguments.size();
            if (name == "--attached")
                isStartedByGame = true;
            else if (name == "--set" && hasValue)
                overrides.push_back(arguments[++i]);
            else if (name == "--data" && hasValue)
                dataFolder = arguments[++i];
            else if (name == "--content" && hasValue)
                contentFolder = arguments[++i];
            else
                return false;
        }
        return true;
    }
};
}    // namespace

int main(int count, char** arguments)
{
    // Skips the program's name. The count can be 0, and without max the size would wrap around to
    // a huge number.
    const std::span<char* const> words(arguments + 1, size_t(std::max(count - 1, 0)));
    Options options;
    if (!options.Read(words))
    {
        // Read knows no help option, so a request for help also arrives here as an invalid
        // argument. It is told apart by searching all words, wherever the first invalid one was.
        const bool wantsHelp = std::ranges::any_of(words, [](std::string_view word)
                                                   { return word == "--help" || word == "-h"; });
        std::fputs(HowToStart, wantsHelp ? stdout : stderr);
        return wantsHelp ? 0 : 2;
    }

    engine::Content::SetFolder(options.contentFolder);
    // Affects only files created from here on, so it must come before Serve. A file requested with
    // mode 0666 gets 0600.
    umask(077);    // keeps other users from reading the server's files
    // Writing to a connection that the other side has closed would otherwise end the whole
    // process. Now that write just returns an error.
    std::signal(SIGPIPE, SIG_IGN);
    AllowManyConnections();
    if (!options.dataFolder.empty())
        engine::SetPersistentFolder(options.dataFolder);    // Servers.json is read from here

    // With --attached, the settings come over the channel and the --set overrides aren't used.
    const std::optional<game::ServerSettings> settings =
        options.isStartedByGame ? game::LocalServer::Receive(game::LocalServer::Channel)
                                : game::ServerSettings::Read(options.overrides);
    if (!settings)
        return 1;
    try
    {
        server::Serve(*settings,
                      options.dataFolder.empty() ? game::LocalServer::DefaultFolder()
                                                 : options.dataFolder,
                      options.isStartedByGame);
        return 0;
    }
    catch (const std::exception& error)
    {
        engine::LogError(error.what());
        // The game waits at the other end of the channel, so it gets the reason as well as the
        // log.
        if (options.isStartedByGame)
            game::LocalServer::SendRefusal(game::LocalServer::Channel, error.what());
        return 1;
    }
}
