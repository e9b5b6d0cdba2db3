#include "qel/gameplay/contests/tournament/view/ZyvEmbattleMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvEmbattleMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  mapEventListener(EVT_ZYVFIGHT_TEAMUP_SUCC, &ZyvEmbattleMediator::showSavedTeams);
  mapEventListener(EVT_ZYVFIGHT_UPDATEMATCH_SUCC, &ZyvEmbattleMediator::onHeatMovedOn);
  showSavedTeams();
}

void ZyvEmbattleMediator::showSavedTeams() {
  EmbattleSetup setup{.title = Strings::get(isFinal() ? "ZyvFight_FinalTeams" : "ZyvFight_FirstTeams"),
                      .heroes = describeOwnHeroes(GameEnvType::kZyv),
                      .env = std::string(GameEnvType::kZyv),
                      .rules = {Strings::get(isFinal() ? "ZYV_Rule3" : "ZYV_Rule2")},
                      .showScreenBtn = true,
                      .hideSchool = true};
  const std::vector<std::string> order = _system->getOwnHeroIds();
  std::ranges::sort(setup.heroes, {}, [&](const EmbattleHero& hero) { return std::ranges::find(order, hero.id); });
  setup.lineUp.setBoardsPerHero(isFinal() ? 3 : 2);
  for (int round = _firstRound; round <= _lastRound; ++round) {
    const Value& team = _system->getZyvFight().getTeamOfRound(round);
    BoardRules rules{.battleField = getTeamSize(), .maxHeroNumber = getTeamSize(), .mayBeEmpty = true};
    Value positions = Value::map();
    for (int place = 1; place <= getTeamSize(); ++place) {
      if (const Value& id = team["heroes"][place - 1][0]) positions.set(std::to_string(place), id);
      if (_system->isRoundLocked(round)) rules.lockedPositions.insert(place);
    }
    setup.lineUp.addBoard(rules, positions);
    std::string title = ZyvFightSystem::getRoundText(round);
    if (team["win"].asInt(-1) >= 0) title += '\n' + Strings::get(team["win"] == 1 ? "ZyvFight_Win" : "ZyvFight_Loss");
    setup.looks.push_back({.title = title, .slotColumns = getTeamSize()});
  }
  arrange(std::move(setup));
}

// What the player is arranging stays, unless a round that they have changed was locked meanwhile.
void ZyvEmbattleMediator::onHeatMovedOn() {
  const LineUp arranged = getLineUp();
  showSavedTeams();
  LineUp merged = getLineUp();
  for (const auto& [place, hero] : getLineUp().getHeroes()) merged.remove(place);
  for (const auto& [place, hero] : arranged.getHeroes())
    if (merged.getHeroId(place) != hero && merged.put(hero, place) != MoveProblem::kNone)
      return ZyvParts::tell(*this, "ZyvFight_Text19");
  getLineUp() = merged;
  refresh();
}

// Puts the boards of the ten preliminary rounds into two rows.
void ZyvEmbattleMediator::onLineUpChanged() {
  constexpr int kColumns = 5;
  constexpr Vec2 kStep{216, 150};
  if (isFinal()) return;
  for (int board = 0; board < getLineUp().getBoardCount(); ++board) {
    Node* node = getMatrixWidgetByTeamIndex(board)->getView();
    node->setScale(0.92f);
    node->setPosition(child("main")->getWidth() / 2 + kStep.x * static_cast<float>(board % kColumns - 2),
                      396 - kStep.y * static_cast<float>(board / kColumns));
  }
}

Value ZyvEmbattleMediator::readTeam(int round) {
  Value ids = Value::list();
  if (round < _firstRound || round > _lastRound) {
    for (const Value& hero : _system->getZyvFight().getTeamOfRound(round)["heroes"].items()) ids.add(hero[0]);
    return ids;
  }
  for (const auto& [place, hero] : getLineUp().getHeroes())
    if (place.board == round - _firstRound) ids.add(hero);
  return ids;
}

void ZyvEmbattleMediator::save(SaveReason, Callback<void()> done) {
  for (int board = 0; board < getLineUp().getBoardCount(); ++board)
    if (!getLineUp().checkTeamFull(board)) return ZyvParts::tell(*this, "ZyvFight_TeamNotFull");
  Value form;
  for (int round = 1; round <= ZyvFight::kLastRound; ++round) {
    const int finalRound = round - ZyvFight::kFristMatchMaxRound;
    form.edit(finalRound > 0 ? "finalTeam" : "firstTeam")
        .set(std::to_string(finalRound > 0 ? finalRound : round), readTeam(round));
  }
  _system->requestTeamUp(form, whileAlive([this, done] {
                           if (isFinal()) dispatch(Event(EVT_ZYVFIGHT_FINAL_TEAM_CHANGE));
                           done();
                         }));
}

void ZyvEmbattleMediator::fill() { _system->requestAutoTeamUp(); }
