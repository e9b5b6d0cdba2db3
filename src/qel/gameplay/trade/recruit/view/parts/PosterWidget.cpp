#include "qel/gameplay/trade/recruit/view/parts/PosterWidget.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/utils/qelAudio.h"

void PosterWidget::userInject() {
  constexpr int kMostOnOffer = 60;
  ui::onTap(
      *this, child("btn_previous"), [this] { turnPage(-1); }, "Se_Click_Common_Tab");
  ui::onTap(
      *this, child("btn_next"), [this] { turnPage(1); }, "Se_Click_Common_Tab");
  bindWidget<ThreeLevelMainButton>("btn_wish",
                                   {.text = Strings::get("Recruit_Wish"), .onClick = bind(&PosterWidget::onClickWish)});
  RecruitPoolManager& manager = *_recruitSystem->getManager();
  manager.setCurPosterIndex(0);
  if (manager.getPosterHeroIdList().empty())
    _recruitSystem->requestPosterHeroIds(kMostOnOffer, bind(&PosterWidget::refreshView));
  refreshView();
}

std::string PosterWidget::getShownHeroId() const {
  const RecruitPoolManager& manager = *_recruitSystem->getManager();
  const size_t index = manager.getCurPosterIndex();
  return index == 0 ? manager.getPosterHeroId() : manager.getPosterHeroIdList().at(index - 1);
}

void PosterWidget::refreshView() {
  const RecruitPoolManager& manager = *_recruitSystem->getManager();
  const std::string heroId = getShownHeroId();
  const bool isWished = heroId == manager.getPosterHeroId();
  for (const char* arrow : {"btn_previous", "btn_next"})
    child(arrow)->setVisible(!manager.getPosterHeroIdList().empty());
  child("btn_wish")->setVisible(!isWished);
  child("wished")->setVisible(isWished);
  setText("txt_until",
          Strings::get(isWished ? "Recruit_UntilWish" : "Recruit_WishHint", {{"times", manager.getNextSSRTimes()}}));
  if (std::exchange(_drawnHeroId, heroId) == heroId) return;
  RecruitLook::showPortrait(child("portrait"), heroId);
  RecruitLook::showHeroName(child("name"), heroId);
  RecruitLook::tintLights(getView(), RewardSystem::getQualityOfRarity(RecruitLook::getHero(heroId)["Rarity"].asInt()));
}

void PosterWidget::turnPage(int step) {
  RecruitPoolManager& manager = *_recruitSystem->getManager();
  const std::vector<std::string>& offer = manager.getPosterHeroIdList();
  const auto shown = std::ranges::find(offer, getShownHeroId()) - offer.begin(), count = std::ssize(offer);
  manager.setCurPosterIndex(static_cast<size_t>((shown + step + count) % count) + 1);
  refreshView();
  for (const Ref<Node>& picture : child("portrait")->getChildren()) {
    const Vec2 way{50.f * static_cast<float>(step), 0}, place = picture->getPosition();
    picture->setPosition(place + way);
    picture->setOpacity(0);
    picture->runAction(act::spawn({act::easeSineOut(act::moveTo(0.2f, place)), act::fadeIn(0.2f)}));
  }
}

void PosterWidget::onClickWish() {
  qelAudio::play("Se_Click_Confirm");
  const std::string heroId = getShownHeroId();
  _recruitSystem->requestSavePosterHeroId(
      heroId, whileAlive([this, heroId] {
        ui::toast(*this, "Recruit_WishSaved", Value::map({{"name", RewardSystem::getNameById(heroId)}}));
        refreshView();
      }));
}
