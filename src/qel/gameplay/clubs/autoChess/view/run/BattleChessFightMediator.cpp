#include "qel/gameplay/clubs/autoChess/view/run/BattleChessFightMediator.h"

#include "engine/anim/Clip.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/view/run/ChessFlopWidget.h"
#include "qel/gameplay/clubs/autoChess/view/table/CardMotions.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/rules/autoChess/ChessRun.h"

namespace {

constexpr float kSpreadSeconds = 0.3f, kAttackBeginsSeconds = 0.8f, kBetweenCardsSeconds = 0.4f, kVerdictSeconds = 2;
constexpr float kGatheredBelowBoss = 190;

Ref<Action> shakeAround(Vec2 home) {
  constexpr Vec2 kCorners[] = {{-10, 10}, {10, 10}, {-10, -10}, {10, -10}, {0, 0}};
  act::List moves;
  for (const Vec2 corner : kCorners) moves.push_back(act::moveTo(0.04f, home + corner));
  return act::sequence(moves);
}

}  // namespace

void BattleChessFightMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  const int stageId = data["stageId"].asInt32();
  const Value& stage = ChessRun::getStage(stageId);
  _isLastStage = stageId == ChessRun::getStageCount();
  _hasWon = data["serverData"]["win"] == 1;
  showBoss(stage);
  showCards(readChessCards(data["fightCards"]));
  _hitPower = data["power"].asNumber() / static_cast<double>(std::max<size_t>(1, _cardCount));
  setText("main.txt_stage", StringFormat("{}/{}", stageId, ChessRun::getStageCount()));
  setText("main.txt_own", Strings::get("AutoChessUI106") + data["power"].asText());
  setText("main.txt_rival", Strings::get("AutoChessUI107") + stage["TargetCombat"].asText());
  child("win.txt_reward")->setVisible(_isLastStage);
  child("win.txt_next")->setVisible(!_isLastStage);
  fillRewardRow(*this, child("win.rewards"), data["serverData"]["rewards"]);
  for (const char* panel : {"win", "lose"}) onChessTap(*this, child(panel), [this] { onClickResult(); });
  _heldSound = qelAudio::play("Se_Effect_BattleCard_Start");
  playFight();
}

Node* BattleChessFightMediator::getSlot(size_t slot) { return child(StringFormat("main.slot{}", slot + 1)); }

void BattleChessFightMediator::showBoss(const Value& stage) {
  _bossTotalPower = _bossPower = stage["TargetCombat"].asNumber();
  const Ref<AutoChessCard> boss = createAutoChessCardByGold(stage["BossID"].text(), false);
  boss->setPowerNum(stage["TargetCombat"].asInt());
  boss->setPowerFontSize(25);
  ui::putInto(child("main.boss"), boss);
  setText("main.txt_boss", getChessHeroName(stage["BossID"].text()));
  setText("main.txt_power", stage["TargetCombat"].asText());
}

void BattleChessFightMediator::showCards(const ChessCards& cards) {
  _cardCount = std::min(cards.size(), kChessSlotCount);
  for (size_t slot = 0; slot < _cardCount; ++slot) ui::putInto(getSlot(slot), createChessFace(cards[slot]));
}

void BattleChessFightMediator::playFight() {
  Node* boss = child("main.boss");
  boss->runAction(act::scaleTo(kSpreadSeconds, 1));
  const float left = getSlot(0)->getPosition().x, right = getSlot(kChessSlotCount - 1)->getPosition().x;
  float startsAt = kAttackBeginsSeconds;
  for (size_t slot = 0; slot < kChessSlotCount; ++slot) {
    Node* card = getSlot(slot);
    const Vec2 home = card->getPosition();
    card->setPosition(left + (right - left) * static_cast<float>(slot) / (kChessSlotCount - 1),
                      boss->getPosition().y - kGatheredBelowBoss);
    card->runAction(act::easeSineIn(act::moveTo(kSpreadSeconds, home)));
    if (slot >= _cardCount) continue;
    startsAt = kAttackBeginsSeconds + kBetweenCardsSeconds * static_cast<float>(slot);
    card->runAction(
        act::sequence({act::delay(startsAt),
                       CardMotions::charge(home, boss->getPosition(), bind(&BattleChessFightMediator::hitBoss))}));
  }
  getView()->runAction(act::sequence({act::delay(startsAt + CardMotions::kChargeSeconds),
                                      act::call(bind(&BattleChessFightMediator::decide)), act::delay(kVerdictSeconds),
                                      act::call(bind(&BattleChessFightMediator::showResult))}));
}

void BattleChessFightMediator::hitBoss() {
  qelAudio::play("Se_Effect_BattleCard_Impact");
  CardMotions::showHit(child("main.boss"));
  _bossPower -= _hitPower;
  child<Bar>("main.bar")->setPercent(static_cast<float>(100 * std::max(0.0, _bossPower) / _bossTotalPower));
}

// Shows whether the player has won, as the server says, whatever is left in the boss's bar.
void BattleChessFightMediator::decide() {
  qelAudio::play("Se_Effect_BattleCard_Check");
  for (const char* part : {"bg", "main"}) child(part)->runAction(shakeAround(child(part)->getPosition()));
  if (_hasWon) return CardMotions::die(child("main.boss"));
  for (size_t slot = 0; slot < _cardCount; ++slot) CardMotions::die(getSlot(slot));
}

void BattleChessFightMediator::showResult() {
  qelAudio::play(_hasWon ? "Se_Effect_BattleCard_Win" : "Se_Effect_BattleCard_Over");
  Node* panel = child(_hasWon ? "win" : "lose");
  panel->setVisible(true);
  Clip* clip =
      ui::addClip(panel->child("clip"), _hasWon ? "win_zhanpaichenggongshibai" : "lose_zhanpaichenggongshibai");
  clip->addEndCallback([clip] { clip->stop(); });
}

void BattleChessFightMediator::onClickResult() {
  qelAudio::play("Se_Click_Close_1");
  child(_hasWon ? "win" : "lose")->setVisible(false);
  if (_hasWon && !_isLastStage) {
    _heldSound = qelAudio::play("Mus_Active_Card_1");
    return dismiss();
  }
  qelAudio::stop(_heldSound);
  child("main")->setVisible(false);
  bindWidget<ChessFlopWidget>("reward", {.onLeave = [this] { dismiss(); }})->open();
}
