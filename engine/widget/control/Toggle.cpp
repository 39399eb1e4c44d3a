/*
 * Holds an on/off state, shows a mark for each state and switches off the rest of a group when one
 * member turns on. Clicks and code both go through SetOn, which returns early if nothing changes.
 * Enabled toggles register in a shared static list, which serves both the search for a group's
 * active toggle and the exclusion.
 */
#include "engine/widget/control/Toggle.h"

#include "engine/widget/control/Button.h"
#include "engine/widget/layout/ScrollView.h"
#include "engine/widget/touch/TouchArea.h"

namespace engine
{
DESCRIBE(Toggle, m_OnChange, m_IsOn, m_Group, m_MayAllBeOff, m_CheckMark, m_OffMark)

static std::vector<Toggle*> s_RunningToggles;

Toggle* Toggle::ActiveOf(int group)
{
    const auto found = std::ranges::find_if(s_RunningToggles, [&](const Toggle* toggle)
                                            { return toggle->m_Group == group && toggle->m_IsOn; });
    return found == s_RunningToggles.end() ? nullptr : *found;
}

void Toggle::OnCreate()
{
    TouchArea::Ensure(Object());
    ShowMarks();
}

void Toggle::OnEnable()
{
    s_RunningToggles.push_back(this);
}

void Toggle::OnDisable()
{
    std::erase(s_RunningToggles, this);
}

void Toggle::OnStart()
{
    DragForwarder::AddInsideScrollView(Object());
    m_HasStarted = true;
    // If several toggles of a group begin switched on, each one that starts clears the others, so
    // the latest to start stays on.
    SwitchOthersOff();
    Raise(m_OnChange);
}

void Toggle::OnClick()
{
    const Button* const button = Get<Button>();
    // In a group without m_MayAllBeOff, a click on the active toggle asks for "on" again, which
    // SetOn ignores.
    if (!button || button->IsUsable())
        SetOn(!m_IsOn || (m_Group != 0 && !m_MayAllBeOff));
}

void Toggle::SetOn(bool isOn)
{
    if (std::exchange(m_IsOn, isOn) == isOn)
        return;
    ShowMarks();
    SwitchOthersOff();
    if (m_HasStarted)
        Raise(m_OnChange);
}

void Toggle::SwitchOthersOff()
{
    if (!m_IsOn || m_Group == 0)
        return;
    // Iterates over a copy made of handles, because SetOn runs m_OnChange actions, which may
    // disable or destroy toggles and so change the list.
    for (const Handle<Toggle>& other :
         std::vector<Handle<Toggle>>(s_RunningToggles.begin(), s_RunningToggles.end()))
        if (other && other != this && other->m_Group == m_Group)
            other->SetOn(false);
}

void Toggle::ShowMarks()
{
    if (m_CheckMark)
        m_CheckMark->SetActive(m_IsOn);
    if (m_OffMark)
        m_OffMark->SetActive(!m_IsOn);
}
}    // namespace engine
