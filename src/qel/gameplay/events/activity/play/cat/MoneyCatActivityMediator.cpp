/*
 * Runs the draws, the ticker and the eggs of the popup. A touch on the draw button replaces the
 * waiting clip with the draw clip and sends the request; the answer comes back through the event
 * listener, which sets the final digits and lets the reels run out, and only then are the prize
 * and the waiting clip shown. A set `_drawClip` marks a draw in progress and holds back both a
 * second draw and the polling of wins. Wins from any answer are sorted into a queue, from which
 * the ticker feeds itself.
 */
#include "qel/gameplay/events/activity/play/cat/MoneyCatActivityMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/develop/view/PrizeOfShow.h"
#include "qel/utils/Story.h"
#include "qel/utils/qelAudio.h"

namespace {

// Sent as `doActivityType` and read back from the event's param to tell the answers apart; the
// eggs' command is 102, the logs' 103.
enum CatCommand { kCatDraw = 101, kCatEgg, kCatLogs };
constexpr float kLogPollSeconds = 30;
// Frame numbers: the draw clip repeats 15 to 29 until the answer is there and finishes at 100,
// while the waiting clip starts over at 84.
constexpr int kSpinFrom = 15, kSpinTo = 29, kDrawEndsAt = 100, kWaitLoopsAt = 84;

// Puts the five digits of the amount into the slots "<prefix>1" to "<prefix>5".
void putDigits(Clip& clip, const std::string& prefix, int64_t amount) {
  // Pads with zeros on the left: 42 becomes "00042", so slots 1 to 5 get 0, 0, 0, 4 and 2.
  const std::string digits = StringFormat("{:05}", amount);
  for (size_t i = 0; i < 5; ++i)
    clip.putInSlot(prefix + std::to_string(i + 1),
                   make<NumberText>(digits.substr(i, 1), "asset/font/activity_time.fnt", 48));
}

// Wraps the diamonds of a draw as a reward list; without a positive amount the result is empty, by
// which endDraw knows to open no popup.
Value listWon(const Value& answer) {
  if (answer["rewardDiamond"].asInt() <= 0) return {};
  return Value::list({Value::map({{"code", "IR_Diamond"}, {"type", 2}, {"amount", answer["rewardDiamond"]}})});
}

// Clears the caller's pointer before the clip goes, so the member never points to a removed clip.
// A null pointer is left as it is.
void removeClip(Clip*& clip) {
  if (clip) std::exchange(clip, nullptr)->removeFromParent();
}

}  // namespace

void MoneyCatActivityMediator::enterWithData(const Value& data) {
  using Self = MoneyCatActivityMediator;
  QelPopupViewMediator::enterWithData(data);
  // Bound ahead of the other buttons, so the popup can still be closed when the activity is not
  // found and the method returns early.
  static constexpr ButtonHandler<Self> kClose[] = {{"main.btn_close", &Self::onClickClose}};
  mapButtonHandlers(kClose);
  const std::string id = data.has("activityId") ? data["activityId"].asText() : "WealthyCat";
  _cat = Ref<MoneyCatActivity>(_activitySystem->getActivityById<MoneyCatActivity>(id));
  if (!_cat) return ui::toast(*this, "Activity_Money_Cat_Time_Over_Tip");
  _vipLevel = _developSystem->getPlayer()->getVipLevel();
  ui::addClip(child("main.stage"), "mainAnim_zhaocaimao");
  static constexpr ButtonHandler<Self> kBtnHandlers[] = {
      {"main.cat", &Self::onClickCat},
      {"main.btn_draw", &Self::onTouchDraw},
  };
  mapButtonHandlers(kBtnHandlers);
  // Must come before refreshDrawPanel, which halts this clip if the draws are already used up.
  showWaiting(0);
  GameStyle::capitalizeTheFirstLetter(child<Text>("main.txt_first"), child<Text>("main.txt_title"),
                                      Strings::get("Activity_Money_Cat_Title"));
  refreshDrawPanel();
  // Must be mapped before requestLogs, which passes no callbacks of its own and relies on this
  // listener for the answer.
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &Self::onActionDone);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &Self::refreshDrawPanel);
  showTime();
  child("main")->schedule(whileAlive([this](float) { showTime(); }), 1);
  placeEggs();
  requestLogs();
  child("main")->schedule(whileAlive([this](float) { requestLogs(); }), kLogPollSeconds);
}

void MoneyCatActivityMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_1");
  close();
}

// Uses the draw count as the index, held at the last entry: with 10 tiers, a count of 9 or of 10
// gives tier 9. The list must have at least one entry.
const Value& MoneyCatActivityMediator::getNextTier() const {
  const Value& tiers = _cat->getActivityConfig();
  return ConfigReader::requireRecordById("WealthyCat",
                                         tiers[std::min<size_t>(_cat->getDrawCount(), tiers.size() - 1)].text());
}

// Runs on entering, whenever the player's data are synchronized and after each finished draw, so
// price, VIP hint and gain follow the current tier and diamonds.
void MoneyCatActivityMediator::refreshDrawPanel() {
  const Value& tier = getNextTier();
  auto* cost = child<Text>("main.btn_draw.txt_cost");
  cost->setString(tier["CostDiamond"].asText());
  cost->setTextColor(Color::hex(_bagSystem->getDiamond() >= tier["CostDiamond"].asInt() ? 0xffffff : 0xff5a5a));
  child("main.btn_draw.vip")->setVisible(lacksVip());
  child("main.btn_draw.txt_go")->setVisible(!lacksVip());
  setText("main.btn_draw.vip.txt_level",
          Strings::get("Activity_Money_Cat_Vip_Num_Text", {{"num", tier["UnlockVipLevel"]}}));
  setText("main.txt_gain",
          Strings::get(_cat->isUsedUp() ? "Activity_Money_Cat_Time_Out" : "Activity_Money_Cat_Max_Get"));
  child("main.gain")->setVisible(!_cat->isUsedUp());
  setText("main.gain.txt_most", tier["ShowDiamond"].asText());
  // Frame 85 lies past the callback at 84 that would start the loop again, so the clip rests
  // there. During a draw there is no waiting clip, hence the test.
  if (_cat->isUsedUp() && _waitClip) _waitClip->stopAt(kWaitLoopsAt + 1);
}

void MoneyCatActivityMediator::showTime() {
  // The end time is in milliseconds and the system time in seconds. With 93784 seconds left, the
  // texts show 1 day and 02, 03 and 04 for hours, minutes and seconds.
  const int64_t left = _cat->getEndTime() / 1000 - ActivitySystem::getCurSystemTime();
  // Zero seconds left still counts as running. Afterwards the texts keep their last values, and
  // the next touch on the draw button closes the popup.
  _isOver = left < 0;
  if (_isOver) return;
  auto twoDigits = [](int64_t number) { return StringFormat("{:02}", number); };
  setText("main.txt_days", std::to_string(left / 86400));
  setText("main.txt_clock", Strings::get("Activity_Money_Cat_Last_Time_Num", {{"hour", twoDigits(left / 3600 % 24)},
                                                                              {"min", twoDigits(left / 60 % 60)},
                                                                              {"sec", twoDigits(left % 60)}}));
}

void MoneyCatActivityMediator::onTouchDraw(Node*, TouchEventType type) {
  // Reacts as the finger goes down, and ignores touches until showWaiting has cleared `_drawClip`.
  if (type != TouchEventType::kBegan || _drawClip) return;
  if (_isOver) {
    ui::toast(*this, "Activity_Money_Cat_Time_Over_Tip");
    return close();
  }
  const Value& tier = getNextTier();
  if (lacksVip())
    return ui::toast(*this, "Activity_Money_Cat_Need_Vip_Level", Value::map({{"level", tier["UnlockVipLevel"]}}));
  if (_bagSystem->getDiamond() < tier["CostDiamond"].asInt()) {
    qelAudio::play("Se_Click_Common_1");
    dispatch(PopupEvent("SourceView",
                        Value::map({{"hasWipeTip", true}, {"id", "IR_Diamond"}, {"needNum", tier["CostDiamond"]}})));
    return;
  }
  if (_cat->isUsedUp()) return ui::toast(*this, "Activity_Money_Cat_Time_Out");
  qelAudio::play("Se_Click_Zhaocaimao");
  beginDraw();
}

// Starts the reels at once, before the answer is known, and lets them loop for as long as the
// request takes.
void MoneyCatActivityMediator::beginDraw() {
  removeClip(_waitClip);
  dropDiamonds();
  // Must be reset for each draw, or the flag from the last one would let the reels run out before
  // the new answer is in.
  _hasDrawAnswer = false;
  _drawClip = ui::addClip(child("main.btn_draw.reels"), "activeAnim_zhaocaimao");
  // Jumps back from frame 29 to 15 while there is no answer. Once stopReels has set the flag, the
  // clip passes 29 and goes on to its end.
  _drawClip->addFrameCallback(kSpinTo, whileAlive([this] {
                                if (!_hasDrawAnswer) _drawClip->playFrom(kSpinFrom);
                              }));
  // The reels start from the amount that the waiting clip was showing.
  putDigits(*_drawClip, "start", _lastWon);
  // If the request fails, the draw clip is replaced by the waiting clip with the old amount, which
  // also makes the button usable again.
  _activitySystem->requestDoActivity(_cat->getId(), Value::map({{"doActivityType", kCatDraw}}),
                                     onSuccess([] { qelAudio::play("Se_Click_FortuneCat"); }),
                                     whileAlive([this](const Response&) { showWaiting(_lastWon); }));
}

void MoneyCatActivityMediator::dropDiamonds() {
  Clip* diamonds = ui::addClip(child("main"), "diaoluo2_zhaocaimao", 5);
  // Taller screens lift the falling diamonds further: a height of 1280 gives (1280 - 640) / 20 =
  // 32 for each of the 11 frames from 60 to 70, 352 in all. Up to a height of 640 nothing moves.
  const float rise = std::max(safeAreaFrame().height - 640, 0.f) / 20;
  diamonds->addEveryFrameCallback([diamonds, rise](int frame) {
    if (frame >= 60 && frame <= 70) diamonds->setPosition(diamonds->getPosition() + Vec2{0, rise});
  });
  diamonds->removeAtEnd();
}

// Ends the state of drawing by removing the draw clip, then shows the amount on a looping clip.
// Serves the first display, a failed draw and a finished one.
void MoneyCatActivityMediator::showWaiting(int64_t amount) {
  removeClip(_drawClip);
  Clip* clip = _waitClip = ui::addClip(child("main.btn_draw.reels"), "waitAnim_zhaocaimao");
  // The lambda holds the clip itself, so it does not depend on what `_waitClip` points to later.
  clip->addFrameCallback(kWaitLoopsAt, [clip] { clip->playFrom(1); });
  putDigits(*clip, "digit", amount);
}

// Handles the answers to all three commands, whether the request came from a touch, an egg or the
// timer.
void MoneyCatActivityMediator::onActionDone(const Event& event) {
  const Value& param = event.getData()["param"];
  const Value& answer = event.getData()["response"]["data"];
  // The event is not limited to this activity, so other activities' answers are dropped here.
  if (param["activityId"] != _cat->getId()) return;
  if (param["doActivityType"] == kCatDraw && _drawClip) stopReels(answer);
  // A draw's answer has `rewardDiamond`, and its wins wait for endDraw so that the ticker does not
  // give the result away. Wins in the first answer pass at 0.03 seconds each, later ones at 1
  // second.
  if (!answer.has("rewardDiamond")) takeLogs(answer["logs"], _isFirstAnswer ? 0.03f : 1);
  if (answer.has("rewards")) _developSystem->showRewards(answer["rewards"]);
  _isFirstAnswer = false;
}

void MoneyCatActivityMediator::stopReels(const Value& answer) {
  _hasDrawAnswer = true;
  // The digits must be in place before the clip leaves its loop and shows them.
  putDigits(*_drawClip, "end", answer["rewardDiamond"].asInt());
  const Callback<void()> told = nameOnLeaving(*this, listWon(answer));
  _drawClip->addFrameCallback(kDrawEndsAt, whileAlive([=, this] {
                                told();
                                endDraw(answer);
                              }));
}

// Keeps the amount for the start of the next draw. When something was won, the answer's wins go to
// the ticker from the reward popup's callback.
void MoneyCatActivityMediator::endDraw(const Value& answer) {
  _lastWon = answer["rewardDiamond"].asInt();
  if (const Value won = listWon(answer); !won.empty())
    dispatch(ViewEvent(EVT_SHOW_POPUP, "getRewardView", {}, Value::map({{"rewards", won}}),
                       whileAlive([this, logs = answer["logs"]](const Value&) { takeLogs(logs, 1); })));
  // Must come before refreshDrawPanel, which may have to halt the new waiting clip after the last
  // draw.
  showWaiting(_lastWon);
  refreshDrawPanel();
}

// While the reels turn, no wins are fetched, since the ticker would show the player's own before the reels do.
void MoneyCatActivityMediator::requestLogs() {
  if (_cat->isOver() || _drawClip) return;
  _activitySystem->requestDoActivity(_cat->getId(), Value::map({{"doActivityType", kCatLogs}}), {}, {}, false);
}

// Entries are told apart by `ts` alone, since polls can bring the same ones again. If 7 was taken
// before and 9, 7, 8 arrive, the queue gets 8 and then 9.
void MoneyCatActivityMediator::takeLogs(const Value& logs, float seconds) {
  std::vector<Value> fresh;
  for (const Value& entry : logs.items())
    if (_takenLogs.insert(entry["ts"].asInt()).second) fresh.push_back(entry);
  std::ranges::sort(fresh, {}, [](const Value& entry) { return entry["ts"].asInt(); });
  for (const Value& entry : fresh) _waitingLogs.push_back({entry, seconds});
  // A running action means that showNextLog is already waiting to call itself and will reach the
  // new entries; a second start would make two chains.
  if (child("main.ticker")->getNumberOfRunningActions() == 0) showNextLog();
}

// Shows one win and, after its delay, calls itself for the next. The chain ends when the queue is
// empty, and takeLogs starts it again.
void MoneyCatActivityMediator::showNextLog() {
  if (_waitingLogs.empty()) return;
  // Taken as a copy, because pop_front destroys the entry in the queue.
  const WaitingLog log = _waitingLogs.front();
  _waitingLogs.pop_front();
  const Ref<Node> row = ui::copyOf(child("clone_log"));
  row->setText("txt_count", log.entry["count"].asText());
  auto* list = child<ListView>("main.ticker");
  list->pushItem(row);
  GameStyle::textRunHorizontalScrollAction(row->child<Text>("name.txt_name"), log.entry["nickname"].text());
  list->scrollToItem(list->getItems().size() - 1, 0.2f);
  list->runAction(act::sequence({act::delay(log.seconds), act::call(bind(&MoneyCatActivityMediator::showNextLog))}));
}

// Leaves out the eggs already found. Each copy is named by its id, which is how requestEgg finds
// the node to remove.
void MoneyCatActivityMediator::placeEggs() {
  for (const Value& id : ConfigReader::getConfigValue("WealthyCatEgg").items()) {
    if (std::ranges::count(_cat->getTriggeredEggs().items(), id) > 0) continue;
    const Value& point = ConfigReader::requireRecordById("StageEventPoint", id.text());
    const Ref<Node> egg = ui::copyOf(child("clone_egg"), id.text());
    egg->child<Image>("picture")->setPicture(point["Resource"].text());
    egg->setPosition(float(point["Coordinate"][0].asNumber()), float(point["Coordinate"][1].asNumber()));
    ui::onTap(
        *this, egg.get(), [this, id = id.asText()] { onClickEgg(id); }, "Se_Click_Cat");
    child("main.eggs")->addChild(egg);
  }
}

// A REWARD egg is claimed at once, a STORY egg only when the story calls back; other types do
// nothing.
void MoneyCatActivityMediator::onClickEgg(const std::string& id) {
  const Value& event = ConfigReader::requireRecordById("StageEventPoint", id)["Event"];
  if (event["type"] == "REWARD") requestEgg(id);
  if (event["type"] == "STORY") playStory(*this, event["story"].text(), whileAlive([this, id] { requestEgg(id); }));
}

void MoneyCatActivityMediator::requestEgg(const std::string& id) {
  const Value params = Value::map({{"doActivityType", kCatEgg}, {"eggParams", ""}, {"eggId", id}});
  // The egg goes only on success, so after a failure it can be tapped again. Its rewards are shown
  // by onActionDone.
  _activitySystem->requestDoActivity(*_cat, params,
                                     onSuccess([this, id] { child("main.eggs." + id)->removeFromParent(); }));
}

// Steps on from the last saying by 1 to count - 1 places, wrapping round. With 4 sayings and the
// last being 3, steps of 1, 2 and 3 give 4, 1 and 2. A single saying is simply repeated.
void MoneyCatActivityMediator::onClickCat() {
  const Value& sayings = ConfigReader::getConfigValue("WealthyCatBubble");
  Node* place = child("main.saying");
  // A bubble still on show blocks the next one; it frees the place when its clip is removed at its
  // end.
  if (sayings.empty() || !place->getChildren().empty()) return;
  // Picks any saying but the last one.
  if (const int64_t count = std::ssize(sayings); count > 1)
    _lastSaying = (_lastSaying - 1 + Random::shared().random(count - 1)) % count + 1;
  const Ref<Node> bubble = ui::copyOf(child("clone_bubble"), "bubble");
  auto* words = bubble->child<Text>("txt_words");
  words->setString(Strings::get(sayings[_lastSaying - 1].text()));
  // Measured after the words are set, since the paper's height follows from theirs, plus 30.
  bubble->child("paper")->setContentSize({bubble->child("paper")->getWidth(), words->getHeight() + 30});
  Clip* clip = ui::addClip(place, "bubble_zhaocaimao");
  clip->putInSlot("bubble", bubble);
  clip->removeAtEnd();
}
