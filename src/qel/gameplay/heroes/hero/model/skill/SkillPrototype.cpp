#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/skill/AttributeList.h"
#include "qel/rules/effects/EffectManager.h"
#include "qel/rules/effects/RecordCache.h"
#include "qel/rules/heroes/SkillRules.h"

namespace {

std::vector<std::string> toEffectIds(const Value& list) {
  std::vector<std::string> ids;
  for (const Value& id : list.items()) ids.push_back(id.asText());
  return ids;
}

std::string fillEffectText(const Value& key, Value style, const std::string& value) {
  return Strings::get(key.text(), style.set("value", value));
}

std::string showSpecialValue(const SpecialEffect& effect) {
  const bool isShare = effect.getParameter()["isRate"].isOn() || effect.isOfType(EffectCacheType::kExtraExp) ||
                       effect.isOfType(EffectCacheType::kGrowFactorAttr);
  if (isShare) return StringFormat("{:.14g}%", effect.value * 100);
  return Value(effect.isOfType(EffectCacheType::kEnergy) ? effect.value * 0.001 : effect.value).asText();
}

}  // namespace

namespace develop {

const SkillPrototype* SkillPrototype::find(std::string_view skillId) {
  static RecordCache<SkillPrototype> prototypes("Skill");
  return prototypes.find(skillId);
}

SkillPrototype::SkillPrototype(const Value& record) : _config(SkillRules::getConfig(record["Id"].text())) {}

std::vector<std::string> SkillPrototype::getAttrEffectIds() const { return toEffectIds(_config["AttrEffect"]); }

std::vector<std::string> SkillPrototype::getSpecialEffectIds() const { return toEffectIds(_config["SpecialEffect"]); }

std::vector<std::string> SkillPrototype::getEffectIds() const {
  std::vector<std::string> ids = getAttrEffectIds();
  for (std::string& id : getSpecialEffectIds()) ids.push_back(std::move(id));
  return ids;
}

std::vector<std::string> SkillPrototype::getBattleEffectsDesc(int level, const Value& style) const {
  if (!_config["BattleDesc"].isOn()) return {};
  Value values = SkillRules::getBattleDescValues(_config["Id"].text(), level);
  for (const auto& [name, value] : style.entries()) values.set(name, value);
  return {Strings::get(_config["BattleDesc"].text(), values)};
}

std::vector<std::string> SkillPrototype::getAttrEffectDescs(const Value& effects, int level) {
  std::vector<std::string> texts;
  for (const Value& effect : effects.items())
    texts.push_back(getAttrEffectDesc((effect.isMap() ? effect["id"] : effect).text(), level));
  return texts;
}

std::vector<std::string> SkillPrototype::getEffectDescs(std::string_view skillId, int level, const Value& style) {
  const SkillPrototype* skill = find(skillId);
  std::vector<std::string> texts;
  for (const std::string& id : skill ? skill->getEffectIds() : std::vector{std::string(skillId)})
    if (std::string text = getEffectDescByEffectId(id, level, style); !text.empty()) texts.push_back(std::move(text));
  return texts;
}

std::string SkillPrototype::getEffectDescByEffectId(std::string_view effectId, int level, const Value& style) {
  const std::optional<SpecialEffect> special = SpecialEffectFormula::createEffect(effectId, level);
  if (!special) return getAttrEffectDesc(effectId, level, style);
  const Value& key = special->config["Desc"];
  return key.isOn() ? fillEffectText(key, style, showSpecialValue(*special)) : "";
}

std::string SkillPrototype::getAttrEffectDesc(std::string_view effectId, int level, const Value& style) {
  const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectId, level);
  if (!effect) return {};
  const Value& key = effect->config["Desc"];
  if (!key.isOn()) return listAttributes(effect->attrList);
  return fillEffectText(key, style, getAddNumByConfig(effectId, level).value_or(""));
}

std::optional<std::string> SkillPrototype::getAddNumByConfig(std::string_view effectId, int level) {
  if (const auto special = SpecialEffectFormula::createEffect(effectId, level)) return showSpecialValue(*special);
  const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectId, level);
  if (!effect || effect->attrList.empty()) return {};
  const AttrEffect& first = effect->attrList.front();
  return HeroAttrTypeConfig::changePercentAttrNumStr(first.attrType, first.attrNum, true);
}

}  // namespace develop
