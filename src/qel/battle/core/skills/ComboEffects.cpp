/*
 * Compares the costs of the latest cards with the player's rules and queues the skill of the best
 * match. Costs are packed into 64 bits, two for each card, so a row can't be longer than 32.
 */
#include "qel/battle/core/skills/ComboEffects.h"

#include "qel/battle/core/logic/CommonBattleLogic.h"

void ComboEffects::beginCombo() {
  _costs = 0;
  _count = 0;
  _fired = 0;
}

void ComboEffects::cardPlayed(BattleFighter& fighter, int cost) {
  // Costs 1, 2 and 3 give binary 011011, which is 27.
  _costs = _costs << 2 | (cost & 3);
  ++_count;
  if (const ComboEffectRule* rule = findRule()) fire(*rule, fighter);
}

const ComboEffectRule* ComboEffects::findRule() const {
  const auto& rules = _player.getData().comboEffectRules;
  const ComboEffectRule* best = nullptr;
  for (size_t i = 0; i < rules.size() && i < 64; ++i) {
    const std::vector<int>& sequence = rules[i].sequence;
    const int length = static_cast<int>(sequence.size());
    if (length == 0 || length > _count || length > 32 || _fired >> i & 1) continue;
    if (best && best->sequence.size() >= sequence.size()) continue;
    bool isMatching = true;
    // Goes from the oldest cost to the newest: for the row 2, 3 in 27, a shift by 2 gives 2 and a
    // shift by 0 gives 3.
    for (int k = 0; k < length; ++k) isMatching &= static_cast<int>(_costs >> 2 * (length - 1 - k) & 3) == sequence[k];
    if (isMatching) best = &rules[i];
  }
  return best;
}

void ComboEffects::fire(const ComboEffectRule& rule, BattleFighter& fighter) {
  _fired |= uint64_t{1} << (&rule - _player.getData().comboEffectRules.data());
  // A deque keeps its elements in place when it grows, so queued pointers to earlier skills stay
  // valid.
  const BattleSkill& skill = _skills.emplace_back(rule.skill, kPassiveSkill, fighter, _context.library);
  const BattleSkillAction* action = skill.getEntryAction(fighter.getFigureState());
  if (!action) return;
  _context.skillSystem->getSkillScheduler().schedule({&fighter, &skill, action});
  if (_context.statist) _context.statist->onComboSkill(_player, rule.id);
  if (!_context.recorder) return;
  auto record = fromValue<ComboEffectRecord>(rule.info);
  record.ruleId = rule.id;
  _context.recorder.record(_player, record);
}
