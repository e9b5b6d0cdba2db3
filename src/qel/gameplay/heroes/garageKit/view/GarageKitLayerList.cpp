/*
 * Fills a list view with a cell for each layer of a school and answers touches on those cells. The
 * way in is refresh: it empties the list, then hands the layers to showLayer, which puts figures,
 * texts and attribute lines into a copy of a template node. The school id that refresh stores is
 * read both while cells are built and later by touches, so it has to be set first. Tapping a
 * figure opens a popup for it, while holding the info button shows one tip that the cells share.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitLayerList.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitLayerAttrShowTipWidget.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"
#include "qel/utils/qelAudio.h"

void GarageKitLayerList::refresh(const std::string& schoolId) {
  _schoolId = schoolId;
  // The tip isn't part of the list, so emptying the list wouldn't take it away. It is hidden here
  // because the button it was opened from is about to go.
  if (_tip) _tip->setVisible(false);
  auto* list = child<ListView>("list");
  // Both values must be read before the items are removed. After a first fill there is no earlier
  // position to go back to.
  const bool wasFilled = !list->getItems().empty();
  const Vec2 position = list->getInnerContainerPosition();
  list->removeAllItems();
  const std::vector<GarageKitLayer>* layers = _garageKitSystem->getGarageKitSchoolLayerListBySchoolId(schoolId);
  // A school without a layer list leaves the list empty.
  if (!layers) return;
  for (const GarageKitLayer& layer : *layers) {
    const Ref<Node> cell = ui::copyOf(child("clone_layer"));
    showLayer(cell.get(), layer);
    list->pushItem(cell);
  }
  if (wasFilled) list->scrollToPosition(position, 0);
}

void GarageKitLayerList::showLayer(Node* cell, const GarageKitLayer& layer) {
  for (const GarageKitHero& figure : layer.getGarageKitGroupList()) addFigure(cell->child("figures"), layer, figure);
  cell->child("finished")->setVisible(layer.getCollectionFinish());
  cell->setText("txt_name", Strings::get(layer.getCurLayerDesc()));
  showAttributes(cell->child("attrs"), layer);
  cell->child("btn_info")->setVisible(!layer.getLayerIsMaxLv());
  // The handler keeps a reference to the layer, not a copy. The system's layers must therefore
  // stay where they are in memory for as long as this cell can be touched.
  cell->child("btn_info")->addTouchEventListener(whileAlive([this, &layer](Node* button, TouchEventType type) {
    onTouchInfo(button, type, layer);
  }));
}

void GarageKitLayerList::addFigure(Node* row, const GarageKitLayer& layer, const GarageKitHero& figure) {
  const Ref<Node> cell = ui::copyOf(child("clone_figure"), figure.getId());
  // Counts the figures already in the row, so it has to run before addChild. With two figures
  // there, the third is placed at 2.5 cell widths.
  cell->setPosition(cell->getWidth() * (static_cast<float>(row->getChildren().size()) + 0.5f), cell->getHeight() / 2);
  row->addChild(cell);
  GarageKitParts::showFigure(cell->child("picture"), figure);
  cell->setText("txt_star", StringFormat("X{}", figure.getStar()));
  cell->child("red_point")->setVisible(_garageKitSystem->hasGkHeroUpRedPoint(_schoolId, layer.getId(), figure.getId()));
  // Holds the ids as strings of its own, so that a later tap needs neither the layer nor the
  // figure object.
  const GarageKitSystem::Place place{_schoolId, std::string(layer.getId()), std::string(figure.getId())};
  ui::onTap(*this, cell.get(), [this, place] {
    qelAudio::play("Se_Click_Common_1");
    dispatch(PopupEvent("GarageKitUpStarAndActivePopView", place.toValue()));
  });
}

// Shows what the layer gives. If it has no stars yet, shows what the first step would give.
void GarageKitLayerList::showAttributes(Node* place, const GarageKitLayer& layer) {
  const int stars = layer.getCurrTotalStar() >= 1 ? layer.getCurrTotalStar() : layer.getCurLayerEffectPointNum();
  const Value attributes = _garageKitSystem->refreshSchoolLayerAttrByIdAndLv(_schoolId, layer.getId(), stars);
  for (const Value& kind : GarageKitSystem::getArrType().items()) {
    const std::string_view type = kind.text();
    const auto [name, value] =
        HeroAttrTypeConfig::changeAttrForShow(type, attributes[type].asNumber(), attributes.has(type));
    const Ref<Node> line = ui::copyOf(child("clone_attr"), type);
    // Lines stack downwards from the top of an empty place: at a height of 20 the first lies at
    // -20, the second at -40.
    line->setPosition(0, -line->getHeight() * static_cast<float>(place->getChildren().size() + 1));
    line->setText("txt_name", name);
    line->setText("txt_value", '+' + value);
    for (const char* label : {"txt_name", "txt_value"})
      line->child<Text>(label)->setTextColor(Color::hex(layer.getIsCollectAll() ? 0x8ef06a : 0x8d97a8));
    place->addChild(line);
  }
}

// A press shows the tip, its end or cancelling hides it, and a move changes nothing.
void GarageKitLayerList::onTouchInfo(Node* button, TouchEventType type, const GarageKitLayer& layer) {
  if (_tip && (type == TouchEventType::kEnded || type == TouchEventType::kCancelled)) _tip->setVisible(false);
  if (type != TouchEventType::kBegan) return;
  qelAudio::play("Se_Click_Common_1");
  if (!_tip) {
    const Ref<Node> node = GarageKitLayerAttrShowTipWidget::createWidgetNode();
    getView()->addChild(node);
    _tip = bindWidget<GarageKitLayerAttrShowTipWidget>(node.get());
  }
  Node* tip = _tip->getView();
  // The button sits in a scrolled list, so its upper left corner goes through world space to reach
  // the coordinates of the view, where the tip lies.
  const Vec2 corner = getView()->convertToNodeSpace(button->convertToWorldSpace({0, button->getHeight()}));
  // With a tip 200 high in a view 600 high, y stays between 200 and 600. The tip must not be
  // taller than the view, as std::clamp needs its lower bound to be no greater than the upper.
  tip->setPosition(corner.x, std::clamp(corner.y, tip->getHeight(), getView()->getHeight()));
  tip->setVisible(true);

  const bool isMaxStar = layer.geCurLayerIsMaxLv();
  const int stars = layer.getCurrTotalStar(), nextStars = layer.getCurLayerEffectPointNum();
  // At the highest level there is no next step to compare with, so both sides get an empty map and
  // the system isn't asked.
  const auto attributesAt = [&](int count) {
    return isMaxStar ? Value::map()
                     : _garageKitSystem->refreshSchoolLayerAttrByIdAndLv(_schoolId, layer.getId(), count);
  };
  _tip->refreshAttrPanel(attributesAt(stars), attributesAt(nextStars), isMaxStar, stars, nextStars,
                         layer.getIsCollectAll());
}
