#include "qel/gameplay/challenges/tower/view/climb/TowerBuffMediators.h"

#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/tower/TowerEvents.h"
#include "qel/gameplay/challenges/tower/controller/TowerSystem.h"
#include "qel/gameplay/challenges/tower/view/climb/TowerParts.h"
#include "qel/gameplay/shared/popups/AttrLines.h"

void TowerBuffMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const TowerModel& model = *_towerSystem->getTowerModel();
  bindFrame(Strings::get("Tower_Buff_Title", {{"floor", model.getFloorIndex(model.getCurFloorId())}}));
  _cards = bindWidget<TowerBuffCards>("main.cards");
  bindWidget<ThreeLevelViceButton>("main.btn_buff", {.text = Strings::get("Tower_Buffs"), .onClick = [this] {
                                                       dispatch(PopupEvent("TowerBuffShowView", Value::map()));
                                                     }});
  bindWidget<TwoLevelMainButton>(
      "main.btn_next", {.text = Strings::get("Tower_GoOn"), .onClick = bind(&TowerBuffMediator::onClickGoOn)});
  mapEventListener(EVT_TOWER_BUYBUFF_SUCC, &TowerBuffMediator::refreshView);
  refreshView();
}

void TowerBuffMediator::refreshView() {
  setText("main.Text_star", std::to_string(_towerSystem->getTowerModel()->getStar()));
  _cards->showBuffView(_towerSystem->getTowerModel()->getBuffOffers());
}

void TowerBuffMediator::onClickGoOn() {
  if (isClosing()) return;
  dispatch(Event(EVT_TOWER_CHALLENGE_SUCC));
  close();
}

void TowerBuffShowMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Tower_Buff_Show"));
  const AttrSum totals = _towerSystem->getTotalShowBuffs();
  AttrLines::fill(child("main.panel.attrs"), totals, {.fontSize = 22, .lineHeight = 36});
  if (totals.getEffects().empty())
    showEmptyNote(child("main.panel.attrs"), Strings::get("Tower_Buff_None"), Ground::kDark);
}
