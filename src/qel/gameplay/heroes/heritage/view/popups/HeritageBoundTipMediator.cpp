#include "qel/gameplay/heroes/heritage/view/popups/HeritageBoundTipMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/heritage/controller/HeritageSystem.h"
#include "qel/gameplay/heroes/heritage/view/halls/HeritageAttrShowTipWidget.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kEffectFontSize = 22;

void playActivationSounds() {
  qelAudio::play("Se_Effect_Union_Activate");
  qelAudio::play("Se_Effect_Union_Value");
}

}  // namespace

const HeritageHallSkill& HeritageBoundTipMediator::getSkill() const { return _hall->getSkill(); }

void HeritageBoundTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Heritage_LevelUP1"));
  _hall = &_heritageSystem->getHallById(data["hallId"].text());
  ButtonWidget* activate = bindButton("main.btn_activate", "Heritage_Activate", [this] { onClickActivate(); });
  _levelUpButton = bindButton("main.btn_up", "Heritage_LevelUp", [this] { onClickLevelUp(); });
  bindWidget<HeritageAttrShowTipWidget>("main.tip")->showWhileHeld(child("main.btn_info"), *_hall);
  ui::putInto(child("main.icon"), IconFactory::createHeritagSkill(Value::map({{"id", getSkill().getId()}})), 1.5f);
  if (getSkill().getLevel() == 0) {
    _unlockClip = ui::addClip(child("main.icon"), "unlock_chuanchengjineng");
    _unlockClip->stopAt(1);
    _unlockClip->setVisible(false);
    playActivationSounds();
  }
  refresh();
  setClickEnv(*this, "HeritageBoundTipView.up_btn", activate->getButton());
  clearActivationRedPoint();
}

void HeritageBoundTipMediator::didFinishEnterTransition(ViewTransitionType transition) {
  QelPopupViewMediator::didFinishEnterTransition(transition);
  notifyWaiting(*this, "enter_heritageHallSkill_view");
}

ButtonWidget* HeritageBoundTipMediator::bindButton(std::string_view path, std::string_view textKey,
                                                   Callback<void()> onClick) {
  RedPoint::addTo(child(path), whileAlive([this] { return _heritageSystem->hasUpdateSkillRedPoint(_hall->getId()); }))
      ->setZOrder(1);
  return bindWidget<TwoLevelViceButton>(path, {.text = Strings::get(textKey), .onClick = std::move(onClick)});
}

void HeritageBoundTipMediator::refresh() {
  refreshBasicView();
  refreshEffectList();
  refreshCostView();
}

void HeritageBoundTipMediator::refreshBasicView() {
  const HeritageHallSkill& skill = getSkill();
  setText("main.txt_name", skill.getName());
  setText("main.txt_level", Strings::get("Strenghten_Text78", {{"level", skill.getLevel()}}));
  child<Text>("main.txt_level")->setTextColor(GameStyle::stringToColor(skill.getConfig()["Iconfrontcolor"].text()));
  GameStyle::arrangeWidgetsHorizontally(
      {child("main.txt_name"), 14, child("main.txt_level"), 14, child("main.btn_info")});
  ui::writeInto(child("main.desc"), skill.getSkillDesc(), 20, Color::hex(0x4a5670));
  setText("main.txt_combat",
          skill.getLevel() > 0 ? Strings::get("Heritage_SkillCombat", {{"combat", skill.getCombat()}}) : "");
}

void HeritageBoundTipMediator::refreshEffectList() {
  const HeritageHallSkill& skill = getSkill();
  auto* list = child<ListView>("main.effects");
  list->removeAllItems();
  if (skill.getLevel() > 0) {
    addEffectSection(skill.getLevel(), "Hero_Soul_UI28", "Hero_Soul_UI28");
    const auto divider = make<Panel>(Size{list->getWidth(), 20});
    ui::putInto(divider.get(), GameStyle::createPureColorPic(list->getWidth(), 2, Color::hex(0xb4c4de)));
    list->pushItem(divider);
  }
  if (skill.getLevel() < skill.getLevelMax()) addEffectSection(skill.getLevelMax(), "Hero_Soul_UI26", "Hero_Soul_UI29");
}

void HeritageBoundTipMediator::addEffectSection(int level, std::string_view title, std::string_view battleTitle) {
  const Value style = Value::map({{"fontSize", kEffectFontSize}});
  const std::vector<std::string> descs = develop::SkillPrototype::getEffectDescs(getSkill().getSkillId(), level, style);
  for (const std::string& desc : descs) addEffectPanel(desc, std::exchange(title, ""));
  if (!descs.empty()) battleTitle = "";
  for (const std::string& desc : getSkill().getBattleEffectsDesc(level))
    addEffectPanel(desc, std::exchange(battleTitle, ""));
}

void HeritageBoundTipMediator::addEffectPanel(const std::string& desc, std::string_view titleKey) {
  auto* list = child<ListView>("main.effects");
  const Ref<RichText> words = GameStyle::createRichText(desc, list->getWidth(), kEffectFontSize, Color::hex(0x63341d));
  words->setAnchorPoint({0, 0});
  const auto panel = make<Panel>(Size{list->getWidth(), words->getHeight()});
  panel->addChild(words);
  if (!titleKey.empty()) {
    constexpr float kTitleIndent = 18;
    const auto title = make<Text>(Strings::get(titleKey), 20);
    title->setLook({.outline = TextLook::Outline{Color::hex(0x000000), 2}});
    title->setAnchorPoint({0, 0});
    title->setPosition(kTitleIndent, words->getHeight());
    const auto plate = make<Image>("bg_plate.png");
    plate->setContentSize({list->getWidth(), title->getHeight()});
    plate->setPosition(list->getWidth() / 2, words->getHeight() + title->getHeight() / 2);
    panel->addChild(plate);
    panel->addChild(title);
    GameStyle::resizeWidgetByDeltaHeight(panel.get(), title->getHeight());
  }
  list->pushItem(panel);
}

void HeritageBoundTipMediator::refreshCostView() {
  const HeritageSkillState status = getSkill().getStatus();
  const bool isAtTop = status == HeritageSkillState::kMaxLevel, isActive = status == HeritageSkillState::kUnLock;
  child("main.txt_top")->setVisible(isAtTop);
  child("main.btn_activate")->setVisible(!isAtTop && !isActive);
  child("main.btn_up")->setVisible(isActive);
  auto* value = child<Text>("main.txt_value");
  value->setVisible(!isAtTop);
  value->setString(Strings::get("Heritage_Skill_Tips",
                                {{"num", StringFormat("{}/{}", _hall->getTotalValue(), getSkill().getDemand())}}));
  value->setTextColor(GameStyle::getColor(isValueShort() ? ColorType::kRed : ColorType::kGreen));
  child("main.costs")->removeAllChildren();
  if (isActive) showCostItems();
}

void HeritageBoundTipMediator::showCostItems() {
  constexpr float kPitch = 85;
  const Value& costs = getSkill().getConsume();
  for (float x = -kPitch * static_cast<float>(costs.size() - 1) / 2; const Value& cost : costs.items()) {
    const int64_t held = _bagSystem->getItemCount(cost["id"].text()), needed = cost["amount"].asInt();
    const Ref<IconWidget> icon = IconFactory::createItemIcon(cost);
    icon->setName(cost["id"].text());
    icon->setScale(0.62f);
    icon->setPosition(std::exchange(x, x + kPitch), 0);
    icon->setAmount(held, needed);
    icon->setMaskVisible(held < needed);
    icon->setBreatheAnimVisible(held < needed);
    const Value wanted = Value::map({{"hasWipeTip", true}, {"id", cost["id"]}, {"needNum", needed}});
    ui::onTap(
        *this, icon.get(), [this, wanted] { dispatch(PopupEvent("SourceView", wanted)); }, "Se_Click_Common_2");
    child("main.costs")->addChild(icon);
  }
}

void HeritageBoundTipMediator::clearActivationRedPoint() {
  if (isValueShort() || !_heritageSystem->hasActiveSkillRedPoint(_hall->getId())) return;
  _heritageSystem->markSkillActivationSeen(_hall->getId());
  dispatch(Event(EVT_REDPOINT_REFRESH));
}

bool HeritageBoundTipMediator::isValueShort() const { return _hall->getTotalValue() < getSkill().getDemand(); }

bool HeritageBoundTipMediator::areItemsShort() const { return !_bagSystem->checkCostsEnough(getSkill().getConsume()); }

void HeritageBoundTipMediator::onClickActivate() {
  if (isValueShort()) return ui::toast(*this, "Heritage_SkillLimit_Tips");
  qelAudio::play("Se_Click_Common_1");
  _heritageSystem->requestUnLockHeritageSkill(_hall->getId(), whileAlive([this] {
                                                _unlockClip->setVisible(true);
                                                _unlockClip->setScale(1.12f);
                                                _unlockClip->removeAtEnd();
                                                _unlockClip->playFrom(1);
                                                playActivationSounds();
                                                showSuccess();
                                              }));
}

// The button takes no touches until the clip has ended or the server has refused, so one press sends one request.
void HeritageBoundTipMediator::onClickLevelUp() {
  if (areItemsShort()) ui::toast(*this, "StarSkill_Text11");
  if (isValueShort()) ui::toast(*this, "Heritage_SkillLimit_Tips");
  if (areItemsShort() || isValueShort()) return;
  qelAudio::play("Se_Click_Common_1");
  _levelUpButton->getButton()->setTouchEnabled(false);
  _heritageSystem->requestUpHeritageSkill(_hall->getId(), bind(&HeritageBoundTipMediator::playLevelUp),
                                          whileAlive([this] { _levelUpButton->getButton()->setTouchEnabled(true); }));
}

void HeritageBoundTipMediator::playLevelUp() {
  constexpr int kFirstFrame = 30, kLastFrame = 45;
  const bool hasSeveralCosts = child("main.costs")->getChildren().size() > 1;
  Clip* clip =
      ui::addClip(child("main.icon"), hasSeveralCosts ? "levelupmore_chuanchengjineng" : "levelup_chuanchengjineng");
  clip->addFrameCallback(kLastFrame, whileAlive([this, clip] {
                           clip->removeFromParent();
                           _levelUpButton->getButton()->setTouchEnabled(true);
                           showSuccess();
                         }));
  clip->playFrom(kFirstFrame);
  qelAudio::play("Se_Effect_Union_LevelUp");
  qelAudio::play("Se_Effect_Union_Value");
}

void HeritageBoundTipMediator::showSuccess() {
  refresh();
  _developSystem->checkTopHerosCombatChange(child("main"));
}
