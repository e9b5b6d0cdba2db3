/*
 * Fills the shared line-up screen for one puzzle. Setup turns the point's record into rules, a
 * starting team and lent heroes, hands them to `arrange`, and then shows the enemies. Saving and
 * fighting go to the practice system under the point id remembered at setup.
 */
#include "qel/gameplay/challenges/stagePractice/view/StagePracticeEmbattleMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "qel/gameplay/heroes/team/view/EmbattleHero.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/challenge/PracticeRules.h"
#include "qel/rules/heroes/TeamRecord.h"

void StagePracticeEmbattleMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  const StagePracticePoint& point = _practiceSystem->getPoint(data["pointId"].text());
  // `getPoint` may fall back to another point, so the id comes from the point and not from `data`.
  // Otherwise `save` and `fight` could name a different puzzle from the one shown.
  _pointId = point.getId();
  // There is no "Fill" button: finding the team is the puzzle, and the strongest heroes would solve some.
  child("bottom_panel.button_embattle")->setVisible(false);
  // The energy is divided as a whole number, so a base of 2500 gives 2.
  EmbattleSetup setup{.title = point.getName(),
                      .env = std::string(GameEnvType::kStagePractice),
                      // The energy at the start is the same for all players, as everything in a puzzle is.
                      .initPower = point.getPlayerEnergy()["base"].asInt() / 1000,
                      .rules = {StagePracticeSystem::describeGuidance(point)},
                      .showSaveBtn = false,
                      .showFightBtn = true,
                      .forceSave = true};
  setup.lineUp.addTeam({.battleField = point.getBattleField(),
                        .maxHeroNumber = point.getHeroNumber(),
                        .maxStoolNum = point.getSubstitute(),
                        .lockedPositions = PracticeRules::getFixedPositions(point.getConfig())},
                       point.getTeam());
  const Value heroes = PracticeRules::getLentHeroes(point.getConfig());
  for (const auto& [id, hero] : heroes.entries()) setup.heroes.push_back(describeLentHero(hero));
  // `showEnemies` reads the battlefield back from the line-up, so the setup has to be handed over
  // first.
  arrange(std::move(setup));
  showEnemies(point.getConfig());
}

// Shows only the first entry of `StageArmy`, even if the point has more waves. `wave` maps
// positions to enemy ids for the team, while `rival.heroes` carries the pictures.
void StagePracticeEmbattleMediator::showEnemies(const Value& point) {
  Rival rival{.title = Strings::get(point["EnemyName"].text()),
              .rules = {.battleField = getLineUp().getRules(0).battleField}};
  Value wave = Value::map();
  for (const Value& entry :
       ConfigReader::getDataByNameIdAndKey("StageArmy", point["StageArmy"][0].text(), "enemies").items()) {
    const Value& enemy = ConfigReader::requireRecordById("StageEnemy", entry["id"].text());
    wave.set(entry["pos"][0].asText(), enemy["Id"]);
    rival.heroes.push_back({.id = enemy["Id"].asText(),
                            .icon = Value::map({{"id", enemy["InheritFlags"]}, {"modelId", enemy["BattleModel"]}})});
  }
  rival.team = TeamRecord{{wave}}.toValue();
  showRival(std::move(rival));
}

// The reason makes no difference here. The puzzle has one team, at index 0.
void StagePracticeEmbattleMediator::save(SaveReason, Callback<void()> done) {
  _practiceSystem->requestEmbattle(_pointId, getLineUp().getTeamData(0), done);
}

// Passes no team: this view hands the line-up over only in `save`.
void StagePracticeEmbattleMediator::fight() { _practiceSystem->requestBattleBefore(_pointId); }
