#pragma once

#include "qel/battle/view/BattleMainMediator.h"

class BattleTrainingLayer;

// The battle screen of practice stages: shows a lesson's operations and recognises them when the player carries
// them out; has buttons to begin anew and to read how it goes.
class PracticeBattleMainMediator : public BattleMainMediator {
 public:
  void sendMessage(std::string_view operation, const Value& args, Answer answer = {}) override;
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
