#include "qel/gameplay/clubs/clubWar/view/ClubWarTeamMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void ClubWarTeamMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  showTeam();
}

void ClubWarTeamMediator::showTeam() {
  EmbattleSetup setup{.title = Strings::get("ClubWar_Team"),
                      .heroes = describeOwnHeroes(GameEnvType::kAll),
                      .env = std::string(GameEnvType::kAll),
                      .teamType = std::string(TeamType::kClubWar),
                      .rules = {Strings::get("ClubWar_TeamRule")},
                      .showScreenBtn = true};
  const TeamRules::Limits limits = *TeamRules::getLimits(TeamType::kClubWar);
  setup.lineUp.addTeam(
      {.battleField = limits.battleField, .maxHeroNumber = limits.maxHeroNumber, .maxStoolNum = limits.maxStoolNum},
      _developSystem->getTeamBook()->getTeam(TeamType::kClubWar)->getData());
  arrange(std::move(setup));
}

void ClubWarTeamMediator::save(SaveReason, Callback<void()> done) {
  _system->requestTeamUp(getLineUp().getWavesData(), done);
}

void ClubWarTeamMediator::fill() { _system->requestAutoTeamUp(bind(&ClubWarTeamMediator::showTeam)); }
