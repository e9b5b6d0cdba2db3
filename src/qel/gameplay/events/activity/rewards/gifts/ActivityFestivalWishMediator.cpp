#include "qel/gameplay/events/activity/rewards/gifts/ActivityFestivalWishMediator.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/ActivityEvents.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void ActivityFestivalWishMediator::setupView(const Value&) {
  _claimTime = _activity->getClaimTime();
  mapEventListener(EVT_ACTIVITY_DOACTIVITY_SUCC, &ActivityFestivalWishMediator::onActionDone);
  ui::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Close_1");
  fillActivityPoster(child("main"), *_activity);
  ActivityScreens::bindRulePanel(*this, child("main.rules"), "Wish_Ruler");
  drawRows();
  ActivityScreens::everySecond(*this, [this] { tick(); });
}

bool ActivityFestivalWishMediator::isClaimOpen() const { return _claimTime <= GameServerAgent::remoteTimestamp(); }

void ActivityFestivalWishMediator::drawRows() {
  auto* list = child<ListView>("main.list");
  list->removeAllItems();
  int position = 0;
  for (const Value& gift : _activity->getActivityShowList().items()) list->pushItem(createRow(gift, ++position));
}

Ref<Node> ActivityFestivalWishMediator::createRow(const Value& gift, int position) {
  constexpr int kWrappings = 4;
  const Ref<Node> row = ui::copyOf(child("clone_row"));
  row->child<Image>("parcel")->setPicture("asset/ui/rewards/parcel_" + std::to_string((position - 1) % kWrappings + 1) +
                                          ".svg");
  const Value& rewards = ConfigReader::getDataByNameIdAndKey("Reward", gift["Show_Reward"].asText(), "Content");
  ui::showReward(*this, row->child("icon"), rewards[rewards.size() - 1], 0.7f);
  row->setText("txt_name", Strings::get(gift["Show_Name"].text()));
  row->setText("txt_desc", Strings::get(gift["Show_Desc"].text()));

  const bool isChosen = _activity->getChooseIndex() == position, isOpen = isClaimOpen();
  const WishActStatus status = _activity->getReceiveStatus();
  row->child("chosen")->setVisible(isChosen && !isOpen);
  row->child("btn_choose")->setVisible(!isChosen && !isOpen);
  row->child("btn_take")->setVisible(isChosen && isOpen && status == WishActStatus::canGet);
  row->child("claimed")->setVisible(isChosen && status == WishActStatus::received);
  row->child("missed")->setVisible(!isChosen && isOpen);

  const auto bindButton = [&](const char* name, int subCommand, const Value& params) {
    const auto send = [this, subCommand, params] {
      ActivityScreens::act(*this, *_activity, subCommand, params, [this](const Value&) { drawRows(); });
    };
    ui::onTap(*this, row->child(name), send, "Se_Click_Common_2");
    row->child(name)->setSwallowTouches(false);
  };
  bindButton("btn_choose", 101, Value::map({{"index", position}}));
  bindButton("btn_take", 102, {});
  return row;
}

void ActivityFestivalWishMediator::tick() {
  if (_activity->getReceiveStatus() != WishActStatus::received && isClaimOpen() &&
      !std::exchange(_isDrawnForClaim, true))
    drawRows();
  const int64_t left = _claimTime - GameServerAgent::remoteTimestamp();
  const auto [days, hours, minutes, seconds] = ActivityScreens::splitTime(left);
  setText("main.txt_time",
          left < 0 ? Strings::get("Wish_Text13")
                   : Strings::get("Wish_Text6", {{"day", days}, {"hour", hours}, {"min", minutes}, {"sed", seconds}}));
}

void ActivityFestivalWishMediator::onActionDone(const Event& event) {
  const Value& rewards = event.getData()["response"]["data"]["rewards"];
  if (!isClosing() && event.getData()["param"]["activityId"] == _activity->getId() && !rewards.empty())
    _developSystem->showRewards(rewards);
}
