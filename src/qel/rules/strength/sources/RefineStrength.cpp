#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/growth/RefineRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

// A rebirth may lower a hero's quality, and so the limits. What goes beyond a limit then doesn't count until the hero
// has that quality again.
void grantRefinement(const Value&, Grants& grants) {
  for (const HeroStrength& hero : grants.getHeroes()) {
    const Value& refined = hero.getData()["refine"];
    if (refined.empty()) continue;
    for (const Value& id : hero.getPrototype().getConfig()["RefineId"].items()) {
      const Value& record = DataReader::requireRecordById("HeroRefine", id);
      const std::string_view attrType = record["AttrType"].text();
      const int64_t value =
          std::min(refined[attrType].asInt(), RefineRules::getLimit(record, hero.getOwnStanding().quality));
      if (value > 0) grants.to(hero).addAttribute({attrType, static_cast<double>(value)});
    }
  }
}

}  // namespace

extern const StrengthSource kRefineStrength{.name = "HeroRefine", .keys = {"develop"}, .grant = grantRefinement};
