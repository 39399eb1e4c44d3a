// The real server, which freezes or stops when the test wants it.
#pragma once

#include "tests/game/scenes/SignedIn.h"
#include "tests/game/scenes/Ways.h"

#include <csignal>

inline constexpr char Farewell[] = "Msg_UnstableNetwork";    // whose OK ends the game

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

class SilentServer : public SignedIn
{
protected:
    void Fail(Failure failure) { failure == Failure::Frozen ? Freeze() : Stop(); }
    void Stop()
    {
        Server().Kill();
        m_IsServerAwake = false;
    }
    void Freeze()
    {
        kill(Server().ProcessId(), SIGSTOP);
        Web().Transport().m_Seconds = 0.5f;
        m_IsServerAwake = false;
    }
    void Thaw()
    {
        kill(Server().ProcessId(), SIGCONT);
        m_IsServerAwake = true;
        Web().Transport().m_Seconds = 15;
    }
    // Where the game only notices that the pings stay away. For a server that is frozen already: a
    // living one may be slow.
    static void ShortenPatience()
    {
        const_cast<game::ServerSettings&>(game::YxGlobals::login->Settings()).lost_seconds = 1;
    }

    void AwaitMessage(const char* textKey)
    {
        const auto isTold = [&] { return IsShown("", textKey) && !IsShown("Spinner"); };
        EXPECT_NO_THROW(RunUntil(isTold)) << "open:" << WhatIsOpen();
    }
    // Without its game server the game ends, at the last of the messages.
    void ExpectEndOfGame()
    {
        for (int look = 0; look < 10 && !m_World.WantsToQuit(); ++look)
        {
            m_World.RunSeconds(0.5);
            if (const std::optional<glm::vec2> ok = PixelOf("System/Ok"))
                Tap(*ok);
        }
        EXPECT_TRUE(m_World.WantsToQuit()) << "open:" << WhatIsOpen();
    }
    static bool IsWebIdle() { return Web().Transport().Pending() == 0; }

    // As the server has it; the game must know the same once it hears from it again.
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
