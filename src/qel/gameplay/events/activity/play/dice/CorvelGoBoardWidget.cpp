/*
 * Builds the ring of cells from a template node and walks the piece round it. The constructor lays
 * out the cells and then the piece; after that, `refreshCorvelPos` queues a whole walk as one
 * sequence of actions. When the walk steps on cell 1, it swaps in the next lap's elements and
 * reports the lap. What lies on a cell is read from the activity's map each time, so the activity
 * must be up to date before a walk passes the start.
 */
#include "qel/gameplay/events/activity/play/dice/CorvelGoBoardWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/utils/qelAudio.h"

namespace {

// Returns a cell's place. The ring leads right along the top, down, left along the bottom, and up: eight cells by five.
Vec2 getPlaceOfCell(int cell) {
  constexpr Vec2 kStep{104, 88};
  // Cells 1 to 8 are the top row, 9 to 12 the right side, 13 to 19 the bottom and the rest the
  // left side. Cell 10 gets column 7 and row 12 - 10 = 2, which is the place (728, 176). Row 0 is
  // the bottom one.
  const int column = cell <= 8 ? cell - 1 : cell <= 12 ? 7 : cell <= 19 ? 19 - cell : 0;
  const int row = cell <= 8 ? 4 : cell <= 12 ? 12 - cell : cell <= 19 ? 0 : cell - 19;
  return {kStep.x * float(column), kStep.y * float(row)};
}

float getZoomOf(const std::string& elementId) {
  if (elementId.empty()) return 1;
  return static_cast<float>(ConfigReader::getRecordById("FlowerGOElement", elementId)["Zoom"].asNumber(1));
}

}  // namespace

CorvelGoBoardWidget::CorvelGoBoardWidget(Node* node, Options options)
    : BaseWidget(node),
      _options(std::move(options)),
      _piece(node->child("piece")),
      _cell(_options.activity->getCurlPos()) {
  // The cells must exist first, because `initCorvelPos` looks up the one under the piece.
  initMap();
  initCorvelPos();
}

Node* CorvelGoBoardWidget::getCell(int cell) const { return getView()->child("cell" + std::to_string(cell)); }

void CorvelGoBoardWidget::initMap() {
  const std::string theme = _options.activity->isFestival() ? "img_flowerGo_moon_" : "img_flowerGo_";
  for (int number = 1; number <= DiceRules::kCells; ++number) {
    const Ref<Node> cell = ui::copyOf(child("clone_cell"), "cell" + std::to_string(number));
    cell->setPosition(getPlaceOfCell(number));
    cell->child<Image>("tile")->setPicture(theme + (number % 2 == 0 ? "tile2.png" : "tile1.png"));
    cell->child("start")->setVisible(number == 1);
    getView()->addChild(cell);
    showElement(number);
    cell->child("element.picture")->setScale(getZoomOf(_options.activity->getMap()[number - 1]));
  }
}

// Hides the bubble if the cell is empty or its element has no record; the picture then keeps its
// last image, unseen.
void CorvelGoBoardWidget::showElement(int cell) {
  const Value& element = ConfigReader::getRecordById("FlowerGOElement", _options.activity->getMap()[cell - 1]);
  Node* bubble = getCell(cell)->child("element");
  bubble->setVisible(element.isMap());
  if (element) bubble->child<Image>("picture")->setPicture(element["StateModel"].text());
}

void CorvelGoBoardWidget::initCorvelPos() {
  // The entries follow the ring: right, down, left, up. Index 2 isn't read, since the side clip
  // serves both horizontal directions and `changeRoleImg` mirrors it.
  const Value prefixes = _options.activity->isFestival() ? _options.activity->getActivityConfig()["Anim"]
                                                         : Value::list({"side", "front", "side", "back"});
  auto addFacing = [&](const char* name, size_t index) {
    Clip* clip = ui::addClip(_piece, prefixes[index].asText() + "_flowerGo");
    clip->setName(name);
    clip->setSpeed(2);
    clip->addEndCallback([clip] { clip->stop(); });
    clip->stopAt(1);
    return clip;
  };
  _side = addFacing("side", 0);
  _front = addFacing("front", 1);
  _back = addFacing("back", 3);
  _piece->setPosition(getPlaceOfCell(_cell));
  changeRoleImg(_cell);
  getCell(_cell)->child("element")->setVisible(false);
}

// Turns the piece towards its next step, not the one it has just made. Cell 8 is the top right
// corner, so the piece already faces down there, and at cell 19 it faces up.
void CorvelGoBoardWidget::changeRoleImg(int cell) {
  _front->setVisible(cell >= 8 && cell <= 11);
  _back->setVisible(cell >= 19);
  _side->setVisible(!_front->isVisible() && !_back->isVisible());
  _side->setScale(cell <= 7 ? -1 : 1, 1);
}

void CorvelGoBoardWidget::beginStep() {
  qelAudio::play("Se_Effect_Rabbit");
  // The hidden clips play too, so that a facing that appears at a corner is in time with the one
  // it replaces.
  for (Clip* clip : {_side, _front, _back}) clip->playFrom(1);
}

void CorvelGoBoardWidget::refreshCorvelPos(int steps, Callback<void()> onArrived) {
  act::List walk;
  for (int step = 1; step <= steps; ++step) {
    // Counts from the cell where the walk began, since `_cell` isn't moved on until the whole list
    // is built. A step lasts 0.25 + 0.15 = 0.4 seconds, so three take 1.2, plus a second's rest if
    // they touch the start.
    const int cell = DiceRules::getCellAfter(_cell, step);
    walk.insert(walk.end(), {act::call(bind(&CorvelGoBoardWidget::beginStep)), act::delay(0.25f),
                             act::moveTo(0.15f, getPlaceOfCell(cell)),
                             act::call(whileAlive([this, cell] { changeRoleImg(cell); }))});
    if (cell == 1) walk.insert(walk.end(), {act::call(bind(&CorvelGoBoardWidget::refreshCorvelMap)), act::delay(1)});
  }
  // Set before the animation runs, so the last callback below finds the target cell, whose element
  // it hides.
  _cell = DiceRules::getCellAfter(_cell, steps);
  walk.push_back(act::call(whileAlive([this, onArrived] {
    getCell(_cell)->child("element")->setVisible(false);
    onArrived();
  })));
  _piece->runAction(act::sequence(walk));
}

void CorvelGoBoardWidget::refreshCorvelMap() {
  ui::addClip(child("middle"), "lap_flowerGo")->removeAtEnd();
  for (int cell = 2; cell <= DiceRules::kCells; ++cell) {
    Node* bubble = getCell(cell)->child("element");
    bubble->child<Clip>("bubble")->playFrom(1);
    // The picture is swapped while it is too small to see. The zoom it grows back to is read now,
    // not at the swap, so the map must already hold the new lap. Cell 1 is left out because it is
    // always empty.
    bubble->child("picture")->runAction(
        act::sequence({act::scaleTo(0.3f, 0.01f), act::call(whileAlive([this, cell] { showElement(cell); })),
                       act::scaleTo(0.3f, getZoomOf(_options.activity->getMap()[cell - 1]))}));
  }
  _options.onLap();
}
