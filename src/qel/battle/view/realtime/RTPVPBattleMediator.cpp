/*
 * Adapts the battle screen to a fight that is driven by a server. Events bring speed changes,
 * silences, emojis and the result, while a task that runs every second colours a dot by the
 * network delay and keeps the combo ring in step. Emojis are sent through the service and drawn
 * when their event arrives. The result waits until the received frames have been played, and
 * surrender goes through a popup to the controller.
 */
#include "qel/battle/view/realtime/RTPVPBattleMediator.h"

#include <utility>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/combo/ComboDisplay.h"
#include "qel/battle/view/combo/ComboProgressBar.h"
#include "qel/battle/view/hud/BattleMenu.h"
#include "qel/battle/view/hud/TeamInfoWidget.h"

namespace {

// The pause before the next emoji is longer than the time one stays on the screen.
constexpr float kEmojiSeconds = 2, kEmojiPauseSeconds = 3;

// The longest network delays that are shown as good and as fair, and the delay that stands for a silent server.
constexpr int64_t kGoodDelayMs = 120, kFairDelayMs = 300, kSilentDelayMs = 5000;

std::string getEmojiClip(const Value& emoji) { return StringFormat("{}_biaoqingfuhao", emoji); }

}  // namespace

void RTPVPBattleMediator::onRegister() {
  BattleMainMediator::onRegister();
  mapEventListener(EVT_RTPVP_BATTLE_SPEEDUP, &RTPVPBattleMediator::onSpeedUp);
  mapEventListener(EVT_RTPVP_BATTLE_STOPTICK, &RTPVPBattleMediator::onStopTick);
  mapEventListener(EVT_RTPVP_BATTLE_EMOJI, &RTPVPBattleMediator::onEmoji);
  mapEventListener(EVT_RTPVP_BATTLE_RESULT, &RTPVPBattleMediator::onResult);
}

// Returns null if the director is of another kind, so callers have to check it.
RTPVPBattleDirector* RTPVPBattleMediator::getRealTimeDirector() const {
  return dynamic_cast<RTPVPBattleDirector*>(getDirector());
}

void RTPVPBattleMediator::newWidgets() {
  BattleMainMediator::newWidgets();
  for (const char* button : {"left.btn_auto", "left.btn_speed", "right.btn_skip"}) child(button)->setVisible(false);
  getBattleMenu().enablePause();
  addEmojiBar();
  auto dot = make<Image>("asset/anim/parts/dot.svg");
  dot->setName("net_delay");
  dot->setContentSize({16, 16});
  dot->setPosition(650, 606);
  child("middle")->addChild(dot);
  // The dot must exist by the time this task first runs, because `showNetDelay` looks it up by its
  // name.
  getContext()->schedule(whileAlive([this](ScheduledTask*, double) { showNetDelay(); }), 1);
}

void RTPVPBattleMediator::showNetDelay() {
  RTPVPBattleDirector* director = getRealTimeDirector();
  if (!director) return;
  // The ring runs ahead by the time that an operation needs on its way, so that a tap counts as the player saw it.
  director->setComboOffsetFunc(whileAlive([this](double offset) { getCombo().getRing().setDelay(-offset); }));
  // A silent server answers no ping either, so the last measured delay would still look good.
  const int64_t delay = std::exchange(_wasSilent, false) ? kSilentDelayMs : director->getNetDelay().value_or(0);
  // A delay of 120 is still green, 121 to 300 is yellow, and 301 or more is red.
  child("middle.net_delay")
      ->setColor(delay <= kGoodDelayMs   ? Color::hex(0x5fe04a)
                 : delay <= kFairDelayMs ? Color::hex(0xffd23a)
                                         : Color::hex(0xff4a3a));
}

void RTPVPBattleMediator::onSpeedUp(const Event& event) { setTimeScale(event.getData().asNumber(1)); }

void RTPVPBattleMediator::addEmojiBar() {
  const Ref<Node> bar = Layouts::load("asset/ui/RealTimeEmojis");
  bar->setName("emojis");
  child("left")->addChild(bar);
  Node *button = bar->child("btn_open"), *faces = bar->child("faces");
  ui::onTap(*this, button, [faces] { faces->setVisible(!faces->isVisible()); });
  // Sends the emoji, closes the list and locks the button for the pause. The faces' tap handlers
  // each keep a copy of this function, so it captures the nodes by value and not by reference to
  // local variables.
  const auto show = [this, button, faces](const Value& emoji) {
    _controller->getRtpvpService()->emoji(Value::map({{"emoji", emoji}}));
    faces->setVisible(false);
    button->setEnabled(false);
    button->setGray(true);
    button->runAction(act::sequence({act::delay(kEmojiPauseSeconds), act::call([button] {
                                       button->setEnabled(true);
                                       button->setGray(false);
                                     })}));
  };
  for (const Value& emoji : ConfigReader::getConfigValue("RealTimeFight_Emojis").items()) {
    const Ref<Node> face = ui::copyOf(bar->child("clone_face"), emoji.text());
    // The number of faces already in the list gives the place of the next. With faces 40 wide, the
    // centres lie at 20, 60 and 100, and the list grows to 40, 80 and 120.
    const float index = static_cast<float>(faces->getChildren().size());
    face->setPosition(face->getWidth() * (index + 0.5f), faces->getHeight() / 2);
    ui::addClip(face.get(), getEmojiClip(emoji))->setScale(0.55f);
    ui::onTap(*this, face.get(), [show, emoji] { show(emoji); });
    faces->addChild(face);
    faces->setContentSize({face->getWidth() * (index + 1), faces->getHeight()});
  }
}

void RTPVPBattleMediator::onEmoji(const Event& event) {
  const Value& data = event.getData();
  // The server reports emojis of both players, and the id decides which panel shows them.
  const bool isMine = data["player"].text() == getContext()->getValue("MainPlayerId").text();
  Ref<Clip> emoji = Clip::create(getEmojiClip(data["emoji"]));
  emoji->setName("emoji");
  emoji->setPosition(isMine ? 140 : 272, -40);
  getTeamInfoWidget(isMine).getView()->addChild(emoji, 5);
  // The clip removes itself, so nothing has to keep track of it.
  emoji->runAction(act::sequence({act::delay(kEmojiSeconds), act::removeSelf()}));
}

// Called when the server has ended the battle. The frames that it has sent are played first. If they don't bring the
// end, because a player has left or the connection is lost, this function ends the fight.
void RTPVPBattleMediator::onResult(const Event& event) {
  const Value& data = event.getData()["resultData"];
  // Stays undecided if the server names no winner. Otherwise the result is seen from side A, whose
  // player is the first participant: if the winner's id is another one, side A has lost.
  FinishRecord finish{.result = kBattleUndecided, .reason = data["reason"].asText()};
  if (!data["winner"].text().empty())
    finish.result = data["winner"].text() == getSceneData().session->getParticipantPlayers()[0]->getId()
                        ? kBattleSideAWin
                        : kBattleSideALose;
  // Looks every 0.2 seconds whether the fight is over or has run out of frames. The record is
  // captured by value, since it is used after this function has returned.
  getContext()->schedule(whileAlive([this, finish](ScheduledTask* task, double) {
                           // If the frames have brought the end themselves, the task just stops.
                           if (isOver() || getContext()->isWaiting()) task->stop();
                           // Waiting means that there are no more frames to play, so the server's
                           // result is used.
                           if (getContext()->isWaiting()) onFinish(finish);
                         }),
                         0.2);
}

void RTPVPBattleMediator::onPause() {
  // Keeps a second tap from opening another popup, and asks nothing after the end.
  if (_isAsking || isOver()) return;
  // Set before the popup is requested, so that an answer can't be overwritten by it.
  _isAsking = true;
  dispatch(PopupEvent("alertView",
                      Value::map({{"title", Strings::get("Tower_Text48")},
                                  {"content", Strings::get("RTPK_UI_60")},
                                  {"sureBtn", Value::map()},
                                  {"cancelBtn", Value::map()}}),
                      bind(&RTPVPBattleMediator::onAnswered)));
}

void RTPVPBattleMediator::onAnswered(const Value& answer) {
  // Cleared for either answer, so that a player who cancels can ask again later.
  _isAsking = false;
  if (isConfirmed(answer)) _controller->leave();
}
