/*
 * Plays a clip with nested clips for three cells per side and a boss, and fills them from the data
 * of both sides. The sides have to be set before `showSoulsOfCurrentWaves`, which rewinds the
 * clips, removes old content and puts new views into their slots. `_cellMode` decides whether a
 * cell has one hero or two and whether a boss replaces the rival's cells. A tap disposes the
 * widget, and disposal runs `onClosed`.
 */
#include "qel/battle/view/souls/BattleGuessSoulWidget.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/nodes/TouchLayer.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"

namespace {

constexpr int kCells = 3;
constexpr size_t kAskedEntries = 6;
constexpr float kBossDrop = -100;
constexpr const char* kTournament = "ZYV";
constexpr const char* kContent = "Custom";

void playOnce(Clip* clip) {
  if (!clip) return;
  clip->addEndCallback([clip] { clip->stopAt(static_cast<float>(clip->getTotalFrames())); });
}

}  // namespace

BattleGuessSoulWidget::BattleGuessSoulWidget(Node* node, std::string cellMode)
    : BaseWidget(node), _cellMode(std::move(cellMode)), _clip(Clip::create("tanchuang_zhandouzhanhun")) {
  // `isRivalBoss` reads the last character and `showSide` the first, so the mode must not be
  // empty.
  if (_cellMode.empty()) _cellMode = "6v6";
  setVisible(false);
  node->addChild(_clip);
  playOnce(_clip.get());
  for (int cell = 1; cell <= kCells; ++cell)
    for (bool isOwner : {true, false}) playOnce(getCellClip(isOwner, cell));
  if (Clip* boss = _clip->getNestedClip("boss")) {
    playOnce(boss);
    boss->setVisible(isRivalBoss());
  }
}

void BattleGuessSoulWidget::onDispose() {
  getView()->removeAllChildren();
  // The callback is taken out of the field before it runs, so a nested call can't run it again.
  std::exchange(onClosed, {})();
  BaseWidget::onDispose();
}

Clip* BattleGuessSoulWidget::getCellClip(bool isOwner, int cell) const {
  return _clip->getNestedClip(StringFormat("{}{}", isOwner ? "f" : "e", cell));
}

bool BattleGuessSoulWidget::canShowSouls() const {
  for (const auto& [id, side] : _sides) {
    const std::span<const Value> entries = side["soulInfo"].items();
    // The limit counts entries of the list, not their `pos`: a seventh entry with souls counts
    // only if it is a substitute.
    for (size_t i = 0; i < entries.size(); ++i)
      if (!entries[i]["souls"].empty() && (i < kAskedEntries || entries[i]["substitute"].asFlag())) return true;
  }
  return false;
}

void BattleGuessSoulWidget::showSoulsOfCurrentWaves() {
  clean();
  setVisible(true);
  for (const auto& [id, side] : _sides) showSide(side);
  auto layer = make<TouchLayer>();
  layer->setName("TouchLayer");
  // The weak reference keeps the layer's handler from holding the widget alive.
  layer->began = [self = WeakRef<BattleGuessSoulWidget>(this)](Vec2) {
    if (Ref<BattleGuessSoulWidget> widget = self.lock()) widget->dispose();
    return true;
  };
  getView()->addChild(layer, 10);
  layer->setPosition(getView()->convertToNodeSpace({0, 0}));
}

void BattleGuessSoulWidget::clean() {
  if (Node* layer = getView()->child("TouchLayer")) layer->removeFromParent();
  _clip->playFrom(1);
  std::vector<Clip*> clips = {_clip->getNestedClip("boss")};
  for (int cell = 1; cell <= kCells; ++cell)
    for (bool isOwner : {true, false}) clips.push_back(getCellClip(isOwner, cell));
  for (Clip* clip : clips) {
    if (!clip) continue;
    // Content of an earlier showing is found by its common name, so showing again doesn't stack
    // views.
    if (Node* old = clip->findDescendant(kContent)) old->removeFromParent();
    clip->playFrom(1);
  }
}

void BattleGuessSoulWidget::showSide(const Value& side) {
  const bool isOwner = side["owner"].asFlag();
  // This comes before the boss check, which reads the mode: in a tournament there is no boss.
  if (side["sceneType"].text() == kTournament) _cellMode = "1v1";
  if (!isOwner && isRivalBoss()) return showBoss(side["figure"].asText());

  BattleGuessSoulCell::Slots cells[kCells];
  for (const Value& entry : side["soulInfo"].items()) {
    const int64_t place = entry["pos"].asInt();
    // Place 5 gives cell index 1 and slot 1, so it shares a cell with place 2. Substitutes and
    // places outside 1 to 6 are left out.
    if (!entry["substitute"].asFlag() && place >= 1 && place <= 2 * kCells)
      cells[(place - 1) % kCells][(place - 1) / kCells] = entry;
  }
  const bool isSingle = _cellMode[0] != '6';
  for (int cell = 1; cell <= kCells; ++cell) {
    const Ref<Node> view = BattleGuessSoulCell::createNode();
    view->setName(kContent);
    autoManageObject(make<BattleGuessSoulCell>(view.get()))
        ->setupWithFighters(cells[cell - 1], cell, isSingle, isOwner);
    // With a single hero per cell, the outer two cells stay hidden.
    view->setVisible(!isSingle || cell == 2);
    if (Clip* clip = getCellClip(isOwner, cell)) clip->putInSlot("cell", view);
  }
}

void BattleGuessSoulWidget::showBoss(const std::string& figure) {
  const Value& model = ConfigReader::getRecordById("BattleModel", figure);
  const Ref<Node> picture =
      RoleFactory::createRolePortraitPic(figure.empty() ? "Model_H0XX" : "Model_" + model["Animation"].asText());
  Clip* clip = _clip->getNestedClip("boss");
  if (!picture || !clip) return;
  if (model["EnteranceFlip"].asInt() == 1) picture->setScale(-picture->getScaleX(), picture->getScaleY());
  picture->setName(kContent);
  clip->putInSlot("boss", picture);
  picture->setPosition(picture->getPosition() + Vec2{0, kBossDrop});
}
