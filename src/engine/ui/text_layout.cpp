/*
 * Turns marked-up or plain text into styled runs and breaks these into measured lines. RichText
 * keeps stacks of the open sizes and colours and begins a new run at each tag it accepts.
 * BreakLines feeds words, single spaces and newlines to a LineBreaker, which adds up widths and
 * heights. ShrinkToFit repeats BreakLines with smaller font sizes; the runs hold factors instead
 * of sizes, so they needn't be parsed again.
 */
#include "engine/ui/text_layout.h"

#include <optional>

#include "engine/data/text.h"
#include "engine/render/draw.h"

namespace {

// Takes "#rrggbb" or "#rrggbbaa"; without the last pair the colour is opaque. The digits are
// checked first because std::stoi throws on text that is no number. A pair "80" gives 128 / 255,
// about 0.5.
std::optional<Color> HexColor(std::string_view text) {
  if (text.size() != 7 && text.size() != 9) return {};
  if (text[0] != '#' || text.find_first_not_of("0123456789abcdefABCDEF", 1) != text.npos) return {};
  auto part = [&](std::size_t at) { return std::stoi(std::string(text.substr(at, 2)), nullptr, 16) / 255.0f; };
  return Color{part(1), part(3), part(5), text.size() == 9 ? part(7) : 1};
}

// The styles that are open at a place of a rich text.
class Styles {
 public:
  explicit Styles(float fontSize) : m_fontSize(fontSize) {}

  // True means the tag is used up. A closing tag is used up even when nothing is open, while an
  // unreadable value gives false and RichText then keeps the tag as text.
  bool Take(std::string_view tag) {
    if (tag == "/size") return Close(m_sizes);
    if (tag == "/color") return Close(m_colors);
    if (tag.starts_with("color=")) return Open(m_colors, HexColor(tag.substr(6)));
    if (tag.starts_with("size=")) return Open(m_sizes, Size(tag.substr(5)));
    return false;
  }
  TextRun Run() const { return {"", m_sizes.back(), m_colors.back()}; }

 private:
  static bool Close(auto& open) {
    // The lowest entry is the view's own style and is never popped, so Run can rely on back().
    if (open.size() > 1) open.pop_back();
    return true;
  }
  static bool Open(auto& open, const auto& value) {
    if (value) open.push_back(*value);
    return value.has_value();
  }
  std::optional<float> Size(std::string_view text) const {
    bool percent = text.ends_with('%');
    if (percent) text.remove_suffix(1);
    auto number = ParseFloat(text);
    if (!number || *number <= 0) return {};
    // At font size 40, "60" and "150%" both give 1.5. The factor refers to the view's size, not to
    // an enclosing size tag.
    return *number / (percent ? 100 : m_fontSize);
  }

  float m_fontSize;
  std::vector<float> m_sizes{1};
  std::vector<std::optional<Color>> m_colors{std::nullopt};
};

float Width(const TextRun& run, float fontSize) { return Font::Width(run.text, run.size * fontSize); }

// Collects runs into lines; a word moves to the next line as a whole.
class LineBreaker {
 public:
  LineBreaker(float fontSize, float wrap) : m_wrap(wrap) { m_block.fontSize = fontSize; }

  void Word(const TextRun& word) {
    float width = Width(word, m_block.fontSize);
    // A word wider than the wrap stays on an empty line and sticks out, since moving it down
    // wouldn't help. A space never causes a break: it may hang over the edge until EndLine drops
    // it.
    if (m_wrap > 0 && m_line.width > 0 && m_line.width + width > m_wrap && word.text != " ") EndLine(word.size);
    if (m_line.runs.empty() || m_line.runs.back().size != word.size || m_line.runs.back().color != word.color)
      m_line.runs.push_back({"", word.size, word.color});
    m_line.runs.back().text += word.text;
    m_line.width += width;
    m_line.size = std::max(m_line.size, word.size);
  }
  // A line without runs still takes up height, for which the caller names the size.
  void EndLine(float sizeWhenEmpty) {
    if (m_line.runs.empty()) m_line.size = sizeWhenEmpty;
    // Has to come before the width is compared, or the space at a wrap would widen the block and
    // shift aligned lines.
    DropLastSpace();
    m_block.size.x = std::max(m_block.size.x, m_line.width);
    m_block.size.y += Font::LineHeight(m_line.size * m_block.fontSize);
    m_block.lines.push_back(std::exchange(m_line, {}));
  }
  TextBlock Block() && { return std::move(m_block); }

 private:
  void DropLastSpace() {
    if (m_wrap <= 0 || m_line.runs.empty() || !m_line.runs.back().text.ends_with(' ')) return;
    m_line.runs.back().text.pop_back();
    m_line.width -= Font::Width(" ", m_line.runs.back().size * m_block.fontSize);
  }

  float m_wrap;
  TextLine m_line;
  TextBlock m_block;
};

}  // namespace

std::vector<TextRun> PlainText(std::string text) { return {{std::move(text), 1, {}}}; }

std::vector<TextRun> RichText(std::string_view text, float fontSize) {
  std::vector<TextRun> runs{TextRun{}};
  Styles styles(fontSize);
  while (!text.empty()) {
    // Without a closing '>' the tag stays empty and the '<' is treated as text.
    std::size_t end = text[0] == '<' ? text.find('>') : text.npos;
    std::string_view tag = end == text.npos ? "" : text.substr(1, end - 1);
    if (tag == "br") {
      runs.back().text += '\n';
    } else if (!tag.empty() && styles.Take(tag)) {
      runs.push_back(styles.Run());
    } else {
      // The search starts at 1, so a '<' that opens no known tag is consumed itself and the loop
      // moves on. "a<b" is taken as "a", then as "<b".
      end = std::min(text.find('<', 1), text.size()) - 1;
      runs.back().text += text.substr(0, end + 1);
    }
    text.remove_prefix(end + 1);
  }
  return runs;
}

TextBlock BreakLines(const std::vector<TextRun>& runs, float fontSize, float widthOfWrap) {
  LineBreaker breaker(fontSize, widthOfWrap);
  for (auto& run : runs) {
    std::string_view rest = run.text;
    while (!rest.empty()) {
      std::size_t length = std::min(rest.find_first_of(" \n"), rest.size());
      // A space or newline in front gives length 0, raised to 1 so that it becomes a piece of its
      // own: "a  b" is fed as "a", " ", " ", "b".
      length = std::max<std::size_t>(length, 1);
      if (rest[0] == '\n')
        breaker.EndLine(run.size);
      else
        breaker.Word({std::string(rest.substr(0, length)), run.size, run.color});
      rest.remove_prefix(length);
    }
  }
  // Closes the last line, which no newline ends; empty text thus still yields one line with a
  // height.
  breaker.EndLine(runs.empty() ? 1 : runs.back().size);
  return std::move(breaker).Block();
}

TextBlock ShrinkToFit(const std::vector<TextRun>& runs, float fontSize, Vec2 box, bool wrap) {
  auto fits = [&](const TextBlock& block) { return block.size.x <= box.x + 0.5f && block.size.y <= box.y + 0.5f; };
  TextBlock block = BreakLines(runs, fontSize, wrap ? box.x : 0);
  // A box without width or height can't be fitted into, so the text keeps its full size.
  if (fits(block) || box.x <= 0 || box.y <= 0) return block;
  // Without wrapping the breaks don't depend on the font size, so one proportional step does: a
  // block of 400 x 50 in a box of 200 x 100 gets the factor 0.5.
  if (!wrap) return BreakLines(runs, fontSize * std::min(box.x / block.size.x, box.y / block.size.y), 0);
  // Wrapped lines break differently at each size, so the size is searched by halving. From 40 the
  // range is 4 to 40, and seven halvings narrow it to about 0.3. The lower end is used even if the
  // text doesn't fit there either.
  float small = fontSize / 10, big = fontSize;
  for (int i = 0; i < 7; ++i) {
    float middle = (small + big) / 2;
    (fits(BreakLines(runs, middle, box.x)) ? small : big) = middle;
  }
  return BreakLines(runs, small, box.x);
}
