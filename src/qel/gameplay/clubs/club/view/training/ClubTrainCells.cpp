#include "qel/gameplay/clubs/club/view/training/ClubTrainCells.h"

#include "engine/nodes/Image.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/utils/ShortNumber.h"

namespace {

// Shows the member's training heroes, as many as fit.
void showTrainees(Node* place, const ClubTrainMember& member) {
  constexpr size_t kRoom = 3;
  constexpr float kStep = 58;
  place->removeAllChildren();
  for (const ClubTrainSpot& spot : member.trainingHeroes) {
    if (!spot.briefInfo || place->getChildren().size() == kRoom) continue;
    const Ref<IconWidget> icon = IconFactory::createHeroIcon(
        Value::map({{"id", spot.briefInfo->heroId}, {"quality", spot.briefInfo->quality}}),
        {.hideQualityNum = true, .hideType = true, .hiddenSchool = true, .width = kStep - 4});
    icon->setPosition(kStep * static_cast<float>(place->getChildren().size()), 0);
    icon->setGray(!spot.canAddExp);
    place->addChild(icon);
  }
}

}  // namespace

void ClubPracticeHeroWidgets::updateView(Node* cell, const Hero& hero) {
  const int64_t needed = HeroGrowth::getNeedExp(hero.getPrototype(), hero.getLevel());
  const HeroArt::HeroName name = HeroArt::getHeroName(hero.getId(), hero.getQuality());
  cell->child("icon")->removeAllChildren();
  cell->child("icon")->addChild(IconFactory::createHeroIcon(hero.getIconInfo()));
  cell->setText("txt_name", name.name);
  GameStyle::setQualityText(cell->child("txt_name"), name.colorIndex);
  cell->setText("txt_combat", Strings::get("Club_Combat", {{"combat", FormatNumberToKMB(hero.getCombatWithoutPos())}}));
  cell->setText("txt_exp", Strings::get("Club_Hero_Exp_Text", {{"cur", hero.getExp()}, {"need", needed}}));
}

void ClubAddHeroSpeedWidgets::updateView(ViewPart& screen, Node* row, const ClubTrainMember& member) {
  ClubLook::showHead(screen, row->child("head"), member.rid, member.headImg, member.headFrame);
  row->setText("txt_name", member.nickname);
  row->setText("txt_left", Strings::get("Club_Train_MemberLeft", {{"count", member.getReceivesLeft()}}));
  showTrainees(row->child("heroes"), member);
  row->child<Image>("star")->setPicture(member.bStar ? "star_normal.png" : "star_gray.png");
}
