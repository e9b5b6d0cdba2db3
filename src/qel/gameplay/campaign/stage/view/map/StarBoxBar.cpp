#include "qel/gameplay/campaign/stage/view/map/StarBoxBar.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/utils/qelAudio.h"

namespace {

// The looks in the order of `StageBoxState`: the node's name, and the letter in the clip's name.
constexpr std::pair<const char*, char> kStarBoxLooks[] = {{"closed", 'a'}, {"ready", 'b'}, {"opened", 'c'}};

const char* getBoxArt(size_t boxesAfter) {
  return boxesAfter == 0 ? "jinxiangdh" : boxesAfter == 1 ? "yinxiangdh" : "tongxiangdh";
}

float getShare(int stars, const BaseStageMap& map) {
  return static_cast<float>(stars) / static_cast<float>(std::max(1, map.getTotalStarCount()));
}

}  // namespace

void StarBoxBar::setupMapBoxView() {
  for (const Ref<Node>& box : std::exchange(_mapBoxes, {})) box->removeFromParent();
  for (size_t index = 0; index < screen().getMap().getMapBoxData().size(); ++index) addBox(index);
  updateMapBoxView();
}

void StarBoxBar::addBox(size_t index) {
  const BaseStageMap& map = screen().getMap();
  const StarBox& starBox = map.getMapBoxData()[index];
  const Node *model = child("bottom_part.box.map_box"), *bar = child("bottom_part.box.progress_bar");
  const Ref<Node> box = _mapBoxes.emplace_back(model->clone());
  box->setName(StringFormat("box{}", index + 1));
  box->setVisible(true);
  box->setPosition(bar->getPosition().x + getShare(starBox.stars, map) * bar->getWidth() - 3, model->getPosition().y);
  box->setText("star_count", std::to_string(starBox.stars));
  model->getParent()->addChild(box);

  Node* chest = box->child("box_rect");
  for (const auto& [name, letter] : kStarBoxLooks) {
    const Ref<Clip> clip =
        Clip::create(StringFormat("{}{}_baoxiangkaiqi", getBoxArt(map.getMapBoxData().size() - index - 1), letter));
    clip->setName(name);
    clip->setScale(0.28f);
    clip->setPosition(chest->getWidth() / 2, chest->getHeight() / 2);
    chest->addChild(clip);
  }
  RedPoint::addTo(chest, [&starBox] { return starBox.boxState == StageBoxState::kCanReceive; });
  GameStyle::setBtnClickEffect(chest, whileAlive([this, index](Node*, TouchEventType) { onClickBox(index); }));
  if (!starBox.bubbleRewardId.empty() && starBox.boxState != StageBoxState::kHasReceived)
    addBubble(*box, starBox.bubbleRewardId);
}

void StarBoxBar::addBubble(Node& box, const std::string& rewardId) {
  const Ref<Node> bubble = child("Panel_rewardbubble")->clone();
  Node* place = bubble->child("Panel_icon");
  const Ref<Node> picture = IconFactory::createRewardPic(StageRewards::getContent(rewardId)[0], place->getWidth());
  if (!picture) return;
  picture->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(picture);
  bubble->setName("bubble");
  bubble->setPosition(box.getWidth() / 2, box.getHeight());
  box.addChild(bubble);
}

void StarBoxBar::updateMapBoxView() {
  const BaseStageMap& map = screen().getMap();
  child<Bar>("bottom_part.box.progress_bar")->setPercent(100 * getShare(map.getCurrentStarCount(), map));
  setText("bottom_part.box.Text_star", StringFormat("{}/{}", map.getCurrentStarCount(), map.getTotalStarCount()));
  for (size_t index = 0; index < _mapBoxes.size(); ++index) showBox(index);
}

void StarBoxBar::showBox(size_t index) {
  Node& box = *_mapBoxes[index];
  const StageBoxState state = screen().getMap().getMapBoxData()[index].boxState;
  for (size_t look = 0; look < std::size(kStarBoxLooks); ++look)
    box.child("box_rect")->child(kStarBoxLooks[look].first)->setVisible(look == static_cast<size_t>(state));
  if (screen().getMap().takeJustReady(index))
    box.runAction(act::sequence({act::delay(0.6f), act::jumpBy(0.6f, {}, 24, 2)}));

  Node* bubble = box.child("bubble");
  if (!bubble) return;
  bubble->stopAllActions();
  bubble->setVisible(state != StageBoxState::kHasReceived);
  bubble->setScale(1, 0);
  if (bubble->isVisible())
    bubble->runAction(
        act::sequence({act::delay(0.8f), act::scaleTo(0.3f, 1), act::delay(3), act::scaleTo(0.3f, 1, 0), act::hide()}));
}

void StarBoxBar::onClickBox(size_t index) {
  qelAudio::play("Se_Click_Open_2");
  BaseStageMap& map = screen().getMap();
  const StarBox& box = map.getMapBoxData()[index];
  if (box.boxState == StageBoxState::kCanReceive)
    return getType() == StageType::kHard ? _boxes->requestHardStageStarReward(map.getId(), box.stars)
                                         : _boxes->requestOpenMapBox(map.getId(), box.stars);
  dispatch(PopupEvent(
      "stagePointBoxView",
      Value::map({{"type", StageBoxType::kMapBox}, {"map", Ref<BaseStageMap>(&map)}, {"boxIndex", index + 1}})));
}
