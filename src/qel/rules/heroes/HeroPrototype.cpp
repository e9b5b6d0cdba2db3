/*
 * Turns a hero's record into a form that answers questions about attributes, effect targets and
 * skill slots. `find` hands out shared prototypes. The constructor runs the three `read` methods,
 * which fill the members from `_config`, and the const methods then only look things up. Records
 * of stars, qualities and inner attribute pages are fetched from their tables on demand. The
 * formula at the end goes through `find` and `getBaseFactor`.
 */
#include "qel/rules/heroes/HeroPrototype.h"

#include <algorithm>

#include "qel/rules/attributes/Restraint.h"
#include "qel/rules/effects/Effects.h"
#include "qel/rules/effects/RecordCache.h"

const HeroPrototype* HeroPrototype::find(std::string_view heroId) {
  static RecordCache<HeroPrototype> prototypes("HeroBase");
  return prototypes.find(heroId);
}

HeroPrototype::HeroPrototype(const Value& config) : _config(config), _id(config["Id"].asText()) {
  readAttributes();
  readTargets();
  readSlots();
}

void HeroPrototype::readAttributes() {
  using namespace HeroAttributeType;
  const auto number = [this](const char* column) { return _config[column].asNumber(); };
  // The order must be that of the `AttrKinds` indexes, since `getBaseNumByType` and
  // `getBaseFactor` use the kind as index. The fourth kind has no columns and contributes 0 at
  // each level.
  _baseNums = {number("BaseAttack"), number("BaseDefence"), number("BaseHp"), 0};
  _baseRatios = {number("AttackFactor"), number("DefenceFactor"), number("HpFactor"), 0};

  constexpr std::pair<std::string_view, const char*> kDefaultColumns[] = {
      {kAttack, "DefaultAttack"},     {kDefense, "DefaultDefence"},  {kHp, "DefaultHp"},
      {kCritRate, "CritRate"},        {kUncritRate, "UncritRate"},   {kCritStrg, "CritStrg"},
      {kBlockRate, "BlockRate"},      {kUnblockRate, "UnblockRate"}, {kBlockStrg, "BlockStrg"},
      {kHurtRate, "HurtRate"},        {kUnhurtRate, "UnhurtRate"},   {kAbsorption, "Absorption"},
      {kReflection, "Reflection"},    {kCureRate, "CureRate"},       {kCtrlRate, "Control"},
      {kUnctrlRate, "ControlDefence"}};
  for (const auto& [attrType, column] : kDefaultColumns) {
    // The same number goes to both stores: `getBasicAttrNumByType` reads the first, and
    // `getBaseFactor` starts from a copy of the second.
    _basicAttrNums.add(attrType, number(column));
    _defaults.setElement(attrType, 'a', number(column));
  }
  // The hero has these from the start, too, but `getBasicAttrNumByType` doesn't count them.
  _defaults.setElement(kEffectRate, 'a', number("EffectRate"));
  _defaults.setElement(kUneffectRate, 'a', number("UneffectRate"));
  _defaults.setElement(kEffectStrg, 'a', number("EffectStrg"));

  // The key joins target and rate, so "DPS" with the rate "HURTRATE" becomes "DPSHURTRATE". A
  // restraint for which no rate is found is skipped.
  for (const auto& [restraint, byTarget] : _config["RestrainAttr"].entries())
    if (const std::optional<std::string> rate = findRestrainedRate(restraint))
      for (const auto& [target, value] : byTarget.entries()) _restrainAttrMap[target + *rate] = value.asNumber();
  for (const auto& [attrType, value] : _restrainAttrMap) _defaults.setElement(attrType, 'a', value);
}

void HeroPrototype::readTargets() {
  for (const Value& flag : _config["Flags"].items()) _flagMap.insert(flag.asText());
  // Flags are targets too, so this copy must come after the loop has filled `_flagMap`. What is
  // added below stays out of `getFlagMap`.
  _targets = _flagMap;
  _targets.emplace(EffectTarget::kAll);
  for (const char* column : {"Id", "Sex", "Type", "Race", "SectType", "School"})
    if (_config[column]) _targets.insert(_config[column].asText());
  // Adds a word for the sex beside the column's own text. Whatever isn't `kMale` counts as
  // "FEMALE".
  _targets.insert(_config["Sex"] == HeroSexType::kMale ? "MALE" : "FEMALE");
}

void HeroPrototype::readSlots() {
  const auto add = [this](std::string_view slotId, const Value& skillId) {
    // A slot without a skill gets no entry, so `findSlot` returns null for it.
    if (skillId.text().empty()) return;
    const int star = _config["SkillUnlockStar"][slotId].asInt32();
    _slots.push_back({std::string(slotId), skillId.asText(), star});
    // Slots that are open from the start have star 0 and stay out. If two slots share a star, the
    // one added last wins.
    if (star > 0) _starUnLcokCache[star] = slotId;
  };
  for (const char* list : {"Skill", "PassiveSkill"}) {
    // The i-th slot id belongs to the i-th skill in the hero's column, so the order of both lists
    // matters.
    const Value& slotIds = DataReader::getConfigValue("Hero_SkillSlot")[list];
    for (size_t i = 0; i < slotIds.size(); ++i) add(slotIds[i].text(), _config[list][i]);
  }
  add(SkillSlot::kUnique, _config["UniqueSkill"]);
  add(SkillSlot::kVelar, getVelarConfig()["StarSkill"]);
}

std::optional<double> HeroPrototype::getBaseNumByType(std::string_view attrType) const {
  const int kind = AttrKinds::find(attrType);
  // The check guards the index: only base kinds have a place in the array.
  return AttrKinds::isBase(kind) ? std::optional(_baseNums[kind]) : std::nullopt;
}

std::optional<double> HeroPrototype::getBaseRatioByType(std::string_view attrType) const {
  const int kind = AttrKinds::find(attrType);
  return AttrKinds::isBase(kind) ? std::optional(_baseRatios[kind]) : std::nullopt;
}

AttrFactor HeroPrototype::getBaseFactor(int level, int star, int quality, double growth) const {
  const double starRate = getStarConfig(star)["AttrRate"].asNumber(1);
  const double qualityRate = DataReader::getRecordById("HeroQualityRate", quality)["AttrRate"].asNumber(1);
  AttrFactor factor = _defaults;
  for (int kind = 0; kind < AttrKinds::kBaseCount; ++kind) {
    const double atLevel = _baseNums[kind] + _baseRatios[kind] * (1 + growth) * (level - 1);
    factor.addElement(kind, 'a', atLevel * starRate * qualityRate);
  }
  return factor;
}

bool HeroPrototype::hasHeritageFlag(std::string_view flag) const {
  return std::ranges::count(getHeritageFlags().items(), flag, &Value::text) > 0;
}

const Value& HeroPrototype::getStarConfig(int star) const {
  return DataReader::getRecordById("HeroStarBase", _id + "_ST" + std::to_string(star));
}

const HeroPrototype::Slot* HeroPrototype::findSlot(std::string_view slotId) const {
  const auto found = std::ranges::find(_slots, slotId, &Slot::slotId);
  // The pointer stays valid as long as the prototype, because `_slots` is filled only during
  // construction.
  return found == _slots.end() ? nullptr : &*found;
}

std::string HeroPrototype::getInitSkillIdBySlot(std::string_view slotId) const {
  const Slot* slot = findSlot(slotId);
  return slot ? slot->skillId : "";
}

int HeroPrototype::getUnLockStarBySkill(std::string_view slotId) const {
  const Slot* slot = findSlot(slotId);
  // 0 stands both for a missing slot and for one that is open from the start. Callers who care
  // must check the slot first.
  return slot ? slot->unlockStar : 0;
}

std::string HeroPrototype::getSkillIdsByStarUnLock(int star) const {
  const auto found = _starUnLcokCache.find(star);
  return found == _starUnLcokCache.end() ? "" : found->second;
}

const Value& HeroPrototype::getVelarConfig() const {
  return DataReader::getRecordById("HeroStarSkill", _config["StarSkill"]);
}

const Value& HeroPrototype::getInnerAttrConfig(int page) const {
  // `planInnerPage` asks for one page past the open one and takes an empty record as the end.
  return DataReader::getRecordById("HeroInnerAttr", _config["InnerAttr"][page - 1]);
}

HeroAttributeFormula::BaseEffectConfig HeroAttributeFormula::getBaseAttEffectConfig(const Growth& growth) {
  const HeroPrototype* hero = HeroPrototype::find(growth.heroId);
  if (!hero) return {};
  return {hero->getBaseFactor(growth.lvl, growth.star, growth.qua).getElement(growth.attrType, 'a')};
}
