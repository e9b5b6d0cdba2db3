/*
 * Builds the computer's side wave by wave: each army's enemies are looked up, scaled, given places
 * and ids, and collected into formations. The last wave then receives its cast parts before the
 * sect information is taken from it. One random generator serves all waves in turn, so the same
 * seed gives the same places only while the order of the draws stays the same.
 */
#include "qel/battle/session/RobotPlayerBuilder.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Floor.h"
#include "qel/battle/session/PlayerFighterBuilder.h"
#include "qel/rules/EnemyHeroPrototype.h"

namespace {

constexpr int kBossComes = 2;  // the "Danger" of an army whose first enemy is a boss

}  // namespace

std::optional<FighterData> RobotFighterBuilder::buildFighterData(const std::string& protoId,
                                                                 const BattleConfig& battleConfig, int wave) const {
  if (DataReader::getRecordById(_source, protoId).isNothing()) return std::nullopt;
  const EnemyHeroPrototype enemy(protoId, _source);
  Value data = enemy.getEnemyData();
  // Scaling comes before the fighter is built, so the builder reads the final numbers.
  for (const char* field : {"hp", "hpMax", "atk", "def"})
    data.set(field, tolerantFloor(data[field].asNumber() * _factor));
  // Attack is rounded down after each of its two factors. An attack of 101 with 1.5 for both goes
  // to 151 and then to 226, whereas a single rounding would give 227.
  data.set("atk", tolerantFloor(data["atk"].asNumber() * _fierceness));
  FighterData fighter = PlayerFighterBuilder().buildFighterData(data, battleConfig, wave);
  fighter.aiRules = enemy.getEnemyAI();
  return fighter;
}

void RobotPlayerBuilder::setupGeneralInformation(PlayerData& player) {
  player.id = _data.id;
  player.isComputer = true;
  player.profile = _data.prof.isMap() ? _data.prof : Value::map();
  player.fighterCapacity = _battleConfig->getFightersCapacity(_playerRole);
}

void RobotPlayerBuilder::setupEnergySettings(PlayerData& player) {
  player.energy = _battleConfig->calcEnergyInfo(_playerRole, {});
}

void RobotPlayerBuilder::setupComboSettings(PlayerData& player) {
  player.comboCD = _battleConfig->getComboCD();
  player.comboBonus = _battleConfig->getComboBonus();
  player.comboEffectRules = _battleConfig->buildComboRules(_data.comboRules);
}

void RobotPlayerBuilder::setupFightersTeam(PlayerData& player) {
  std::vector<WaveData> waves;
  for (const Value& armyId : _data.waves.items()) {
    const Value& army = DataReader::requireRecordById(_data.armySource, armyId.asText());
    // Taken before the new wave is added, so the first wave gets 1. A 0 would mark its fighters as
    // substitutes.
    const int waveIndex = static_cast<int>(waves.size()) + 1;
    WaveData& wave = waves.emplace_back();
    wave.hpTiers = army["HpTiers"].asInt32(1);
    wave.danger = army["Danger"].asInt32();
    int index = 0;
    for (const Value& enemy : army["enemies"].items()) {
      const std::string protoId = enemy["id"].asText();
      // Each drawn place gets a fighter built afresh, with its own id.
      for (int place : drawPlaces(enemy)) {
        auto fighter = _fighterBuilder->buildFighterData(protoId, *_battleConfig, waveIndex);
        // An enemy that the table lacks is skipped before `index` goes up, so the ids of the
        // others have no gaps.
        if (!fighter) continue;
        fighter->id = genFighterObjectId(protoId, waveIndex, ++index);
        // The formation is still empty only for the first fighter that is really added, so in a
        // boss wave just that one gets the tag. If health is the score, all enemies of this side
        // get it.
        if (_data.isHealthScored || (wave.danger == kBossComes && wave.formation.empty()))
          fighter->tags.push_back(StageCast::kSparedByExecutions);
        wave.formation.push_back({place, std::move(*fighter)});
      }
    }
    // The sizes match in the last round only. The parts must be dealt before the sects are read
    // below, since dealing can add enemies and change their figures.
    if (waves.size() == _data.waves.size()) _data.cast.dealParts(wave.formation, *_battleConfig);
    SectInfo sectInfo;
    for (const FormationEntry& entry : wave.formation) sectInfo[entry.pos] = entry.fighter.sect.text();
    wave.postShow = makePostShow(sectInfo, wave.formation);
    appendSectInfoForPlayer(player, sectInfo);
  }
  setupFighters(player, std::move(waves), {});
}

// Returns the places for an enemy's `amount` of copies, chosen at random if the enemy has more places than that.
std::vector<int> RobotPlayerBuilder::drawPlaces(const Value& enemy) {
  auto places = fromValue<std::vector<int>>(enemy["pos"]);
  // A negative amount counts as 0, because the cast would otherwise turn it into a huge number and
  // keep every place. With places [1, 2, 3, 4] and an amount of 2, two random places are removed;
  // with an amount of 6, all four stay.
  const size_t amount = static_cast<size_t>(std::max<int64_t>(enemy["amount"].asInt(1), 0));
  while (places.size() > amount) places.erase(places.begin() + _random.random(static_cast<int64_t>(places.size())) - 1);
  // Fighters are numbered in the order of this list, so sorting makes their ids rise with their
  // places.
  std::ranges::sort(places);
  return places;
}
