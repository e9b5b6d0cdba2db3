#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class Clip;

// The popup after a win in an equipment stage. The rewards come one by one. A touch hurries them or, once they are all
// there, leads back. Its data is {`pointId`, `tabType`: the stage's id, `rewards`}.
class EquipStageBattleWinMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;
  void close(const Value& data = {}) override;

 private:
  void playResult(const Value& rewards);
  void showReward(size_t number, const Value& reward);

  Value _tabType;
  Clip* _result = nullptr;
  bool _isOver = false;
};

// The popup after a defeat in an equipment stage. Its data is {`pointId`, `tabType`: the stage's id}.
class EquipStageBattleLoseMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;
};
