/*
 * Checks the text helpers where they easily go wrong: number formats, damaged UTF-8, letters
 * beyond ASCII, and empty or repeated pieces in splitting and replacing.
 */
#include <gtest/gtest.h>

#include <clocale>

TEST(Text, NumbersAreShortAndKnowNoLocale) {
  // Vietnamese writes a decimal comma, which would show up in any conversion that follows the C
  // locale.
  std::setlocale(LC_ALL, "vi_VN.UTF-8");
  EXPECT_EQ(ToText(0.1f), "0.1");
  EXPECT_EQ(ToText(2.0), "2");
  EXPECT_EQ(ToText(12345678.0f), "12345678");
  EXPECT_EQ(ParseFloat("0.5"), 0.5f);
  std::setlocale(LC_ALL, "C");

  // Surrounding spaces, trailing letters and a number too large for an int are all refused, not
  // cut down to what fits.
  for (auto text : {"", " 5", "5 ", "5x", "99999999999", "nan"}) {
    EXPECT_FALSE(ParseInt(text)) << text;
  }
  EXPECT_FALSE(ParseFloat("inf"));
  EXPECT_EQ(ParseInt("-12"), -12);
}

TEST(Text, ThousandsAreSeparatedForDisplay) {
  EXPECT_EQ(WithThousands(999, false), "999");
  EXPECT_EQ(WithThousands(1234567, false), "1,234,567");
  // The flag swaps the comma for a point, and the sign isn't counted as a digit, so no separator
  // follows it.
  EXPECT_EQ(WithThousands(-123456, true), "-123.456");
}

TEST(Text, Utf8SurvivesAndDamageBecomesOneSign) {
  const std::string name = "Nguyễn ö🎈";
  EXPECT_EQ(ToUtf8(FromUtf8(name)), name);
  // \xc3 opens a sequence of two bytes that never comes, which gives one sign; below, each of the
  // two bad bytes gives its own.
  EXPECT_EQ(FromUtf8("a\xc3"), U"a\ufffd");
  EXPECT_EQ(FromUtf8("\xc0\x80z"), U"\ufffd\ufffdz");  // overlong
}

TEST(Text, LettersOfAllLanguagesAreLetters) {
  for (char32_t c : U"aZ9ễöЖ日") {
    // The loop also visits the zero that ends the literal, which is no letter.
    EXPECT_EQ(IsLetterOrDigit(c), c != 0) << static_cast<unsigned>(c);
  }
  for (char32_t c : U" _-.×🎈") EXPECT_FALSE(IsLetterOrDigit(c)) << static_cast<unsigned>(c);
}

TEST(Text, SplitsAndReplaces) {
  EXPECT_EQ(Split("a,,b", ','), (std::vector<std::string>{"a", "", "b"}));
  // Empty text is one empty piece, not none.
  EXPECT_EQ(Split("", ','), std::vector<std::string>{""});
  // What was put in isn't searched again, or this would never end.
  EXPECT_EQ(Replaced("aaa", "a", "aa"), "aaaaaa");
  EXPECT_EQ(Trim(" \t x y \n"), "x y");
}
