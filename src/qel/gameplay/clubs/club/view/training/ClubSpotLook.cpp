#include "qel/gameplay/clubs/club/view/training/ClubSpotLook.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/club/view/ClubLook.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr Vec2 kFigurePlace{78, 22}, kBoxPlace{188, 22}, kLightPlace{124, 110};

void showTraining(Node* stage, const std::string& heroId) {
  stage->removeAllChildren();
  const Value& chosen = ConfigReader::getConfigValue("ClubTrain_Skill")[heroId];
  const std::string move = chosen ? chosen.asText() : "skill1", modelId = "Model_" + heroId;
  const Ref<Clip> light = Clip::create("light_clubtrain"), box = Clip::create("box_clubtrain");
  light->setPosition(kLightPlace);
  stage->addChild(light);
  box->setPosition(kBoxPlace);
  box->stopAt(static_cast<float>(box->getTotalFrames()));
  box->addEndCallback([clip = box.get()] { clip->stop(); });
  stage->addChild(box);

  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(modelId);
  if (!figure) return;
  figure->setScale(0.6f);
  figure->setPosition(kFigurePlace);
  stage->addChild(figure);
  Skeleton* skeleton = figure->getAnim();
  RoleFactory::bindSkillTimeline(move, ConfigReader::getRecordById("BattleModel", modelId), skeleton);
  skeleton->addEventHandler([weak = WeakRef<Clip>(box.get())](const SkeletonEvent& event) {
    if (!weak || !weak->isShown()) return;
    if (event.name.starts_with("hit")) weak->playFrom(1);
    if (event.name.starts_with("sound") && !event.text.empty()) qelAudio::play(event.text);
  });
  skeleton->play(move, true);
}

// Returns {`count`: the sum of all amounts, `name`: the name of the last reward}.
Value sumBoostRewards(const Value& rewards) {
  int64_t count = 0;
  for (const Value& reward : rewards.items()) count += reward["amount"].asInt();
  return Value::map(
      {{"count", count}, {"name", rewards.empty() ? "" : RewardSystem::getName(rewards[rewards.size() - 1])}});
}

}  // namespace

void ClubSpotLook::showOnly(Node* cell, std::string_view look) {
  for (const std::string_view name : {"diamondLock", "levelLock", "empty", "busy"})
    cell->child(name)->setVisible(name == look);
  cell->child("busy.stage")->removeAllChildren();
}

void ClubSpotLook::showSpot(Node* cell, const ClubTrainSpot& spot) {
  showOnly(cell, spot.briefInfo ? "busy" : "empty");
  if (!spot.briefInfo) return;
  const ClubTrainSpot::Trainee& hero = *spot.briefInfo;
  const HeroArt::HeroName name = HeroArt::getHeroName(hero.heroId, hero.quality);
  cell->setText("busy.txt_name", name.name);
  GameStyle::setQualityText(cell->child("busy.txt_name"), name.colorIndex);
  cell->setText("busy.txt_level", Strings::get("Strenghten_Text107", {{"num", hero.level}}));
  cell->setText("busy.txt_exp", Strings::get("Club_Hero_Exp_Text", {{"cur", hero.exp}, {"need", hero.lvUpExp}}));
  cell->child("busy.txt_exp")->setVisible(true);
  const int64_t percent = std::clamp<int64_t>(100 * hero.exp / std::max<int64_t>(hero.lvUpExp, 1), 1, 100);
  cell->child<Bar>("busy.bar")->setPercent(static_cast<float>(percent));
  showTraining(cell->child("busy.stage"), hero.heroId);
}

void ClubSpotLook::playExpGain(Node* cell) {
  Node* label = cell->child("busy.txt_exp");
  const Ref<Clip> clip = Clip::create("gain_clubtrain");
  clip->setPosition(label->getPosition());
  cell->child("busy")->addChild(clip);
  for (const char* slot : {"text", "echo"}) clip->putInSlot(slot, label->clone());
  label->setVisible(false);
  clip->addEndCallback([weak = WeakRef<Node>(label)] {
    if (weak) weak->setVisible(true);
  });
  clip->removeAtEnd();
}

void ClubSpotLook::tellOneBoost(const Injectable& screen, const Value& answer) {
  const Value rewards = sumBoostRewards(answer["rewards"]);
  ui::toast(screen, "Club_Train_Boost_Other_Success1",
            Value::map({{"nikeName", answer["targetNickName"]},
                        {"heroName", HeroArt::getHeroName(answer["targetHero"].text()).name},
                        {"rewardName", rewards["name"]},
                        {"count", rewards["count"]}}));
}

void ClubSpotLook::tellManyBoosts(const Injectable& screen, const Value& answer) {
  ui::toast(screen, "Club_Train_Boost_Other_Success",
            sumBoostRewards(answer["rewards"]).set("num", answer["addPlayers"].asInt(1)));
}
