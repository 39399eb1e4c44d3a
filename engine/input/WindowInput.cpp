#include "engine/input/WindowInput.h"

#include "engine/render/Screen.h"

#include <SDL.h>

#include <algorithm>

namespace engine
{
namespace
{
constexpr int64_t NoFinger = -1;

std::optional<Key> KeyOfLetter(SDL_Keycode letter)
{
    return letter >= SDLK_a && letter <= SDLK_z ? std::optional(Key(int(Key::A) + letter - SDLK_a))
                                                : std::nullopt;
}

// Maps keys by their position on the keyboard, whatever is printed on them.
std::optional<Key> KeyAt(SDL_Scancode code)
{
    const auto within = [code](SDL_Scancode first, SDL_Scancode last, Key key)
    {
        return code >= first && code <= last ? std::optional(Key(int(key) + code - first))
                                             : std::nullopt;
    };
    if (const auto letter = within(SDL_SCANCODE_A, SDL_SCANCODE_Z, Key::A))
        return letter;
    if (const auto digit = within(SDL_SCANCODE_1, SDL_SCANCODE_9, Key::Digit1))
        return digit;
    if (const auto function = within(SDL_SCANCODE_F1, SDL_SCANCODE_F12, Key::F1))
        return function;
    switch (code)
    {
    case SDL_SCANCODE_LEFT:
        return Key::Left;
    case SDL_SCANCODE_RIGHT:
        return Key::Right;
    case SDL_SCANCODE_UP:
        return Key::Up;
    case SDL_SCANCODE_DOWN:
        return Key::Down;
    case SDL_SCANCODE_0:
        return Key::Digit0;
    case SDL_SCANCODE_ESCAPE:
    case SDL_SCANCODE_AC_BACK:
        return Key::Escape;    // also for a phone's back key
    case SDL_SCANCODE_RETURN:
    case SDL_SCANCODE_KP_ENTER:
        return Key::Return;
    case SDL_SCANCODE_SPACE:
        return Key::Space;
    case SDL_SCANCODE_TAB:
        return Key::Tab;
    case SDL_SCANCODE_BACKSPACE:
        return Key::Backspace;
    case SDL_SCANCODE_DELETE:
        return Key::Delete;
    case SDL_SCANCODE_HOME:
        return Key::Home;
    case SDL_SCANCODE_END:
        return Key::End;
    case SDL_SCANCODE_COMMA:
        return Key::Comma;
    case SDL_SCANCODE_PERIOD:
        return Key::Period;
    case SDL_SCANCODE_KP_MINUS:
        return Key::KeypadMinus;
    case SDL_SCANCODE_LSHIFT:
        return Key::LeftShift;
    case SDL_SCANCODE_RSHIFT:
        return Key::RightShift;
    case SDL_SCANCODE_LCTRL:
        return Key::LeftControl;
    case SDL_SCANCODE_RCTRL:
        return Key::RightControl;
    case SDL_SCANCODE_LALT:
        return Key::LeftAlt;
    case SDL_SCANCODE_RALT:
        return Key::RightAlt;
    default:
        return std::nullopt;
    }
}

// Maps keys by position, so that neighbouring keys stay neighbours in any layout. Only the keys at
// the positions of Q, W and Y are mapped by the letter printed on them, which differs on French and
// German keyboards.
std::optional<Key> KeyOf(const SDL_Keysym& key)
{
    const SDL_Scancode code = key.scancode;
    const bool usesPrintedLetter =
        code == SDL_SCANCODE_Q || code == SDL_SCANCODE_W || code == SDL_SCANCODE_Y;
    const std::optional<Key> letter = usesPrintedLetter ? KeyOfLetter(key.sym) : std::nullopt;
    return letter ? letter : KeyAt(code);
}

// Converts fractions of the window's size, measured from its upper left corner, to pixels from the
// lower left corner.
glm::vec2 ToPixels(float x, float y)
{
    return {x * float(Screen::Width()), (1 - y) * float(Screen::Height())};
}

// Converts from window units, which may be larger than pixels.
glm::vec2 MouseToPixels(Uint32 windowId, int x, int y)
{
    int width = 0, height = 0;
    if (SDL_Window* const window = SDL_GetWindowFromID(windowId))
        SDL_GetWindowSize(window, &width, &height);
    return width > 0 && height > 0 ? ToPixels(float(x) / float(width), float(y) / float(height))
                                   : glm::vec2(float(x), float(Screen::Height() - y));
}
}    // namespace

WindowInput::WindowInput(Input& input)
    : m_Input(input), m_PadKeys{{"dpleft", Key::Left}, {"dpright", Key::Right},
                                {"dpup", Key::Up},     {"dpdown", Key::Down},
                                {"leftx-", Key::Left}, {"leftx+", Key::Right},
                                {"lefty-", Key::Up},   {"lefty+", Key::Down},
                                {"start", Key::Escape}}
{
    // Keeps touches and the mouse separate.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);    // if this fails, only gamepads are unavailable
    SDL_InitSubSystem(SDL_INIT_SENSOR);
    for (int sensor = 0; sensor < SDL_NumSensors(); ++sensor)
        if (SDL_SensorGetDeviceType(sensor) == SDL_SENSOR_ACCEL && SDL_SensorOpen(sensor))
            break;
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");    // compositions of any length
    SDL_StopTextInput();    // otherwise the input method would swallow the driving keys
    m_Input.UseTextSystem(this);
}

WindowInput::~WindowInput()
{
    m_Input.UseTextSystem(nullptr);
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER | SDL_INIT_SENSOR);
}

void WindowInput::HandleEvent(const SDL_Event& event)
{
    switch (event.type)
    {
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        HandleKey(event);
        break;
    case SDL_TEXTINPUT:
        m_Input.Type(event.text.text);
        break;
    case SDL_TEXTEDITING:
        m_Input.Compose(event.edit.text);
        break;
    case SDL_TEXTEDITING_EXT:
        m_Input.Compose(event.editExt.text);
        SDL_free(event.editExt.text);
        break;

    case SDL_MOUSEMOTION:
    {
        const SDL_MouseMotionEvent& motion = event.motion;
        const glm::vec2 position = MouseToPixels(motion.windowID, motion.x, motion.y);
        m_Input.MovePointer(position);
        m_Input.MoveTouch(0, position);
        break;
    }
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
            m_Input.BeginTouch(
                0, MouseToPixels(event.button.windowID, event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            m_Input.EndTouch(0);
        break;
    case SDL_MOUSEWHEEL:
        m_Input.TurnMouseWheel({event.wheel.preciseX, event.wheel.preciseY});
        break;

    case SDL_FINGERDOWN:
        m_Input.BeginTouch(FindOrAddTouchId(event.tfinger.fingerId),
                           ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERMOTION:
        m_Input.MoveTouch(FindOrAddTouchId(event.tfinger.fingerId),
                          ToPixels(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERUP:
    {
        const int number = FindOrAddTouchId(event.tfinger.fingerId);
        m_Input.EndTouch(number);
        m_Fingers[size_t(number - 1)] = NoFinger;
        break;
    }

    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            ReleaseAll();
        break;

    case SDL_SENSORUPDATE:    // accelerometers measure the opposite of gravity
        m_Input.SetTilt(
            glm::vec3(event.sensor.data[0], event.sensor.data[1], event.sensor.data[2]) /
            -SDL_STANDARD_GRAVITY);
        break;

    case SDL_CONTROLLERDEVICEADDED:
        SDL_GameControllerOpen(event.cdevice.which);
        break;
    case SDL_CONTROLLERDEVICEREMOVED:
        std::erase_if(m_HeldPadControls, [&](const PadControl& control)
                      { return control.first == event.cdevice.which; });
        for (const auto& [control, key] : m_PadKeys)
            UpdateKey(key);
        SDL_GameControllerClose(SDL_GameControllerFromInstanceID(event.cdevice.which));
        break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
        if (const char* control = SDL_GameControllerGetStringForButton(
                SDL_GameControllerButton(event.cbutton.button)))
            SetPadControl({event.cbutton.which, control}, event.type == SDL_CONTROLLERBUTTONDOWN);
        break;
    case SDL_CONTROLLERAXISMOTION:
        HandlePadAxis(event.caxis.which, event.caxis.axis, event.caxis.value);
        break;
    }
}

void WindowInput::HandleKey(const SDL_Event& event)
{
    const bool isDown = event.type == SDL_KEYDOWN;
    const std::optional<Key> key = KeyOf(event.key.keysym);
    if (key)
    {
        m_HeldKeys[size_t(*key)] = isDown;
        UpdateKey(*key);
    }
    // Editing shortcuts use the letter printed on the key, or the key's position if that isn't a
    // Latin letter.
    const std::optional<Key> letter = KeyOfLetter(event.key.keysym.sym);
    if (const std::optional<Key> printed = letter ? letter : key; isDown && printed)
        m_Input.ReportKeyByLabel(*printed);
}

void WindowInput::BeginTextInput(const Rect& caret)
{
    int width = Screen::Width(), height = 0;
    if (SDL_Window* const window = SDL_GetKeyboardFocus())
        SDL_GetWindowSize(window, &width, &height);
    const float unit = float(width) / float(Screen::Width());
    const float top = float(Screen::Height()) - caret.y - caret.height;
    const SDL_Rect caretRect{ToInt(caret.x * unit), ToInt(top * unit), ToInt(caret.width * unit),
                             ToInt(caret.height * unit)};
    SDL_SetTextInputRect(&caretRect);
    if (!SDL_IsTextInputActive())
        SDL_StartTextInput();
}

void WindowInput::EndTextInput()
{
    SDL_ClearComposition();
    SDL_StopTextInput();
}

std::string WindowInput::Clipboard() const
{
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void WindowInput::SetClipboard(const std::string& text)
{
    SDL_SetClipboardText(text.c_str());
}

void WindowInput::HandlePadAxis(int pad, int axis, int value)
{
    const char* const name = SDL_GameControllerGetStringForAxis(SDL_GameControllerAxis(axis));
    if (!name)
        return;
    if (axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT || axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT)
    {
        SetPadControlValue({pad, name}, value);
        return;
    }
    SetPadControlValue({pad, std::string(name) + "-"}, -value);
    SetPadControlValue({pad, std::string(name) + "+"}, value);
}

// The release threshold is lower than the press threshold, so that a control jittering near it
// doesn't press its key repeatedly.
void WindowInput::SetPadControlValue(const PadControl& control, int value)
{
    constexpr int Pressed = 12000;    // of 32767, the value of a fully deflected stick
    constexpr int Released = 8000;    // well above the resting position of a worn stick
    SetPadControl(control, value > (m_HeldPadControls.contains(control) ? Released : Pressed));
}

void WindowInput::SetPadControl(const PadControl& control, bool isDown)
{
    const auto key = m_PadKeys.find(control.second);
    if (key == m_PadKeys.end())
        return;
    if (isDown)
        m_HeldPadControls.insert(control);
    else
        m_HeldPadControls.erase(control);
    UpdateKey(key->second);
}

// Releases all keys and touches, as another window may receive the release events.
void WindowInput::ReleaseAll()
{
    for (int touch = 0; touch <= int(m_Fingers.size()); ++touch)
        m_Input.EndTouch(touch, true);
    m_Fingers.clear();
    m_HeldKeys.reset();
    m_HeldPadControls.clear();
    for (size_t key = 0; key < KeyCount; ++key)
        UpdateKey(Key(key));
}

// A key counts as held while it is down on the keyboard or on any pad.
void WindowInput::UpdateKey(Key key)
{
    const bool isOnPad = std::ranges::any_of(m_HeldPadControls, [&](const PadControl& control)
                                             { return m_PadKeys.at(control.second) == key; });
    m_Input.SetKey(key, m_HeldKeys[size_t(key)] || isOnPad);
}

// A finger's touch id. New fingers get the lowest free id, starting from 1.
int WindowInput::FindOrAddTouchId(int64_t finger)
{
    auto place = std::ranges::find(m_Fingers, finger);
    if (place == m_Fingers.end())
        place = std::ranges::find(m_Fingers, NoFinger);
    if (place == m_Fingers.end())
        place = m_Fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - m_Fingers.begin()) + 1;
}
}    // namespace engine
