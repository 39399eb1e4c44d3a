/*
 * Loads the showroom's driver, moves it between its standing place and the cockpit, and picks
 * clips to match. LoadEquippedModel goes through LoadModel, which puts a new driver under Seat(),
 * sets up its clips and touch box, and hides it. m_IsSitting decides the parent, the shadow and
 * the suffix of clip names; m_LoadedIndex keeps the same driver from being loaded twice in a row.
 */
#include "game/showroom/YxCharacterDisplayModel.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Renderer.h"
#include "game/factory/DisplayModelLoader.h"
#include "game/player/YxInventory.h"
#include "game/render/effects/AnimationEventHandler.h"

namespace game
{
DESCRIBE(YxCharacterDisplayModel, idleAnimationList)

void YxCharacterDisplayModel::Initialize()
{
    LoadEquippedModel();
    PauseAnimation(showAnimation);
}

// --- the model ---

bool YxCharacterDisplayModel::LoadEquippedModel()
{
    const auto item = YxInventory::Get().GetEquippedCharacterItem();
    return item && item->ItemData() && LoadModel(item->ItemDataIndex());
}

bool YxCharacterDisplayModel::LoadModel(int index)
{
    if (index == m_LoadedIndex)
        return false;
    engine::SceneObject* const driver = DisplayModelLoader::LoadDisplayCharacter(index, Seat());
    if (!driver)
        return false;
    if (!SetModel(*driver))
    {
        // Also sets m_LoadedIndex back to -1, so a later request for any driver, even the previous
        // one, loads again.
        DestroyLoadedModel();
        return false;
    }

    m_LoadedIndex = index;
    CacheParticleEffect();
    m_Animation->SetOnlyWhileSeen(false);
    PauseAnimation(showAnimation);
    CalculateModelBounds();
    HideModel();
    return true;
}

// Measures the driver upright and unrotated. The touch box is half as wide as the driver, to leave
// out ears and arms.
void YxCharacterDisplayModel::CalculateModelBounds()
{
    engine::SceneObject& driver = *DisplayModel();
    const auto* const skin = driver.GetInSubtree<engine::SkinnedRenderer>();
    if (!skin)
        return;
    const glm::quat rotation = driver.LocalRotation();
    driver.SetRotation(engine::NoRotation);
    const glm::vec3 size = Object().ScaleToLocal(skin->Bounds().Size());
    driver.SetLocalRotation(rotation);
    // The depth is halved too: a driver of 1 x 1.8 x 0.6 gets a box of 0.5 x 1.8 x 0.3, centred at
    // height 0.9 so that it begins at the driver's feet.
    SetTouchBox({0, size.y / 2, 0}, {size.x / 2, size.y, size.z / 2});
}

void YxCharacterDisplayModel::ResetModel()
{
    Super::ResetModel();
    // Comes before the load, so that Seat() gives a new driver this object as its parent and not
    // the cockpit.
    StandCharacter();
    LoadEquippedModel();
}

void YxCharacterDisplayModel::DestroyLoadedModel()
{
    Super::DestroyLoadedModel();
    m_LoadedIndex = -1;
}

void YxCharacterDisplayModel::DestoryAllParticle()
{
    if (auto* const events =
            IsModelLoaded() ? DisplayModel()->Get<AnimationEventHandler>() : nullptr)
        events->DestoryAllParticle();
}

// --- sitting and standing ---

void YxCharacterDisplayModel::ChangeStatus(engine::SceneObject* cockpit)
{
    StopAllRoutines();
    // Stored before the toggle, because SetSitting refuses to seat the driver without a cockpit.
    m_VehicleCockpit = cockpit;
    SetSitting(!m_IsSitting);
}

void YxCharacterDisplayModel::SetSitting(bool sits)
{
    // Set even if no model is loaded, so that the next LoadModel uses the right seat. It must also
    // precede SetParent, since Seat() depends on it.
    m_IsSitting = sits && m_VehicleCockpit;
    if (!IsModelLoaded())
        return;
    DisplayModel()->SetParent(Seat(), engine::Keep::LocalPlacement);
    if (m_Shadow)
        m_Shadow->SetActive(!m_IsSitting);
}

// --- clips ---

std::string YxCharacterDisplayModel::GetAnimationName(DisplayAnimationType type) const
{
    // Seated clips are named like the standing ones with a "W" added.
    return Super::GetAnimationName(type) + (m_IsSitting ? "W" : "");
}

void YxCharacterDisplayModel::PlayDefaultAnimation(bool doBlend)
{
    if (m_IsSitting)
        PlayAnimation(DisplayAnimationType::Character_Stand, doBlend);
    else
        Super::PlayDefaultAnimation(doBlend);
}

void YxCharacterDisplayModel::PlayIdleAnimation()
{
    if (idleAnimationList.empty())
        return;
    m_CurrentIdleAnimIndex = (m_CurrentIdleAnimIndex + 1) % idleAnimationList.size();
    PlayAnimation(idleAnimationList[m_CurrentIdleAnimIndex], true);
}
}    // namespace game
