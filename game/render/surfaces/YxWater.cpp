/*
 * Keeps the detail level of a water's own material in line with the component's quality. The level
 * is worked out and set again in each LateFrame, so SetQuality only has to change the components
 * and needn't touch their materials.
 */
#include "game/render/surfaces/YxWater.h"

#include "engine/object/World.h"
#include "engine/render/ImageEffect.h"
#include "game/core/YxPrefs.h"
#include "game/render/surfaces/OwnMaterial.h"

namespace game
{
DESCRIBE(YxWater, _Quality)

YxWater::Quality YxWater::GetQuality()
{
    return Quality(YxPrefs::GetInt("Water"));
}

void YxWater::SetQuality(Quality quality)
{
    YxPrefs::SetInt("Water", int(quality));
    for (YxWater* water : engine::World::Get().FindComponents<YxWater>())
        water->_Quality = quality;
}

int YxWater::LevelOfDetail() const
{
    // Without support for image effects, High gets the same level as Medium.
    if (_Quality == Quality::High)
        return engine::ImageEffect::IsSupported() ? 300 : 200;
    return _Quality == Quality::Medium ? 200 : 100;
}

void YxWater::LateFrame(float seconds)
{
    if (const auto material = OwnMaterialOf(Object()))
        material->SetDetail(LevelOfDetail());
}
}    // namespace game
