// Translates window events into keys, touches and text.
#pragma once

#include "engine/input/Input.h"

#include <map>
#include <set>
#include <string>

union SDL_Event;

namespace engine
{
class WindowInput : private TextSystem
{
public:
    explicit WindowInput(Input& input);
    ~WindowInput() override;

    void HandleEvent(const SDL_Event& event);

    // Maps a pad control to a key. Controls have SDL's names ("a", "dpleft", "leftshoulder",
    // "righttrigger"); sticks have two per axis ("leftx-", "leftx+"). By default the D-pad and the
    // left stick are the arrow keys, and "start" is Escape.
    void MapPad(const std::string& control, Key key) { m_PadKeys[control] = key; }

private:
    using PadControl = std::pair<int, std::string>;    // the pad's id and the control's name

    void BeginTextInput(const Rect& caret) override;
    void EndTextInput() override;
    std::string Clipboard() const override;
    void SetClipboard(const std::string& text) override;

    void HandleKey(const SDL_Event& event);
    void HandlePadAxis(int pad, int axis, int value);
    void SetPadControlValue(const PadControl& control, int value);
    void SetPadControl(const PadControl& control, bool isDown);
    void ReleaseAll();
    void UpdateKey(Key key);
    int FindOrAddTouchId(int64_t finger);

    Input& m_Input;
    std::map<std::string, Key> m_PadKeys;
    std::set<PadControl> m_HeldPadControls;
    std::bitset<KeyCount> m_HeldKeys;
    std::vector<int64_t> m_Fingers;    // index is the touch id minus 1; NoFinger if unused
};
}    // namespace engine
