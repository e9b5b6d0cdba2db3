#pragma once

#include "foundation/Random.h"
#include "qel/battle/session/BattlePlayerBuilder.h"
#include "qel/battle/session/StageCast.h"

// Makes the fighters of a computer player from the enemies that the tables describe. Subclasses override
// `buildFighterData` to change them further.
class RobotFighterBuilder {
 public:
  // `source` is the enemies' table. `factor` multiplies their health, attack and defence, and `fierceness` multiplies
  // their attack once more.
  explicit RobotFighterBuilder(std::string source = "StageEnemy", double factor = 1, double fierceness = 1)
      : _source(std::move(source)), _factor(factor), _fierceness(fierceness) {}
  virtual ~RobotFighterBuilder() = default;

  // Returns `std::nullopt` if the table has no such enemy.
  virtual std::optional<FighterData> buildFighterData(const std::string& protoId, const BattleConfig& battleConfig,
                                                      int wave) const;

  // Returns 1 for a value between 0 and 1, so that scaling leaves at least 1. Other values stay as they are.
  static double decimalZeroToOne(double value) { return value > 0 && value < 1 ? 1 : value; }

 private:
  std::string _source;
  double _factor, _fierceness;
};

// Makes a side that the computer plays.
class RobotPlayerBuilder : public BattlePlayerBuilder {
 public:
  struct RobotData {
    std::string id = "player2";
    Value prof;                            // name, head
    std::string armySource = "StageArmy";  // the table of the armies
    Value waves;                           // an army's id for each wave
    Value comboRules = "ALL";
    StageCast cast = {};          // the parts that the enemies of the last wave play
    bool isHealthScored = false;  // whether the damage that the player does to this side is the score
  };

  // `random` chooses the places of enemies that have more places than they need.
  RobotPlayerBuilder(RobotData data, Random random) : _data(std::move(data)), _random(random) {}

  void setFighterBuilder(std::unique_ptr<RobotFighterBuilder> builder) { _fighterBuilder = std::move(builder); }

 protected:
  void setupGeneralInformation(PlayerData& player) override;
  void setupEnergySettings(PlayerData& player) override;
  void setupComboSettings(PlayerData& player) override;
  void setupFightersTeam(PlayerData& player) override;

 private:
  std::vector<int> drawPlaces(const Value& enemy);

  RobotData _data;
  Random _random;
  std::unique_ptr<RobotFighterBuilder> _fighterBuilder = std::make_unique<RobotFighterBuilder>();
};
