/*
 * Runs a real mosquitto process and checks how its messages reach the lobby's notice banner.
 * Broker starts the process on a free port, publishes through the command-line client and kills
 * the process when it goes out of scope. The first test waits for the subscription before it
 * publishes and then polls the banner's label; the second points the game at addresses without a
 * broker and counts the log lines.
 */
#include "engine/object/Template.h"
#include "game/net/notices/YxMqttReceiver.h"
#include "game/ui/YxUIMgr.h"
#include "game/ui/overlays/NoticeMessageUI.h"
#include "tests/game/net/GameServerTest.h"

#include <csignal>
#include <fstream>
#include <sys/prctl.h>
#include <sys/wait.h>

namespace
{
// Nothing else listens on this address, so all its ports are free.
constexpr char BrokerHost[] = "127.0.0.4";

// The MQTT broker from Debian's package.
class Broker
{
public:
    Broker()
    {
        const std::string file = testing::TempDir() + "broker.conf";
        std::ofstream(file) << "listener " << port << " " << BrokerHost << "\n"
                            << "allow_anonymous true\nlog_dest none\n"
                            // Keeps the broker from changing its user. That would cancel
                            // PR_SET_PDEATHSIG, and the broker would outlive a killed test.
                            << "user root\n";
        m_Process = fork();
        if (m_Process == 0)
        {
            // The setting survives the following execl, so the kernel kills the broker even if the
            // test dies without running the destructor.
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            execl("/usr/sbin/mosquitto", "mosquitto", "-c", file.c_str(), nullptr);
            // Reached only if execl fails. _exit ends the child without running the exit handlers
            // it copied from the test process.
            _exit(EXIT_FAILURE);
        }
    }
    ~Broker()
    {
        kill(m_Process, SIGKILL);
        waitpid(m_Process, nullptr, 0);
    }

    // True only if the client exits with 0. The shell gets the notice in single quotes, which keep
    // its backslashes, so a notice must not contain a single quote itself.
    bool Publish(const std::string& notice, const std::string& topic = "notice_all") const
    {
        const std::string command =
            engine::Format("mosquitto_pub -h {0} -p {1} -q 2 -t {2} -m '{3}' 2>/dev/null",
                           BrokerHost, port, topic, notice);
        return std::system(command.c_str()) == 0;
    }

    // The temporary server is destroyed once its port is read, before the constructor's body hands
    // that number to the broker.
    const uint16_t port = ScriptedServer(BrokerHost).port;

private:
    pid_t m_Process = 0;
};
}    // namespace

class Notices : public GameServerTest
{
};

TEST_F(Notices, RunThroughTheBannerInTheirOrder)
{
    const Broker broker;
    m_Settings.notice_broker = BrokerHost;
    m_Settings.notice_port = broker.port;
    SignInAtWeb();
    // Publishing fails until the new process listens, so this waits for its start.
    Await([&] { return broker.Publish("is anybody there?"); });
    m_Login->StartConnectServer();
    Await([&] { return m_Login->m_MqttReceiver->IsSubscribed(); });

    ASSERT_TRUE(broker.Publish("12:00\\for others", "notice_staff"));
    // The second and third notices have no text to show, and the last has one field more than the
    // first.
    for (const char* const notice : {"12:00\\Double gold!\\all", "no text", "12:01\\\\all",
                                     "12:02\\金币加倍 골드 두 배\\a\\b"})
        ASSERT_TRUE(broker.Publish(notice));

    engine::Instantiate(engine::Content::Load<engine::Template>("Prefab/UIMgr"));
    UIServices::scenes.CurSceneType = SceneType::Lobby;
    NoticeMessageUI& banner = *NoticeMessageUI::Get();
    const auto& label = *banner.Object().FindBelow("Text")->Get<engine::Label>();
    Texts shown;
    Await(
        [&]
        {
            Wait(0.5);
            // A text stays up for several polls, so it is recorded only when it differs from the
            // last one.
            if (!banner.CanShowMsg() && (shown.empty() || shown.back() != label.Text()))
                shown.push_back(label.Text());
            return shown.size() == 2;
        });
    EXPECT_EQ(shown, (Texts{"Double gold!", "金币加倍 골드 두 배"}));
}

TEST_F(Notices, UnreachableBrokerIsLoggedOnlyOnce)
{
    m_Settings.notice_port = ScriptedServer(BrokerHost).port;
    for (const char* const address : {"", "a.name", BrokerHost})
    {
        const int expected = *address ? 1 : 0;
        m_Settings.notice_broker = address;
        SignInAtWeb();
        int lines = 0;
        engine::ObserveLog([&](const engine::LogLine& line)
                           { lines += line.text.starts_with("notices: no broker"); });
        m_Login->StartConnectServer();
        // For the empty address, zero lines are expected, so only the login is waited for.
        Await([&] { return lines >= expected && YxGlobals::is_logined; });
        m_Login->ReLogin();
        Wait(1);
        EXPECT_EQ(UIServices::notices->GetMessage(), "");
        // The observer refers to this round's counter, so it must be replaced before the round
        // ends.
        engine::ObserveLog({});
        EXPECT_EQ(lines, expected) << address;
    }
}
