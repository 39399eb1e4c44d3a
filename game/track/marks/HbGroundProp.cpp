/*
 * Collects an object's types of ground from road tags, and lets other code query them by object.
 */
#include "game/track/marks/HbGroundProp.h"

namespace game
{
DESCRIBE(HbGroundProp, m_ListPropeties)

void HbGroundProp::AddGroundProp(std::string_view tag)
{
    constexpr std::pair<std::string_view, Property> Tags[] = {
        {ms_RoadTagStickToGround, Property::STICKY}, {ms_RoadTagGroundGrass, Property::GRASS},
        {ms_RoadTagGroundWater, Property::WATER},    {ms_RoadTagGroundStone, Property::STONE},
        {ms_RoadTagGroundSand, Property::SAND},      {ms_RoadTagGroundDust, Property::DUSTY},
        {ms_RoadTagGroundWood, Property::WOOD},      {ms_RoadTagGroundFire, Property::FIRE}};
    // The order of the table decides if a tag contains several constants: one with both
    // ROAD_MAT_SAND and ROAD_MAT_GRASS adds only GRASS, which comes first.
    const auto* const found = std::ranges::find_if(
        Tags, [&](const auto& each) { return tag.find(each.first) != std::string_view::npos; });
    if (found != std::end(Tags) && std::ranges::count(m_ListPropeties, found->second) == 0)
        m_ListPropeties.push_back(found->second);
}

std::vector<HbGroundProp::Property> HbGroundProp::GetProperties(const engine::SceneObject& object)
{
    const auto* const ground = object.Get<HbGroundProp>();
    // Returns a copy, so callers can't change the component's list.
    return ground ? ground->m_ListPropeties : std::vector<Property>();
}

bool HbGroundProp::HasProperty(const engine::SceneObject& object, Property property)
{
    // An object without the component yields an empty list, and so false.
    return std::ranges::count(GetProperties(object), property) > 0;
}
}    // namespace game
