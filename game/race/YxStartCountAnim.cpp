/*
 * Switches the clips below one object when the countdown begins, and listens for that from OnStart
 * until OnDestroy.
 */
#include "game/race/YxStartCountAnim.h"

#include "engine/animation/ClipPlayer.h"
#include "game/race/RaceEvents.h"

namespace game
{
DESCRIBE(YxStartCountAnim, m_CountObject, m_CountAnimation)

void YxStartCountAnim::OnStart()
{
    CountDownBegun.Subscribe(*this, &YxStartCountAnim::OnStartCount);
}

void YxStartCountAnim::OnDestroy()
{
    CountDownBegun.Unsubscribe(*this);
}

void YxStartCountAnim::OnStartCount()
{
    const engine::SceneObject& root = m_CountObject ? *m_CountObject : Object();
    for (engine::ClipPlayer* player : root.GetAllInSubtree<engine::ClipPlayer>())
        if (m_CountAnimation.empty())
            player->Stop();
        else if (player->Has(m_CountAnimation))
            player->CrossFade(m_CountAnimation, 0);
}
}    // namespace game
