#include "database/DataReader.h"
#include "qel/rules/strength/Grants.h"

namespace {

// Props that help while they lie in the bag, each kind once.
void grantFlowerProps(const Value& player, Grants& grants) {
  static const Value props = DataReader::getRecordsByConditionStr("Item", "Page = ?", {"FLOWERTASK"});
  const Value& held = player["bag"]["items"];
  for (const auto& [id, item] : props.entries())
    if (held[id]["count"].asInt() > 0) grants.toPlayer().addSkillEffects(item["Skill"].text());
}

}  // namespace

extern const StrengthSource kBagItemStrength{
    .name = AttrSystemName::kBagFlowerProp, .keys = {"bag"}, .grant = grantFlowerProps};
