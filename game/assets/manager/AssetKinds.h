// The kinds of assets that the asset manager tells apart. The first fourteen come in packages.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
DESCRIBED_ENUM(KIND, CSV, TABLE, LOBBY, LOADER, WAIT_ROOM, CHARACTER_D, CHARACTER_P, VEHICLE, TRACK,
               UIPREFAB, ICON, SOUND, CAREERMODE, MATERIAL, TUTORIAL, INGAME_PREFABS,
               INGAME_EFFECTS, INGAME_MATERIALS, INGAME_ANIMATIONS, END)

DESCRIBED_ENUM(KIND_PATCH, CSV, TABLE, LOBBY, LOADER, WAIT_ROOM, CHARACTER_D, CHARACTER_P, VEHICLE,
               TRACK, UIPREFAB, ICON, SOUND, CAREERMODE, MATERIAL, END)

// The one of the same name; none for a kind that is always built in.
inline std::optional<KIND_PATCH> KINDToPATCH(KIND kind)
{
    return engine::ParseEnum<KIND_PATCH>(engine::EnumName(kind));
}

inline bool IsBundleKind(KIND kind)
{
    return KINDToPATCH(kind).has_value();
}

// In a kind's package, all paths begin with this.
inline constexpr char PatchPackageRoot[] = "Assets/YxAssets/Resources/";
// A track has a package of its own, named by this and the track.
inline constexpr char TrackPackagePrefix[] = "TRACK_";
}    // namespace game
