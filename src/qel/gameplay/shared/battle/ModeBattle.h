#pragma once

#include <string>

#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "vosk/Injectable.h"

// Where a mode's battle is shown, and where the player goes afterwards.
struct BattlePlace {
  // Whose automatic play is remembered.
  SettingBattleTypes kind = SettingBattleTypes::kNormalStage;
  // Records of "BattleConfig" and "Background".
  std::string battleConfigId, background;
  // What the main scene opens with: {`viewName`, `isBackEntrance`...}.
  Value wayBack;
  // The mode has the last word on the scene's data.
  Callback<void(BattleSceneData&)> adjust;
};

// What fought and replayed battles have in common: the player's settings, and the way back.
class ModeBattle : public BattleDelegate {
 public:
  void onChangeSpeedLevel(BattleMainMediator& sender, const std::string& level) override;
  void onAMStateChanged(BattleMainMediator& sender, bool isAuto) override;
  void goBack() const;

 protected:
  // The System that the battle belongs to; once it is gone, nothing more happens.
  ModeBattle(Injectable& mode, BattlePlace place) : _mode(&mode), _place(std::move(place)) {}

  // With this as its delegate.
  Ref<BattleSceneData> makeScene();
  void showScene(const Ref<BattleSceneData>& scene) const;
  SettingModel& getSettings() const;

  WeakRef<Injectable> _mode;
  BattlePlace _place;
};
