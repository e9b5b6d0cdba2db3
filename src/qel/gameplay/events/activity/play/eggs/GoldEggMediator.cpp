/*
 * Runs the egg screen: a grid of eggs, the task list, the hammer count and a log that gains one
 * line at a time. A tap on an egg checks the limits, sends the request and plays the hammer, and
 * the prize appears when the clip ends. `_isSmashing` spans that whole path; while it is set,
 * further taps, refreshes and log lines are held back. Updates of the player's data lead to
 * `refresh`, which redraws from the activity.
 */
#include "qel/gameplay/events/activity/play/eggs/GoldEggMediator.h"

#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Lots.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/view/PrizeOfShow.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"
#include "qel/utils/ShortNumber.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"

namespace {

// The frame of the hammer clip at which the egg breaks.
constexpr int kHammerHitsAt = 11;
constexpr size_t kShownFlows = 20;

}  // namespace

void GoldEggMediator::setupView() {
  const Value& base = getEggs().getRewardShow()[0];
  const Value words = Value::map({{"base", base["amount"]},
                                  {"rate", getEggs().getHighestRate()},
                                  {"most", getEggs().getMaxPlayTimes()},
                                  {"hammers", getEggs().getDayMaxKey()}});
  bindTopBar({getEggs().getHummerId(), "IR_Gold", "IR_Diamond"});
  startCountdown();
  bindRules(getEggs().getRuleDesc(), words);
  setText("main.txt_tip", Strings::get(Lots::pick(getEggs().getBubbleTips().items()).text(), words));
  ui::putInto(child("main.income_icon"), IconFactory::createSimplePic(base["code"].text(), 32));
  bindSideButton("main.btn_buy", "GoldEgg_Buy", bind(&GoldEggMediator::onClickBuy));
  _tasks = bindWidget<GoalListWidget>("main.tasks", {.ground = Ground::kDark});
  placeEggs();
  // Needs both the task widget and the egg nodes, so it comes after they are made.
  refresh();
  // Shows at most one line per tick, so 10 waiting lines take about 6 seconds to appear.
  child("main.log")->schedule(whileAlive([this](float) { showNextFlow(); }), 0.6f);
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &GoldEggMediator::refresh);
  keepFresh();
}

void GoldEggMediator::placeEggs() {
  constexpr Vec2 kStep{156, -142};
  const std::string kind = getEggs().getUI() == "GOLD_EGG" ? "sun" : "ice";
  for (const auto& [index, egg] : getEggs().getEggMap()) {
    const Ref<Node> node = ui::copyOf(child("clone_egg"), "egg" + std::to_string(index));
    // Three eggs to a row, and further rows go down. Egg 5 has column 4 % 3 = 1 and row 4 / 3 = 1,
    // which is the place (156, -142).
    node->setPosition(kStep.x * float((index - 1) % 3), kStep.y * float((index - 1) / 3));
    node->child<Image>("whole")->setPicture("img_smash_whole_" + kind + ".png");
    node->child<Image>("shell")->setPicture("img_smash_shell_" + kind + ".png");
    ui::onTap(*this, node.get(), [this, index] { onClickEgg(index); });
    child("main.eggs")->addChild(node);
  }
}

void GoldEggMediator::showEgg(const GoldEggActivity::Egg& egg) {
  Node* node = getEggNode(egg.index);
  node->child("whole")->setVisible(!egg.open);
  node->child("shell")->setVisible(egg.open);
  node->setText("txt_rate", egg.open ? Strings::get("GoldEgg_Rate", {{"rate", egg.rate}}) : "");
}

void GoldEggMediator::showTasks() {
  std::vector<GoalRow> rows;
  for (const Ref<ActivityTask>& task : getEggs().getSortActivityList()) {
    // The id is copied into the callback, which can run long after this loop has ended.
    auto claim = [this, id = task->getId()] {
      ActivityScreens::act(*this, getEggs(), 103, Value::map({{"taskId", id}}));
    };
    // Stays empty for a task without a link, so that no jump is offered for it.
    Callback<void()> go;
    if (!task->getDestUrl().empty()) go = [this, url = task->getDestUrl()] { openUrl(*this, url); };
    rows.push_back(withTaskButton(task->describe(), claim, go));
  }
  _tasks->refresh(std::move(rows));
}

void GoldEggMediator::refresh() {
  // The activity may already know the egg as open while the hammer is still swinging. Drawing now
  // would give the result away before the blow; the end of the clip calls this again.
  if (_isSmashing) return;
  for (const auto& [index, egg] : getEggs().getEggMap()) showEgg(egg);
  setText("main.txt_income", FormatNumberToKMB(getEggs().getTodayIncomeNum()));
  setText("main.txt_hammers", Strings::get("GoldEgg_Hammers", {{"left", getEggs().getTodayLeftCanGetHummer()}}));
  showTasks();
}

void GoldEggMediator::showNextFlow() {
  auto* log = child<ListView>("main.log");
  const bool hasNews = !_isSmashing && !getEggs().getShowFlowList().empty();
  // The note for an empty log goes as soon as a first line is about to come in.
  child("main.txt_quiet")->setVisible(!hasNews && log->getItems().empty());
  if (!hasNews) return;
  // Holds its own reference, because `refreshShowFlowList` clears the list the line came from.
  const Ref<GoldEggFlow> flow = getEggs().getShowFlowList().front();
  flow->setHasPlayed(true);
  getEggs().refreshShowFlowList();
  // Saved line by line, so that lines already shown don't return when the screen is next opened,
  // even if the rest of the queue was never reached.
  UserDefaults::setText(getEggs().getLastFlowKey(), std::to_string(flow->getId()));
  log->insertItem(GameStyle::createRichText(flow->getContent(), log->getWidth(), 18), 0);
  // New lines go in at the top, so index 20 is the oldest once there are 21.
  if (log->getItems().size() > kShownFlows) log->removeItem(kShownFlows);
}

void GoldEggMediator::onClickEgg(int index) {
  if (_isSmashing || getEggs().getEggMap().at(index).open) return;
  if (getEggs().getPlayTimes() >= getEggs().getMaxPlayTimes()) return ui::toast(*this, "GoldEgg_Enough");
  // With too few hammers for one blow, the tap leads to the purchase instead.
  if (_bagSystem->getItemCount(getEggs().getHummerId()) < getEggs().getOnceConsume()) return onClickBuy();
  // Set before the request goes out, so a second tap can't send another while the answer is
  // pending. A failure clears it at once, a success when the hammer clip ends.
  _isSmashing = true;
  send(
      101, Value::map({{"index", index - 1}}), [this, index](const Value& prize) { swingHammer(index, prize); },
      [this] { _isSmashing = false; });
}

void GoldEggMediator::swingHammer(int index, const Value& prize) {
  Clip* hammer = ui::addClip(getEggNode(index), "hammer_playEvents", 1);
  const Callback<void()> told = nameOnLeaving(*this, prize["rewards"]);
  hammer->addFrameCallback(kHammerHitsAt, whileAlive([=, this] {
                             qelAudio::play("Se_Click_Open_2");
                             // Draws the egg from the answer itself, since `refresh` is still
                             // blocked at this moment.
                             showEgg({index, prize["rate"].asNumber(), true});
                             ui::addClip(getEggNode(index), "burst_playEvents")->removeAtEnd();
                           }));
  hammer->addEndCallback(whileAlive([=, this] {
    // Must come before `refresh`, which would otherwise return without drawing. The rewards are
    // shown last, over a screen that is already up to date.
    _isSmashing = false;
    told();
    refresh();
    _developSystem->showRewards(prize["rewards"]);
  }));
  hammer->removeAtEnd();
}

void GoldEggMediator::onClickBuy() {
  auto buy = [this](BuyTimes::Order order, Callback<void()> done) {
    // `done` is called from the success callback, so the popup isn't told of a purchase that
    // failed.
    send(102, Value::map({{"count", order.times}}), [done](const Value&) { done(); });
  };
  showPopup(*this, BuyTimes{.title = Strings::get("GoldEgg_BuyTitle"),
                            .text = Strings::get("GoldEgg_BuyText"),
                            .picture = IconFactory::createItemPicPath(getEggs().getHummerId()),
                            .priceOf = [price = getEggs().getEachKeyPrice()](int64_t times) { return price * times; },
                            .mostAtOnce = getEggs().getMaxPlayTimes(),
                            .onBuy = whileAlive(buy)});
}
