/*
 * Plays the clip at the position in the list that matches the number of cars, or none if the count
 * is outside the list.
 */
#include "game/presentation/showcase/HbStartCamera.h"

#include "engine/animation/ClipPlayer.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"

namespace game
{
DESCRIBE(HbStartCamera, m_ArrayAniamtionName, Play)

float HbStartCamera::Play()
{
    const int cars = YxGameGlobals::m_ScriptGM ? YxGameGlobals::m_ScriptGM->CountVehicles() : 0;
    auto* const film = Get<engine::ClipPlayer>();
    if (!film || cars < 1 || cars > std::ssize(m_ArrayAniamtionName))
        return 0;
    // Three cars use index 2, "StartReady_Camera 03".
    const std::string& clip = m_ArrayAniamtionName[size_t(cars - 1)];
    film->Play(clip);
    return film->Length(clip);
}
}    // namespace game
