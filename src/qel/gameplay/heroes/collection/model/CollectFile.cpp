/*
 * Turns a file's config and the player's records into heroes, points and attributes.
 */
#include "qel/gameplay/heroes/collection/model/CollectFile.h"

#include "qel/base/text/Strings.h"
#include "qel/rules/collection/CollectRules.h"
#include "qel/rules/effects/Effects.h"

void CollectFile::synchronize(const Value& recorded) {
  _heroList.clear();
  for (const Value& id : _config["Hero"].items()) _heroList.emplace_back(id.asText(), recorded[id.text()]);
  _points = CollectRules::getFilePoints(_config, recorded);
}

std::string CollectFile::getName() const { return Strings::get(_config["Name"].text()); }

Value CollectFile::getAttrMap() const {
  const auto effect = AttrEffectFormula::getAttrMapByEffectId(_config["Attr"].text(), _points);
  // An unknown effect id and a file without points both end in an empty map, so callers needn't
  // tell them apart.
  return effect && _points > 0 ? effect->attrMap : Value::map();
}
