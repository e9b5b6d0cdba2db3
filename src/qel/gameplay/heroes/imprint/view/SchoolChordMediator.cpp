/*
 * Lists a school's chords, one row each, and lets the player awaken the school once its conditions
 * are met. One method decides what stands in the way of awakening, and both the hint and the
 * button's tap use it, so they cannot disagree. The price is checked separately, at the tap. After
 * a successful request the awakening panel is redrawn, the book's screen is told by event and the
 * rewards are shown; the chord rows are built only once, on opening.
 */
#include "qel/gameplay/heroes/imprint/view/SchoolChordMediator.h"

#include "engine/nodes/Image.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/popups/AttrLines.h"
#include "qel/utils/toast/ToastEvent.h"

void SchoolChordMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // Points into the system's own data, not to a copy, so redrawing after an awakening reads the
  // school's current state. It must be set before any other method here runs.
  _school = &_imprintSystem->getSchoolInfo(data["schoolIndex"].asInt32());
  bindFrame(_school->getResonanceName());
  for (int chord = 1; chord <= _school->getChordMax(); ++chord) addChordRow(chord);
  bindWidget<TwoLevelMainButton>("main.awake.btn_awaken",
                                 {.text = Strings::get("Signet_Awaken"), .onClick = [this] { onClickAwaken(); }});
  showAwakening();
}

void SchoolChordMediator::addChordRow(int chord) {
  constexpr float kPitch = 86;
  const Ref<Node> row = ui::copyOf(child("clone_row"), StringFormat("chord{}", chord));
  // Rows go downwards from the origin: chord 1 lies at 0, chord 3 at -172.
  row->setPosition(0, -kPitch * static_cast<float>(chord - 1));
  row->child<Image>("book")->setPicture(_school->getResonancePicByIndex(chord));
  row->setText("txt_name", Strings::get("Signet_ChordLevel", {{"level", chord}}));
  row->setText("txt_condition", Strings::get("Signet_ChordCondition", _school->getResonanceCondByIndex(chord)));
  row->setText("txt_attr", AttrLines::describe(AttrSum(_school->getResonanceAttr(), chord)));
  row->setText("txt_rate",
               Strings::get("Signet_ChordRate") + " " + ImprintParts::getRateText(_school->getResonanceRate(chord)));
  // With a chord of 2, rows 1 and 2 are marked as reached and row 3 is grey.
  row->child("reached")->setVisible(chord <= _school->getChord());
  row->setGray(chord > _school->getChord());
  child("main.rows")->addChild(row);
}

void SchoolChordMediator::showAwakening() {
  Node* panel = child("main.awake");
  const std::string obstacle = describeAwakeObstacle();
  ImprintParts::showAwakeStars(panel->child("stars"), _school->getAwakeLevel(), 44);
  panel->setText("txt_hint", obstacle.empty() ? Strings::get("Signet_AwakeHint") : obstacle);
  for (const char* name : {"rewards", "cost", "btn_awaken"})
    panel->child(name)->setVisible(!_school->checkAwakeToMax());
  // Leaves before the next awakening's rewards and costs are looked up, as the fully awakened
  // school has none to show.
  if (_school->checkAwakeToMax()) return;
  fillRewardRow(*this, panel->child("rewards"), _school->getAwakeConfigByLevel()["Reward"]);
  fillCostLine(*this, panel->child("cost"), getAwakeCosts());
  panel->child("btn_awaken")->setGray(!obstacle.empty());
}

// The first obstacle found is the one told: fully awakened, then a chord below the highest, then
// the player's level. A level equal to the required one is enough.
std::string SchoolChordMediator::describeAwakeObstacle() const {
  if (_school->checkAwakeToMax()) return Strings::get("Signet_AwakeDone");
  if (_school->getChord() < _school->getChordMax())
    return Strings::get("Signet_AwakeNeedsChord", {{"level", _school->getChordMax()}});
  const int level = ImprintRules::getAwakePlayerLevel(_school->getAwakeLevel());
  return _developSystem->getPlayer()->getLevel() < level ? Strings::get("Signet_AwakeNeedsLevel", {{"level", level}})
                                                         : "";
}

Value SchoolChordMediator::getAwakeCosts() const {
  return ImprintRules::getAwakeCosts(_school->getConfig(), _school->getAwakeLevel());
}

void SchoolChordMediator::onClickAwaken() {
  // The greyed button still takes taps, so the reason is shown as a tip and nothing is requested.
  if (const std::string obstacle = describeAwakeObstacle(); !obstacle.empty())
    return void(dispatch(ShowTipEvent(obstacle)));
  if (!_bagSystem->checkCostsEnough(getAwakeCosts(), Shortage::kSource)) return;
  _imprintSystem->requestImprintAwake(_school->getId(),
                                      whileAlive([this, rewards = _school->getAwakeConfigByLevel()["Reward"]] {
                                        showAwakening();
                                        // Lets the book's screen beneath refresh its attributes,
                                        // chord panel and stars.
                                        dispatch(Event(EVT_SCHOOL_AWAKE__SUCC));
                                        _developSystem->showRewards(rewards);
                                      }));
}
