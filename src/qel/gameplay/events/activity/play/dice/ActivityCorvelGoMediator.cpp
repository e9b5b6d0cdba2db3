/*
 * Runs a dice game on a board with a track of lap boxes. Clicks send numbered commands, and the
 * answers come back through one event listener that switches on the command. A roll's answer then
 * plays out as a chain: the die turns, the board walks the rolled number, and the reward is shown
 * on arrival, with a touch layer up all the while. The activity's festival flag picks pictures,
 * texts and music, and plays are gained by paying or by exchanging an item.
 */
#include "qel/gameplay/events/activity/play/dice/ActivityCorvelGoMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoBoardWidget.h"
#include "qel/gameplay/events/activity/play/dice/CorvelGoTrackWidget.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/view/PrizeOfShow.h"
#include "qel/utils/LeavingScreen.h"
#include "qel/utils/qelAudio.h"

namespace {

// Sent as `doActivityType` and compared again in onDoActivityCallBack; the values run from 101 to
// 105.
enum DiceCommand { kRoll = 101, kBuyPlays, kOpenLapBox, kRewardInfo, kExchangePlays };
constexpr int kDieRestsAt = 45;

// One free play among the rewards is enough for the whole list to count as such.
bool isFreePlay(const Value& rewards) {
  return std::ranges::any_of(rewards.items(), [](const Value& one) { return one["code"] == DiceRules::kFreePlay; });
}

}  // namespace

// Maps the listeners before the buttons that send commands, and fills in the plays last.
void ActivityCorvelGoMediator::setupView() {
  const Ref<CorvelGoActivity> dice(&getDice());
  showTheme();
  showRuleTexts();
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &ActivityCorvelGoMediator::onDoActivityCallBack);
  mapEventListener(EVT_ACTIVITY_RESET, &ActivityCorvelGoMediator::onActivityResetCallBack);
  bindButtons();
  bindTopBar({"IR_Power", "IR_Diamond", "IR_Gold"},
             Strings::get(dice->isFestival() ? "MidAutumnRabbitTitle_1" : "CorvelGO_UI_3"));
  _track = bindWidget<CorvelGoTrackWidget>("main.track", {dice, [this](int box) {
                                                            send(kOpenLapBox, Value::map({{"boxIndex", box}}));
                                                          }});
  // The board's callback uses `_track`, so the track has to be bound first.
  _board = bindWidget<CorvelGoBoardWidget>("main.board", {dice, [this] { _track->refreshBottomBox(); }});
  _track->refreshBottomBox();
  startTimer();
  createDie();
  refreshConsume();
}

std::string ActivityCorvelGoMediator::getMusicId() const {
  // Tests `_activity` first, as the music may be asked for before an activity is set.
  return _activity && getDice().isFestival() ? "Mus_MidAutumn" : "";
}

void ActivityCorvelGoMediator::showTheme() {
  const bool isFestival = getDice().isFestival();
  setText("main.title.txt_name", _activity->getTabName());
  ui::addClip(child("main.title.glow"), "title_flowerGo");
  // Outside the festival the layout's own pictures stay as they are.
  if (!isFestival) return;
  child<Image>("bg")->setPicture("asset/scene/flowerGo_moon_diban.png");
  child<Image>("main.lawn")->setPicture("asset/ui/activity/activityCorvelGoFestival/flowerGoBg1.png");
  child("main.moon")->setVisible(true);
}

// Adds one paragraph for each text key of the rules and makes a tap on the panel hide it.
void ActivityCorvelGoMediator::showRuleTexts() {
  for (const Value& key : getDice().getRule().items()) {
    const Ref<Node> paragraph = ui::copyOf(child("main.rules.clone_text"));
    static_cast<Text&>(*paragraph).setString(Strings::get(key.text()));
    child<ListView>("main.rules.list")->pushItem(paragraph);
  }
  Node* panel = child("main.rules");
  // Lets touches on the list through to the panel below, so that a tap on the text closes the
  // rules too.
  child("main.rules.list")->setSwallowTouches(false);
  panel->setUserValue(kGoesWithBackKey, true);
  panel->addTouchEventListener([panel](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) panel->setVisible(false);
  });
}

void ActivityCorvelGoMediator::bindButtons() {
  using Self = ActivityCorvelGoMediator;
  bindWidget<OneLevelMainButton>("main.btn_roll",
                                 {.text = Strings::get("CorvelGO_Roll"), .onClick = bind(&Self::onClickDoActivity)});
  bindWidget<TwoLevelViceButton>(
      "main.btn_buy", {.text = Strings::get(getDice().isFestival() ? "MidAutumnRabbitButton_1" : "CorvelGO_UI_8"),
                       .onClick = bind(&Self::onClickBuyTime)});
  static constexpr ButtonHandler<Self> kBtnHandlers[] = {
      {"main.btn_rules", &Self::onClickRule},
      {"main.btn_reward", &Self::onClickReward},
  };
  mapButtonHandlers(kBtnHandlers);
}

void ActivityCorvelGoMediator::startTimer() {
  // Replaces each placeholder by itself, so that "${HH}" and the others are still in the text
  // after the lookup and the countdown can fill them in.
  const Value blanks = Value::map({{"D", "${D}"}, {"HH", "${HH}"}, {"MM", "${MM}"}, {"SS", "${SS}"}});
  Countdown::start(child<Text>("main.txt_time"),
                   {.endsAt = _activity->getEndTime() / 1000,
                    .format = Strings::get("StageAct_UI2") + Strings::get("ActivityCommon_UI01", blanks)});
}

// Sets up one clip that serves every roll: it waits on frame 1, refreshDiceNum plays it from
// there, and at frame 45 the callback stops it and uncovers the face with the rolled number.
void ActivityCorvelGoMediator::createDie() {
  _die = ui::addClip(child("main.die"), "dice_flowerGo", -1);
  _die->setSpeed(2);
  _die->stopAt(1);
  _die->addFrameCallback(kDieRestsAt, whileAlive([this] {
                           _die->stop();
                           child("main.die.face")->setVisible(true);
                         }));
}

void ActivityCorvelGoMediator::onDoActivityCallBack(const Event& event) {
  const Value& param = event.getData()["param"];
  const Value& data = event.getData()["response"]["data"];
  // Answers for other activities raise the same event and are dropped here.
  if (param["activityId"] != _activity->getId()) return;
  switch (param["doActivityType"].asInt()) {
    // The roll's reward is only passed along here; endWalk shows it once the walk is over.
    case kRoll: return refreshDiceNum(data["reward"]);
    case kBuyPlays: ui::toast(*this, "CorvelGO_Tips_10"); return refreshConsume();
    case kOpenLapBox: _developSystem->showRewards(data["reward"]); return _track->refreshBottomBox();
    case kRewardInfo:
      dispatch(PopupEvent("CorvelGoRuleView", Value::map({{"isRule", false}, {"rule", data["getRewardInfo"]}})));
      return;
    case kExchangePlays: ui::toast(*this, "MidAutumnRabbitTip_3"); return refreshConsume();
  }
}

void ActivityCorvelGoMediator::onClickDoActivity() {
  qelAudio::play("Se_Effect_Dice");
  // Without plays left, nothing is sent.
  if (getDice().getLastTime() <= 0) return ui::toast(*this, "CorvelGO_Tips_7");
  refreshConsumeClick();
  send(kRoll, {}, {}, [this] { refreshConsume(); });
}

void ActivityCorvelGoMediator::refreshDiceNum(const Value& rewards) {
  // The number comes from the activity and not from the answer, so the activity must already hold
  // the new roll when this runs.
  const int point = getDice().getPoint();
  // Stays up until endWalk hides it, so the walk's callback has to arrive for the screen to react
  // again.
  child("main.touch_layer")->setVisible(true);
  auto* face = child<Image>("main.die.face");
  face->setPicture("img_dice_" + std::to_string(point) + ".png");
  // The new picture is set while hidden and appears when the die comes to rest.
  face->setVisible(false);
  _die->playFrom(1);
  // A free play is announced by a toast in endWalk, so it is not handed over as a prize here.
  const Callback<void()> told = nameOnLeaving(*this, isFreePlay(rewards) ? Value() : rewards);
  auto arrive = [=, this] {
    told();
    endWalk(rewards);
  };
  auto walk = [=, this] { _board->refreshCorvelPos(point, whileAlive(arrive)); };
  // The walk begins half a second after the die starts to turn.
  child("main.die")->runAction(act::sequence({act::delay(0.5f), act::call(whileAlive(walk))}));
}

// Ends the chain of a roll. A free play gets a toast in place of the reward popup, and an empty
// reward shows nothing.
void ActivityCorvelGoMediator::endWalk(const Value& rewards) {
  child("main.touch_layer")->setVisible(false);
  if (isFreePlay(rewards))
    ui::toast(*this, "CorvelGO_Tips_9");
  else if (!rewards.empty())
    _developSystem->showRewards(rewards);
  // Left until now so that a free play just won is not counted on the screen before the walk has
  // reached it.
  refreshConsume();
}

// Brings the number of plays and both dots up to date. The roll dot needs a play left; the buy dot
// appears only in the festival, with at least one exchange item in the bag.
void ActivityCorvelGoMediator::refreshConsume() {
  showPlays(getDice().getLastTime());
  child("main.dot_roll")->setVisible(getDice().getLastTime() > 0);
  child("main.dot_buy")
      ->setVisible(getDice().isFestival() && _bagSystem->getItemCount(getDice().getExchangeItem()) > 0);
}

void ActivityCorvelGoMediator::showPlays(int plays) {
  const bool isFestival = getDice().isFestival();
  // No plays left is red in both themes; otherwise the festival has white and the normal theme a
  // pale violet.
  const char* color = plays < 1 ? "#D9001B" : isFestival ? "#ffffff" : "#bdb6e7";
  child<RichText>("main.txt_plays")
      ->setString(Strings::get(isFestival ? "MidAutumnRabbitTip_6" : "FlowerGO_UI_Tip11",
                               {{"fontName", DEFAULT_TTF_FONT}, {"num", plays}, {"fontColor", color}}));
}

void ActivityCorvelGoMediator::onClickRule() {
  qelAudio::play("Se_Click_Common_1");
  child("main.rules")->setVisible(true);
}

void ActivityCorvelGoMediator::onClickReward() {
  qelAudio::play("Se_Click_Common_1");
  send(kRewardInfo);
}

void ActivityCorvelGoMediator::onClickBuyTime() {
  qelAudio::play("Se_Click_Common_1");
  // The same button leads to one of two ways to get plays, depending on the activity.
  getDice().isExchange() ? checkExchange() : checkCost();
}

void ActivityCorvelGoMediator::checkCost() {
  const CorvelGoActivity::Cost cost = getDice().getCost();
  // The test is for whether there is a count, not for its size; without one there is no price to
  // ask for and nothing can be bought.
  if (!cost.count) return ui::toast(*this, "CorvelGO_Tips_2");
  if (!_bagSystem->checkCostEnough(cost.type, *cost.count, Shortage::kAlert)) return;
  const std::string question = Strings::get("CorvelGO_UI_1", {{"num", *cost.count}, {"fontName", DEFAULT_TTF_FONT}});
  // The purchase is sent only after the player agrees, and onDoActivityCallBack then refreshes the
  // plays.
  ui::ask(*this, {"CorvelGO_UI_8", question}, [this] { send(kBuyPlays); });
}

// With none of the item in the bag, the popup about its sources opens; with one or more, the
// exchange popup does, which is given the activity and the item.
void ActivityCorvelGoMediator::checkExchange() {
  const std::string itemId = getDice().getExchangeItem();
  if (_bagSystem->getItemCount(itemId) <= 0)
    dispatch(PopupEvent("SourceView", Value::map({{"hasWipeTip", true}, {"needNum", -1}, {"id", itemId}})));
  else
    dispatch(PopupEvent("ActivityCorvelGoExchangeView", Value::map({{"activity", _activity}, {"fromItemId", itemId}})));
}
