/*
 * Creates drivers and limits the detail of their parts in races. A list of part ids is reduced to
 * a single skeleton id, whose model is instantiated for the race or for menus, depending on
 * whether a race is running. In races, the driver also gets an animation component and a distance
 * at which the face loses detail. AddLodGroup picks a screen fraction for a part, and SetLOD turns
 * it into that distance.
 */
#include "game/factory/YxFactory.h"

#include "engine/particles/ParticleSystem.h"
#include "game/context/RaceLayers.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/data/HbItemDB.h"
#include "game/presentation/kart/DetailLevels.h"
#include "game/presentation/kart/animation/YxCharacterAnimation.h"

using namespace engine;

namespace game
{
namespace
{
using Part = DqCharacterPartsType;

// Fractions of the screen height below which SetLOD reduces the parts' detail or hides them.
constexpr float m_LODRatio_CHARACTER_HAT = 0.01f;
constexpr float m_LODRatio_CHARACTER_TOP = 0.02f;
constexpr float m_LODRatio_CHARACTER_PANTS = 0.1f;
constexpr float m_LODRatio_CHARACTER_GLOVES = 0.1f;
constexpr float m_LODRatio_CHARACTER_SHOES = 0.2f;
constexpr float m_LODRatio_CHARACTER_HAIR = 0.01f;
constexpr float m_LODRatio_CHARACTER_FACE = 0.03f;

// The driver's face determines the skeleton, unless the clothes on the upper body override it.
int SkeletonIdOf(std::span<const int> partIds)
{
    // Slots beyond the end of a short list count as 0, so callers may pass fewer ids than there
    // are slots.
    const auto idOf = [&](Part part)
    { return size_t(part) < partIds.size() ? partIds[size_t(part)] : 0; };
    const HbItemDB& items = HbItemDB::Instance();
    const int top = idOf(Part::TOP);
    const bool overridesBone = top > 0 && items.Contains(top, KEY_ITEMDB::i_OverrideBone);
    return overridesBone ? items.GetItemDB(top, KEY_ITEMDB::i_OverrideBone).Int()
                         : idOf(Part::FACE);
}
}    // namespace

SceneObject* YxFactory::CreateCharacter(int topId, SceneObject* parent)
{
    std::array<int, size_t(Part::END)> partIds{};
    // Filling both slots makes the id work either way: its override selects the skeleton if it has
    // one, otherwise the id itself does.
    partIds[size_t(Part::TOP)] = partIds[size_t(Part::FACE)] = topId;
    SceneObject* const driver = CreateCharacter(partIds, parent);
    if (driver)
        driver->SetLayer(m_LayerCharacter);
    return driver;
}

SceneObject* YxFactory::CreateCharacter(std::span<const int> partIds, SceneObject* parent)
{
    // The running race decides which model is loaded, not the caller. CreateCharacterTest lets the
    // caller choose instead.
    const bool isDisplayMode = !YxGameGlobals::m_ScriptGM;
    SceneObject* const driver =
        Instantiate(LoadCharacterBone(SkeletonIdOf(partIds), !isDisplayMode), parent);
    if (!driver)
        return nullptr;
    AddLodGroup(*driver, Part::FACE, isDisplayMode);
    if (!isDisplayMode)
        driver->Add<YxCharacterAnimation>();
    return driver;
}

SceneObject* YxFactory::CreateCharacterTest(std::span<const int> partIds, bool isDisplay)
{
    return Instantiate(LoadCharacterBone(SkeletonIdOf(partIds), !isDisplay));
}

DqCharacterPartsType YxFactory::ConvertPartIDToType(int id)
{
    using enum DqCharacterPartsType;
    // The ids have gaps and differ from the enum's values, so they can't be cast: 70 gives SKIN,
    // for example, while 5 isn't listed and gives END.
    constexpr std::pair<int, Part> Types[] = {
        {0, HAT},        {1, TOP},         {2, PANTS}, {3, GLOVES}, {4, SHOES},  {70, SKIN},
        {71, EYE_COLOR}, {72, HAIR_COLOR}, {81, EYES}, {82, HAIR},  {83, MOUTH}, {99, FACE}};
    for (const auto& [known, type] : Types)
        if (known == id)
            return type;
    return END;
}

// --- in the distance ---

void YxFactory::AddLodGroup(const SceneObject& target, DqCharacterPartsType part,
                            bool isDisplayMode)
{
    if (isDisplayMode)
        return;
    switch (part)
    {
    case Part::HAT:
        return SetLOD(target, m_LODRatio_CHARACTER_HAT);
    case Part::TOP:
        return SetLOD(target, m_LODRatio_CHARACTER_TOP);
    case Part::PANTS:
        return SetLOD(target, m_LODRatio_CHARACTER_PANTS);
    case Part::GLOVES:
        return SetLOD(target, m_LODRatio_CHARACTER_GLOVES);
    case Part::SHOES:
        return SetLOD(target, m_LODRatio_CHARACTER_SHOES);
    case Part::HAIR:
        return SetLOD(target, m_LODRatio_CHARACTER_HAIR);
    case Part::FACE:
        // The target can be a whole driver whose renderer sits further down, so the first one in
        // the subtree is used. The other parts need a renderer on the target itself, or SetLOD
        // does nothing.
        if (const Renderer* const face = target.GetInSubtree<Renderer>())
            SetLOD(*face, m_LODRatio_CHARACTER_FACE);
        break;
    // Colours, skin, eyes and mouth have no limit of their own.
    default:
        break;
    }
}

void YxFactory::SetLOD(const Renderer& renderer, float heightRatio)
{
    if (!renderer.Get<ParticleSystem>())
        SetLOD(renderer.Object(), heightRatio);
}

void YxFactory::SetLOD(const SceneObject& object, float heightRatio)
{
    // The height that is visible at a distance of 1 m with a 60-degree field of view, in metres.
    constexpr float VisibleHeight = 1.155f;
    const Renderer* const renderer = object.Get<Renderer>();
    // Without a size, no switching distance can be derived.
    if (!renderer || renderer->Bounds().IsEmpty())
        return;
    const glm::vec3 size = renderer->Bounds().Size();
    // The longest side stands in for the height. A face 0.3 m in size with a ratio of 0.03 gives
    // 0.3 / (0.03 * 1.155), so it keeps its finest level up to about 8.7 m. The ratio must not be
    // 0.
    ShowFinestLevelUpTo(object, std::max({size.x, size.y, size.z}) / (heightRatio * VisibleHeight));
}
}    // namespace game
