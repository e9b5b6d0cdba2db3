#include "qel/gameplay/events/activity/rewards/birthday/BirthdayPartyMediator.h"

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/GoalListWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

void BirthdayPartyMediator::setupView() {
  bindTopBar({"IR_Gold", "IR_Diamond"});
  showHost();
  Countdown::start(child<Text>("main.side.txt_time"), {.endsAt = getParty().getGetRewardTime(),
                                                       .format = Strings::get("Birthday_PaysIn", {{"time", "${time}"}}),
                                                       .endText = Strings::get("Birthday_PaysNow")});
  _tasks = bindWidget<GoalListWidget>("main.side.goals", {.ground = Ground::kDark});
  bindButtons();
  showCake();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &BirthdayPartyMediator::refresh);
}

void BirthdayPartyMediator::showHost() {
  const Value& offset = getParty().getBirthdayModelOffsetNum();
  const Ref<Image> host = RoleFactory::createSingleRolePic(getParty().getBirthdayModelId(), RolePicType::kPortrait);
  host->setScale(static_cast<float>(getParty().getBirthdayModelScaleNum()));
  host->setPosition(static_cast<float>(offset[0].asNumber()), static_cast<float>(offset[1].asNumber()));
  child("main.host")->addChild(host);
  child<Image>("main.title")->setPicture(getParty().getTitleImage());
}

void BirthdayPartyMediator::bindButtons() {
  const Ref<ActivityBirthdayPartyDinner> party(&getParty());
  bindWidget<TwoLevelMainButton>("main.table.btn_hand_in", {.text = Strings::get("Birthday_HandIn"),
                                                            .onClick = bind(&BirthdayPartyMediator::onClickHandIn)});
  RedPoint::addTo(child("main.table.btn_hand_in"), [party] { return party->hasItemRedpoint(); });
  ui::onTap(
      *this, child("main.side.btn_everybody"), [this] { onClickEverybody(); }, "Se_Click_Open_2");
  RedPoint::addTo(child("main.side.btn_everybody"), [party, key = getEverybodyKey()] {
    return party->hasServerRewardCanGet() ||
           (!party->getAllFinished() && party->hasTimeRedpoint(key, GameServerAgent::remoteTimeMillis()));
  });

  const std::vector<Node*> tabs{child("main.side.tabs.steps"), child("main.side.tabs.visits")};
  RedPoint::addTo(tabs[0], [party] { return party->hasStepRewardCanGet(); });
  RedPoint::addTo(tabs[1], [party] { return party->hasLoginRewardCanGet(); });
  const auto select = [this](int tab) {
    _tab = tab;
    showTasks();
  };
  autoManageObject(make<TabController>(tabs, onTab(whileAlive(select))))
      ->selectTabByTag(party->hasLoginRewardCanGet() ? kVisits : kSteps);
}

void BirthdayPartyMediator::refresh() {
  showCake();
  showTasks();
}

void BirthdayPartyMediator::showCake() {
  const auto [own, target, taskId] = getParty().getProgressNum();
  setText("main.table.txt_progress", std::to_string(own) + "/" + std::to_string(target));
  child<Bar>("main.table.bar")
      ->setPercent(100 * static_cast<float>(own) / static_cast<float>(std::max<int64_t>(target, 1)));
  setText("main.table.txt_held",
          Strings::get("Birthday_Held", {{"count", _bagSystem->getItemCount(getParty().getPartyItem())}}));

  const auto tiers = static_cast<int>(std::ranges::count_if(
      getParty().getRewardList(true), [](const PartyTask& step) { return step.currentValue >= step.targetValue; }));
  // Tiers to come are shown as ghosts. A new tier drops into its place.
  constexpr float kGhostOpacity = 70;
  for (const Ref<Node>& tier : child("main.cake")->getChildren()) {
    tier->setOpacity(tier->getTag() <= tiers ? 255 : kGhostOpacity);
    if (tier->getTag() > tiers || tier->getTag() <= _tiers.value_or(tiers)) continue;
    tier->setScale(1.5f);
    tier->runAction(act::easeBackOut(act::scaleTo(0.4f, 1)));
  }
  _tiers = tiers;
}

void BirthdayPartyMediator::showTasks() {
  std::vector<GoalRow> goals;
  for (const PartyTask& task : _tab == kSteps ? getParty().getRewardList() : getParty().getLoginTask()) {
    GoalRow& goal = goals.emplace_back(task.describe());
    if (goal.isMain)
      goal.button = Strings::get("RewardBox_Claim");
    else
      goal.note = Strings::get(goal.current >= goal.target ? "Birthday_Waits" : "Goal_NotReached");
    goal.onClick = whileAlive([this, id = task.taskId] {
      ActivityScreens::act(*this, getParty(), 101, Value::map({{"taskId", id}}));
    });
  }
  _tasks->refresh(std::move(goals));
}

void BirthdayPartyMediator::onClickHandIn() {
  const std::vector<PartyTask> steps = getParty().getRewardList(true);
  const int64_t room = steps.empty() ? 0 : steps.back().targetValue - getParty().getSelfProgress();
  if (room <= 0) return ui::toast(*this, "Birthday_Full");
  const std::string itemId = getParty().getPartyItem();
  const int64_t count = std::min(_bagSystem->getItemCount(itemId), room);
  if (count <= 0) return ui::toast(*this, "Birthday_NoCake");
  const Value cakes = Value::map({{"itemId", itemId}, {"count", count}});
  ActivityScreens::act(*this, getParty(), 102, cakes,
                       [this, cakes](const Value&) { ui::toast(*this, "Birthday_Thanks", cakes); });
}

std::string BirthdayPartyMediator::getEverybodyKey() const {
  return getParty().getPlayer()->getRid() + getParty().getId() + "everybody";
}

// Other players hand in cakes meanwhile, so their number is fetched before the popup opens.
void BirthdayPartyMediator::onClickEverybody() {
  _activitySystem->requestActicityById(
      getParty().getId(), onSuccess([this] {
        UserDefaults::setText(getEverybodyKey(), std::to_string(GameServerAgent::remoteTimeMillis()));
        dispatch(Event(EVT_REDPOINT_REFRESH));
        dispatch(PopupEvent("ThankGivingServerRewardView", Value::map({{"id", getParty().getId()}})));
      }));
}
