/*
 * Draws one round of the preliminaries: a bead for each round, two heroes face to face, a strip of
 * the other pairs and a countdown. setupView fills in what is known at once, starts the one-second
 * showTime and then requests the pairs. showPairs runs with the answer and has showFighter add the
 * figures to _fighters. Until that vector holds exactly two figures, showTime keeps the sparks
 * hidden and tradeBlows is not called.
 */
#include "qel/gameplay/contests/tournament/view/pages/ZyvFightFristMediator.h"

#include "engine/nodes/Actions.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvFightFristMediator::setupView(const Value&) {
  const int round = getHeat().getRound();
  // Before the first round the number is 0, and the title of round 1 is shown. The lookups below
  // use the number as it is.
  setText("head.txt_round", ZyvFightSystem::getRoundText(std::max(1, round)));
  showBeads();
  child("btn_team")->setVisible(getHeat().getRivalInfoByRound(round) != nullptr);
  ui::onTap(*this, child("btn_team"), [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFristEmbattleView")); });
  everySecond(bind(&ZyvFightFristMediator::showTime));
  _system->requestFindCurRoundVsInfo(bind(&ZyvFightFristMediator::showPairs));
}

void ZyvFightFristMediator::showBeads() {
  constexpr Color kCurrent{255, 210, 58}, kLost{240, 56, 60}, kWon{88, 193, 74};
  for (int round = 1; round <= ZyvFight::kFristMatchMaxRound; ++round) {
    Node* bead = child("head.beads.bead_" + std::to_string(round) + ".face");
    const ZyvRivalInfo* match = getHeat().getRivalInfoByRound(round);
    // A result below 0 means that the match is not decided yet. A decided match keeps its win or
    // loss colour even in the current round, and beads that fit neither case keep the colour of
    // the layout.
    if (match && match->result >= 0)
      bead->setColor(match->result == 1 ? kWon : kLost);
    else if (round == getHeat().getRound())
      bead->setColor(kCurrent);
  }
}

// Must run once per page: showFighter appends to _fighters, and a second run would break the test
// for two figures in showTime. With no matches it returns early, so neither heroes nor strip
// appear.
void ZyvFightFristMediator::showPairs() {
  _others = getHeat().getRoundMatches();
  if (_others.empty()) return;
  const int round = getHeat().getRound();
  const std::string own = _system->getOwnRid();
  if (const ZyvRivalInfo* match = getHeat().getRivalInfoByRound(round)) {
    showFighter(child("left"), _system->describeSelf(), getHeat().getTeamOfRound(round)["heroes"][0]);
    showFighter(child("right"), match->rival, match->rival.getCurHeros()[0]);
    // The player's own pair already stands at the top, so it is taken out of the strip, whichever
    // side the player is on.
    std::erase_if(_others, [&](const auto& pair) {
      return pair.getAtkInfo().getRid() == own || pair.getDefInfo().getRid() == own;
    });
  } else {
    // Both players are held by value, because the pair they come from is erased at the end of this
    // branch.
    const ZyvFightPlayer attacker = _others.front().getAtkInfo(), defender = _others.front().getDefInfo();
    showFighter(child("left"), attacker, attacker.getCurHeros()[0]);
    showFighter(child("right"), defender, defender.getCurHeros()[0]);
    _others.erase(_others.begin());
  }
  // The table calls this after showPairs has returned, so it reads the member _others and no
  // local. The index counts the pairs that are left after the erasing above.
  const auto fillPair = [this](Node* cell, int index) {
    for (const auto& [side, player] :
         {std::pair("left", _others[index].getAtkInfo()), {"right", _others[index].getDefInfo()}}) {
      ZyvParts::showHead(cell->child(side)->child("head"), player);
      cell->child(side)->setText("txt_name", player.getNickName());
      ui::onTap(*this, cell->child(side), [this, rid = player.getRid()] {
        ZyvParts::openPlayerInfo(*this, *_system, rid, ZyvParts::kFristInfoView);
      });
    }
  };
  LuaTableView::placeOn(child("pairs"), {.cellNumFunc = [this] { return _others.size(); },
                                         .cellTemplate = child("clone_pair"),
                                         .fillCell = fillPair,
                                         .direction = ScrollDirection::kHorizontal,
                                         .gap = 8});
}

void ZyvFightFristMediator::showFighter(Node* side, const ZyvFightPlayer& player, const Value& hero) {
  side->setText("plate.txt_name", player.getNickName() + "  Lv." + std::to_string(player.getLevel()));
  ui::onTap(*this, side->child("plate"), [this, rid = player.getRid()] {
    ZyvParts::openPlayerInfo(*this, *_system, rid, ZyvParts::kFristInfoView);
  });
  // A hero without a model gets the "unknown" mark and no figure. _fighters then stays below two,
  // and no blows are traded.
  const std::string model = ZyvParts::getModelId(hero);
  side->child("unknown")->setVisible(model.empty());
  if (model.empty()) return;
  _fighters.push_back(RoleFactory::createRoleBehavioralAnim(model));
  side->child("figure")->addChild(_fighters.back());
}

void ZyvFightFristMediator::showTime() {
  setText("head.txt_time", describeTime());
  const bool isFighting = _system->getCurRoundTimeStatus() == kTimeStatus::kFighting && _fighters.size() == 2;
  child("sparks")->setVisible(isFighting);
  child("txt_vs")->setVisible(!isFighting);
  if (isFighting) tradeBlows();
}

std::string ZyvFightFristMediator::describeTime() const {
  // In round 1 the countdown to the start goes first, for as long as there is one. The tests after
  // it rely on the order of the kTimeStatus values.
  if (const auto seconds = _system->getStartRemainTime(); seconds && getHeat().getRound() == 1)
    return TimeUtil::formatTime(Strings::get("ZyvFight_Text74"), *seconds);
  const int status = _system->getCurRoundTimeStatus();
  if (status >= kTimeStatus::kFighting) return Strings::get("ZyvFight_Tips48");
  const bool isOpen = status <= kTimeStatus::kPreEmbattle;
  return Strings::get(
      isOpen ? "ZyvFight_LocksIn" : "ZyvFight_FightIn",
      {{"time", _system->getRemainTime(isOpen ? kTimeStatus::kPreEmbattle : kTimeStatus::kPreNoEmbattle).text}});
}

// The blows are only for show: both heroes strike in turns, whoever wins.
void ZyvFightFristMediator::tradeBlows() {
  constexpr float kStepIn = 120;
  // The heroes step towards each other once, since _blows is never reset. The step moves the
  // parent nodes, while the strikes run on the figures inside them.
  if (_blows == 0) {
    child("left.figure")->runAction(act::easeOut(act::moveBy(0.3f, {kStepIn, 0}), 2));
    child("right.figure")->runAction(act::easeOut(act::moveBy(0.3f, {-kStepIn, 0}), 2));
  }
  // With _blows at 0, figure 0 strikes and figure 1 is hurt. The increment leaves 1, so a second
  // later figure 1 strikes and figure 0 is hurt.
  _fighters[_blows % 2]->runAction("attack");
  _fighters[++_blows % 2]->runAction("hurt1");
}
