#pragma once

#include "qel/battle/view/BattleMainMediator.h"

class BattleTrainingLayer;

// The battle screen of practice stages. It shows the operations of a lesson and recognises them when the player carries
// them out. Its own buttons restart the battle and explain the stage.
class PracticeBattleMainMediator : public BattleMainMediator {
 public:
  void sendMessage(Name operation, const OperationArgs& args, OperationCallback answer = {}) override;
  void setMainPlayerIsAuto(bool isAuto) override;
  void onSpeedLevelChanged(const std::string& level) override;
  void onGuide() override;

 protected:
  void newWidgets() override;

 private:
  void onRestart();
  bool isLesson() const;

  BattleTrainingLayer* _trainingLayer = nullptr;
  bool _isBuilt = false;
};
