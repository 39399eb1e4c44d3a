/*
 * Collects the buttons, boxes and labels that callers submit in each frame, paints them as an
 * overlay and turns finished touches into clicks. The public functions add to one shared UiState,
 * whose input callback starts a frame by setting the old elements aside and gathering new clicks.
 * Painting happens separately, through Graphics::s_Overlay, and lays out each text into lines of
 * coloured pieces. Callers give rectangles from the upper left corner, but elements are stored
 * from the lower left corner, like touches.
 */
#include "engine/input/ImmediateUi.h"

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/render/Font.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"

#include <map>

namespace engine
{
namespace
{
using Line = ImmediateUi::Line;
using Alignment = ImmediateStyle::Alignment;

// --- texts ---

std::optional<Colour> ColourNamed(std::string_view name)
{
    static const std::map<std::string_view, Colour> colours{{"red", {1, 0.2f, 0.2f, 1}},
                                                            {"yellow", {1, 1, 0, 1}},
                                                            {"magenta", {1, 0, 1, 1}},
                                                            {"green", {0, 1, 0, 1}},
                                                            {"white", {1, 1, 1, 1}}};
    const auto found = colours.find(name);
    return found == colours.end() ? std::nullopt : std::optional(found->second);
}

// Splits a line into pieces of one colour. An unclosed tag ends with the line; unknown tags are
// shown as text.
Line SplitByColour(std::string_view line, const Colour& defaultColour)
{
    constexpr std::string_view Opening = "<color=";
    constexpr std::string_view Closing = "</color>";
    // A stack, so that tags can be nested. The default colour at the bottom is never popped, so a
    // closing tag without an opening one is shown as text.
    std::vector<Colour> colours{defaultColour};
    Line pieces{{"", defaultColour}};
    while (!line.empty())
    {
        const size_t end = line.starts_with(Opening) ? line.find('>') : line.npos;
        const std::optional<Colour> opened =
            end == line.npos ? std::nullopt
                             : ColourNamed(line.substr(Opening.size(), end - Opening.size()));
        if (opened)
            colours.push_back(*opened);
        else if (line.starts_with(Closing) && colours.size() > 1)
            colours.pop_back();
        else
        {
            // The search starts at 1 so that a '<' that begins no valid tag is taken as text. From
            // 0 it would be found at once, nothing would be removed and the loop would never end.
            const std::string_view plain = line.substr(0, line.find('<', 1));
            pieces.back().text += plain;
            line.remove_prefix(plain.size());
            continue;
        }
        line.remove_prefix(opened ? end + 1 : Closing.size());
        pieces.push_back({"", colours.back()});
    }
    std::erase_if(pieces,
                  [](const ImmediateUi::ColouredText& piece) { return piece.text.empty(); });
    return pieces;
}

float WidthOf(std::string_view text, const ImmediateStyle& style)
{
    return Font::Standard() ? Font::Standard()->Measure(text, float(style.fontSize)).x : 0;
}

float WidthOf(const Line& line, const ImmediateStyle& style)
{
    float width = 0;
    for (const ImmediateUi::ColouredText& piece : line)
        width += WidthOf(piece.text, style);
    return width;
}

// Wraps between words, and inside words wider than the box.
void AddWrapped(std::vector<Line>& lines, const Line& line, const ImmediateStyle& style,
                float width)
{
    lines.emplace_back();
    float lineWidth = 0;
    const auto add = [&](std::string_view text, const Colour& colour)
    {
        const float textWidth = WidthOf(text, style);
        // An overflow starts a new line only if the current one has some width, so a character
        // wider than the box leaves no empty line before it. With a width of 100, 80 used and a
        // word of 30, the word moves to a new line.
        if (lineWidth + textWidth > width && std::exchange(lineWidth, 0) > 0)
            lines.emplace_back();
        lineWidth += textWidth;
        lines.back().push_back({std::string(text), colour});
    };
    for (const auto& [text, colour] : line)
        for (size_t from = 0, to = 0; from < text.size(); from = to)
        {
            // A word includes the space after it: "go on" gives "go " and "on". If no space
            // follows, find returns npos and the minimum leads to the end of the text.
            to = std::min(text.find(' ', from), text.size() - 1) + 1;
            const std::string_view word = std::string_view(text).substr(from, to - from);
            if (WidthOf(word, style) <= width)
                add(word, colour);
            else
                for (const char32_t character : ToCharacters(word))
                    add(FromCharacters(std::u32string(1, character)), colour);
        }
}

// Returns up to count + 1 lines, searching backwards. For "a\nb\nc" and a count of 1, `from` goes
// from 5 to 4 to 2, which leaves "b\nc". Searching from `from - 2` skips the newline that ends the
// previous line; below 2 that would wrap around.
std::string_view LastLines(std::string_view text, int count)
{
    size_t from = text.size();
    for (int line = 0; line <= count && from > 0; ++line)
        from = from < 2 ? 0 : text.rfind('\n', from - 2) + 1;
    return text.substr(from);
}

// --- elements and clicks ---

struct Element
{
    Rect pixels;    // from the lower left corner
    std::string text;
    ImmediateStyle style;
    bool isButton = false;

    void Paint(Canvas& canvas) const;
};

void Element::Paint(Canvas& canvas) const
{
    if (style.background.a > 0)
        canvas.AddRect({Texture::White()}, pixels, style.background);
    const Font& font = *Font::Standard();
    const float lineHeight = font.Measure("", float(style.fontSize)).y;
    // Only the last lines of such a box can be seen, so a long text needn't be laid out in full. A
    // box 50 high with lines of 20 gets 2 + 1 lines, the extra one for the strip at the top.
    const bool showsLastLines =
        style.clips && style.alignment == Alignment::LowerLeft && lineHeight > 0;
    const std::vector<Line> lines = ImmediateUi::LayOut(
        showsLastLines ? LastLines(text, int(pixels.height / lineHeight)) : text, style,
        pixels.width);
    // Negative if the text is higher than the box. With LowerLeft, the first line then starts
    // above the box, and the last one still ends at its lower edge.
    const float spare = pixels.height - lineHeight * float(lines.size());
    const bool isCentred =
        style.alignment == Alignment::Centre || style.alignment == Alignment::UpperCentre;
    float top = pixels.y + pixels.height -
                (style.alignment == Alignment::LowerLeft ? spare
                 : style.alignment == Alignment::Centre  ? spare / 2
                                                         : 0);

    canvas.SetClip(style.clips ? std::optional(Canvas::Clip{pixels, pixels}) : std::nullopt);
    for (const Line& line : lines)
    {
        float left =
            pixels.x + (isCentred ? std::round((pixels.width - WidthOf(line, style)) / 2) : 0);
        if (canvas.CanShow({pixels.x, top - lineHeight, pixels.width, lineHeight}))
            for (const ImmediateUi::ColouredText& piece : line)
            {
                font.Write(canvas, piece.text, float(style.fontSize), {left, top}, piece.colour);
                if (&piece != &line.back())
                    left += WidthOf(piece.text, style);
            }
        top -= lineHeight;
    }
    // The next element paints its background before it sets its own clip, so this one must not
    // remain.
    canvas.SetClip(std::nullopt);
}

// Collects the elements and clicks of each frame. There is one UiState per world.
class UiState
{
public:
    // Null if nothing has created a UiState yet. The pointer outlives the temporary lock because
    // the frame callback keeps the object alive.
    static UiState* Find() { return s_UiState.lock().get(); }
    static UiState& Get()
    {
        if (s_UiState.expired())
        {
            // The world's frame callback owns the UiState.
            const auto uiState = std::make_shared<UiState>();
            World::Get().AddPhaseCallback(Phase::Input, [uiState] { uiState->BeginFrame(); });
            s_UiState = uiState;
        }
        return *Find();
    }

    UiState()
    {
        // Paints in the order of the calls, so later elements cover earlier ones. The callback
        // uses `this`, so the destructor must remove it.
        Graphics::s_Overlay = [this](Canvas& canvas)
        {
            for (const Element& element : m_Elements)
                element.Paint(canvas);
        };
    }
    ~UiState() { Graphics::s_Overlay = nullptr; }

    // Flips the rectangle vertically: on a screen 600 high, y 10 with height 20 becomes y 570. The
    // returned reference is only valid until the next Add, which may move the elements.
    const Rect& Add(const Rect& rect, std::string text, const ImmediateStyle& style, bool isButton)
    {
        const Rect pixels{rect.x, float(Screen::Height()) - rect.y - rect.height, rect.width,
                          rect.height};
        return m_Elements.emplace_back(Element{pixels, std::move(text), style, isButton}).pixels;
    }
    const std::vector<Element>& Elements() const { return m_Elements; }
    const std::vector<Element>& LastElements() const { return m_LastElements; }

    // Returns whether the area was clicked. Each click counts for one button only.
    bool TakeClick(const Rect& pixels)
    {
        // The touch must begin and end in the area, so dragging onto or off a button is no click.
        // Where buttons overlap, the one called first takes the click.
        return std::erase_if(m_Clicks,
                             [&](const Click& click) {
                                 return Contains(pixels, click.down) && Contains(pixels, click.up);
                             }) > 0;
    }

private:
    struct Click
    {
        glm::vec2 down, up;
    };

    void BeginFrame()
    {
        m_LastElements = std::exchange(m_Elements, {});
        m_Clicks.clear();
        // Cancelled touches make no click. The test for a known id skips touches that began before
        // this UiState existed.
        for (const Touch& touch : Input::Get().Touches())
            if (touch.phase == TouchPhase::Began)
                m_Fingers[touch.id] = touch.position;
            else if (touch.phase == TouchPhase::Ended && m_Fingers.contains(touch.id))
                m_Clicks.push_back({m_Fingers[touch.id], touch.position});
    }

    inline static std::weak_ptr<UiState> s_UiState;
    std::vector<Element> m_Elements;
    std::vector<Element> m_LastElements;
    std::map<int, glm::vec2> m_Fingers;    // where each touch began
    std::vector<Click> m_Clicks;
};

const Element* FindElement(const std::vector<Element>& elements, const auto& fits)
{
    const auto found = std::ranges::find_if(elements, fits);
    return found == elements.end() ? nullptr : &*found;
}
}    // namespace

bool ImmediateUi::Button(const Rect& rect, std::string caption, const ImmediateStyle& style)
{
    UiState& uiState = UiState::Get();
    return uiState.TakeClick(uiState.Add(rect, std::move(caption), style, true));
}

void ImmediateUi::Box(const Rect& rect, std::string text, const ImmediateStyle& style)
{
    UiState::Get().Add(rect, std::move(text), style, false);
}

void ImmediateUi::Label(const Rect& rect, std::string text, ImmediateStyle style)
{
    // Paint draws no background if its alpha is 0.
    style.background.a = 0;
    Box(rect, std::move(text), style);
}

// Finds only buttons already submitted in this frame, and the first if several match.
// "<color=red>Go</color>" is found as "Go".
std::optional<Rect> ImmediateUi::FindButton(std::string_view caption)
{
    const auto isWantedButton = [caption](const Element& element)
    {
        std::string plain;
        for (const ColouredText& piece : SplitByColour(element.text, {}))
            plain += piece.text;
        return element.isButton && plain == caption;
    };
    const Element* const button = FindElement(UiState::Get().Elements(), isWantedButton);
    return button ? std::optional(button->pixels) : std::nullopt;
}

bool ImmediateUi::Shows(std::string_view text)
{
    return FindElement(UiState::Get().Elements(), [text](const Element& element)
                       { return element.text.find(text) != element.text.npos; });
}

// Also checks the previous frame's elements, because this frame's may not exist yet.
bool ImmediateUi::HadButtonAt(const glm::vec2& pixel)
{
    const auto isButtonAtPixel = [&](const Element& element)
    { return element.isButton && Contains(element.pixels, pixel); };
    // Find rather than Get, so that asking doesn't create a UiState.
    const UiState* const uiState = UiState::Find();
    return uiState && (FindElement(uiState->Elements(), isButtonAtPixel) ||
                       FindElement(uiState->LastElements(), isButtonAtPixel));
}

std::vector<Line> ImmediateUi::LayOut(std::string_view text, const ImmediateStyle& style,
                                      float width)
{
    // A final newline ends the last line instead of starting an empty one.
    if (text.ends_with('\n'))
        text.remove_suffix(1);
    std::vector<Line> lines;
    // Tags are removed before measuring, so they take up no width. Lines that fit are kept whole
    // even if the style wraps.
    for (const std::string_view source : Split(text, '\n'))
        if (Line line = SplitByColour(source, style.colour);
            style.wraps && WidthOf(line, style) > width)
            AddWrapped(lines, line, style, width);
        else
            lines.push_back(std::move(line));
    return lines;
}
}    // namespace engine
