#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantButtonBarWidget.h"

#include <utility>

#include "engine/nodes/Node.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/contests/pageant/view/parts/PageantLook.h"
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantRuleMediator.h"
#include "qel/utils/qelAudio.h"

void BeautyPageantButtonBarWidget::setupData(const Value& data) {
  using Self = BeautyPageantButtonBarWidget;
  static constexpr std::pair<const char*, void (Self::*)()> kBtnHandlers[] = {{"btn_reward", &Self::onClickReward},
                                                                              {"btn_score", &Self::onClickScore},
                                                                              {"btn_schedule", &Self::onClickSchedule},
                                                                              {"btn_rule", &Self::onClickRule},
                                                                              {"btn_throne", &Self::onClickThrone}};
  for (const auto& [name, handler] : kBtnHandlers)
    if (Node* button = getView()->child(name)) ui::onTap(*this, button, bind(handler));
  const BeautyPageantSystem::SeasonData found = _system->calcSeasonData(data);
  _season = found.season;
  _crossId = found.crossId;
}

void BeautyPageantButtonBarWidget::refreshView() {
  if (!_scoreDot) {
    _scoreDot = RedPoint::addTo(child("btn_score"),
                                whileAlive([this] { return _season && _season->hasRedPointByScoreReward(); }));
    _scoreDot->setScale(0.8f);
  }
  _scoreDot->refresh();
}

Value BeautyPageantButtonBarWidget::describeRound() const {
  return Value::map({{"crossId", _crossId}, {"roundId", _season->getCurrentRoundId()}});
}

void BeautyPageantButtonBarWidget::onClickReward() {
  if (_season && _system->checkSeasonValid(_crossId))
    PageantLook::openPopup(*this, "BeautyPageantRankRewardPopup", describeRound().set("showTimer", true));
}

void BeautyPageantButtonBarWidget::onClickScore() {
  if (_season && _system->checkSeasonValid(_crossId))
    PageantLook::openPopup(*this, "BeautyPageantScoreRewardPopup", describeRound());
}

void BeautyPageantButtonBarWidget::onClickSchedule() {
  PageantLook::openScreen(*this, "BeautyPageantScheduleView", Value::map({{"crossId", _crossId}}));
}

void BeautyPageantButtonBarWidget::onClickRule() {
  BeautyPageantRuleMediator::open(*this, _season && _season->isSingle());
}

void BeautyPageantButtonBarWidget::onClickThrone() {
  qelAudio::play("Se_Click_Open_1");
  _system->enterThrone();
}
