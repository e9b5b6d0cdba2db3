/*
 * Runs the fixed steps that turn a configuration and a subclass's data into one side's player, and
 * holds the helpers that subclasses share for ids, schools and scene data. A subclass's
 * `setupFightersTeam` is expected to end in `setupFighters`, where the delegate has its say.
 */
#include "qel/battle/session/BattlePlayerBuilder.h"

#include <algorithm>
#include <stdexcept>

std::shared_ptr<const PlayerData> BattlePlayerBuilder::createBattlePlayer() {
  if (!_battleConfig) throw std::logic_error("Battle config is not specified!");
  auto player = std::make_shared<PlayerData>();
  setupGeneralInformation(*player);
  setupEnergySettings(*player);
  setupComboSettings(*player);
  setupFightersTeam(*player);
  setupCombatInfo(*player);
  // This comes last because it needs the energy, and because a subclass may replace the whole
  // profile in an earlier step. A base of 3000 gives 3.
  player->profile.set("firstHand", player->energy.base / 1000);
  return player;
}

std::string BattlePlayerBuilder::genFighterObjectId(const std::string& protoId, int wave, int index) const {
  if (_fighterIdPrefix.empty()) return protoId;
  // The wave and number keep two fighters of the same hero apart.
  return protoId + "#" + _fighterIdPrefix + "_" + std::to_string(wave) + "_" + std::to_string(index);
}

void BattlePlayerBuilder::setupFighters(PlayerData& player, std::vector<WaveData> waves,
                                        std::vector<FighterData> candidates) {
  // The delegate must change the two lists, since the player's own are overwritten right after.
  if (_delegate) _delegate->willSetupFighters(player, waves, candidates);
  player.waves = std::move(waves);
  player.candidates = std::move(candidates);
}

void BattlePlayerBuilder::appendSectInfoForPlayer(PlayerData& player, const SectInfo& sectInfo) {
  for (const auto& [cell, sect] : sectInfo)
    if (!sect.isNothing()) player.profile.edit("sectList").add(sect);
}

Value BattlePlayerBuilder::makePostShow(const SectInfo& sectInfo, const std::vector<FormationEntry>& formation) {
  Value schools = Value::map();
  for (const auto& [cell, sect] : sectInfo)
    if (!sect.isNothing()) schools.set(std::to_string(cell), sect);
  Value postShow = Value::map({{"duration", 0}, {"sectInfo", std::move(schools)}});
  auto isHero = [](const FormationEntry& entry) {
    return std::ranges::find(entry.fighter.tags, Name("HERO")) != entry.fighter.tags.end();
  };
  // The first hero in the order of the list counts, not the one with the lowest cell.
  if (auto captain = std::ranges::find_if(formation, isHero); captain != formation.end())
    postShow.set("figure", captain->fighter.model);
  return postShow;
}
