/*
 * Fills the tab of an equipment stage in both its looks at once, so that whoever switches between
 * "light_1" and "dark_1" needn't supply the data again. The colours of a look come from small
 * tables, in which being closed outranks being selected. The red point is a node of the widget's
 * own, made on the first call and shown or hidden from then on.
 */
#include "qel/gameplay/challenges/equipStage/view/EquipStageTabWidget.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/RedPoint.h"

namespace {

struct ForgeTabColors {
  std::string_view stageId;
  Color name, date;
};

constexpr ForgeTabColors kForgeTabNormal{"", {224, 231, 255}, {158, 168, 204}},
    kForgeTabClosed{"", {62, 62, 62}, {26, 26, 26}};
// The colours of selected tabs. Stages that aren't listed get the first ones.
constexpr ForgeTabColors kForgeTabSelected[] = {{"StageEquip_SECT3", {159, 74, 11}, {134, 62, 8}},
                                                {"StageEquip_SECT4", {37, 101, 49}, {24, 67, 32}},
                                                {"StageEquip_SECT5", {26, 91, 119}, {19, 61, 79}},
                                                {"StageEquip_SECT6", {150, 36, 36}, {108, 32, 14}}};

// Closed is tested first, so a closed stage gets the same dark letters in both looks. An
// unselected tab ignores its id, and only a selected one is looked up: "StageEquip_SECT4" gives
// the second pair.
const ForgeTabColors& findForgeTabColors(std::string_view stageId, bool isSelected, bool isOpen) {
  if (!isOpen) return kForgeTabClosed;
  if (!isSelected) return kForgeTabNormal;
  const auto found = std::ranges::find(kForgeTabSelected, stageId, &ForgeTabColors::stageId);
  return found == std::end(kForgeTabSelected) ? kForgeTabSelected[0] : *found;
}

}  // namespace

Ref<Node> EquipStageTabWidget::createWidgetNode() { return Layouts::load("asset/ui/EquipStageTab"); }

void EquipStageTabWidget::setupView(const std::string& stageId, std::string_view name, std::string_view days,
                                    bool isOpen, bool hasTimes) {
  child("img_lock")->setVisible(!isOpen);
  for (const bool isSelected : {false, true}) {
    Node* look = child(isSelected ? "light_1" : "dark_1");
    auto* image = look->child<Image>("image");
    // The path joins the id and the look: "StageEquip_SECT3" gives
    // "tab_StageEquip_SECT3_press.png" when selected.
    image->setPicture("asset/ui/equipStage/tab_" + stageId + (isSelected ? "_press.png" : "_normal.png"));
    image->setGray(!isOpen);
    // The letters of a closed stage are dark, and need a light ground.
    look->child("veil")->setVisible(!isOpen);
    const ForgeTabColors& colors = findForgeTabColors(stageId, isSelected, isOpen);
    look->setText("name", name);
    look->setText("date", days);
    look->child<Text>("name")->setTextColor(colors.name);
    look->child<Text>("date")->setTextColor(colors.date);
  }
  // The tab may be set up again with other data, so the red point is added only once. Another call
  // would otherwise lay a second one over it.
  if (!_redPoint) {
    _redPoint = RedPoint::createDefaultNode();
    _redPoint->setName("red_point");
    _redPoint->setPosition(getView()->getWidth() - 12, getView()->getHeight() - 12);
    getView()->addChild(_redPoint, 3);
  }
  _redPoint->setVisible(isOpen && hasTimes);
}
