#include "qel/gameplay/events/miniGame/model/proposal/ProposalEnemyFactory.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/ProposalPoint.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalConfig.h"
#include "qel/gameplay/events/miniGame/model/proposal/ProposalController.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"
#include "qel/utils/qelAudio.h"

ProposalEnemyFactory::ProposalEnemyFactory(Node* mainPanel, Value waveArray, Value loveArray,
                                           ProposalController& controller)
    : _mainPanel(mainPanel),
      _area(mainPanel->child(ProposalConfig::kSpawnArea)),
      _controller(controller),
      _waves{std::move(waveArray)},
      _love{std::move(loveArray)} {
  _area->addChild(_bursts, 20);
}

const ProposalPoint& ProposalEnemyFactory::getPointData() const { return _controller.getPointData(); }

void ProposalEnemyFactory::build() {
  _waves = {_waves.groupIds};
  _love = {_love.groupIds};
  _isInLove = false;
}

void ProposalEnemyFactory::pause() {
  _isRunning = false;
  for (const Ref<ProposalEnemy>& bubble : _enemies) bubble->pause();
}

void ProposalEnemyFactory::resume() {
  _isRunning = true;
  for (const Ref<ProposalEnemy>& bubble : _enemies) bubble->resume();
}

void ProposalEnemyFactory::endGame() {
  _isRunning = false;
  for (const Ref<ProposalEnemy>& bubble : std::exchange(_enemies, {})) bubble->remove();
}

void ProposalEnemyFactory::update(double seconds) {
  constexpr double kLoveDensity = 3;
  if (!_isRunning) return;
  for (const Ref<ProposalEnemy>& bubble : std::vector(_enemies)) bubble->update(seconds);
  Stream& stream = _isInLove ? _love : _waves;
  if ((stream.wait -= seconds * (_isInLove ? kLoveDensity : 1)) <= 0) sendNext(stream);
}

void ProposalEnemyFactory::sendNext(Stream& stream) {
  constexpr size_t kRepeatedGroups = 5;
  if (!stream.group) {
    const size_t count = stream.groupIds.size();
    if (stream.nextGroup >= count) stream.nextGroup = count - std::min(count, kRepeatedGroups);
    stream.group.emplace(stream.groupIds[stream.nextGroup++].asText());
    stream.group->firstCreateEnemy();
    stream.bubblesSent = 0;
  }
  addBubble(stream.group->getEnemyIdByIndex(++stream.bubblesSent));
  const bool isLast = stream.bubblesSent >= stream.group->getEnemyCount();
  stream.wait = isLast ? stream.group->getCurGroupSleepTime() : stream.group->getNextGroupSleepTime();
  if (isLast) stream.group.reset();
}

void ProposalEnemyFactory::addBubble(const std::string& id) {
  const auto bubble = make<ProposalEnemy>(id, *this);
  bubble->pos = findFreePlace();
  bubble->addToParent(_mainPanel.get(), bubble->pos);
  _enemies.push_back(bubble);
}

Vec2 ProposalEnemyFactory::findFreePlace() const {
  constexpr float kLeastDistance = 90, kMargin = 48;
  constexpr int kMostTries = 60;
  const auto draw = [](float length) {
    return kMargin + static_cast<float>(Random::shared().random()) * (length - 2 * kMargin);
  };
  Vec2 place;
  const auto isTooNear = [&place](const Ref<ProposalEnemy>& bubble) {
    return std::hypot(bubble->pos.x - place.x, bubble->pos.y - place.y) < kLeastDistance;
  };
  for (int tries = 0; tries < kMostTries; ++tries) {
    place = {draw(_area->getWidth()), draw(_area->getHeight())};
    if (std::ranges::none_of(_enemies, isTooNear)) break;
  }
  return place;
}

void ProposalEnemyFactory::removeEnemy(ProposalEnemy& bubble, bool isPopped) {
  const Ref<ProposalEnemy> keep(&bubble);
  std::erase(_enemies, keep);
  bubble.remove();
  if (!isPopped) return;
  showPop(bubble);
  _controller.addPoint(bubble);
}

void ProposalEnemyFactory::showPop(const ProposalEnemy& bubble) {
  const bool isTime = bubble.getRewardType() == ProposalRewardType::time;
  const int64_t value = bubble.getRewardValue();
  qelAudio::play(isTime || bubble.getBubbleType() == "golden" ? "Se_Arcade_Point" : "Se_Arcade_Pop");
  _bursts->show(bubble.pos);
  if (isTime)
    GameEffects::floatText(_area.get(), bubble.pos, Strings::get("MiniPropose_Seconds", {{"num", value}}),
                           Color::hex(0x9fe8ff));
  else
    GameEffects::floatText(_area.get(), bubble.pos, StringFormat("+{}", value));
}
