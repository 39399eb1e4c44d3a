// Sets how detailed the shader of a water surface is.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class YxWater : public engine::Component
{
    COMPONENT(YxWater, engine::Component)

public:
    enum class Quality
    {
        Fastest,    // one layer of ripples
        Medium,     // two layers of ripples
        High        // two layers of ripples, and reflections of the sky and the sun
    };

    // The quality is stored in the preferences. Setting it changes all loaded water, but water that
    // loads later keeps its authored quality.
    static Quality GetQuality();
    static void SetQuality(Quality quality);

protected:
    void LateFrame(float seconds) override;

private:
    int LevelOfDetail() const;

    Quality _Quality = Quality::High;
};
DESCRIBE_ENUM(YxWater::Quality, Fastest, Medium, High)
}    // namespace game
