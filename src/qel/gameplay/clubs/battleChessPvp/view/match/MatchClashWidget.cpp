#include "qel/gameplay/clubs/battleChessPvp/view/match/MatchClashWidget.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/view/table/CardMotions.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/rules/autoChess/BattleChessRules.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kRowCardScale = 0.68f, kRowCardStep = 131;

float toSeconds(int milliseconds) { return static_cast<float>(milliseconds) / 1000; }

Vec2 getWorldPlace(const Node& node) { return node.getParent()->convertToWorldSpace(node.getPosition()); }

}  // namespace

void MatchClashWidget::clear() {
  getView()->stopAllActions();
  _isUndecided = false;
  _rows = {};
  for (const char* path : {"own", "rival"}) child(path)->removeAllChildren();
  child("banner")->setVisible(false);
  setText("txt_empty", "");
}

MatchClashWidget::Row MatchClashWidget::layRow(const char* path, const ChessCards& cards) {
  Row row;
  for (const ChessCard& card : cards) {
    const Ref<AutoChessCard> face = createChessFace(card);
    face->setScale(kRowCardScale);
    face->setPosition(kRowCardStep * static_cast<float>(row.size()), 0);
    child(path)->addChild(face, -static_cast<int>(row.size()));
    row.push_back(face.get());
  }
  return row;
}

void MatchClashWidget::showRival(const std::string& name, const ChessSlots& lastFought) {
  clear();
  const bool hasCards = !layRow("rival", listFieldedCards(lastFought)).empty();
  setText("txt_rival", hasCards ? Strings::get("AutoChessPVP_RivalSlots", {{"name", name}}) : "");
  if (!hasCards) setText("txt_empty", Strings::get("AutoChessPVP_NotFought", {{"name", name}}));
}

void MatchClashWidget::play(const Value& clash, size_t ownSide, const std::string& rivalName) {
  clear();
  _isUndecided = true;
  setText("txt_rival", rivalName);
  const Value& sides = clash["sides"];
  for (size_t side = 0; side < _rows.size(); ++side) {
    _rows[side] = layRow(side == ownSide ? "own" : "rival", readChessCards(sides[side]["cards"]));
    for (size_t card = 0; card < _rows[side].size(); ++card)
      _rows[side][card]->setPowerNum(sides[side]["powers"][card].asInt());
  }
  qelAudio::play("Se_Effect_BattleCard_Start");
  showBanner(Strings::get("AutoChessPVP_Clash"), Color());

  act::List steps = {act::delay(toSeconds(BattleChessRules::kClashOpeningMs)),
                     act::call([this] { child("banner")->setVisible(false); })};
  for (const Value& meeting : clash["meetings"].items()) {
    steps.push_back(act::call([this, meeting] { meet(meeting); }));
    steps.push_back(act::delay(toSeconds(BattleChessRules::kMeetingMs)));
  }
  steps.push_back(act::call([this, sides, ownSide] {
    showVerdict(sides[ownSide]["livesLost"].asInt(), sides[1 - ownSide]["livesLost"].asInt());
  }));
  getView()->runAction(act::sequence(steps));
}

// Lets two cards rush at each other. They stop before they would overlap.
void MatchClashWidget::meet(const Value& meeting) {
  constexpr float kShareOfTheWay = 0.36f;
  std::array<AutoChessCard*, 2> cards;
  for (size_t side = 0; side < cards.size(); ++side) {
    const auto index = static_cast<size_t>(meeting["cards"][side].asInt());
    if (index >= _rows[side].size()) return;
    cards[side] = _rows[side][index];
  }
  for (size_t side = 0; side < cards.size(); ++side) {
    AutoChessCard* card = cards[side];
    const int64_t left = meeting["powersLeft"][side].asInt();
    const auto onHit = [card, left, side] {
      if (side == 0) qelAudio::play("Se_Effect_BattleCard_Impact");
      card->setPowerNum(left);
      left > 0 ? CardMotions::showHit(card) : CardMotions::die(card);
    };
    const Vec2 way = getWorldPlace(*cards[1 - side]) - getWorldPlace(*card);
    card->runAction(CardMotions::charge(card->getPosition(), card->getPosition() + way * kShareOfTheWay, onHit));
  }
}

void MatchClashWidget::showVerdict(int64_t ownLivesLost, int64_t rivalLivesLost) {
  _isUndecided = false;
  qelAudio::play(ownLivesLost > 0 ? "Se_Effect_BattleCard_Over" : "Se_Effect_BattleCard_Win");
  if (ownLivesLost > 0)
    showBanner(Strings::get("AutoChessPVP_Lost", {{"lives", ownLivesLost}}), Color::hex(0xff9a8a));
  else
    showBanner(Strings::get(rivalLivesLost > 0 ? "AutoChessPVP_Won" : "AutoChessPVP_Draw"), Color::hex(0xffe08a));
  _options.onDecided();
}

void MatchClashWidget::showBanner(const std::string& text, Color color) {
  Node* banner = child("banner");
  setText("banner.txt_banner", text);
  child("banner.txt_banner")->setColor(color);
  banner->setVisible(true);
  banner->setScale(1, 0);
  banner->runAction(act::easeBackOut(act::scaleTo(0.25f, 1)));
}
