/*
 * Shows received rewards in a scrolling table while an opening clip plays, and closes on a tap
 * once that clip has reached its standing frame. `enterWithData` fills the nodes, hangs them into
 * the clip and starts it; `onStanding` then sets `_isStanding`, which `onTouchMaskLayer` checks.
 * Table rows are filled on demand from `_data`, so it must stay unchanged while the popup is open.
 * Every way of closing goes through `close`, which tells those who wait.
 */
#include "qel/assets/popups/GetRewardMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/icons/IconGroupWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/AlertResponse.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/utils/Guide.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kColumns = 5, kSoundFrame = 5, kStandingFrame = 30;
constexpr std::string_view kGroupName = "icons";

}  // namespace

void GetRewardMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  letTapAnywhere(*this);
}

void GetRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Kept because rows are filled later from the rewards, and `close` needs the callback.
  _data = data;
  auto* clip = getView()->child<Clip>("clip");
  // Both callbacks are added before the clip starts, so that neither frame can pass unnoticed.
  clip->addFrameCallback(kSoundFrame, [] { qelAudio::play("Se_Alert_New_Reward"); });
  clip->addFrameCallback(kStandingFrame, bind(&GetRewardMediator::onStanding));
  setText("main.txt_tips", data["tips"].text());
  showRewards(data["rewards"]);
  showJoiningHero();
  // From here on the panel and the hint belong to the clip, which is why `onStanding` looks for
  // the hint inside it.
  clip->putInSlot("bg", Ref<Node>(child("main")));
  clip->putInSlot("wupin", Ref<Node>(child("txt_continue")));
  clip->playFrom(1);
  notifyWaiting(*this, "enter_get_reward_view");
}

void GetRewardMediator::showRewards(const Value& rewards) {
  // Rounds up: 7 rewards need (7 + 4) / 5 = 2 rows, and none need 0.
  size_t rows = (rewards.size() + kColumns - 1) / kColumns;
  Node* list = child("main.list");
  // A single row stands in the middle of the band, and takes no more room than it needs.
  const float space = list->getHeight() - static_cast<float>(rows) * child("main.clone_row")->getHeight();
  // If the list is 300 high and its one row 120, the space is 180: the list moves up by 90 and
  // shrinks to 120. A negative space means that the rows don't fit and the list has to scroll.
  if (space > 0) {
    list->setPosition(list->getPosition() + Vec2{0, space / 2});
    list->setContentSize({list->getWidth(), list->getHeight() - space});
  }
  auto* table = LuaTableView::placeOn(list, {.cellNumFunc = [rows] { return rows; },
                                             .cellTemplate = child("main.clone_row"),
                                             .fillCell = [this](Node* row, int index) { fillRow(row, index); },
                                             .didScroll = [this] { showWhetherMore(); }});
  // If there is nothing to scroll, the list takes no touches, so that a tap between the icons closes the popup.
  table->setTouchEnabled(space < 0);
  _table = table;
  _more = child("main.goes_on");
  showWhetherMore();
}

// Shows an arrow as long as there are rewards below those in sight.
void GetRewardMediator::showWhetherMore() {
  // The table may report scrolling while it is still being built, before `_table` is set. The
  // margin of 1 keeps the arrow from showing for a tiny remainder.
  if (_table) _more->setVisible(_table->getInnerContainerPosition().y < -1);
}

void GetRewardMediator::fillRow(Node* row, int index) {
  Value rewards = Value::list();
  const Value& all = _data["rewards"];
  // Row 1 of 7 rewards takes the indices 5 and 6; the second condition ends the last row early.
  for (int i = index * kColumns; i < (index + 1) * kColumns && i < static_cast<int>(all.size()); ++i)
    rewards.add(all[i]);

  // A row that was filled before already has its group, which is filled again instead of adding a
  // second one on top.
  Ref<Node> known(row->getChildByName(kGroupName));
  if (!known) {
    known = make<IconGroupWidget>();
    known->setName(kGroupName);
    row->addChild(known);
  }
  auto* group = static_cast<IconGroupWidget*>(known.get());
  // The group divides this time by the number of icons, so they follow each other at 0.05 seconds
  // in short and full rows alike.
  group->refresh(rewards, {.gap = 20, .seqTime = 0.05f * static_cast<float>(rewards.size())},
                 [this](BaseIconWidget* icon, int, const Value& reward) {
                   IconFactory::bindTouchHander(icon, this, reward, {.needDelay = true});
                 });
  group->setPosition(row->getWidth() / 2, row->getHeight() / 2);
}

void GetRewardMediator::showJoiningHero() {
  std::string heroId;
  // The first reward that leads to a hero wins, and later ones are no longer looked up. Without
  // one, the join panel is left as it is.
  for (const Value& reward : _data["rewards"].items())
    if (heroId.empty()) heroId = _playerFacts->findJoiningHero(RewardSystem::parseInfo(reward)["id"].text());
  if (heroId.empty()) return;
  child("main.join")->setVisible(true);
  const std::string_view name = ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "Name").text();
  setText("main.join.txt", Strings::get("GetReward_CanJoin", {{"name", Strings::get(name)}}));
  bindWidget<ThreeLevelMainButton>("main.join.btn",
                                   {.text = Strings::get("GetReward_Meet"),
                                    .onClick = whileAlive([this, heroId] {
                                      openUrl(*this, "view://StrengthenView?viewType=push&tabType=1&heroId=" + heroId);
                                    })});
}

// Stopping the clip here holds it at the standing frame. From now on a tap may close the popup.
void GetRewardMediator::onStanding() {
  _isStanding = true;
  auto* clip = getView()->child<Clip>("clip");
  clip->stop();
  if (Node* hint = clip->findDescendant("txt_continue")) GameStyle::createTipsBreathingAnim(hint);
}

void GetRewardMediator::onTouchMaskLayer() {
  // Taps during the opening are ignored, so an early one can't skip the rewards. The second check
  // keeps further taps from playing the sound again.
  if (!_isStanding || isClosing()) return;
  qelAudio::play("Se_Click_Close_2");
  close();
}

// Whatever closes the popup, be it a tap or the back key, those who wait for that are told.
void GetRewardMediator::close(const Value&) {
  if (isClosing()) return;
  QelPopupViewMediator::close(Value::map({{"response", AlertResponse::kOK}}));
  _data["closeCallback"].asFunction()({});
  notifyWaiting(*this, "close_getReward_view");
  dispatch(Event(EVT_ARENA_GETSEASONREWARDSCUESS));
}
