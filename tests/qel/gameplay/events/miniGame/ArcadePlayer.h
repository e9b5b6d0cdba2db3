#pragma once

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "engine/nodes/Node.h"
#include "engine/stage/Stage.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Format.h"
#include "qel/gameplay/events/miniGame/model/DeepSeaDive.h"
#include "qel/gameplay/events/miniGame/model/breakout/Breakout.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneBulletFactory.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneEnemy.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneMember.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarConfig.h"
#include "qel/gameplay/events/miniGame/model/plane/PlaneWarController.h"
#include "qel/gameplay/events/miniGame/view/breakout/BreakoutEnemy.h"
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutMediator.h"
#include "qel/gameplay/events/miniGame/view/breakout/NewBreakoutRoleObject.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarBaseMediator.h"
#include "qel/gameplay/events/miniGame/view/plane/PlaneWarGameMediator.h"
#include "qel/gameplay/events/miniGame/view/small/FlappyBirdMediator.h"
#include "qel/gameplay/events/miniGame/view/small/JumpClubMediator.h"
#include "qel/gameplay/events/miniGame/view/small/ProposalMediator.h"
#include "qel/rules/miniGame/JumpCourse.h"
#include "vosk/Mediator.h"

// Plays any of the arcade's games through touches, for tests and for the benchmark.
class ArcadePlayer {
 public:
  // Plays one frame of whatever game is on the screen.
  void play(Mediator* screen);
  static void press(Vec2 place);

  // From this pillar on, every jump is too short. The first pillar is 0.
  size_t pillarsToJump = 1000;

 private:
  float judgeHeight(PlaneWarController& flight, float y) const;
  void fly(PlaneWarBaseMediator& screen);
  void swim(FlappyBirdMediator& screen);
  void popBubbles(ProposalMediator& screen);
  void run(NewBreakoutMediator& screen);
  void jump(JumpClubMediator& screen);

  int _frames = 0, _heldFrames = 0;
  // The places of everything that flies, one frame ago.
  std::map<const void*, Vec2> _flyersBefore;
};

inline void ArcadePlayer::play(Mediator* screen) {
  ++_frames;
  if (auto* sky = dynamic_cast<PlaneWarBaseMediator*>(screen)) fly(*sky);
  if (auto* sea = dynamic_cast<FlappyBirdMediator*>(screen)) swim(*sea);
  if (auto* garden = dynamic_cast<ProposalMediator*>(screen)) popBubbles(*garden);
  if (auto* street = dynamic_cast<NewBreakoutMediator*>(screen)) run(*street);
  if (auto* pillars = dynamic_cast<JumpClubMediator*>(screen)) jump(*pillars);
}

// Returns how bad it is to fly at this height. Whatever will soon cross it counts against it, and whatever can be shot
// or gathered there counts for it.
inline float ArcadePlayer::judgeHeight(PlaneWarController& flight, float y) const {
  const Vec2 own{flight.getPlayer()->getPositionX(), flight.getPlayer()->getPositionY()};
  float badness = std::abs(y - own.y) / 100;
  const auto weighDanger = [&](const PlaneMember& thing) {
    const auto seen = _flyersBefore.find(&thing);
    const Vec2 pace = seen == _flyersBefore.end() ? Vec2{} : thing.getMiddle() - seen->second;
    for (float frame = 1; frame < 22; ++frame) {
      const Vec2 apart =
          thing.getMiddle() + pace * frame - Vec2{own.x, own.y + std::clamp(y - own.y, -20 * frame, 20 * frame)};
      const Rect box = thing.getBoundingBox();
      if (std::abs(apart.x) < box.width / 2 + 40 && std::abs(apart.y) < box.height / 2 + 26) badness += 10000 / frame;
    }
  };
  for (const Ref<PlaneBullet>& bullet : flight.getEnemyFactory().getBulletFactory().getBulletList())
    weighDanger(*bullet);
  for (const Ref<PlaneEnemy>& enemy : flight.getEnemyFactory().getEnemyList()) {
    const bool isPlane = PlaneWarConfig::isPlaneEnemy(enemy->getEnemyType());
    if (isPlane) weighDanger(*enemy);
    if (enemy->getMiddle().x > own.x && std::abs(enemy->getMiddle().y - y) < 22) badness -= isPlane ? 5 : 12;
  }
  return badness;
}

inline void ArcadePlayer::press(Vec2 place) {
  Stage::touch(TouchEventType::kBegan, place);
  Stage::touch(TouchEventType::kEnded, place);
}

inline void ArcadePlayer::fly(PlaneWarBaseMediator& screen) {
  PlaneWarGameMediator* game = screen.getGame();
  if (!game || !game->getPlayer() || game->isGameOver()) return;
  PlaneWarController& flight = *game->getController();
  float best = 0, least = 1e9f;
  for (float y = 40; y <= 600; y += 20)
    if (const float badness = judgeHeight(flight, y); badness < least) std::tie(best, least) = std::pair(y, badness);
  _flyersBefore.clear();
  for (const auto& bullet : flight.getEnemyFactory().getBulletFactory().getBulletList())
    _flyersBefore[bullet.get()] = bullet->getMiddle();
  for (const auto& enemy : flight.getEnemyFactory().getEnemyList()) _flyersBefore[enemy.get()] = enemy->getMiddle();
  const Vec2 finger{500, 300}, way{0, std::clamp(best - game->getPlayer()->getPositionY(), -20.f, 20.f)};
  Stage::touch(TouchEventType::kBegan, finger);
  Stage::touch(TouchEventType::kMoved, finger + way);
  Stage::touch(TouchEventType::kEnded, finger + way);
}

inline void ArcadePlayer::swim(FlappyBirdMediator& screen) {
  const DeepSeaDive& dive = screen.getDive();
  const auto next = std::ranges::find(dive.getReefs(), false, &DeepSeaDive::Reef::isPassed);
  const float height = next == dive.getReefs().end() ? 340 : next->gapMiddle;
  if (!dive.hasBegun() || dive.getDiverY() + dive.getRise() / 30 < height - 42) press({600, 300});
}

// Taps about four times a second.
inline void ArcadePlayer::popBubbles(ProposalMediator& screen) {
  const auto& bubbles = screen.getController().getEnemyFactory().getEnemyList();
  if (_frames % 8 == 0 && !bubbles.empty())
    press(screen.getView()->child("main.role_btn.spawnArea")->convertToWorldSpace(bubbles[0]->pos));
}

// Strikes each enemy who is about to reach the runner. Once the boss is caught, strikes the boss and uses all cards.
inline void ArcadePlayer::run(NewBreakoutMediator& screen) {
  const NewBreakoutRoleObject& hero = screen.getHero();
  const auto pressLane = [](kBreakoutRoad road) { press({600, 390 - 65 * static_cast<float>(road)}); };
  const bool isShowTime = screen.getPhase() == NewBreakoutMediator::Phase::kShowTime;
  if (isShowTime) pressLane(kBreakoutRoad::kCenter);
  if (isShowTime && _frames % 10 == 0)
    StageProbe::tap(*screen.getView()->child(StringFormat("hand.card_{}", 1 + _frames / 10 % 3)));
  if (Node* unique = screen.getView()->child("hand.btn_unique"); !unique->isGray()) StageProbe::tap(*unique);
  if (hero.getRoleState() != kRoleStatus::kNormal) return;
  for (const Ref<BreakoutEnemy>& enemy : screen.getWaves().getEnemyList()) {
    const float ahead = enemy->getFigureX() - hero.getX();
    if (!enemy->isLive() || ahead < 0 || ahead > 200) continue;
    if (enemy->getRoad() != hero.getRoad()) pressLane(enemy->getRoad());
    return pressLane(enemy->getRoad());
  }
}

inline void ArcadePlayer::jump(JumpClubMediator& screen) {
  if (!screen.isReadyToJump()) return;
  JumpCourse& course = screen.getCourse();
  const JumpCourse::Pillar next = course.getPillar(course.getPillarIndex() + 1);
  const int tooShort = course.getPillarIndex() < pillarsToJump ? 0 : next.width / 2 + 15;
  if (_heldFrames == 0) Stage::touch(TouchEventType::kBegan, {600, 400});
  if (JumpCourse::getLength(_heldFrames++ / 30.0) < next.x - course.getHeroX() - tooShort - 7) return;
  Stage::touch(TouchEventType::kEnded, {600, 400});
  _heldFrames = 0;
}
