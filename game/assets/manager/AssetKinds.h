// The kinds of assets that the asset manager distinguishes. In patch mode, the first fourteen come
// in packages.
#pragma once

#include "engine/reflect/Enum.h"

namespace game
{
DESCRIBED_ENUM(KIND, CSV, TABLE, LOBBY, LOADER, WAIT_ROOM, CHARACTER_D, CHARACTER_P, VEHICLE, TRACK,
               UIPREFAB, ICON, SOUND, CAREERMODE, MATERIAL, TUTORIAL, INGAME_PREFABS,
               INGAME_EFFECTS, INGAME_MATERIALS, INGAME_ANIMATIONS, END)

DESCRIBED_ENUM(KIND_PATCH, CSV, TABLE, LOBBY, LOADER, WAIT_ROOM, CHARACTER_D, CHARACTER_P, VEHICLE,
               TRACK, UIPREFAB, ICON, SOUND, CAREERMODE, MATERIAL, END)

// The KIND_PATCH value with the same name; null for kinds that are always built in.
inline std::optional<KIND_PATCH> KINDToPATCH(KIND kind)
{
    return engine::ParseEnum<KIND_PATCH>(engine::EnumName(kind));
}

inline bool IsBundleKind(KIND kind)
{
    return KINDToPATCH(kind).has_value();
}

// In patch mode, each package keeps its files in this folder.
inline constexpr char PatchPackageRoot[] = "Assets/YxAssets/Resources/";
// Each track has its own package, named with this prefix and the track's name.
inline constexpr char TrackPackagePrefix[] = "TRACK_";
}    // namespace game
