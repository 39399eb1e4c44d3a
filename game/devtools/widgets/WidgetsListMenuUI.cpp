/*
 * Builds a ranking of made-up drivers and moves through it. Initialize sets up the scroll view,
 * which the press handlers then use to jump or spring to a row. GetScrollListData makes the
 * drivers, and each row turns its driver into sprites and texts in SetInfo.
 */
#include "game/devtools/widgets/WidgetsListMenuUI.h"

namespace game
{
namespace
{
constexpr int MyRank = 5000;
constexpr float SpringStrength = 8;
constexpr std::array Nicknames{"Maple", "Puddle", "단풍잎", "Bamboo", "小竹子", "Clover", "Mochi"};
}    // namespace

DESCRIBE(WidgetsRankingRow, m_Plate, m_Medal, m_Rank, m_Name, m_Rating)
REQUIRED(WidgetsRankingRow, m_Plate, m_Medal, m_Rank, m_Name, m_Rating)
DESCRIBE(WidgetsRankingList, m_Count)
DESCRIBE(WidgetsListMenuUI, m_Ranking, OnPressMe, OnPressFirst, OnPressLast)
REQUIRED(WidgetsListMenuUI, m_Ranking)

void WidgetsRankingRow::SetInfo(std::optional<SampleDriver> info)
{
    Super::SetInfo(std::move(info));
    // info has been moved from, so the driver is read back through Info(); an empty one becomes
    // rank 0 with no name.
    const SampleDriver driver = Info().value_or(SampleDriver());
    const std::string rank = std::to_string(driver.rank);
    m_Plate->SetSpriteName(driver.rank == MyRank ? "Row_Self" : "Row_Common");
    m_Medal->SetSpriteName("Rank_" + (driver.rank <= 3 ? rank : "Other"));
    m_Rank->SetRawText(rank);
    m_Name->SetUntrustedText(driver.nickname);
    m_Rating->SetRawText(std::to_string(driver.rating));
}

std::vector<SampleDriver> WidgetsRankingList::GetScrollListData()
{
    std::vector<SampleDriver> drivers;
    drivers.reserve(m_Count);
    // Ratings fall evenly with rank: of 10,000 drivers the first gets 1699 and the last 1699 -
    // 2999700 / 10000 = 1400.
    for (int i = 0; i < m_Count; ++i)
        drivers.push_back({i + 1, Nicknames[i % Nicknames.size()], 1699 - i * 300 / m_Count});
    return drivers;
}

void WidgetsListMenuUI::Initialize()
{
    Super::Initialize();
    m_Ranking->SetScrollView();
}

void WidgetsListMenuUI::OnPressMe()
{
    // Item indices start at 0, so rank 5000 is item 4999.
    m_Ranking->scrollView->MoveToItemPos2(MyRank - 1);
}

void WidgetsListMenuUI::OnPressFirst()
{
    m_Ranking->scrollView->ScrollToItemPos2(0, SpringStrength);
}

void WidgetsListMenuUI::OnPressLast()
{
    m_Ranking->scrollView->ScrollToItemPos2(m_Ranking->m_Count, SpringStrength);
}
}    // namespace game
