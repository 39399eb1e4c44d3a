/*
 * Destroys the overlay after the base class has handled the hiding.
 */
#include "game/garage/MyRoomRewardGetUI.h"

namespace game
{
DESCRIBE(MyRoomRewardGetUI, m_Message)
REQUIRED(MyRoomRewardGetUI, m_Message)

void MyRoomRewardGetUI::OnDisable()
{
    Super::OnDisable();
    DestroyUI();
}
}    // namespace game
