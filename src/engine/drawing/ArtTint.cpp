/*
 * Finds a base colour in the text of a picture's name, from a colour word or from a number, and
 * derives shades from a colour. Numbers lead to the seven quality colours, while words can also
 * give yellow, gold, gray or black. Both searches are independent and may find nothing, so a
 * caller can try one after the other.
 */
#include "engine/drawing/ArtTint.h"

#include <cctype>
#include <cmath>

namespace {

// Quality 1 is at index 0. The named colours below pick from here by index, so a new order would
// change them, too.
constexpr Color kQualities[] = {Color::hex(0xb4c4de), Color::hex(0x58c14a), Color::hex(0x2f97f5), Color::hex(0xa855f0),
                                Color::hex(0xff9326), Color::hex(0xf0383c), Color::hex(0xff6fb4)};

struct TintWord {
  std::string_view word;
  Color color;
};

constexpr Color kWhite = kQualities[0], kGreen = kQualities[1], kBlue = kQualities[2], kPurple = kQualities[3],
                kOrange = kQualities[4], kRed = kQualities[5], kRainbow = kQualities[6], kYellow = Color::hex(0xf5961a),
                kGold = Color::hex(0xf2b33a), kGray = Color::hex(0x8d97a8), kBlack = Color::hex(0x3a4258);

constexpr TintWord kWords[] = {
    {"bai", kWhite},    {"black", kBlack},     {"blue", kBlue},     {"cai", kRainbow},   {"caise", kRainbow},
    {"cheng", kOrange}, {"gold", kGold},       {"gray", kGray},     {"green", kGreen},   {"grey", kGray},
    {"hei", kBlack},    {"hong", kRed},        {"huang", kYellow},  {"hui", kGray},      {"jin", kGold},
    {"lan", kBlue},     {"lv", kGreen},        {"orange", kOrange}, {"purple", kPurple}, {"queen", kRainbow},
    {"red", kRed},      {"secondblue", kBlue}, {"sp", kRainbow},    {"white", kWhite},   {"yellow", kYellow},
    {"zi", kPurple},
};

bool isLetter(char c) { return std::isalpha(static_cast<unsigned char>(c)); }
bool isCapital(char c) { return std::isupper(static_cast<unsigned char>(c)); }
bool isDigit(char c) { return std::isdigit(static_cast<unsigned char>(c)); }

// Only `text` is put in lower case, so the entries of `kWords` have to be written in lower case.
bool equalsIgnoringCase(std::string_view text, std::string_view word) {
  if (text.size() != word.size()) return false;
  for (size_t i = 0; i < text.size(); ++i) {
    if (std::tolower(static_cast<unsigned char>(text[i])) != word[i]) return false;
  }
  return true;
}

}  // namespace

Color qualityTint(int quality) { return kQualities[std::clamp(quality, 1, 7) - 1]; }

std::optional<Color> findTintWord(std::string_view name) {
  std::optional<Color> found;
  for (size_t i = 0; i < name.size();) {
    // A capital ends a word unless another capital precedes it: "btnYellow" is read as "btn" and
    // "Yellow", but "BTNYellow" stays one word and matches nothing.
    size_t start = i;
    while (i < name.size() && isLetter(name[i]) && (i == start || !isCapital(name[i]) || isCapital(name[i - 1]))) ++i;
    for (const TintWord& entry : kWords) {
      if (equalsIgnoringCase(name.substr(start, i - start), entry.word)) found = entry.color;
    }
    // No letter was read here, so the sign or digit is stepped over. Otherwise the loop would
    // never end.
    if (i == start) ++i;
  }
  return found;
}

std::optional<Color> findTintNumber(std::string_view name) {
  size_t end = name.size();
  while (end > 0 && !isDigit(name[end - 1])) --end;
  size_t start = end;
  while (start > 0 && isDigit(name[start - 1])) --start;
  // A last number that is too long ends the search, even if a shorter one precedes it.
  if (start == end || end - start > 4) return std::nullopt;
  int number = 0;
  for (char digit : name.substr(start, end - start)) number = number * 10 + (digit - '0');
  // Numbers from 11 to 19 are rarities. The lowest, 11, has the colour of quality 3.
  return qualityTint(number > 10 && number < 20 ? number - 8 : number);
}

Color shade(Color color, float amount) {
  Color toward = amount > 0 ? Color::hex(0xfff6e0) : Color::hex(0x1c1640);
  // A share of 1 gives the warm or dark colour itself, and 0 leaves the colour as it is.
  float share = std::abs(amount);
  auto mix = [&](float from, float to) { return from + (to - from) * share; };
  return {mix(color.r, toward.r), mix(color.g, toward.g), mix(color.b, toward.b), color.a};
}
