#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"

class Text;

// The colours of qualities. Of a hero's two-digit quality, the first digit is the colour.
enum class ColorType { kWhite = 1, kGreen, kBlue, kPurple, kOrange, kRed, kBlock };

namespace GameStyle {

// Returns the colour of a quality, and white for a number outside the table.
Color getColor(int quality);
inline Color getColor(ColorType quality) { return getColor(static_cast<int>(quality)); }
// Returns the colour for texts as six digits without "#", and "" for a number outside the table.
std::string_view getHexadecimalColor(int quality);
// Like `getColor`, but returns pure white for a number outside the table.
Color getGarageKitSkillNameColor(int quality);

// The colours of a name and of its outline, by school ("School_1" to "School_8"). Any other id counts as "School_1".
Color getFontColorBySchoolId(std::string_view schoolId);
std::string_view getOutLineColorBySchoolId(std::string_view schoolId);

// Returns the colour of a hero's rarity, 11 to 15, as "#25afff". Other numbers count as 11.
std::string_view getHeroRareColor(int rarity);

// Reads a colour from "#25afff" or "25afff".
Color stringToColor(std::string_view text, float alpha = 255);
// Returns the colour as "#25afff", for the markup of rich texts.
std::string c3bToHtmlColor(Color color);

// Lets the colour of the letters run from `top` to `bottom`.
void enableLinearGradientPattern(Text* label, std::string_view top, std::string_view bottom, float topRatio = 0.3f,
                                 float bottomRatio = 0.7f);

}  // namespace GameStyle
