#include "qel/gameplay/social/chat/view/DateBattleToastWidget.h"

#include <algorithm>
#include <utility>

#include "engine/anim/Clip.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/utils/toast/ToastEvent.h"

DateBattleToastWidget::DateBattleToastWidget(Node* node, const Options&) : BaseWidget(node) {}
DateBattleToastWidget::~DateBattleToastWidget() = default;

Ref<Node> DateBattleToastWidget::createWidgetNode() { return Layouts::load("asset/ui/DateBattleHomeWait.csb"); }

void DateBattleToastWidget::userInject() {
  bindWidget<ThreeLevelViceButton>("btn_cancel", {.text = Strings::get("DateBattle_Withdraw"),
                                                  .onClick = bind(&DateBattleToastWidget::onClickWithdraw)});
  Node* icon = child("icon");
  icon->setVisible(false);
  Ref<Clip> fists = Clip::create("yuezhan_yuezhan");
  fists->setScale(0.9f);
  fists->setPosition(icon->getPosition());
  getView()->addChild(fists);
  _gate->setChallengeWaiting(true);
  // A change of scene removes the toast without closing it.
  getView()->addStageHandler(Node::StageEvent::kExit, whileAlive([this] {
                               if (!std::exchange(_isClosed, true)) _gate->setChallengeWaiting(false);
                             }));
  getView()->schedule(whileAlive([this](float) { tick(); }), 1);
  tick();
  Stage::followShape(*getView(), whileAlive([this, height = Stage::getWindowSize().height]() mutable {
    const float before = std::exchange(height, Stage::getWindowSize().height);
    const Vec2 place = getView()->getPosition();
    getView()->setPosition(place.x, place.y + height - before);
    keepRightOf(0);
  }));
}

int64_t DateBattleToastWidget::getSecondsLeft(const DateBattle& dates) {
  const int64_t waited = GameServerAgent::remoteTimestamp() - dates.getDateSendTime();
  return std::max<int64_t>(ConfigReader::getConfigValue("DateBattle_WaitTime").asInt() - waited, 0);
}

void DateBattleToastWidget::keepRightOf(float windowX) {
  // A toast that the player has closed is off the stage, but exists until the server has answered.
  const Node* layer = getView()->getParent();
  if (!layer) return;
  const float halfWidth = getView()->getWidth() / 2,
              x = std::max(Stage::getWindowSize().width / 2, windowX + halfWidth);
  getView()->setPosition(layer->convertToNodeSpace({x, 0}).x, getView()->getPosition().y);
}

void DateBattleToastWidget::tick() {
  const int64_t left = getSecondsLeft(*_chatSystem->getChat()->getDateBattle());
  setText("txt_time", TimeUtil::formatTime("${MM}:${SS}", left));
  if (left == 0) runOut();
}

void DateBattleToastWidget::runOut() {
  if (_isClosed) return;
  dispatch(ShowTipEvent(Strings::get("DateBattle_Tip2")));
  close();
}

void DateBattleToastWidget::onClickWithdraw() {
  close();
  _chatSystem->requestCancelDate(_chatSystem->getChat()->getDateBattle()->getMessageId());
}

void DateBattleToastWidget::close() {
  if (std::exchange(_isClosed, true)) return;
  _gate->setChallengeWaiting(false);
  getView()->removeFromParent();
}

void DateBattleToastWidget::onDispose() {
  close();
  BaseWidget::onDispose();
}
