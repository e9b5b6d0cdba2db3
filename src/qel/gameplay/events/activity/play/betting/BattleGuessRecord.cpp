/*
 * Merges incoming data into a battle and a bet, field by field. Both methods pass each plain field
 * through a helper that writes only when the value has a fitting type, so a partial update leaves
 * the other members alone.
 */
#include "qel/gameplay/events/activity/play/betting/BattleGuessRecord.h"

namespace {

// Numbers are accepted too, so an id that comes as 1024 is kept as "1024".
void takeText(const Value& field, std::string& member) {
  if (field.isText() || field.isNumber()) member = field.asText();
}

void takeNumber(const Value& field, int64_t& member) {
  if (field.isNumber()) member = field.asInt();
}

}  // namespace

void BattleGuessRecord::synchronize(const Value& data) {
  takeText(data["reportId"], _reportId);
  takeText(data["attackerRid"], _attackerRid);
  takeText(data["defenderRid"], _defenderRid);
  takeText(data["winRid"], _winRid);
  takeText(data["revenged"], _revenged);
  takeText(data["themeId"], _themeId);
  takeNumber(data["recordTime"], _recordTime);
  takeNumber(data["sceneType"], _sceneType);
  // `emplace` starts from a new player, so a side's data replace the earlier ones whole.
  if (data["attBattlePlayer"].isMap()) _attackerPlayerInfo.emplace().synchronize(data["attBattlePlayer"]);
  if (data["defBattlePlayer"].isMap()) _defenderPlayerInfo.emplace().synchronize(data["defBattlePlayer"]);
}

void BattleGuessTime::synchronize(const Value& data) {
  takeNumber(data["betNum"], _betNum);
  takeNumber(data["betCoin"], _betCoin);
  takeText(data["betRid"], _betRid);
  takeText(data["winRid"], _winRid);
  // Once set, the flag stays set.
  _sendReward |= data["sendReward"].isOn();
}
