/*
 * Creates tweens that read and write their value through functions supplied by the caller. The
 * factories only fill a motion and hand it to a Tween; the start value is read later, when Begin
 * settles both ends. Apply then computes a value between them from the eased fraction and sets it.
 * Numbers are interpolated, while texts are replaced character by character from the left.
 */
#include "engine/tween/ValueTweens.h"

#include "engine/base/Markup.h"
#include "engine/base/Text.h"
#include "engine/math/Random.h"
#include "engine/tween/Motion.h"

namespace engine
{
namespace
{
struct NumbersMotion : Motion
{
    std::function<Numbers()> get;
    std::function<void(const Numbers&)> set;
    Numbers endValue{0}, from{0}, to{0};

    void Begin() override
    {
        from = get();
        // From 10 with an end value of 5, a relative tween runs to 15. Reversed, it runs from 15
        // to 10.
        to = isRelative ? from + endValue : endValue;
        if (isFrom)
            std::swap(from, to);
    }

    void Apply(float fraction, int roundsAdded) override
    {
        const double progress = double(fraction) + roundsAdded;
        // Uses the exact end at 1, free of rounding errors. Eases and added rounds can go past the
        // end: from 0 to 10, a fraction of 0.5 with 2 rounds added gives 25.
        const Numbers value = progress == 1 ? to : from + (to - from) * progress;
        set(isSnapped ? glm::round(value) : value);
    }

    float Distance() const override { return float(glm::distance(from, to)); }
};

// A text split into displayed characters. A tag belongs to the character after it.
class Letters
{
public:
    Letters() = default;
    Letters(std::string_view text, bool hasMarkup) : m_Text(ToCharacters(text))
    {
        // Stores where each displayed character ends. With a tag of 3 characters before "Hi", the
        // ends are 4 and 5, so First(1) includes the tag.
        for (size_t at = 0; at < m_Text.size();)
            if (const size_t tag =
                    hasMarkup ? TagAt(std::u32string_view(m_Text).substr(at)).length : 0)
                at += tag;
            else
                m_CharacterEnds.push_back(++at);
    }

    size_t Count() const { return m_CharacterEnds.size(); }
    std::u32string First(size_t count) const { return m_Text.substr(0, End(count)); }
    std::u32string After(size_t count) const { return m_Text.substr(End(count)); }

private:
    size_t End(size_t count) const
    {
        // The full size also covers tags after the last character, which have no end of their own.
        return count >= Count() ? m_Text.size() : count == 0 ? 0 : m_CharacterEnds[count - 1];
    }

    std::u32string m_Text;
    std::vector<size_t> m_CharacterEnds;
};

std::u32string CharactersOf(const TextReveal& reveal)
{
    const std::u32string upper = U"ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    const std::u32string lower = U"abcdefghijklmnopqrstuvwxyz";
    const std::u32string digits = U"0123456789";
    switch (reveal.scramble)
    {
    case Scramble::None:
        return {};
    case Scramble::Uppercase:
        return upper;
    case Scramble::Lowercase:
        return lower;
    case Scramble::Digits:
        return digits;
    case Scramble::Custom:
        if (!reveal.characters.empty())
            return ToCharacters(reveal.characters);
        break;
    case Scramble::All:
        break;
    }
    return upper + lower + digits;
}

struct TextMotion : Motion
{
    std::function<std::string()> get;
    std::function<void(const std::string&)> set;
    std::string endValue;
    bool hasMarkup = false;
    std::u32string randomCharacters;
    Random random;    // a separate generator, so that a label can't change a race

    std::string before;    // the old text, which a relative tween keeps
    Letters from, to;

    void Begin() override
    {
        // A relative tween writes the new text after the old one, so it has nothing to replace.
        before = isRelative ? get() : "";
        from = Letters(isRelative ? "" : get(), hasMarkup);
        to = Letters(endValue, hasMarkup);
        if (isFrom)
            std::swap(from, to);
    }

    void Apply(float fraction, int roundsAdded) override
    {
        // Clamped, as eases may leave the range from 0 to 1. Half of 5 characters rounds up to 3.
        const auto part = [fraction](const Letters& letters)
        { return size_t(std::lround(Clamp(fraction, 0.0f, 1.0f) * float(letters.Count()))); };
        const size_t written = part(to);
        std::u32string text = to.First(written);
        // Old text that is longer than the new one shrinks along the way. Replacing 10 characters
        // by 4, a fraction of 0.5 shows 2 new ones and the last 5 old ones.
        if (randomCharacters.empty())
            text += from.After(std::max(written, part(from)));
        else
            for (size_t i = written; i < to.Count(); ++i)
                text += randomCharacters[size_t(random.Range(0, int(randomCharacters.size()) - 1))];
        set(before + FromCharacters(text));
    }

    // Sets the start text itself, as Apply with 0 would show random characters in a scrambled
    // tween.
    void Rewind() override { set(before + FromCharacters(from.First(from.Count()))); }
    // Makes the speed of a tween timed by speed count displayed characters of the new text per
    // second.
    float Distance() const override { return float(to.Count()); }
};
}    // namespace

Tween TweenNumbers(Thing& target, std::function<Numbers()> get,
                   std::function<void(const Numbers&)> set, const Numbers& end, float seconds)
{
    auto motion = std::make_unique<NumbersMotion>();
    motion->get = std::move(get);
    motion->set = std::move(set);
    motion->endValue = end;
    return Tween(target, std::move(motion), seconds);
}

Tween TweenText(Thing& target, std::function<std::string()> get,
                std::function<void(const std::string&)> set, std::string end, float seconds,
                TextReveal reveal)
{
    auto motion = std::make_unique<TextMotion>();
    motion->get = std::move(get);
    motion->set = std::move(set);
    motion->endValue = std::move(end);
    motion->hasMarkup = reveal.hasMarkup;
    motion->randomCharacters = CharactersOf(reveal);
    return Tween(target, std::move(motion), seconds);
}
}    // namespace engine
