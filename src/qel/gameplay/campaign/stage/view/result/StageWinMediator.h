#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BaseStagePoint;
class Clip;
class DevelopSystem;
class StageSystem;

// The popup after a won battle of the campaign: stars, experience, gold and items, one after the other. Then a tap
// leads to the map. Its data is {`pointId`, `data` {`stars`, `rewards` {`playerExp`, `goldReward`, `itemRewards`}}}.
class StageWinMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;
  void close(const Value& data = {}) override;

 private:
  void setupView();
  void showGains();
  void showItems(const Value& items);
  Node* makeItemRow(size_t count);
  void showConditions();
  void showCondition(Clip& conditions, size_t index);
  void acceptTaps();
  void reportEnd();

  Inject<StageSystem> _stageSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  const BaseStagePoint* _point = nullptr;
  Value _settlement;
  Clip* _clip = nullptr;
  bool _acceptsTaps = false, _hasReportedEnd = false;
};
