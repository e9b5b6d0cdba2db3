#include "qel/gameplay/events/activity/rewards/daily/EightLoginMediators.h"

#include "engine/nodes/Image.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/events/activity/view/widgets/ActivityPoster.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"

void EightLoginMediator::setupView(const Setup& setup) {
  BaseActivityMediator::setupView(setup);
  fillHead(child("main.head"));
  layCards();
  showCards();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &EightLoginMediator::showCards);
}

void EightLoginMediator::layCards() {
  constexpr int kColumns = 4;
  const auto& login = getActivity<EightLoginActivity>();
  Node* cards = child("main.cards");
  for (int day = 1; day <= login.getDayCount(); ++day) {
    const bool isLast = day == login.getDayCount();
    const Ref<Node> card = ui::copyOf(child(isLast ? "clone_last" : "clone_card"), "day" + std::to_string(day));
    if (isLast) {
      fillActivityPoster(card.get(), login);
      card->setText("txt_name", HeroArt::getHeroName(login.getActivityConfig()["hero"].text()).name);
    } else {
      // The lower row has one card less, and is centred.
      const int row = (day - 1) / kColumns;
      const float column = static_cast<float>((day - 1) % kColumns) + 0.5f * static_cast<float>(row);
      card->setPosition(column * card->getWidth(), static_cast<float>(1 - row) * card->getHeight());
      ui::putInto(card->child("icon"), IconFactory::createRewardIcon(login.getReward(day)["Content"][0]), 0.78f);
    }
    card->setTag(day);
    card->setText("txt_day", Strings::get("EightLogin_Day", {{"day", day}}));
    ui::onTap(
        *this, card.get(), [this, day] { onClickDay(day); }, "Se_Click_Common_1");
    cards->addChild(card);
  }
}

void EightLoginMediator::showCards() {
  for (const Ref<Node>& card : child("main.cards")->getChildren()) {
    const ActivityTaskStatus status = getActivity<EightLoginActivity>().getStatus(card->getTag());
    card->child("ready")->setVisible(status == ActivityTaskStatus::kFinishNotGet);
    card->child("received")->setVisible(status == ActivityTaskStatus::kGet);
  }
}

void EightLoginMediator::onClickDay(int day) {
  const auto& login = getActivity<EightLoginActivity>();
  const ActivityTaskStatus status = login.getStatus(day);
  Value data = Value::map({{"day", day}});
  if (status == ActivityTaskStatus::kFinishNotGet) return ActivityScreens::act(*this, login, 101, data);
  if (status == ActivityTaskStatus::kUnfinish) data.set("str", Strings::get("EightLogin_Comes", data));
  dispatch(PopupEvent("EightLoginRewardView", data.set("rewards", login.getReward(day))));
}

void EightLoginRewardMediator::setupView(const Value& data) {
  BaseRewardBoxMediator::setupView(data);
  if (const Value& content = data["rewards"]["Content"]) addRewardIcons(content);
  const bool isReceived = !data.has("str");
  _sureBtn->setVisible(!isReceived);
  _hasReceivedImg->setVisible(isReceived);
  if (isReceived) return;
  _normalBoxInfo->setVisible(true);
  setDescription(data["str"].text());
}

// Reads the table instead of the player's event, since events may not be open to the player yet.
void VellochShowUpMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  constexpr const char* kEvent = "EightLogin";
  const Value& row = ActivitySystem::getActivityConfigByRealId(kEvent);
  const Value& config = row["ActivityConfig"];
  child<Image>("main.hero")
      ->setPicture(RoleFactory::createRolePicPath(row["Picture"]["hero"].text(), RolePicType::kPortrait));
  setText("main.txt_title",
          Strings::get("EightLogin_Poster", {{"hero", HeroArt::getHeroName(config["hero"].text()).name}}));
  Value rewards = Value::list();
  for (const Value& id : config["rewards"].items())
    rewards.add(ConfigReader::getRecordById("Reward", id.text())["Content"][0]);
  fillRewardRow(*this, child("main.rewards"), rewards);
  const auto look = [this] {
    ActivitySystem& events = *_activitySystem;
    close();
    events.tryEnter(Value::map({{"id", kEvent}}));
  };
  bindWidget<OneLevelMainButton>("main.btn_look",
                                 {.text = Strings::get("EightLogin_Look"), .onClick = whileAlive(look)});
  ui::onTap(
      *this, child("main.btn_close"), [this] { close(); }, "Se_Click_Close_1");
}
