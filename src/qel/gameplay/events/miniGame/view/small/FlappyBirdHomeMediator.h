#pragma once

#include <string>

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/QelAreaViewMediator.h"

class ActivitySystem;
class MiniGameSystem;

class DeepSeaSwimming;

// The home screen of the deep-sea event: its period, today's best score, and the dives that are left.
class FlappyBirdHomeMediator : public QelAreaViewMediator {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Active_Card_1"; }

  void refreshView();

 private:
  void showPeriod();
  void onClickRule();
  void onClickRank();
  void onClickAdd();
  void onClickGame();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<MiniGameSystem> _miniGameSystem{this};
  DeepSeaSwimming* _activity = nullptr;
  RedPoint* _redPoint = nullptr;
};
