// The real server, which the test can freeze or stop.
#pragma once

#include "engine/base/Text.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "tests/game/scenes/SignedIn.h"
#include "tests/game/scenes/Ways.h"

#include <csignal>

inline constexpr char ConnectionLost[] = "Msg_UnstableNetwork";    // tapping its OK ends the game
inline constexpr char NoAnswer[] = "Msg_CommonError_NoAnswer";

enum class Failure
{
    Frozen,
    Stopped
};
inline void PrintTo(Failure failure, std::ostream* out)
{
    *out << (failure == Failure::Frozen ? "Frozen" : "Stopped");
}
inline const auto EitherFailure = testing::Values(Failure::Frozen, Failure::Stopped);

// The base of all test cases. The name becomes part of the test's name.
struct Case
{
    const char* name;
};
template <std::derived_from<Case> T> void PrintTo(const T& row, std::ostream* out)
{
    *out << row.name;
}
// Names a test case, such as "MakeRoomFrozen".
template <class Row> std::string NameOf(const testing::TestParamInfo<Row>& info)
{
    const auto& [what, failure] = info.param;
    return what.name + testing::PrintToString(failure);
}
template <class What, size_t Count> auto WithEachFailure(const What (&all)[Count])
{
    return testing::Combine(testing::ValuesIn(all), EitherFailure);
}

// Records the messages that the game sends to the game server while this object lives.
class SentMessages
{
public:
    SentMessages() { game::YxNetwork::WireLogSwitch.Set(true); }
    ~SentMessages() { game::YxNetwork::WireLogSwitch.Set(false); }

    size_t Count() const
    {
        size_t count = 0;
        for (const std::string_view line : engine::Split(m_Log.Text(), '\n'))
            count += line.starts_with("SendPacket :") && line.find("PING") == line.npos;
        return count;
    }
    bool Has(const game::YxNetwork::Packet& kind) const
    {
        return m_Log.Has(engine::Format("[ProtocolID] {0}  [subID] {1}\n",
                                        engine::EnumName(kind.protocol_id), int(kind.sub_id)));
    }

private:
    const engine::LogCapture m_Log;
};

class SilentServer : public SignedIn
{
protected:
    static game::YxNetworkInterface& Hub() { return *game::YxGlobals::net_interface; }

    void Fail(Failure failure) { failure == Failure::Frozen ? Freeze() : Stop(); }
    void Stop()
    {
        Server().Kill();
        m_IsServerAwake = false;
    }
    void Freeze()
    {
        kill(Server().ProcessId(), SIGSTOP);
        Web().Transport().m_TimeoutSeconds = 0.5f;
        m_IsServerAwake = false;
    }
    void Thaw()
    {
        kill(Server().ProcessId(), SIGCONT);
        m_IsServerAwake = true;
        Web().Transport().m_TimeoutSeconds = 15;
    }
    // Lets the server answer, and makes it fail before the game reads the answer.
    void FailAfterSending(const game::YxNetwork::Packet& answer, Failure failure)
    {
        Hub().SetEnabled(false);
        RunUntil([&] { return Hub().tcpPostbox().Contains(answer.protocol_id, answer.sub_id); });
        Fail(failure);
        Hub().SetEnabled(true);
    }
    // From now on, a server that is silent for a second counts as lost. Freeze or stop the server
    // first, because a running one may just be slow.
    static void ShortenTimeout()
    {
        const_cast<game::ServerSettings&>(game::YxGlobals::login->Settings()).lost_seconds = 1;
    }

    void AwaitAndTap(const std::string& widget)
    {
        RunUntil([&] { return PixelOf(widget).has_value(); });
        Tap(*PixelOf(widget));
    }
    // Taps the button with two fingers in the same frame and, if the server is only frozen, with a
    // third one afterwards. Returns the number of requests sent.
    size_t RequestsOfDoubleTap(const glm::vec2& button, Failure failure = Failure::Frozen)
    {
        // If the server has stopped, the message about the lost connection could otherwise appear
        // before the tap.
        Hub().SetEnabled(failure == Failure::Frozen);
        const SentMessages messages;
        size_t webRequestCount = 0;
        const auto tap = [&](const std::vector<int>& fingers)
        {
            for (const int finger : fingers)
                Press(button, finger);
            m_World.RunFrame(1.0 / 60);
            for (const int finger : fingers)
                m_Input.EndTouch(finger);
            m_World.RunFrame(1.0 / 60);
            if (!IsMessageShown())    // a slow machine may already show a message
                webRequestCount = std::max(webRequestCount, Web().Transport().PendingCount());
        };
        tap({1, 2});
        if (failure == Failure::Frozen)
            tap({3});
        Hub().SetEnabled(true);
        return webRequestCount + messages.Count();
    }

    static bool IsMessageShown() { return IsShown("System/Text"); }
    void AwaitMessage(const char* textKey)
    {
        const auto hasMessage = [&] { return IsShown("", textKey) && !IsShown("Spinner"); };
        EXPECT_NO_THROW(RunUntil(hasMessage)) << "open:" << WhatIsOpen();
    }
    // Expects the game to end once the player has confirmed the message about the lost connection.
    void ExpectEndOfGame()
    {
        for (int attempt = 0; attempt < 10 && !m_World.WantsToQuit(); ++attempt)
        {
            m_World.RunSeconds(0.5);
            if (const std::optional<glm::vec2> ok = PixelOf("System/Ok"))
                Tap(*ok);
        }
        EXPECT_TRUE(m_World.WantsToQuit()) << "open:" << WhatIsOpen();
    }
    void ExpectGracefulFailure(Failure failure, const char* messageWhenFrozen)
    {
        if (failure == Failure::Frozen && messageWhenFrozen != ConnectionLost)
        {
            if (messageWhenFrozen)
                AwaitMessage(messageWhenFrozen);
            else
                EXPECT_TRUE(ReturnsToLobby()) << "no screen may wait for this response";
            Thaw();
            EXPECT_TRUE(ReturnsToLobby());
            return;
        }
        ShortenTimeout();
        AwaitMessage(ConnectionLost);
        ExpectEndOfGame();
    }
    // Plays a time attack. Returns the position of the lobby button in the result.
    glm::vec2 FinishTimeAttack()
    {
        EXPECT_TRUE(Steps(ToTimeAttackRace + R"({ "wait": 0 })"));
        RunUntil(IsRacing);
        SkipToFinish();
        const auto back = [] { return PixelOf("GameResultPopupUI_TimeAttack/Lobby"); };
        RunUntil([&] { return back().has_value(); });
        return *back();
    }
    static bool IsWebIdle() { return Web().Transport().PendingCount() == 0; }

    // Returns the player's gold according to the server. The game must already show it after any
    // successful request.
    int32_t SettledGold()
    {
        RunUntil(IsWebIdle);
        Web().RequestMyProfileInfo();
        RunUntil(IsWebIdle);
        const int32_t shown = Gold();
        Web().UpdateGoods();
        RunUntil(IsWebIdle);
        EXPECT_EQ(shown, Gold());
        return Gold();
    }
};
