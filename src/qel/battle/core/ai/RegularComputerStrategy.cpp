/*
 * Plays a side by configured rules: among the skills that may be used now, the one with the lowest
 * order goes first. A series begins in startExertingSkills or
 * startExertingUniqueSkillsDrivenByRage, which open a fresh table of verdicts, and goes on through
 * the exertMore methods as long as the combo runs. The tables remember how a card or unique skill
 * was judged, so its condition isn't evaluated again while the table lives. Conditions read their
 * variables from _names, which the constructor, start, beginCycle and judge fill in turn.
 */
#include "qel/battle/core/ai/RegularComputerStrategy.h"

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/core/players/BattlePlayerController.h"

RegularComputerStrategy::RegularComputerStrategy(BattlePlayer& player, const Value& configuration,
                                                 std::shared_ptr<Random> randomizer)
    : EnergyRageDrivenStrategy(player, std::move(randomizer)) {
  _targetSelectionMode = AIConfig::kRandomOnStart;
  // Conditions call these as functions with a unit's id. They hold `this` and read _battleLogic,
  // so they work only while this object stays in place and after _battleLogic is set. The -1 that
  // healthOf returns for an unknown id becomes a default Value.
  auto health = [this](bool asRatio) {
    return Value::Function([this, asRatio](const Value& arguments) -> Value {
      const double value = healthOf(arguments[0], asRatio);
      return value < 0 ? Value() : Value(value);
    });
  };
  _names = Value::map({{"getHp", health(false)}, {"getHpRatio", health(true)}});
  setupStrategyConfig(configuration);
}

void RegularComputerStrategy::setupStrategyConfig(const Value& configuration) {
  // An equal configuration keeps the rules that were already read.
  if (configuration == _configuration) return;
  _configuration = configuration;
  _rules = readCardRules(configuration);
}

void RegularComputerStrategy::start(BattleContext& context) {
  EnergyRageDrivenStrategy::start(context);
  _numActions = 0;
  _names.set("selfSide", _player.getSide());
  _names.set("rivalSide", opposeBattleSide(_player.getSide()));
}

// Counts a try before any skill is chosen, so a try that finds nothing counts too: `numActions >
// 3` first holds at the fourth try. Only the two start methods call this, so the names keep their
// values for the rest of the combo.
void RegularComputerStrategy::beginCycle() {
  _names.set("startTime", _context->currentTime);
  _names.set("currentTime", _context->currentTime);
  _names.set("numActions", ++_numActions);
}

// ---- cards

bool RegularComputerStrategy::startExertingSkills() {
  if (!canBeginSeries()) return false;
  beginCycle();
  // Verdicts on unique skills from an earlier combo must not carry over. exertMoreUniqueSkills
  // makes a new table when it needs one.
  _uniqueStatus.reset();
  _cardStatus.emplace();
  std::optional<CardChoice> choice = chooseSkillCard();
  if (!choice) return false;
  switchTarget();
  exertSkillCard(*choice);
  return true;
}

bool RegularComputerStrategy::exertMoreSkills() {
  std::optional<CardChoice> choice = isComboing() ? chooseSkillCard() : std::nullopt;
  if (!choice) {
    // Without the table chooseSkillCard finds nothing until startExertingSkills opens the next
    // one.
    _cardStatus.reset();
    _controller->sendOpCommand("ResetEnergy");
    return false;
  }
  switchTarget();
  exertSkillCard(*choice);
  return true;
}

// Goes through the cards by cell and slot and keeps the best so far. Only a strictly lower order
// replaces it, so with orders 2, 1, 1 the second card wins.
std::optional<OperatingStrategy::CardChoice> RegularComputerStrategy::chooseSkillCard() {
  if (!_cardStatus) return std::nullopt;
  std::optional<CardChoice> choice;
  Verdict* chosen = nullptr;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    for (int index = 1; index <= fighter.getCardWindow().getMaxIndex(); ++index) {
      const SkillCard* card = fighter.getCardWindow().getCard(index);
      if (!card || card->status != CardStatus::kCSNormal) continue;
      const auto key = std::pair(&std::as_const(fighter), index);
      auto entry = _cardStatus->find(key);
      // A card is judged when it is first seen. If its condition fails then, it stays excluded for
      // this combo, even if the fighter's rage changes later.
      if (entry == _cardStatus->end())
        entry = _cardStatus->emplace(key, judge(*card->skill, fighter, "card", SkillDriver::kEnergy)).first;
      Verdict& verdict = entry->second;
      if (verdict.status != Verdict::kOpen || (chosen && verdict.order >= chosen->order)) continue;
      // Checked only for a card that would take the lead. One that loses by its order stays open
      // for a later call, while one that is refused here is out for the rest of the combo.
      if (!_player.checkCard(fighter, index).empty()) {
        verdict.status = Verdict::kSkipped;
        continue;
      }
      choice = {&fighter, index, verdict.interval};
      // The pointer stays valid while the loop adds entries, because a std::map doesn't move its
      // elements.
      chosen = &verdict;
    }
  }
  // Marked after the loop, so that cards which led for a while and were then beaten remain open.
  if (chosen) chosen->status = Verdict::kUsed;
  return choice;
}

// ---- unique skills

bool RegularComputerStrategy::startExertingUniqueSkillsDrivenByRage() {
  if (!canBeginSeries()) return false;
  beginCycle();
  _uniqueStatus.emplace();
  std::optional<UniqueChoice> choice = chooseUnique(SkillDriver::kRage);
  if (!choice) return false;
  switchTarget();
  exertUnique(*choice);
  return true;
}

bool RegularComputerStrategy::exertMoreUniqueSkills(SkillDriver driver) {
  // A combo that began with cards has no table for unique skills yet.
  if (isComboing() && !_uniqueStatus) _uniqueStatus.emplace();
  std::optional<UniqueChoice> choice = isComboing() ? chooseUnique(driver) : std::nullopt;
  if (!choice) {
    _uniqueStatus.reset();
    return false;
  }
  switchTarget();
  exertUnique(*choice);
  return true;
}

std::optional<OperatingStrategy::UniqueChoice> RegularComputerStrategy::chooseUnique(SkillDriver driver) {
  if (!_uniqueStatus) return std::nullopt;
  std::optional<UniqueChoice> choice;
  Verdict* chosen = nullptr;
  for (BattleFighter& fighter : _player.getFightersInCellsOrder()) {
    const BattleSkill* skill = fighter.getActiveSkill(kUniqueSkill);
    // Comes before the judging, so a fighter whose rage fills up during the combo is judged at
    // that point rather than excluded early.
    if (!skill || !fighter.getRage().isFull() || fighter.isDying()) continue;
    auto entry = _uniqueStatus->find(&fighter);
    if (entry == _uniqueStatus->end())
      entry = _uniqueStatus->emplace(&fighter, judge(*skill, fighter, "skill", driver)).first;
    Verdict& verdict = entry->second;
    if (verdict.status != Verdict::kOpen || (chosen && verdict.order >= chosen->order)) continue;
    if (!fighter.checkUniqueSkill().empty()) {
      verdict.status = Verdict::kSkipped;
      continue;
    }
    choice = {&fighter, verdict.interval};
    chosen = &verdict;
  }
  if (chosen) chosen->status = Verdict::kUsed;
  return choice;
}

// ---- rules

RegularComputerStrategy::Verdict RegularComputerStrategy::judge(const BattleSkill& skill, const BattleFighter& actor,
                                                                const char* name, SkillDriver driver) {
  // A default Verdict is kExcluded, so a skill without a rule and one whose condition fails end up
  // the same.
  const CardRule* rule = findCardRule(_rules, skill.getId().text());
  if (!rule) return {};
  if (rule->condition) {
    // `name` is "card" or "skill", depending on which chooser asks. These variables must be set
    // before `passes` reads them.
    _names.set(name, skill.getId().text());
    _names.set("driver", driver == SkillDriver::kRage ? "rage" : "energy");
    _names.set("ACTOR", actor.getId());
    _names.set("rp", actor.getRage().getRp());
    if (!rule->condition.passes(_names)) return {};
  }
  return {Verdict::kOpen, rule->order, rule->interval};
}

double RegularComputerStrategy::healthOf(const Value& unitId, bool asRatio) const {
  const Name id = Name::of(unitId.text());
  for (BattlePlayer* player : {&_battleLogic->getPlayerA(), &_battleLogic->getPlayerB()})
    if (const BattleFighter* unit = player->getFighterById(id))
      return asRatio ? unit->getHealth().getHpRatio() : unit->getHealth().getHp();
  return -1;
}
