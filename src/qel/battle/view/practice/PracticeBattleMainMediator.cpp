/*
 * Adds a training layer, a restart button and a guide to the battle screen. Operations pass
 * through the training layer on their way to the base class, which lets a lesson recognise them.
 * Both buttons pause the battle under a reason of their own, and the matching callback resumes it
 * under the same reason.
 */
#include "qel/battle/view/practice/PracticeBattleMainMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleDelegate.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/training/BattleTrainingLayer.h"
#include "qel/utils/toast/ToastEvent.h"

void PracticeBattleMainMediator::newWidgets() {
  BattleMainMediator::newWidgets();
  _trainingLayer = autoManageObject(make<BattleTrainingLayer>(child("middle.training")));
  _trainingLayer->setViewContext(getContext());
  // Makes the layer available to others through the context.
  getContext()->setPiece(_trainingLayer);

  child("right.btn_restart")->setVisible(!isLesson());
  static constexpr ButtonHandler<PracticeBattleMainMediator> kBtnHandlers[] = {
      {"right.btn_restart", &PracticeBattleMainMediator::onRestart},
      {"right.btn_guide", &PracticeBattleMainMediator::onGuide},
  };
  mapButtonHandlers(kBtnHandlers);
}

// A lesson has no button to restart, since it repeats its sections by itself.
bool PracticeBattleMainMediator::isLesson() const {
  const std::string_view pointId = getSceneData().viewData["pointId"].text();
  return ConfigReader::getDataByNameIdAndKey("StagePracticePoint", pointId, "Type") == "TEACH";
}

void PracticeBattleMainMediator::sendMessage(Name operation, const OperationArgs& args, OperationCallback answer) {
  OperationArgs marked = args;
  // The id of the matched lesson operation travels with a copy of the arguments, as the caller's
  // are constant. Before `newWidgets` has run there is no layer, and the arguments go on unmarked.
  if (_trainingLayer) marked.lessonId = Name::of(_trainingLayer->matchOperation(operation, args));
  BattleMainMediator::sendMessage(operation, marked, std::move(answer));
}

void PracticeBattleMainMediator::setMainPlayerIsAuto(bool isAuto) {
  // Compared before the base class takes over the new value. The first call sets the initial state
  // and isn't a switch by the player, so it shows no tip.
  const bool isSwitched = _isBuilt && isAuto != this->isAuto();
  BattleMainMediator::setMainPlayerIsAuto(isAuto);
  _isBuilt = true;
  if (isSwitched) dispatch(ShowTipEvent(Strings::get(isAuto ? "Battle_AutomaticTips03" : "Battle_AutomaticTips02")));
}

void PracticeBattleMainMediator::onSpeedLevelChanged(const std::string& level) {
  // While the speed button is disabled, any requested level is replaced by "S1".
  BattleMainMediator::onSpeedLevelChanged(getSceneData().speedButton.enabled ? level : "S1");
}

void PracticeBattleMainMediator::onRestart() {
  pause("restart");
  // The battle stays paused until the delegate calls back. The callback does nothing once this
  // mediator is gone.
  getDelegate()->onRestart(*this, whileAlive([this] { resume("restart"); }));
}

void PracticeBattleMainMediator::onGuide() {
  pause("guidance");
  const Value& guidance = getSceneData().viewData["guidance"];
  // A stage without guidance of its own shows the general text.
  dispatch(PopupEvent("alertView",
                      Value::map({{"title", Strings::get("Practice_GuideTitle")},
                                  {"content", guidance.isOn() ? guidance.asText() : Strings::get("Practice_Guide")},
                                  {"sureBtn", Value::map()}}),
                      whileAlive([this](const Value&) { resume("guidance"); })));
}
