#pragma once

#include <string>

#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "vosk/Injectable.h"

// Where a mode's battle is shown, and where the player goes afterwards.
struct BattlePlace {
  // The kind of battle for which the player's choice of automatic play is remembered. The speed is the same for all.
  SettingBattleTypes kind = SettingBattleTypes::kNormalStage;
  // The id of a record of "BattleConfig", and the picture behind the fight.
  std::string battleConfigId, background;
  // The data that the main scene opens with after the battle: {`viewName`, `isBackEntrance`...}.
  Value wayBack;
  // Called last with the scene's data, which the mode may change.
  Callback<void(BattleSceneData&)> adjust;
};

// What fought and replayed battles have in common: they keep the player's settings for battles, and know the way back.
class ModeBattle : public BattleDelegate {
 public:
  void onChangeSpeedLevel(BattleMainMediator& sender, const std::string& level) override;
  void onAMStateChanged(BattleMainMediator& sender, bool isAuto) override;
  void goBack() const;

 protected:
  // `mode` is the System that the battle belongs to. Once it is gone, nothing more happens.
  ModeBattle(Injectable& mode, BattlePlace place) : _mode(&mode), _place(std::move(place)) {}

  // Returns the scene's data, with this object as the battle's delegate.
  Ref<BattleSceneData> makeScene();
  void showScene(const Ref<BattleSceneData>& scene) const;
  SettingModel& getSettings() const;

  WeakRef<Injectable> _mode;
  BattlePlace _place;
};
