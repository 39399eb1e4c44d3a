// A short message on top of everything. It disappears automatically, or when a new one replaces it.
//
//     YxToast::Show(text);
#pragma once

#include "engine/widget/picture/Sprite.h"
#include "game/ui/screens/BaseUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"

namespace game
{
class Toast : public BaseUI
{
    COMPONENT(Toast, BaseUI)

public:
    void SetMessage(const std::string& msg);    // plain text, not a key

private:
    engine::Routine ShowMessage(std::string msg);
    engine::Routine FadeBackground(float alpha);

    engine::Handle<engine::Sprite> _background;
    engine::Handle<UILocalizedLabel> _message;
};

class YxToast
{
public:
    static void Show(const std::string& message);

private:
    inline static engine::Handle<Toast> _toastRes;
};
}    // namespace game
