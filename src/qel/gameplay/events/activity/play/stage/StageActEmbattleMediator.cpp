#include "qel/gameplay/events/activity/play/stage/StageActEmbattleMediator.h"

#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/session/ActivityStageBattleSession.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/events/activity/play/stage/StageActivitySystem.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/rules/ActivityPlayRules.h"

void StageActEmbattleMediator::setupUIViewHierarchy(const Value& data) {
  EmbattleMediator::setupUIViewHierarchy(data);
  _info = data;
  showTeam();
  const Ref<Node> pieces = Layouts::load("asset/ui/play/race_conditions");
  child("band.numbers.extra")->addChild(ui::copyOf(pieces->child("score"), "score"));
  child<ListView>("side.extra")->removeAllItems();
  for (size_t index = 0; index < _info["condition"].size(); ++index) addCondition(index, pieces->child("condition"));
  showScore();
  child<ListView>("side.extra")->jumpToItem(0);
  if (BaseActivity* activity = _activitySystem->getActivityById(data["activityId"].text()))
    activity->whenClosed(whileAlive([this] { ActivityScreens::leave(*this); }));
}

// Until the player has saved a team for this event, the main team is shown.
void StageActEmbattleMediator::showTeam() {
  EmbattleSetup setup{.title = Strings::get("StageAct_Embattle"),
                      .heroes = describeOwnHeroes(GameEnvType::kActivityStage),
                      .env = std::string(GameEnvType::kActivityStage),
                      .teamType = std::string(TeamType::kStageActivity),
                      .showSaveBtn = false,
                      .showFightBtn = true,
                      .forceSave = true};
  const TeamRules::Limits limits = *TeamRules::getLimits(setup.teamType);
  const TeamBook& teams = *_developSystem->getTeamBook();
  const bool hasOwn = teams.getTeam(setup.teamType)->getOccupiedMemberCount() > 0;
  setup.lineUp.addTeam(
      {.battleField = limits.battleField, .maxHeroNumber = limits.maxHeroNumber, .maxStoolNum = limits.maxStoolNum},
      teams.getTeam(hasOwn ? TeamType::kStageActivity : TeamType::kMain)->getData());
  arrange(std::move(setup));
}

void StageActEmbattleMediator::addCondition(size_t index, const Node* model) {
  const Value& condition = _info["condition"][index];
  const Ref<Node> row = ui::copyOf(model, condition["id"].text());
  row->setText(
      "txt_desc",
      Strings::get(ConfigReader::requireRecordById("StageActivityCondition", condition["id"].text())["Desc"].text()));
  auto* box = row->child<CheckBox>("box");
  box->setSelected(condition["choose"] == 1);
  ui::onTap(
      *this, row.get(),
      [this, box, index] {
        box->setSelected(!box->isSelected());
        _info.edit("condition").edit(index).set("choose", box->isSelected() ? 1 : 0);
        showScore();
      },
      "Se_Click_Common_1");
  child<ListView>("side.extra")->pushItem(row);
}

void StageActEmbattleMediator::showScore() {
  const int64_t base = ConfigReader::getRecordById("StageActivityDiff", _info["diffId"].asText())["Score"].asInt();
  const int64_t chosen = std::ssize(ActivityStageBattleSession::keepChosen(_info["condition"]));
  setText("band.numbers.extra.score.txt_score",
          Strings::get("StageAct_AtStake", {{"score", RaceRules::getScore(base, chosen)},
                                            {"best", _info["extraPassData"]["maxScore"].asInt()}}));
}

void StageActEmbattleMediator::save(SaveReason, Callback<void()> done) {
  _developSystem->getTeamBook()->requestEmbattle(getSetup().teamType, getLineUp().getWavesData(), TeamSaving::kSilently,
                                                 done);
}

void StageActEmbattleMediator::fight() {
  if (!mayBeginBattle(*this)) return;
  const Value params = Value::map({{"doActivityType", 102},
                                   {"point", _info["pointId"]},
                                   {"diff", _info["diffId"]},
                                   {"extraArray", _info["condition"]}});
  _activitySystem->requestDoActivity(_info["activityId"].text(), params, onSuccess([this](const Value& data) {
                                       Value info = _info;
                                       info.set("combatMean", data["combatMean"]).set("condition", data["extraArray"]);
                                       _stageSystem->enterBattle(info.set("response", Value::map({{"data", data}})));
                                     }));
}
