/*
 * Starts one fading routine for each painted renderer below a kart's body, so all of them fade at
 * the same time. A routine works out its end colours once, from the colours the material has at
 * that moment, and then moves towards them by elapsed time.
 */
#include "game/presentation/kart/paint/TeamColour.h"

#include "engine/object/World.h"
#include "engine/render/Renderer.h"

namespace game
{
DESCRIBE(TeamColour, ConstOriginalColorRatio)

static bool HasPaint(const engine::Renderer& renderer)
{
    for (size_t slot = 0; slot < renderer.MaterialCount(); ++slot)
        if (renderer.SharedMaterial(slot)->Name().find("_BB") != std::string::npos)
            return true;
    return false;
}

void TeamColour::Apply(engine::Component& runner, const engine::SceneObject& bodyRoot,
                       DqTeamColor team) const
{
    constexpr engine::Colour Red{1, 0, 0, 1}, Blue{0, 0, 1, 1};
    // OwnMaterial is called only if HasPaint is true, and a null material is skipped.
    for (engine::Renderer* renderer : bodyRoot.GetAllInSubtree<engine::Renderer>())
        if (const auto material = HasPaint(*renderer) ? renderer->OwnMaterial(0) : nullptr)
            runner.Run(RoutineApplyTeamColor(material, team == DqTeamColor::RED ? Red : Blue));
}

engine::Routine TeamColour::RoutineApplyTeamColor(std::shared_ptr<engine::Material> material,
                                                  engine::Colour team) const
{
    constexpr float ConstFadeTime = 1;    // seconds
    constexpr float ConstMaxEmssiveColorValue = 0.5f;
    struct Tint
    {
        const char* property;
        engine::Colour from, to;
    };
    // Lerp starts at the team's colour, so `originalFraction` is the share of the own colour that
    // stays. White paint in a red team becomes (1, 0.12, 0.12). The cap limits red, green and blue
    // but not alpha: black emission mixes to a red of 0.88 and is cut to 0.5.
    const auto makeTint = [&](const char* property, float originalFraction, float max)
    {
        const engine::Colour own = material->GetColour(property);
        const engine::Colour mixed = engine::Lerp(team, own, originalFraction);
        return Tint{
            property,
            own,
            {std::min(mixed.r, max), std::min(mixed.g, max), std::min(mixed.b, max), mixed.a}};
    };
    const Tint tints[] = {makeTint("_Color", ConstOriginalColorRatio, 1),
                          makeTint("_Color2", ConstOriginalColorRatio, 1),
                          makeTint("_Emission", ConstOriginalColorRatio, ConstMaxEmssiveColorValue),
                          makeTint("_SpecColor", 0.3f, 1)};
    // Each pass blends from the stored start colour, not from the current one, so the steps don't
    // add up. The exit test comes after the write, so that the pass that reaches the full time
    // still sets its colours.
    for (float elapsed = 0;; elapsed += engine::World::Get().Time().FrameTime())
    {
        for (const Tint& tint : tints)
            material->SetColour(tint.property,
                                engine::Lerp(tint.from, tint.to, elapsed / ConstFadeTime));
        if (elapsed >= ConstFadeTime)
            co_return;
        co_await engine::NextFrame();
    }
}
}    // namespace game
