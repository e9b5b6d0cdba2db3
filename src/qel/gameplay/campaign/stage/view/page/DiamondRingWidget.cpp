/*
 * Lays a map's diamonds in a closed ring and reveals them one at a time. `showDiamondAnim` must
 * run first, since the other methods index into the list it fills. A tap then goes through `take`
 * to `StageBoxes`, and the answer comes back to `showTaken`, which uncovers the next diamond.
 */
#include "qel/gameplay/campaign/stage/view/page/DiamondRingWidget.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"
#include "qel/utils/qelAudio.h"

void DiamondRingWidget::showDiamondAnim(const BaseStageMap& map) {
  constexpr Vec2 kUp{0, 100}, kRight{100, 0}, kDown{0, -100}, kLeft{-100, 0};
  struct Side {
    int count;
    Vec2 firstStep, step;
  };
  _mapId = map.getId();
  // With 12 diamonds the sides hold 4, 2, 4 and 2. The trail starts at (125, 500), turns at (525,
  // 500), (525, 300) and (125, 300), and ends at (125, 400), where the cursor began.
  const int amount = map.getContinueDiamonds()["amount"].asInt32();
  Vec2 cursor{125, 400};
  for (const Side& side : {Side{amount / 3, kUp, kRight}, Side{amount / 6, kRight, kDown},
                           Side{amount / 3, kDown, kLeft}, Side{amount / 6, kLeft, kUp}})
    for (int i = 0; i < side.count; ++i) addDiamond(cursor = cursor + (i == 0 ? side.firstStep : side.step));
  if (const int taken = map.getContinueDiamondTime(); taken > 0) showDiamondIcon(static_cast<size_t>(taken) + 1);
}

void DiamondRingWidget::addDiamond(Vec2 place) {
  const Ref<Node> diamond = _diamonds.emplace_back(Layouts::load("asset/ui/stage/diamond"));
  diamond->setName(StringFormat("diamond{}", _diamonds.size()));
  diamond->setPosition(place);
  // The size is read after the diamond has joined the list, so the first one gets index 1.
  diamond->addTouchEventListener(whileAlive([this, index = _diamonds.size()](Node*, TouchEventType type) {
    if (type == TouchEventType::kEnded) take(index);
  }));
  getView()->addChild(diamond);
}

void DiamondRingWidget::showDiamondIcon(size_t index) {
  if (index > _diamonds.size() || _diamonds[index - 1]->isVisible()) return;
  _diamonds[index - 1]->setVisible(true);
  _diamonds[index - 1]->runAction(act::sequence({act::fadeIn(0.5f), act::repeatForever(act::jumpBy(2, {}, 20, 4))}));
}

void DiamondRingWidget::take(size_t index) {
  Node& diamond = *_diamonds[index - 1];
  // The mark stops a second tap from sending another request while the first is under way.
  if (diamond.getUserValue("isTapped")) return;
  diamond.setUserValue("isTapped", true);
  _boxes->requestMapDiamond(_mapId, whileAlive([this, index](const Value& rewards) { showTaken(index, rewards); }));
}

void DiamondRingWidget::showTaken(size_t index, const Value& rewards) {
  qelAudio::play("Se_Effect_Reward_Thing");
  Node& diamond = *_diamonds[index - 1];
  diamond.setText("txt_amount", "+" + rewards[0]["amount"].asText());
  diamond.stopAllActions();
  // The node leaves the screen, but its entry stays in the list, so later indexes don't shift.
  diamond.runAction(act::sequence({act::moveBy(0.3f, {0, 50}), act::fadeOut(0.3f), act::removeSelf()}));
  if (index >= _diamonds.size()) return;
  // Because `index` counts from 1, it is also the list position of the next diamond.
  _diamonds[index]->setVisible(true);
  _diamonds[index]->runAction(act::fadeIn(0.3f));
}
