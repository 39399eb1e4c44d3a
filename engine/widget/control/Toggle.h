// On or off, by a click or by code: both run the change list, and so does its start. Put a Button
// beside it for the press's motion and sound.
#pragma once

#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchListener.h"

namespace engine
{
class Toggle : public Component, public TouchListener, public RaisesActions<Toggle>
{
    COMPONENT(Toggle, Component)

public:
    ActionList m_OnChange;

    bool IsOn() const { return m_IsOn; }
    void SetOn(bool isOn);    // before its start this only sets the start value

    // Of the running toggles of a group, one is on. 0 is no group.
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
    bool m_MayAllBeOff = false;         // a click on the group's chosen one switches it off
    Handle<SceneObject> m_CheckMark;    // active while on
    Handle<SceneObject> m_OffMark;      // and while off
    bool m_HasStarted = false;
};
}    // namespace engine
