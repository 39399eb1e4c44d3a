// An object's types of ground, such as grass or sand. Races don't use them.
#pragma once

#include "engine/object/SceneObject.h"
#include "engine/reflect/Enum.h"

namespace game
{
class HbGroundProp : public engine::Component
{
    COMPONENT(HbGroundProp, engine::Component)

public:
    DESCRIBED_NESTED_ENUM(Property, STICKY, ROUGH, GRASS, WATER, STONE, SAND, DUSTY, WOOD, FIRE,
                          END)

    static constexpr std::string_view ms_RoadTagStickToGround = "ROAD_PHY_STICK";
    static constexpr std::string_view ms_RoadTagGroundGrass = "ROAD_MAT_GRASS";
    static constexpr std::string_view ms_RoadTagGroundWater = "ROAD_MAT_WATER";
    static constexpr std::string_view ms_RoadTagGroundStone = "ROAD_MAT_STONE";
    static constexpr std::string_view ms_RoadTagGroundSand = "ROAD_MAT_SAND";
    static constexpr std::string_view ms_RoadTagGroundDust = "ROAD_MAT_DUST";
    static constexpr std::string_view ms_RoadTagGroundWood = "ROAD_MAT_WOOD";
    static constexpr std::string_view ms_RoadTagGroundFire = "ROAD_MAT_FIRE";
    // Ignored by AddGroundProp.
    static constexpr std::string_view ms_RoadTagGroundAsphalt = "ROAD_MAT_ASPHALT";

    // Finds the first ms_RoadTag constant that `tag` contains, and adds its property.
    void AddGroundProp(std::string_view tag);
    void ClearAll() { m_ListPropeties.clear(); }

    // Empty if the object doesn't have this component.
    static std::vector<Property> GetProperties(const engine::SceneObject& object);
    static bool HasProperty(const engine::SceneObject& object, Property property);

private:
    std::vector<Property> m_ListPropeties;    // without duplicates
};
}    // namespace game
