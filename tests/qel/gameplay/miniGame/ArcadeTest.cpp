namespace {

constexpr double kArcadeFrame = 1.0 / 30;

// How bad it is to fly to that height: what will cross it soon, less what can be shot or gathered there.
float judgeHeight(PlaneWarController& flight, float y, const std::map<const void*, Vec2>& before) {
  const Vec2 own{flight.getPlayer()->getPositionX(), flight.getPlayer()->getPositionY()};
  float badness = std::abs(y - own.y) / 100;
  const auto weighDanger = [&](const PlaneMember& thing) {
    const auto seen = before.find(&thing);
    const Vec2 pace = seen == before.end() ? Vec2{} : thing.getMiddle() - seen->second;
    for (float frame = 1; frame < 22; ++frame) {
      const Vec2 apart = thing.getMiddle() + pace * frame - Vec2{own.x, own.y + std::clamp(y - own.y, -20 * frame, 20 * frame)};
      const Rect box = thing.getBoundingBox();
      if (std::abs(apart.x) < box.width / 2 + 40 && std::abs(apart.y) < box.height / 2 + 26) badness += 10000 / frame;
    }
  };
  for (const Ref<PlaneBullet>& bullet : flight.getEnemyFactory().getBulletFactory().getBulletList()) weighDanger(*bullet);
  for (const Ref<PlaneEnemy>& enemy : flight.getEnemyFactory().getEnemyList()) {
    const bool isPlane = PlaneWarConfig::isPlaneEnemy(enemy->getEnemyType());
    if (isPlane) weighDanger(*enemy);
    if (enemy->getMiddle().x > own.x && std::abs(enemy->getMiddle().y - y) < 22) badness -= isPlane ? 5 : 12;
  }
  return badness;
}

}  // namespace

void ArcadeTest::enterGame(const std::string& card) {
  open("miniGameView");
  tapAndWait("cards." + card);
}

void ArcadeTest::playFrame(const Callback<void()>& eachFrame) {
  eachFrame();
  Stage::step(kArcadeFrame);
  if (++_frames % 30 == 0) server->shiftClock(1);
  if (_frames % 60 == 0 && std::getenv("ARCADE_FILM"))
    takePicture(StringFormat("{}_{:03}", testing::UnitTest::GetInstance()->current_test_info()->name(), _frames / 60));
}

void ArcadeTest::playFor(double seconds, const Callback<void()>& eachFrame) {
  for (; seconds > 0; seconds -= kArcadeFrame) playFrame(eachFrame);
}

void ArcadeTest::playToTheEnd(const Callback<void()>& eachFrame) {
  for (int frame = 0; frame < 200 * 30 && !scene().getPopupViewAtIndex(-1); ++frame) playFrame(eachFrame);
  waitForServer();
  step(2);
}

void ArcadeTest::press(Vec2 place) {
  Stage::touch(TouchEventType::kBegan, place);
  Stage::touch(TouchEventType::kEnded, place);
}

void ArcadeTest::fly() {
  PlaneWarGameMediator* game = topScreen<PlaneWarBaseMediator>().getGame();
  if (!game || !game->getPlayer() || game->isGameOver()) return;
  PlaneWarController& flight = *game->getController();
  float best = 0, least = 1e9f;
  for (float y = 40; y <= 600; y += 20)
    if (const float badness = judgeHeight(flight, y, _flyersBefore); badness < least) std::tie(best, least) = std::pair(y, badness);
  _flyersBefore.clear();
  for (const auto& bullet : flight.getEnemyFactory().getBulletFactory().getBulletList()) _flyersBefore[bullet.get()] = bullet->getMiddle();
  for (const auto& enemy : flight.getEnemyFactory().getEnemyList()) _flyersBefore[enemy.get()] = enemy->getMiddle();
  const Vec2 finger{500, 300}, way{0, std::clamp(best - game->getPlayer()->getPositionY(), -20.f, 20.f)};
  Stage::touch(TouchEventType::kBegan, finger);
  Stage::touch(TouchEventType::kMoved, finger + way);
  Stage::touch(TouchEventType::kEnded, finger + way);
}

void ArcadeTest::swim() {
  const DeepSeaDive& dive = topScreen<FlappyBirdMediator>().getDive();
  const auto next = std::ranges::find(dive.getReefs(), false, &DeepSeaDive::Reef::isPassed);
  const float height = next == dive.getReefs().end() ? 340 : next->gapMiddle;
  if (!dive.hasBegun() || dive.getDiverY() + dive.getRise() / 30 < height - 42) press({600, 300});
}

// Four taps a second.
void ArcadeTest::popBubbles() {
  const auto& bubbles = topScreen<ProposalMediator>().getController().getEnemyFactory().getEnemyList();
  if (_frames % 8 == 0 && !bubbles.empty()) press(node("main.role_btn.spawnArea").convertToWorldSpace(bubbles[0]->pos));
}

// He strikes whoever is about to reach him, and in the show time plays all that he has.
void ArcadeTest::run() {
  const auto& screen = topScreen<NewBreakoutMediator>();
  const NewBreakoutRoleObject& hero = screen.getHero();
  const auto pressLane = [this](kBreakoutRoad road) { press({600, 390 - 65 * static_cast<float>(road)}); };
  const bool isShowTime = screen.getPhase() == NewBreakoutMediator::Phase::kShowTime;
  if (isShowTime) pressLane(kBreakoutRoad::kCenter);
  if (isShowTime && _frames % 10 == 0) StageProbe::tap(node(StringFormat("hand.card_{}", 1 + _frames / 10 % 3)));
  if (!node("hand.btn_unique").isGray()) StageProbe::tap(node("hand.btn_unique"));
  if (hero.getRoleState() != kRoleStatus::kNormal) return;
  for (const Ref<BreakoutEnemy>& enemy : screen.getWaves().getEnemyList()) {
    const float ahead = enemy->getFigureX() - hero.getX();
    if (!enemy->isLive() || ahead < 0 || ahead > 200) continue;
    if (enemy->getRoad() != hero.getRoad()) pressLane(enemy->getRoad());
    return pressLane(enemy->getRoad());
  }
}

void ArcadeTest::jumpOver(size_t pillars) {
  auto& screen = topScreen<JumpClubMediator>();
  for (JumpCourse& course = screen.getCourse(); !course.isOver() && course.getPillarIndex() < pillars + 5;) {
    const JumpCourse::Pillar next = course.getPillar(course.getPillarIndex() + 1);
    const int tooShort = course.getPillarIndex() < pillars ? 0 : next.width / 2 + 15;
    Stage::touch(TouchEventType::kBegan, {600, 400});
    for (double held = 0; JumpCourse::getLength(held) < next.x - course.getHeroX() - tooShort - 7; held += kArcadeFrame)
      playFrame({});
    Stage::touch(TouchEventType::kEnded, {600, 400});
    playFor(1);
  }
  playToTheEnd();
}
