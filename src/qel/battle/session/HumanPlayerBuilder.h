/*
 * Holds one player's battle data and fills in a `PlayerData` from it through the setup steps that
 * the base class declares. Making the fighters is left to a separate builder, which a session can
 * swap for one that fits its kind of battle.
 */
#pragma once

#include "qel/battle/session/BattlePlayerBuilder.h"
#include "qel/battle/session/PlayerFighterBuilder.h"

// Makes a player's side from the battle data that the game server puts together.
class HumanPlayerBuilder : public BattlePlayerBuilder {
 public:
  explicit HumanPlayerBuilder(Value data) : _data(std::move(data)) {}

  void setFighterBuilder(std::unique_ptr<PlayerFighterBuilder> builder) { _fighterBuilder = std::move(builder); }

 protected:
  void setupGeneralInformation(PlayerData& player) override;
  void setupEnergySettings(PlayerData& player) override;
  void setupComboSettings(PlayerData& player) override;
  void setupFightersTeam(PlayerData& player) override;
  void setupCombatInfo(PlayerData& player) override;

 private:
  WaveData buildWaveData(const Value& record, int wave, SectInfo& sectInfo) const;
  std::vector<FighterData> buildCandidateFighters(const Value& records, SectInfo& sectInfo) const;

  Value _data;
  // This default lets a side be built without a call to `setFighterBuilder`. Its config is empty,
  // so no rage rules are replaced and no cards are filtered out.
  std::unique_ptr<PlayerFighterBuilder> _fighterBuilder = std::make_unique<PlayerFighterBuilder>();
};
