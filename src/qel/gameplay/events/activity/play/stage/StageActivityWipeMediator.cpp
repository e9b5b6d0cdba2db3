#include "qel/gameplay/events/activity/play/stage/StageActivityWipeMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/play/stage/StageActivity.h"
#include "qel/gameplay/events/activity/play/stage/StageActivityPopups.h"
#include "qel/gameplay/events/activity/play/stage/StageActivitySystem.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr size_t kFadingRows = 2, kRowsInSight = 4;
constexpr float kRowFadeSeconds = 0.2f, kRowStepSeconds = 0.3f, kHurry = 4;

}  // namespace

void StageActivityWipeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  bindFrame(Strings::get("Stage_Wipe_Title"), bind(&StageActivityWipeMediator::onClickClose));
  if (data.has("costTicketNum"))
    child<RichText>("main.txt_cost")
        ->setString(
            Strings::get("StageAct_WipeOut_Cost", {{"fontName", DEFAULT_TTF_FONT}, {"ticket", data["costTicketNum"]}}));
  addRows();
  bindButtons();
  _finish = ui::addClip(child("main.finish"), "finish_saodangdonghua");
  _finish->stopAt(1);
  fadeInRow(0);
}

void StageActivityWipeMediator::addRows() {
  _list = child<ListView>("main.list");
  const int64_t tickets = _data["costTicketNum"].asInt();
  for (int64_t number = 1; number <= tickets; ++number) {
    const Ref<Node> row = ui::copyOf(child("clone_row"));
    row->setText("txt_times", Strings::get("StageAct_WipeOut_Times", {{"times", number}}));
    row->child<RichText>("txt_score")
        ->setString(Strings::get("StageAct_WipeOut_Score", {{"fontName", DEFAULT_TTF_FONT},
                                                            {"score", _data["rewardTotalScore"].asInt() / tickets}}));
    row->setOpacity(0);
    _list->pushItem(row);
  }
}

void StageActivityWipeMediator::bindButtons() {
  auto confirm = [this] {
    qelAudio::play("Se_Click_Common_2");
    onClickClose();
  };
  bindWidget<TwoLevelViceButton>("main.end.btn_ok", {Strings::get("Common_OK"), confirm});
  bindWidget<TwoLevelMainButton>("main.end.btn_again",
                                 {Strings::get("StageAct_WipeOut_Again", {{"wipeCount", _data["fixedNum"]}}),
                                  bind(&StageActivityWipeMediator::onClickAgain)});
  child("main.hurry")->addTouchEventListener(whileAlive([this](Node*, TouchEventType) { _speed = kHurry; }));
}

void StageActivityWipeMediator::after(float seconds, Callback<void()> next) {
  child("main")->runAction(act::sequence({act::delay(seconds / _speed), act::call(whileAlive(next))}));
}

void StageActivityWipeMediator::fadeInRow(size_t index) {
  if (index >= std::min(kFadingRows, _list->getItems().size())) {
    for (const Ref<Node>& row : _list->getItems()) row->setOpacity(255);
    return scrollToRow(kRowsInSight);
  }
  _list->getItem(index)->runAction(act::fadeIn(kRowFadeSeconds / _speed));
  after(kRowFadeSeconds, [this, index] { fadeInRow(index + 1); });
}

// Scrolls until that row is the lowest in sight, then to the next one. After the last row, the final animation follows.
void StageActivityWipeMediator::scrollToRow(size_t index) {
  if (index >= _list->getItems().size()) {
    _list->scrollToPercentVertical(100, kRowStepSeconds / _speed);
    return after(kRowStepSeconds, [this] { playFinish(); });
  }
  _list->scrollToItem(index + 1 - kRowsInSight, kRowStepSeconds / _speed, false);
  after(kRowStepSeconds, [this, index] { scrollToRow(index + 1); });
}

void StageActivityWipeMediator::playFinish() {
  _finish->addFrameCallback(2, [] { qelAudio::play("Se_Click_Wipe_Done"); });
  _finish->addFrameCallback(10, bind(&StageActivityWipeMediator::endShow));
  _finish->addEndCallback([clip = _finish] { clip->stop(); });
  _finish->playFrom(1);
}

void StageActivityWipeMediator::endShow() {
  _scrollToBottomEnd = true;
  child("main.hurry")->setVisible(false);
  child("main.end")->setVisible(true);
  if (_data.has("rewardTotalScore"))
    setText("main.end.txt_total", Strings::get("StageAct_WipeOut_Total", {{"score", _data["rewardTotalScore"]}}));
}

void StageActivityWipeMediator::onTouchMaskLayer() {
  _speed = kHurry;
  if (_scrollToBottomEnd) close();
}

void StageActivityWipeMediator::onClickClose() { close(Value::map({{"response", "close"}})); }

void StageActivityWipeMediator::onClickAgain() {
  qelAudio::play("Se_Click_Common_1");
  if (auto* activity = _data["activity"].asObject<StageActivity>())
    StageActivityBuyTicketsMediator::provide(*this, *activity, _data["fixedNum"].asInt(),
                                             bind(&StageActivityWipeMediator::sweep));
}

void StageActivityWipeMediator::sweep() {
  _stageSystem->requestSweep(
      _data["activity"].asObject<StageActivity>()->getId(), _data["point"].asObject<StageActivityPoint>()->getId(),
      _data["difficult"].asObject<StageActivityDifficult>()->getId(), _data["extraArray"], _data["fixedNum"].asInt());
  close();
}
