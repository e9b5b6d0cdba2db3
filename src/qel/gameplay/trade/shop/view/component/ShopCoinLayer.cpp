#include "qel/gameplay/trade/shop/view/component/ShopCoinLayer.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/icons/IconFactory.h"

namespace {

constexpr int kFlyingCoins = 5, kCostLastFrame = 10, kFirstCoinFrame = 3;
constexpr float kCoinWidth = 48;

Clip* addClipAt(Node* layer, std::string_view name, Vec2 worldPoint) {
  const Ref<Clip> clip = Clip::create(name);
  clip->setPosition(layer->convertToNodeSpace(worldPoint));
  layer->addChild(clip);
  return clip.get();
}

Ref<Action> swellAndShrink() { return act::sequence({act::scaleTo(0.07f, 1.1f), act::scaleTo(0.26f, 0.45f)}); }

}  // namespace

void ShopCoinLayer::playCost(const std::string& currency, Vec2 place, Callback<void()> onEnd) {
  Clip* clip = addClipAt(getView(), "costAnim_huobixiaohao", place);
  clip->putInSlot("coin", IconFactory::createSimplePic(currency, kCoinWidth));
  clip->addFrameCallback(kCostLastFrame, [clip, onEnd] {
    clip->stop();
    clip->removeFromParent();
    onEnd();
  });
}

void ShopCoinLayer::fly(Flight flight) {
  Clip* start = addClipAt(child("flights"), "start_huobixiaohao", flight.from);
  start->removeAtEnd();
  start->addFrameCallback(kFirstCoinFrame, whileAlive([this, flight = std::move(flight)] { sendCoin(flight, 1); }));
}

void ShopCoinLayer::sendCoin(const Flight& flight, int number) {
  Node* layer = child("flights");
  const auto coin = make<Node>();
  coin->setCascade(true);
  coin->addChild(IconFactory::createSimplePic(flight.currency, kCoinWidth));
  coin->setPosition(layer->convertToNodeSpace(flight.from));
  layer->addChild(coin);
  const auto sendNext = whileAlive([this, flight, number] {
    if (number < kFlyingCoins) sendCoin(flight, number + 1);
  });
  const auto arrive = whileAlive([this, flight, number] { land(flight, number == kFlyingCoins); });
  coin->runAction(
      act::sequence({act::scaleTo(0.07f, 0.8f), act::call(sendNext), swellAndShrink(),
                     act::spawn({swellAndShrink(), act::moveTo(0.33f, layer->convertToNodeSpace(flight.to))}),
                     act::fadeOut(0.07f), act::call(arrive), act::removeSelf()}));
}

void ShopCoinLayer::land(const Flight& flight, bool isLast) {
  Clip* end = addClipAt(child("flights"), "end_huobixiaohao", flight.to);
  for (const char* slot : {"coin1", "coin2"}) end->putInSlot(slot, IconFactory::createSimplePic(flight.currency, 24));
  if (isLast) end->addEndCallback(flight.onArrived);
  end->removeAtEnd();
}
