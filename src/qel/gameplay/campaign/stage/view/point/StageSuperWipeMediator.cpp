#include "qel/gameplay/campaign/stage/view/point/StageSuperWipeMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/model/EliteStagePoint.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/toast/ToastEvent.h"

void StageSuperWipeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Stage_Raid_Title"));
  for (const Ref<BaseStageMap>& map : _stageSystem->getStage(StageType::kElite)->getMaps())
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      if (point->canWipeOnce()) _points.push_back(point.get());
  std::ranges::reverse(_points);
  _list = LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = [this] { return _points.size(); },
       .cellTemplate = child("main.clone_row"),
       .fillCell = [this](Node* row, int index) { fillRow(row, *_points[static_cast<size_t>(index)]); },
       .gap = 6});
  if (_points.empty()) showEmptyNote(child("main.list"), Strings::get("Stage_Raid_Empty"));
  bindWidget<TwoLevelMainButton>("main.btn_sweep", {.text = Strings::get("Stage_Raid_All"),
                                                    .onClick = bind(&StageSuperWipeMediator::onClickSweep)});
  mapEventListener(EVT_STAGE_WIPE_SUCC, &StageSuperWipeMediator::onWiped);
  showCost();
}

void StageSuperWipeMediator::fillRow(Node* row, const BaseStagePoint& point) {
  row->child<Image>("head")->setPicture(RoleFactory::createRolePicPath(point.getHeadId(), RolePicType::kHead));
  row->setText("txt_name", StringFormat("{}-{} {}", point.getOwner()->getIndex(), point.getOrder(), point.getName()));
  row->setText("txt_left", Strings::get("Stage_TimesLeft", {{"left", point.getChallengeTimes()},
                                                            {"most", EliteStagePoint::getDailyChallenges()}}));
  fillRewardRow(*this, row->child("items"), StageRewards::getDrops(point.getId()), TextAlign::kRight);
}

void StageSuperWipeMediator::showCost() {
  int64_t energy = 0;
  for (const BaseStagePoint* point : _points) energy += point->getCostEnergy() * point->getChallengeTimes();
  setText("main.txt_cost", StringFormat("X{}", energy));
  child<Text>("main.txt_cost")->setTextColor(_bagSystem->getPower() < energy ? Color{255, 0, 0} : Color{45, 56, 57});
}

// Energy for one win is enough to start. The server sweeps as far as the energy lasts.
void StageSuperWipeMediator::onClickSweep() {
  for (const BaseStagePoint* point : _points) {
    if (point->getChallengeTimes() == 0) continue;
    if (_bagSystem->checkCostEnough(CurrencyIdKind::kPower, point->getCostEnergy(), Shortage::kPopup))
      _stageSystem->requestSuperWipe(StageType::kElite);
    return;
  }
  dispatch(ShowTipEvent(Strings::get(_points.empty() ? "Stage_Raid_Empty" : "50702")));
}

void StageSuperWipeMediator::onWiped(const Event& event) {
  _list->reloadData(true);
  showCost();
  dispatch(PopupEvent("mainStageWipeView", event.getData()));
}
