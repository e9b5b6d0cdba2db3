#include "qel/gameplay/clubs/autoChess/view/table/CardMotions.h"

#include "engine/anim/Clip.h"
#include "foundation/Random.h"
#include "qel/assets/Shorthand.h"

namespace {

Ref<Action> wobbleCard(float stepSeconds) {
  const float degrees = Random::shared().random(2) == 1 ? 3 : -3;
  return act::sequence({act::rotateTo(stepSeconds, degrees), act::rotateTo(stepSeconds, 0), act::delay(stepSeconds)});
}

void playOnCard(Node* card, std::string_view clipName, float scale) {
  Clip* clip = ui::addClip(card, clipName);
  clip->setScale(scale);
  clip->removeAtEnd();
}

}  // namespace

Ref<Action> CardMotions::charge(Vec2 home, Vec2 target, Callback<void()> onHit) {
  return act::sequence({act::scaleTo(0.2f, 0.8f), act::easeSineIn(act::moveTo(0.1f, target)),
                        act::call(std::move(onHit)), act::moveTo(0.1f, home), act::scaleTo(0.1f, 0.7f)});
}

void CardMotions::showHit(Node* card) {
  playOnCard(card, "hit_zhanpai", 0.7f);
  card->runAction(wobbleCard(0.05f));
}

void CardMotions::die(Node* card) {
  playOnCard(card, "buff_zhanshabuff", 1.3f);
  card->runAction(act::sequence({wobbleCard(0.1f), act::fadeOut(0.5f)}));
}
