// Replaces the publisher's SDK where there is none. Answers "CheckLogin" with a token generated
// once per installation, and ignores other calls. `--show sdk` logs all calls.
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
