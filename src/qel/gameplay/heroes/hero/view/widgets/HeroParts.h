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

// The images "starimg_1" to "starimg_7" of the node: dim beyond his stars, pink for each inner page behind him.
void showStars(Node* starNode, int star, int page, bool innerAttrFull);
// The "titleimg" of a section gets a large first letter.
void styleSectionTitle(Node* section);
// A "loadingbar" with its "explabel": "12/30".
void showProgress(Node* bar, int64_t reached, int64_t needed);
// Combat and base attributes, now and after a step; without `after` only as they are.
void showGains(Node* place, const HeroMeasure& before, const HeroMeasure* after);
// The items of a list of costs but gold, each with held and needed; a tap on "icon_1"... tells where to get it.
void showMaterials(ViewPart& screen, Node* place, const Value& costs);
void showSources(const Injectable& screen, std::string_view itemId, int64_t needed);
// He has just joined.
void showNewHero(const Injectable& screen, const Hero& hero);
// Lines of markup, one below the other.
std::string joinLines(const std::vector<std::string>& lines);

}  // namespace HeroParts
