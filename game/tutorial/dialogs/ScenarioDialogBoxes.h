// The tutorial's dialog boxes. Run ShowBox on another component, because closing a box stops the
// box's own routines.
#pragma once

#include "engine/widget/control/Button.h"
#include "engine/widget/picture/Sprite.h"
#include "game/data/tables/YxCSVScenarioDialogBox.h"
#include "game/ui/screens/BaseUI.h"
#include "game/ui/widgets/AutoScrollText.h"

namespace game
{
using DialogLine = ScenarioDialogBoxTableData;

// The box used at a track's finish. It shows the whole text immediately, and closes after three
// seconds of game time.
class ScenarioBaseDialogBox : public BaseUI
{
    COMPONENT(ScenarioBaseDialogBox, BaseUI)

public:
    virtual engine::Routine ShowBox(DialogLine line, engine::Callback<> finished);

protected:
    virtual void InitDialogBox();
    virtual void Show(const DialogLine& line, engine::Callback<> finished);

    engine::Handle<AutoScrollText> _autoText;
    bool IsCloase = false;    // the player has requested the next line
};

// Types out its text. A tap shows the whole text at once. Once the text is complete, a tap closes
// the box.
class ScenarioTextDialogBox : public ScenarioBaseDialogBox
{
    COMPONENT(ScenarioTextDialogBox, ScenarioBaseDialogBox)

public:
    engine::Routine ShowBox(DialogLine line, engine::Callback<> finished) override;

protected:
    void OnCreate() override;
    void Frame(float seconds) override { UpdatePosition(); }    // in case the window was resized
    void Show(const DialogLine& line, engine::Callback<> finished) override;

private:
    void ClickAutoText();
    void ShowNextButton() { _btnNext->Object().SetActive(true); }
    void FitFrameToText(const std::string& textKey);
    void UpdatePosition();

    engine::Handle<engine::Sprite> _sptTextBox;
    engine::Handle<engine::Button> _btnNext;
    engine::Handle<engine::SceneObject> _objectGroup;
    engine::Handle<engine::SceneObject> m_BackGround;    // catches taps outside the button

    glm::vec2 m_ScreenPosition{0.5f};    // fractions of the screen, from its top left corner
};

// A ScenarioTextDialogBox with a picture beside the text.
class ScenarioTextureDialogBox : public ScenarioTextDialogBox
{
    COMPONENT(ScenarioTextureDialogBox, ScenarioTextDialogBox)

protected:
    void Show(const DialogLine& line, engine::Callback<> finished) override;

private:
    engine::Handle<engine::SceneObject> _spriteOperator;
    engine::Handle<engine::SceneObject> _itemBoxObject;
    engine::Handle<engine::SceneObject> _BoosterZone;
};
}    // namespace game
