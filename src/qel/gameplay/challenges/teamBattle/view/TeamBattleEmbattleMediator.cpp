#include "qel/gameplay/challenges/teamBattle/view/TeamBattleEmbattleMediator.h"

#include "engine/nodes/Node.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/TeamBattleEvents.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattlePlayer.h"
#include "qel/gameplay/challenges/teamBattle/view/TeamRuleWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "qel/rules/heroes/TeamRecord.h"

namespace {

void moveHeroesTo(LineUp& lineUp, const Value& formation) {
  const Value places = TeamRecord::fromValue(formation).getWave(0);
  for (const auto& [number, heroId] : places.entries())
    lineUp.move(lineUp.findHero(heroId.text()).front(), {.number = Value(number).asInt32()});
}

}  // namespace

void TeamBattleEmbattleMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  mapEventListener(EVT_TB_UPDATEDATA_SUCC, &TeamBattleEmbattleMediator::showTeam);
  showTeam();
}

// If members come or go meanwhile, the other heroes stay where the player has put them.
void TeamBattleEmbattleMediator::showTeam() {
  const TeamBattle& model = _teamBattleSystem->getTeamBattle();
  EmbattleSetup setup{.title = Strings::get("TeamBattle_Stage", {{"number", model.getPassStages() + 1},
                                                                 {"combat", model.getEnemyCombat()}}),
                      .env = std::string(GameEnvType::kTeamBattle),
                      .heritageView = TeamBattleSystem::kHeritageView,
                      .showSaveBtn = false,
                      .showFightBtn = true,
                      .forceSave = true};
  std::vector<std::string> heroIds;
  for (const auto& [rid, member] : model.getPlayers()) {
    setup.heroes.push_back(describeHero(member));
    heroIds.push_back(member.getHeroId());
  }
  setup.lineUp.addTeam({.battleField = 6, .maxHeroNumber = TeamBattleRules::kSlots},
                       TeamBattleRules::completeFormation(model.getTeam(), heroIds));
  if (getLineUp().getBoardCount() > 0)
    moveHeroesTo(setup.lineUp, TeamBattleRules::completeFormation(getLineUp().getTeamData(0), heroIds));
  arrange(std::move(setup));
  if (_teamBattleSystem->isHasJoinTeam()) addRules();
}

EmbattleHero TeamBattleEmbattleMediator::describeHero(const TeamBattlePlayer& member) const {
  if (&member != _teamBattleSystem->getOwnMember()) return describeLentHero(member.getHero());
  const Hero& hero = *_heroLookups->getHeroById(member.getHeroId());
  return {.id = hero.getId(), .icon = hero.getIconInfo(), .combat = hero.getCombatWithoutPos(GameEnvType::kTeamBattle)};
}

void TeamBattleEmbattleMediator::addRules() {
  const Value& rival = TeamBattleSystem::getHeroLibraryByRivalId(_teamBattleSystem->getTeamBattle().getRivalId());
  const Ref<Node> node = TeamRuleWidget::createWidgetNode();
  bindWidget<TeamRuleWidget>(node.get())
      ->setupView(ConfigReader::getConfigValue("TeamBattle_BoardRules"), rival["RecommendSect"].text());
  auto* notes = child<ListView>("side.extra");
  notes->removeAllItems();
  notes->pushItem(node);
}

void TeamBattleEmbattleMediator::save(SaveReason, Callback<void()> done) {
  _teamBattleSystem->requestSaveTeam(getLineUp().getTeamData(0), done);
}

// All heroes have to take part: the server would place those whom the player has left out.
void TeamBattleEmbattleMediator::onClickFight() {
  if (getLineUp().getOnTeamCount(0) < _teamBattleSystem->getTeamBattle().getPlayerCOunt())
    return ui::toast(*this, "TeamBattle_FieldAll");
  EmbattleMediator::onClickFight();
}

void TeamBattleEmbattleMediator::fight() { _teamBattleSystem->requestEnterBattle(); }
