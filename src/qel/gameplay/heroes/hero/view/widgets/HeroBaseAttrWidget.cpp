/*
 * Puts three main numbers on the widget and keeps a longer attribute list ready in a tip.
 * refreshView fills both from the same data, so a touch has nothing to compute and merely passes
 * its type on to show the tip. userInject has to run before refreshView, as it binds the tip
 * widget that the list is written to.
 */
#include "qel/gameplay/heroes/hero/view/widgets/HeroBaseAttrWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/tips/Hint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroAttrShowTipWidget.h"
#include "qel/rules/attributes/HeroAttributeType.h"

namespace {

constexpr const char* kBaseAttrLayout = "asset/ui/HeroBaseAttrWidget_new";
constexpr std::pair<const char*, std::string_view> kNumberLabels[] = {
    {"backimg.atklabel", HeroAttributeType::kAttack},
    {"backimg.deflabel", HeroAttributeType::kDefense},
    {"backimg.hplabel", HeroAttributeType::kHp},
};

}  // namespace

HeroBaseAttrWidget::HeroBaseAttrWidget(Node* node, const Options&) : BaseWidget(node) {
  GameStyle::dressWithLayout(node, kBaseAttrLayout);
}

Ref<Node> HeroBaseAttrWidget::createWidgetNode() { return Layouts::load(kBaseAttrLayout); }

void HeroBaseAttrWidget::userInject() {
  _attrTip = bindWidget<HeroAttrShowTipWidget>("attrtipnode");
  child("backimg")->addTouchEventListener(bind(&HeroBaseAttrWidget::onClickAttrShow));
  // The button only shows that it is pressed. The ground below it gets the same touch and opens the list.
  GameStyle::setBtnClickEffect(child("backimg.attrbtn"), [](Node*, TouchEventType) {});
}

void HeroBaseAttrWidget::refreshView(const Value& data) {
  for (const auto& [label, kind] : kNumberLabels) setText(label, data["attrData"][kind].asText());
  refreshAttrPanel(data["attrData"]);
  const bool isOwned = !data["notHasHero"].isOn();
  // The ground takes the touch that opens the list, so disabling it is what locks the list. Hiding
  // the button alone would not.
  child("backimg")->setTouchEnabled(isOwned);
  child("backimg.attrbtn")->setVisible(isOwned);
}

void HeroBaseAttrWidget::refreshAttrPanel(const Value& attrData) {
  std::vector<HeroAttrShowTipWidget::Row> rows;
  // The config sets both the choice and the order of the rows. A kind for which the hero has no
  // value is left out instead of being shown empty.
  for (const Value& kind : ConfigReader::getConfigValue("AttrShow").items())
    if (const Value& value = attrData[kind.text()]) rows.push_back({kind.asText(), value.asNumber()});
  _attrTip->showAttribute(rows, Strings::get("HeroShowAttrTitle2_Text"));
}

void HeroBaseAttrWidget::refreshViewPosByType(StrengthenViewType tabType) {
  child("backimg")->setVisible(true);
  setVisible(tabType != StrengthenViewType::kSkill && tabType != StrengthenViewType::kPotential);
}

void HeroBaseAttrWidget::runBaseEnterAnim(Callback<void()> callback) {
  constexpr float kRise = 20, kSeconds = 0.2f;
  // The node is first put 20 lower and then moved up by 20, so it ends where it stood. The fade
  // goes to full opacity, and shows if setEnterInitState has made the widget transparent
  // beforehand.
  getView()->setPosition(getView()->getPosition() - Vec2{0, kRise});
  getView()->runAction(act::sequence(
      {act::spawn({act::moveBy(kSeconds, {0, kRise}), CascadeFadeTo(kSeconds, 1)}), act::call(callback)}));
}

void HeroBaseAttrWidget::runAnim() {
  for (const auto& [path, kind] : kNumberLabels) child(path)->runAction(NumLabelScaleAction(child(path)));
}

void HeroBaseAttrWidget::onClickAttrShow(Node*, TouchEventType type) { Hint::showWhileHeld(*getAttrShowNode(), type); }
