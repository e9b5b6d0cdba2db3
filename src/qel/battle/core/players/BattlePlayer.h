#pragma once

#include "qel/battle/core/BattleSetup.h"
#include "qel/battle/core/field/BattleEntity.h"
#include "qel/battle/core/field/Units.h"
#include "qel/battle/core/players/EnergyReservoir.h"
#include "qel/battle/core/players/HeroCardManager.h"
#include "qel/battle/core/skills/ComboEffects.h"

struct BattleContext;
enum class CardStatus : uint8_t;
struct SkillCard;

// One side's player: its fighters, its energy, its target, its cool-downs.
class BattlePlayer : public BattleEntity {
 public:
  BattlePlayer(std::shared_ptr<const PlayerData> data, Side side, BattleContext& context);
  ~BattlePlayer();

  const PlayerData& getData() const { return *_data; }
  Side getSide() const { return _side; }

  // Returns the fighters on the field, by rising cell number.
  Units getFightersInCellsOrder() const;
  // Returns the fighter with that id, even if it has left the field, or null if it has never been there.
  BattleFighter* getFighterById(Name id) const;
  const std::vector<std::unique_ptr<BattleFighter>>& getAllFighters() const { return _fighters; }
  BattleFighter& addFighter(const FighterData& data);

  int getWave() const { return _wave; }  // 0 before the first
  bool hasMoreWaves() const { return _wave < static_cast<int>(_data->waves.size()); }
  const WaveData& nextWave() { return _data->waves[_wave++]; }

  int getPrimaryTargetCellNo() const { return _targetCellNo; }
  BattleFighter* getPrimaryTarget() const { return _target; }
  // Sets the cell that the player aims at, and the target, which may be null. Returns the target.
  BattleFighter* confirmPrimaryTarget(int cellNo, BattleFighter* target);

  // All energy is in thousandths of a point.
  EnergyReservoir& getEnergyReservoir() { return _energy; }
  double getEnergy() const;
  bool energyIsEnough(double amount) const { return getEnergy() >= amount; }
  void changeEnergy(double amount);
  void resetEnergy(double energy);
  void setEnergyReservoirState(EnergyReservoir::State state);
  // Called when the rival uses a card or a unique skill.
  void gainEnergyFromRival();
  void recordEnergyStatus();

  // About how many cards a player sees at a time.
  static constexpr int kVisibleCards = 6;
  // Deals cards to the windows of the living fighters, one to three for each. Returns true if any window has changed.
  // Does nothing during the player's combo.
  bool refreshAllSkillCards();
  void setRefreshingSkillCardsEnabled(bool isEnabled) { _isRefreshingEnabled = isEnabled; }
  int getRefreshChances() const { return _refreshChances; }
  void useRefreshChance();
  // Returns what the card costs now. The cards of a numbed fighter cost 1000 more.
  int getActualCost(const BattleFighter& fighter, const SkillCard& card) const;
  // Returns "" if the card can be played now, otherwise the reason why not.
  Name checkCard(const BattleFighter& fighter, int index) const;
  void setCardStatus(BattleFighter& fighter, int index, CardStatus status);

  void recordCardChanges(BattleFighter& fighter);

  // The player's substitutes.
  HeroCardManager& getHeroCardManager() { return _heroCards; }
  const HeroCardManager& getHeroCardManager() const { return _heroCards; }

  bool isTeamChanged() const { return _isTeamChanged; }
  void setTeamChanged(bool isChanged) { _isTeamChanged = isChanged; }

  ComboEffects& getComboEffects() { return _comboEffects; }
  bool isInComboCD() const { return _isInComboCD; }
  void restartComboCD();
  // Ends cool-downs that are over.
  void update(int64_t logicTime);

  void visitState(StateVisitor& visit) const;

 private:
  std::shared_ptr<const PlayerData> _data;
  Side _side;
  BattleContext& _context;
  std::vector<std::unique_ptr<BattleFighter>> _fighters;
  int _wave = 0;
  int _targetCellNo = 1;
  BattleFighter* _target = nullptr;
  EnergyReservoir _energy;
  bool _isRefreshingEnabled = true;
  int _refreshChances;
  bool _isTeamChanged = false;
  bool _isInComboCD = false;
  int64_t _comboCDEnd = 0;  // logic time
  HeroCardManager _heroCards{*this, _context};
  ComboEffects _comboEffects{*this, _context};
};
