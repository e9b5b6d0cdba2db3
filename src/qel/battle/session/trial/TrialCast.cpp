#include "qel/battle/session/trial/TrialCast.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/battle/core/skills/SkillLibrary.h"

namespace {

using Slot = TrialCast::Slot;

constexpr double kTrialHp = 100000;

Slot slotOf(const SkillPrototype& script, std::string_view wanted) {
  constexpr std::string_view kWords[] = {"regular", "card", "unique", "debut", "passive", "combo", "environment"};
  if (const auto* word = std::ranges::find(kWords, wanted); word != std::end(kWords))
    return static_cast<Slot>(word - kWords);
  const std::string& name = script.getName();
  auto has = [&](const char* part) { return name.find(part) != name.npos; };
  if (name.starts_with("Env") || name.starts_with("ACM")) return Slot::kEnvironment;
  if (name.starts_with("ComboEffect")) return Slot::kCombo;
  const BattleSkillAction* main = script.findAction("main");
  if (!main || !main->getTriggers().empty() || !main->getPlans().empty()) return Slot::kPassive;
  if (has("Debut")) return Slot::kDebut;
  if (has("_A4")) return Slot::kUnique;
  return has("_A1_ZERO") || (has("_M0") && has("_A1")) ? Slot::kRegular : Slot::kCard;
}

// Returns the script's skill with the numbers of the highest level in its first "BattleSkill" row. `settings`
// overwrites them.
SkillData skillOfScript(const std::string& script, const Value& settings) {
  SkillData skill{.id = Name::of(script), .proto = Name::of(script)};
  const Value rows = DataReader::getRecordsByConditionStr("BattleSkill", "Proto = ?", {script});
  const Value levels = rows.empty() ? Value() : rows.isList() ? rows[0]["Args"] : rows.entries().begin()->value["Args"];
  for (const Value& numbers : {levels.empty() ? Value() : levels[levels.size() - 1], settings})
    for (const Value::Entry& setting : numbers.entries()) skill.args[setting.key] = setting.value;
  return skill;
}

// Returns the record of the hero whose id is part of the script's name, or `Value()` if there is none.
const Value& heroOfScript(const std::string& script) {
  const size_t at = script.find("_H");
  return DataReader::getRecordById("HeroBase", at == script.npos ? "" : script.substr(at + 1, 4));
}

FighterData withFields(const FighterData& data, const Value& fields) {
  if (fields.empty()) return data;
  Value all = data.toValue();
  for (const Value::Entry& field : fields.entries()) all.set(field.key, field.value);
  return FighterData::fromValue(all);
}

// Makes a fighter that isn't on trial. Six of them with successive numbers cover all traits, sexes and specialities,
// and six schools.
FighterData makeExtra(std::string id, int number) {
  constexpr Name kTraits[] = {"DPS", "TANK", "GANK"}, kSpecialities[] = {"SOCIAL", "CULTURE", "ART", "NATURE"};
  FighterData fighter;
  fighter.model = "Model_M001";
  fighter.id = std::move(id);
  fighter.trait = kTraits[number % 3];
  fighter.gender = number % 2;
  fighter.sect = Name::of("SECT" + std::to_string(number));
  fighter.tags = {"HERO", fighter.sect, kSpecialities[number % 4]};
  fighter.rarity = 14;
  fighter.hp = fighter.hpMax = kTrialHp;
  fighter.attributes[kAttrAtk] = 400;
  fighter.attributes[kAttrDef] = 100;
  for (Attribute rate : {kAttrCritrate, kAttrBlockrate, kAttrEffectstrg}) fighter.attributes[rate] = 0.5;
  const SkillData blow{.id = "Blow", .proto = "SK_M001_A1", .cost = 1000};
  fighter.skills = {.regular = blow, .debut = blow, .unique = blow, .cards = {blow}};
  return fighter;
}

PlayerData makeSide(const std::string& id, std::initializer_list<int> cells, const Value& fields) {
  PlayerData player;
  player.id = id;
  player.energy = {.base = 5000, .capacity = 20000};
  player.combat = 2000;
  player.recommendCombat = 1000;
  WaveData& wave = player.waves.emplace_back();
  for (int cell : cells)
    wave.formation.push_back({cell, withFields(makeExtra(id + std::to_string(cell), cell), fields)});
  player.candidates = {withFields(makeExtra(id + "Substitute", 8), fields)};
  return player;
}

}  // namespace

TrialCast::TrialCast(const SkillLibrary& library, const std::string& script)
    : _library(library),
      _script(library.find(Name::of(script))),
      _needs(DataReader::getRecordById("SkillTrial", script)) {
  if (!_script) throw std::invalid_argument("there is no script \"" + script + "\"");
  _slot = slotOf(*_script, _needs["Slot"].text());
  _skill = skillOfScript(script, _needs["Settings"]);
}

FighterData TrialCast::makeOwner(const TrialPlan& plan) const {
  FighterData owner = makeExtra(std::string(kOwnerId.text()), plan.cell);
  if (const Value& hero = heroOfScript(_script->getName())) {
    owner.sect = Name::of(hero["SectType"].text());
    owner.tags = fromValue<std::vector<Name>>(hero["Flags"]);
  }
  SkillsData& skills = owner.skills;
  if (_slot == Slot::kRegular) skills.regular = _skill;
  if (_slot == Slot::kCard) skills.cards = {_skill};
  if (_slot == Slot::kUnique) skills.unique = _skill;
  if (_slot == Slot::kDebut) skills.debut = _skill;
  if (_slot == Slot::kPassive) skills.passive = {_skill};
  skills.cards[0].cost = plan.cardCost;
  return withFields(owner, _needs["Owner"]);
}

PlayerData TrialCast::makeOwnSide(const TrialPlan& plan) const {
  PlayerData player = makeSide("friend", {1, 2, 3, 4, 5, 6}, _needs["Friends"]);
  std::vector<FormationEntry>& formation = player.waves[0].formation;
  if (comesLate(plan)) {
    formation.erase(formation.begin() + plan.cell - 1);
    player.candidates.insert(player.candidates.begin(), makeOwner(plan));
  } else {
    formation[plan.cell - 1].fighter = makeOwner(plan);
  }
  if (_slot == Slot::kCombo) player.comboEffectRules = {{.id = "Trial", .sequence = {1}, .skill = _skill}};
  player.combat = _needs["Player"]["combat"].asNumber(player.combat);
  player.recommendCombat = _needs["Player"]["recommendCombat"].asNumber(player.recommendCombat);
  return player;
}

PlayerData TrialCast::makeEnemySide(const TrialPlan& plan) const {
  const Value& fields = _needs["Enemies"];
  if (plan.field == TrialPlan::Field::kOneEnemy) return makeSide("enemy", {5}, fields);
  if (plan.field == TrialPlan::Field::kThirdRow) return makeSide("enemy", {7, 8, 9}, fields);
  PlayerData player = makeSide("enemy", {1, 2, 3, 4, 5, 6}, fields);
  if (plan.field == TrialPlan::Field::kWeakEnemies)
    for (FormationEntry& entry : player.waves[0].formation) entry.fighter.hp = 1;
  return player;
}

BattleSetup TrialCast::makeSetup(const TrialPlan& plan) const {
  BattleSetup setup;
  setup.mode = plan.hasTurns ? "TurnBased" : "Preemptive";
  setup.logicSeed = static_cast<uint64_t>(plan.cell + plan.cardCost);
  setup.fieldCapacity = plan.field == TrialPlan::Field::kThirdRow ? 9 : 6;
  setup.constants.turnTimeout = setup.constants.comboTimeout = 500;
  if (_slot == Slot::kEnvironment) setup.environments = {{"Trial", {_skill}}};
  setup.playerA = std::make_shared<PlayerData>(makeOwnSide(plan));
  setup.playerB = std::make_shared<PlayerData>(makeEnemySide(plan));
  if (plan.side == kBattleSideB) std::swap(setup.playerA, setup.playerB);
  return setup;
}
