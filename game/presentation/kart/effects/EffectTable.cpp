/*
 * Groups a car's effect objects under keys built from the known words in their names, and switches
 * each group as one. Collect fills the map and must run first, because the other methods look up
 * existing entries and never add one. Switch records in each entry whether it is on; Resume reads
 * that flag to restart effects, and SwitchOff clears it. PlayOneShot leaves the flag alone, so
 * one-shots can be played again and again and aren't restarted by Resume.
 */
#include "game/presentation/kart/effects/EffectTable.h"

#include "engine/base/Text.h"
#include "game/core/logs/YxLog.h"
#include "game/presentation/kart/effects/YxNewEffect.h"

namespace game
{
DESCRIBE(EffectTable, m_CurrentQuality)

const std::unordered_set<std::string_view> EffectTable::m_OriListOfEffects{
    // clang-format off
    "ACTING_Ch_Active_Reflection", "STARTUP_ACCELON_ONESHOT_FLAME", "STARTUP_ACCELON_FLAME",
    "ACCELON_SMOKESHOT_EXHAUST", "OVERSMOKESPD_EXHAUST", "LESSSMOKESPD_EXHAUST",
    "COLLISIONENTER_FENCE", "COLLISIONENTER_CAR", "BOOSTON_LEVEL1_FLAME", "BOOSTON_LEVEL2_FLAME",
    "BOOSTON_LEVEL3_FLAME", "BOOSTON_LEVEL1_Light", "BOOSTON_LEVEL2_Light", "BOOSTON_LEVEL3_Light",
    "BOOSTON_LEVEL1_EXCELLENT", "BOOSTON_LEVEL1_EXCELLENT_SUB", "BOOSTON_LEVEL2_EXCELLENT",
    "BOOSTON_LEVEL2_EXCELLENT_SUB", "BOOSTON_LEVEL3_EXCELLENT", "BOOSTON_LEVEL3_EXCELLENT_SUB",
    "BOOSTON_LEVEL3_EXCELLENT_SUB1", "BOOSTON_LEVEL1_AFTERIMAGE", "BOOSTON_LEVEL2_AFTERIMAGE",
    "BOOSTON_LEVEL3_AFTERIMAGE", "BOOSTON_TIREFLAME3", "BOOSTON_ONESHOT", "DRIFTON_TIREFLAME_L",
    "DRIFTON_TIREFLAME_R", "DRIFTON_TIREFLAMEINSIDE_L", "DRIFTON_TIREFLAMEINSIDE_R",
    "DRIFTON_TIREFLAMESUB_L", "DRIFTON_TIREFLAMESUB_R", "DRIFTON_TIRE_L", "DRIFTON_TIRE_R",
    "DRIFT0_FLAME", "DRIFT0_CHARGING", "DRIFT1_FLAME", "DRIFT1_CHARGING", "DRIFT2_FLAME",
    "DRIFT2_CHARGING", "DRIFT3_FLAME", "DRIFT3_CHARGING", "MISSILELAUNCH_ONESHOT",
    "SLIPSTREAMIN_LEFT", "SLIPSTREAMIN_RIGHT", "SLIPSTREAMIN_MIDDLE",
    "SLIPSTREAMACTIVE_STREAMSHOT_LEFT", "SLIPSTREAMACTIVE_STREAMSHOT_MIDDLE",
    "SLIPSTREAMACTIVE_STREAMSHOT_RIGHT", "SLIPSTREAMACTIVE_STREAMSHOT_ROUND", "WATERSTREAM",
    "GROUNDEFFECT_LEAF", "GROUNDEFFECT_WATER", "GROUNDEFFECT_SAND", "EFFECTSKULLBOMB",
    "EFFECTSPIKEMISSILE"
    // clang-format on
};

namespace
{
// An effect object's key consists of the words of its name that are listed here.
constexpr std::string_view CONDITIONS[] = {
    // clang-format off
    "ACTING", "STARTUP", "OVERSMOKESPD", "LESSSMOKESPD", "COLLISIONENTER", "FENCE", "CAR",
    "ACCELON", "ACCELOFF", "STONE", "WOOD", "SAND", "SOIL", "LEAF", "WATER", "INHALATION",
    "LANDING", "BOOSTON", "DRIFTON", "DRIFT0", "DRIFT1", "DRIFT2", "DRIFT3", "MISSILELAUNCH",
    "GOAL", "FLYDANCE", "SLIPSTREAMIN", "WATERSTREAM", "SLIPSTREAMACTIVE", "SIDEDASHLEFT",
    "SIDEDASHRIGHT", "FLY", "WINDEFFECT", "BOOSTWIND", "AFTERIMAGE", "EXCELLENT", "LEVEL1",
    "LEVEL2", "LEVEL3", "SMOKESHOT", "STREAMSHOT", "ONESHOT", "TRIGGERKESTO", "GROUNDEFFECT",
    "EFFECTSKULLBOMB", "EFFECTSPIKEMISSILE"
    // clang-format on
};

// Splits the name at underscores and keeps the known words in their order. "BOOSTON_LEVEL1_Light"
// gives "BOOSTON", then "LEVEL1", and drops "Light", so the key is "BOOSTON_LEVEL1". A name
// without a known word gives an empty key.
std::string KeyOf(std::string_view name)
{
    std::string key;
    while (!name.empty())
    {
        const std::string_view word = name.substr(0, name.find('_'));
        // Also removes the underscore after the word. The last word has none, so the length is
        // limited to what is left: for "LANDING", min(8, 7) removes 7 characters and ends the
        // loop.
        name.remove_prefix(std::min(word.size() + 1, name.size()));
        if (std::ranges::any_of(CONDITIONS, [word](std::string_view known)
                                { return engine::EqualsIgnoringCase(word, known); }))
            key.append(key.empty() ? "" : "_").append(word);
    }
    return key;
}

void SwitchEffect(const engine::Handle<YxNewEffect>& effect, bool isOn)
{
    if (!effect)
        return;
    if (!isOn)
        effect->StopEffect0();
    // The object must be active before PlayEffect0, which skips clip sequences on an object that
    // isn't active in the tree.
    effect->Object().SetActive(isOn);
    if (isOn)
        effect->PlayEffect0();
}
}    // namespace

void EffectTable::Collect(const engine::SceneObject& car)
{
    for (YxNewEffect* effect : car.GetAllInSubtree<YxNewEffect>())
    {
        // Matches the initial isOn = false of the entry that the next line may create.
        effect->Object().SetActive(false);
        m_Effects[KeyOf(effect->Object().Name())].objects.push_back(effect);
    }
}

void EffectTable::Switch(std::string_view key, bool isOn)
{
    YxLog::Nor("_ProceedEffect : ", key, " = ", isOn ? "True" : "False");
    const auto found = m_Effects.find(key);
    // The exchange stores the new state and returns the old one, so a repeated call with the same
    // state ends here and doesn't restart the effects.
    if (found == m_Effects.end() || std::exchange(found->second.isOn, isOn) == isOn)
        return;
    for (const auto& effect : found->second.objects)
        SwitchEffect(effect, isOn);
}

void EffectTable::PlayOneShot(std::string_view key, bool isOn)
{
    YxLog::Nor("_ProceedEffect : ", key, " = ", isOn ? "True" : "False");
    // The order matters, because the first key found ends the search.
    // PlayOneShot("SLIPSTREAMACTIVE") finds no _ONESHOT or _SMOKESHOT among the standard names and
    // plays the key SLIPSTREAMACTIVE_STREAMSHOT, which the LEFT, MIDDLE, RIGHT and ROUND objects
    // share.
    for (const std::string_view kind : {"_ONESHOT", "_SMOKESHOT", "_STREAMSHOT"})
    {
        const auto found = m_Effects.find(std::string(key).append(kind));
        if (found == m_Effects.end())
            continue;
        const bool isOneShot = kind == "_ONESHOT";
        for (const auto& effect : found->second.objects)
        {
            if (!effect || (isOneShot && !CheckQuality(effect->Object().Name())))
                continue;
            // The object may still be active from the previous call. Deactivating it first makes
            // SwitchEffect activate it anew.
            if (isOneShot && isOn)
                effect->Object().SetActive(false);
            SwitchEffect(effect, isOn);
        }
        return;
    }
}

// Looks up the full object name, not the key. Objects that aren't listed may play at each quality.
// With a minimum of 3, an object plays at quality 4 but not at 2.
bool EffectTable::CheckQuality(const std::string& objectName) const
{
    const auto minQuality = m_DicOptionalEffect.find(objectName);
    return minQuality == m_DicOptionalEffect.end() || m_CurrentQuality >= minQuality->second;
}

// Also moves effects that are off, so a position can be set before the effect is switched on.
void EffectTable::MoveTo(std::string_view key, const glm::vec3& point) const
{
    if (const auto found = m_Effects.find(key); found != m_Effects.end())
        for (const auto& effect : found->second.objects)
            if (effect)
                effect->Object().SetPosition(point);
}

void EffectTable::SwitchOff(const std::function<bool(const std::string& key)>& shouldSwitchOff)
{
    for (auto& [key, effects] : m_Effects)
        if (shouldSwitchOff(key))
        {
            // Ignores the previous flag and stops the objects in either case, because one-shots
            // may be playing while their flag is false.
            effects.isOn = false;
            for (const auto& effect : effects.objects)
                SwitchEffect(effect, false);
        }
}

void EffectTable::Resume() const
{
    // Calls SwitchEffect directly, because Switch would return early for a key that is already on.
    for (const auto& [key, effects] : m_Effects)
        if (effects.isOn)
            for (const auto& effect : effects.objects)
                SwitchEffect(effect, true);
}

bool EffectTable::IsOn(std::string_view key) const
{
    const auto found = m_Effects.find(key);
    return found != m_Effects.end() && found->second.isOn;
}
}    // namespace game
