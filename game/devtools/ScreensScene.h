// `./play --scene Screens`: a button for each menu and popup, which opens it with sample data. F1
// closes everything and shows the buttons again.
#pragma once

#include "game/devtools/InterfaceTestScene.h"
#include "game/ui/screens/BaseUI.h"

namespace game
{
class ScreensScene : public InterfaceTestScene
{
    COMPONENT(ScreensScene, InterfaceTestScene)

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    void AddButton(const std::string& screenName, engine::SceneObject& grid);

    engine::Handle<engine::SceneObject> m_Buttons;
};
}    // namespace game
