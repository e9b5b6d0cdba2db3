#include "qel/gameplay/clubs/clubBoss/view/ClubBossTeamMediator.h"

#include <algorithm>

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubBoss/ClubBossEvents.h"
#include "qel/gameplay/clubs/clubBoss/controller/ClubBossSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/utils/Guide.h"

void ClubBossTeamMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  _pointId = data["pointId"].asText();
  showTeam();
  mapEventListener(EVT_CLUBBOSS_GETDATA_SUCC, &ClubBossTeamMediator::refreshRest);
  setClickEnv(*this, "embattle.embattleBtn", child("bottom_panel.button_embattle"));
  setClickEnv(*this, "embattle.saveBtn", child("bottom_panel.button_save"));
  setClickEnv(*this, "embattle.backBtn", getTopInfo()->getBtnBack());
}

void ClubBossTeamMediator::didFinishLaunching(ViewTransitionType transition) {
  EmbattleMediator::didFinishLaunching(transition);
  notifyWaiting(*this, "enter_team_view");
}

Value ClubBossTeamMediator::getRestedTeam() const {
  const auto dropTired = [this](const Value& places) {
    Value rested = Value::map();
    for (const auto& [place, heroId] : places.entries())
      if (!_system->getJoinHeros().contains(heroId.text())) rested.set(place, heroId);
    return rested;
  };
  const auto team = TeamRecord::fromValue(_developSystem->getTeamBook()->getTeam(TeamType::kClubBoss)->getData());
  return TeamRecord{{dropTired(team.getWave(0))}, dropTired(team.seats)}.toValue();
}

void ClubBossTeamMediator::showTeam() {
  EmbattleSetup setup{.title = Strings::get("ClubBoss_Team"),
                      .heroes = describeOwnHeroes(GameEnvType::kClubBoss),
                      .env = std::string(GameEnvType::kClubBoss),
                      .teamType = std::string(TeamType::kClubBoss),
                      .rules = {Strings::get("ClubBoss_Rule_Challenges")},
                      .showFightBtn = !_pointId.empty(),
                      .showScreenBtn = true};
  for (EmbattleHero& hero : setup.heroes) markRest(hero);
  std::ranges::stable_partition(setup.heroes, [](const EmbattleHero& hero) { return hero.refusal.empty(); });
  const TeamRules::Limits limits = *TeamRules::getLimits(TeamType::kClubBoss);
  setup.lineUp.addTeam(
      {.battleField = limits.battleField, .maxHeroNumber = limits.maxHeroNumber, .maxStoolNum = limits.maxStoolNum},
      getRestedTeam());
  arrange(std::move(setup));
}

void ClubBossTeamMediator::markRest(EmbattleHero& hero) const {
  const bool rests = _system->getJoinHeros().contains(hero.id);
  hero.mark = rests ? Strings::get("ClubBoss_HeroRests") : "";
  hero.refusal = rests ? Strings::get("ClubBoss_HeroFought") : "";
}

// On a new day all heroes can fight again. The player's changes to the team are kept.
void ClubBossTeamMediator::refreshRest() {
  for (const EmbattleHero& hero : getSetup().heroes) markRest(*findHero(hero.id));
  refresh();
}

void ClubBossTeamMediator::save(SaveReason reason, Callback<void()> done) {
  if (reason == SaveReason::kFighting) return done();
  _developSystem->getTeamBook()->requestEmbattle(
      TeamType::kClubBoss, getLineUp().getWavesData(),
      reason == SaveReason::kByHand ? TeamSaving::kByHand : TeamSaving::kOnLeaving, done);
}

void ClubBossTeamMediator::fill() {
  _system->requestAutoEmbattle(TeamType::kClubBoss, bind(&ClubBossTeamMediator::showTeam));
}

// Saves the team even if the player hasn't changed it, since heroes who have fought today were taken out when the
// screen opened.
void ClubBossTeamMediator::fight() {
  const auto onKilled = whileAlive([this] {
    ui::toast(*this, "ClubBoss_FallenAlready");
    _system->requestEnter();
    leave();
  });
  _developSystem->getTeamBook()->requestEmbattle(
      TeamType::kClubBoss, getLineUp().getWavesData(), TeamSaving::kSilently,
      whileAlive([=, this] { _system->requestBeginFight(_pointId, {}, onKilled); }));
}
