#include "game/race/YxStartCountAnim.h"

#include "engine/animation/ClipPlayer.h"
#include "game/core/YxEventManager.h"

namespace game
{
DESCRIBE(YxStartCountAnim, m_CountObject, m_CountAnimation, OnStartCount)

void YxStartCountAnim::OnStart()
{
    YxEventManager::Init().AddListener(*this, "OnStartCount");
}

void YxStartCountAnim::OnDestroy()
{
    YxEventManager::Init().EventRemove(*this, "OnStartCount");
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
