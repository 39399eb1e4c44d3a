/*
 * Looks up the text for m_LocalizedKey in the current language and hands it to the base label,
 * again after each language change. A non-empty key marks the text as localized; the raw and
 * untrusted setters clear it, so later refreshes leave their text alone. Localized and raw text
 * both pass through ShowTrustedText, which undoes the markup lock that untrusted text leaves
 * behind.
 */
#include "game/ui/widgets/UILocalizedLabel.h"

#include "game/data/YxLocalization.h"

namespace game
{
DESCRIBE(UILocalizedLabel, m_LocalizedKey, OnLanguageChange)

void UILocalizedLabel::OnCreate()
{
    Super::OnCreate();
    RefreshText();
}

void UILocalizedLabel::SetText(const std::string& key)
{
    m_LocalizedKey = key;
    RefreshText();
}

void UILocalizedLabel::SetParameters(Parameters parameters)
{
    if (m_LocalizedKey.empty())
        return;
    m_Param = std::move(parameters);
    RefreshText();
}

void UILocalizedLabel::RefreshText()
{
    if (m_LocalizedKey.empty())
        return;
    const YxLocalization& texts = YxLocalization::Get();
    const std::string* const text = texts.GetText(m_LocalizedKey);
    if (text && !text->empty())
        ShowTrustedText(m_Param ? engine::FormatWith(*text, *m_Param) : *text);
    else
        ShowTrustedText("No Text for key: " + m_LocalizedKey +
                        " / Locale: " + engine::EnumName(texts.Locale()));
}

void UILocalizedLabel::SetRawText(const std::string& text)
{
    m_LocalizedKey.clear();
    ShowTrustedText(text);
}

void UILocalizedLabel::SetUntrustedText(const std::string& text)
{
    m_LocalizedKey.clear();
    // A second untrusted text in a row may find markup already off, so |= keeps the note that it
    // was on before the first.
    m_IsMarkupDisabled |= HasMarkup();
    Label::SetUntrustedText(text);
}

void UILocalizedLabel::SetUntrustedTextOr(const std::string& untrustedText,
                                          const std::string& keyIfEmpty)
{
    if (untrustedText.empty())
        SetText(keyIfEmpty);
    else
        SetUntrustedText(untrustedText);
}

void UILocalizedLabel::ShowTrustedText(const std::string& text)
{
    // Markup comes back only if it was noted as on, so a label designed without markup stays that
    // way.
    if (std::exchange(m_IsMarkupDisabled, false))
        SetMarkup(true);
    Label::SetText(text);
}

void UILocalizedLabel::CheckContent(engine::FieldReader& file) const
{
    Super::CheckContent(file);
    if (!m_LocalizedKey.empty() && !YxLocalization::Get().GetText(m_LocalizedKey))
        file.ReportProblem("there is no text " + m_LocalizedKey);
}
}    // namespace game
