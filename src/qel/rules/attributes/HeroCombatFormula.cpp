/*
 * Condenses a hero's attributes and extra data into one combat number. Groups of kinds are looked
 * up and weighted once, together with the other constants, on the first call that needs them;
 * later calls only do arithmetic on them. The configuration must therefore be loaded before that
 * first call, and a change to it afterwards isn't picked up. Callers fill `ExtraData` themselves,
 * using `getRarityFactor` and `getSkillValue` for their parts of it.
 */
#include "qel/rules/attributes/HeroCombatFormula.h"

#include <vector>

#include "database/DataReader.h"

namespace {

double combatConstant(std::string_view name) { return DataReader::getConfigValue(name).asNumber(); }

// Some kinds of attributes whose values are summed into one factor of the formula.
class KindGroup {
 public:
  KindGroup(std::initializer_list<std::string_view> attrTypes) {
    const Value& weights = DataReader::getConfigValue("BV_AttrF");
    // The kind isn't checked against `kNone`, so a name listed in a group must exist in the table
    // of kinds; otherwise `sum` and `weigh` would index with -1.
    for (std::string_view attrType : attrTypes)
      _members.push_back({AttrKinds::find(attrType), weights[attrType].asNumber(1)});
  }
  double sum(const AttrValues& values) const {
    double total = 0;
    for (const Member& member : _members) total += values.byKind[member.kind];
    return total;
  }
  // Differs from `sum` only by the weights: at a weight of 0.6, a reflection of 0.5 counts as 0.3
  // here and as 0.5 there.
  double weigh(const AttrValues& values) const {
    double total = 0;
    for (const Member& member : _members) total += values.byKind[member.kind] * member.weight;
    return total;
  }

 private:
  struct Member {
    int kind;
    double weight;
  };
  std::vector<Member> _members;
};

namespace Attr = HeroAttributeType;

struct CombatConstants {
  KindGroup base{Attr::kAttack, Attr::kDefense, Attr::kHp, Attr::kFirstHand};
  KindGroup damage{Attr::kHurtRate, Attr::kUnhurtRate, Attr::kReflection, Attr::kAbsorption};
  KindGroup chances{Attr::kCritRate,  Attr::kUncritRate, Attr::kCritStrg,     Attr::kBlockRate, Attr::kUnblockRate,
                    Attr::kBlockStrg, Attr::kEffectStrg, Attr::kUneffectRate, Attr::kEffectRate};
  double fixedA = combatConstant("BV_FixedFA"), fixedB = combatConstant("BV_FixedFB");
  double fixedC = combatConstant("BV_FixedFC"), adjust = combatConstant("BV_AdjustF");
  double perStar = combatConstant("BV_HeroStarF"), perRelationLevel = combatConstant("BV_EquipStarF");
  double perDamage = combatConstant("BV_AttrValueA"), perChance = combatConstant("BV_AttrValueB");
  double perSkillLevel = combatConstant("BV_SKValue");
  Value byRarity = DataReader::getConfigValue("BV_RarityF");
};

const CombatConstants& combatConstants() {
  // Built when first called rather than at program start, because the members read the
  // configuration in their initializers.
  static const CombatConstants constants;
  return constants;
}

}  // namespace

double HeroCombatFormula::getHeroCombat(const AttrValues& attrData, const ExtraData& extraData) {
  const CombatConstants& c = combatConstants();
  // These parts add up before they multiply the product, so a star raises the combat more the
  // stronger the attributes are. With default extra data only `fixedC` remains.
  const double growth = c.fixedC + extraData.star * c.perStar + extraData.relationFactor * c.perRelationLevel +
                        extraData.equipSkillFactor + extraData.soulRateFactor;
  // The base attributes are a factor of the whole product: if they are all 0, only the sums added
  // below count, and neither stars nor rarity matter.
  const double product = c.base.weigh(attrData) * (c.fixedA + c.damage.weigh(attrData)) *
                         (c.fixedB + c.chances.weigh(attrData)) * growth * extraData.rarityFactor * c.adjust;
  // The rates count a second time here, without weights and independent of the base attributes.
  // The skill and soul parts are added as they come, so the caller must have multiplied the levels
  // by `getSkillValue` already.
  return product + c.perDamage * c.damage.sum(attrData) + c.perChance * c.chances.sum(attrData) +
         extraData.skillFactor + extraData.soulFactor;
}

double HeroCombatFormula::getRarityFactor(int rarity) {
  // The result takes effect only through `ExtraData::rarityFactor`; `getHeroCombat` doesn't look
  // up the rarity itself.
  return combatConstants().byRarity[RecordId(rarity).text()].asNumber(1);
}

double HeroCombatFormula::getSkillValue() { return combatConstants().perSkillLevel; }

// The weights such as 0.08 and 0.6 are plain text here, while the calculation reads them from
// "BV_AttrF", so a change there needs one here as well.
const std::string_view HeroCombatFormula::heroCombatDesc =
    "角色战斗力\n    =\n    （攻击+防御+生命+Hero先手值*0.08)\n    *\n"
    "    (BV_FixedFA+伤害率+免伤率+反弹率*0.6+吸血率*0.6)\n    *\n"
    "    (BV_FixedFB+暴击率+抗暴率*0.7+暴击强度*0.4+格挡率+破击率*0.7+格挡强度*0.4"
    "+效果命中率+效果抵抗率*0.7+效果强度*0.4)\n    *\n"
    "    (BV_FixedFC+星级*BV_HeroStarF+武器缘等级*BV_EquipStarF+装备技能等级*装备技能加成系数"
    "（装备技能加成系数取EquipBase表中BasePower字段）)\n    *\n"
    "    BV_RarityF\n    *\n    BV_AdjustF\n    +\n"
    "    (伤害率+免伤率+反弹率+吸血率)*BV_AttrValueA\n    +\n"
    "    (暴击率+抗暴率+暴击强度+格挡率+破击率+格挡强度+效果强度+效果抵抗率+效果命中率)*BV_AttrValueB\n    +\n"
    "    战魂135总等级*BV_SKValue\n    +\n    各（技能等级*BV_SKValue）之和\n";
