#include "qel/gameplay/events/activity/rewards/daily/NewPlayActivityMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

void NewPlayActivityMediator::setupView(const Setup& setup) {
  BaseActivityMediator::setupView(setup);
  fillHead(child("main.head"));
  const Ref<NewPlayActivity> jar(&getActivity<NewPlayActivity>());
  const auto tellStars = [this](const Value& data) {
    ui::toast(*this, "NewPlay_Wished", Value::map({{"num", data["amount"]}}));
  };
  const auto wish = [this, tellStars] { ActivityScreens::act(*this, *_activity, 101, {}, tellStars); };
  ui::onTap(*this, child("main.btn_wish"), wish, "Se_Click_Common_1");
  ui::onTap(
      *this, child("main.btn_open"), [this] { ActivityScreens::act(*this, *_activity, 102); }, "Se_Click_Common_1");
  RedPoint::addTo(child("main.btn_wish"), [jar] { return jar->hasRedPointButton(); });
  RedPoint::addTo(child("main.btn_open"), [jar] { return jar->hasRedPointBox(); });
  layTiers();
  addStars(false);
  refresh();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &NewPlayActivityMediator::refresh);
}

void NewPlayActivityMediator::layTiers() {
  float y = 0;
  for (const Value& tier : getActivity<NewPlayActivity>().getTiers().items()) {
    const int lowest = tier["Rank"][0].asInt32();
    const Ref<Node> row = ui::copyOf(child("clone_tier"), "tier" + std::to_string(lowest));
    row->setTag(lowest);
    row->setText("txt_from", Strings::get(lowest > 0 ? "NewPlay_From" : "NewPlay_Any", {{"num", lowest}}));
    fillRewardRow(*this, row->child("rewards"),
                  ConfigReader::getRecordById("Reward", tier["Reward"].text())["Content"]);
    row->setPosition(0, std::exchange(y, y + row->getHeight()));
    child("main.tiers")->addChild(row);
  }
}

void NewPlayActivityMediator::refresh() {
  const auto& jar = getActivity<NewPlayActivity>();
  const bool isOpened = !jar.getObtainedNumDays().empty();
  setText("main.txt_stars", Strings::get("NewPlay_Stars", {{"num", jar.getExpectAmount()}}));
  child("main.btn_wish")->setVisible(jar.hasRedPointButton());
  child("main.btn_open")->setVisible(jar.hasRewardToGet());
  child("main.img_done")->setVisible(isOpened);
  child("main.txt_wait")->setVisible(!jar.hasRedPointButton() && !jar.hasRewardToGet() && !isOpened);
  setText("main.txt_wait", Strings::get(describeWaiting()));
  for (const Ref<Node>& row : child("main.tiers")->getChildren())
    row->child("reached")->setVisible(jar.getExpectAmount() > 0 && row->getTag() == jar.getCanReceiveId().lowestAmount);
  addStars(true);
}

std::string_view NewPlayActivityMediator::describeWaiting() const {
  const auto& jar = getActivity<NewPlayActivity>();
  if (jar.isCanReceiveTime()) return "NewPlay_Empty";
  const bool wasLastWish = jar.getCountdown().whole <= jar.getActivityConfig()["showTimeLength"].asInt();
  return wasLastWish ? "NewPlay_OpensTomorrow" : "NewPlay_Tomorrow";
}

void NewPlayActivityMediator::addStars(bool areFalling) {
  constexpr int kWishesForStar = 7, kColumns = 5;
  constexpr std::array kTints{0xffd23a, 0xff9fc8, 0x8fe4ff, 0xfff3c4};
  Node* heap = child("main.stars");
  const auto wanted =
      static_cast<int>((getActivity<NewPlayActivity>().getExpectAmount() + kWishesForStar - 1) / kWishesForStar);
  float delay = 0;
  for (auto number = static_cast<int>(heap->getChildren().size()); number < wanted; ++number) {
    const int row = number / kColumns;
    const Vec2 place{static_cast<float>(number % kColumns * 31 + row % 2 * 10), static_cast<float>(row * 22)};
    const Ref<Node> star = ui::copyOf(child("clone_star"));
    star->setColor(Color::hex(static_cast<uint32_t>(kTints[static_cast<size_t>(number) % kTints.size()])));
    star->setRotation(static_cast<float>(number * 47));
    star->setPosition(areFalling ? Vec2{68, 210} : place);
    if (areFalling)
      star->runAction(act::sequence({act::delay(delay += 0.08f), act::easeIn(act::moveTo(0.4f, place), 2)}));
    heap->addChild(star);
  }
}
