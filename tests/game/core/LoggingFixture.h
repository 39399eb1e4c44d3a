// A world with the game's log, whose output is captured.
#pragma once

#include "game/core/logs/YxLog.h"
#include "tests/engine/object/WorldFixture.h"

class LoggingTest : public WorldTest
{
protected:
    LoggingTest()
    {
        Add("Log").Add<game::YxLog>();
        game::YxLog::SetForceWriteLog(true);
    }

    engine::LogCapture m_Log;
};
