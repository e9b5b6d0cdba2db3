/*
 * Looks up colours for qualities, schools and rarities in constant tables, and converts between
 * colours and their hexadecimal text. The lookups check their range first and fall back to a fixed
 * value, so an unknown number or id doesn't fail. The string views they return point to literals
 * in these tables and stay valid for the whole run.
 */
#include "qel/assets/style/Colors.h"

#include <cmath>

#include "engine/drawing/ColorText.h"
#include "engine/nodes/Text.h"

namespace GameStyle {
namespace {

struct QualityColor {
  Color color;
  std::string_view text;
};

constexpr QualityColor kQualities[] = {
    {{223, 234, 255}, "dfeaff"},
    {{120, 241, 12}, "78f10c"},
    {{37, 175, 255}, "25afff"},
    {{247, 0, 255}, "f700ff"},
    {{255, 115, 31}, "ff731f"},
    {{239, 15, 15}, "ef0f0f"},
    // In texts this colour is black, since they stand on light ground.
    {{240, 187, 255}, "000000"},
};

struct SchoolColor {
  std::string_view outline;
  Color font;
};

constexpr SchoolColor kSchools[] = {
    {"#CE7287", {209, 125, 144}}, {"#B063B5", {192, 118, 197}}, {"#C6940E", {189, 133, 0}},
    {"#7A8D19", {139, 156, 62}},  {"#1191BA", {50, 173, 213}},  {"#C57A43", {243, 136, 58}},
    {"#1191BA", {50, 173, 213}},  {"#CF5A5A", {237, 121, 121}},
};

constexpr std::string_view kRarities[] = {"#25afff", "#c259ff", "#ffa030", "#fdff67", "#fdff67"};

// Qualities count from 1, the table from 0. Returns null outside the table, so that each caller
// picks its own fallback.
const QualityColor* findQuality(int quality) {
  return quality >= 1 && quality <= static_cast<int>(std::size(kQualities)) ? &kQualities[quality - 1] : nullptr;
}

const SchoolColor& findSchool(std::string_view id) {
  constexpr std::string_view kPrefix = "School_";
  if (id.size() == kPrefix.size() + 1 && id.starts_with(kPrefix)) {
    // "School_3" gives '3' - '1' = 2. For "School_0" the difference is -1, which becomes a huge
    // unsigned number, so the one check below catches both ends.
    size_t index = static_cast<size_t>(id.back() - '1');
    if (index < std::size(kSchools)) return kSchools[index];
  }
  return kSchools[0];
}

int readHexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  // Other characters count as 0, so a malformed text still gives a colour.
  return 0;
}

}  // namespace

Color getColor(int quality) {
  const QualityColor* found = findQuality(quality);
  return found ? found->color : kQualities[0].color;
}

std::string_view getHexadecimalColor(int quality) {
  const QualityColor* found = findQuality(quality);
  return found ? found->text : std::string_view();
}

Color getGarageKitSkillNameColor(int quality) {
  const QualityColor* found = findQuality(quality);
  return found ? found->color : Color();
}

Color getFontColorBySchoolId(std::string_view schoolId) { return findSchool(schoolId).font; }

std::string_view getOutLineColorBySchoolId(std::string_view schoolId) { return findSchool(schoolId).outline; }

std::string_view getHeroRareColor(int rarity) {
  // Rarity 13 is entry 2, "#ffa030".
  return rarity >= 11 && rarity <= 15 ? kRarities[rarity - 11] : kRarities[0];
}

Color stringToColor(std::string_view text, float alpha) {
  // Digits that are missing stay 0, and those after the sixth are ignored. "#ff8000" gives the
  // digits 15, 15, 8, 0, 0, 0 and so the channels 255, 128 and 0. A short form such as "abc" isn't
  // doubled: it reads as "abc000".
  int digits[6] = {};
  size_t count = 0;
  for (char c : text)
    if (c != '#' && count < 6) digits[count++] = readHexDigit(c);
  auto channel = [&](int i) { return static_cast<float>(digits[i] * 16 + digits[i + 1]); };
  return {channel(0), channel(2), channel(4), alpha};
}

std::string c3bToHtmlColor(Color color) { return writeColor(color); }

void enableLinearGradientPattern(Text* label, std::string_view top, std::string_view bottom, float topRatio,
                                 float bottomRatio) {
  if (!label) return;
  // Changes a copy of the present look, so that the outline and the rest of it are kept.
  TextLook look = label->getLook();
  look.gradient = {stringToColor(top), stringToColor(bottom), topRatio, bottomRatio};
  label->setLook(look);
}

}  // namespace GameStyle
