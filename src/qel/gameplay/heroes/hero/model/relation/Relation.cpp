/*
 * Holds how far a relation has come and puts relation records into words. The static text methods
 * work from a record and a level, not from an object's progress, so they can describe any level.
 * Condition texts run through `fillDesc`, which first puts the look into the text and then fills
 * its placeholders from the record with the formatters made here. `followedByEffect` joins such a
 * condition to the effect of a level.
 */
#include "qel/gameplay/heroes/hero/model/relation/Relation.h"

#include <algorithm>

#include "foundation/Format.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

namespace {

Value orDefault(const Value& value, Value otherwise) { return value.isOn() ? value : otherwise; }

// Returns the name of the record, or "" for an id that the table lacks.
std::string nameInTable(std::string_view table, const Value& id) {
  const Value& key = ConfigReader::getDataByNameIdAndKey(table, id, "Name");
  return key ? Strings::get(key.text()) : "";
}

// Returns the entry of that level, or the first one if there is none.
const Value& atLevelOrFirst(const Value& list, int level) { return list[level - 1] ? list[level - 1] : list[0]; }

Value joinHeroNames(const Value& heroIds) {
  std::string text;
  for (size_t i = 0; i < heroIds.size(); ++i) {
    const std::string name = nameInTable("HeroBase", heroIds[i]);
    if (!name.empty()) text += name + (i + 1 < heroIds.size() ? Strings::get("HRelation_Connector") : "");
  }
  return text;
}

std::string listOwnedHeroesFirst(const Value& heroIds, const RelationStyle& style) {
  // Without `hasHero`, the heroes count as not owned: they stay in the record's order and are
  // grey.
  const auto isOwned = [&](const Value& id) { return style.hasHero && style.hasHero(id.text()); };
  std::vector<Value> ids(heroIds.items().begin(), heroIds.items().end());
  // Stable, so that the record's order holds within both groups: A, B, C with B and C owned
  // becomes B, C, A.
  std::ranges::stable_partition(ids, isOwned);
  std::string text;
  for (const Value& id : ids) {
    // The connector is joined to the name after it, so it takes on that name's colour.
    const std::string name = (text.empty() ? "" : Strings::get("HRelation_Connector")) + nameInTable("HeroBase", id);
    const Value color = isOwned(id) ? orDefault(style.look["fontColor2"], "#ff731f") : "#838383";
    text += StringFormat("<font face='{}' size='{}' color='{}'>{}</font>", DEFAULT_TTF_FONT,
                         style.look["fontSize"].asInt(10), color.text(), GameStyle::escapeMarkup(name));
  }
  return text;
}

// The keys are the placeholders' names, and a formatter receives the field named after the colon:
// "${HEROLIST:RelationList}" passes the record's `RelationList`. `level` is the level whose
// condition is described, not the one already reached.
Value makeRelationFormatters(const RelationStyle& style, int level) {
  using namespace RelationCondType;
  Value formatters = Value::map();
  formatters.set(kHeroAmount, Value::Function(joinHeroNames));
  // Holds `style` by reference, so the formatters must not outlive it. `fillDesc` uses them up
  // within its own call.
  formatters.set("HEROLIST",
                 Value::Function([&style](const Value& ids) -> Value { return listOwnedHeroesFirst(ids, style); }));
  formatters.set(kEquipName, Value::Function([level](const Value& conditions) -> Value {
                   // The condition may name one piece of equipment or a list of them; of a list,
                   // the first stands for the rest.
                   const Value& wanted = atLevelOrFirst(conditions, level)[kEquipName];
                   return nameInTable("EquipBase", wanted.isList() ? wanted[0] : wanted);
                 }));
  for (std::string_view kind : {kEquipStar, kEquipLevel, kEquipRarity})
    formatters.set(kind, Value::Function([level, kind](const Value& conditions) -> Value {
                     return atLevelOrFirst(conditions, level)[kind].asText();
                   }));
  return formatters;
}

std::string followedByEffect(const std::string& condition, int level, const Value& config, RelationStyle style) {
  // Must come before the texts are made, as both punctuation texts and the effect read the font
  // name from this look.
  style.look.set("fontName", orDefault(style.look["fontName"], DEFAULT_TTF_FONT));
  return condition + Strings::get("Relation_Desc_Punc1", style.look) + Relation::getEffectDesc(level, config, style) +
         Strings::get("Relation_Desc_Punc2", style.look);
}

}  // namespace

// Takes over a partial update: a missing `lock` or `level` leaves the present value, and history
// entries are added to those already held or replace those with the same index.
void Relation::synchronize(const Value& data) {
  if (data.has("lock")) _lockState = static_cast<RelationLockState>(data["lock"].asInt32());
  _level = data["level"].asInt32(_level);
  for (const auto& [index, time] : data["history"].entries()) _history[index] = time.asInt();
}

// The shape of the data decides. A map with just `level` sets the level to 0 and keeps lock and
// history, a plain true value resets all three, and an empty value changes nothing. The values
// within a map don't matter, just its keys.
void Relation::diffDel(const Value& data) {
  const bool isAllGone = data && !data.isMap();
  if (isAllGone || data.has("lock")) _lockState = RelationLockState::kLock;
  if (isAllGone || data.has("level")) _level = 0;
  if (isAllGone) _history.clear();
  for (const auto& [index, mark] : data["history"].entries()) _history.erase(index);
}

std::string Relation::getDescType() const { return Strings::get(_config["DescType"].text()); }

// Unlike `getEffectDesc`, this doesn't fall back to the first skill, so a level without a skill
// gives "".
std::string Relation::getEffectIdByLevel(int level) const {
  const develop::SkillPrototype* skill =
      develop::SkillPrototype::find(_config["Skill"][(level > 0 ? level : _level) - 1].text());
  return skill && !skill->getEffectIds().empty() ? skill->getEffectIds().front() : "";
}

std::string Relation::getName(int level, const Value& config) {
  // Level 1 takes the first of the shared level names; a level without an entry leaves the bare
  // name.
  const Value& levelName = ConfigReader::getConfigValue("RelationLevelName")[level - 1];
  return Strings::get(config["Name"].text()) + (levelName ? Strings::get(levelName.text()) : "");
}

std::string Relation::getEffectDesc(int level, const Value& config, const RelationStyle& style) {
  const auto texts =
      develop::SkillPrototype::getEffectDescs(atLevelOrFirst(config["Skill"], level).text(), level, style.look);
  return texts.empty() ? "" : texts.front();
}

// The text is that of the next level, so its numbers must be, too.
std::string Relation::getShortCondDesc(int level, const Value& config, const RelationStyle& style) {
  // The texts are indexed by `level` without subtracting 1. At level 2 this takes the third text,
  // and the 3 passed on makes `atLevelOrFirst` read the third condition as well.
  return fillDesc(config["ShortDesc"][level].text(), config, style, level + 1);
}

std::string Relation::getLongCondDesc(int level, const Value& config, const RelationStyle& style) {
  return fillDesc(config["LongDesc"][level].text(), config, style, level + 1);
}

std::string Relation::getShortEffectDesc(int level, const Value& config, const RelationStyle& style) {
  return followedByEffect(getShortCondDesc(level, config, style), level, config, style);
}

std::string Relation::getLongDesc(int level, const Value& config, const RelationStyle& style) {
  return followedByEffect(getLongCondDesc(level, config, style), level, config, style);
}

std::string Relation::fillDesc(std::string_view strId, const Value& config, const RelationStyle& style, int level) {
  if (strId.empty()) return {};
  const Value& look = style.look;
  // Defaults stand in for whatever the caller's look leaves out. These arguments go in when the
  // string is fetched; the placeholders that read the record are filled by `stringify` below.
  const TextTemplate text(Strings::get(strId, {{"fontName", DEFAULT_TTF_FONT},
                                               {"fontSize", orDefault(look["fontSize"], 18)},
                                               {"fontColor1", orDefault(look["fontColor1"], "#ffffff")},
                                               {"fontColor2", orDefault(look["fontColor2"], "#ffffff")},
                                               {"descColor", orDefault(look["descColor"], "#686d6d")}}));
  return text.stringify(config, makeRelationFormatters(style, level));
}
