#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/rules/effects/Effects.h"
#include "vosk/Injector.h"

namespace ArtifactParts {

Value nameArtifact(std::string_view artifactId) { return Value::map({{"artifactId", artifactId}}); }

Node* showPortrait(Node* spot, const BasisArtifact& artifact) {
  spot->removeAllChildren();
  const auto [model, skin] = artifact.getPortraitSpine();
  const bool moves = !model.empty() && !skin.empty() && RoleFactory::findPortraitSpine(model);
  const std::string picture = artifact.getPortraitPathByStage();
  if (!moves && picture.empty()) return nullptr;
  const Ref<Node> portrait = moves ? Ref<Node>(RoleFactory::createRolePortraitAnim(model, skin)) : make<Image>(picture);
  const auto [offset, scale] = moves ? artifact.getPortraitSpineParam() : artifact.getPortraitParam();
  if (!moves) portrait->setAnchorPoint({0.5f, 0});
  portrait->setPosition(offset);
  portrait->setScale(scale);
  spot->addChild(portrait);
  return portrait.get();
}

void showGarden(Image* garden, int stage) {
  garden->setPicture("asset/scene/" +
                     ConfigReader::getConfigValue("IM_Flower_Background")[std::to_string(stage)].asText());
  const auto cover = [garden] {
    const Size window = Stage::getWindowSize();
    garden->setScale(std::max({1.f, window.width / garden->getWidth(), window.height / garden->getHeight()}));
    garden->setPosition(garden->getParent()->convertToNodeSpace({window.width / 2, window.height / 2}));
  };
  cover();
  // The garden is shown anew after each change, but needs to follow the window only once.
  if (!garden->getUserValue("followsWindow").isOn()) Stage::followShape(*garden, cover);
  garden->setUserValue("followsWindow", true);
}

void showHead(Node* place, std::string_view heroId, float width) {
  const Value& modelId = ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "BattleModel");
  const Ref<Image> head = RoleFactory::createSingleRolePic(modelId.text(), RolePicType::kHead);
  if (head) ui::putInto(place, head, width / head->getWidth());
}

std::string getHeroineName(const BasisArtifact& artifact) { return HeroArt::getHeroName(artifact.getHero()).name; }

std::string getPhaseName(const BasisArtifact& artifact) {
  constexpr int kSealed = 5;
  return Strings::get("Arti_Quality_" + std::to_string(artifact.showLockView() ? kSealed : artifact.getStage()));
}

void showConditions(Node* place, const ArtifactConditions& conditions) {
  place->removeAllChildren();
  float below = 0;
  for (const ArtifactConditions::Group& group : conditions.groups) {
    const Ref<Node> row = Layouts::load("asset/ui/artifact/condition_row.csb");
    const bool isMet = ArtifactConditions::isMet(group);
    std::string words;
    for (const ArtifactConditions::Condition& condition : group) words += condition.str;
    row->setName("row" + std::to_string(place->getChildren().size() + 1));
    row->setText("txt_condition", words);
    if (isMet) row->child<Text>("txt_condition")->setTextColor(Color::hex(0x8cf06a));
    row->child<Image>("mark")->setPicture(isMet ? "img_artifact_condition_tick.png"
                                                : "img_artifact_condition_lock.png");
    row->setPosition((place->getWidth() - row->getWidth()) / 2, -below);
    below += row->getHeight() + 4;
    place->addChild(row);
  }
  GameStyle::autoCenteredVertically(place);
}

std::string getRangeText(std::string_view range) {
  const Value& key = ConfigReader::getConfigValue("Log_Range_Text")[range];
  return key ? Strings::get(key.text()) : HeroAttrTypeConfig::getAttrActiveTargetDesc(range);
}

std::string describeEffect(std::string_view effectId, int level) {
  const auto effect = AttrEffectFormula::getAttrMapByEffectId(effectId, level);
  if (!effect) return {};
  std::string words;
  for (const AttrEffect& attribute : effect->attrList) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(attribute.attrType, attribute.attrNum, true);
    words = Phrases::list(words, StringFormat("{} +{}", name, value));
  }
  return words.empty() ? words : Phrases::about(getRangeText(effect->attrList.front().target), words);
}

std::string describeSkill(std::string_view skillId, int level) {
  const develop::SkillPrototype* skill = develop::SkillPrototype::find(skillId);
  if (!skill) return {};
  std::string words;
  const auto add = [&](const std::string& more) {
    words = words.empty() ? more : Strings::get("Artifact_Effects", {{"before", words}, {"next", more}});
  };
  for (const std::string& id : skill->getAttrEffectIds()) add(describeEffect(id, level));
  for (const std::string& id : skill->getSpecialEffectIds())
    add(develop::SkillPrototype::getEffectDescByEffectId(id, level));
  return words;
}

Value describePointIcon(const BasisArtifact& artifact, const BasisArtifactPoint& point) {
  const bool isDark =
      artifact.getArtiType() == ArtifactType::kNormal && point.getShowState() == ArtifactPointShowState::kLock;
  return Value::map({{"id", point.getId()},
                     {"path", point.getIcon()},
                     {"artifactType", artifact.getShowType()},
                     {"showState", point.getShowState()},
                     {"isLock", isDark},
                     {"curLevel", point.getShowLevel()},
                     {"maxLevel", point.getMaxLevel()}});
}

Ref<Node> createKidHead(std::string_view appearanceId) {
  const Ref<Node> icon = Layouts::load("asset/ui/artifact/kid_head.csb");
  icon->child<Image>("face")->setPicture(RoleFactory::createRolePicPath(appearanceId, RolePicType::kHead));
  return icon;
}

void showPoints(Node* place, const RecoveringPoints& points, Callback<void()> onNext) {
  auto* clock = place->child<Text>("txt_next");
  place->setText("txt_points", StringFormat("{}/{}", points.count, points.limit));
  Countdown::stop(clock);
  if (points.isFull()) return clock->setString(Strings::get("Artifact_PointsFull"));
  Countdown::start(clock,
                   {.endsAt = points.getNextTime(), .format = Strings::get("Artifact_NextPointIn"), .onEnd = onNext});
}

void askToPay(Injectable& screen, const char* titleKey, const char* questionKey, int64_t diamonds,
              Callback<void()> pay) {
  const Ref<BagSystem> bag = screen.getInjector()->getInstance<BagSystem>();
  ui::ask(screen, {titleKey, Strings::get(questionKey, {{"num", diamonds}})}, [=] {
    if (bag->checkCostEnough(CurrencyIdKind::kDiamond, diamonds, Shortage::kAlert)) pay();
  });
}

Clip* playOnce(Node* parent, std::string_view name, Vec2 position) {
  Clip* clip = ui::addClip(parent, name);
  clip->setPosition(position);
  clip->removeAtEnd();
  return clip;
}

void restAtEnd(Clip* clip, bool hides) {
  clip->stop();
  clip->setVisible(!hides);
  clip->addEndCallback([clip, hides] {
    clip->stop();
    clip->setVisible(!hides);
  });
}

}  // namespace ArtifactParts
