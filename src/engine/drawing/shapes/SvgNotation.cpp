/*
 * Reads numbers, colours, transforms and paths from the text of SVG attributes. `Numbers` is a
 * cursor that uses up the text as it reads, and most of the other readers are built on it. For a
 * path, `PathReader` takes a letter, then repeats its command for as long as numbers follow, and
 * sends each piece straight to the `Pen`. Text that can't be read throws `Unknown`, and what a
 * path has drawn until then stays in the outline.
 */
#include "engine/drawing/shapes/SvgNotation.h"

#include <charconv>
#include <cmath>
#include <numbers>

namespace SvgNotation {
namespace {

bool isGap(char letter) { return letter == ',' || letter <= ' '; }

Affine makeStep(std::string_view name, Numbers numbers) {
  const float first = numbers.next();
  if (name == "translate") return {1, 0, 0, 1, first, numbers.hasMore() ? numbers.next() : 0};
  if (name == "scale") return {first, 0, 0, numbers.hasMore() ? numbers.next() : first};
  // Values in braces are read from left to right, which keeps the numbers in order.
  if (name == "matrix") return {first, numbers.next(), numbers.next(), numbers.next(), numbers.next(), numbers.next()};
  if (name != "rotate") throw Unknown();
  const float angle = first * std::numbers::pi_v<float> / 180, cos = std::cos(angle), sin = std::sin(angle);
  const Vec2 center = numbers.hasMore() ? numbers.nextPair() : Vec2();
  // Moves the center to (0, 0), turns, and moves it back.
  return Affine{cos, sin, -sin, cos, center.x, center.y} * Affine{1, 0, 0, 1, -center.x, -center.y};
}

class PathReader {
 public:
  PathReader(Pen& pen, std::string_view text) : _pen(pen), _numbers(text) {}

  void drawAll() {
    while (const char letter = _numbers.nextLetter()) {
      const bool isRelative = letter >= 'a';
      char command = isRelative ? char(letter - 'a' + 'A') : letter;
      // Runs once before looking for numbers, as Z has none. Z must not repeat either: it uses up
      // no text, so the loop would never end.
      do {
        // Set once for each round, so all the points of a relative curve count from the place
        // where it starts.
        _origin = isRelative ? _pen.getPlace() : Vec2();
        draw(command);
        _last = command;
        // Further pairs after a move are lines: "M0 0 5 5" moves to (0, 0) and draws to (5, 5).
        if (command == 'M') command = 'L';
      } while (command != 'Z' && _numbers.hasMore());
    }
  }

 private:
  Vec2 nextPoint() { return _origin + _numbers.nextPair(); }
  // Returns the first control point of a smooth curve, which goes on in the direction in which the last curve ended.
  Vec2 mirrorControl(bool followsCurve) const {
    // With the pen at 10 and the last control at 7, this gives 13. Without a fitting curve before
    // it, the control is the pen's own place.
    return followsCurve ? _pen.getPlace() * 2 - _control : _pen.getPlace();
  }

  void draw(char command) {
    switch (command) {
      case 'M': return _pen.moveTo(nextPoint());
      case 'L': return _pen.lineTo(nextPoint());
      // The other coordinate comes from the pen, because `_origin` is zero for an absolute
      // command.
      case 'H': return _pen.lineTo({_origin.x + _numbers.next(), _pen.getPlace().y});
      case 'V': return _pen.lineTo({_pen.getPlace().x, _origin.y + _numbers.next()});
      case 'Q': return drawSimpleCurve(nextPoint());
      case 'T': return drawSimpleCurve(mirrorControl(_last == 'Q' || _last == 'T'));
      case 'C': return drawDoubleCurve(nextPoint());
      case 'S': return drawDoubleCurve(mirrorControl(_last == 'C' || _last == 'S'));
      case 'A': return drawArc();
      case 'Z': return _pen.close();
      default: throw Unknown();
    }
  }

  void drawSimpleCurve(Vec2 control) { _pen.curveTo(_control = control, nextPoint()); }

  void drawDoubleCurve(Vec2 firstControl) {
    // Read in a statement of its own, since the order in which a call's arguments are evaluated
    // isn't fixed.
    _control = nextPoint();
    _pen.curveTo(firstControl, _control, nextPoint());
  }

  void drawArc() {
    const Vec2 radii = _numbers.nextPair();
    const float degrees = _numbers.next();
    const bool isLarge = _numbers.nextFlag(), isClockwise = _numbers.nextFlag();
    _pen.arcTo(radii, degrees, isLarge, isClockwise, nextPoint());
  }

  Pen& _pen;
  Numbers _numbers;
  Vec2 _origin, _control;
  char _last = 0;
};

}  // namespace

bool Numbers::hasMore() {
  while (!_rest.empty() && isGap(_rest[0])) _rest.remove_prefix(1);
  // Digits, signs and the point come no later than '9' in ASCII, and letters come after it. Other
  // characters that pass, such as a plus sign, make `next` throw.
  return !_rest.empty() && _rest[0] <= '9';
}

float Numbers::next() {
  constexpr float kLargest = 1e7f;
  if (!hasMore()) throw Unknown();
  float number = 0;
  // Stops at the first character that can't belong to the number, so "10-5" is read as 10 and -5.
  const auto [end, error] = std::from_chars(_rest.data(), _rest.data() + _rest.size(), number);
  // Written with a negation so that NaN, which "-nan" can give, is refused too.
  if (error != std::errc() || !(std::abs(number) < kLargest)) throw Unknown();
  _rest.remove_prefix(end - _rest.data());
  return number;
}

Vec2 Numbers::nextPair() { return {next(), next()}; }

bool Numbers::nextFlag() {
  if (!hasMore()) throw Unknown();
  // Takes just one character, so "0110" gives the flags 0 and 1 and then the number 10.
  const bool isSet = _rest[0] != '0';
  _rest.remove_prefix(1);
  return isSet;
}

char Numbers::nextLetter() {
  // A number where a letter is due is an error.
  if (hasMore()) throw Unknown();
  if (_rest.empty()) return 0;
  const char letter = _rest[0];
  _rest.remove_prefix(1);
  return letter;
}

float readNumber(std::string_view text) {
  Numbers numbers(text);
  const float number = numbers.next();
  // Only gaps may follow the number: a second number throws inside `nextLetter`, a letter throws
  // here.
  if (numbers.nextLetter()) throw Unknown();
  return number;
}

std::optional<float> readShare(std::string_view text) {
  if (!text.ends_with('%')) return std::nullopt;
  return readNumber(text.substr(0, text.size() - 1)) / 100;
}

Color readColor(std::string_view text) {
  uint32_t rgb = 0;
  if (!text.starts_with('#') || (text.size() != 4 && text.size() != 7)) throw Unknown();
  // The end is reached only if every character was a hexadecimal digit.
  if (std::from_chars(text.data() + 1, text.data() + text.size(), rgb, 16).ptr != text.data() + text.size())
    throw Unknown();
  // Spreads three digits out and doubles each: f80 becomes 0f0800, and times 0x11 that is ff8800.
  return Color::hex(text.size() == 7 ? rgb : ((rgb & 0xf00) << 8 | (rgb & 0xf0) << 4 | (rgb & 0xf)) * 0x11);
}

Affine readTransform(std::string_view text) {
  Affine whole;
  while (true) {
    while (!text.empty() && isGap(text[0])) text.remove_prefix(1);
    if (text.empty()) return whole;
    const size_t open = text.find('('), close = text.find(')');
    // A missing "(" is caught as well, since `npos` is larger than any position.
    if (close == text.npos || open > close) throw Unknown();
    // The step written last applies first: "translate(4 2) rotate(30)" turns, then moves.
    whole = whole * makeStep(text.substr(0, open), Numbers(text.substr(open + 1, close - open - 1)));
    text.remove_prefix(close + 1);
  }
}

void drawPath(Pen& pen, std::string_view text) { PathReader(pen, text).drawAll(); }

}  // namespace SvgNotation
