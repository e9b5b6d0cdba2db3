#include "qel/gameplay/trade/recruit/view/parts/RecruitCard.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/utils/qelAudio.h"

namespace {

Ref<Action> trembleCard() {
  const Ref<Action> shake = act::sequence({act::rotateTo(0.04f, -4), act::rotateTo(0.04f, 4)});
  return act::sequence({act::spawn({act::repeat(shake, 8), act::scaleTo(0.64f, 1.14f)}), act::rotateTo(0.02f, 0)});
}

}  // namespace

RecruitCard::RecruitCard(ViewPart& screen, const Value& reward)
    : _reward(reward), _card(Layouts::load("asset/ui/RecruitItemNode.csb")) {
  addChild(_card);
  Node* front = _card->child("front");
  front->child<Image>("ground")->setPicture(StringFormat("recruit_card_ground{}.png", _reward.quality));
  front->child<Image>("frame")->setPicture(StringFormat("recruit_card_frame{}.png", _reward.quality));
  front->setText("txt_name", RewardSystem::getName(reward));
  if (_reward.isHero())
    fillHero(front);
  else
    fillThing(screen, front);
  RecruitLook::tintLights(_card.get(), _reward.quality);
  _card->child("light")->setVisible(_reward.rarity >= DrawRules::kTopRarity);
}

void RecruitCard::fillHero(Node* front) {
  Node* hero = front->child("hero");
  hero->setVisible(true);
  ui::putInto(hero->child("portrait"), RoleFactory::createRolePic(RecruitLook::getModelId(_reward.code)), 0.6f);
  front->child("marks")->setVisible(true);
  front->child<Image>("marks.rarity")->setPicture(GameStyle::getHeroRarePicName(_reward.rarity));
  front->child("marks.new")->setVisible(_reward.isNewHero());
  front->child("marks.converted")->setVisible(!_reward.isNewHero());
  front->setText("marks.converted.txt", Strings::get("Recruit_Converted", {{"num", _reward.data["amount"]}}));
  if (_reward.isNewHero())
    RecruitLook::showStars(front->child("marks.stars"), RecruitLook::getHero(_reward.code)["BaseStar"].asInt32());
}

// Equipment may come as other items, if it was decomposed at once. Then the card shows those items.
void RecruitCard::fillThing(ViewPart& screen, Node* front) {
  Value thing = _reward.data;
  if (thing.has("targetItemId")) thing = Value::map({{"code", thing["targetItemId"]}, {"amount", thing["amount"]}});
  ui::showReward(screen, front->child("icon"), thing, 0.9f);
}

void RecruitCard::colorName() {
  _card->child<Text>("front.txt_name")->setTextColor(GameStyle::getColor(RewardSystem::getQuality(_reward.data)));
}

void RecruitCard::turn(Callback<void()> onShown) {
  auto reveal = [this] {
    _card->child("back")->setVisible(false);
    _card->child("front")->setVisible(true);
    sparkle();
  };
  _card->runAction(act::sequence({_reward.rarity >= DrawRules::kTopRarity ? trembleCard() : act::delay(0),
                                  act::scaleTo(0.09f, 0.02f, 1.12f), act::call(reveal), act::call(onShown),
                                  act::easeBackOut(act::scaleTo(0.22f, 1))}));
}

void RecruitCard::sparkle() {
  qelAudio::play("Se_Effect_Reward_Thing");
  Clip* burst = ui::addClip(this, _reward.rarity > 0 ? "burst_choukadonghuaxin" : "glint_choukadonghuaxin", 1);
  burst->removeAtEnd();
  RecruitLook::tintLights(burst, _reward.quality);
}

void RecruitCard::showFace() {
  _card->stopAllActions();
  _card->setScale(1);
  _card->setRotation(0);
  _card->child("back")->setVisible(false);
  _card->child("front")->setVisible(true);
}
