/*
 * Makes a player from the data that describes a person's team: who they are, their energy, combos,
 * waves and substitutes. The base class calls the steps in order, and each fills its part of the
 * same `PlayerData`, with the battle's configuration for what the data leaves open. Fighters are
 * made by `_fighterBuilder`; this code adds their ids, places and schools.
 */
#include "qel/battle/session/HumanPlayerBuilder.h"

#include <stdexcept>

#include "database/DataReader.h"

void HumanPlayerBuilder::setupGeneralInformation(PlayerData& player) {
  player.id = _data["rid"].asText();
  // This replaces the whole profile, so it must run before the step that adds the schools to it.
  player.profile = Value::map({{"name", _data["nickname"]}});
  if (_data.has("avatar"))
    player.profile.set("head", DataReader::getDataByNameIdAndKey("PlayerHead", _data["avatar"].asText(), "model"));
  for (const char* field : {"heroGroup", "soulInfos"})
    if (_data["prof"].has(field)) player.profile.set(field, _data["prof"][field]);
  if (_battleConfig->isForceRefreshEnabled()) player.forceRefreshChances = _data["forceRefreshChances"].asInt32();
  player.fighterCapacity = _battleConfig->getFightersCapacity(_playerRole);
}

void HumanPlayerBuilder::setupEnergySettings(PlayerData& player) {
  player.energy = _battleConfig->calcEnergyInfo(_playerRole, _data["energyInfo"]);
}

void HumanPlayerBuilder::setupComboSettings(PlayerData& player) {
  // The player's own value goes before that of the battle kind.
  player.comboCD = _data["comboCd"].asInt32(_battleConfig->getComboCD());
  player.comboBonus = _battleConfig->getComboBonus();
  if (_data.has("comboRules")) player.comboEffectRules = _battleConfig->buildComboRules(_data["comboRules"]);
}

void HumanPlayerBuilder::setupFightersTeam(PlayerData& player) {
  // Only the type is checked: an empty list passes and gives a player without waves.
  if (!_data["waves"].isList()) throw std::invalid_argument("Waves data is required!");
  std::vector<WaveData> waves;
  for (const Value& record : _data["waves"].items()) {
    SectInfo sectInfo;
    // The number is taken before the wave is added, so the first one is 1.
    waves.push_back(buildWaveData(record, static_cast<int>(waves.size()) + 1, sectInfo));
    appendSectInfoForPlayer(player, sectInfo);
  }

  std::vector<FighterData> candidates;
  if (_data.has("substitutes")) {
    SectInfo sectInfo;
    // The schools are keyed by place from 1. The loop below stops at the first place without one,
    // so later substitutes' schools aren't shown in the scene, though they still reach the
    // player's profile.
    candidates = buildCandidateFighters(_data["substitutes"], sectInfo);
    // In the scene's data, the substitutes' schools stand in the first places of the first wave.
    if (!waves.empty())
      for (int i = 1; sectInfo.contains(i) && !sectInfo[i].isNothing(); ++i)
        waves.front().postShow.edit("sectInfo").set(std::to_string(i), sectInfo[i]);
    appendSectInfoForPlayer(player, sectInfo);
    const BattleConfig::SpawnCD cd = _battleConfig->getSpawnCD();
    player.spawnFirstCD = cd.first;
    player.spawnCD = cd.next;
  }
  // This gives the lists away, so all changes to the waves, such as the schools above, must be
  // done by now. The delegate then sees them complete.
  setupFighters(player, std::move(waves), std::move(candidates));
}

void HumanPlayerBuilder::setupCombatInfo(PlayerData& player) {
  player.combat = _data["combat"].asNumber();
  player.recommendCombat = _battleConfig->getRecommendCombat().value_or(0);
}

WaveData HumanPlayerBuilder::buildWaveData(const Value& record, int wave, SectInfo& sectInfo) const {
  WaveData data;
  data.hpTiers = record["hpTiers"].asInt32(1);
  data.danger = record["danger"].asInt32();
  int index = 0;
  for (const Value& place : record["formation"].items()) {
    const Value& fighter = place["fighter"];
    FormationEntry& entry = data.formation.emplace_back();
    // The cell is given as a number or as a list that starts with it: 5 and [5, 1] both mean cell
    // 5.
    entry.pos = (place["pos"].isList() ? place["pos"][0] : place["pos"]).asInt32();
    entry.fighter = _fighterBuilder->buildFighterData(fighter, *_battleConfig, wave);
    // Replaces whatever id the fighter builder has set. The number counts from 1 within the wave:
    // the second fighter of wave 1 with the hero "H001" and the prefix "p" becomes "H001#p_1_2".
    entry.fighter.id = genFighterObjectId(fighter["id"].asText(), wave, ++index);
    sectInfo[entry.pos] = fighter["sect"];
  }
  // Needs the finished formation and all its schools, so it comes after the loop.
  data.postShow = makePostShow(sectInfo, data.formation);
  return data;
}

std::vector<FighterData> HumanPlayerBuilder::buildCandidateFighters(const Value& records, SectInfo& sectInfo) const {
  std::vector<FighterData> candidates;
  for (const Value& record : records.items()) {
    const int index = static_cast<int>(candidates.size()) + 1;
    const std::string heroId = record["id"].asText();
    Value substitute = record;
    // A substitute's `subRp` takes the place of its `rp`. The change is made on a copy, as the
    // record itself is read-only here.
    substitute.set("rp", record["subRp"].asNumber());
    candidates.push_back(_fighterBuilder->buildFighterData(substitute, *_battleConfig, 0));
    candidates.back().id = genFighterObjectId(heroId, 0, index);
    // The school comes from the hero's table here, while a fighter in a formation brings it along
    // in the data.
    sectInfo[index] = DataReader::getDataByNameIdAndKey("HeroBase", heroId, "SectType");
  }
  return candidates;
}
