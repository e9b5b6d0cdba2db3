#include "qel/rules/club/ClubWarRecords.h"

namespace {

Value readWarSide(const Value& side) {
  Value card = side["battlePlayer"];
  if (!card["headImg"]) card.set("headImg", card["headId"]);
  return card.set("headFrame", side["headFrame"]);
}

Value writeWarSide(const Value& card) { return Value::map({{"battlePlayer", card}, {"headFrame", card["headFrame"]}}); }

}  // namespace

ClubWarMap ClubWarMap::fromValue(const Value& map) {
  ClubWarMap read{.mark = map["mark"].asText()};
  for (const auto& [side, points] : map["points"].entries()) read.pointsBySide[side] = points.asInt();
  for (const auto& [id, fort] : map["forts"].entries())
    read.forts[id] = {fort["side"].asText(), static_cast<size_t>(fort["count"].asInt())};
  return read;
}

Value ClubWarMap::toValue() const {
  Value points = Value::map(), held = Value::map();
  for (const auto& [side, sum] : pointsBySide) points.set(side, sum);
  for (const auto& [id, fort] : forts) held.set(id, Value::map({{"side", fort.side}, {"count", fort.defenders}}));
  return Value::map({{"points", points}, {"mark", mark}, {"forts", held}});
}

ClubWarOwn ClubWarOwn::fromValue(const Value& own) {
  return {.fortId = own["fortId"].asText(),
          .health = own["health"].asNumber(),
          .deadUntil = own["deadUntil"].asInt(),
          .nextActionTime = own["nextActionTime"].asInt(),
          .combat = own["combat"].asInt(),
          .hasTeam = own["hasTeam"].isOn()};
}

Value ClubWarOwn::toValue() const {
  return Value::map({{"fortId", fortId},
                     {"health", health},
                     {"deadUntil", deadUntil},
                     {"hasTeam", hasTeam},
                     {"combat", combat},
                     {"nextActionTime", nextActionTime}});
}

ClubWarFight ClubWarFight::fromValue(const Value& fight) {
  return {.time = fight["time"].asInt(),
          .side = fight["side"].asText(),
          .attacker = fight["attacker"].asText(),
          .defender = fight["defender"].asText(),
          .isWon = fight["isWon"].isOn(),
          .reportId = fight["reportId"].asText()};
}

Value ClubWarFight::toValue() const {
  return Value::map({{"time", time},
                     {"side", side},
                     {"attacker", attacker},
                     {"defender", defender},
                     {"isWon", isWon},
                     {"reportId", reportId}});
}

ClubWarAttack ClubWarAttack::fromValue(const Value& result) {
  const Value defender = readWarSide(result["enemyPlayer"]);
  return {.attacker = readWarSide(result["atkPlayer"]),
          .defender = defender,
          .isWon = result["isWin"].isOn(),
          .damage = result["hurtValue"].asInt(),
          .healthLeft = defender["remainderHP"].asInt(),
          .fullHealth = defender["totalHP"].asInt(),
          .oldRank = result["oldRank"].asInt(-1),
          .newRank = result["newRank"].asInt(-1),
          .rewards = result["reward"]};
}

Value ClubWarAttack::toValue() const {
  const Value wounded = Value(defender).set("remainderHP", healthLeft).set("totalHP", fullHealth);
  return Value::map({{"atkPlayer", writeWarSide(attacker)},
                     {"enemyPlayer", writeWarSide(wounded)},
                     {"isWin", isWon},
                     {"hurtValue", damage},
                     {"oldRank", oldRank},
                     {"newRank", newRank},
                     {"reward", rewards}});
}
