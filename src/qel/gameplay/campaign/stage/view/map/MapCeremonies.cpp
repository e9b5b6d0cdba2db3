#include "qel/gameplay/campaign/stage/view/map/MapCeremonies.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/view/map/StageMapPages.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "vosk/Injector.h"

Node* MapCeremonies::addToMiddle(const Ref<Node>& node) {
  constexpr int kAboveAll = 999;
  node->setPosition(getView()->getWidth() / 2, getView()->getHeight() / 2);
  getView()->addChild(node, kAboveAll);
  return node.get();
}

// ---- a new map

void MapCeremonies::runReservedNewMapAnim() {
  if (!_allPassLayer && _mapNews->hasNewMapAnim(getType(), getMapIndex()) && !std::exchange(_newMapAnimShow, true))
    showNewMapOpenAnim();
}

void MapCeremonies::showNewMapOpenAnim() {
  qelAudio::play("Se_Effect_New_Chapter");
  const Ref<Clip> clip = Clip::create("zongDH_xinzhangjiekaiqi");
  setText("Panel_new_name.Text_name", screen().getMap().getName());
  setText("Panel_new.Text_3", std::to_string(getMapIndex()));
  for (const auto& [slot, panel] :
       {std::pair("stage", child("Panel_new")), std::pair("shownew", child("Panel_new_name"))}) {
    panel->setVisible(true);
    clip->putInSlot(slot, Ref<Node>(panel));
  }
  clip->setName("new_map");
  clip->stop();
  clip->setVisible(false);
  clip->addEndCallback(whileAlive([this, type = getType(), mapIndex = getMapIndex()] {
    _mapNews->setNewMapAnim(type, mapIndex);
    notifyWaiting(*this, "exit_stage_new_map_anim");
  }));
  clip->removeAtEnd();
  // The map may have opened behind popups, by a level-up during a sweep. The clip waits until they are closed.
  addToMiddle(clip)->schedule(whileAlive([this, clip = clip.get()](float) {
                                const auto scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
                                if (clip->isVisible() || scene->getPopupViewAtIndex(-1)) return;
                                clip->setVisible(true);
                                clip->playFrom(1);
                              }),
                              0.3f);
}

// ---- a passed map

void MapCeremonies::showPointAllPaseAnim(Callback<void()> done) {
  constexpr float kLongestSeconds = 10;
  const auto layer = make<Node>();
  layer->setName("all_pass");
  layer->setAnchorPoint({0.5f, 0.5f});
  layer->setContentSize({2400, 1400});
  layer->setTouchEnabled(true);
  _allPassLayer = WeakRef<Node>(addToMiddle(layer));
  _afterAllPass = [this, done, type = getType(), mapIndex = getMapIndex()] {
    notifyWaiting(*this, "stage_point_all_pass_anim_end");
    _mapNews->setAllPassAnim(type, mapIndex);
    done();
  };
  layer->runAction(act::sequence({act::delay(kLongestSeconds), act::call(bind(&MapCeremonies::endAllPass))}));
  StageMapRouteWidget* route = screen().getPages().getShownPage().getRoute();
  if (!route) return playAllPass();
  route->showPointAllPaseAnim(bind(&MapCeremonies::playAllPass));
}

void MapCeremonies::playAllPass() {
  constexpr int kFlowersFrame = 3;
  if (!_allPassLayer || !_allPassLayer->isRunning()) return;
  qelAudio::play("Se_Alert_Congratulate");
  const Ref<Clip> clip = Clip::create("tongguan_zhangjietongguo");
  clip->setPosition(_allPassLayer->getWidth() / 2, _allPassLayer->getHeight() / 2);
  _allPassLayer->addChild(clip);
  clip->addFrameCallback(kFlowersFrame, whileAlive([this] {
                           const Ref<Clip> flowers = Clip::create("flowers_zhangjietongguo");
                           flowers->removeAtEnd();
                           addToMiddle(flowers);
                         }));
  clip->addEndCallback(bind(&MapCeremonies::endAllPass));
}

void MapCeremonies::endAllPass() {
  if (const WeakRef<Node> layer = std::exchange(_allPassLayer, {})) layer->removeFromParent();
  std::exchange(_afterAllPass, {})();
}
