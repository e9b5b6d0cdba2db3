#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class Clip;

// The spoils come one by one; a touch hurries them, and afterwards leads back. {`pointId`, `tabType`, `rewards`}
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

// {`pointId`, `tabType`}
class EquipStageBattleLoseMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;
};
