// What is kept when game and server are killed, and what is reported when nothing can be saved.
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "tests/game/journeys/Journey.h"

#include <csignal>
#include <thread>

namespace
{
using Texts = Game::Texts;
namespace fs = std::filesystem;

constexpr int Gold = 1000;
constexpr int Price = 100;    // of each car
}    // namespace

class CrashJourney : public Journey
{
protected:
    CrashJourney()
    {
        // The cache starts out empty, so the first game copies the packages.
        setenv("XDG_CACHE_HOME", Cache().c_str(), true);
        SetColumn("Server/gifts", "gold", std::to_string(Gold));
        SetColumn("Server/shop", "sell_price", std::to_string(Price));
    }

    static fs::path Cache() { return engine::PersistentFolder() / "Cache"; }
    static fs::path Packages() { return Cache() / "karts/Packages"; }

    // Kills the game and the server at once, as a power cut would, and restarts the server.
    void KillAll(Game& game)
    {
        game.Signal(SIGKILL);
        Server().Kill();
        game.AwaitEnd();
        ASSERT_TRUE(Server().Restart());
    }

    // Starts the game in a shell, with `commands` before its command line, and goes to the lobby.
    // Returns the game's output.
    static Texts StartAfter(const std::string& commands, const fs::path& home,
                            const std::string& settings = {})
    {
        const std::string line = engine::Format(
            "cd '{0}'; {1} '{2}' --script scripts/journeys/to_lobby.json --window off "
            "--film off --set has_tutorial=false --data '{3}' {4} 2>&1",
            SOURCE_FOLDER, commands, GAME_PROGRAM, home.string(), settings);
        FILE* const output = popen(line.c_str(), "r");
        std::string text;
        for (char part[4096]; const size_t size = fread(part, 1, sizeof part, output);)
            text.append(part, size);
        pclose(output);
        Texts lines;
        for (const std::string_view& written : engine::Split(text, '\n'))
            // Skips a message from the graphics driver.
            if (!written.empty() && written.find("shader cache") == written.npos)
                lines.emplace_back(written);
        return lines;
    }
};

TEST_F(CrashJourney, AccountOptionsAndPurchasesOutliveAKillAtAnyMoment)
{
    engine::Random random(27);
    const auto waitUpTo = [&](int milliseconds)
    { std::this_thread::sleep_for(std::chrono::milliseconds(random.Range(0, milliseconds))); };
    const auto afterLines = [](const char* beginning, int count)
    {
        return [=](Game& game)
        {
            for (int i = 0; i < count; ++i)
                ASSERT_TRUE(game.Await(beginning)) << game.Log();
        };
    };
    const auto whilePackagesAreCopied = [&](Game&)
    {
        const auto limit = std::chrono::steady_clock::now() + Game::DefaultTimeout;
        const int count = random.Range(1, 12);
        while (!fs::exists(Packages()) ||
               std::distance(fs::directory_iterator(Packages()), {}) < count)
        {
            ASSERT_LT(std::chrono::steady_clock::now(), limit) << "no packages were copied";
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    const auto saving = afterLines("UIMgr/Default/IngameOptionPopupUI", random.Range(1, 3));
    const auto buying = afterLines("UIMgr/Default/ShopPurchasePopupUI", 1);
    // The script lists the task bar's gold before and after the purchase, so the second line
    // confirms the purchase.
    const auto hasBought = afterLines("UIMgr/Default/TaskBarUI", 2);
    const std::pair<std::function<void(Game&)>, int> moments[] = {{whilePackagesAreCopied, 20},
                                                                  {saving, 100},
                                                                  {buying, 0},
                                                                  {buying, 50},
                                                                  {buying, 100},
                                                                  {hasBought, 0}};

    int minBought = 0;
    int maxBought = 0;
    std::string keyPads = "1";    // the key pad layouts that may have been saved, one digit each
    const auto expectAllKept = [&](const Game& game)
    {
        const Texts gold = TextsOf(game, "Gold/Amount");
        const Texts chosen = game.All("UIMgr/Default/IngameOptionPopupUI/Window/KeyPad");
        if (!gold.empty())
        {
            const int bought = (Gold - std::stoi(gold.front())) / Price;
            EXPECT_GE(bought, minBought) << "a confirmed purchase is lost";
            EXPECT_LE(bought, maxBought);
            minBought = bought + int(gold.size()) - 1;
            maxBought = bought + 1;
        }
        if (!chosen.empty())
        {
            EXPECT_NE(keyPads.find(chosen.front()[0]), keyPads.npos) << chosen.front();
            // Just before it was killed, the game may have saved the next key pad layout without
            // reporting it.
            keyPads = chosen.back().substr(0, 1) + std::to_string(chosen.size());
        }
        for (const char* const complaint : {"warning: ", "error: "})
            EXPECT_EQ(game.All(complaint), Texts());
    };
    for (const auto& [reach, milliseconds] : moments)
    {
        Game& game = Start("killed");
        reach(game);
        waitUpTo(milliseconds);
        KillAll(game);
        expectAllKept(game);
    }

    Game& last = Start("killed");
    ASSERT_TRUE(Ends(last, {ListedLineMarker}));
    expectAllKept(last);
    constexpr int ShownCarCount = 5;
    EXPECT_EQ(std::ssize(TextsOf(last, "Card/Price")), ShownCarCount - minBought);
    for (const fs::directory_entry& file : fs::recursive_directory_iterator(Packages()))
        EXPECT_FALSE(file.path().has_extension()) << file.path() << " is a leftover temporary file";
}

TEST_F(CrashJourney, FailedWritesAreLoggedOnce)
{
    const fs::path home = engine::PersistentFolder() / "Home";
    ASSERT_EQ(StartAfter("", home), Texts());
    const auto account = engine::ReadFile(home / "SaveFile.sav");
    ASSERT_TRUE(account);

    // Simulates a full disk and a read-only folder. Root ignores permissions, so if the test runs
    // as root, the game first gives up that privilege.
    const std::string full = "trap '' XFSZ; ulimit -f 0;";
    const std::string dropPrivilegeCommand =
        geteuid() == 0 ? "setpriv --bounding-set=-dac_override --inh-caps=-dac_override" : "";
    for (const std::string& commands : {full, dropPrivilegeCommand})
        for (const fs::path& folder : {home, engine::PersistentFolder() / "New"})
        {
            fs::create_directories(folder / "Server");
            const auto changeWritePermission = [&](fs::perm_options change)
            {
                fs::permissions(folder, fs::perms::owner_write, change);
                for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
                    fs::permissions(entry, fs::perms::owner_write, change);
            };
            if (commands != full)
                changeWritePermission(fs::perm_options::remove);
            const Texts lines = StartAfter(commands, folder);
            changeWritePermission(fs::perm_options::add);
            ASSERT_EQ(lines.size(), 1u) << testing::PrintToString(lines);
            EXPECT_NE(lines[0].find((folder / "Server").string()), std::string::npos) << lines[0];
        }

    // If the game doesn't have to start a server, it is playable even on a full disk. It only
    // reports that it can't write its data folder and its cache.
    const game::ServerSettings& server = Server().Settings();
    fs::remove_all(Packages());
    const Texts lines = StartAfter(full, engine::PersistentFolder() / "Guest",
                                   engine::Format("--set front_web_server={0} --set relay_port={1}",
                                                  server.front_web_server, server.relay_port));
    EXPECT_EQ(lines.size(), 2u) << testing::PrintToString(lines);

    EXPECT_EQ(StartAfter("", home), Texts());
    EXPECT_EQ(engine::ReadFile(home / "SaveFile.sav"), account);
}
