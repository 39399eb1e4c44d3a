// The real server program, with real sockets.
#include "bench/Process.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/protocol/LocalServer.h"
#include "server/Limits.h"
#include "server/rules/Accounts.h"
#include "server/rules/Secrets.h"
#include "tests/server/Guest.h"

#include <csignal>
#include <deque>
#include <future>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <regex>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace server;
using namespace std::chrono_literals;
using engine::Format;
using game::LocalServer;
using enum eRESOURCE_INDEX;

namespace
{
// Starts the server program as a separate process and checks what only a real one can show:
// restarts, kills, ports, certificates, files on disk, memory and messages at startup. Tests
// usually adjust the settings, call Start, which replaces them with those of the running server,
// and then talk to it as a Guest, over a raw TcpConnection or through shell commands. The data
// folder is shared by the server, its log and the stores that some tests open beside it. TearDown
// ends the server before it searches the log for errors. The AccountsFile tests work on a database
// directly, without a server.
std::pair<std::string, int> RunCommand(const std::string& command)
{
    // The redirection is appended to the text, so in a chain of commands it applies to the last
    // one.
    std::FILE* const output = popen((command + " 2>&1").c_str(), "r");
    std::string text;
    // An int, because a char couldn't tell EOF from a byte of value 255.
    for (int character; (character = std::fgetc(output)) != EOF;)
        text += char(character);
    const int status = pclose(output);
    // A command that was ended by a signal has no exit code. It gets -1, so that it can't pass for
    // a success or for an expected failure.
    return {text, WIFEXITED(status) ? WEXITSTATUS(status) : -1};
}

// Gives each test a new data folder. The server isn't started automatically, so that a test can
// first change settings or prepare files.
class ServerProgram : public testing::Test
{
protected:
    // A failed assertion only leaves this function. Callers therefore wrap the call in
    // ASSERT_NO_FATAL_FAILURE, or they would go on without a program.
    void Start()
    {
        program = LocalServer::Start(settings, folder);
        ASSERT_TRUE(program);
        // Ports, addresses and keys must be read from the settings of the running server, so code
        // that uses them has to come after this.
        settings = program->Settings();
    }
    // Whatever the server received, neither the server itself nor a sanitizer may have logged an
    // error.
    void TearDown() override
    {
        // The old pointer is a temporary that is destroyed at the end of this condition, so the
        // LocalServer is gone before the log is read. Tests that never set program have no log to
        // check.
        if (!std::exchange(program, nullptr))
            return;
        const std::string log = engine::ReadFile(folder / "server.log").value();
        // Lower case also finds the ERROR that sanitizers print.
        EXPECT_EQ(engine::ToLower(log).find("error"), log.npos) << log;
    }

    // The guest keeps its own copy of the settings and the port. Call this after Start; the guest
    // remains usable after a restart only because the server returns to the same ports.
    Guest NewGuest() const { return {settings, SocketHandler(settings.web_port)}; }

    // Runs the program with these options and expects it to give up with exit code 1 and a single
    // line that contains the reason.
    void ExpectNoStart(const std::string& options, const std::string& reason) const
    {
        // Root can write to all files unless this capability is dropped.
        const char* const plainUserPrefix =
            geteuid() == 0 ? "setpriv --bounding-set=-dac_override --inh-caps=-dac_override" : "";
        // Port 0 lets the system choose, so only the options under test can cause a conflict. They
        // come last to replace these defaults. If the server does start, timeout ends it after two
        // minutes with status 124, which fails the check below.
        const auto [text, status] = RunCommand(
            Format("timeout 120 {0} '{1}' --data '{2}' --set web_port=0 "
                   "--set centre_port=0 --set game_port=0 --set relay_port=0 {3}",
                   plainUserPrefix, LocalServer::Program().string(), folder.string(), options));
        EXPECT_EQ(status, 1) << text;
        EXPECT_EQ(std::ranges::count(text, '\n'), 1) << text;
        EXPECT_NE(text.find(reason), text.npos) << text;
    }

    static void ExpectValidCertificate(const game::ServerSettings& server)
    {
        // Curl accepts only the server's own certificate file here and ignores proxies. Without
        // --fail, an HTTP error still gives status 0, so this tests the encrypted connection and
        // not the answer.
        const auto [text, status] = RunCommand(
            Format("curl --silent --show-error --noproxy '*' --cacert '{0}' https://{1}/",
                   server.CentreCertificateFile().string(), server.centre_server));
        EXPECT_EQ(status, 0) << text;
    }

    // Checks all files in the data folder, including the log and the accounts.
    void ExpectNoSecretsOf(const Guest& guest) const
    {
        for (const std::filesystem::path& file : engine::ListFiles(folder))
        {
            const std::string text = engine::ReadFile(file).value();
            // Looks for the plain text of these values. The accounts file may hold a digest of a
            // user id, but not the id itself.
            for (const std::string& secret :
                 {guest.userId, guest.sessionId, settings.publisher_private_key,
                  settings.CipherKey(), settings.password, settings.centre_key,
                  tables.coupons[0].serial})
                EXPECT_EQ(text.find(secret), text.npos) << file << " holds " << secret;
        }
    }

    // Must be declared before settings, whose initializer reads it. The space in the value also
    // tests the quoting in shell commands.
    const std::string overrides[1] = {"password=open sesame"};
    game::ServerSettings settings = game::ServerSettings::Read(overrides).value();
    const Tables tables = Tables::Load();
    const std::filesystem::path folder = NewFolder();
    std::unique_ptr<LocalServer> program;
};
}    // namespace

TEST_F(ServerProgram, KeepsAccountsAcrossARestart)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    Guest me = NewGuest();
    const int64_t body =
        me.Buy(FirstOffer(tables, eSHOP_TYPE::CAR_SET)).data["data"]["car"]["index"].WholeNumber();
    // The first set belongs to the new account and the second came with the car just bought.
    const int64_t set = me.Column(INVENTORY).at(1);
    EXPECT_TRUE(me.Equip(set, INVENTORY, body).IsGranted());
    const std::vector<int64_t> chips = me.Column(CHIP);
    const int64_t chip =
        me.Upgrade(chips.at(0), chips.at(1), chips.at(2)).data["rchi_index"].WholeNumber();
    EXPECT_TRUE(me.Equip(set, CHIP_1, chip).IsGranted());
    EXPECT_TRUE(
        me.Open(me.UseCoupon(tables.coupons[0].serial).data["chest"]["index"].WholeNumber(), 0)
            .IsGranted());
    {
        // Opens the accounts file a second time while the server runs, as a game server would, to
        // record a race that the web server must then see. The block closes it again before the
        // next request.
        Store gameServerStore(folder);
        const Uuid uuid = Accounts(gameServerStore).FindBySession(me.sessionId).value().uuid;
        Leagues(gameServerStore).RecordRace({1, League::Speed, {{.uuid = uuid}}});
    }
    // The reward is requested before the race is reported, and both must succeed in this order.
    const engine::Json chest = me.Post("/api/resource/reward").data["reward_chest"];
    EXPECT_TRUE(me.Report(1, 0).IsGranted());
    // A chest from a race costs its price from the tables, unlike the coupon's chest above, which
    // opened for 0.
    const int32_t price = Find(tables.chests, chest["cche_index"].WholeNumber())->open_cost;
    EXPECT_TRUE(me.Open(chest["rche_index"].WholeNumber(), price).IsGranted());
    const std::string accountBefore = me.Everything();
    const std::optional<std::string> certificate =
        engine::ReadFile(settings.CentreCertificateFile());

    ASSERT_TRUE(program->Restart());
    EXPECT_EQ(me.Everything(), accountBefore);    // the old session is still valid
    // The server must remember across the restart that this account has used the coupon.
    EXPECT_EQ(me.UseCoupon(tables.coupons[0].serial).code, ERROR_CODE::Coupon_2);
    ExpectNoSecretsOf(me);
    // Signing in again must not change anything that the account reports.
    me.SignIn(me.userId);
    EXPECT_EQ(me.Everything(), accountBefore);
    EXPECT_EQ(engine::ReadFile(settings.CentreCertificateFile()), certificate);
}

TEST_F(ServerProgram, TwoServersCanStartAtOnceInANewFolder)
{
    // Whether the two starts collide depends on timing, so the test repeats them, with a new
    // folder in each round.
    for (int round = 0; round < 10; ++round)
    {
        // The folder is created once, when the lambda is made. The copy that goes to the other
        // thread holds the same path, so both servers share it.
        const auto start = [this, shared = NewFolder()]
        { return LocalServer::Start(settings, shared); };
        // With the default policy the call might be deferred until get(), and the servers would
        // start one after the other.
        auto other = std::async(std::launch::async, start);
        const std::unique_ptr<LocalServer> servers[] = {start(), other.get()};
        for (const std::unique_ptr<LocalServer>& server : servers)
        {
            ASSERT_TRUE(server);
            // Both servers must present the certificate that is finally in the shared file. One
            // that kept a certificate since overwritten by the other would fail here.
            ExpectValidCertificate(server->Settings());
        }
    }
}

TEST_F(ServerProgram, ReplacesAnExpiredCertificate)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    // The file centre.key holds both the private key and the certificate. This takes out the key,
    // signs the certificate again with a validity that ended yesterday, and writes both back. The
    // temporary files are needed because the last command empties centre.key before it writes.
    const auto [text, status] =
        RunCommand(Format("cd '{0}' && openssl pkey -in centre.key -out key && "
                          "openssl x509 -in centre.key -signkey key -days -1 -out expired && "
                          "cat key expired > centre.key",
                          folder.string()));
    ASSERT_EQ(status, 0) << text;
    ASSERT_TRUE(program->Restart());
    ExpectValidCertificate(program->Settings());
}

TEST_F(ServerProgram, AllowsAPurchaseWithOnlyCurlAndOpenssl)
{
    settings.white_list = {"a friend"};
    settings.bulletin_title = "Pit stop";
    ASSERT_NO_FATAL_FAILURE(Start());
    const S_SHOP& offer = FirstOffer(tables, eSHOP_TYPE::CAR_SET);
    // The script gets its input only through these variables. Its path is relative, so the tests
    // must run from the root of the repository. Values stand in single quotes and must not contain
    // any themselves.
    const auto [text, status] = RunCommand(Format(
        "WEB='{0}' KEY='{1}' CLIENT='{2}' PASSWORD='{3}' CENTRE='{4}' CENTRE_KEY='{5}' "
        "CERTIFICATE='{6}' "
        "OFFER={7} CAR={8} PRICE={9} bash tests/server/buy_with_curl.sh",
        settings.front_web_server, settings.publisher_private_key, settings.client_game_id,
        settings.password, settings.centre_server, settings.centre_key,
        settings.CentreCertificateFile().string(), offer.index, offer.buy_index, offer.sell_price));
    EXPECT_EQ(status, 0) << text;
}

TEST_F(ServerProgram, KeepsConfirmedPurchasesWhenKilled)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    std::vector<Guest> buyers;
    // The fixed seed repeats the choices and delays, though not the exact moment at which the kill
    // hits the server.
    engine::Random random(19);
    // Buyers 0, 3 and 6 buy a character and the others a car set, so that both kinds of purchase
    // get interrupted.
    const auto offerFor = [&](size_t buyer) -> const S_SHOP&
    { return FirstOffer(tables, buyer % 3 ? eSHOP_TYPE::CAR_SET : eSHOP_TYPE::CHARACTER); };

    for (int round = 0; round < 12; ++round)
    {
        buyers.clear();
        for (int i = 0; i < 8; ++i)
            buyers.push_back(NewGuest());

        // Kills the server shortly after a randomly chosen purchase begins.
        std::vector<bool> isConfirmed;
        std::thread killer;
        // At most 4 of 0 to 7, so the killer thread is always started and some buyers always
        // follow after it.
        const size_t interruptedIndex = size_t(random.Range(0, 4));
        for (size_t i = 0; i < buyers.size(); ++i)
        {
            if (i == interruptedIndex)
                killer = std::thread(
                    [process = program->ProcessId(), delay = random.Range(0, 1500)]
                    {
                        std::this_thread::sleep_for(std::chrono::microseconds(delay));
                        kill(process, SIGKILL);
                    });
            // After the kill this fails for the remaining buyers, which is expected and recorded
            // as not confirmed.
            isConfirmed.push_back(buyers[i].Buy(offerFor(i)).IsGranted());
        }
        killer.join();
        ASSERT_TRUE(program->Restart());

        for (size_t i = 0; i < buyers.size(); ++i)
        {
            const Guest& buyer = buyers[i];
            // A new account has one car and one character, which are not purchases.
            const int64_t bought =
                std::ssize(buyer.Column(CAR)) + std::ssize(buyer.Column(CHARACTER)) - 2;
            // Buyers before the interruption must have their goods. From there on, only a
            // confirmed purchase must exist: an unconfirmed one may have been saved just before
            // the server died, so more than expected is allowed.
            EXPECT_GE(bought, isConfirmed[i] || i < interruptedIndex);
            // Holds for 0 and 1 purchases alike: gold may not disappear without goods, or goods
            // appear without payment. The next check demands the same of a car and its set.
            EXPECT_EQ(buyer.Gold(), tables.gifts.gold - bought * offerFor(i).sell_price);
            EXPECT_EQ(buyer.Column(INVENTORY, "rca_index"), buyer.Column(CAR));
        }
    }
}

TEST_F(ServerProgram, ACopyOfTheAccountsFileIsComplete)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    const std::string session = NewGuest().sessionId;
    // Gives the server time to move its latest changes from the write-ahead log into the main
    // file, since only that file is copied.
    std::this_thread::sleep_for(1s);
    const std::filesystem::path copy = NewFolder();
    std::filesystem::copy(folder / Store::FileName, copy);
    Store backup(copy);
    EXPECT_TRUE(Accounts(backup).FindBySession(session));
}

TEST(AccountsFile, IsCheckpointedOnceItsReaderHasFinished)
{
    const std::filesystem::path file = NewFolder() / "file";
    const Sql schema = "CREATE TABLE numbers (number INTEGER)";
    Database database(file, schema, 1);
    Database reader(file, schema, 1);
    reader.Run("BEGIN");
    // BEGIN alone doesn't lock anything in SQLite. The first SELECT fixes the state that the
    // reader sees, and this keeps the later INSERT from being fully checkpointed.
    reader.Rows<int>("SELECT number FROM numbers");
    database.Run("INSERT INTO numbers VALUES (7)");

    const auto start = std::chrono::steady_clock::now();
    database.Checkpoint();
    EXPECT_LT(std::chrono::steady_clock::now() - start, 4s)
        << "the server must not wait for the reader";
    reader.Run("COMMIT");
    database.Checkpoint();
    // Once the reader has finished, the checkpoint can copy the whole log and cut it to zero
    // bytes.
    EXPECT_EQ(std::filesystem::file_size(file.string() + "-wal"), 0u);
}

TEST(AccountsFile, OpeningWaitsForALockButTransactionsFailQuickly)
{
    const std::filesystem::path file = NewFolder() / "file";
    const Sql schema = "CREATE TABLE numbers (number INTEGER)";
    Database database(file, schema, 1);
    Database other(file, schema, 1);
    // Holds the lock until it is destroyed. The optional allows the thread below to do that at a
    // chosen moment.
    std::optional<Database::Transaction> otherTransaction(other);

    const auto start = std::chrono::steady_clock::now();
    // A request must fail soon instead of blocking the server while someone else holds the lock.
    EXPECT_THROW(Database::Transaction request(database), std::runtime_error);
    EXPECT_LT(std::chrono::steady_clock::now() - start, 2s);

    std::thread lockHolder(
        [&]
        {
            std::this_thread::sleep_for(1s);
            otherTransaction.reset();
        });
    // Begins while the lock is still held for about a second, so it succeeds only if opening waits
    // longer than that.
    EXPECT_NO_THROW(Database(file, schema, 1));
    lockHolder.join();
}

TEST_F(ServerProgram, SurvivesBadRequestsAndChangesNothing)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    const Guest me = NewGuest();
    const std::string before = me.Everything();

    // From broken JSON through values that aren't encrypted or can't be decrypted to properly
    // encrypted ones that aren't valid numbers: the last of these has 20 digits and exceeds 64
    // bits. The deep nesting would exhaust the stack of a parser that recurses without a limit.
    const std::string bodies[] = {"[]",
                                  "nonsense",
                                  R"({"shop_index":")" +
                                      // This id is secret, but a parser's error message might quote
                                      // it in the log.
                                      me.userId,
                                  R"({"shop_index":7})",
                                  R"({"shop_index":["x"]})",
                                  R"({"shop_index":"not Base64!"})",
                                  R"({"shop_index":"AAAAAAAAAAAAAAAAAAAAAA=="})",
                                  "{\"shop_index\":\"\xFF\xFE\"}",
                                  me.Encrypted({{"shop_index", "1; DROP TABLE items"}}),
                                  me.Encrypted({{"shop_index", "99999999999999999999"}}),
                                  std::string(20'000, '[') + std::string(20'000, ']')};
    for (const std::string& body : bodies)
        for (const char* path :
             {"/api/shop/car_set", "/api/auth/signin", "/api/rating/set", "/api/chest/open"})
        {
            const Answer answer = me.Post(path, body);
            EXPECT_EQ(answer.status, 400) << path << body.substr(0, 80);
            EXPECT_EQ(answer.code, ERROR_CODE::Common_1);
        }
    const auto expectTurnedAway = [](const Answer& answer, int status)
    {
        EXPECT_EQ(answer.status, status);
        EXPECT_EQ(answer.code, ERROR_CODE::Common_1) << status;
    };
    // The path contains the user id, so the search for secrets at the end also covers what the
    // server logs about unknown paths.
    expectTurnedAway(me.Post("/api/" + me.userId), 404);
    // One byte above the limit tests the boundary, and 1 MiB a body far beyond it.
    for (const size_t size : {Limits::MaxBodyBytes + 1, size_t(1) << 20})
        expectTurnedAway(me.Post("/api/auth/goods", std::string(size, ' ')), 413);
    HttpRequest odd = me.RequestTo("/api/auth/goods", "{}");
    odd.method = "GET";
    expectTurnedAway(me.Send(odd), 405);
    // The request still uses GET but now gets 400 instead of 405, because the size of the headers
    // is checked before the method.
    odd.headers["padding"] = std::string(2 * Limits::MaxHeaderBytes, 'x');
    expectTurnedAway(me.Send(odd), 400);

    // Sends truncated and damaged purchases to both ports. The offer doesn't exist, so even an
    // intact request would change nothing.
    const std::string whole =
        AsBytes(me.RequestTo("/api/shop/car_set", me.Encrypted({{"shop_index", 0}})));
    engine::Random random(5);
    // Stays below the size, so it is a valid position for damage, and a prefix of this length
    // always lacks at least one byte.
    const auto anywhere = [&] { return size_t(random.Range(0, int32_t(whole.size()) - 1)); };
    for (int i = 0; i < 400; ++i)
    {
        std::string bytes = whole;
        // Every fourth request stays undamaged but is cut short below. The others arrive in full
        // length with one to three bytes overwritten.
        for (int bytesToDamage = i % 4; bytesToDamage > 0; --bytesToDamage)
            bytes[anywhere()] = char(random.Range(0, 255));
        // Every tenth request goes to the centre port, which expects an encrypted connection and
        // gets plain text.
        TcpConnection wire(i % 10 ? settings.web_port : settings.centre_port);
        wire.Send(i % 4 ? bytes : bytes.substr(0, anywhere()));
        // Tells the server that nothing more will come, so it can't wait for the rest of a
        // truncated request. It must then close the connection, or ReadToEnd returns null.
        wire.EndSending();
        ASSERT_TRUE(wire.ReadToEnd());
    }
    EXPECT_EQ(me.Everything(), before);
    ExpectNoSecretsOf(me);
}

TEST_F(ServerProgram, AnswersManyAtOnceWhileOneStalls)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    const Guest me = NewGuest();
    TcpConnection stalled(settings.web_port);
    // Announces nine bytes of body but sends one, so the server has to keep waiting for this
    // client.
    stalled.Send("POST /api/auth/goods HTTP/1.1\r\nContent-Length: 9\r\n\r\n{");

    const std::string request =
        AsBytes(me.RequestTo("/maintenance/command/data", me.Encrypted({{"key", 20}})));
    std::vector<std::unique_ptr<TcpConnection>> wires;
    for (int i = 0; i < 19; ++i)
        wires.emplace_back(std::make_unique<TcpConnection>(settings.web_port))
            ->Send(request + request);
    for (const auto& wire : wires)
    {
        wire->EndSending();
        const std::string responses = wire->ReadToEnd().value();
        EXPECT_TRUE(responses.starts_with("HTTP/1.1 200"));
        // The search starts at 1 to skip the first response and find the second.
        EXPECT_NE(responses.find("HTTP/1.1 200", 1), responses.npos);
    }
}

TEST_F(ServerProgram, ClosesIdleConnections)
{
    // Has to be set before Start, which passes the settings to the server.
    settings.idle_seconds = 2;
    ASSERT_NO_FATAL_FAILURE(Start());
    TcpConnection silent(settings.web_port), silentAtCentre(settings.centre_port),
        stalled(settings.web_port), answered(settings.web_port);
    stalled.Send("POST /api/auth/goods HTTP/1.1\r\nContent-Length: 9\r\n\r\n{");
    answered.Send("POST /api/auth/goods HTTP/1.1\r\nContent-Length: 2\r\n\r\n{}");
    // Connections without a complete request are closed without a response. An empty text is not
    // null, so this also proves that they were closed.
    for (TcpConnection* const wire : {&silent, &silentAtCentre, &stalled})
        EXPECT_EQ(wire->ReadToEnd(), "");
    // A client that was answered and then stays silent must be disconnected, too.
    EXPECT_TRUE(answered.ReadToEnd());
}

// Forty clients request a package of 20 MB without reading it, and one reads it slowly.
TEST_F(ServerProgram, StreamsFilesWithoutHoldingThemInMemory)
{
    const std::filesystem::path served = NewFolder();
    const size_t size = 20'000'000;
    engine::WriteFile(served / "package", std::string(size, 'x'));
    settings.served_folder = served;
    settings.idle_seconds = 2;
    ASSERT_NO_FATAL_FAILURE(Start());
    const std::string request = "GET /content/package HTTP/1.1\r\n\r\n";
    // TcpConnection can be neither copied nor moved. A deque never moves its elements when it
    // grows at the end, unlike a vector.
    std::deque<TcpConnection> pausing;
    for (int i = 0; i < 40; ++i)
        pausing.emplace_back(settings.web_port).Send(request);

    TcpConnection slow(settings.web_port);
    slow.Send(request);
    // Lets the server close the connection after the file, so that the loop below ends with an
    // empty part.
    slow.EndSending();
    size_t received = 0;
    // Reads 2 MB every half second. This takes about five seconds in total, longer than the idle
    // limit of two, but no single pause reaches it, so the client must not be disconnected.
    for (std::string part; !(part = slow.Read(size / 10)).empty(); received += part.size())
        std::this_thread::sleep_for(500ms);
    // More than the file, because the response headers are counted as well.
    EXPECT_GT(received, size);
    // VmHWM is the peak memory use of the process. Holding the file once for each of the 41
    // clients would take about 820 MB.
    EXPECT_LT(MegabytesOf(program->ProcessId(), "VmHWM"), 200);
    for (TcpConnection& wire : pausing)
        EXPECT_LT(wire.ReadToEnd().value().size(), size)
            << "a client that reads nothing for two seconds must be disconnected";
}

TEST_F(ServerProgram, KeepsItsPortsWhileItIsDown)
{
    ASSERT_NO_FATAL_FAILURE(Start());
    program->Kill();
    for (const auto& [kind, port] : {std::pair(SOCK_STREAM, settings.web_port),
                                     {SOCK_STREAM, settings.centre_port},
                                     {SOCK_STREAM, settings.game_port},
                                     {SOCK_DGRAM, settings.relay_port}})
    {
        const int other = socket(AF_INET, kind, 0);
        const sockaddr_in address{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
        // Binding must fail, since the ports have to stay reserved while no server runs. Otherwise
        // another program could take one, and guests that know the old port couldn't continue
        // after the restart.
        EXPECT_NE(bind(other, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        close(other);
    }
    EXPECT_TRUE(program->Restart());
}

// The server closes its port well before its account file, so the test adopts the orphaned server
// process and waits for it to end.
TEST_F(ServerProgram, EndsWhenItsGameIsKilled)
{
    // Makes the system hand orphaned descendants to this process. Without it, waitpid couldn't
    // wait for the server after its parent's death.
    ASSERT_EQ(prctl(PR_SET_CHILD_SUBREAPER, 1), 0);
    int pipeEnds[2];
    ASSERT_EQ(pipe(pipeEnds), 0);
    const pid_t game = fork();
    ASSERT_GE(game, 0);
    if (game == 0)
    {
        // Runs only in the child, which plays the game. In the test itself program stays null, so
        // TearDown does nothing.
        program = LocalServer::Start(settings, folder);
        const pid_t started = program ? program->ProcessId() : 0;
        // Sends the server's process id to the test, then keeps the game alive until it is killed,
        // for a minute at most.
        if (write(pipeEnds[1], &started, sizeof started) > 0)
            sleep(60);
        // Skips destructors and exit handlers, so that the copy of the test process doesn't clean
        // up or report results itself.
        _exit(0);
    }
    // While this end is open here, the read below would block forever if the child ended without
    // writing.
    close(pipeEnds[1]);
    pid_t orphan = 0;
    EXPECT_GT(read(pipeEnds[0], &orphan, sizeof orphan), 0);
    close(pipeEnds[0]);
    // SIGKILL gives the game no chance to stop the server, which has to notice the death by
    // itself.
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    // Checked only now, so that the child is already gone if the start has failed. Passing 0 to
    // waitpid would wait for other children.
    ASSERT_GT(orphan, 0);

    int status = -1;
    for (int i = 0; waitpid(orphan, &status, WNOHANG) == 0; ++i)
    {
        // After 2000 waits of 10 milliseconds, about 20 seconds, the server is killed. Its status
        // then isn't 0 and the test fails instead of hanging.
        if (i == 2000)
            kill(orphan, SIGKILL);
        std::this_thread::sleep_for(10ms);
    }
    EXPECT_EQ(status, 0) << engine::ReadFile(folder / "server.log").value();
}

TEST_F(ServerProgram, PrintsWhatPlayersTypeToJoinIt)
{
    // Bash reads two lines from the server and then stops it. The inner exec replaces the
    // subshell, so the process id in $! is that of the server. The backslash keeps the outer shell
    // from expanding it first.
    const auto [text, status] = RunCommand(
        Format("bash -c \"exec 3< <(exec '{0}' --data '{1}' --set web_port=0 --set centre_port=0 "
               "--set game_port=0 --set relay_port=0); head -2 <&3; kill \\$!\"",
               LocalServer::Program().string(), folder.string()));
    // The ports must not begin with 0: players need the ones that the system chose, not the zeros
    // from the command line.
    EXPECT_TRUE(std::regex_search(text, std::regex("\\./play --set front_web_server=127.0.0.1:[1-9]"
                                                   "\\d* --set relay_port=[1-9]\\d*\n$")))
        << text;
}

TEST_F(ServerProgram, LogsInOneLineWhyItCantStart)
{
    // This server occupies the ports that the next cases ask for.
    ASSERT_NO_FATAL_FAILURE(Start());
    for (const auto& [name, port] : {std::pair("web_port", settings.web_port),
                                     {"game_port", settings.game_port},
                                     {"relay_port", settings.relay_port}})
        ExpectNoStart(Format("--set {0}={1}", name, port),
                      Format("port {0} of 127.0.0.1 is in use", port));
    ExpectNoStart("--set listen_address=192.0.2.1", "can't listen");    // another machine's address
    // The program also reads settings from this file in its data folder, so these cases pass no
    // options. The file must be deleted afterwards, or its mistake would be reported in the later
    // cases, too.
    const std::filesystem::path ownSettings = folder / "Servers.json";
    engine::WriteFile(ownSettings, R"({"listen_address": "localhost"})");
    ExpectNoStart("", ownSettings.string());
    engine::WriteFile(ownSettings, R"({"race_track": 99})");
    ExpectNoStart("", "race_track: Server/map has no track 99");
    engine::DeleteFile(ownSettings);
    ExpectNoStart("--set publisher_private_key=short", "needs 32");

    // A copy of the content, so that the coupon table can be replaced without changing the real
    // one.
    const std::filesystem::path content = NewFolder();
    for (const char* part : {"Configs", "Server", "Tables"})
        std::filesystem::copy(engine::Content::Folder() / part, content / part);
    const std::pair<const char*, const char*> mistakes[] = {
        {"index\tserial\tchest\n1\tX\t77\n", "Server/coupon, row 1: there is no chest 77"},
        {"index\tserial\tchest\n1\tX\tfour\n", "Server/coupon, line 2: invalid value for chest"},
        {"index\tseriell\n", "unknown column seriell"}};
    for (const auto& [table, reason] : mistakes)
    {
        engine::WriteFile(content / "Server/coupon.txt", table);
        ExpectNoStart(Format("--content '{0}'", content.string()), reason);
    }

    // Comes last, because the accounts file stays read-only from here on.
    const std::filesystem::path accounts = folder / Store::FileName;
    std::filesystem::permissions(accounts, std::filesystem::perms::owner_read);
    ExpectNoStart("", accounts.string() + ": it can't be written");
}

TEST_F(ServerProgram, NamesADamagedOrNewerFileAndLeavesItAlone)
{
    const std::filesystem::path file = folder / Store::FileName;
    const std::string userId = NewSecret();
    {
        // The block closes the store, so that the new account is in the main file when it is read
        // below.
        Store store(folder);
        Accounts(store).SignIn(userId, "");
    }
    const std::string validFile = engine::ReadFile(file).value();
    Store(folder).database.Run("PRAGMA user_version = 2");
    const std::string newer = engine::ReadFile(file).value();
    std::string corruptFile = validFile;
    // Overwrites the start of the last database page, assuming pages of 4096 bytes.
    corruptFile.replace(validFile.size() - 4096, 64, 64, '\x7F');
    std::string wrongIndexFile = validFile;    // readable, but its index lacks this player
    // The digest of the id is stored in the table and again in the index. Only the last occurrence
    // is changed, so the two disagree although both can be read.
    wrongIndexFile[wrongIndexFile.rfind(DigestOf(userId))] = '-';

    for (const std::string& bytes :
         {newer, corruptFile, wrongIndexFile, validFile.substr(0, validFile.size() / 2),
          std::string(5000, 'x')})
    {
        engine::WriteFile(file, bytes);
        ExpectNoStart("", file.string());
        // Compares inside EXPECT_TRUE, so that a failure doesn't print two binary files.
        EXPECT_TRUE(engine::ReadFile(file) == bytes);
    }

    const engine::LogCapture log;
    // The last damaged file is still in the folder. Starting from within the game must fail as
    // well, and the game's own log must name the file.
    EXPECT_FALSE(LocalServer::Start(settings, folder));
    EXPECT_TRUE(log.Has(file.string())) << log.Text();
}
