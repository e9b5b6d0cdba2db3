#pragma once

#include "qel/battle/view/records/TLInterpreter.h"

class BattleGroundLayer;
class BattleMainMediator;
class BattleOpLayer;
class BattleRole;

// Shows a player's timeline: energy, combos, cool-downs, targets, substitutes and waves. Everything that the player's
// own side can use appears in the operation layer; of the rival's side, only what the player must see is shown.
class PlayerTLInterpreter : public TLInterpreter {
 public:
  explicit PlayerTLInterpreter(BattleViewContext* context);

  bool isMainPlayer() const { return _isMainPlayer; }
  int getSide() const { return _side; }

 protected:
  std::span<const Handler> getHandlers() const override;

 private:
  void enter(const NewPlayerRecord& record);
  void syncEnergy(const SynERecord& record);
  void beginCombo(const BeginComboRecord& record);
  void endCombo(const EndComboRecord& record);
  void stepCombo(const ComboRecord& record);
  void showComboEffect(const ComboEffectRecord& record);
  void startComboCD(const StartComboCDRecord& record);
  void endComboCD(const EndComboCDRecord& record);
  void startSpawnCD(const StartSpawnCDRecord& record);
  void endSpawnCD(const EndSpawnCDRecord& record);
  void fillHeroCards(const FillHCardRecord& record);
  void removeHeroCards(const RmHCardRecord& record);
  void setTarget(const TrgtRecord& record);
  void showBroken(const ComboAbortedRecord& record);
  void showAborting(const AbortingComboRecord& record);
  void showAborted(const AbortComboSuccessRecord& record);
  void threaten(const ThreatenRecord& record);
  void announceWave(const WaveComingRecord& record);
  void enterWave(const WaveEnteredRecord& record);
  void setRefreshChances(const UpdateRefreshChancesRecord& record);

  // Returns the fighter at whom the other side aims. Null if there is none, or if the scene doesn't show the rival's
  // targets.
  BattleRole* getOtherTarget() const;

  BattleMainMediator* _screen;
  BattleOpLayer* _opLayer;
  BattleGroundLayer* _ground;
  bool _isMainPlayer = false;
  int _side = 0;
  std::string _target;
};
