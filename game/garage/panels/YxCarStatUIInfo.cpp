/*
 * Looks up the four stats of a car, a part or a car set and shows them with a name and type.
 * StatsOf picks the lookup for a category, and each lookup returns complete CarStats or nothing,
 * so SetCarPartsStatInfo touches no widget until it has the full result. Layout is separate:
 * OnStart places title and bars in the frame of layoutType and then applies m_Active.
 */
#include "game/garage/panels/YxCarStatUIInfo.h"

#include "game/core/text/UtilEnum.h"
#include "game/data/YxCSVDataPool.h"
#include "game/player/YxDataManager.h"
#include "game/ui/config/YxUIConst.h"
#include "game/ui/widgets/TableText.h"

namespace game
{
namespace
{
struct CarStats
{
    std::string name;
    int32_t type = 0;
    glm::ivec4 values{0};    // in the order of arrStatType
};

// An index counts within its kind: body 3 and wheel 3 are looked up separately. The result is null
// if there is no such row, so callers must check it.
const tagCarPartsInfo* FindPartRow(eVehicleParts kind, int32_t index)
{
    return YxCSVDataPool::Init().IfCarParts.GetDicType(kind)->Find(index);
}

// The order speed, acceleration, power, drift must match arrStatType and Maxima, because
// SetCarPartsStatInfo joins the three by position. A fraction in the drift value, if any, is cut
// off here.
glm::ivec4 StatValuesOf(const tagCarPartsInfo& row)
{
    return {row.i_max_speed, row.i_max_accel, row.i_max_power, int(row.i_drift_stats)};
}

std::optional<CarStats> StatsOfPart(eVehicleParts kind, int32_t index)
{
    const tagCarPartsInfo* const row = FindPartRow(kind, index);
    if (!row)
        return std::nullopt;
    // Scales power and drift alone. If STAT_UI_VAL were 5, the values 10, 20, 3, 4 would become
    // 10, 20, 15, 20.
    const glm::ivec4 scale(1, 1, YxUIConst::STAT_UI_VAL, YxUIConst::STAT_UI_VAL);
    return CarStats{row->s_name, 0, StatValuesOf(*row) * scale};
}

std::optional<CarStats> StatsOfSet(int32_t index)
{
    const YxDataManager& cache = YxDataManager::Get();
    const auto set = cache.GetItemData<YxCarSetItemData>(eSHARE_INDEX::CAR_SET, index);
    // The set's type is that of its body, so a set whose body has no item data counts as not
    // found.
    const auto body = set ? cache.GetItemData(eSHARE_INDEX::CAR, set->BodyIndex()) : nullptr;
    if (!body)
        return std::nullopt;
    CarStats stats{set->Name(), body->Type()};
    // The sums start at zero: speeds of 100, 5 and 3 give 108. One missing row discards the whole
    // set, so that a partial sum is never shown.
    for (const tagCarPartsInfo* const row :
         {FindPartRow(eVehicleParts::BODY, set->BodyIndex()),
          FindPartRow(eVehicleParts::SPOILER, set->SpoilerIndex()),
          FindPartRow(eVehicleParts::WHEEL, set->WheelIndex())})
    {
        if (!row)
            return std::nullopt;
        stats.values += StatValuesOf(*row);
    }
    return stats;
}

// Translates the item category into the kind of part: CAR means the body, TIRE the wheel. Other
// categories give nothing, which the caller reports as a missing ID.
std::optional<CarStats> StatsOf(eSHARE_INDEX category, int32_t index)
{
    switch (category)
    {
    case eSHARE_INDEX::CAR:
        return StatsOfPart(eVehicleParts::BODY, index);
    case eSHARE_INDEX::SPOILER:
        return StatsOfPart(eVehicleParts::SPOILER, index);
    case eSHARE_INDEX::TIRE:
        return StatsOfPart(eVehicleParts::WHEEL, index);
    case eSHARE_INDEX::CAR_SET:
        return StatsOfSet(index);
    default:
        return std::nullopt;
    }
}
}    // namespace

DESCRIBE(YxCarStatUIInfo, layoutType, statTypeParentArr, titleBaseArr, statInfoBaseArr, titleInfo,
         statInfo, statType, info, sliderInfoArr, m_Active)
REQUIRED(YxCarStatUIInfo, titleInfo, statInfo, statType)

void YxCarStatUIInfo::OnStart()
{
    SetSortType();
    SetActiveInfo(m_Active);
}

void YxCarStatUIInfo::SetSortType()
{
    const size_t layout = size_t(layoutType);
    // The layout must exist in all three arrays. With sizes 2, 2 and 1, layout 1 returns here and
    // nothing is moved or hidden.
    if (layout >= std::min({statTypeParentArr.size(), titleBaseArr.size(), statInfoBaseArr.size()}))
        return;
    for (size_t i = 0; i < statTypeParentArr.size(); ++i)
        statTypeParentArr[i]->SetActive(i == layout);
    titleInfo->SetParent(titleBaseArr[layout].Get(), engine::Keep::LocalPlacement);
    statInfo->SetParent(statInfoBaseArr[layout].Get(), engine::Keep::LocalPlacement);
}

void YxCarStatUIInfo::SetActiveInfo(bool state)
{
    // Kept for OnStart, which applies it again, so a call made before the start isn't lost.
    m_Active = state;
    titleInfo->SetActive(state);
    statInfo->SetActive(state);
}

void YxCarStatUIInfo::SetCarPartsStatInfo(eSHARE_INDEX category, int32_t index)
{
    const std::optional<CarStats> found = StatsOf(category, index);
    if (!found)
        return engine::Warn(engine::Format(
            "{0}::SetCarPartsStatInfo() \ntagCarPartsInfo Data is null. \n + ID : {1}",
            Object().Name(), index));

    // Entry i names the constant that is the full length of bar i. Its length also sets the number
    // of stats, which must stay the four that `values` holds.
    static constexpr std::array Maxima = {"MaxCarStat_Speed", "MaxCarStat_Acc", "MaxCarStat_Power",
                                          "MaxCarStat_Drift"};
    std::array<Stat, Maxima.size()> stats;
    for (int i = 0; i < std::ssize(stats); ++i)
        stats[i] = {YxCommonCarInfo::arrStatType[i], float(found->values[i]),
                    YxCSVDataPool::Init().IfConstFloatInfo.GetValue(Maxima[i])};
    SetStatInfo(found->type, found->name, stats);
}

void YxCarStatUIInfo::SetStatInfo(int32_t itemType, const std::string& name,
                                  std::span<const Stat> stats)
{
    SetName(name);
    SetType(itemType);
    // Bars and stats pair up by position, as far as both go: three bars show no drift. An empty
    // handle is skipped but keeps its place, so the bars after it still get their own stat.
    for (size_t i = 0; i < std::min(sliderInfoArr.size(), stats.size()); ++i)
        if (sliderInfoArr[i])
            sliderInfoArr[i]->SetSliderInfo(UtilEnum::GetString(stats[i].statType), stats[i].value,
                                            stats[i].maxValue, true);
}

void YxCarStatUIInfo::SetName(const std::string& text)
{
    if (info)
        ShowTableText(*info, text);
}

void YxCarStatUIInfo::SetType(int32_t itemType)
{
    statType->SetSpriteName(TypeIcon(YxCommonUIDefine::UIScrollViewListType::Car, itemType));
}

void YxCarStatUIInfo::SetLabelColor(const engine::Colour& colour)
{
    if (info)
        info->SetColour(colour);
}
}    // namespace game
