#pragma once

#include <map>
#include <memory>

#include "qel/battle/session/BattleConfig.h"

// May change a player's fighters just before they are set: a mode that adds or strengthens some.
class IBattlePlayerBuilderDelegate {
 public:
  virtual void willSetupFighters(PlayerData& player, std::vector<WaveData>& waves,
                                 std::vector<FighterData>& candidates) = 0;

 protected:
  ~IBattlePlayerBuilderDelegate() = default;
};

// Makes one side's player for a battle, always in the same steps.
class BattlePlayerBuilder {
 public:
  virtual ~BattlePlayerBuilder() = default;

  void setBattleConfig(const BattleConfig* config) { _battleConfig = config; }
  void setPlayerRole(Side role) { _playerRole = role; }
  void setDelegate(IBattlePlayerBuilderDelegate* delegate) { _delegate = delegate; }
  // Put between the id of a fighter and its place, so that both sides' fighters have ids of their own:
  // "H001#a_1_2". Without one a fighter's id is its hero's.
  void setFighterIdPrefix(std::string prefix) { _fighterIdPrefix = std::move(prefix); }

  // Throws without a configuration and for data that no battle can be made of.
  std::shared_ptr<const PlayerData> createBattlePlayer();

  // Wave 0: a substitute.
  std::string genFighterObjectId(const std::string& protoId, int wave, int index) const;

 protected:
  // The schools of fighters by cell number.
  using SectInfo = std::map<int, Value>;

  virtual void setupGeneralInformation(PlayerData&) {}
  virtual void setupEnergySettings(PlayerData&) {}
  virtual void setupComboSettings(PlayerData&) {}
  virtual void setupFightersTeam(PlayerData&) {}
  virtual void setupCombatInfo(PlayerData&) {}

  void setupFighters(PlayerData& player, std::vector<WaveData> waves, std::vector<FighterData> candidates);
  static void appendSectInfoForPlayer(PlayerData& player, const SectInfo& sectInfo);
  // What the scene shows of a wave once it stands: its schools and its captain.
  static Value makePostShow(const SectInfo& sectInfo, const std::vector<FormationEntry>& formation);

  const BattleConfig* _battleConfig = nullptr;
  Side _playerRole = kBattleSideA;

 private:
  IBattlePlayerBuilderDelegate* _delegate = nullptr;
  std::string _fighterIdPrefix = "p";
};
