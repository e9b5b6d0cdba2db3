#include "qel/gameplay/challenges/teamBattle/view/TeamBattleDifficultyMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/TeamBattleEvents.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"
#include "qel/gameplay/challenges/teamBattle/model/TeamBattle.h"
#include "qel/rules/challenge/TeamBattleRules.h"

void TeamBattleDifficultyMediator::setupView(const Value&) {
  const TeamBattle& model = _teamBattleSystem->getTeamBattle();
  for (size_t i = 0; i < model.getRivals().size(); ++i) addPoster(model.getRivals()[i].asText(), i);
  setText("main.status.text", Strings::get("TeamBattle_Status", {{"passed", model.getPassStages()},
                                                                 {"all", TeamBattleRules::getRunLength()}}));
  child("main.btn_box")->setVisible(model.getChooseFinishReward() == TBBoxState::kWaiting);
  ui::onTap(*this, child("main.btn_box"), [this] { _teamBattleSystem->requestTeamBox(); });
  ui::onTap(*this, child("main.call.btn_join"), [this] {
    if (checkStagesLeft()) _teamBattleSystem->requestAcceptInvite();
    showCall();
  });
  mapEventListener(EVT_TB_CALL_RECEIVED, &TeamBattleDifficultyMediator::showCall);
  showCall();
}

void TeamBattleDifficultyMediator::addPoster(const std::string& rivalId, size_t index) {
  const Ref<Node> poster = ui::copyOf(child("clone_poster"), std::to_string(index + 1));
  poster->setPosition((poster->getWidth() + 16) * static_cast<float>(index), 0);
  poster->child<Image>("ground")->setPicture(StringFormat("bg_teamBattle_poster_{}.png", index + 1));
  child("main.rivals")->addChild(poster);
  poster->runAction(FadeInAfterAction(poster.get(), 0.08f * static_cast<float>(index)));
  showRival(poster.get(), rivalId);
  poster->setText(
      "txt_combat",
      Strings::get("TeamBattle_Combat", {{"combat", TeamBattleSystem::getHeroLibraryByRivalId(rivalId)["Combat"]}}));
  ui::onTap(*this, poster->child("btn_create"), [this, rivalId] {
    if (checkStagesLeft()) _teamBattleSystem->requestCreateTeam(rivalId);
  });
  ui::onTap(*this, poster->child("btn_quick"), [this, rivalId] {
    if (checkStagesLeft()) _teamBattleSystem->requestQuickJoin(rivalId);
  });
  for (const char* button : {"btn_create", "btn_quick"})
    poster->child(button)->setGray(!_teamBattleSystem->getTeamBattle().checkBattleTimes());
}

void TeamBattleDifficultyMediator::showCall() {
  const Value& call = _teamBattleSystem->getCall();
  const bool isShown = call && _teamBattleSystem->getTeamBattle().checkBattleTimes();
  child("main.call")->setVisible(isShown);
  child("main.status")->setVisible(!isShown);
  if (!isShown) return;
  const Value& name = ConfigReader::getDataByNameIdAndKey(
      "HeroBase", TeamBattleSystem::getHeroIdByRivalId(call["rivalId"].text()), "Name");
  setText("main.call.text",
          Strings::get("TeamBattle_CallCard", {{"name", call["nickname"]}, {"rival", Strings::get(name.text())}}));
}

bool TeamBattleDifficultyMediator::checkStagesLeft() {
  const bool hasStagesLeft = _teamBattleSystem->getTeamBattle().checkBattleTimes();
  if (!hasStagesLeft) ui::toast(*this, "TeamBattle_Tip21");
  return hasStagesLeft;
}
