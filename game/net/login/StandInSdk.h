// Stands in for the publisher's SDK where there is none. Its player is always signed in, with a
// token generated once per installation; other calls are only logged (--show sdk).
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
