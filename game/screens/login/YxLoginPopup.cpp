/*
 * The button sets a flag once both fields have text, and a routine that polls it every frame hands
 * over the texts.
 */
#include "game/screens/login/YxLoginPopup.h"

namespace game
{
DESCRIBE(YxLoginPopup, _id, _pw, OnPressLogin)
REQUIRED(YxLoginPopup, _id, _pw)

void YxLoginPopup::OnPressLogin()
{
    // `|=` keeps an accepted press: a later one with an empty field can't undo it.
    m_IsSubmitted |= !_id->Text().empty() && !_pw->Text().empty();
}

engine::Routine YxLoginPopup::StartLoginInput(Result result)
{
    while (!m_IsSubmitted)
        co_await engine::NextFrame();
    result(_id->Text(), _pw->Text());
}
}    // namespace game
