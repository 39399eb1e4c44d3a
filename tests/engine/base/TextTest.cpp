/*
 * Checks text functions that work on UTF-8 by character instead of by byte, number parsing that
 * tells malformed text from values out of range, and the printing of values, alone or in numbered
 * placeholders. Placeholders that can't be filled stay in the text and are logged.
 */
#include "engine/base/Text.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Text, CountsAndCutsCharacters)
{
    // These are 14 bytes, but 8 characters.
    EXPECT_EQ(CharacterCount("Grüße 한국"), 8u);
    EXPECT_EQ(Substring("Grüße 한국", 2, 3), "üße");
    EXPECT_EQ(Substring("한국", 1), "국");
    EXPECT_EQ(Substring("한국", 5), "");
    EXPECT_EQ(FromCharacters(ToCharacters("aé한🏁")), "aé한🏁");
    // A sequence that is merely cut short, such as E2 82, becomes one replacement character. Where
    // the second byte is already impossible after the first, as in E0 80 80, each byte becomes its
    // own. F4 90 would lie above U+10FFFF, the last character, which F4 8F BF BF encodes.
    for (const auto& [damaged, characters] :
         {std::pair("a\xFF\xE2\x82", U"a\uFFFD\uFFFD"),
          {"\xE0\x80\x80", U"\uFFFD\uFFFD\uFFFD"},
          {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},
          {"\xE2\x82\x41", U"\uFFFDA"},
          {"\xF4\x90\xF4\x8F\xBF\xBF", U"\uFFFD\uFFFD\U0010FFFF"}})
        EXPECT_TRUE(ToCharacters(damaged) == characters) << damaged;
    EXPECT_EQ(Trim("\t\u3000 a b\u00A0\r\n"), "a b");
    EXPECT_EQ(Trim(" \u2003 "), "");
}

TEST(Text, ConvertsAndIgnoresCaseInAllAlphabets)
{
    EXPECT_EQ(ToUpper("kart é я ß"), "KART É Я ß");
    EXPECT_EQ(ToLower("KART É Я"), "kart é я");
    EXPECT_TRUE(EqualsIgnoringCase("Étoile", "éTOILE"));
    EXPECT_LT(CompareIgnoringCase("abc", "ABD"), 0);
    EXPECT_GT(CompareIgnoringCase("abcd", "ABC"), 0);
}

TEST(Text, ParsesNumbersAndFlagsAndRejectsInvalidOnes)
{
    EXPECT_EQ(ParseNumber<int>(" +42 ").Or(0), 42);
    EXPECT_EQ(ParseNumber<int>("-2147483648").Or(0), std::numeric_limits<int>::min());
    EXPECT_EQ(ParseNumber<int>("2147483648").status, ParseStatus::OutOfRange);
    EXPECT_EQ(ParseNumber<uint64_t>("18446744073709551615").Or(0), ~uint64_t(0));
    EXPECT_EQ(ParseNumber<float>("1e39").status, ParseStatus::OutOfRange);
    // Too small for a float counts as 0, not as an error; a failure would give the 1.
    EXPECT_EQ(ParseNumber<float>("1e-60").Or(1), 0);
    EXPECT_EQ(ParseNumber<float>("-.5").Or(0), -0.5f);
    // The whole text must be a number: "4x" and "1.5" are rejected, not cut to 4 and 1.
    for (const char* none : {"", " ", "x", "4x", "1.5", "1,000", "--1", "+-1", "0x10"})
        EXPECT_EQ(ParseNumber<int>(none).status, ParseStatus::NoNumber) << none;
    for (const char* none : {"", "nan", "inf", "1,5", "1.5.2", "e5", "+-1"})
        EXPECT_EQ(ParseNumber<double>(none).status, ParseStatus::NoNumber) << none;
    EXPECT_EQ(ParseFlag(" ON "), true);
    EXPECT_EQ(ParseFlag("False"), false);
    EXPECT_EQ(ParseFlag("2"), std::nullopt);
}

TEST(Text, PrintsFloatsWithAtMostSevenDigits)
{
    EXPECT_EQ(ToText(33.3f), "33.3");
    EXPECT_EQ(ToText(0.1f + 0.2f), "0.3");
    EXPECT_EQ(ToText(12345678.0f), "1.234568E+07");
    // The sign of a negative zero is dropped.
    EXPECT_EQ(ToText(-0.0f), "0");
    EXPECT_EQ(ToText(0.1 + 0.2), "0.3");
    EXPECT_EQ(ToText(std::numeric_limits<float>::infinity()), "Infinity");
}

TEST(Text, FormatReplacesPlaceholdersWithValues)
{
    EXPECT_EQ(Format("{1} {0} {1}", 1, "a"), "a 1 a");
    EXPECT_EQ(Format("{0:D2}:{1:00}:{2:00}", 7, 5.0f, 300), "07:05:300");
    EXPECT_EQ(Format("{0:D2} {1:X4} {1:x}", -5, 0xAB), "-05 00AB ab");
    EXPECT_EQ(Format("{0:0.##} {1:0.##} {2:0.##}", 1.5, 1023.999, 2.0), "1.5 1024 2");
    EXPECT_EQ(Format("{0:#,0} {1:#,0} {2:#,0}", 1234567, 0, -999), "1,234,567 0 -999");
    // 59.995f is stored as slightly less than 59.995 and still gives 60.00, so rounding starts
    // from its short decimal form. 2.5 rounds up to 3 and not to the even 2, and -0.04 loses its
    // sign when it becomes zero.
    EXPECT_EQ(Format("{0:f2} {0:0} {1:0} {2:0.0}", 59.995f, 2.5, -0.04f), "60.00 60 3 0.0");
    EXPECT_EQ(Format("{0:f3} {1:0.00}", 0.00049f, 1e-9), "0.000 0.00");
    // Widths count characters, so é gets three spaces although it has two bytes. A negative width
    // aligns to the left, and doubled braces print one.
    EXPECT_EQ(Format("[{0,4}|{1,-4}] {{{0}}}", 7, "é"), "[   7|é   ] {7}");
    EXPECT_EQ(Format("{0} {1}", true, 0.1f), "True 0.1");
    EXPECT_EQ(Format("{0:00.00}s", 3.14159f), "03.14s");
}

TEST(Text, LogsPlaceholdersWithoutAValue)
{
    const LogCapture log;
    EXPECT_EQ(Format("{0}%"), "{0}%");
    EXPECT_EQ(Format("{0} {x} {1} {", 5), "5 {x} {1} {");
    EXPECT_EQ(Format("{0:what}", 5), "{0:what}");
    // Three calls give three lines, although the second leaves several placeholders unfilled.
    EXPECT_EQ(log.Lines(), 3);
}
