// The overlay on the garage's reward view. It destroys itself when it is hidden.
#pragma once

#include "game/ui/screens/BaseUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class MyRoomRewardGetUI : public BaseUI
{
    COMPONENT(MyRoomRewardGetUI, BaseUI)

public:
    void SetTestKey(const std::string& key) { m_Message->SetText(key); }

protected:
    void OnDisable() override;

private:
    engine::Handle<UILocalizedLabel> m_Message;
};
}    // namespace game
