/*
 * Turns window and app events into pause notifications for the world, and on return also passes
 * the seconds spent away.
 */
#include "engine/app/Background.h"

#include "engine/base/System.h"
#include "engine/object/World.h"

#include <SDL_events.h>

namespace engine
{
void Background::HandleEvent(const SDL_Event& event)
{
    const int change = event.type == SDL_WINDOWEVENT ? event.window.event : 0;
    const bool isLeaving =
        change == SDL_WINDOWEVENT_MINIMIZED || event.type == SDL_APP_WILLENTERBACKGROUND;
    const bool isReturning = change == SDL_WINDOWEVENT_RESTORED ||
                             change == SDL_WINDOWEVENT_MAXIMIZED ||
                             event.type == SDL_APP_DIDENTERFOREGROUND;
    const auto now = TimeIncludingSleep();
    // The exchange makes repeated events harmless: a second leaving event keeps the first start
    // time, and maximizing a window that wasn't in the background notifies nobody.
    if (isLeaving && !std::exchange(m_IsInBackground, true))
    {
        m_InBackgroundSince = now;
        m_World.NotifyApplicationPause(true);
    }
    else if (isReturning && std::exchange(m_IsInBackground, false))
    {
        const std::chrono::duration<float> away = now - m_InBackgroundSince;
        m_World.NotifyApplicationPause(false, away.count());
    }
}
}    // namespace engine
