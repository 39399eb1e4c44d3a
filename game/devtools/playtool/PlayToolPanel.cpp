/*
 * Draws the buttons and handles their presses in the same call, once per frame. Show takes the
 * current karts, then draws the timer and the three groups of buttons. Buttons that affect karts
 * go through CarButton, which restarts the timer and runs an action on each kart simulated here.
 * Between frames, only the timer and the item choice carry over from one press to the next.
 */
#include "game/devtools/playtool/PlayToolPanel.h"

#include "engine/base/Format.h"
#include "engine/input/ImmediateUi.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "game/presentation/kart/effects/HbVehicleAurora.h"

namespace game
{
namespace
{
using Kart = HbVehiclePlayTool;
using KartEvent = YxVehicleEvent::Type;

constexpr float OuterColumn = 130;    // pixels from the right edge
constexpr float InnerColumn = 250;
constexpr float RowStep = 30;

double RealSeconds()
{
    return engine::World::Get().Time().RealTime();
}

bool IsPressed(const std::string& caption, float fromRight, float top, bool isGreen = false,
               float width = 100)
{
    engine::ImmediateStyle style;
    if (isGreen)
        style.colour = {0, 1, 0, 1};
    // The distance is measured to the button's left edge. On a screen 1280 pixels wide, 130 puts a
    // button of width 100 at 1150 to 1250, which leaves a margin of 30.
    return engine::ImmediateUi::Button({float(engine::Screen::Width()) - fromRight, top, width, 20},
                                       caption, style);
}
}    // namespace

void PlayToolPanel::Show(Cars cars)
{
    m_Cars = cars;
    ShowTimer();
    VehicleEffect();
    ItemEffect();
    AuroraEffect();
}

void PlayToolPanel::CarButton(const std::string& caption, float fromRight, float top,
                              const Action& action, bool isGreen, float width)
{
    // The call also draws the button, so it must be made in every frame, pressed or not.
    if (!IsPressed(caption, fromRight, top, isGreen, width))
        return;
    // Slots may be empty or hold destroyed karts. If several karts are simulated here, the timer
    // ends up with the last one.
    for (const engine::Handle<Kart>& car : m_Cars)
        if (car && car->IsLocalSimulate())
        {
            StartTimeCount(*car);
            // A button without an action still restarts the timer.
            if (action)
                action(*car);
        }
}

// --- the timer ---

void PlayToolPanel::ResetTimeCount()
{
    // While a kart is being timed, hiding and showing the timer doesn't reset it.
    if (m_targetVehicle)
        return;
    m_fTimeCountStartTime = RealSeconds();
    m_fTimeCount = 0;
}

void PlayToolPanel::StartTimeCount(Kart& car)
{
    m_targetVehicle = car;
    m_fTimeCountStartTime = RealSeconds();
}

void PlayToolPanel::ShowTimer()
{
    // The assignment is reached only after a press and yields the new value, so the timer is reset
    // when it is switched on but not when it is switched off.
    if (IsPressed("Time Count", 370, 10, m_bShowTimeCount) &&
        (m_bShowTimeCount = !m_bShowTimeCount))
        ResetTimeCount();
    if (!m_bShowTimeCount)
        return;
    if (m_targetVehicle)
        m_fTimeCount = RealSeconds() - m_fTimeCountStartTime;
    // Rounding to whole hundredths before splitting avoids a second field of 100: 1.999 seconds
    // give 200, shown as 02:00. Minutes aren't split off, so 75.5 seconds show as 75:50.
    const int64_t hundredths = std::llround(m_fTimeCount * 100);
    engine::ImmediateStyle style;
    style.fontSize = 30;
    style.alignment = engine::ImmediateStyle::Alignment::UpperLeft;
    engine::ImmediateUi::Label(
        {float(engine::Screen::Width() / 2), float(engine::Screen::Height() / 2 - 120), 200, 50},
        engine::Format("{0:00}:{1:00}", hundredths / 100, hundredths % 100), style);
}

// --- the buttons ---

void PlayToolPanel::VehicleEffect()
{
    // Sets the level directly: filling the gauge raises the level only when the gauge is full, and
    // never lowers it.
    const auto boost = [](int level, float fill)
    {
        // Captures by value, because the action runs after this outer function has returned and
        // its parameters are gone.
        return [=](Kart& car)
        {
            car.ToolOnInitialGaugeComplete(fill);
            car.m_DriftGauge.SetLevel(level);
            // Fired last, since the routine reads the level set above to choose the boost.
            car.ToolFireGaugeBooster();
        };
    };
    CarButton("Booster 1", InnerColumn, 10, boost(1, 0.4f));
    CarButton("Booster 2", OuterColumn, 10, boost(2, 0.7f));
    CarButton("Booster 3", OuterColumn, 40, boost(3, 1));
    CarButton("Drift", OuterColumn, 70, [](Kart& car) { car.ToolOnDriftRightPress(true); });
}

// The play tool's karts have no items or wind effects. Most of these buttons therefore only empty
// the item slots or restart the timer.
void PlayToolPanel::ItemEffect()
{
    const Action removeItems = [](Kart& car) { car.m_Slots.RacingItemClear(); };
    float column = OuterColumn;
    float top = 100;
    // Each button takes the current top and moves it down for the next one: 100, then 130. Column
    // and top are captured by reference, so changing them below moves the buttons that follow.
    const auto addButton =
        [&](const std::string& caption, const Action& action, bool isGreen = false)
    { CarButton(caption, column, std::exchange(top, top + RowStep), action, isGreen); };

    for (const char* const item : {"MISSILEHIT", "HAMMERHIT", "TURTLEHIT", "ICEBALLHIT"})
        addButton(item, removeItems);
    addButton("BANANAHIT",
              [](Kart& car)
              {
                  car.m_Slots.RacingItemClear();
                  car.Notify(KartEvent::ITEM_ANI_BANANA_HIT1, {0});
                  car.Notify(KartEvent::ITEM_BANANA_COLLIDE, {0});
              });
    addButton("THUNDERHIT", removeItems);
    for (const char* const wind :
         {"WindEffect off", "WindEffect 1", "WindEffect 2", "WindEffect 3"})
        addButton(wind, nullptr);
    addButton("GUARD", removeItems);

    // The second column starts at 40 because "Booster 1" already takes the place at 10.
    column = InnerColumn;
    top = 40;
    addButton("Slipstream On", [](Kart& car) { car.Notify(KartEvent::SLIP_STREAM_EFFECT_ON); });
    addButton("Slipstream Off", [](Kart& car) { car.Notify(KartEvent::SLIP_STREAM_EFFECT_OFF); });
    // Green marks the current choice. The colour is decided before the press is handled, so it
    // changes in the next frame.
    addButton(
        "item UP", [this](Kart&) { m_TestUpgradeItem = true; }, m_TestUpgradeItem);
    addButton(
        "item down", [this](Kart&) { m_TestUpgradeItem = false; }, !m_TestUpgradeItem);
    for (const char* const item :
         {"WarpIn", "WarpOut", "Ballon", "MagneticField", "MagneticFieldHit", "Paint", "MagnetRush",
          "BindTarget", "INVISIBLE", "TeamGuardR", "TeamGuardB"})
        addButton(item, removeItems);
}

void PlayToolPanel::AuroraEffect()
{
    constexpr float Left = 700;
    IsPressed("Aurora", Left, 10);    // a caption for the buttons below; pressing it does nothing
    // The buttons run leftwards from the caption's left edge: level 2 at 700, level 3 at 670, each
    // 20 wide with a gap of 10.
    for (int level = 2; level <= HbVehicleAurora::AURORA_MAXCOUNT; ++level)
        CarButton(
            std::to_string(level), Left - RowStep * float(level - 2), 30,
            [level](Kart& car)
            {
                // An aurora left from an earlier press is stopped, so that it doesn't play on
                // beneath the new one.
                if (HbVehicleAurora* const first = car.Get<HbVehicleAurora>())
                    first->Stop();
                car.Object().Add<HbVehicleAurora>().PlayOnce(level, car.Object());
            },
            false, 20);
}
}    // namespace game
