#include <algorithm>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Geometry.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "foundation/Value.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/wof/WOFConfig.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"
#include "qel/gameplay/contests/wof/model/map/WOFMapThings.h"
#include "qel/gameplay/contests/wof/view/WOFQuestion.h"
#include "qel/gameplay/contests/wof/view/WOFSingleMainMediator.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/WOFGridTipWidget.h"
#include "qel/gameplay/contests/wof/view/component/WOFUnLockTipWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffPointSelectWidget.h"
#include "qel/gameplay/contests/wof/view/component/army/WOFStartOffSelectWidget.h"
#include "qel/gameplay/contests/wof/view/map/WOFLineView.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapContext.h"
#include "qel/rules/wof/WOFAtlas.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFSingleMainMediator::onTouchGrid(const WOFTouchGridData& touch) {
  if (touch.name != TouchEventType::kEnded || !touch.gridView) return;
  const bool isTap = touch.distance <= WOFConfig::ClickDistance;
  if (_viewType == GridViewType::kGideHomeView) {
    // The map rests there, and a tap beside the home leaves it.
    if (!isTap || isHome(touch.logic)) return;
    checkShowTypeView({});
  }
  endStartOff();
  removeTip();
  if (isTap) onTapCell(touch.logic);
  checkShowTypeView(touch.logic);
}

void WOFSingleMainMediator::onTapCell(WOFCell cell) {
  const auto state = getMap().getAreaAndRangeState(cell);
  if (!state) return;
  const bool isAreaOpen = state->area == WOFAreaState::kUnlock, isRangeOpen = state->range == WOFRangeState::kUnlock;
  if (isAreaOpen && isRangeOpen) {
    showGridSelectEffect(cell);
    showGridTip(cell);
    if (const WOFBuilding* building = getMap().getMapBuilding(cell))
      showArmyInfoWidgetByLocation(building->getLogicPos());
  } else if (isAreaOpen) {
    showUnLockTip(cell);
  } else if (!isRangeOpen) {
    dispatch(WOFShortTip(Strings::get("WOF_PLEASE_UNLOCK_AREA")));
  }
}

bool WOFSingleMainMediator::isHome(WOFCell cell) {
  const WOFBuilding* building = getMap().getMapBuilding(cell);
  return building && building->getType() == WOFBuildingType::kBase;
}

void WOFSingleMainMediator::checkShowTypeView(std::optional<WOFCell> cell) {
  const bool isHomeView = cell && isHome(*cell);
  _viewType = isHomeView ? GridViewType::kGideHomeView : GridViewType::kGridAllView;
  _mapWidget->getScrollView()->setTouchEnabled(!isHomeView);
  showControls();
  if (!isHomeView) return hideArmyInfoWidget();
  const WOFCell home = getMap().getMapBuilding(*cell)->getLogicPos();
  // A frame later: the drag that has just ended would carry the map on.
  getView()->runAction(act::call(whileAlive([this, home] { goToLogic(home); })));
  showGridTip(home);
}

void WOFSingleMainMediator::showControls() {
  const bool isAllView = _viewType == GridViewType::kGridAllView, isPreparing = _teamChooser->isVisible();
  child("topinfo_node")->setVisible(!isPreparing);
  for (const char* name : {"search_btn", "location_btn"}) child(name)->setVisible(isAllView);
  for (const char* name : {"bottom_info", "fightreport_bg", "rule_btn", "task_btn", "chat"})
    child(name)->setVisible(isAllView && !isPreparing);
  child("tech_info_node.rows")->setVisible(isAllView && !isPreparing);
}

void WOFSingleMainMediator::showGridSelectEffect(WOFCell cell) {
  const auto marker = make<Image>("Select_Grid.png");
  marker->setScale(WOFConfig::ViewScale);
  marker->setPosition(_mapWidget->getWOFContext().getPixelByLogic(cell));
  marker->runAction(act::repeatForever(act::sequence({act::fadeOut(0.5f), act::fadeIn(0.5f)})));
  getLayers().gridEffects->removeAllChildren();
  getLayers().gridEffects->addChild(marker);
}

void WOFSingleMainMediator::showGridTip(WOFCell cell) {
  const Ref<Node> node = WOFGridTipWidget::createWidgetNode();
  placeTip(bindWidget<WOFGridTipWidget>(node.get(), {cell, _mapWidget->getWOFContext().delegate}), cell,
           WOFConfig::GridTipOff);
}

void WOFSingleMainMediator::showUnLockTip(WOFCell cell) {
  const Ref<Node> node = WOFUnLockTipWidget::createWidgetNode();
  auto refuse = whileAlive([this] { dispatch(WOFShortTip(Strings::find(WOFCode::kConditionUnmet))); });
  placeTip(bindWidget<WOFUnLockTipWidget>(node.get(), {cell, bind(&WOFSingleMainMediator::onTouchUnlockBtn), refuse}),
           cell, WOFConfig::GridUnlockOff);
}

// Near an edge of the window it moves in, clear of the bars. The home comes to the middle by itself.
void WOFSingleMainMediator::placeTip(BaseWidget* tip, WOFCell cell, Vec2 offset) {
  constexpr float kSide = 200, kTop = 70, kBottom = 170;
  removeTip();
  _tip = tip;
  tip->refreshView();
  Node& layer = *getLayers().tips;
  const Size window = Stage::getWindowSize();
  Vec2 point = getLayers().grids->getWorldPixelByLogic(cell) + offset;
  if (_viewType == GridViewType::kGridAllView)
    point = {
        std::clamp(point.x, kSide, window.width - kSide),
        std::clamp(point.y, kBottom, window.height - kTop - tip->getView()->child("card")->getBoundingBox().top())};
  tip->getView()->setPosition(layer.convertToNodeSpace(point));
  layer.addChild(Ref<Node>(tip->getView()));
}

void WOFSingleMainMediator::removeTip() {
  if (!_tip) return;
  _tip->getView()->removeFromParent();
  releaseObject(std::exchange(_tip, nullptr));
}

void WOFSingleMainMediator::onTouchUnlockBtn(std::string rangeId) {
  removeTip();
  _wOFSystem->requestUnlockRange(rangeId, whileAlive([this](const Response&) { getLayers().fog->refresh(); }));
}

void WOFSingleMainMediator::onTouchGiveUp(WOFCell cell) {
  removeTip();
  const std::string question =
      Strings::get("WOF_GIVEUP_ALERT_CONTENT", {{"positionText", WOFGetFormatTextByLogicExt(cell)}});
  dispatch(WOFQuestion("wofGiveUpGridView", Strings::get("WOF_Action_giveUp"), question,
                       whileAlive([this, cell] { _wOFSystem->requestGiveUpGrid(cell); })));
}

void WOFSingleMainMediator::onTouchCancelCellTask(std::string taskId) {
  _wOFSystem->requestCancelSchedule(taskId);
  removeTip();
}

void WOFSingleMainMediator::onTouchCreateBuilding(WOFCell cell) {
  if (getMap().getFortCount(getMap().getMapInf().getRid()) >= WOFRules::kMostForts) {
    dispatch(WOFShortTip(Strings::get("WOF_CREATE_FORT_MAX_TIP")));
    return;
  }
  dispatch(PopupEvent("wofCreateFortView", Value::map({{"destLogic", cell.toValue()}})));
  removeTip();
}

void WOFSingleMainMediator::onTouchCheckTech(std::string techId) {
  if (const Ref<WOFTechItem> tech = getGame().getWOFPlayer().getTechsMap().getTechItemById(techId))
    dispatch(PopupEvent("wofUpTechInfoView", tech));
}

void WOFSingleMainMediator::onTouchStartOff(StartOffType type, WOFCell destLogic) {
  const std::string& rid = getMap().getMapInf().getRid();
  const bool isDispatch = type == StartOffType::kDispatch;
  const int kind = static_cast<int>(type);
  const std::vector<WOFCell> sources = _wOFSystem->getNearestAndHasMemeberBuilding(destLogic, rid);
  std::string refusal;
  if (_wOFSystem->getAroundMapGrid(rid, destLogic).empty())
    refusal = StringFormat("WOF_START_OFF_CONDITION{}", isDispatch ? 5 : kind);
  else if (!WOFAtlas::get().isPassable(destLogic))
    refusal = StringFormat("WOF_START_OFF_CONDITION{}", isDispatch ? 6 : kind + 2);
  else if (sources.empty())
    refusal = StringFormat("WOF_STARTOFF_NO_TEAM_TIP{}", kind);
  if (!refusal.empty()) {
    dispatch(WOFShortTip(Strings::get(refusal)));
    return;
  }
  // Of two, the nearer one is the target itself as a rule.
  const WOFCell source = sources[isDispatch && sources.size() == 2 ? 1 : 0];
  hideWOFBuildingInfoWidget();
  _pointList->setVisible(true);
  _pointList->refresh(type, destLogic, source);
  onTouchStartOffPoint({type, source, destLogic});
}

void WOFSingleMainMediator::onTouchStartOffPoint(WOFStartOffPlan plan) {
  _teamChooser->show(plan);
  getLayers().lines->createLineView(WOFLineLayer::kPreStartOff, plan.srcLogic, plan.destLogic, true)->runBlinkEffect();
  removeTip();
  showControls();
}

void WOFSingleMainMediator::onTouchStartOffArmy(WOFStartOffPlan plan, int teamIndex) {
  const WOFTeamState state = getGame().getTeamBook().getTeamByIndex(teamIndex)->getState();
  if (state == WOFTeamState::kInjury) {
    dispatch(ShowTipEvent(Strings::get("WOF_Tip_TeamInjury")));
  } else if (state != WOFTeamState::kIdle && state != WOFTeamState::kMovement) {
    dispatch(WOFShortTip(Strings::get("WOF_TEAM_CANNOT_EXPEDITE_TIP")));
  } else {
    endStartOff();
    dispatch(PopupEvent("wofStartOffConfirmView", Value::map({{"srcLogic", plan.srcLogic.toValue()},
                                                              {"startOffType", plan.startOffType},
                                                              {"teamIndex", teamIndex},
                                                              {"target", plan.destLogic.toValue()}})));
  }
}

void WOFSingleMainMediator::endStartOff() {
  _teamChooser->setVisible(false);
  _pointList->setVisible(false);
  getLayers().lines->removeView(WOFLineLayer::kPreStartOff);
  showControls();
}
