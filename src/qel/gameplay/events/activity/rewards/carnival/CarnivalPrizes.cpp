// Parts of `CarnivalMediator`: the score track, the button that claims all tasks, and the showcase of the grand prize.

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/rewards/carnival/CarnivalMediator.h"
#include "qel/gameplay/heroes/equip/model/EquipItem.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"

int64_t CarnivalMediator::getTrackLength() const { return _activity->getRewardList().items().back()["Num"].asInt(); }

void CarnivalMediator::buildScoreTrack() {
  ui::putInto(_count->child("icon"), IconFactory::createItemIcon(Value::map({{"id", _activity->getScoreItem()}})),
              0.45f);
  int number = 0;
  for (const Value& gift : _activity->getRewardList().items()) addGift(gift, ++number);
  showGiftMarks();
  _oneKey = bindWidget<OneLevelMainButton>(
      _middle->child("btn_all"),
      {.text = Strings::get("Carnival_ClaimAll"), .onClick = bind(&CarnivalMediator::onClickOneKey)});
}

void CarnivalMediator::addGift(const Value& gift, int number) {
  const int step = gift["Num"].asInt32();
  const Ref<Node> node = ui::copyOf(child("clone_gift"), "gift" + std::to_string(step));
  const Value& rewards = ConfigReader::getDataByNameIdAndKey("Reward", gift["Reward"].asText(), "Content");
  Node* icon = node->child("icon");
  ui::putInto(icon, IconFactory::createRewardIcon(rewards[0], {.hideAnim = true}), 0.6f);
  if (gift["Shine"] == 1) ui::addClip(icon, "icon_jianianhua")->setScale(1.05f);
  node->setText("txt_num", std::to_string(step));
  node->child("tag")->setVisible(gift["Img"].isOn());
  if (gift["Img"].isOn()) node->child<Image>("tag")->setPicture(gift["Img"].text());
  RedPoint::addTo(icon, [activity = _activity, step] { return activity->scoreRewardHasRedPoint(step); });
  ui::onTap(
      *this, icon, [this, gift] { onClickGift(gift); }, "Se_Click_Common_2");

  node->setTag(step);
  node->setPosition(0, _gifts->getHeight() * static_cast<float>(step) / static_cast<float>(getTrackLength()));
  node->setOpacity(0);
  node->runAction(act::sequence({act::delay(0.2f + 0.05f * static_cast<float>(number)), act::fadeIn(0.05f)}));
  _gifts->addChild(node);
}

void CarnivalMediator::onClickGift(const Value& gift) {
  const int64_t step = gift["Num"].asInt();
  if (_activity->scoreRewardHasRedPoint(step))
    return ActivityScreens::act(*this, *_activity, 101, Value::map({{"targetNum", step}}),
                                [this](const Value&) { showScore(); });
  const Value& itemName = ConfigReader::getDataByNameIdAndKey("Item", _activity->getScoreItem(), "Name");
  const std::string tips = Strings::get("Carnival_GetRewardNumTips",
                                        {{"num", step},
                                         {"ActivityItem", Strings::get(itemName.text())},
                                         {"fontName", DEFAULT_TTF_FONT},
                                         {"color", _activity->getRewardCount() >= step ? "#FFB43E" : "#FF0000"}});
  dispatch(PopupEvent(
      "ActivityBoxView",
      Value::map({{"rewardId", gift["Reward"]}, {"hasGet", _activity->isScoreRewardReceived(step)}, {"tips", tips}})));
}

void CarnivalMediator::showScore() {
  const int64_t score = _activity->getRewardCount();
  _count->setText("txt_score", std::to_string(score));
  _bar->child<Bar>("fill")->setPercent(100 * static_cast<float>(score) / static_cast<float>(getTrackLength()));
  showOneKey();
}

void CarnivalMediator::showGiftMarks() {
  for (const Ref<Node>& gift : _gifts->getChildren())
    gift->child("received")->setVisible(_activity->isScoreRewardReceived(gift->getTag()));
}

void CarnivalMediator::showOneKey() {
  _oneKey->getButton()->setGray(!_activitySystem->isCarnivalHasCanReceiveTask(_activity->getId()));
}

void CarnivalMediator::onClickOneKey() {
  Value childIds = Value::list();
  for (const std::string& id : _activitySystem->getClaimableChildIds(_activity->getId())) childIds.add(id);
  if (childIds.empty()) return ui::toast(*this, "Carnival_NoRewardTips");
  qelAudio::play("Se_Click_Common_1");
  ActivityScreens::act(*this, *_activity, 102, Value::map({{"subActivitys", childIds}}),
                       [this](const Value&) { afterClaim(); });
}

void CarnivalMediator::fillShowcaseTexts() {
  std::string description;
  if (const std::string heroId = _activity->getHeroId(); !heroId.empty()) {
    const std::string name = HeroArt::getHeroName(heroId).name;
    setText("hero.name.text", name);
    description = Strings::get("Carnival_HeroDesc", {{"fontName", DEFAULT_TTF_FONT}, {"heroname", name}});
  }
  if (const std::string equipmentId = _activity->getEquipmentId(); !equipmentId.empty()) {
    fillEquipment(equipmentId);
    description = Strings::get("Carnival_EquipDesc",
                               {{"fontName", DEFAULT_TTF_FONT}, {"equipname", EquipItem::getName(equipmentId)}});
  }
  Node* area = child("main.desc.area");
  const Ref<RichText> text = GameStyle::createRichText(description);
  GameStyle::addToWithAnchorPoint(area, text, 0.5f, 0.5f);
  GameStyle::autoShrinkRichText(text.get(), area->getWidth());
}

void CarnivalMediator::fillEquipment(const std::string& equipmentId) {
  setText("equipment.txt_name", EquipItem::getName(equipmentId));
  GameStyle::addToCenterWithAutoScale(child("equipment.icon"),
                                      IconFactory::createEquipIcon(Value::map({{"id", equipmentId}})));
  const auto* skill = develop::SkillPrototype::find(EquipItem::getSkill(equipmentId));
  if (!skill) return;
  const GameStyle::EquipSkillDescStyle style = GameStyle::getEquipSkillDescStyle(18);
  const Value styleValues = Value::map({{"fontName", style.fontName},
                                        {"fontSize", style.fontSize},
                                        {"fontColor1", style.fontColor1},
                                        {"fontColor2", style.fontColor2}});
  Node* area = child("equipment.skill");
  float top = area->getHeight();
  for (const std::string& line :
       skill->getBattleEffectsDesc(EquipItem::getEquipSkillMaxLevel(equipmentId), styleValues)) {
    const Ref<Node> panel = GameStyle::createEquipSkillDescPanel(line, area->getWidth());
    panel->setAnchorPoint({0, 0});
    panel->setPosition(0, top -= panel->getHeight());
    area->addChild(panel);
  }
}

void CarnivalMediator::showShowcase() {
  if (!_activity->getEquipmentId().empty()) {
    Node* panel = child("equipment");
    panel->setVisible(true);
    panel->setOpacity(0);
    panel->runAction(act::fadeIn(0.5f));
    return;
  }
  const std::string heroId = _activity->getHeroId();
  if (heroId.empty()) return;
  const Value& placing = ConfigReader::getConfigValue("Carnival_ShowHero")[heroId];
  const Ref<Node> portrait = RoleFactory::createRolePortraitPic(_heroProfiles->getHeroShowData(heroId).modelId);
  portrait->setAnchorPoint({0.5f, 0});
  portrait->setPosition(static_cast<float>(placing["Pos"][0].asNumber(130)),
                        static_cast<float>(placing["Pos"][1].asNumber(80)));
  portrait->setScale(static_cast<float>(placing["Scale"].asNumber(0.75)));
  child("hero.role")->addChild(portrait);
  ui::onTap(*this, child("hero.info"), [this, heroId] {
    dispatch(ViewEvent(EVT_SHOW_POPUP, "HeroInfoShowView", {}, Value::map({{"hideBtn", true}, {"heroId", heroId}})));
  });

  Node* panel = child("hero");
  panel->setVisible(true);
  Clip* clip = ui::addClip(panel, "hero_jianianhua");
  clip->addEndCallback([clip] { clip->stop(); });
  for (const char* slot : {"role", "name", "info"}) clip->putInSlot(slot, Ref<Node>(panel->child(slot)));
}
