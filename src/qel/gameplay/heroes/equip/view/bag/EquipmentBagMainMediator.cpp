/*
 * Shows the bag's pieces as a scrolling grid that can be narrowed by slot. `reload` asks the
 * equipment system for the sorted pieces of the chosen slot and has the table redraw its lines,
 * which `fillLine` and `fillCell` then map back to entries of `_pieces`. Tabs, player updates and
 * upgrades all lead to a reload or to a redraw of one cell. The table must exist before the first
 * reload, and the entrance animation runs after it, on the cells that it made.
 */
#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMainMediator.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/equip/EquipEvents.h"
#include "qel/gameplay/heroes/equip/controller/EquipSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr Size kPieceCell{170, 180};
// A wider name is scaled down to fit: one 180 wide gets a scale of 0.75.
constexpr float kWidestPieceName = 135;
// The order must follow the numeric values of `EquipSlotBtnType`, since a tab's place in this
// array is cast to the slot it shows.
constexpr const char* kSlotTabTexts[] = {"Hero_Soul_UI54", "Equipment_UI_Weapon", "Equipment_UI_Cloth",
                                         "Equipment_UI_Shoes", "Equipment_UI_Head"};

}  // namespace

EquipmentBagMainMediator::EquipmentBagMainMediator() = default;
EquipmentBagMainMediator::~EquipmentBagMainMediator() = default;

void EquipmentBagMainMediator::enterWithData(const Value& data, EquipmentBagMediator* parent) {
  for (const char* part : {"shelf", "list"})
    growWithWindow(*child(part),
                   [node = child(part)](Size more) { GameStyle::resizeWidgetByDelta(node, more.width, more.height); });
  _parent = WeakRef<EquipmentBagMediator>(parent);
  _heroId = data["heroId"].asText();
  // `_slot` follows the tabs from here on, while `_assignedSlot` keeps the position the bag was
  // opened for. Clamping keeps both inside the enum and `_slot` usable as an index into the tab
  // buttons.
  _slot = _assignedSlot =
      static_cast<EquipSlotBtnType>(std::clamp(data["subTabType"].asInt32(), 0, HeroEquipType::kOther));
  // The starting states are remembered so that `onRemove` can tell whether the player changed a
  // switch.
  child<CheckBox>("checkBox_autoDecompose_r")->setSelected(_wasAutoR = _equipSystem->getAutoDecomposeR());
  child<CheckBox>("checkBox_autoDecompose_sr")->setSelected(_wasAutoSR = _equipSystem->getAutoDecomposeSR());
  ui::onTap(*this, child("btn_decompose"), [this] {
    qelAudio::play("Se_Click_Common_1");
    dispatch(PopupEvent("EquipmentDecomposeBatchView"));
  });
  bindWidget<TwoLevelMainButton>("empty.btn_go", {.text = Strings::get("Equipment_UI_GoDraw"),
                                                  .onClick = [this] { _equipSystem->tryEnterDraw(); }});
  bindSlotTabs();
  placeTable();
  // The order matters: the entrance needs the cells that this reload creates, and a reload after
  // it would end the animation at once.
  refreshInPlace();
  runEntrance();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &EquipmentBagMainMediator::refreshInPlace);
  mapEventListener(EVT_EQUIP_UPSTAR_SUCC, &EquipmentBagMainMediator::refreshInPlace);
  mapEventListener(EVT_EQUIP_UPLEVEL_SUCC, &EquipmentBagMainMediator::onLeveled);
}

void EquipmentBagMainMediator::onRemove() {
  // Without a table the page was never fully entered, so there is nothing to mark as viewed and no
  // switch to compare.
  if (_table) {
    setAllViewed(_slot);
    // The request names the rarity but not the wanted state, so it is sent only when the switch
    // ends up different. Switching twice sends nothing.
    if (child<CheckBox>("checkBox_autoDecompose_r")->isSelected() != _wasAutoR)
      _equipSystem->requestDecomposeEquipStatus(EquipRarityType::R);
    if (child<CheckBox>("checkBox_autoDecompose_sr")->isSelected() != _wasAutoSR)
      _equipSystem->requestDecomposeEquipStatus(EquipRarityType::SR);
  }
  EquipmentBagPage::onRemove();
}

void EquipmentBagMainMediator::setAllViewed(EquipSlotBtnType slot) {
  // This flag hides the marks of all slots, both in the cells and on the parent's tab, whereas the
  // next call is limited to the given slot.
  UserDefaults::setFlag(EquipFlags::kNewMarksSeen, true);
  _equipSystem->setAllBagNewGetEquip(slot);
  refreshNewMark();
}

void EquipmentBagMainMediator::bindSlotTabs() {
  constexpr float kStep = 180;
  std::vector<Node*> buttons;
  for (const char* key : kSlotTabTexts) {
    const Ref<Node> button = ui::copyOf(child("clone_tab"));
    button->setPosition(kStep * static_cast<float>(buttons.size()), 0);
    buttons.push_back(button.get());
    // The button is already in the list, so tags start at 1. The tab handler subtracts that 1
    // again: the button with tag 3 shows slot 2.
    button->setTag(static_cast<int>(buttons.size()));
    button->setName(StringFormat("slot_tab_{}", buttons.size()));
    setTabText(button.get(), Strings::get(key));
    child("slot_tabs")->addChild(button);
  }
  const TabHandler showSlot = onTab([this](int index) {
    _slot = static_cast<EquipSlotBtnType>(index - 1);
    reload(false);
  });
  autoManageObject(make<TabController>(buttons, showSlot))->refreshSelectBtn(buttons[static_cast<size_t>(_slot)]);
}

void EquipmentBagMainMediator::placeTable() {
  Node* place = child("list");
  // The cast rounds down to whole cells: a width of 1100 gives 6 columns of 170.
  _columns = static_cast<size_t>(place->getWidth() / kPieceCell.width);
  const Ref<Node> line = make<Node>();
  line->setContentSize({place->getWidth(), kPieceCell.height});
  // The line count rounds up so that a partly filled last line is included: 13 pieces in 6 columns
  // make (13 + 5) / 6 = 3 lines.
  _table = LuaTableView::placeOn(place, {.cellNumFunc = [this] { return (_pieces.size() + _columns - 1) / _columns; },
                                         .cellTemplate = line,
                                         .fillCell = [this](Node* cell, int index) { fillLine(cell, index); }});
}

void EquipmentBagMainMediator::refreshByLeftTab(EquipBagTabType) {
  // Choosing the tab again scrolls back to the start, unlike `refreshInPlace`, which keeps the
  // offset.
  if (_table) reload(false);
}

void EquipmentBagMainMediator::refreshInPlace() {
  reload(true);
  refreshNewMark();
}

void EquipmentBagMainMediator::refreshNewMark() {
  if (_parent) _parent->refreshBagTabNewMark();
}

void EquipmentBagMainMediator::reload(bool keepsOffset) {
  // A running entrance is finished first. Otherwise its actions would go on moving and fading
  // cells that the reload fills with other pieces.
  endEntrance();
  // Read before the list is cleared: an offset is worth keeping only if there were pieces to
  // scroll through, which also rules out the first load.
  const bool wasEmpty = _pieces.empty();
  _pieces.clear();
  // The list holds references, so the pieces stay alive while the table draws lines from it later
  // during scrolling.
  for (EquipItem* piece : _equipSystem->getBagListInView(_slot, EquipSortType::kRarity, _heroId))
    _pieces.emplace_back(piece);
  _table->reloadData(keepsOffset && !wasEmpty);
  // The count covers the whole bag, not just the pieces of the chosen slot.
  setText("txt_count", StringFormat("{}/{}", _equipSystem->getEquipBagMap().size(), EquipGrowth::getBagSize()));
  showEmptyView();
}

void EquipmentBagMainMediator::showEmptyView() {
  child("empty")->setVisible(_pieces.empty());
  // The portrait is made the first time the list turns out empty and is reused afterwards.
  if (Node* place = child("empty.window.portrait"); _pieces.empty() && place->getChildren().empty())
    ui::putInto(place, RoleFactory::createSingleRolePic("Model_H034", RolePicType::kPortrait), 0.78f);
}

Vec2 EquipmentBagMainMediator::getCellPlace(size_t column) const {
  // The space left over by whole columns is split between both sides: 1100 wide with 6 columns
  // leaves a margin of 40, so column 2 starts at 380.
  const float margin = (_table->getWidth() - kPieceCell.width * static_cast<float>(_columns)) / 2;
  return {margin + kPieceCell.width * static_cast<float>(column), 0};
}

// Fills a line that may be new or used before for other pieces. Cells are created from left to
// right when first needed, so a cell's child index equals its column; `onLeveled` and
// `endEntrance` rely on that.
void EquipmentBagMainMediator::fillLine(Node* line, int index) {
  for (size_t column = 0; column < _columns; ++column) {
    const size_t place = static_cast<size_t>(index) * _columns + column;
    if (place < _pieces.size() && column == line->getChildren().size()) {
      const Ref<Node> cell = ui::copyOf(child("clone_piece"));
      cell->setName(StringFormat("piece_{}", column));
      cell->setPosition(getCellPlace(column));
      cell->addTouchEventListener(bind(&EquipmentBagMainMediator::onTouchCell));
      line->addChild(cell);
    }
    // There is neither a piece nor an old cell for this column, and so none for the columns to its
    // right.
    if (column >= line->getChildren().size()) return;
    Node* cell = line->getChildren()[column].get();
    cell->setVisible(place < _pieces.size());
    if (cell->isVisible()) fillCell(cell, *_pieces[place]);
  }
}

void EquipmentBagMainMediator::fillCell(Node* cell, const EquipItem& piece) {
  // `onTouchCell` reads the uid back from the cell, so it must be renewed whenever the cell gets
  // another piece.
  cell->setUserValue("uid", piece.getUid());
  Node* place = cell->child("icon");
  // The icon is created once per cell; after that, `refresh` alone switches it to the current
  // piece.
  if (place->getChildren().empty()) ui::putInto(place, IconFactory::createEquipIcon(piece.getIconInfo(true)), 1.1f);
  auto* icon = static_cast<IconWidget*>(place->getChildren()[0].get());
  icon->setCascade(true);
  icon->refresh(piece.getIconInfo(true));
  // If the bag was opened for one position, pieces of other positions count as not matching,
  // whichever tab is showing.
  icon->setConditionMatch(_assignedSlot == EquipSlotBtnType::kAll ||
                          piece.getPosition() == static_cast<int>(_assignedSlot));
  cell->setText("txt_name", EquipItem::getName(piece.getId()));
  Node* name = cell->child("txt_name");
  name->setScale(std::min(1.f, kWidestPieceName / name->getWidth()));
  cell->child("new")->setVisible(!UserDefaults::getFlag(EquipFlags::kNewMarksSeen) &&
                                 _equipSystem->isNewGetEquipItem(piece.getUid()));
}

// The cells of the lines that are wholly in sight drop into place, one after the other.
void EquipmentBagMainMediator::runEntrance() {
  constexpr Vec2 kDrop{0, 50};
  _table->stopScrolling();
  float lastStart = 0;
  for (int i = 0; i < static_cast<int>(_table->getHeight() / kPieceCell.height) && _table->cellAtIndex(i); ++i) {
    const Ref<Node>& line = _enteringLines.emplace_back(_table->cellAtIndex(i));
    float start = static_cast<float>(i) * (0.01f + 0.02f * static_cast<float>(line->getChildren().size()));
    for (const Ref<Node>& cell : line->getChildren()) {
      cell->setOpacity(0);
      cell->runAction(act::sequence({act::delay(start), act::place(cell->getPosition() + kDrop),
                                     act::spawn({act::fadeIn(0.1f), act::moveTo(0.1f, cell->getPosition())})}));
      // `start` moves on to the next cell while `lastStart` keeps the time just used. Two lines of
      // 6 cells end with 0.43.
      lastStart = std::exchange(start, start + 0.06f);
    }
  }
  if (_enteringLines.empty()) return;
  // Scrolling is locked so that lines aren't reused during the drop. `endEntrance` may unlock it
  // earlier than the timer below.
  _table->setTouchEnabled(false);
  child("shelf")->runAction(
      act::sequence({act::delay(lastStart), act::call(whileAlive([this] { _table->setTouchEnabled(true); }))}));
}

void EquipmentBagMainMediator::endEntrance() {
  // Taking the lines out of the member makes a second call find nothing to finish.
  for (const Ref<Node>& line : std::exchange(_enteringLines, {}))
    for (size_t column = 0; column < line->getChildren().size(); ++column) {
      Node& cell = *line->getChildren()[column];
      cell.stopAllActions();
      cell.setOpacity(255);
      // An action stopped halfway leaves its cell off its place, so the position is computed anew
      // rather than read from the cell.
      cell.setPosition(getCellPlace(column));
    }
  _table->setTouchEnabled(true);
}

void EquipmentBagMainMediator::onTouchCell(Node* cell, TouchEventType type) {
  if (type == TouchEventType::kBegan) _offsetAtTouch = _table->getContentOffset().y;
  // A touch that scrolled the table is not a tap: the offset at its end must equal the one at its
  // beginning.
  if (type != TouchEventType::kEnded || _offsetAtTouch != _table->getContentOffset().y) return;
  const std::string uid = cell->getUserValue("uid").asText();
  qelAudio::play("Se_Click_Open_2");
  // The mark is hidden directly because no reload follows a tap.
  cell->child("new")->setVisible(false);
  _equipSystem->setNewGetEquipItem(uid, true);
  Value data = Value::map({{"equipUid", uid}});
  if (!_heroId.empty()) data.set("heroId", _heroId);
  // The slot is passed on only if a hero is choosing for one particular position. Without a hero
  // the popup gets just the uid.
  if (!_heroId.empty() && _assignedSlot != EquipSlotBtnType::kAll) data.set("assignedSlot", _assignedSlot);
  dispatch(PopupEvent(_heroId.empty() ? "EquipmentUpView" : "EquipmentDetailView", data));
  refreshNewMark();
}

void EquipmentBagMainMediator::onLeveled(const Event& event) {
  const EquipItem* piece = _equipSystem->getEquipByUid(event.getData()["equipUid"].text());
  // The search compares pointers. A piece that isn't in the shown list gives an index equal to the
  // size, which the next line turns into no line at all.
  const auto place = static_cast<size_t>(std::ranges::find(_pieces, piece, &Ref<EquipItem>::get) - _pieces.begin());
  if (const Node* line = place < _pieces.size() ? _table->cellAtIndex(static_cast<int>(place / _columns)) : nullptr)
    fillCell(line->getChildren()[place % _columns].get(), *piece);
}
