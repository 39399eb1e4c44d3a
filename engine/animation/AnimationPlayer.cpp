#include "engine/animation/AnimationPlayer.h"

namespace engine
{
DESCRIBE(AnimationPlayer)

void AnimationPlayer::OnCreate()
{
    static std::weak_ptr<Players> s_Players;    // they belong to the world and end with it
    std::shared_ptr<Players> players = s_Players.lock();
    if (!players)
    {
        players = std::make_shared<Players>();
        s_Players = players;
        World::Get().AddPart(Phase::Clips, [players] { players->Advance(); });
    }
    players->all.emplace_back(this);
}

void AnimationPlayer::Players::Advance()
{
    std::erase_if(all, [](const auto& player) { return !player; });
    const float seconds = World::Get().Time().FrameTime();
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i] && all[i]->IsRunning())
            all[i]->Advance(seconds);
}
}    // namespace engine
