// An on/off switch. m_OnChange runs on start and on every change, whether by a click or by code.
// Add a Button for a press animation and sound.
#pragma once

#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class Toggle : public Component, public TouchListener, public ActionRaiser<Toggle>
{
    COMPONENT(Toggle, Component)

public:
    ActionList m_OnChange;

    bool IsOn() const { return m_IsOn; }
    void SetOn(bool isOn);    // doesn't run m_OnChange before OnStart

    // Switching a toggle on switches off the other enabled toggles of its group. 0: no group.
    int Group() const { return m_Group; }
    void SetGroup(int group) { m_Group = group; }
    static Toggle* ActiveOf(int group);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    void OnClick() override;

private:
    void ShowMarks();
    void SwitchOthersOff();

    bool m_IsOn = false;
    int m_Group = 0;
    bool m_MayAllBeOff = false;    // lets a click switch off the group's active toggle
    Handle<SceneObject> m_CheckMark;
    Handle<SceneObject> m_OffMark;
    bool m_HasStarted = false;
};
}    // namespace engine
