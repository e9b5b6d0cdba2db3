/*
 * Fills a tip with three columns of text: attribute names, present values and values after the
 * next step. Each column is one string with a line per attribute type, all built in a single loop.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitLayerAttrShowTipWidget.h"

#include "engine/widgets/Layouts.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"

Ref<Node> GarageKitLayerAttrShowTipWidget::createWidgetNode() {
  return Layouts::load("asset/ui/garageKit/layer_tip.csb");
}

void GarageKitLayerAttrShowTipWidget::refreshAttrPanel(const Value& current, const Value& next, bool isMaxStar,
                                                       int stars, int nextStars, bool isCollectAll) {
  const auto show = [](std::string_view type, const Value& attributes) {
    return '+' + HeroAttrTypeConfig::changePercentAttrNumStr(type, attributes[type].asNumber(), true) + '\n';
  };
  std::string names, nowValues, nextValues;
  for (const Value& type : GarageKitSystem::getArrType().items()) {
    names += HeroAttrTypeConfig::getAttName(type.text()) + '\n';
    nowValues += show(type.text(), current);
    nextValues += show(type.text(), next);
  }
  // With no next step the whole table is hidden, though its texts are still set.
  child("table")->setVisible(!isMaxStar);
  setText("table.txt_names", names);
  setText("table.txt_now", nowValues);
  setText("table.txt_next", nextValues);
  // Both numbers are passed for either text, so each string can use the ones it needs.
  setText("txt_stars", Strings::get(isMaxStar ? "GarageKit_LastStep" : "GarageKit_NextStep",
                                    {{"stars", stars}, {"next", nextStars}}));
  child("txt_needs_all")->setVisible(!isCollectAll);
}
