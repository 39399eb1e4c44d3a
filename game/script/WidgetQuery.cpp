/*
 * Finds the scene objects that a script's query means, and explains in one line why the script
 * can't go on yet. The checks build on FindShown, which matches the path, drops hidden objects and
 * those with the wrong text, and puts the rest into reading order. For touches, the remaining
 * objects are then tried at one or more pixels through TouchRouter, so the answer depends on what
 * a finger would hit there. Nothing is kept between calls: a new call searches the current scenes
 * again.
 */
#include "game/script/WidgetQuery.h"

#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "engine/widget/InterfaceCamera.h"
#include "engine/widget/picture/Sprite.h"
#include "engine/widget/text/Label.h"
#include "engine/widget/touch/TouchArea.h"
#include "engine/widget/touch/TouchRouter.h"
#include "game/data/YxLocalization.h"

namespace game
{
using namespace engine;

namespace
{
// Recurses up to the root, so the result reads from the root down, such as "Canvas/Popup/Ok", with
// no leading slash.
std::string PathOf(const SceneObject& object)
{
    return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.Name();
}

// Quotes, escapes and shortens the text, so that a message stays on one line.
std::string Quoted(const std::string& text)
{
    // The cut comes before the quoting, so the closing quote is never lost, and escapes can make
    // the result longer than this.
    constexpr size_t MaxCharacters = 200;
    JsonWriter json;
    json.Value(FromCharacters(ToCharacters(Substring(text, 0, MaxCharacters))));
    return json.Text();
}

// Matches the names from last to first while climbing from the object. For "Popup/Ok", an object
// "Ok" under "Panel" under "Popup" matches: "Ok" is removed, "Panel" is skipped, "Popup" is
// removed, and no name is left. `names` must not be empty, because back() is called on it at once;
// FindAllByPath tests for the empty path first.
bool HasPath(const SceneObject& object, std::vector<std::string_view> names)
{
    if (object.Name() != names.back())
        return false;
    for (const SceneObject* node = &object; node && !names.empty(); node = node->Parent())
        if (node->Name() == names.back())
            names.pop_back();
    return names.empty();
}

// Returns the root objects if the path is empty.
std::vector<SceneObject*> FindAllByPath(const std::string& path)
{
    const std::vector<std::string_view> names = Split(path, '/');
    std::vector<SceneObject*> found;
    for (const Scene* const scene : World::Get().Scenes())
        for (SceneObject* const root : scene->Roots())
            for (SceneObject* const object : root->Subtree())
                if (path.empty() ? object == root : HasPath(*object, names))
                    found.push_back(object);
    return found;
}

// An object with a TouchBox counts as shown as soon as it is active in the tree. Only the others
// must pass ReasonHidden.
std::string WhyHidden(const SceneObject& object)
{
    if (object.Get<TouchBox>() && object.IsActiveInTree())
        return {};
    return ReasonHidden(object);
}

// Empty if one of the object's labels shows the text.
std::string WhyTextDiffers(const SceneObject& object, const std::string& text)
{
    std::string others;
    for (const Label* const label : object.GetAllInSubtree<Label>())
    {
        // A hidden label neither satisfies the query nor appears in the message.
        if (!ReasonHidden(label->Object()).empty())
            continue;
        if (label->Text() == text)
            return {};
        others += (others.empty() ? "" : ", ") + Quoted(label->Text());
    }
    return PathOf(object) + " shows " + (others.empty() ? "no text" : others);
}

struct SearchResult
{
    std::vector<SceneObject*> objects;    // in reading order
    std::string whyNothingFound;
};

// If nothing qualifies, `objects` is empty and `whyNothingFound` gives the most useful reason. If
// objects were found, that text means nothing and callers must not report it.
SearchResult FindShown(const WidgetQuery& query)
{
    std::optional<std::string> text = query.text;
    if (!query.textKey.empty())
    {
        // A key takes precedence over `text`. An unknown key throws instead of returning a reason,
        // because a reason would tell the script to keep waiting.
        const std::string* const known = YxLocalization::Get().GetText(query.textKey);
        if (!known)
            throw std::invalid_argument("there is no text " + query.textKey);
        text = *known;
    }

    SearchResult shown;
    std::string whyHidden = "nothing is named " + query.path, whyWrong;
    for (SceneObject* const object : FindAllByPath(query.path))
    {
        // With an empty path the objects are scene roots, which stand for the whole screen and
        // aren't tested for visibility.
        if (const std::string why = query.path.empty() ? "" : WhyHidden(*object); !why.empty())
            whyHidden = PathOf(*object) + " isn't shown: " + why;
        else if (const std::string wrong = text ? WhyTextDiffers(*object, *text) : "";
                 !wrong.empty())
            whyWrong = whyWrong.size() > wrong.size() ? whyWrong : wrong;
        else
            shown.objects.push_back(object);
    }
    // An object that is shown with the wrong text is closer to the target than a hidden one, so
    // its reason wins. Among several wrong texts, the longest message was kept above.
    shown.whyNothingFound = whyWrong.empty() ? whyHidden : whyWrong;

    std::ranges::stable_sort(shown.objects, {},
                             [](const SceneObject* object)
                             {
                                 // Pixel y grows upwards, so the negated centre puts higher
                                 // objects first. Rounding lets objects in one row compare by x:
                                 // centres at 300.2 and 299.8 both become 300, and the left one
                                 // comes first.
                                 const Rect area = ScreenRectOf(*object).value_or(Rect());
                                 return std::pair(-std::round(area.y + area.height / 2), area.x);
                             });
    // `nth` counts only the objects that passed all tests, in reading order. With three of them, 2
    // picks index 1, while 4 leaves none and reports "only 3 of that name are shown". If there
    // were none to begin with, the earlier reason stays.
    if (query.nth > 0 && !shown.objects.empty())
    {
        shown.whyNothingFound = Format("only {0} of that name are shown", shown.objects.size());
        shown.objects = size_t(query.nth) <= shown.objects.size()
                            ? std::vector{shown.objects[size_t(query.nth) - 1]}
                            : std::vector<SceneObject*>();
    }
    return shown;
}

// Returns the pixels at which a script can try to touch the object, best candidates first. There
// are several, because part of the object may be covered or clipped.
std::vector<glm::vec2> TouchCandidates(const SceneObject& object,
                                       const std::optional<glm::vec2>& at)
{
    std::vector<glm::vec2> pixels;
    if (const TouchBox* const box = object.Get<TouchBox>())
    {
        // A TouchBox lies in the world, so it has one candidate for each camera that draws its
        // layer; `at` has no effect here. Layer 5, for example, is tested with the bit 1 << 5 =
        // 32.
        for (const Camera* const camera : Camera::AllInDrawingOrder())
            if (camera->Layers() & (1u << object.Layer()))
                pixels.emplace_back(camera->WorldToScreen(object.PointToWorld(box->centre)));
    }
    else if (const std::optional<Rect> area = ScreenRectOf(object))
    {
        const auto add = [&](const glm::vec2& fraction) {
            pixels.emplace_back(area->x + fraction.x * area->width,
                                area->y + fraction.y * area->height);
        };
        // A position given by the script is the only candidate, so the touch never moves
        // elsewhere. Otherwise 25 points are tried, from the centre outwards: in an area with x =
        // 100 and width = 200, the fractions 0.5 and 0.3 give x = 200 and x = 160.
        if (at)
            add(*at);
        else
            for (const float y : {0.5f, 0.3f, 0.7f, 0.1f, 0.9f})
                for (const float x : {0.5f, 0.3f, 0.7f, 0.1f, 0.9f})
                    add({x, y});
    }
    std::erase_if(pixels,
                  [](const glm::vec2& pixel)
                  {
                      return std::min(pixel.x, pixel.y) < 0 || pixel.x > float(Screen::Width()) ||
                             pixel.y > float(Screen::Height());
                  });
    return pixels;
}

// If `wanted` is a caption on a button, hitting the button counts, too.
bool HitsWidget(const SceneObject& hit, const SceneObject& wanted)
{
    const TouchArea* const touchArea = wanted.GetAtOrAbove<TouchArea>();
    return hit.IsBelow(wanted) || (touchArea && &touchArea->Object() == &hit);
}

// Writes `pixel` only on success, with the first candidate that hits the widget. Otherwise the
// reason is worked out from the best candidate alone.
std::string WhyNotHit(const SceneObject& object, const WidgetQuery& query, int finger,
                      glm::vec2& pixel)
{
    const std::vector<glm::vec2> pixels = TouchCandidates(object, query.at);
    if (pixels.empty())
        return PathOf(object) + " has no place on the screen";
    for (const glm::vec2& each : pixels)
        if (const SceneObject* const hit = TouchRouter::HitAt(each, finger);
            hit && HitsWidget(*hit, object))
        {
            pixel = each;
            return {};
        }

    // This is tested before looking for a cover, because a UI without input would otherwise be
    // reported as a widget that accepts no touches. Finger 0 counts as the mouse.
    const InterfaceCamera* const camera = InterfaceCamera::Showing(object);
    if (camera && !(finger == 0 ? camera->takesMouse : camera->takesTouches))
        return "the UI accepts no input";
    const SceneObject* const hit = TouchRouter::HitAt(pixels.front(), finger);
    // An object above the widget in the tree isn't a cover: hitting it means that the widget
    // itself takes no touches.
    const bool isCovered = hit && !object.IsBelow(*hit);
    return PathOf(object) + (isCovered ? " is covered by " + PathOf(*hit) : " accepts no touches");
}
}    // namespace

std::string WidgetQuery::WhyNotShown() const
{
    const SearchResult shown = FindShown(*this);
    return shown.objects.empty() ? shown.whyNothingFound : "";
}

std::string WidgetQuery::WhyStillShown() const
{
    const SearchResult shown = FindShown(*this);
    return shown.objects.empty() ? "" : PathOf(*shown.objects.front()) + " is still shown";
}

std::string WidgetQuery::WhyNotTouchable(int finger, glm::vec2& pixel) const
{
    // An empty path means the screen itself, so no object is searched or hit. Without `at`, a
    // screen of 1920x1080 gives the pixel 960,540.
    if (path.empty())
    {
        pixel = at.value_or(glm::vec2(0.5f)) * glm::vec2(Screen::Width(), Screen::Height());
        return {};
    }
    const SearchResult shown = FindShown(*this);
    std::string whyNothingFound = shown.whyNothingFound;
    const SceneObject* found = nullptr;
    for (const SceneObject* const object : shown.objects)
    {
        // Objects that can't be touched don't make the query ambiguous. Two touchable ones do,
        // unless one lies below the other, as a caption does in its button. Setting `nth` avoids
        // this, since FindShown then returns one object at most.
        if (const std::string why = WhyNotHit(*object, *this, finger, pixel); !why.empty())
            whyNothingFound = why;
        else if (found && !object->IsBelow(*found) && !found->IsBelow(*object))
            return "it may mean " + PathOf(*found) + " or " + PathOf(*object);
        else
            found = object;
    }
    return found ? "" : whyNothingFound;
}

std::vector<std::string> WidgetQuery::List() const
{
    std::vector<std::string> lines;
    for (SceneObject* const top : FindShown(*this).objects)
        for (const SceneObject* const object : top->Subtree(Search::ActiveOnly))
        {
            std::string details;
            if (const Label* const label = object->Get<Label>())
                details += "  " + Quoted(label->Text());
            if (const Sprite* const sprite = object->Get<Sprite>())
                details += "  sprite " + sprite->SpriteName();
            if (const TouchArea* const area = object->Get<TouchArea>(); area && area->IsRunning())
                details += "  accepts touches";
            // Objects without details are never listed, so their rectangle isn't computed.
            const auto area = details.empty() ? std::nullopt : ScreenRectOf(*object);
            if (area && ReasonHidden(*object).empty())
                lines.push_back(Format("{0}  at {1:F0},{2:F0} {3:F0}x{4:F0}{5}", PathOf(*object),
                                       area->x, area->y, area->width, area->height, details));
        }
    return lines;
}
}    // namespace game
