#include "qel/gameplay/campaign/eventPoint/view/DescRewardMediator.h"

#include "engine/nodes/RichText.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/utils/qelAudio.h"

void DescRewardMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  bindFrame(Strings::get("Tower_Text48"));
  showIcons();
  if (data["text"]) showDescription();
  const BaseEventPoint* point = _eventPoints->getEventPointDataById(data["eventPointId"].text());
  const int status = point ? point->getStatus() : BaseEventPoint::kOpen;
  bindWidget<TwoLevelMainButton>(
      "main.btn_get", {.text = Strings::get("EventPoint_Take"), .onClick = bind(&DescRewardMediator::onClickGet)})
      ->setVisible(status == BaseEventPoint::kOpen);
  child("main.Image_hasget")->setVisible(data["rewardId"] && status == BaseEventPoint::kFinished);
}

void DescRewardMediator::onDispose() {
  if (const Value callback = std::exchange(_data, {})["callback"]) callback.asFunction()({});
  QelPopupViewMediator::onDispose();
}

void DescRewardMediator::showIcons() {
  constexpr float kStep = 100;
  Node* panel = child("main.iconpanel");
  const auto add = [=, this](const Ref<IconWidget>& icon, const Value& info, float scale) {
    icon->setScale(scale);
    IconFactory::bindTouchHander(icon.get(), this, info, {.needDelay = true});
    panel->addChild(icon);
  };
  if (ConfigReader::getRecordById("Skill", _data["skillId"].text())) {
    const Value skill = Value::map({{"id", _data["skillId"]}, {"level", 1}});
    const Ref<IconWidget> icon = IconFactory::createSkillIcon(skill, {.isWidget = true});
    icon->setLevelVisible(false);
    add(icon, skill, 0.88f);
  }
  for (const Value& reward : ConfigReader::getRecordById("Reward", _data["rewardId"].text())["Content"].items())
    add(IconFactory::createRewardIcon(reward, {.isWidget = true}), reward, 0.8f);

  float x = (panel->getWidth() - (static_cast<float>(panel->getChildren().size()) - 1) * kStep) / 2 + 5;
  for (const Ref<Node>& icon : panel->getChildren())
    icon->setPosition(std::exchange(x, x + kStep), panel->getHeight() / 2 - 5);
}

void DescRewardMediator::showDescription() {
  constexpr float kWidest = 530, kAboveCentre = 100;
  std::string text = Strings::get(_data["text"].text());
  if (!GameStyle::isMarkup(text)) text = Strings::get("Tower_Alert_Text", {{"text", text}});
  Ref<RichText> words = GameStyle::createRichText(text);
  if (words->getWidth() > kWidest) words = GameStyle::createRichText(text, kWidest);
  Node* main = child("main");
  words->setName("desc");
  words->setLineSpacing(4);
  words->setAnchorPoint({0.5f, 0.5f});
  words->setPosition(main->getWidth() / 2, main->getHeight() / 2 + kAboveCentre);
  main->addChild(words);
}

void DescRewardMediator::onClickGet() {
  qelAudio::play("Se_Click_Common_1");
  _eventPoints->requestTriggerEventPoint(_data["eventPointId"].text(), "", whileAlive([this](const Value& gains) {
                                           EventPointsSystem& system = *_eventPoints;
                                           close();
                                           system.showGains(gains);
                                         }));
}
