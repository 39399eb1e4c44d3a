// Turns what happens at the window into keys, touches and text.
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

    void Take(const SDL_Event& event);

    // Which key a part of a game pad presses. Parts are named as SDL names them ("a", "dpleft",
    // "leftshoulder", "righttrigger"); a stick has two for each axis ("leftx-", "leftx+"). At first
    // the pad and the left stick are the arrows, "start" is Escape.
    void MapPad(const std::string& part, Key key) { m_PadKeys[part] = key; }

private:
    using PadPart = std::pair<int, std::string>;    // the pad's number and the part's name

    void BeginTextInput(const Rect& caret) override;
    void EndTextInput() override;
    std::string Clipboard() const override;
    void SetClipboard(const std::string& text) override;

    void TakeKey(const SDL_Event& event);
    void TakePadAxis(int pad, int axis, int value);
    void PushPad(const PadPart& part, int value);
    void PressPad(const PadPart& part, bool isDown);
    void LetGoOfAll();
    void TellKey(Key key);
    int NumberOf(int64_t finger);

    Input& m_Input;
    std::map<std::string, Key> m_PadKeys;
    std::set<PadPart> m_HeldPadParts;
    std::bitset<KeyCount> m_Keyboard;
    std::vector<int64_t> m_Fingers;    // by touch number less one; NoFinger where one is free
};
}    // namespace engine
