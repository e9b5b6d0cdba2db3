#include "qel/gameplay/heroes/growth/potential/HeroPotentialStartWidget.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/systems/Conditionkeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialList.h"
#include "qel/gameplay/heroes/growth/potential/HeroPotentialSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

Ref<Node> HeroPotentialStartWidget::createWidgetNode() { return Layouts::load("asset/ui/potentailStartWidgt.csb"); }

void HeroPotentialStartWidget::userInject() {
  bindWidget<OneLevelMainButton>("starbreakbtn", {.text = Strings::get("HeroPotential_Button1"),
                                                  .onClick = bind(&HeroPotentialStartWidget::onStartClicked)});
}

void HeroPotentialStartWidget::refreshView(const Value& data) {
  if (data.has("heroId")) _heroId = data["heroId"].asText();
  _index = data["index"].asInt32(_index);
  _touchStatus |= data["touchStatus"].isOn();
  const HeroPotentialList list = _potentialSystem->getPotentialListOj(_heroId);
  const HeroPotential* potential = list.getPotentialByIndex(_index);
  if (!potential) return;
  _potentialId = potential->getId();
  refreshRedPoint();
  refreshCondiView(*potential);
}

void HeroPotentialStartWidget::refreshRedPoint() {
  child("red_point")->setVisible(_potentialSystem->getPotentialStartBreakRedPointByHeroIndex(_heroId, _index));
  child("starbreakbtn")->setGray(!_potentialSystem->isInTurn(_heroId, _index));
}

void HeroPotentialStartWidget::refreshCondiView(const HeroPotential& potential) {
  auto* list = child<ListView>("conditionnode.ListView");
  list->removeAllItems();
  _breakStatus = !_potentialSystem->getPotentialConditionStatus(_potentialId);
  // `_breakStatus` is also true for a potential that the hero's stars haven't opened. Its conditions are shown as not
  // met.
  const bool isOpen = _index < _potentialSystem->getPotentialBreakLockIndex(_heroId);
  size_t position = 0;
  float height = 0;
  for (const Value& condition : potential.getConfig()["BreakCondition"].items()) {
    bool isMet = isOpen;
    for (size_t i = 0; i < condition["params"].size() && !_breakStatus; ++i) {
      const auto value = _potentialSystem->getPotentialConditionStatusIndex(_potentialId, ++position);
      isMet &= value && value->currentValue == value->targetValue;
    }
    Ref<Node> row = ui::copyOf(child("conditionnode.conditionpanel"));
    row->child("Panel_inside.breakimg_green")->setVisible(isMet);
    auto* label = row->child<Text>("Panel_inside.breaklabel");
    label->setString(Conditionkeeper::getConditionDesc(condition));
    label->setLook(isMet
                       ? TextLook{.color = Color::hex(0x3fff6c), .outline = TextLook::Outline{Color::hex(0x34384b), 2}}
                       : TextLook{.color = Color::hex(0x40404b)});
    list->pushItem(row);
    height += row->getHeight();
  }
  list->setTouchEnabled(height > list->getHeight());
}

void HeroPotentialStartWidget::onStartClicked() {
  qelAudio::play("Se_Click_Common_1");
  if (!_potentialSystem->isInTurn(_heroId, _index))
    return void(dispatch(ShowTipEvent(Strings::get("HeroPotential_Tip1"))));
  if (!_potentialSystem->getPotentialStartGuide()) _potentialSystem->markPotentialStartGuide();
  if (!_breakStatus) return void(dispatch(ShowTipEvent(Strings::get("HeroPotential_Tip2"))));
  if (std::exchange(_touchStatus, false))
    _potentialSystem->requestPotentialStart(Value::map({{"heroId", _heroId}, {"potentialId", _potentialId}}),
                                            _options.onAnswer);
}
