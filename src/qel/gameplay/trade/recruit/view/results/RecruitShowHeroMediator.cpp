#include "qel/gameplay/trade/recruit/view/results/RecruitShowHeroMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/trade/recruit/model/DrawnReward.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

namespace {

// The frames of the clip "entrance_choukadonghuaxin" at which the flash, the hero's run, the hero's best move and the
// first star begin. The other stars follow at intervals.
constexpr int kFlashFrame = 31, kStepFrame = 41, kSkillFrame = 54, kFirstStarFrame = 50, kFramesAStar = 3;

}  // namespace

void RecruitShowHeroMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _callback = data["callback"].asFunction();
  child("tap")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) onClickBack();
  }));
  const DrawnReward hero(data["heroData"]);
  child("main")->setVisible(hero.isHero());
  if (!hero.isHero()) return;
  fillParts(hero);

  Clip* entrance = RecruitLook::playOnce(child("main"), "entrance_choukadonghuaxin");
  popStars(entrance, child("main.title.stars"));
  for (const char* part : {"shadow", "motto", "portrait", "title", "ribbon"})
    entrance->putInSlot(part, Ref<Node>(child("main")->child(part)));
  addFigure(entrance, hero.code);
  RecruitLook::tintLights(entrance, hero.quality);
  entrance->child("confetti")->setColorTransform({1, 1, 1, hero.isTopHero() ? 1.f : 0.f});
  entrance->addFrameCallback(kFlashFrame, [] { qelAudio::play("Se_Alert_Shenqi"); });
  if (hero.isTopHero())
    qelAudio::play("Se_Effect_Card_3");
  else
    entrance->playFrom(kFlashFrame);
}

void RecruitShowHeroMediator::fillParts(const DrawnReward& hero) {
  const Value& config = RecruitLook::getHero(hero.code);
  const std::string_view schoolId = config["School"].text();
  const std::string school = Strings::get(schoolId);
  if (hero.isTopHero()) RecruitLook::showPortrait(child("main.shadow"), hero.code);
  child("main.shadow")->setColorTransform({0.03f, 0.03f, 0.09f, 1});
  child<Image>("main.motto.rarity")->setPicture(GameStyle::getHeroRarePicName(hero.rarity));
  setText("main.motto.txt_school", school);

  RecruitLook::showPortrait(child("main.portrait"), hero.code);
  RecruitLook::showHeroName(child("main.title.name"), hero.code, 54);
  RecruitLook::showStars(child("main.title.stars"), config["BaseStar"].asInt32());
  GameStyle::loadHeroSchoolPic(child<Image>("main.title.school"), schoolId, {36, 36});
  setText("main.title.txt_school", school);
  child<Image>("main.title.role")->setPicture(GameStyle::getHeroTypePicName(config["Type"].text()));
  setText("main.title.txt_role", Strings::get(config["ShortDesc"].text()));
  setText("main.ribbon.txt_news",
          Strings::get(hero.isNewHero() ? "Recruit_NewHero" : "Recruit_KnownHero", {{"num", hero.data["amount"]}}));
}

// The hero runs out of the light and shows their best move.
void RecruitShowHeroMediator::addFigure(Clip* entrance, const std::string& heroId) {
  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(RecruitLook::getModelId(heroId));
  figure->setAnchorPoint({0.5f, 0});
  entrance->getSlot("figure")->addChild(figure);
  const std::string move = getInjector()->getInstance<HeroLookups>()->getShowSkillAnimPath(heroId).front();
  entrance->addFrameCallback(kStepFrame, [figure = figure.get()] { figure->runAction("run"); });
  entrance->addFrameCallback(
      kSkillFrame, [figure = figure.get(), move] { figure->runAction(move, [figure] { figure->runAction("win"); }); });
}

void RecruitShowHeroMediator::popStars(Clip* entrance, Node* stars) {
  int frame = kFirstStarFrame;
  for (const Ref<Node>& star : stars->getChildren()) {
    star->setVisible(false);
    entrance->addFrameCallback(frame, [star = star.get()] {
      qelAudio::play("Se_Effect_Reward_Thing");
      star->setVisible(true);
      star->setScale(2.6f);
      star->runAction(act::easeBackOut(act::scaleTo(0.22f, 1)));
    });
    frame += kFramesAStar;
  }
}

void RecruitShowHeroMediator::onClickBack() {
  const Value::Function callback = std::exchange(_callback, {});
  dismiss();
  callback({});
}
