#include "qel/gameplay/contests/arena/view/page/ArenaBubblesWidget.h"

#include <cmath>

#include "engine/nodes/Actions.h"
#include "engine/nodes/RichText.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Random.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/arena/controller/ArenaPrizes.h"
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/arena/view/page/ArenaRivalCell.h"
#include "qel/rules/StringChecker.h"
#include "qel/utils/links/UrlEntryManage.h"

namespace {

constexpr float kDeclareDuration = 3;
constexpr int kOppoCountPerView = 6, kDiamondTipRuns = 8;

}  // namespace

void ArenaBubblesWidget::userInject() {
  BaseWidget::userInject();
  getView()->changeParent(_table->getContainer());
  child<RichText>("losepaoimg.text")->setLinkHandler(whileAlive([this](const std::string& url) {
    if (const auto link = UrlEntryManage::resolveUrlWithUserData(url)) link.entry->response(*this, link.params);
  }));
}

const std::vector<ArenaOppoRecord>& ArenaBubblesWidget::getRivals() const {
  return _arenaSystem->getChallengeRecord().enemyList;
}

ArenaBubblesWidget::Window ArenaBubblesWidget::findWindow() const {
  const float offset = std::abs(_table->getContentOffset().x), rest = std::fmod(offset, ArenaRivalCell::kCellWidth);
  const int start = static_cast<int>(offset / ArenaRivalCell::kCellWidth) + (rest > ArenaRivalCell::kCellWidth / 2);
  const int cells = rest <= 75 || rest >= 125 ? kOppoCountPerView - 1 : kOppoCountPerView;
  return {start, std::min(start + cells, static_cast<int>(getRivals().size()))};
}

void ArenaBubblesWidget::placeBubble(Node* bubble, int index, bool isMirrored) {
  constexpr float kBesideHead = 70;
  bubble->setPosition(ArenaRivalCell::kCellWidth * (float(index) + 0.5f) + (isMirrored ? kBesideHead : -kBesideHead),
                      bubble->getPosition().y);
  bubble->child("paoimg")->setScale(isMirrored ? 1 : -1, 1);
  bubble->setVisible(true);
}

void ArenaBubblesWidget::onScrolled() {
  child("paonode")->setVisible(false);
  _lastScrollTime = GameServerAgent::remoteTimestamp();
}

void ArenaBubblesWidget::readyShowDeclare() {
  stopDeclarations();
  _lastScrollTime = 0;
  _declareTimer = getView()->schedule(whileAlive([this](float) { tryDeclaration(); }), 2 * kDeclareDuration);
  tryDeclaration();
}

void ArenaBubblesWidget::stopDeclarations() {
  getView()->unschedule(std::exchange(_declareTimer, 0));
  child("paonode")->setVisible(false);
}

void ArenaBubblesWidget::tryDeclaration() {
  Node* bubble = child("paonode");
  bubble->stopAllActions();
  bubble->setVisible(false);
  if (GameServerAgent::remoteTimestamp() - _lastScrollTime < 1) return;
  const Window window = findWindow();
  std::vector<int> speakers;
  for (int index = window.start; index < window.end; ++index)
    if (!getRivals()[size_t(index)].declareText.empty()) speakers.push_back(index);
  if (speakers.empty()) return;

  const int chosen = speakers[size_t(Random::shared().random(0, int(speakers.size()) - 1))];
  placeBubble(bubble, chosen, chosen == window.start);
  bubble->setText("text", StringChecker::toOneLine(getRivals()[size_t(chosen)].declareText));
  const float lines = bubble->child("text")->getHeight();
  const float height = lines <= 22 ? 63 : lines <= 44 ? 80 : std::max(100.f, lines + 40);
  bubble->child("paoimg")->setContentSize({bubble->child("paoimg")->getWidth(), height});
  bubble->child("text")->setPosition(0, height / 2 + 8);
  bubble->setScale(0);
  bubble->runAction(act::sequence({act::scaleTo(0.5f, 1), act::delay(kDeclareDuration), act::hide()}));
}

void ArenaBubblesWidget::showLoseTip(int ownIndex) {
  const int target = ownIndex - 2, count = static_cast<int>(getRivals().size());
  if (ownIndex >= count || !_table->cellAtIndex(target) ||
      getRivals()[size_t(ownIndex)].rank < ConfigReader::getConfigValue("Arena_LostBubbleRank").asInt())
    return readyShowDeclare();
  Node* bubble = child("losepaoimg");
  placeBubble(bubble, target, target < count - 5);
  bubble->runAction(act::sequence(
      {act::delay(2 * kDeclareDuration), act::hide(), act::call(bind(&ArenaBubblesWidget::readyShowDeclare))}));
}

void ArenaBubblesWidget::showGetDiamondRewardTip() {
  if (!_prizes->isShowRankDimondRewardTip()) return;
  stopDiamondTip();
  _diamondRuns = 0;
  _diamondTimer = getView()->schedule(whileAlive([this](float) { runDiamondTip(); }), 1);
  runDiamondTip();
}

void ArenaBubblesWidget::runDiamondTip() {
  const int start = findWindow().start;
  if (!_table->cellAtIndex(start)) return;
  const int64_t diamonds = _prizes->getCanGetDiamondRewardCounts(getRivals()[size_t(start)].rank);
  if (diamonds == 0) return stopDiamondTip();
  _prizes->saveGetReawardTipState();
  stopDeclarations();
  placeBubble(child("diamond_tip"), start, true);
  setText("diamond_tip.dimond_tip", Strings::get("CHANGE_DIAMOND_TIP", {{"count", diamonds}}));
  if (++_diamondRuns == kDiamondTipRuns) stopDiamondTip();
}

void ArenaBubblesWidget::stopDiamondTip() {
  if (_diamondTimer == 0) return;
  getView()->unschedule(std::exchange(_diamondTimer, 0));
  child("diamond_tip")->setVisible(false);
  readyShowDeclare();
}
