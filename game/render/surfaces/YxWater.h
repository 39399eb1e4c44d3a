// Chooses how much the shader of a water surface does.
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
        Fastest,    // ripples
        Medium,     // that cross
        High        // and mirror sky and sun
    };

    // The player's choice, among the preferences. Setting it changes all water in the scenes.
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
