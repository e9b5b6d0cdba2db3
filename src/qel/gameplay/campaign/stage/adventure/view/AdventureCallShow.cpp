/*
 * Plays a short scene in which friends run across the road past a row of boxes. play() clears the
 * view, places the boxes, sends off the friends and schedules the two callbacks. Nothing detects a
 * meeting of friend and box: each burst is timed in advance from the running speed, so positions
 * and speed have to be changed together.
 */
#include "qel/gameplay/campaign/stage/adventure/view/AdventureCallShow.h"

#include "engine/anim/Clip.h"
#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/stage/adventure/view/AdventureLook.h"
#include "qel/utils/qelAudio.h"

namespace {

// The friends cross the road at an even pace; a box bursts as the first of them comes to it.
constexpr float kRunFrom = -420, kRunTo = 1400, kRunSpeed = 620;
// A box bursts when the first friend is still 70 short of its middle.
constexpr float kFirstBoxX = 250, kLastBoxX = 760, kFriendsReach = 70;

}  // namespace

void AdventureCallShow::play(const Script& script) {
  // The run covers 1820 at a speed of 620, which takes about 2.9 seconds.
  constexpr float kSeconds = (kRunTo - kRunFrom) / kRunSpeed;
  getView()->removeAllChildren();
  const size_t count = script.boxIds.size();
  for (size_t i = 0; i < count; ++i) {
    // Each box stands in the middle of an equal share of the 510 between the limits. Three boxes
    // get 170 each and stand at 335, 505 and 675.
    const float x = kFirstBoxX + (kLastBoxX - kFirstBoxX) * (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
    // The box at 335 bursts after (335 - 70 + 420) / 620, about 1.1 seconds. `contents` needs an
    // entry for each box id.
    addBox(script.boxIds[i], script.contents[i], x, (x - kFriendsReach - kRunFrom) / kRunSpeed);
  }
  addFriends(kSeconds);
  getView()->runAction(act::sequence(
      {act::delay(kSeconds / 2), act::call(script.onMidway), act::delay(kSeconds / 2), act::call(script.onEnd)}));
}

void AdventureCallShow::addFriends(float seconds) {
  Vec2 start{kRunFrom, 10};
  for (const Value& modelId : ConfigReader::getConfigValue("Adventure_Friends").items()) {
    const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(modelId.text());
    figure->getAnim()->play("run", true);
    figure->setPosition(start);
    figure->runAction(act::sequence({act::moveBy(seconds, {kRunTo - kRunFrom, 0}), act::removeSelf()}));
    getView()->addChild(figure);
    // The next friend starts further back and lower. As all cover the same distance in the same
    // time, the gaps between them stay the same.
    start = start - Vec2{110, 22};
  }
}

void AdventureCallShow::addBox(const Value& boxId, const Value& contents, float x, float burstsAfter) {
  constexpr float kDrop = 260;
  const Ref<Clip> box = AdventureLook::createBox(
      ConfigReader::getDataByNameIdAndKey("StageAdventureBox", boxId.asText(), "Quality").asInt32());
  box->setPosition(x, 34 + kDrop);
  getView()->addChild(box);
  const auto burst = whileAlive([this, contents, x] {
    qelAudio::play("Se_Effect_Reward_Thing");
    const Ref<Clip> blast = Clip::create("crit_fight");
    blast->setPosition(x, 40);
    blast->removeAtEnd();
    getView()->addChild(blast);
    // Of several rewards only the first is shown; a box without rewards just bursts.
    if (contents.empty()) return;
    const Ref<IconWidget> prize = IconFactory::createRewardIcon(contents[0], {.width = 76});
    prize->setPosition(x, 40);
    prize->runAction(
        act::sequence({act::easeBackOut(act::moveBy(0.35f, {0, 200})), act::delay(0.9f), act::removeSelf()}));
    getView()->addChild(prize, 1);
  });
  // The fall and the wait run side by side, so `burstsAfter` counts from the start of the scene
  // and includes the 0.3 seconds of falling.
  box->runAction(act::spawn({act::easeSineIn(act::moveBy(0.3f, {0, -kDrop})),
                             act::sequence({act::delay(burstsAfter), act::call(burst), act::removeSelf()})}));
}
