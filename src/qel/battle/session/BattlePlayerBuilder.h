#pragma once

#include <map>
#include <memory>

#include "qel/battle/session/BattleConfig.h"

// Lets a mode change a player's fighters, or add some, just before the builder hands them to the player.
class IBattlePlayerBuilderDelegate {
 public:
  virtual void willSetupFighters(PlayerData& player, std::vector<WaveData>& waves,
                                 std::vector<FighterData>& candidates) = 0;

 protected:
  ~IBattlePlayerBuilderDelegate() = default;
};

// Makes the player of one side for a battle. Subclasses fill in the steps, which always run in the same order.
class BattlePlayerBuilder {
 public:
  virtual ~BattlePlayerBuilder() = default;

  void setBattleConfig(const BattleConfig* config) { _battleConfig = config; }
  void setPlayerRole(Side role) { _playerRole = role; }
  void setDelegate(IBattlePlayerBuilderDelegate* delegate) { _delegate = delegate; }
  // Sets what stands between a hero's id and the wave and number in a fighter's id: "a" gives "H001#a_1_2". The two
  // sides need different prefixes. If the prefix is empty, a fighter's id is the hero's id.
  void setFighterIdPrefix(std::string prefix) { _fighterIdPrefix = std::move(prefix); }

  // Throws if no configuration is set, or if the data can't make a player.
  std::shared_ptr<const PlayerData> createBattlePlayer();

  // `wave` counts from 1, and is 0 for a substitute.
  std::string genFighterObjectId(const std::string& protoId, int wave, int index) const;

 protected:
  // The schools of fighters: by cell number, and for substitutes by their place in the list, from 1.
  using SectInfo = std::map<int, Value>;

  virtual void setupGeneralInformation(PlayerData&) {}
  virtual void setupEnergySettings(PlayerData&) {}
  virtual void setupComboSettings(PlayerData&) {}
  virtual void setupFightersTeam(PlayerData&) {}
  virtual void setupCombatInfo(PlayerData&) {}

  void setupFighters(PlayerData& player, std::vector<WaveData> waves, std::vector<FighterData> candidates);
  static void appendSectInfoForPlayer(PlayerData& player, const SectInfo& sectInfo);
  // Returns the scene's data of a wave: its schools, and the model of its first hero if there is one.
  static Value makePostShow(const SectInfo& sectInfo, const std::vector<FormationEntry>& formation);

  const BattleConfig* _battleConfig = nullptr;
  Side _playerRole = kBattleSideA;

 private:
  IBattlePlayerBuilderDelegate* _delegate = nullptr;
  std::string _fighterIdPrefix = "p";
};
