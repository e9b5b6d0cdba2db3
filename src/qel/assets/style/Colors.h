#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"

class Text;

// Quality of items, heroes' steps, badges: the tens digit of a hero's quality code.
enum class ColorType { kWhite = 1, kGreen, kBlue, kPurple, kOrange, kRed, kBlock };

namespace GameStyle {

// A quality outside the table counts as white.
Color getColor(int quality);
inline Color getColor(ColorType quality) { return getColor(static_cast<int>(quality)); }
// The same colours as six digits without "#", for texts; empty outside the table.
std::string_view getHexadecimalColor(int quality);
// As `getColor`, but pure white outside the table.
Color getGarageKitSkillNameColor(int quality);

// Names of fans clubs, by school ("School_1" to "School_8").
Color getFontColorBySchoolId(std::string_view schoolId);
std::string_view getOutLineColorBySchoolId(std::string_view schoolId);

// Hero rarities 11 to 15, others as 11: "#25afff".
std::string_view getHeroRareColor(int rarity);

// "#25afff" or "25afff".
Color stringToColor(std::string_view text, float alpha = 255);
// "#25afff", for the markup of rich texts.
std::string c3bToHtmlColor(Color color);

// Letters that run from one colour at the top to another at the bottom.
void enableLinearGradientPattern(Text* label, std::string_view top, std::string_view bottom, float topRatio = 0.3f,
                                 float bottomRatio = 0.7f);

}  // namespace GameStyle
