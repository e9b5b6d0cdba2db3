#include "qel/gameplay/heroes/hero/view/widgets/HeroSkillShowWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/rules/heroes/SkillRules.h"
#include "qel/utils/LeavingScreen.h"
#include "vosk/BaseViewMediator.h"

HeroSkillShowWidget::HeroSkillShowWidget(Node* node, const Options&) : BaseWidget(node) {
  const Ref<Node> layout = Layouts::load("asset/ui/strengthen/skill_card");
  for (const char* name : {"dim", "main"}) layout->child(name)->changeParent(node);
  growWithWindow(*child("dim"), [dim = child("dim")](Size) {
    const Size window = BaseViewMediator::safeAreaFrame();
    dim->setContentSize({window.width * 2, window.height * 2});
  });
}

void HeroSkillShowWidget::userInject() {
  child("dim")->setUserValue(kGoesWithBackKey, true);
  child("dim")->addTouchEventListener(whileAlive([this](Node*, TouchEventType type) {
    if (type == TouchEventType::kBegan)
      getMainView()->runAction(PopViewCloseAction(0.1f, bind(&HeroSkillShowWidget::hide)));
  }));
}

void HeroSkillShowWidget::hide() {
  getMainView()->setVisible(false);
  child("dim")->setVisible(false);
}

void HeroSkillShowWidget::refreshView(const Value& info) {
  Node* main = getMainView();
  main->stopAllActions();
  main->setPosition(0, 0);
  main->setScale(1);
  main->setVisible(true);
  child("dim")->setVisible(true);
  fillHeader(info);
  fillRows(info);
  main->runAction(PopViewAction());
}

void HeroSkillShowWidget::fillHeader(const Value& info) {
  const Value& skill = SkillRules::getConfig(info["skillId"].text());
  Node* header = child("main.card.header");
  Ref<IconWidget> icon = IconFactory::createSkillIcon(
      Value::map({{"id", info["skillId"]}, {"level", info["level"]}, {"isLock", info["isLock"].isOn()}}));
  icon->setLevelVisible(false);
  ui::putInto(header->child("icon"), icon, 0.7f);
  header->setText("title", Strings::get("Strenghten_Text177",
                                        {{"name", Strings::get(skill["Name"].text())}, {"level", info["level"]}}));
  const std::string clip = SkillSystem::getSkillTypeAnim(info["skillId"].text());
  ui::putInto(header->child("type_clip"), clip.empty() ? nullptr : Clip::create(clip));
  header->setText("type", clip.empty() ? SkillSystem::getSkillTypeName(skill["Type"].text()) : "");
}

void HeroSkillShowWidget::fillRows(const Value& info) {
  constexpr float kHeaderHeight = 120, kFootHeight = 40, kRowWidth = 460;
  Node *card = child("main.card"), *rows = card->child("rows");
  rows->removeAllChildren();
  float height = 0;
  const auto addRow = [&](const std::string& markup, float extraHeight, Color color) {
    Ref<RichText> row = GameStyle::createRichText(markup, kRowWidth, 20, color);
    row->setLineSpacing(-4);
    row->setAnchorPoint({0, 1});
    row->setPosition(0, -height);
    rows->addChild(row);
    height += row->getHeight() + extraHeight;
  };
  const auto desc = SkillSystem::getSkillEffectDesc(info["skillId"].text(), info["level"].asInt32());
  addRow(desc.config, 33, Color::hex(0xffffff));
  for (const auto* lines : {&desc.effect, &desc.battle})
    for (const std::string& line : *lines) addRow(line, 2, Color::hex(0x9cf58a));
  GameStyle::setContentHeight(card, kHeaderHeight + height + kFootHeight);
  card->child("header")->setPosition(0, height + kFootHeight);
  rows->setPosition(rows->getPosition().x, height + kFootHeight);
}
