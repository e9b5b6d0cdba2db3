#include <algorithm>

#include "qel/rules/strength/Grants.h"

namespace {

// All points of the hero's finished pages count, and those of the open page that are lit. A point's level is the number
// of its page.
void grantInnerAttributes(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    Grant grant = grants.to(hero);
    const Value &inner = hero.getData()["innerAttr"], &lit = inner["points"];
    const int openPage = std::min(inner["page"].asInt32(), hero.getPrototype().getInnerAttrMaxPage());
    for (int page = 1; page <= openPage; ++page)
      for (const Value& point : hero.getPrototype().getInnerAttrConfig(page)["Points"].items())
        if (page < openPage || std::ranges::count(lit.items(), point["Id"]) > 0)
          grant.addEffect(point["AttrEffect"].text(), page);
  }
}

}  // namespace

extern const StrengthSource kInnerAttrStrength{
    .name = AttrSystemName::kHeroInnerAttr, .keys = {"develop"}, .grant = grantInnerAttributes};
