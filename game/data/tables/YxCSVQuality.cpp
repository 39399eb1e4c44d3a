/*
 * Keeps quality settings in the table and in the player's options file. One macro names the saved
 * fields, and the column list, SaveFile and LoadFile all expand it, so they cover the same fields.
 * Each row is saved as it is stored.
 */
#include "game/data/tables/YxCSVQuality.h"

#include "engine/reflect/ForEach.h"
#include "engine/storage/StoredValues.h"
#include "game/core/logs/YxLog.h"

namespace game
{
// i_Code is left out because it is part of each key; s_Comment isn't saved.
#define SAVED_VALUES                                                                               \
    f_RankUpdateTime, f_AILapUpdateTime, f_LocalLapUpdateTime, f_UISpeedUpdateTime,                \
        f_UITimeUpdateTime, f_ParticleCountDivision, f_TrailTimeDivision,                          \
        f_TrailMinVertexDisMultiply, f_TrailEndCapDivision, f_SkidMarkDivision,                    \
        f_DriftEffectMultiply, f_VehicleDistanceValue, f_CameraFarValue,                           \
        f_UpdateSearchTargetDuration, i_AntiAliasing, i_QualityLevel, f_LodBias,                   \
        i_TargetFrameRate, i_PostProcessing

TABLE_COLUMNS(tagQuality, i_Code, SAVED_VALUES, s_Comment)

namespace
{
constexpr const char* OptionsFile = "YxOption.sav";

// The field's name without its type prefix, followed by the row's code.
std::string KeyOf(std::string_view field, int32_t code)
{
    // Cuts exactly two characters, so a field needs a prefix of that length: i_AntiAliasing with
    // code 0 gives "AntiAliasing0".
    return std::string(field.substr(2)) + std::to_string(code);
}
}    // namespace

void tagQuality::SaveFile() const
{
// The key comes from the field's name, so renaming a field loses the values saved before.
#define SAVE_VALUE(field) engine::SaveStore::Save(KeyOf(#field, i_Code), field, OptionsFile);
    ENGINE_FOR_EACH(SAVE_VALUE, SAVED_VALUES)
}

void tagQuality::LoadFile()
{
#define LOAD_VALUE(field)                                                                          \
    field = engine::SaveStore::Load(KeyOf(#field, i_Code), field, OptionsFile);
    ENGINE_FOR_EACH(LOAD_VALUE, SAVED_VALUES)
}

bool YxCSVQuality::Store(tagQuality row)
{
    // Saving comes before the move, which may empty the row.
    row.SaveFile();
    return YxCSVLoadBase::Store(std::move(row));
}

const tagQuality* YxCSVQuality::GetValue(int32_t code) const
{
    const tagQuality* const quality = m_data.Find(code);
    if (!quality)
        YxLog::Err("YxCSVQuality 값 못찾음!");
    return quality;
}
}    // namespace game
