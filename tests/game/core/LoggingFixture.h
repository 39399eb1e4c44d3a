// A world in which the game's log writes, and what it wrote.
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
