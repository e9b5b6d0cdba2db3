/*
 * Loads the picked heroes of a ladder match behind its own loading screen and then opens the
 * team-up view. The scene mediator starts the loading, and collectResData() tells it which models
 * are needed from the data that enterWithData() stored. The loading mediator shows both players
 * and their picks, and puts its own bar into the loading plan.
 */
#include "qel/gameplay/contests/rtpvp/view/match/LadderBattleSceneMediator.h"

#include "engine/drawing/Picture.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderController.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/gameplay/contests/rtpvp/view/LadderLook.h"

namespace {

class LadderLoadingBar : public LoadingWidget {
 public:
  LadderLoadingBar() : LoadingWidget({}, "asset/ui/ladder/loading_bar.csb") {}

  void setupView() override {}
  void onProgress(dunmar::Task*, double progress) override {
    // Progress comes as a fraction and the bar takes percent, so 0.25 gives 25.
    getView()->child<Bar>("bar")->setPercent(static_cast<float>(100 * progress));
  }
};

}  // namespace

void LadderBattleSceneMediator::enterWithData(const Value& data) {
  _delayCount = 2;
  _loadingViewName = "ladderLoadingView";
  Pictures::collectGarbage();
  // This battle data serves the loading alone and has no session. collectResData() reads the hero
  // ids back from viewData, so it must be set before launchLoading().
  const auto battle = make<BattleSceneData>();
  battle->background = data["background"].asText();
  battle->viewData = data;
  launchLoading(*battle, {}, whileAlive([this, data] {
    // A match that has ended meanwhile shows its result over the loading view.
    if (_ladderController->isLeading()) dispatch(ViewEvent(EVT_SWITCH_VIEW, "ladderEmbattleView", {}, data));
  }));
}

BattleResources LadderBattleSceneMediator::collectResData(const BattleSceneData& battle) const {
  BattleResources resources{.background = battle.background};
  for (const Value& heroId : battle.viewData["heros"].items())
    resources.modelIds.insert(ConfigReader::requireRecordById("RTPKHeroBase", heroId)["BattleModel"].asText());
  return resources;
}

void LadderLoadingMediator::adjustLayout(const LayoutFrame& frame) {
  LoadingMediator::adjustLayout(frame);
  coverWindow(child("shade"));
}

void LadderLoadingMediator::enterWithData(const Value& data) {
  // The bar is swapped before the base class gets the data, so that it finds the new widget in the
  // plan. The exchange returns the old widget, which is disposed here because the plan no longer
  // holds it.
  if (auto* plan = data["plan"].asObject<LoadingPlan>())
    std::exchange(plan->widget, make<LadderLoadingBar>())->dispose();
  LoadingMediator::enterWithData(data);
  child<Image>("bg")->setPicture(LadderMatchSystem::getMapInfo().path);
  const LadderBanpick* picks = _ladderController->getModel();
  // Without picks the screen keeps just its background and the loading bar.
  if (!picks) return;
  const LadderSeason& season = *_ladderMatchSystem->getLadderSeason();
  for (const auto& [path, player] :
       {std::pair("main.own", &season.getOwnInfo()), {"main.rival", &season.getRivalInfo()}}) {
    Node* side = child(path);
    LadderLook::showPlayer(side, *player);
    // Seats are named from 1, so the first hero goes to picks.1. A hero without a seat node is
    // skipped.
    int seat = 0;
    for (const std::string& heroId : picks->getPicksOf(player->rid))
      if (Node* place = side->child("picks." + std::to_string(++seat)))
        ui::putInto(place, LadderLook::createPickIcon(heroId), 0.86f);
  }
}
