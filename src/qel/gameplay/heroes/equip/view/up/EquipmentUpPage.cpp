/*
 * Holds what the pages for raising a piece share: the ids of hero and piece, the main panel, the
 * entrance clip and the list of attributes. `setupView` must run first, since the other methods
 * reach their nodes through the panel it finds. After that, `refreshView` may be called as often
 * as the page is shown.
 */
#include "qel/gameplay/heroes/equip/view/up/EquipmentUpPage.h"

#include "engine/anim/Clip.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipParts.h"

// The panel is looked up with `child` while it still lies directly in the page. `onSetup` comes
// last, so that subclasses can already use `part` and the ids.
void EquipmentUpPage::setupView(EquipmentUpMediator* parent, const std::string& heroId, const std::string& equipUid) {
  _parent = parent;
  _heroId = heroId;
  _equipUid = equipUid;
  _main = child("page");
  onSetup();
}

// Old cells are removed before `showAll`, so attributes are built from nothing. The button is
// enabled again here, whatever state the page was left in.
void EquipmentUpPage::refreshView() {
  clearAllRunningAnim();
  showAll();
  setBtnTouchEnable(true);
  playMainAnim();
}

void EquipmentUpPage::playMainAnim() {
  if (_mainAnim) _mainAnim->playFrom(0);
}

// A layout may lack either place; the nulls are erased, so callers can use each entry unchecked.
std::vector<Node*> EquipmentUpPage::getArrowNodes() const {
  std::vector<Node*> places = {part("node_attribute.node_arrow"), part("node_foreshow.node_nor.node_arrow")};
  std::erase(places, nullptr);
  return places;
}

void EquipmentUpPage::clearAllRunningAnim() {
  if (Node* cells = part("node_attribute.cells")) cells->removeAllChildren();
}

const EquipItem& EquipmentUpPage::getPiece() const { return *_equipSystem->getEquipByUid(_equipUid); }

// Cells are found by name and reused between calls. The name joins type and position, so two
// attributes of one type stay apart: "ATK" at 0 and 1 gives "ATK1" and "ATK2".
void EquipmentUpPage::showAttributes(const std::vector<EquipAttr>& now, const std::vector<EquipAttr>& after) {
  Node* cells = part("node_attribute.cells");
  for (size_t i = 0; i < now.size(); ++i) {
    const std::string name = StringFormat("{}{}", now[i].attrType, i + 1);
    if (!cells->child(name)) {
      const Ref<Node> cell = ui::copyOf(part("node_attribute.clone_cell"));
      cell->setName(name);
      cell->setPosition(0, EquipParts::getStackedY(i, now.size(), cell->getHeight()));
      cells->addChild(cell);
    }
    Node* cell = cells->child(name);
    EquipParts::showAttr(cell->child("before"), now[i]);
    cell->child("after")->setVisible(i < after.size());
    // `after` is matched by index and gives only the number; the type comes from `now`. With two
    // present attributes and one next value, the second cell shows just its "before" side.
    if (i < after.size()) EquipParts::showAttr(cell->child("after"), {now[i].attrType, after[i].attrNum});
  }
  part("node_attribute.node_arrow")->setVisible(!after.empty());
}
