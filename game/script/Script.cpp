/*
 * Turns the JSON text of a script into a Script, or logs the mistakes and returns nothing.
 * FromFile loads the text, FromText parses it, and a ScriptReader reads the settings first and
 * then the steps in order. An include goes through FromFile again, with a reader of its own, and
 * its steps are inserted where the include stands. The reading functions return false for a value
 * that doesn't fit, which Expect turns into a logged problem. Reading then goes on, so one run can
 * report several mistakes.
 */
#include "game/script/Script.h"

#include "engine/base/Text.h"
#include "engine/object/Component.h"
#include "engine/reflect/FieldType.h"
#include "engine/storage/Files.h"

namespace game
{
namespace
{
using engine::Json;
using enum ScriptAction;

constexpr float DefaultTimeout = 10;
constexpr int MaxIncludeDepth = 8;

// ScriptPlayer looks up the helper's class again and dereferences the result, so a wrong name has
// to be rejected while reading.
bool IsComponent(const std::string& className)
{
    const engine::ClassInfo* const kind = engine::ClassInfo::Find(className);
    return kind && kind->IsKindOf(engine::Component::StaticClass());
}

// Reads strictly: rejects wrong types and unknown fields.
class ScriptReader : private engine::FieldReader
{
public:
    // m_Location copies the member m_File, as the parameter has been moved from by then. This
    // relies on m_File being declared first.
    explicit ScriptReader(std::string file) : m_File(std::move(file)), m_Location(m_File) {}

    std::optional<Script> ReadScript(const Json& json)
    {
        Script script;
        // A script may be just the list. If it is an object without "steps", `steps` remains that
        // object and is reported below as not being a list.
        Json steps = json;
        for (const auto& [name, value] : json.IsObject() ? json.Members() : Members())
            if (name == "steps")
                steps = value;
            else
                Expect(ReadSetting(script, name, value), name, value);
        if (!steps.IsList())
            ReportProblem("there is no list of steps");
        // Starts after the loop over the settings, so a "timeout" written below "steps" still
        // applies to them.
        for (size_t i = 0; steps.IsList() && i < steps.Size(); ++i)
        {
            m_Location = engine::Format("{0}: step {1} {2}", m_File, i + 1, steps.At(i).Write());
            if (steps.At(i).Has("include"))
                Include(steps.At(i)["include"].Text(), script);
            else
                script.steps.push_back(ReadStep(steps.At(i)));
        }
        return m_HasMistakes ? std::nullopt : std::optional(std::move(script));
    }

private:
    using Members = std::vector<std::pair<std::string, Json>>;

    bool IsLenient() const override { return false; }
    void ReportProblem(const std::string& what) override
    {
        engine::LogError(m_Location + ": " + what);
        m_HasMistakes = true;
    }

    void Expect(bool isRead, const std::string& name, const Json& value)
    {
        if (!isRead)
            ReportProblem("\"" + name + "\": " + value.Write() + " isn't valid here");
    }

    template <class T> bool Read(const Json& value, T& field)
    {
        return engine::FieldTraits<T>::Read(value, field, *this);
    }
    // `field` may hold a value that is too small when this returns false. The caller then reports
    // a problem, so the script is discarded.
    template <class T> bool ReadAtLeast(T min, const Json& value, T& field)
    {
        return Read(value, field) && field >= min;
    }

    bool ReadSetting(Script& script, const std::string& name, const Json& value)
    {
        if (name == "pace")
            return (script.pace = engine::ParseEnum<ScriptPace>(value.Text(), true)).has_value();
        if (name == "set")
            return Read(value, script.settings);
        if (name == "timeout")
            return ReadAtLeast(0.0f, value, m_Timeout);
        // A "note" may have any value. An unknown name ends up here as false, and is reported.
        return name == "note" || (name == "scene" && Read(value, script.scene));
    }

    void Include(const std::string& name, Script& script)
    {
        // Static, because every included file has a new reader. Eight levels of includes are
        // accepted, and the ninth is reported, which stops a script that includes itself from
        // recursing forever.
        static int s_Depth = 0;
        if (s_Depth == MaxIncludeDepth)
            return ReportProblem("the script includes itself");
        ++s_Depth;
        const std::optional<Script> other =
            Script::FromFile(std::filesystem::path(m_File).parent_path() / name);
        --s_Depth;
        // Only the steps are taken over: the other file's scene, settings and pace are dropped,
        // and its timeout has already been copied into its steps.
        if (other)
            script.steps.insert(script.steps.end(), other->steps.begin(), other->steps.end());
        // The other file's mistakes have been logged by its own reader, so this only passes the
        // failure on to the including script.
        m_HasMistakes |= !other;
    }

    ScriptStep ReadStep(const Json& json)
    {
        ScriptStep step;
        step.location = m_Location;
        step.timeout = m_Timeout;
        Members members = json.IsObject() ? json.Members() : Members();
        const auto actionOf = [](const auto& member)
        { return engine::ParseEnum<ScriptAction>(member.first, true); };
        // One member names the action, and the others are options. If a step has both "tap" and
        // "hold", one of them is the action and the other is rejected as an option.
        const auto action =
            std::ranges::find_if(members, [&](const auto& each) { return !!actionOf(each); });
        if (action == members.end())
        {
            ReportProblem("the step has no action");
            return step;
        }
        step.action = *actionOf(*action);
        // Set before the action and the options are read, since "wait" and "seconds" overwrite it.
        step.seconds = step.action == Slide || step.action == Drag ? 0.3f : 0.05f;
        Expect(ReadAction(step, action->second), action->first, action->second);
        // Invalidates `action`, so it must follow the last use of the iterator.
        members.erase(action);
        for (const auto& [name, value] : members)
            Expect(ReadOption(step, name, value), name, value);

        // The two are equal if both are given or neither is.
        if (step.action == Drag && json.Has("by") == json.Has("to"))
            ReportProblem("the step needs either \"by\" or \"to\"");
        if (step.action == Wheel && !json.Has("by"))
            ReportProblem("the step needs \"by\"");
        return step;
    }

    bool ReadAction(ScriptStep& step, const Json& value)
    {
        switch (step.action)
        {
        case Slide:
            // "slide": [0, 50] is a distance, while "slide": "Shop" is a widget to slide to.
            return value.IsList() ? Read(value, step.by) : Read(value, step.widget.path);
        case Release:
            return ReadAtLeast(0, value, step.finger);
        case Type:
        case Compose:
        case Press:
        case Reads:
        case Picture:
        case Film:
            return Read(value, step.text);
        case Key:
            return ReadKeys(value.Text(), step.keys);
        case Wait:
            return ReadAtLeast(0.0f, value, step.seconds);
        case Hurry:
        case Watch:
            return Read(value, step.isOn);
        case Helper:
            return Read(value, step.text) && IsComponent(step.text);
        case Size:
            return value.IsList() && value.Size() == 2 &&
                   ReadAtLeast(1, value.At(0), step.size.x) &&
                   ReadAtLeast(1, value.At(1), step.size.y);
        case Language:
            return Read(value, step.language) && step.language > YxLocale::Unknown &&
                   step.language < YxLocale::MAX;
        // The actions without a case take a WIDGET. A new action that takes something else needs a
        // case above.
        default:
            return Read(value, step.widget.path);
        }
    }

    static bool ReadKeys(const std::string& names, std::vector<engine::Key>& keys)
    {
        // "LeftControl+V" gives two keys in this order, which is also the order in which
        // ScriptPlayer presses them.
        for (const std::string_view name : engine::Split(names, '+'))
        {
            const auto key = engine::ParseEnum<engine::Key>(name, true);
            if (!key || !engine::EqualsIgnoringCase(engine::EnumName(*key), name))
                return false;    // not a key's name; ParseEnum also accepts numbers
            keys.push_back(*key);
        }
        return !keys.empty();
    }

    // Returns false both for a wrong value and for an option that the action doesn't take, such as
    // "finger" with "type", so that no option is silently ignored.
    bool ReadOption(ScriptStep& step, const std::string& name, const Json& value)
    {
        const auto isOneOf = [&](auto... actions) { return ((step.action == actions) || ...); };
        const bool touches = isOneOf(Tap, Hold, Slide, Drag);
        const bool namesWidget = touches || isOneOf(Wheel, Shown, Gone, List);
        // A film has its own options: here "seconds" is the length of the shot, and "timeout"
        // isn't accepted.
        if (isOneOf(Film))
            return ReadShot(step.shot, name, value);
        if (name == "text")
            return namesWidget && Read(value, step.widget.text);
        if (name == "textKey")
            return namesWidget && Read(value, step.widget.textKey);
        if (name == "nth")
            return namesWidget && ReadAtLeast(1, value, step.widget.nth);
        if (name == "at")
            return (touches || isOneOf(Wheel)) && Read(value, step.widget.at);
        if (name == "finger")
            return touches && ReadAtLeast(0, value, step.finger);
        if (name == "seconds")
            return isOneOf(Tap, Slide, Drag, Key) && ReadAtLeast(0.0f, value, step.seconds);
        if (name == "to")
            return isOneOf(Drag) && Read(value, step.to.path);
        // A single number turns the wheel vertically: "by": -3 becomes (0, -3).
        if (name == "by" && isOneOf(Wheel) && value.IsNumber())
            return Read(value, step.by.emplace(0).y);
        if (name == "by")
            return isOneOf(Drag, Wheel) && Read(value, step.by);
        return name == "note" || (name == "timeout" && ReadAtLeast(0.0f, value, step.timeout));
    }

    bool ReadShot(FilmShot& shot, const std::string& name, const Json& value)
    {
        if (name == "seconds")
            return ReadAtLeast(0.0f, value, shot.seconds);
        // At least 1, because ScriptPlayer divides by the rate.
        if (name == "rate")
            return ReadAtLeast(1, value, shot.rate);
        if (name == "fov")
            return Read(value, shot.fov);
        // FilmCamera needs at least one point in each path.
        if (name == "eye")
            return Read(value, shot.eye) && !shot.eye.empty();
        if (name == "aim")
            return Read(value, shot.aim) && !shot.aim.empty();
        return name == "note";
    }

    std::string m_File;
    std::string m_Location;
    // Copied into each step as it is read. The reader of an included file starts with
    // DefaultTimeout again, not with this script's value.
    float m_Timeout = DefaultTimeout;
    bool m_HasMistakes = false;
};
}    // namespace

// `location` isn't only for messages: included files are looked up in its parent folder.
std::optional<Script> Script::FromText(std::string_view text, const std::string& location)
{
    const std::optional<Json> json = Json::Parse(text, location);
    return json ? ScriptReader(location).ReadScript(*json) : std::nullopt;
}

std::optional<Script> Script::FromFile(const std::string& path)
{
    const std::optional<std::string> text = engine::ReadFile(path);
    if (!text)
        engine::LogError("There is no script " + path);
    return text ? FromText(*text, path) : std::nullopt;
}
}    // namespace game
