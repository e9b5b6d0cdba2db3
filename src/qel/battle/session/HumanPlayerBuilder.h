#pragma once

#include "qel/battle/session/BattlePlayerBuilder.h"
#include "qel/battle/session/PlayerFighterBuilder.h"

// One side that a real player fields, from the battle data that the game server sends of it.
class HumanPlayerBuilder : public BattlePlayerBuilder {
 public:
  explicit HumanPlayerBuilder(Value data) : _data(std::move(data)) {}

  void setFighterBuilder(std::unique_ptr<PlayerFighterBuilder> builder) { _fighterBuilder = std::move(builder); }
  PlayerFighterBuilder* getFighterBuilder() const { return _fighterBuilder.get(); }

 protected:
  void setupGeneralInformation(PlayerData& player) override;
  void setupEnergySettings(PlayerData& player) override;
  void setupComboSettings(PlayerData& player) override;
  void setupFightersTeam(PlayerData& player) override;
  void setupCombatInfo(PlayerData& player) override;

  // For builders that put the soul display together themselves: a list is worth showing when anybody has a soul.
  static bool isValidSoulInfo(const Value& soulInfos);
  static void appendSoulInfoForPlayer(PlayerData& player, const Value& entry);

 private:
  WaveData buildWaveData(const Value& record, int wave, SectInfo& sectInfo) const;
  std::vector<FighterData> buildCandidateFighters(const Value& records, SectInfo& sectInfo) const;

  Value _data;
  std::unique_ptr<PlayerFighterBuilder> _fighterBuilder = std::make_unique<PlayerFighterBuilder>();
};
