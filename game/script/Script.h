// Plays the game automatically, finding widgets by name: ./play --script FILE.json.
//
//     { "scene": "Widgets", "pace": "real", "timeout": 30,      all optional
//       "set": ["has_tutorial=false"],                          as --set does
//       "steps": [ { "tap": "Shop" },
//                  { "shown": "Popup/Title", "text": "Sold out" },
//                  { "picture": "sold_out.png" } ] }              or just this list
//
//   "tap": WIDGET       waits until the widget can be touched, and taps it
//   "hold": WIDGET      like "tap", but the finger stays down
//   "slide": WIDGET     moves a pressed finger to the widget, or by [x, y] units, y up
//   "release": FINGER   lifts a finger that is down
//   "drag": WIDGET      hold, slide and release: "to": WIDGET or "by": [x, y]. Afterwards,
//                       lists keep scrolling
//   "wheel": WIDGET     turns the mouse wheel "by" notches; negative is toward the player
//   "type": TEXT        waits until a field accepts text, and types it
//   "compose": TEXT     like "type", but leaves the text uncommitted, as an input method does
//   "key": KEY          from Key.h, or several: "LeftControl+V"; waits until keys are accepted
//   "shown": WIDGET     waits until the widget is visible
//   "gone": WIDGET      waits until no widget of that name is visible
//   "press": CAPTION    waits for a button of the developers' immediate interface, and taps it
//   "reads": TEXT       waits until the developers' immediate interface shows the text
//   "wait": SECONDS     waits, whatever the game's time scale
//   "hurry": true       runs as fast as possible, until "hurry": false; for races without
//                       a server
//   "watch": true       draws every frame, as if there were a window, until "watch": false
//   "helper": "Thumbs"  runs a component of this class until the script ends
//   "include": FILE     plays another script; FILE is relative to this script's folder
//   "size": [w, h]      resizes the window, in pixels
//   "language": "KR"    switches the language
//   "picture": FILE     saves a screenshot in the folder given by --pictures
//   "list": WIDGET      prints what is visible in the widget, with paths and texts
//   "film": FOLDER      films what happens next, without the UI: 0000.png, 0001.png and so on,
//                       in the folder given by --pictures. The pace must be fast. Options:
//     "seconds"           the film's length, in game time
//     "rate"              frames per second; default 30
//     "eye", "aim"        the paths of the camera and of its target: [[x, y, z], ...]
//     "fov"               the field of view, in degrees
//
// A WIDGET is the name of a node, or a path that may leave out nodes. "" is the screen. Options:
//   "text", "textKey"   only a widget that shows exactly this text, itself or in a child
//   "nth"               which of several visible widgets, from 1, in reading order
//   "at"                [x, y]: where to touch the widget, as fractions from its lower left corner
//   "finger"            default 0, the mouse
//   "seconds"           how long a tap or a key is held, or a slide takes
//   "timeout"           seconds after which a step that waits fails
//   "note"              a comment for readers; ignored
#pragma once

#include "engine/input/Key.h"
#include "game/data/YxLocalization.h"
#include "game/script/FilmCamera.h"
#include "game/script/WidgetQuery.h"

namespace game
{
// clang-format off
DESCRIBED_ENUM(ScriptAction,
    Tap, Hold, Slide, Release, Drag, Wheel, Type, Compose, Key,
    Shown, Gone, Press, Reads, Wait, Hurry, Watch, Helper, Size, Language, Picture, List, Film)
// clang-format on

DESCRIBED_ENUM(ScriptPace, Fast, Real)

struct ScriptStep
{
    ScriptAction action = ScriptAction::Wait;
    std::string location;    // file, step number and text, for error messages

    WidgetQuery widget;
    WidgetQuery to;
    std::optional<glm::vec2> by;
    int finger = 0;
    float seconds = 0;
    float timeout = 0;
    bool isOn = false;    // for the actions Hurry and Watch
    std::string text;     // to type or find, or the name of a file, folder or helper
    std::vector<engine::Key> keys;
    glm::ivec2 size{0};
    YxLocale language = YxLocale::EN;
    FilmShot shot;
};

struct Script
{
    std::string scene;
    std::vector<std::string> settings;
    std::optional<ScriptPace> pace;    // default: Real with a window or a server, otherwise Fast
    std::vector<ScriptStep> steps;

    // Nullopt if there are mistakes, each of which is logged.
    static std::optional<Script> FromText(std::string_view text, const std::string& location);
    static std::optional<Script> FromFile(const std::string& path);
};
}    // namespace game
