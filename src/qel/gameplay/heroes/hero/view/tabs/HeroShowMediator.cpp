#include "qel/gameplay/heroes/hero/view/tabs/HeroShowMediator.h"

#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"
#include "qel/gameplay/heroes/hero/view/tabs/HeroEquipSlots.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroShowWidget.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

constexpr int kEquipPositions = 4, kShownSkills = 4;
constexpr float kSmallIcon = 0.65f;

}  // namespace

void HeroShowMediator::onSetup() {
  for (const Ref<Node>& section : child("main")->getChildren()) HeroParts::styleSectionTitle(section.get());
  bindWidget<TwoLevelViceButton>(
      "main.comefromnode.comefrombtn",
      {.text = Strings::get("Strengthen_FindFragments"), .onClick = bind(&HeroShowMediator::onClickComeFrom)});
  bindWidget<TwoLevelMainButton>("main.comefromnode.comparebtn", {.text = Strings::get("Strengthen_Compose"),
                                                                  .onClick = bind(&HeroShowMediator::onClickCompare)});
  static constexpr ButtonHandler<HeroShowMediator> kBtnHandlers[] = {
      {"main.comefromnode.progbackimg.addbtn", &HeroShowMediator::onClickComeFrom},
      {"main.relationnode.btn", &HeroShowMediator::onClickRelationInfo},
      {"main.relationnode.touchpanel", &HeroShowMediator::onClickRelationInfo},
  };
  mapButtonHandlers(kBtnHandlers);
  mapEventListener(EVT_HERORELATION_LEVELUP_SUCC, &HeroShowMediator::refreshRelationView);
}

void HeroShowMediator::refreshView() {
  const bool isOwned = getHero() != nullptr;
  for (const char* section : {"comefromnode", "skillnode", "herosoulnode"})
    child("main")->child(section)->setVisible(!isOwned);
  for (const char* section : {"relationnode", "equipnode"}) child("main")->child(section)->setVisible(isOwned);
  setText("main.attrnode.node.desclabel",
          Strings::get(_heroLookups->getHeroProById(_heroId)->getConfig()["RoleDesc"].text()));
  if (isOwned) {
    refreshEquipView();
    refreshRelationView();
    refreshAllRedPoint();
  } else {
    refreshRecommended();
    refreshDebris();
    refreshSkills();
  }
  setupClickEnvs();
}

const char* HeroShowMediator::getDefaultCurTab(int vipLevel) {
  const Value& bounds = ConfigReader::getConfigValue("Equip_Recommend_Default");
  if (vipLevel <= bounds[0].asInt()) return "RecommendStart";
  return vipLevel > bounds[1].asInt() ? "RecommendFinal" : "RecommendAdvance";
}

void HeroShowMediator::refreshRecommended() {
  constexpr float kStep = 82;
  Node* panel = child("main.herosoulnode.panel");
  panel->removeAllChildren();
  const char* column = getDefaultCurTab(_developSystem->getPlayer()->getVipLevel());
  for (const Value& id : ConfigReader::getDataByNameIdAndKey("EquipRecommend", _heroId, column).items()) {
    const Value& piece = ConfigReader::requireRecordById("EquipBase", id);
    const Value& star = ConfigReader::getDataByNameIdAndKey("EquipStar", piece["InitialStar"], "StarLevel");
    Ref<IconWidget> icon = IconFactory::createEquipIcon(
        Value::map({{"id", id}, {"level", 0}, {"star", star}, {"rarity", piece["Rarity"]}}));
    icon->setName(id.text());
    icon->setScale(kSmallIcon);
    icon->setPosition(kStep * (float(panel->getChildren().size()) + 0.5f), panel->getHeight() / 2);
    ui::onTap(*this, icon.get(), [this] { onClickRecommended(); });
    panel->addChild(icon);
  }
}

void HeroShowMediator::refreshDebris() {
  Node* section = child("main.comefromnode");
  const std::string_view itemId = _heroLookups->getHeroProById(_heroId)->getFragmentId();
  ui::putInto(section->child("debrisnode"), IconFactory::createItemIcon(Value::map({{"id", itemId}})), 0.4f);
  const int64_t held = _bagSystem->getItemCount(itemId), needed = _heroLookups->getComposeHeroFragCount(_heroId);
  HeroParts::showProgress(section->child("progbackimg"), held, needed);
  section->child("comefrombtn")->setVisible(held < needed);
  for (const char* part : {"comparebtn", "ready"}) section->child(part)->setVisible(held >= needed);
}

void HeroShowMediator::refreshSkills() {
  const std::vector<ShowSkillData> skills = _developSystem->getSkillSystem()->getShowSkillDatas(_heroId);
  for (size_t i = 0; i < kShownSkills; ++i) {
    Node* panel = child("main.skillnode")->child(StringFormat("panel{}", i + 1));
    panel->removeAllChildren();
    if (i >= skills.size()) continue;
    Ref<IconWidget> icon = IconFactory::createSkillIcon(Value::map({{"id", skills[i].id}, {"isLock", false}}));
    icon->setGray(true);
    ui::putInto(panel, icon, kSmallIcon);
    GameStyle::setBtnClickEffect(
        icon.get(), whileAlive([this, id = skills[i].id](Node*, TouchEventType) { _parent->showSkillCard(id, 1); }));
  }
}

void HeroShowMediator::refreshRelationView() {
  constexpr float kRowHeight = 36;
  if (!getHero()) return;
  Node* labels = child("main.relationnode.heroshowpanel");
  labels->removeAllChildren();
  for (const Relation& relation : getHero()->getRelationList()->getRelationArr()) {
    const size_t index = labels->getChildren().size();
    const int level = relation.getIsActive() ? relation.getLevel() : 0;
    Ref<Node> label = ui::copyOf(child("main.relationnode.label"), std::to_string(index + 1));
    label->setText("name", Relation::getName(level, relation.getConfig()));
    GameStyle::setRelationNameEffect(label->child("name"), level);
    ui::putInto(label->child("icon"), IconFactory::createRelationTitleIcon(level), 0.8f);
    label->child("red_point")->setVisible(_redPoints->hasRedPointByRelationId(_heroId, relation.getId()));
    label->setPosition(labels->getWidth() * (index % 2 == 0 ? 0.25f : 0.75f),
                       labels->getHeight() - kRowHeight * (float(index / 2) + 0.5f));
    label->setScale(0.01f);
    label->runAction(act::sequence({act::delay(0.02f), act::scaleTo(0.15f, 1)}));
    labels->addChild(label);
  }
}

void HeroShowMediator::refreshEquipView() {
  for (int position = 1; position <= kEquipPositions; ++position) {
    Node* slot = child("main.equipnode")->child(StringFormat("icon{}", position));
    const Value piece = _equipSlots->getEquipByPos(_heroId, position);
    const auto click = whileAlive([this, position](Node*, TouchEventType) { onEquipClicked(position); });
    slot->setScale(1);
    if (piece) {
      showWornPiece(slot, position, piece);
      GameStyle::setBtnClickEffect(slot, click, whileAlive([this](Node*) { return checkUnlocked("Hero_Equip"); }));
    } else {
      ui::putInto(slot, IconFactory::createEmptyEquipIcon(), 0.8f);
      GameStyle::setBtnClickEffect(slot, click);
    }
    Node* dot = HeroArt::createRedPointImg(slot);
    dot->setScale(0.8f);
    dot->setVisible(_equipSlots->hasSingleEquipRedPointInStrengthen(_heroId, position));
  }
}

// The first pieces of equipment that a player sees here light up. Once that has been seen, it doesn't happen again.
void HeroShowMediator::showWornPiece(Node* slot, int position, const Value& piece) {
  Ref<IconWidget> icon = IconFactory::createEquipIcon(piece);
  ui::putInto(slot, icon, 0.8f);
  icon->addLevelAnim(_equipSlots->hasEquipCanUpLevelByPos(_heroId, position));
  const std::string seenKey = "EquipSystemFirstOpen" + _developSystem->getPlayer()->getRid();
  if (!_systemKeeper->isUnlock("Hero_Equip") || UserDefaults::getFlag(seenKey)) return;
  Ref<Clip> light = Clip::create("icon_zhuangbeikaiqiguangxiao");
  light->setPosition(icon->getPosition());
  light->addEndCallback([seenKey] { UserDefaults::setFlag(seenKey, true); });
  light->removeAtEnd();
  slot->addChild(light);
}

void HeroShowMediator::refreshAllRedPoint() {
  _parent->getHeroShowWidget()->getAwakeBtn()->child("red_point")->setVisible(_redPoints->hasRedPointAwake(_heroId));
}

void HeroShowMediator::setupClickEnvs() {
  setClickEnv(*this, "heroshow.compare_btn", child("main.comefromnode.comparebtn"),
              whileAlive([this](Node*, TouchEventType type) {
                if (type == TouchEventType::kEnded) onClickCompare();
              }));
  setClickEnv(*this, "equip.equip_1", child("main.equipnode.icon1"), whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) onEquipClicked(1);
  }));
}

void HeroShowMediator::onClickComeFrom() {
  HeroParts::showSources(*this, _heroLookups->getHeroProById(_heroId)->getFragmentId(),
                         _heroLookups->getComposeHeroFragCount(_heroId));
}

void HeroShowMediator::onClickCompare() {
  qelAudio::play("Se_Click_Common_1");
  _bagSystem->requestComposeHero(_heroLookups->getHeroProById(_heroId)->getFragmentId(),
                                 bind(&HeroShowMediator::showNewHero));
}

void HeroShowMediator::showNewHero(const std::string& heroId) {
  if (const Hero* hero = _heroLookups->getHeroById(heroId)) HeroParts::showNewHero(*this, *hero);
}

void HeroShowMediator::onClickRelationInfo() {
  qelAudio::play("Se_Click_Destiny_Enter");
  if (!checkUnlocked("Hero_Relation")) return;
  dispatch(ViewEvent(EVT_SWITCH_VIEW, "HeroRelationView", {},
                     Value::map({{"enterView", "HeroShowView"}, {"showArrow", true}, {"heroId", _heroId}})));
}

void HeroShowMediator::onClickRecommended() {
  qelAudio::play("Se_Click_Open_1");
  dispatch(ViewEvent(EVT_SHOW_POPUP, "RecommandEquipView", {}, Value::map({{"heroId", _heroId}})));
}

void HeroShowMediator::onEquipClicked(int position) {
  const Value data = Value::map({{"enterView", "HeroShowView"}, {"equipIndex", position}, {"id", _heroId}});
  qelAudio::play(_equipSlots->tryEnter(data) ? "Se_Click_Common_1" : "Se_Ty_Error");
}

bool HeroShowMediator::checkUnlocked(const char* featureId) {
  const auto unlock = _systemKeeper->isUnlock(featureId);
  if (!unlock) dispatch(ShowTipEvent(unlock.tip, {.duration = 0.2f}));
  return unlock.isUnlocked;
}
