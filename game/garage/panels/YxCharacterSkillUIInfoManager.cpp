/*
 * Spreads a driver's skills over a fixed set of rows and shows the name and type above them. The
 * driver is looked up before anything changes. Later, SetActiveInfo decides by each row's SkillID
 * whether it may reappear, so SetSkillInfo has to keep the IDs of all rows current, not just of
 * those in use.
 */
#include "game/garage/panels/YxCharacterSkillUIInfoManager.h"

#include "game/garage/filters/YxCommonUIDefine.h"
#include "game/player/YxDataManager.h"
#include "game/ui/tweens/YxTweenAnimation.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
DESCRIBE(YxCharacterSkillUIInfoManager, characterName, characterType, skillUIInfoArr, m_Active)

void YxCharacterSkillUIInfoManager::ShowTitle()
{
    // Name and type icon may be missing from the template. The skill rows are used without such a
    // check, so each entry of skillUIInfoArr must be set.
    if (characterName)
        characterName->Object().SetActive(m_Active);
    if (characterType)
        characterType->Object().SetActive(m_Active);
}

void YxCharacterSkillUIInfoManager::SetActiveInfo(bool state)
{
    m_Active = state;
    ShowTitle();
    // Unused rows are left alone and stay hidden: with four rows and two skills, only rows 0 and 1
    // follow `state`.
    for (const auto& row : skillUIInfoArr)
        if (row->SkillID() >= 1)
            row->Object().SetActive(state);
}

void YxCharacterSkillUIInfoManager::SetSkillInfo(int32_t characterIndex, bool isUseAnimation)
{
    const auto driver = YxDataManager::Get().GetItemData<YxCharacterItemData>(
        eSHARE_INDEX::CHARACTER, characterIndex);
    if (!driver)
        return engine::Warn(
            engine::Format("{0}::SetSkillInfo() \nYxCharacterItemData Data is null. \n + ID : {1}",
                           Object().Name(), characterIndex));

    const std::vector<int32_t>& skills = driver->SkillList();
    // Runs over the rows, not the skills: with three rows, a fourth skill isn't shown, and with
    // one skill, rows 1 and 2 are emptied.
    for (size_t i = 0; i < skillUIInfoArr.size(); ++i)
    {
        YxCharacterSkillUIInfo& row = *skillUIInfoArr[i];
        const bool hasSkill = i < skills.size();
        // Also clears unused rows. Otherwise SetActiveInfo would show the previous driver's skills.
        row.SetSkillInfo(hasSkill ? skills[i] : 0);
        row.Object().SetActive(hasSkill);
        // The entry animation is optional. It restarts after the row has its new contents and is
        // active, and just for rows with a skill.
        if (const auto* const entry = row.Get<YxTweenAnimation>();
            entry && hasSkill && isUseAnimation)
            entry->tween.Restart();
    }
    SetCharacterName(driver->Name());
    SetType(driver->Type());
}

void YxCharacterSkillUIInfoManager::SetCharacterName(const std::string& text)
{
    if (characterName)
        ShowTableText(*characterName, text);
}

void YxCharacterSkillUIInfoManager::SetType(int32_t type)
{
    if (characterType)
        characterType->SetSpriteName(
            TypeIcon(YxCommonUIDefine::UIScrollViewListType::Character, type));
}

void YxCharacterSkillUIInfoManager::SetLabelColor(const engine::Colour& colour)
{
    for (const auto& row : skillUIInfoArr)
        row->SetLabelColor(colour);
    if (characterName)
        characterName->SetColour(colour);
}
}    // namespace game
