/*
 * Turns a record into a fighter in a fixed order: check the fields, read the plain values, round
 * them down, build the skills, and last apply the rage settings of the battle and of the record.
 * The rage settings come from the battle's base config by way of `generateFighterConfig`, and the
 * card filter from `exceptCards`; both must be in place before the first fighter is built. The PvP
 * variant runs the same steps and then adds a bonus to two attributes.
 */
#include "qel/battle/session/PlayerFighterBuilder.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Floor.h"

namespace {

PlayerFighterBuilder::RageBase readRageBase(const Value& rageBase) {
  // Any text other than COVER and ADD gives `kNone`, and then `adjustFighterData` ignores the
  // value.
  const std::string_view pattern = rageBase["pattern"].text();
  return {pattern == "COVER" ? PlayerFighterBuilder::RageBase::kCover
          : pattern == "ADD" ? PlayerFighterBuilder::RageBase::kAdd
                             : PlayerFighterBuilder::RageBase::kNone,
          rageBase["value"].asNumber()};
}

}  // namespace

PlayerFighterBuilder::FighterConfig PlayerFighterBuilder::generateFighterConfig(const BattleConfig& battleConfig) {
  const Value& base = battleConfig.getBaseConfig();
  FighterConfig config{readRageBase(base["RageBase"]), readRageBase(base["SubRageBase"]), {}};
  // The optional stays unset if the config has no rules. `adjustFighterData` then keeps the
  // fighter's own rules instead of replacing them with empty ones.
  if (!base["RageRules"].empty()) config.rageRules = RageRules::fromValue(base["RageRules"]);
  return config;
}

void PlayerFighterBuilder::exceptCards(const Value& cardsExcept) {
  // Without a "Cost" entry the method returns early, and a filter set before stays in force.
  const Value costs = cardsExcept["Cost"];
  if (costs.isNothing()) return;
  // The lambda holds its own `costs`, because the filter is called long after this method has
  // returned. With costs [1, 3], a card of cost 3 is left out and one of cost 2 stays.
  setSkillCardFilter([costs](const SkillData& card) {
    return std::ranges::none_of(costs.items(), [&](const Value& cost) { return cost.asInt() == card.cost; });
  });
}

FighterData PlayerFighterBuilder::buildFighterData(const Value& record, const BattleConfig& battleConfig,
                                                   int wave) const {
  for (const char* field : {"id", "hp", "hpMax", "atk", "def", "skills"})
    if (!record.has(field))
      throw std::invalid_argument("fighter record \"" + record["id"].asText() + "\" has no \"" + field + "\"");

  // The skills are references that `buildFighterSkills` resolves through the battle config, so
  // they are taken out of a copy before the plain fields are read. The record itself must keep
  // them for that later call.
  Value plain = record;
  plain.erase("skills");
  auto fighter = FighterData::fromValue(plain);
  fighter.proto = Name::of(record["id"].asText());
  // Rounding comes before the rage adjustments, so a fraction in the config's rage value survives:
  // a record's `rp` of 2.7 becomes 2, and ADD with 0.5 then makes it 2.5.
  for (double* number : {&fighter.hp, &fighter.hpMax, &fighter.rp, &fighter.rpMax, &fighter.breakCost,
                         &fighter.attributes[kAttrAtk], &fighter.attributes[kAttrDef]})
    *number = tolerantFloor(*number);
  fighter.skills = buildFighterSkills(record, battleConfig);
  adjustFighterData(fighter, record, wave);
  return fighter;
}

SkillsData PlayerFighterBuilder::buildFighterSkills(const Value& record, const BattleConfig& battleConfig) const {
  const Value& references = record["skills"];
  SkillsData skills;
  auto buildOne = [&](const char* kind, std::optional<SkillData>& skill) {
    if (references.has(kind)) skill = battleConfig.buildSkillData(references[kind]);
  };
  buildOne("regular", skills.regular);
  buildOne("debut", skills.debut);
  buildOne("unique", skills.unique);
  for (const Value& reference : references["cards"].items()) {
    SkillData card = battleConfig.buildSkillData(reference);
    // The record's `skillRate` raises the weight of cards with this feature alone. It is added
    // before the filter runs, so the filter sees the final weight.
    if (card.feature == "F3") card.weight += record["skillRate"].asNumber();
    card.hidden = reference["hidden"].asFlag();
    card.discardable = !card.hidden;
    if (!_skillCardFilter || _skillCardFilter(card)) skills.cards.push_back(std::move(card));
  }
  // Both lists end up in `passive`, the extra skills after the passive ones. The card filter
  // doesn't apply to them.
  for (const char* list : {"passive", "extra"})
    for (const Value& reference : references[list].items())
      skills.passive.push_back(battleConfig.buildSkillData(reference));
  return skills;
}

void PlayerFighterBuilder::adjustFighterData(FighterData& fighter, const Value& record, int wave) const {
  // Wave 0 marks a substitute, who has a rage setting of his own.
  const RageBase& rageBase = wave > 0 ? _config.rageBase : _config.rageBaseForCandidates;
  if (rageBase.pattern == RageBase::kCover) fighter.rp = rageBase.value;
  if (rageBase.pattern == RageBase::kAdd) fighter.rp += rageBase.value;
  if (_config.rageRules) fighter.rageRules = *_config.rageRules;
  // The record's addition comes after the battle's setting, so it also counts on top of a COVER
  // value. The sum can't fall below 0: COVER with 5 and an `rpAdd` of -7 give 0.
  if (record.has("rpAdd")) fighter.rp = std::max(fighter.rp + tolerantFloor(record["rpAdd"].asNumber()), 0.0);
  const RageRules increments = RageRules::fromValue(record["rageRulesAdd"]);
  for (int i = 0; i < static_cast<int>(RageRule::kCount); ++i) {
    const auto rule = static_cast<RageRule>(i);
    for (size_t k = 0; k < 3; ++k) {
      double& factor = fighter.rageRules[rule][k];
      // Increments build on the rules chosen above, whether the fighter's own or the battle's. A
      // zero increment leaves the factor untouched, even a negative one, while other sums stop at
      // 0: 0.5 with -0.8 gives 0.
      if (increments[rule][k] != 0) factor = std::max(factor + increments[rule][k], 0.0);
    }
  }
}

FighterData PvpPlayerFighterBuilder::buildFighterData(const Value& record, const BattleConfig& battleConfig,
                                                      int wave) const {
  FighterData fighter = PlayerFighterBuilder::buildFighterData(record, battleConfig, wave);
  const double bonus = calcBonus(wave) + _combat.extraAdd;
  fighter.attributes[kAttrHurtrate] += bonus;
  fighter.attributes[kAttrUnhurtrate] += bonus;
  return fighter;
}

// The bonus grows with the share by which the player's combat power exceeds the recommended one,
// up to a limit. With 1200 against 1000 and the pair [0.5, 0.08], the share is 0.2, the product
// 0.1 and the bonus 0.08. A player at or below the recommended power gets 0, not a penalty.
double PvpPlayerFighterBuilder::calcBonus(int wave) const {
  Value recommended = _combat.recommendCombat, coefficient = _combat.combatCoefficient;
  if (recommended.isList()) {
    // Substitutes belong to no wave, so a list has no number for them.
    if (wave == 0) return 0;
    // Waves count from 1 and list items from 0. If the recommended power is a list, the
    // coefficients must be a list of pairs in the same order.
    recommended = recommended[wave - 1];
    coefficient = coefficient[wave - 1];
  }
  const double combat = recommended.asNumber();
  // A recommended power of 0 would otherwise be the divisor below.
  if (combat <= 0 || coefficient.empty()) return 0;
  const double rate = (_combat.playerCombat - combat) / combat;
  return rate > 0 ? std::min(rate * coefficient[0].asNumber(), coefficient[1].asNumber()) : 0;
}
