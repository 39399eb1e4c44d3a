/*
 * Turns elapsed game time into a cell number and shows that cell every frame. No cell is
 * remembered between frames: it is computed anew from a start time, so a slow frame skips cells
 * instead of delaying the animation. One component counts from the last call of Play and can end,
 * loop or reverse, while the other counts from game time 0 and loops.
 */
#include "game/render/surfaces/HbUVani.h"

#include "engine/object/World.h"
#include "engine/render/Renderer.h"

namespace game
{
DESCRIBE(HbUVani, m_ColCount, m_RowCount, m_RowNumber, m_ColNumber, m_TotalCells, m_Fps, m_eType,
         m_AutoEnable, m_AutoStart, Play)
DESCRIBE(UVani, colCount, rowCount, rowNumber, colNumber, totalCells, fps)

static int CellsShownSince(double start, int cellsPerSecond)
{
    // The tolerance makes up for rounding errors in the subtraction, so that a cell that is due
    // right now isn't mistaken for the one before it.
    const double seconds =
        engine::World::Get().Time().GameTime() - start + engine::Clock::RoundingTolerance;
    return std::max(0, engine::ToInt(float(cellsPerSecond * seconds)));
}

SpriteSheet HbUVani::Sheet() const
{
    return {m_ColCount, m_RowCount, m_ColNumber, m_RowNumber, m_TotalCells};
}

void HbUVani::OnStart()
{
    InitMaterial();
    m_IsPlaying = m_IsPlaying || m_AutoStart;    // Play may have been called before
}

void HbUVani::InitMaterial()
{
    if (Sheet().Check(Object()))
        Sheet().Show(Object(), 0);
}

void HbUVani::Play()
{
    m_IsPlaying = true;
    m_StartTime = engine::World::Get().Time().GameTime();
}

void HbUVani::Frame(float seconds)
{
    if (m_IsPlaying && Sheet().Check(Object()))
        SetSpriteAnimation(Sheet());
}

void HbUVani::SetSpriteAnimation(const SpriteSheet& sheet)
{
    int cell = CellsShownSince(m_StartTime, m_Fps);
    switch (m_eType)
    {
    case AnimationType::once:
        // With 4 cells, cell number 4 ends the animation. The shared line below then clamps it to
        // 3, so the last cell stays in place if m_AutoEnable is off and the renderer isn't hidden.
        m_IsPlaying = cell < sheet.cells;
        [[fallthrough]];
    case AnimationType::clampforever:
        cell = std::min(cell, sheet.cells - 1);
        break;
    case AnimationType::loop:
        cell %= sheet.cells;
        break;
    case AnimationType::pingpong:
        // Runs forth and back in a period of twice the cells, showing both end cells twice: 4
        // cells give 0 1 2 3 3 2 1 0. Cell 5, for example, becomes min(5, 7 - 5) = 2.
        cell %= 2 * sheet.cells;
        cell = std::min(cell, 2 * sheet.cells - 1 - cell);
        break;
    }
    ShowRenderer(m_IsPlaying);
    sheet.Show(Object(), cell);
}

void HbUVani::ShowRenderer(bool isShown)
{
    if (auto* const renderer = Get<engine::Renderer>(); renderer && m_AutoEnable)
        renderer->SetEnabled(isShown);
}

void UVani::Frame(float seconds)
{
    const SpriteSheet sheet{colCount, rowCount, colNumber, rowNumber, totalCells};
    if (sheet.Check(Object()))
        sheet.Show(Object(), CellsShownSince(0, fps) % totalCells);
}
}    // namespace game
