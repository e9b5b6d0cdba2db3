/*
 * Shows one panel per place in the team, with a slider that sets how many hit points its hero gets
 * back. `_dosages` holds the choices, and texts, sliders and costs are drawn from it. A slider
 * move goes through `onSlide` to `applyDosage`, which cuts the choice down to what the bag can
 * pay, and then to `refreshCosts`. The cure button sends the map, and a running cure can be
 * cancelled after a question. Each EVT_WOF_SYNC_DIFF redraws the panels but keeps the choices of
 * heroes who still lack hit points.
 */
#include "qel/gameplay/contests/wof/view/team/WOFCureTeamMembersMediator.h"

#include <algorithm>
#include <cmath>

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/view/WOFQuestion.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/gameplay/contests/wof/view/component/team/WOFTeamIconWidget.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"
#include "qel/utils/toast/ToastEvent.h"

void WOFCureTeamMembersMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _team = _wOFSystem->getCurrentWOFGame().getTeamBook().getTeamByIndex(data["teamIndex"].asInt32(1));
  bindFrame(Strings::get("WOF_TITLE_CURE"));
  bindWidget<TwoLevelMainButton>("main.startOffBtn", {.text = Strings::get("WOF_SURE_CURE"),
                                                      .onClick = bind(&WOFCureTeamMembersMediator::onClickCure)});
  bindWidget<TwoLevelMainButton>(
      "main.btn_cure_immediately",
      {.text = Strings::get("WOF_CURE_AT_ONCE"), .onClick = [this] {
         dispatch(PopupEvent("wofCureMembersAtOnceView", Value::map({{"teamIndex", _team->getIndex()}})));
       }});
  std::vector<const WOFFighter*> fighters = _team->getFighters();
  // Pads the list with null pointers up to the team size; `addPanel` draws an empty panel for each
  // null.
  fighters.resize(WOFRules::kTeamSize);
  for (const WOFFighter* fighter : fighters) addPanel(fighter);
  mapEventListener(EVT_WOF_SYNC_DIFF, &WOFCureTeamMembersMediator::reloadPanels);
  WOFKeepYieldBooked(*this, *_wOFSystem);
  reloadPanels();
}

void WOFCureTeamMembersMediator::addPanel(const WOFFighter* fighter) {
  Node* heroes = child("main.heroes");
  const Ref<Node> panel = ui::copyOf(child(fighter ? "main.hero_template" : "main.empty_template"));
  // The children are counted before this panel is added, so the first is named "1" and stands at x
  // = 0, the second "2" one panel width plus 6 further on.
  panel->setName(std::to_string(heroes->getChildren().size() + 1));
  panel->setPosition((panel->getWidth() + 6) * heroes->getChildren().size(), 0);
  heroes->addChild(panel);
  if (!fighter) return;
  // This is a copy, and the handlers below capture it by value: a reference into `_patients` could
  // dangle once the vector grows for the next panel.
  const Patient patient = _patients.emplace_back(Patient{fighter, panel.get()});
  WOFTeamIconWidget(panel->child("icon")).showHero(*fighter->getHero());
  for (const char* name : {"slider_bar_normal", "slider_bar_curing"})
    panel->child<Slider>(name)->setChangeHandler(
        whileAlive([this, patient](float percent, bool isReleased) { onSlide(patient, percent, isReleased); }));
  WOFOnRelease(panel->child("panel_last_time.cancel_btn"), whileAlive([this, patient] { onClickCancel(patient); }));
}

// Null means that no cure is running for this hero, and callers use it as that test. The task is
// looked up anew each time instead of being kept, since a synchronization may change it.
const WOFScheduleTask* WOFCureTeamMembersMediator::findCure(const Patient& patient) const {
  return _wOFSystem->getCurrentWOFGame().getWOFTaskBook().getScheduleTasksByTypeAndHeroId(WOFScheduleTaskType::kCure,
                                                                                          patient.fighter->getId());
}

void WOFCureTeamMembersMediator::reloadPanels() {
  for (const Patient& patient : _patients) showPanel(patient);
  refreshCosts();
}

void WOFCureTeamMembersMediator::showPanel(const Patient& patient) {
  const auto [fighter, panel] = patient;
  const WOFScheduleTask* cure = findCure(patient);
  for (const char* name : {"slider_bar_curing", "text_curing", "panel_last_time"})
    panel->child(name)->setVisible(cure != nullptr);
  for (const char* name : {"slider_bar_normal", "panel_need_time"}) panel->child(name)->setVisible(cure == nullptr);
  panel->setText("cur_hp_num", StringFormat("{}/{}", fighter->getHp(), fighter->getMaxHp()));
  WOFStartCountdown(panel->child<Text>("panel_last_time.cure_left_num"), cure ? cure->getEndTime() : 0);
  // `[]` adds an entry of 0 for a hero seen for the first time. The reference lets the next line
  // drop a choice that became pointless because the hero is at full health.
  double& dosage = _dosages[fighter->getId()];
  if (fighter->isFullHp()) dosage = 0;
  // The player's own choice comes first. Without one, a running cure shows its dosage, and an idle
  // hero shows 0.
  showDosage(patient, dosage > 0 || !cure ? dosage : cure->getCureDosage());
  moveSlider(patient);
}

// The number is cut to a whole one, so 12.7 shows as 12, while the time is worked out from the
// uncut dosage.
void WOFCureTeamMembersMediator::showDosage(const Patient& patient, double dosage) {
  patient.panel->setText("need_cure_num", std::to_string(static_cast<int>(dosage)));
  patient.panel->setText("panel_need_time.cost_time_text",
                         WOFGetClockText(static_cast<int64_t>(dosage * WOFRules::getSetting("HealTime").asNumber())));
}

void WOFCureTeamMembersMediator::moveSlider(const Patient& patient) {
  // At least 1, so that a hero at full health doesn't cause a division by zero. With 700 points
  // missing and 350 chosen, the slider stands at 50.
  const int curable = std::max(1, patient.fighter->getMaxHp() - patient.fighter->getHp());
  patient.panel->child<Slider>("slider_bar_normal")
      ->setPercent(static_cast<float>(100 * _dosages[patient.fighter->getId()] / curable));
  patient.panel->child<Slider>("slider_bar_curing")->setPercent(0);
}

double WOFCureTeamMembersMediator::getDosageSum() const {
  double sum = 0;
  for (const auto& [heroId, dosage] : _dosages) sum += dosage;
  return sum;
}

void WOFCureTeamMembersMediator::refreshCosts() {
  Value costs = Value::list();
  // The small addition keeps rounding errors from costing a unit: 0.29 * 100 comes out just below
  // 29 in floating point, and a bare floor would give 28.
  for (const Value& cost : WOFRules::getSetting("HealCost").items())
    costs.add(Value(cost).set("amount", std::floor(cost["amount"].asNumber() * getDosageSum() + 1e-6)));
  WOFFillCosts(child("main.costs"), costs, *_bagSystem);
  if (_isPinned) dispatch(ShowTipEvent(Strings::find(GS_TOO_LITTLE)));
}

// Runs during the drag as well as at its end, so a refusal puts the slider back on each call but
// shows its tip only on release. Once the choice is pinned, further moves just set the slider back
// to the pinned amount, and the release unpins it for the next drag.
void WOFCureTeamMembersMediator::onSlide(const Patient& patient, float percent, bool isReleased) {
  const char* refusal = patient.fighter->isFullHp() ? "WOF_HP_ENOUGH" : findCure(patient) ? "WOF_HERO_CURING" : nullptr;
  if (refusal && isReleased) dispatch(ShowTipEvent(Strings::get(refusal)));
  if (!refusal && !_isPinned) {
    // Whole points only: 33.3 percent of 700 missing points gives 233.
    applyDosage(patient, std::floor((patient.fighter->getMaxHp() - patient.fighter->getHp()) * percent / 100));
    refreshCosts();
  }
  if (refusal || _isPinned) moveSlider(patient);
  if (isReleased) _isPinned = false;
}

void WOFCureTeamMembersMediator::applyDosage(const Patient& patient, double dosage) {
  // The wish is stored first so that the sum below includes it along with the other heroes'
  // choices.
  double& entry = _dosages[patient.fighter->getId()] = dosage;
  const double sum = getDosageSum();
  double affordable = sum;
  // Each cost item limits the total points to its count in the bag divided by its amount per
  // point; the scarcest item decides.
  for (const Value& cost : WOFRules::getSetting("HealCost").items())
    affordable = std::min(affordable, _bagSystem->getItemCount(cost["id"].text()) / cost["amount"].asNumber());
  // Only this hero gives way, not the others. If the others have 100, this one asks for 200 and
  // the bag pays for 250, the sum is 50 too high and the entry becomes 150. It stops at 0 if the
  // others alone use up the bag.
  entry = std::max(0.0, dosage - (sum - affordable));
  _isPinned = entry < dosage;
  showDosage(patient, entry);
}

void WOFCureTeamMembersMediator::clearDosages() {
  _dosages.clear();
  reloadPanels();
}

void WOFCureTeamMembersMediator::onClickCure() {
  // Dropping the choices makes the sum 0, so an away team ends in the branch below and gets its
  // own tip.
  if (_team->isAway()) clearDosages();
  if (getDosageSum() <= 0) {
    dispatch(ShowTipEvent(Strings::get(_team->isAway() ? "WOF_Tip5" : "WOF_NONE_CHOOSE_HERO_TIP")));
    return;
  }
  Value dosages;
  for (const auto& [heroId, dosage] : _dosages) dosages.set(heroId, dosage);
  _wOFSystem->requestTeamCure(_team->getIndex(), dosages, bind(&WOFCureTeamMembersMediator::clearDosages));
}

void WOFCureTeamMembersMediator::onClickCancel(const Patient& patient) {
  const WOFScheduleTask* cure = findCure(patient);
  if (!cure) return;
  const Hero& hero = *patient.fighter->getHero();
  const std::string question =
      Strings::get("WOF_CANCEL_CURE_TIP1", {{"name", HeroArt::getHeroName(hero.getId(), hero.getQuality()).name},
                                            {"hp", cure->getCureDosage()}}) +
      '\n' +
      Strings::get("WOF_CANCEL_CURE_TIP2", {{"rate", WOFRules::getSetting("HealCancelRefund").asNumber() * 100}});
  dispatch(WOFQuestion("wofCancelCureView", Strings::get("WOF_IMPORTANT_TIP"), question,
                       whileAlive([this, heroId = hero.getId(), taskId = cure->getId()] {
                         // The handler keeps the ids and not the task pointer, since the task may
                         // be gone by the time the player answers.
                         _dosages[heroId] = 0;
                         _wOFSystem->requestCancelSchedule(taskId);
                       })));
}
