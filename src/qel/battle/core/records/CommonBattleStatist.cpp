/*
 * Collects figures while a battle runs and turns them into one summary value at the end. Unit
 * events write straight into `_units`, a map by unit id that goes into the summary as it is, while
 * player events add to typed records in `_players`. summarize() then adds the units up by owner
 * and lays the players' records over the same map. willStartBattle() has to come first, because it
 * sets the context and clears both stores; the duration needs didFinishBattle() as well.
 */
#include "qel/battle/core/records/CommonBattleStatist.h"

#include <algorithm>

#include "qel/battle/core/field/BattleFighter.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"

namespace {

// A field that isn't there yet counts as 0, so the first call creates it: adding 1 twice to a new
// record leaves 2.
void increase(Value& record, const char* field, double amount) { record.set(field, record[field].asNumber() + amount); }

Value tagsOf(const BattleFighter& unit) {
  Value tags = Value::list();
  for (Name tag : unit.getFigure().tags) tags.add(tag.text());
  return tags;
}

}  // namespace

// The base call has to stay: it sets `_context`, which later handlers read, and drops the old
// summary. Clearing `_comboTime` keeps the first combo from being measured against the previous
// battle.
void CommonBattleStatist::willStartBattle(BattleContext& context) {
  BaseBattleStatist::willStartBattle(context);
  _units = Value::map();
  _players.clear();
  _round = 0;
  _startTime = 0;
  _finishTime.reset();
  _comboPlayer.clear();
  _comboTime.reset();
}

// Refreshes health and rage of the units that are still in the field. A unit that is no longer
// there keeps the values that its last event wrote.
void CommonBattleStatist::didFinishBattle(const FinishRecord&) {
  _finishTime = _context->coreBattleLogic->getLogicTime();
  for (BattleFighter& unit : Units(_context->field, _context->field.getUnits())) {
    Value& record = recordOf(unit);
    record.set("hp", unit.getHealth().getHp());
    record.set("rp", unit.getRage().getRp());
  }
}

// Searches from the front and appends a record at the first mention of a player. The reference
// points into a vector, so don't hold it across a call for another player, whose new record may
// move the elements.
CommonBattleStatist::PlayerRecord& CommonBattleStatist::recordOf(const BattlePlayer& player) {
  auto found = std::ranges::find(_players, player.getId(), &PlayerRecord::id);
  if (found != _players.end()) return *found;
  _players.push_back({.id = player.getId()});
  return _players.back();
}

Value& CommonBattleStatist::recordOf(const BattleFighter& unit) { return _units.edit(unit.getId()); }

// ---- units

void CommonBattleStatist::onUnitSpawned(BattlePlayer& player, BattleFighter& unit) {
  Value& record = recordOf(unit);
  record.set("owner", player.getId());
  record.set("id", unit.getId());
  record.set("heroId", unit.getData().proto.text());
  record.set("hpMax", unit.getHealth().getMaxHp());
  record.set("hp0", unit.getHealth().getHp());
  record.set("hp", unit.getHealth().getHp());
  record.set("tags", tagsOf(unit));
  if (unit.getCell()) record.set("pos", unit.getCell());
}

// `dead` is the present state, which a revival takes back, while `deaths` goes on counting. A unit
// that dies, revives and dies again ends with `dead` true, `deaths` 2 and `revivals` 1.
void CommonBattleStatist::onUnitDied(BattlePlayer&, BattleFighter& unit) {
  Value& record = recordOf(unit);
  record.set("dead", true);
  record.set("hp", 0);
  increase(record, "deaths", 1);
  if (unit.isReviving()) record.set("reviving", true);
}

void CommonBattleStatist::onUnitLeft(BattlePlayer&, BattleFighter& unit) {
  Value& record = recordOf(unit);
  record.set("left", true);
  record.set("hp", unit.getHealth().getHp());
  record.set("rp", unit.getRage().getRp());
}

void CommonBattleStatist::onUnitRevived(BattlePlayer&, BattleFighter& unit) {
  Value& record = recordOf(unit);
  record.set("dead", false);
  record.set("hp", unit.getHealth().getHp());
  increase(record, "revivals", 1);
  record.erase("reviving");
}

// ---- players

void CommonBattleStatist::onEntityHurt(BattleFighter* actor, BattleFighter&, const HurtRecord& hurt) {
  // Harm without an acting fighter is credited to no player.
  if (!actor) return;
  PlayerRecord& record = recordOf(actor->getOwner());
  // Filled at the first hit, even one of 0, so a player who never hit anything can be told from
  // one whose hits came to nothing.
  if (!record.hurt) record.hurt = Amounts{};
  record.hurt->raw += hurt.raw;
  record.hurt->eft += hurt.eft;
}

void CommonBattleStatist::onEntityCure(BattleFighter* actor, BattleFighter&, const CureRecord& cure) {
  if (!actor) return;
  PlayerRecord& record = recordOf(actor->getOwner());
  if (!record.cure) record.cure = Amounts{};
  record.cure->raw += cure.raw;
  record.cure->eft += cure.eft;
}

// Counts how long each player waits before a combo: from the end of the last combo, which may be the rival's.
void CommonBattleStatist::onCombo(BattlePlayer* player) {
  const std::string id = player ? player->getId() : "";
  // A repeated call for the same state changes nothing, so `_comboTime` keeps the moment of the
  // first one.
  if (id == _comboPlayer) return;
  const int64_t now = _context->currentTime;
  // The very first combo has no earlier mark, so it adds no wait. If a combo ends at 1000 and this
  // player's begins at 1600, 600 is added to what the player has waited before.
  if (player && _comboTime) {
    std::optional<int64_t>& waited = recordOf(*player).comboT;
    waited = waited.value_or(0) + now - *_comboTime;
  }
  _comboPlayer = id;
  _comboTime = now;
}

void CommonBattleStatist::onComboSkill(BattlePlayer& player, const std::string& ruleId) {
  auto& effects = recordOf(player).comboEffects;
  auto found = std::ranges::find(effects, ruleId, &std::pair<std::string, int>::first);
  if (found == effects.end())
    effects.emplace_back(ruleId, 1);
  else
    ++found->second;
}

void CommonBattleStatist::onConsumeEnergy(BattlePlayer& player, double cost) {
  std::optional<double>& sum = recordOf(player).energyCost;
  sum = sum.value_or(0) + cost;
}

void CommonBattleStatist::onExertUnique(BattlePlayer& player) {
  std::optional<int>& count = recordOf(player).uniqueExertCount;
  count = count.value_or(0) + 1;
}

// Items are only gathered here; equal ones are joined when the summary is made.
void CommonBattleStatist::onGetSpoils(BattlePlayer& player, const Value& items) {
  auto& spoils = recordOf(player).spoils;
  spoils.insert(spoils.end(), items.items().begin(), items.items().end());
}

// ---- the summary

Value CommonBattleStatist::summarize() {
  // Either pass may bring a player into the map, so a player with units but no record appears too,
  // and so does one with a record but no units.
  Value players = Value::map();
  for (const Value::Entry& unit : _units.entries()) {
    const Value& record = unit.value;
    Value& player = players.edit(record["owner"].asText());
    increase(player, "unitsTotal", 1);
    increase(player, "hpTotal", record["hp"].asNumber());
    increase(player, "hpMaxTotal", record["hpMax"].asNumber());
    // The flag adds 1 or 0, so the field exists even without losses. It counts units that are dead
    // now, not how often they died.
    increase(player, "unitsDeath", record["dead"].asFlag());
    if (record.has("revivals")) increase(player, "revivals", record["revivals"].asNumber());
  }
  for (const PlayerRecord& record : _players) {
    Value& player = players.edit(record.id);
    auto set = [&player](const char* field, const auto& value) {
      if (value) player.set(field, *value);
    };
    set("energyCost", record.energyCost);
    set("uniqueExertCount", record.uniqueExertCount);
    set("comboT", record.comboT);
    if (record.hurt) {
      player.set("hurtRaw", record.hurt->raw);
      player.set("hurtEft", record.hurt->eft);
    }
    if (record.cure) {
      player.set("cureRaw", record.cure->raw);
      player.set("cureEft", record.cure->eft);
    }
    if (!record.spoils.empty()) player.set("spoils", mergeSpoils(record.spoils));
    // `comboSkill` is the total over the rules: one rule twice and another once give 3, and
    // `comboEffects` keeps the 2 and the 1.
    for (const auto& [ruleId, times] : record.comboEffects) {
      increase(player, "comboSkill", times);
      player.edit("comboEffects").set(ruleId, times);
    }
  }
  // A summary made before didFinishBattle() has a duration of 0 and stays cached with it until it
  // is forced anew.
  Value summary = Value::map({{"players", players},
                              {"round", _round},
                              {"duration", _finishTime ? *_finishTime - _startTime : 0},
                              {"units", _units}});
  if (_isAuto) summary.set("isAuto", *_isAuto);
  return summary;
}

// Joins items that agree in type, id and unit, in the order in which they first appear; other
// fields are dropped. An item without a count is one piece, so an item without it and an equal one
// with a count of 3 become one entry with 4.
Value CommonBattleStatist::mergeSpoils(const std::vector<Value>& items) {
  Value merged = Value::list();
  for (const Value& item : items) {
    const int64_t count = item["count"].asInt(1);
    size_t i = 0;
    while (i < merged.size() &&
           !(merged[i]["type"] == item["type"] && merged[i]["id"] == item["id"] && merged[i]["unit"] == item["unit"]))
      ++i;
    if (i < merged.size()) {
      merged.edit(i).set("count", merged[i]["count"].asInt() + count);
      continue;
    }
    Value entry = Value::map();
    for (const char* field : {"type", "id", "unit"})
      if (item.has(field)) entry.set(field, item[field]);
    entry.set("count", count);
    merged.add(std::move(entry));
  }
  return merged;
}
