// The form for a user id and a password.
#pragma once

#include "engine/widget/control/TextInput.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
class YxLoginPopup : public BaseUI
{
    COMPONENT(YxLoginPopup, BaseUI)

public:
    using Result = engine::Callback<const std::string&, const std::string&>;    // id, password

    // Waits until the player has filled in both fields and pressed the button, and then calls
    // `result`.
    engine::Routine StartLoginInput(Result result);
    bool IsLogin() const { return m_IsSubmitted; }

private:
    void OnPressLogin();

    engine::Handle<engine::TextInput> _id;
    engine::Handle<engine::TextInput> _pw;
    bool m_IsSubmitted = false;
};
}    // namespace game
