/*
 * Reads the settings from the content, the player's own file and the command line, and checks
 * which source wins and how mistakes are logged.
 */
#include "game/protocol/ServerSettings.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

using namespace game;

TEST(ServerSettings, CommandLineOverridesOwnFileOverridesContent)
{
    const ServerSettings given = ServerSettings::Read().value();
    EXPECT_FALSE(given.isServerOverridden);
    EXPECT_FALSE(given.use_sdk);
    EXPECT_EQ(given.listen_address, "127.0.0.1");

    const std::filesystem::path own = engine::PersistentFolder() / "Servers.json";
    // Only the server checks listen_address, so a bad one doesn't keep players from joining others.
    engine::WriteFile(own, R"({"front_web_server": "localhost:1", "password": "1111",
                               "listen_address": "::"})");
    // The password is in both sources, and 0042 must win over 1111 with its zeros intact.
    const std::string overrides[] = {"password=0042", "use_sdk=true", R"(white_list=["a","b"])"};
    const ServerSettings settings = ServerSettings::Read(overrides).value();
    // Other tests read the same folder, so the file must not outlive this read.
    engine::DeleteFile(own);

    EXPECT_TRUE(settings.isServerOverridden);
    EXPECT_EQ(settings.front_web_server, "localhost:1");
    EXPECT_EQ(settings.password, "0042");
    EXPECT_TRUE(settings.use_sdk);
    EXPECT_EQ(settings.white_list, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(settings.client_game_id, given.client_game_id);
}

TEST(ServerSettings, MistakesAreLoggedWithoutRevealingTheValue)
{
    // Among these are a misspelt name, a port above 65535 and a text without an equals sign.
    for (const std::string mistake :
         {"publisher_private_key=secret-1", "pasword=secret", "web_port=secret", "web_port=70000",
          "idle_seconds=0", "secret"})
    {
        const engine::LogCapture log;
        EXPECT_FALSE(ServerSettings::Read({&mistake, 1})) << mistake;
        EXPECT_EQ(log.Lines(), 1) << mistake;
        // Even a rejected argument may hold a password, so the message must not quote it.
        EXPECT_FALSE(log.Has("secret")) << log.Text();
    }
}
