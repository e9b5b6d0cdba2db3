/*
 * Watches touches on the whole stage from injection to disposal and adds a short clip to the
 * active scene's effect layer for each one that begins.
 */
#include "qel/utils/TouchEffectWidget.h"

#include "engine/anim/Clip.h"
#include "engine/files/UserDefaults.h"
#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "vosk/Injector.h"

namespace {

// Stored as true when the player has switched the effect off in the settings.
constexpr const char* kIsOff = "setting_Toucheffect";

}  // namespace

void TouchEffectWidget::userInject() {
  _observer = Stage::addTouchObserver(whileAlive([this](TouchEventType type, Vec2 place) {
    // The setting is read at each touch, so a change counts from the next touch on.
    if (type == TouchEventType::kBegan && !UserDefaults::getFlag(kIsOff)) show(place);
  }));
}

void TouchEffectWidget::onDispose() {
  Stage::removeTouchObserver(_observer);
  Injectable::onDispose();
}

void TouchEffectWidget::show(Vec2 place) {
  // Looked up each time because the active scene changes while this object stays.
  Ref<BaseSceneMediator> scene = getInjector()->getInstance<BaseSceneMediator>("activeScene");
  Node* layer = scene ? scene->getLayer(SceneLayer::kTouchEffect) : nullptr;
  if (!layer) return;
  Ref<Clip> flash = Clip::create("dianjikapaidh_dianjikapaifankui");
  flash->setScale(0.5f);
  flash->setPosition(layer->convertToNodeSpace(place));
  // Without this, finished flashes would pile up on the layer.
  flash->removeAtEnd();
  layer->addChild(flash);
}
