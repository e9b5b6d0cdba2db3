/*
 * Starting a battle drops the cached summary, so the next request has to call summarize() again.
 */
#include "qel/battle/core/records/BattleStatist.h"

void BaseBattleStatist::willStartBattle(BattleContext& context) {
  _context = &context;
  _summary = {};
  _hasSummary = false;
}

const Value& BaseBattleStatist::getSummary(bool isForced) {
  if (!_hasSummary || isForced) _summary = summarize();
  _hasSummary = true;
  return _summary;
}
