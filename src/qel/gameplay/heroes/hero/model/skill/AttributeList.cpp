/*
 * Joins attribute effects into one phrase, then wraps it in a text for the target and another for
 * the kind of battle where they are limited.
 */
#include "qel/gameplay/heroes/hero/model/skill/AttributeList.h"

#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"

std::string listAttributes(const std::vector<AttrEffect>& effects) {
  std::string text;
  for (const AttrEffect& effect : effects) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(effect.attrType, effect.attrNum, true);
    // Adds just the plus sign, as for 120 or 0; the minus of a negative number has to come with
    // `value`.
    text = Phrases::list(text, StringFormat("{} {}{}", name, effect.attrNum < 0 ? "" : "+", value));
  }
  // Must precede `front()`, which is undefined on an empty vector.
  if (effects.empty()) return text;
  const AttrEffect& first = effects.front();
  if (first.target != EffectTarget::kSelf && ConfigReader::getConfigValue("ActiveArea_Resource").has(first.target))
    text = Strings::get("Attr_ForTarget",
                        {{"target", HeroAttrTypeConfig::getAttrActiveTargetDesc(first.target)}, {"effect", text}});
  // Comes second, so the environment's text encloses the one that already names the target.
  if (first.effectEvn != GameEnvType::kAll)
    text = Strings::get("Attr_InEnv",
                        {{"env", HeroAttrTypeConfig::getAttrActiveEnvDesc(first.effectEvn)}, {"effect", text}});
  return text;
}
