/*
 * Parses a built-in JSON string at the start and reads back one text and one number for the log.
 */
#include "game/spare/text/JSONTest.h"

#include "engine/base/Format.h"

namespace game
{
DESCRIBE(JSONTest)

void JSONTest::OnStart()
{
    const engine::Json sample =
        engine::Json::Parse(R"({"message":"SampleText","num":1})", "JSONTest").value();
    engine::Log(engine::Format("{0},{1}", sample["message"].Text(), sample["num"].WholeNumber()));
}
}    // namespace game
