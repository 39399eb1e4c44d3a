// Puts karts and drivers together from the ids of their parts. A kart is one skeleton of named
// nodes that body, spoiler and wheels are hung onto, so all parts can be mixed.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"

#include <span>

namespace game
{
class YxFactory
{
public:
    static constexpr int m_ConstDefaultBodyPartsIndex = 20000000;

    // Ids of body, spoiler, wheels, nothing and paint. One below 1 means no such part, but there is
    // always a body. None only without the skeleton; any other missing part is left out. The paint
    // is put on by SetVehiclePaints.
    static engine::SceneObject* CreateVehicle(std::span<const int> partIds,
                                              DqPlayerType playerType);

    // The driver of a race, or of a menu while no race runs. None if there is no such character.
    static engine::SceneObject* CreateCharacter(int topId, engine::SceneObject* parent = nullptr);

    // Paints all that is bodywork. A paint that is unknown changes nothing.
    static void SetVehiclePaints(const engine::SceneObject& vehicle, int paintId);
    static engine::Colour GetColor(int paintId);    // white for an unknown paint

    static std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, bool isPlayModel);
    static std::shared_ptr<engine::Template> LoadCharacterBone(int boneId, bool isPlayModel);
};
}    // namespace game
