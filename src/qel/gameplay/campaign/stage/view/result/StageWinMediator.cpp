/*
 * Plays the settlement after a win as one main clip, whose frames trigger the rest. Gains are put
 * into the clip at once, items arrive from frame 45, the star conditions start at frame 40 in a
 * nested clip, and taps count from frame 65. Closing reports the end of the animation if that
 * hasn't happened yet, and then the end of the battle. In the battle scene it also switches to the
 * main scene.
 */
#include "qel/gameplay/campaign/stage/view/result/StageWinMediator.h"

#include <algorithm>

#include "engine/anim/Clip.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/TapAnywhere.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

namespace {

// These frames and `kItemFrames` count in the main clip, but `kConditionFrames` count in the
// nested clip "con", which starts at `kConditionsFrame`.
constexpr int kConditionsFrame = 40, kTapFrame = 65;
constexpr int kItemFrames[] = {45, 48, 51, 53, 54};
constexpr int kConditionFrames[] = {1, 5, 10};
constexpr int kFramesUntilStar = 10;
constexpr size_t kMostUnscrolledItems = 4;
constexpr float kItemStep = 113, kItemScale = 0.8f;

// The callback holds a plain pointer, because a `Ref` stored inside the clip itself would keep the
// clip alive forever.
Ref<Clip> playOnce(std::string_view name) {
  Ref<Clip> clip = Clip::create(name);
  clip->addEndCallback([clip = clip.get()] { clip->stop(); });
  return clip;
}

}  // namespace

void StageWinMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  letTapAnywhere(*this);
  _point = _stageSystem->getPointById(data["pointId"].text());
  _settlement = data["data"];
  // Without a point nothing is animated, so no frame would ever allow taps. They are allowed here,
  // or the player couldn't tap the popup away.
  if (!_point) return acceptTaps();
  setupView();
  qelAudio::stopAll(AudioType::kMusic);
  qelAudio::play("Mus_Battle_Win");
}

void StageWinMediator::setupView() {
  // There is a clip for one, two and three conditions. A count of 0 takes "win1", and 5 takes
  // "win3".
  const int conditions = std::clamp(_point->getTotalStarCount(), 1, 3);
  const Ref<Clip> clip = playOnce(StringFormat("win{}_zhandoujiesuan2", conditions));
  child("main.clip")->addChild(clip);
  _clip = clip.get();
  // Holds the conditions at their first frame until `showConditions` plays them.
  _clip->getNestedClip("con")->stopAt(1);
  _clip->addFrameCallback(kConditionsFrame, bind(&StageWinMediator::showConditions));
  _clip->addFrameCallback(kTapFrame, bind(&StageWinMediator::acceptTaps));
  _clip->addEndCallback(bind(&StageWinMediator::reportEnd));
  showGains();
  if (const Value& items = _settlement["rewards"]["itemRewards"]; !items.empty()) showItems(items);
}

void StageWinMediator::showGains() {
  Node* gains = child("main.gains");
  gains->setText("txt_level", std::to_string(_developSystem->getPlayer()->getLevel()));
  gains->setText("txt_exp", _settlement["rewards"]["playerExp"].asText());
  gains->setText("txt_gold", _settlement["rewards"]["goldReward"].asText());
  _clip->putInSlot("jiangli", Ref<Node>(gains));
}

// The first five items each arrive in a clip of their own at their frame. Further ones are put
// into the row at once: with 7 items, indexes 0 to 4 are animated and 5 and 6 are not. The whole
// area stays hidden until frame 45, so these aren't seen early.
void StageWinMediator::showItems(const Value& items) {
  Node* row = makeItemRow(items.size());
  _clip->addFrameCallback(kItemFrames[0], whileAlive([this] { child("main.items")->setVisible(true); }));
  for (size_t i = 0; i < items.size(); ++i) {
    const Ref<IconWidget> icon = IconFactory::createRewardIcon(items[i], {.isWidget = true});
    if (!icon) continue;
    icon->setScale(kItemScale);
    // With more than four items the row scrolls, so the icons must let touches through to the
    // scroll view.
    IconFactory::bindTouchHander(icon.get(), this, items[i],
                                 {.needDelay = true, .swallowTouches = items.size() <= kMostUnscrolledItems});
    // The middle of the item's slot: 56.5 for the first item, 169.5 for the second.
    const Vec2 place{kItemStep * (static_cast<float>(i) + 0.5f), row->getHeight() / 2};
    if (i >= std::size(kItemFrames)) {
      icon->setPosition(place);
      row->addChild(icon);
      continue;
    }
    // The callback's `Ref` keeps the icon alive until its frame comes, as it has no parent before
    // that.
    _clip->addFrameCallback(kItemFrames[i], [row, icon, place] {
      const Ref<Clip> arrival = playOnce("wupin_zhandoujiesuan2");
      arrival->putInSlot("icon1", icon);
      arrival->setPosition(place);
      row->addChild(arrival);
    });
  }
}

// Returns the node that takes the icons: the plain row for up to four items, else the inside of
// the scroll view. Both get the same size, such as 678 wide for 6 items.
Node* StageWinMediator::makeItemRow(size_t count) {
  auto* scroll = child<ScrollView>("main.items.scroll");
  Node* row = child("main.items.row");
  row->setContentSize({kItemStep * static_cast<float>(count), row->getHeight()});
  scroll->setVisible(count > kMostUnscrolledItems);
  if (!scroll->isVisible()) return row;
  scroll->setInnerContainerSize(row->getContentSize());
  return scroll->getInnerContainer();
}

void StageWinMediator::showConditions() {
  Clip* conditions = _clip->getNestedClip("con");
  conditions->addEndCallback([conditions] { conditions->stop(); });
  const size_t count = std::min<size_t>(std::size(kConditionFrames), _point->getTotalStarCount());
  for (size_t i = 0; i < count; ++i)
    conditions->addFrameCallback(kConditionFrames[i], whileAlive([=, this] { showCondition(*conditions, i); }));
  // Played last, because the first condition is due at frame 1 and its callback must be in place
  // by then.
  conditions->playFrom(1);
}

// Star keys and slots count from 1, `index` from 0. Index 1 reads star "2" and fills "con2" at
// frame 5. If the star is won, its sound follows at frame 15.
void StageWinMediator::showCondition(Clip& conditions, size_t index) {
  const bool isMet = _settlement["stars"].has(std::to_string(index + 1));
  const Ref<Clip> star = playOnce(isMet ? "starwin_zhandoujiesuan2" : "starlose_zhandoujiesuan2");
  star->setName(isMet ? "win" : "lose");
  star->setText("txt_condition", _point->describeStar(static_cast<int>(index) + 1));
  conditions.getSlot(StringFormat("con{}", index + 1))->addChild(star);
  if (isMet)
    conditions.addFrameCallback(kConditionFrames[index] + kFramesUntilStar,
                                [] { qelAudio::play("Se_Effect_Win_Star"); });
}

void StageWinMediator::acceptTaps() {
  _acceptsTaps = true;
  child("main.txt_continue")->setVisible(true);
}

// Runs at the end of the clip and again from `close`. The flag lets the notice out just once.
void StageWinMediator::reportEnd() {
  acceptTaps();
  if (!std::exchange(_hasReportedEnd, true)) notifyWaiting(*this, "stage_win_anim_end");
}

void StageWinMediator::onTouchMaskLayer() {
  if (_acceptsTaps) QelPopupViewMediator::onTouchMaskLayer();
}

void StageWinMediator::close(const Value& data) {
  if (isClosing()) return;
  // A player may tap from frame 65, before the clip has ended. Whoever waits for the end of the
  // animation is told here, ahead of "battle_finish".
  reportEnd();
  Value wayBack = Value::map({{"viewName", "homeView"}});
  if (_point)
    wayBack.set("stageType", _point->getType())
        .set("mapIndex", _point->getOwner()->getIndex())
        .set("showPass", _point->getType() == StageType::kMain);
  if (getCurrentSceneMediator()->getViewName() == "battleScene")
    dispatch(SceneEvent(EVT_SWITCH_SCENE, "mainScene", {}, wayBack));
  notifyWaiting(*this, "battle_finish");
  QelPopupViewMediator::close(data);
}
