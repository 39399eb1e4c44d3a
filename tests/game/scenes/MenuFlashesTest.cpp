#include "engine/app/Window.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/gl/GlDevice.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "tests/game/scenes/EveryMenu.h"

#include <deque>

using namespace engine;
using namespace game;

namespace
{
// A drawn frame, and its brightness in a coarse grid, from 0 to 255.
struct DrawnFrame
{
    static constexpr int Width = 320;
    static constexpr int Height = 180;
    static constexpr int CellSize = 10;    // pixels; hides moving edges
    static constexpr int Columns = Width / CellSize;

    explicit DrawnFrame(std::vector<uint8_t> drawn) : pixels(std::move(drawn))
    {
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x)
            {
                const uint8_t* const pixel = &pixels[size_t(y * Width + x) * 4];
                cells[size_t(y / CellSize * Columns + x / CellSize)] +=
                    (0.3f * pixel[0] + 0.59f * pixel[1] + 0.11f * pixel[2]) / (CellSize * CellSize);
            }
    }

    std::vector<uint8_t> pixels;
    std::array<float, size_t(Columns) * (Height / CellSize)> cells{};
};

// True if `frame` differs a lot from both other frames, and these look alike. Fades and moving
// widgets stay below the limits.
bool IsFlash(const DrawnFrame& before, const DrawnFrame& frame, const DrawnFrame& after)
{
    constexpr float Contrast = 50;
    constexpr int MinCells = 7;    // the waiting wheel covers 16 cells
    int flashing = 0;
    int changed = 0;
    for (size_t i = 0; i < frame.cells.size(); ++i)
    {
        const auto [darker, brighter] = std::minmax(before.cells[i], after.cells[i]);
        flashing += frame.cells[i] > brighter + Contrast || frame.cells[i] < darker - Contrast;
        changed += brighter > darker + Contrast;
    }
    return flashing - changed >= MinCells;
}

class MenuFlashes : public EveryMenu
{
protected:
    static constexpr int RoundCount = 2;    // with a league race, then a time attack

    MenuFlashes() : EveryMenu(RoundCount) {}

    void SetUp() override
    {
        {
            const LogCapture log;
            m_Window = Window::Open({"", DrawnFrame::Width, DrawnFrame::Height, true, 0});
            if (!m_Window)
                GTEST_SKIP() << log.Text();
        }
        m_Device.emplace();
        m_Graphics.emplace(m_World, *m_Device, [this] { m_Device->WaitForOlderFrame(); });
        m_Graphics->SetDrawing(false);
        EveryMenu::SetUp();
        m_World.AddPhaseCallback(Phase::Draw, [this] { Watch(); });
    }

    // Compares each frame with the previous one and with the next few. In races, only frames after
    // the finish count.
    void Watch()
    {
        constexpr size_t MaxFlashLength = 4;    // frames
        const YxGM* const race = YxGameGlobals::m_ScriptGM.Get();
        const bool wasDrawn = m_Graphics->IsDrawing();
        m_Graphics->SetDrawing(!race || race->GetGameState() >= GameState::GOAL_IN);
        if (!wasDrawn)
            return m_Frames.clear();
        m_Frames.emplace_back(m_Device->ReadPixels());
        if (m_Frames.size() > MaxFlashLength + 2)
            m_Frames.pop_front();
        for (size_t first = 1; first + 1 < m_Frames.size(); ++first)
            if (IsFlash(m_Frames[first - 1], m_Frames[first], m_Frames.back()))
            {
                std::filesystem::create_directories(PICTURES_FOLDER);
                const std::string file =
                    Format("{0}/flash{1}.png", PICTURES_FOLDER, ++m_FlashCount);
                WritePng(file, DrawnFrame::Width, DrawnFrame::Height, m_Frames[first].pixels);
                ADD_FAILURE() << "shown or missing only for a moment: " << file
                              << "; open:" << WhatIsOpen();
                return m_Frames.clear();
            }
    }

    std::unique_ptr<Window> m_Window;
    std::optional<GlDevice> m_Device;
    std::optional<Graphics> m_Graphics;
    std::deque<DrawnFrame> m_Frames;    // the latest ones
    int m_FlashCount = 0;
};
}    // namespace

TEST_F(MenuFlashes, NothingAppearsOnlyForAMoment)
{
    for (int round = 0; round < RoundCount; ++round)
        ASSERT_NO_FATAL_FAILURE(PlayRound());
    ExpectAllScreens();
}
