// A label whose text is set by key and follows the language.
//
//     label.SetText("FText_Seconds", 12);
#pragma once

#include "engine/base/Format.h"
#include "engine/widget/text/Label.h"

namespace game
{
class UILocalizedLabel : public engine::Label
{
    COMPONENT(UILocalizedLabel, engine::Label)

public:
    using Parameters = std::vector<engine::FormatValue>;

    std::string m_LocalizedKey;    // if empty, the label keeps its text

    void SetText(const std::string& key);    // keeps the values for {0}, {1} ...
    template <class First, class... Rest>
    void SetText(const std::string& key, const First& first, const Rest&... rest)
    {
        m_Param = Parameters{first, rest...};
        SetText(key);
    }
    void SetParameters(Parameters parameters);    // ignored if the label has no text key
    void RefreshText();

    // These set the text itself instead of a key. Untrusted text, such as that of players and
    // servers, is shown without interpreting its markup.
    void SetRawText(const std::string& text);
    void SetUntrustedText(const std::string& text);
    void SetUntrustedTextOr(const std::string& untrustedText, const std::string& keyIfEmpty);

    void CheckContent(engine::FieldReader& file) const override;

protected:
    void OnCreate() override;

private:
    void OnLanguageChange() { RefreshText(); }
    void ShowTrustedText(const std::string& text);

    std::optional<Parameters> m_Param;
    bool m_IsMarkupDisabled = false;
};
}    // namespace game
