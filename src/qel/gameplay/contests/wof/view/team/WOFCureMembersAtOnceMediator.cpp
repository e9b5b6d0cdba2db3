/*
 * Fills a popup that heals a whole team in one go. The opening data picks the team, and `refresh`
 * draws one cell per fighter while it adds up what each lacks. The same pass fills `_dosages` and
 * the cost line, so the sure button sends and charges what the last `refresh` found. Each
 * EVT_WOF_SYNC_DIFF runs it again.
 */
#include "qel/gameplay/contests/wof/view/team/WOFCureMembersAtOnceMediator.h"

#include <utility>

#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/model/WOFFighter.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFCureMembersAtOnceMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _team = _wOFSystem->getCurrentWOFGame().getTeamBook().getTeamByIndex(data["teamIndex"].asInt32(1));
  bindFrame(Strings::get("WOF_CURE_AT_ONCE"));
  bindWidget<TwoLevelMainButton>("main.btn_sure", {.text = Strings::get("Common_OK"),
                                                   .onClick = bind(&WOFCureMembersAtOnceMediator::onClickSure)});
  _cost = bindWidget<CostLineWidget>("main.cost", {.style = {.ground = Ground::kLight}});
  mapEventListener(EVT_WOF_SYNC_DIFF, &WOFCureMembersAtOnceMediator::refresh);
  refresh();
}

void WOFCureMembersAtOnceMediator::refresh() {
  constexpr float kStep = 120;
  Node* heroes = child("main.heroes");
  heroes->removeAllChildren();
  _dosages = Value::map();
  int missing = 0, curing = 0;
  // Three members give x = -180, and the cells stand at -180, -60 and 60.
  float x = -kStep * _team->getMemberCount() / 2;
  for (const WOFFighter* fighter : _team->getFighters()) {
    const int dosage = fighter->getMaxHp() - fighter->getHp();
    const Ref<Node> cell = ui::copyOf(child("main.cell"));
    WOFTeamIconWidget(cell->child("icon")).showHero(*fighter->getHero());
    cell->setText("txt_hp", StringFormat("+{}", dosage));
    cell->setPosition(std::exchange(x, x + kStep), 0);
    heroes->addChild(cell);
    // A fighter at full health still gets a cell with +0 but no entry, so empty `_dosages` means
    // that nobody needs a cure.
    if (dosage > 0) _dosages.set(fighter->getId(), dosage);
    missing += dosage;
    // Points already being cured are summed apart, because the cost rule takes them as a separate
    // argument.
    if (const auto* cure = _wOFSystem->getCurrentWOFGame().getWOFTaskBook().getScheduleTasksByTypeAndHeroId(
            WOFScheduleTaskType::kCure, fighter->getId()))
      curing += cure->getCureDosage();
  }
  _cost->setCosts(WOFRules::getCureAtOnceCost(missing, curing));
}

void WOFCureMembersAtOnceMediator::onClickSure() {
  // An away team is refused first, then one with nothing to heal; the bag is checked only after
  // that.
  if (_team->isAway() || _dosages.empty())
    dispatch(ShowTipEvent(Strings::get(_team->isAway() ? "WOF_Tip5" : "WOF_HP_ENOUGH")));
  else if (_bagSystem->checkCostsEnough(_cost->getCosts(), Shortage::kSource))
    _wOFSystem->requestTeamCureAtOnce(_team->getIndex(), _dosages, whileAlive([this] { close(); }));
}
