#include "qel/gameplay/contests/tournament/view/pages/ZyvFightFristMediator.h"

#include "engine/nodes/Actions.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvFightFristMediator::setupView(const Value&) {
  const int round = getHeat().getRound();
  setText("txt_round", ZyvFightSystem::getRoundText(std::max(1, round)));
  showBeads();
  child("btn_team")->setVisible(getHeat().getRivalInfoByRound(round) != nullptr);
  ui::onTap(*this, child("btn_team"), [this] { dispatch(ViewEvent(EVT_PUSH_VIEW, "ZyvFristEmbattleView")); });
  child("sparks")->runAction(act::repeatForever(
      act::spawn({act::rotateBy(0.4f, 72), act::sequence({act::scaleTo(0.2f, 1.6f), act::scaleTo(0.2f, 1)})})));
  everySecond(bind(&ZyvFightFristMediator::showTime));
  _system->requestFindCurRoundVsInfo(bind(&ZyvFightFristMediator::showPairs));
}

void ZyvFightFristMediator::showBeads() {
  for (const auto& [round, match] : getHeat().getRivalsInfo()) {
    constexpr Color kCurrent{255, 210, 58}, kLost{240, 56, 60}, kWon{88, 193, 74};
    if (round > ZyvFight::kFristMatchMaxRound) break;
    child("beads.bead_" + std::to_string(round) + ".face")
        ->setColor(match.result < 0    ? kCurrent
                   : match.result == 1 ? kWon
                                       : kLost);
  }
}

void ZyvFightFristMediator::showPairs() {
  _others = getHeat().getRoundMatches();
  if (_others.empty()) return;
  const int round = getHeat().getRound();
  const std::string own = _system->getOwnRid();
  if (const ZyvRivalInfo* match = getHeat().getRivalInfoByRound(round)) {
    showFighter(child("left"), _system->describeSelf(), getHeat().getTeamOfRound(round)["heroes"][0]);
    showFighter(child("right"), match->rival, match->rival.getCurHeros()[0]);
    std::erase_if(_others, [&](const auto& pair) {
      return pair.getAtkInfo().getRid() == own || pair.getDefInfo().getRid() == own;
    });
  } else {
    const ZyvFightPlayer attacker = _others.front().getAtkInfo(), defender = _others.front().getDefInfo();
    showFighter(child("left"), attacker, attacker.getCurHeros()[0]);
    showFighter(child("right"), defender, defender.getCurHeros()[0]);
    _others.erase(_others.begin());
  }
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
  const std::string model = ZyvParts::getModelId(hero);
  side->child("unknown")->setVisible(model.empty());
  if (!model.empty()) side->child("figure")->addChild(RoleFactory::createRoleBehavioralAnim(model));
}

void ZyvFightFristMediator::showTime() {
  const int status = _system->getCurRoundTimeStatus();
  const bool isOpen = status <= kTimeStatus::kPreEmbattle;
  const bool isFought = status >= kTimeStatus::kFighting;
  const std::string left =
      _system->getRemainTime(isOpen ? kTimeStatus::kPreEmbattle : kTimeStatus::kPreNoEmbattle).text;
  setText("txt_time", isFought ? Strings::get("ZyvFight_Tips48")
                               : Strings::get(isOpen ? "ZyvFight_LocksIn" : "ZyvFight_FightIn", {{"time", left}}));
  child("sparks")->setVisible(status == kTimeStatus::kFighting);
}
