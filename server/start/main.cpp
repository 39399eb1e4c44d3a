#include "engine/base/Log.h"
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
    "  --set      overrides a setting of content/Configs/Servers.json; others reach the server\n"
    "             with listen_address=0.0.0.0, which is for a network that you trust\n"
    "  --data     where the accounts are kept, in place of the player's folder\n"
    "  --content  where settings and tables are read\n";

// Each connection is an open file, and the usual limit lies below that of the listeners.
void AllowManyConnections()
{
    if (rlimit files; getrlimit(RLIMIT_NOFILE, &files) == 0)
    {
        files.rlim_cur = files.rlim_max;
        setrlimit(RLIMIT_NOFILE, &files);
    }
}
}    // namespace

int main(int count, char** arguments)
{
    engine::Content::SetFolder(
        game::LooseContentFolder().value_or(game::Packed::OfThisBuild().Server()));
    std::vector<std::string> overrides;
    std::filesystem::path dataFolder;
    bool isAttached = false;
    for (int i = 1; i < count; ++i)
    {
        const std::string_view option = arguments[i];
        const bool hasValue = i + 1 < count;
        if (option == "--attached")
            isAttached = true;
        else if (option == "--set" && hasValue)
            overrides.push_back(arguments[++i]);
        else if (option == "--data" && hasValue)
            dataFolder = arguments[++i];
        else if (option == "--content" && hasValue)
            engine::Content::SetFolder(arguments[++i]);
        else
        {
            const bool wantsHelp = option == "--help" || option == "-h";
            std::fputs(HowToStart, wantsHelp ? stdout : stderr);
            return wantsHelp ? 0 : 2;
        }
    }

    umask(077);    // what it writes is nobody else's business
    std::signal(SIGPIPE, SIG_IGN);
    AllowManyConnections();

    const std::optional<game::ServerSettings> settings =
        isAttached ? game::LocalServer::Receive(game::LocalServer::Channel)
                   : game::ServerSettings::Read(overrides);
    if (!settings)
        return 1;
    try
    {
        server::Serve(*settings,
                      dataFolder.empty() ? game::LocalServer::DefaultFolder() : dataFolder,
                      isAttached);
        return 0;
    }
    catch (const std::exception& error)
    {
        engine::LogError(error.what());
        if (isAttached)
            game::LocalServer::SendRefusal(game::LocalServer::Channel, error.what());
        return 1;
    }
}
