#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/nodes/Node.h"

class Hero;
class Injectable;
class ViewPart;
struct HeroMeasure;

// Small pieces that the heroes' screens share.
namespace HeroParts {

// Sets the node's images "starimg_1" to "starimg_7": dim beyond the hero's stars, pink for each finished page of inner
// attributes.
void showStars(Node* starNode, int star, int page, bool innerAttrFull);
// Gives the section's title, "titleimg", a large first letter.
void styleSectionTitle(Node* section);
// Fills the node's "loadingbar" and writes the numbers into its "explabel", such as "12/30".
void showProgress(Node* bar, int64_t reached, int64_t needed);
// Shows combat and base attributes before and after a step. If `after` is null, shows only how they are.
void showGains(Node* place, const HeroMeasure& before, const HeroMeasure* after);
// Shows the items of a list of costs, except gold, with the amounts held and needed. A tap on one of the icons, named
// "icon_1" and so on, tells where to get the item.
void showMaterials(ViewPart& screen, Node* place, const Value& costs);
void showSources(const Injectable& screen, std::string_view itemId, int64_t needed);
// Opens the screen that presents a hero who has just joined.
void showNewHero(const Injectable& screen, const Hero& hero);
// Joins lines of markup, one below the other. Empty lines are left out.
std::string joinLines(const std::vector<std::string>& lines);

}  // namespace HeroParts
