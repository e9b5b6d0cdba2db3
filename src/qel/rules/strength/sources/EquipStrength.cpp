#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/equip/EquipGrowth.h"
#include "qel/rules/equip/MagicRules.h"
#include "qel/rules/strength/Grants.h"

namespace {

const Value& findWornPiece(const Value& player, const Value& hero, int position) {
  return player["develop"]["equips"][hero["equips"][std::to_string(position)].text()];
}

void grantPieceItself(Grant& grant, const EquipGrowth& piece) {
  for (const auto& [attrType, attrNum] : piece.getAttrList())
    grant.addAttribute({attrType, static_cast<double>(attrNum)});
  const int skillLevel = piece.getSkillLevel();
  if (skillLevel == 0) return;
  grant.addPassiveSkill(piece.prototype->getSkill(), skillLevel);
  grant.combatFactors().equipSkillFactor += skillLevel * piece.prototype->getConfig()["BasePower"].asNumber();
}

// Special effects reach every team of the player, so only the best roll of each one counts. `bestSpecials` maps their
// ids to values.
void grantMagic(Grant& grant, const Value& effects, Value& bestSpecials) {
  for (const Value& entry : effects.items()) {
    if (const Value& special = entry["simpleSpecialEffect"]) {
      Value& best = bestSpecials.edit(special["id"].text());
      best = std::max(best.asInt(), special["value"].asInt());
    }
    const Value& rolled = entry["simpleAttrEffect"];
    if (const Value& effect = DataReader::getRecordById("EnchantAttr", rolled["id"].text())) {
      const double unit = effect["ShowType"].asInt() == MagicRules::kBasePower ? 1000 : 1;
      grant.addAttribute({effect["AttrType"].text(), rolled["value"].asNumber() / unit});
    }
  }
}

void grantSuits(Grant& grant, std::span<const std::string_view> badgeIds) {
  for (size_t i = 0; i < badgeIds.size(); ++i) {
    // A suit's bonus comes once, with the badge that makes the suit large enough for it.
    const int count = MagicRules::countSuit(badgeIds.first(i + 1), badgeIds[i]);
    const Value& badge = MagicRules::findBadge(badgeIds[i]);
    if (count == MagicRules::kLowSuitCount) grant.addSkillEffects(badge["SkillLow"].text());
    if (count == MagicRules::kHighSuitCount) grant.addSkillEffects(badge["SkillHigh"].text());
  }
}

void grantEquipment(const Value& player, Grants& grants) {
  Value bestSpecials = Value::map();
  for (const HeroStrength& hero : grants.getHeroes()) {
    if (!hero.getData().has("equips")) continue;
    Grant grant = grants.to(hero);
    std::vector<std::string_view> badgeIds;
    for (const int position : HeroEquipType::kAll) {
      const Value& piece = findWornPiece(player, hero.getData(), position);
      if (const EquipGrowth growth = EquipGrowth::of(piece); growth.prototype) grantPieceItself(grant, growth);
      if (!piece.has("enchant")) continue;
      grantMagic(grant, piece["enchant"]["effect"], bestSpecials);
      badgeIds.push_back(piece["enchant"]["itemId"].text());
    }
    grantSuits(grant, badgeIds);
  }
  // A record of these effects is worth 1 a level, so its value serves as its level.
  for (const auto& [id, value] : bestSpecials.entries()) grants.toPlayer().addSpecialEffect(id, value.asInt32());
}

EquipGrowth findWornGrowth(const Value& player, std::string_view heroId, int position) {
  return EquipGrowth::of(findWornPiece(player, player["develop"]["heroes"][heroId], position));
}

Value describeWorn(const Value& player, std::string_view heroId, int position) {
  const EquipGrowth piece = findWornGrowth(player, heroId, position);
  if (!piece.prototype) return {};
  return Value::map({{"id", piece.prototype->getId()},
                     {"level", piece.level},
                     {"quality", piece.prototype->getConfig()["InitialQuality"]},
                     {"star", piece.star},
                     {"rarity", piece.prototype->getRarity()}});
}

// Returns what a rebirth gives back for the piece that the hero wears: the price of its stars, or only the gold that
// its levels have cost.
Value listRebornOfWorn(const Value& player, std::string_view heroId, int position, bool ofStars) {
  const EquipGrowth piece = findWornGrowth(player, heroId, position);
  if (!piece.prototype) return {};
  if (ofStars) return piece.listSpentOnStars();
  return piece.level > 1 ? Value::list({piece.listSpentOnLevels()[0]}) : Value();
}

}  // namespace

extern const StrengthSource kEquipStrength{.name = "Equip",
                                           .keys = {"develop"},
                                           .grant = grantEquipment,
                                           .findWorn = describeWorn,
                                           .listSpentOnWorn = listRebornOfWorn};
