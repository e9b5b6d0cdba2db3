#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenUpSuccMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Floor.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

Ref<Clip> createClipThatStays(std::string_view name) {
  Ref<Clip> clip = Clip::create(name);
  clip->addEndCallback([clip = clip.get()] { clip->stopAt(float(clip->getTotalFrames())); });
  return clip;
}

}  // namespace

Value StrengthenUpSuccMediator::describeHero(const Hero& hero) {
  const AttrValues values = hero.preview(hero.getStanding()).attributes;
  Value attributes = Value::map();
  for (std::string_view kind : {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp})
    attributes.set(kind, static_cast<int64_t>(tolerantFloor(values[kind])));
  return Value::map({{"id", hero.getId()},
                     {"quality", hero.getQuality()},
                     {"level", hero.getLevel()},
                     {"star", hero.getStar()},
                     {"page", hero.getInnerAttrPage()},
                     {"innerAttrFull", hero.getInnerAttrFull()},
                     {"combat", hero.getCombatWithoutPos()},
                     {"attrData", attributes}});
}

void StrengthenUpSuccMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  setupView(data);
  notifyWaiting(*this, "enter_starup_suc_view");
}

void StrengthenUpSuccMediator::didFinishEnterTransition(ViewTransitionType transition) {
  QelPopupViewMediator::didFinishEnterTransition(transition);
  letTapAnywhere(*this);
  notifyWaiting(*this, "enter_strength_skill_view");
}

void StrengthenUpSuccMediator::onDispose() {
  notifyWaiting(*this, "exit_evolution_view");
  QelPopupViewMediator::onDispose();
}

void StrengthenUpSuccMediator::setupView(const Value& data) {
  constexpr float kHeightWithPanel = 550, kHintDrop = 45;
  const bool isStar = data["viewType"] == StrengthenViewType::kStar;
  qelAudio::play("Se_Effect_Common_Levelup");
  refreshDetails(data["oldData"], data["newData"]);
  const Ref<Node> unlockPanel = isStar ? createStarUnLockPanel(data["newData"]) : nullptr;

  const Ref<Clip> clip = createClipThatStays("up_newshengpinshengxing");
  clip->setName("clip");
  GameStyle::addToWithAnchorPoint(child("main"), clip, 0.5f, 0.5f);
  clip->setZOrder(1);
  auto ground = make<Image>("img_jiesuan_jihuochenggong.png");
  ground->setAnchorPoint({0.5f, 1});
  if (unlockPanel) ground->setContentSize({ground->getWidth(), kHeightWithPanel});
  clip->getSlot("bg")->addChild(ground);
  clip->getSlot("bg")->addChild(make<Image>("asset/ui/strengthen/img_jiesuan_jihuochenggong_title.png"));
  clip->getSlot("title")->addChild(make<Image>(isStar ? "img_jiesuan_shengxing.png" : "img_jiesuan_shengpin.png"));
  clip->putInSlot("details", Ref(child("main.panel_details")));

  Node* hint = child("main.local_tips");
  hint->changeParent(clip->getSlot("bottomNode"));
  hint->setPosition(0, isStar ? -kHintDrop : 0);
  GameStyle::createTipsBreathingAnim(hint);
  if (unlockPanel) clip->getSlot("unlock")->addChild(unlockPanel);
}

void StrengthenUpSuccMediator::refreshDetails(const Value& before, const Value& after) {
  Node* details = child("main.panel_details");
  createHeroIcon(details->child("head1"), before);
  createHeroIcon(details->child("head2"), after);
  details->child("node_arrow")->addChild(Clip::create("headArrow_newshengpinshengxing"));
  refreshBaseAttrNode(before, after);
}

void StrengthenUpSuccMediator::createHeroIcon(Node* place, const Value& hero) {
  Value info = hero;
  info.set("modelId", _heroLookups->getBattleModelByHeroId(hero["id"].text()));
  place->addChild(IconFactory::createHeroIcon(info, {.hideType = true, .shape = IconShape::kQuadrangle}));
  const HeroArt::HeroName name = HeroArt::getHeroName(hero["id"].text(), hero["quality"].asInt32());
  place->setText("name", name.name);
  place->child<Text>("name")->setTextColor(name.color);
}

void StrengthenUpSuccMediator::refreshBaseAttrNode(const Value& before, const Value& after) {
  Node* place = child("main.panel_details.attrnode");
  const auto addRow = [&](const std::string& name, const Value& from, const Value& to) {
    Ref<Node> row = child("clone_cell")->clone();
    const size_t index = place->getChildren().size();
    row->setName(std::to_string(index));
    row->setVisible(true);
    row->setText("label_name", name);
    row->setText("label_before", from.asText());
    row->setText("label_after", to.asText());
    row->child("panel_arrow")->addChild(Clip::create("attrArrow_newshengpinshengxing"));
    row->setPosition(place->getWidth() / 2, place->getHeight() - row->getHeight() * (float(index) + 0.5f));
    place->addChild(row);
  };
  addRow(Strings::get("PlayerInfo_COMBAT"), before["combat"], after["combat"]);
  for (std::string_view kind : {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp})
    addRow(HeroAttrTypeConfig::getAttName(kind), before["attrData"][kind], after["attrData"][kind]);
}

Ref<Node> StrengthenUpSuccMediator::createStarUnLockPanel(const Value& hero) {
  const HeroPrototype* prototype = HeroPrototype::find(hero["id"].text());
  const std::string slotId = prototype ? prototype->getSkillIdsByStarUnLock(hero["star"].asInt32()) : "";
  const std::string skillId = slotId.empty() ? "" : prototype->getInitSkillIdBySlot(slotId);
  if (skillId.empty()) return nullptr;

  Ref<Node> panel = ui::copyOf(child("main.unlockpanel"));
  panel->setText("titlelabel", Strings::get("Equip_Text28", {{"star", hero["star"]}}));
  panel->setText("namelabel", Strings::get(SkillRules::getConfig(skillId)["Name"].text()));
  Ref<IconWidget> icon = IconFactory::createSkillIcon(Value::map({{"isLock", false}, {"level", 1}, {"id", skillId}}));
  icon->setLevelVisible(false);
  ui::putInto(panel->child("icon"), icon, 0.7f);
  if (const Skill* skill = _developSystem->getSkillSystem()->getSkillBySlotId(hero["id"].text(), slotId)) {
    constexpr float kFontSize = 22, kSmallestFont = 13;
    auto* list = panel->child<ListView>("desclabel");
    const auto write = [&](float fontSize) {
      const Value look = Value::map({{"color", "#ffffff"}, {"fontSize", fontSize}, {"fontName", "content"}});
      std::string desc = skill->getShortDesc();
      if (GameStyle::isMarkup(desc)) desc = TextTemplate(desc).stringify(look);
      Ref<RichText> text = GameStyle::createRichText(desc, list->getWidth(), fontSize);
      text->setLineSpacing(-6 * fontSize / kFontSize);
      return text;
    };
    float fontSize = kFontSize;
    Ref<RichText> text = write(fontSize);
    while (text->getHeight() > list->getHeight() && fontSize > kSmallestFont) text = write(--fontSize);
    text->setAnchorPoint({0, 0});
    list->pushItem(text);
  }
  return panel;
}
