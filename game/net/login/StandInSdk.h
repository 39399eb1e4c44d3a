// Stands in for the publisher's SDK on platforms that don't have it. Answers "CheckLogin" with a
// token generated once per installation, and ignores other calls. `--show sdk` logs all calls.
#pragma once

#include "game/core/logs/LogManager.h"

namespace game
{
class StandInSdk : public PublisherSdk
{
public:
    void Call(std::string_view method, std::span<const engine::Value> arguments) override;

    static std::string Token();
};
}    // namespace game
