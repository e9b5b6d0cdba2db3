/*
 * Shows one school's imprint book at a time: its slots, attribute totals, chord and the buttons
 * that lead on to drawing and strengthening. Entering builds the widgets once; after that,
 * choosing a tab only changes the current school index and fills the same widgets anew. Events
 * about a changed piece or an awakening refresh the affected panels and compare the new attribute
 * values with those last shown, so that gains can float up. Most reads go through the current
 * index, so a callback follows the tab that is selected when it runs.
 */
#include "qel/gameplay/heroes/imprint/view/NewSchoolImprintMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/activity/model/PotentialMangerMainViewType.h"
#include "qel/gameplay/heroes/imprint/ImprintEvents.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/imprint/view/ImprintParts.h"
#include "qel/gameplay/heroes/imprint/view/ImprintSlotWidget.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/trade/recruit/controller/SignetDrawSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "story/StoryDirector.h"

// Looks the school up by the current index at each call. A reference kept across a tab change
// would still mean the former school.
NewSchoolImprintItemModel& NewSchoolImprintMediator::getSchool() const {
  return _imprintSystem->getSchoolInfo(_schoolIndex);
}

// Reaching the level is enough: with an unlock level of 30, a player at 30 finds the school open
// and one at 29 finds it locked.
bool NewSchoolImprintMediator::isSchoolLocked(int schoolIndex) const {
  return _imprintSystem->getSchoolInfo(schoolIndex).getUnlockLevel() > _developSystem->getPlayer()->getLevel();
}

Clip* NewSchoolImprintMediator::getEntrance() const { return getView()->child<Clip>("main.anim"); }

// The name appears twice because setupEntrance puts each panel into the clip's slot of the same
// name: "book" becomes "main.anim.book.book", first the slot, then the panel.
Node* NewSchoolImprintMediator::part(std::string_view name) { return child(StringFormat("main.anim.{0}.{0}", name)); }

void NewSchoolImprintMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  _developSystem->saveTopHerosCombat();
}

void NewSchoolImprintMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  mapEventListener(EVT_SCHOOL_IMPRINT_ADD_SUCC, &NewSchoolImprintMediator::onPieceChanged);
  mapEventListener(EVT_SCHOOL_CHORD__SUCC, &NewSchoolImprintMediator::playAnim);
  mapEventListener(EVT_SCHOOL_AWAKE__SUCC, &NewSchoolImprintMediator::onAwakened);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Signet_UI_1"),
                                             .currencyInfo = {"IR_Power", "IR_Diamond", "IR_Gold"},
                                             .onBack = [this] { dismiss(); },
                                             .hasAnim = true});
  // The order matters. The panels must lie in their slots before part() can find them, and the
  // slot widgets must exist before setupTabs selects a tab, since the tab's handler refreshes each
  // slot.
  setupEntrance();
  setupPanels();
  setupSlots();
  setupTabs();
  setupGuide();
}

// Pieces or chords may have changed while another view was on top, so everything is read again.
// Gains are not floated here; only a risen chord is marked, by the flash.
void NewSchoolImprintMediator::resumeWithData(const Value& data) {
  QelAreaViewMediator::resumeWithData(data);
  refreshAllSlots();
  playAnim();
  _developSystem->saveTopHerosCombat();
}

void NewSchoolImprintMediator::setupEntrance() {
  Clip* entrance = getEntrance();
  // Walks a copy of the child list, because moving a panel into a slot changes its parent and so
  // the list itself.
  for (const Ref<Node>& panel : std::vector(child("parts")->getChildren()))
    entrance->putInSlot(panel->getName(), panel);
  entrance->addEndCallback([entrance] { entrance->stop(); });
}

void NewSchoolImprintMediator::setupPanels() {
  const auto bindTap = [this](Node* node, void (NewSchoolImprintMediator::*onClick)()) {
    ui::onTap(*this, node, [this, onClick] { (this->*onClick)(); });
  };
  bindTap(part("book")->child("cover"), &NewSchoolImprintMediator::onClickBook);
  bindTap(part("rules")->child("btn_rules"), &NewSchoolImprintMediator::onClickRules);
  bindTap(part("rules")->child("btn_guide"), &NewSchoolImprintMediator::onClickGuide);
  for (const std::string_view type : NewSchoolImprintSystem::getArrType())
    part("attrs")->child(type)->setText("name", HeroAttrTypeConfig::getAttName(type));
  _floats = bindWidget<TextFloatWidget>("main.floats");

  Node *buttons = part("strengthen"), *draw = buttons->child("btn_draw");
  bindWidget<TwoLevelViceButton>(draw, {.text = Strings::get("Signet_UI_20"), .onClick = [this] { onClickDraw(); }});
  draw->setVisible(_imprintSystem->getSignetDraw().getSignetDrawIsOpen());
  // Without the draw button the rest of the row moves left by half that button's width, for
  // example by 100 for a width of 200.
  if (!draw->isVisible()) GameStyle::moveAllChildrenByOffset(buttons, -draw->getWidth() / 2, 0);
  RedPoint::addTo(draw, whileAlive([this] { return _imprintSystem->getSignetDraw().hasRedPoint(); }));
  bindWidget<TwoLevelMainButton>(buttons->child("btn_strengthen"),
                                 {.text = Strings::get("Signet_UI_2"), .onClick = [this] { onClickStrengthen(); }});
  buttons->child("btn_strengthen.arrow")->runAction(act::repeatForever(UpDownActionWithNoFade()));
}

void NewSchoolImprintMediator::setupSlots() {
  for (int slotIndex = 1; slotIndex <= kSLOTMAXNUM; ++slotIndex) {
    const Ref<Node> cell = ImprintSlotWidget::createWidgetNode();
    getEntrance()->putInSlot(StringFormat("point{}", slotIndex), cell);
    // The widgets are added in slot order, so slot 1 lies at index 0. refreshSlot relies on this.
    _slotViewList.push_back(bindWidget<ImprintSlotWidget>(cell.get()));
    // The school index is read when the dot is asked, not now, so one dot per slot serves
    // whichever tab is selected. The slot index is copied, as it differs for each cell.
    RedPoint::addTo(cell.get(), whileAlive([this, slotIndex] {
                      return _imprintSystem->hasRedPointBySlotIndex(_schoolIndex, slotIndex);
                    }))
        ->offset(-12, -12);
  }
}

void NewSchoolImprintMediator::setupTabs() {
  TabBarData bar{.onClickTab = bind(&NewSchoolImprintMediator::onClickTab)};
  for (int index = 1; index <= std::ssize(_imprintSystem->getSchoolList()); ++index)
    bar.btnDatas.push_back(
        {.tabText = _imprintSystem->getSchoolInfo(index).getName(),
         .lock = isSchoolLocked(index),
         .redPointFunc = whileAlive([this, index] { return _imprintSystem->hasRedPointBySchoolIndex(index); })});
  _tabs = bindWidget<TabBtnWidget>(part("tabs")->child("list"));
  _tabs->initTabBtn(bar, {.ignoreRedSelectState = true});
  // Registered after `_tabs` is set, because the handler uses that pointer unchecked, and before a
  // tab is selected, because onClickTab itself sends this event.
  mapEventListener(EVT_REDPOINT_REFRESH, &NewSchoolImprintMediator::onRedPointsChanged);
  _tabs->selectTabByTag(1);
}

void NewSchoolImprintMediator::setupGuide() {
  setClickEnv(*this, "schoolimprint.draw", part("strengthen")->child("btn_draw"),
              whileAlive([this](Node*, TouchEventType type) {
                if (type == TouchEventType::kEnded) onClickDraw();
              }));
  const story::GuideAgent& guides = _storyDirector->getGuideAgent();
  // Read before the notice below, so that whatever the notice sets going in the guide cannot alter
  // the answer.
  const bool isLedHere = guides.isGuiding() && !guides.isSaved("guide_enter_schoolLabGuide_1");
  notifyWaiting(*this, "enter_team_newschool_view");
  if (isLedHere) onClickGuide();
}

// Only the end of a touch changes the school; earlier touch phases are accepted without effect. A
// locked school is refused before `_schoolIndex` is touched, so the screen keeps showing the
// former one.
TabAnswer NewSchoolImprintMediator::onClickTab(Node*, TouchEventType type, int schoolIndex) {
  if (type != TouchEventType::kEnded) return TabAnswer::kSelect;
  if (isSchoolLocked(schoolIndex)) {
    const int level = _imprintSystem->getSchoolInfo(schoolIndex).getUnlockLevel();
    ui::toast(*this, "Signet_Add_Tips1", Value::map({{"level", level}}));
    return TabAnswer::kRefuse;
  }
  _schoolIndex = schoolIndex;
  part("title")->setText("txt_name", getSchool().getLongName());
  part("attrs")->setText("txt_name", getSchool().getLongName());
  part("book")->child<Image>("cover.badge")->setPicture("asset/ui/badge/" + getSchool().getSectPic());
  refreshAllSlots();
  // Reaches onRedPointsChanged, which refreshes the dots on the tabs. That handler sends no event
  // of its own, so this does not loop.
  dispatch(Event(EVT_REDPOINT_REFRESH));
  return TabAnswer::kSelect;
}

void NewSchoolImprintMediator::refreshAllSlots() {
  for (int slotIndex = 1; slotIndex <= kSLOTMAXNUM; ++slotIndex) refreshSlot(slotIndex);
  // After a tab change the values last shown belong to another school, so comparing them would
  // float false gains. This call still stores the new values as the base for the next comparison.
  refreshAttrPanel(RiseCheck::kNone);
  refreshChordPanel();
  refreshArrow();
}

void NewSchoolImprintMediator::refreshSlot(int slotIndex) {
  _slotViewList.at(static_cast<size_t>(slotIndex - 1))
      ->refreshView(getSchool().getPoint(slotIndex), _schoolIndex, slotIndex);
}

// Shows each attribute total raised by the chord's rate: a sum of 200 with a rate of 0.2 has a
// factor of 1.2 and shows 240. Values are stored as they are shown, so showRises compares what the
// player could read and not the unrounded sums.
void NewSchoolImprintMediator::refreshAttrPanel(RiseCheck check) {
  const AttrSum sum = _imprintSystem->refreshSchoolArr(_schoolIndex);
  const double factor = 1 + getSchool().getResonanceRate(getSchool().getChord());
  // Taken before the loop, which overwrites the stored values one type at a time.
  const Value before = _shownValues;
  for (const std::string_view type : NewSchoolImprintSystem::getArrType()) {
    const std::string shown = HeroAttrTypeConfig::changeAttrForShow(type, sum.get(type) * factor, true).value;
    part("attrs")->child(type)->setText("value", "+" + shown);
    _shownValues.set(type, shown);
  }
  // The short delay lets the caller finish its other refreshes first. The old values are captured
  // by copy, since this method has returned by the time the action runs.
  if (check == RiseCheck::kShowRises)
    getView()->runAction(act::sequence({act::delay(0.001f), act::call(whileAlive([=, this] { showRises(before); }))}));
}

void NewSchoolImprintMediator::showRises(const Value& before) {
  // With no visible gain the heroes' combat is only saved again; the check for a combat change is
  // left to the case where something did rise.
  if (!ImprintParts::floatRises(*_floats, before, _shownValues)) return _developSystem->saveTopHerosCombat();
  _developSystem->checkTopHerosCombatChange(getView());
}

// Shows the school's chord. If it has none yet, shows in grey what the first chord would give.
void NewSchoolImprintMediator::refreshChordPanel() {
  const NewSchoolImprintItemModel& school = getSchool();
  const int shownChord = std::max(school.getChord(), 1);
  Node* panel = part("attrs")->child("chord");
  panel->setText("head.name", Strings::get("Signet_ChordLevel", {{"level", shownChord}}));
  panel->setText("txt_name", school.getResonanceName());
  panel->child("txt_off")->setVisible(school.getChord() == 0);
  // Only the first effect has a place in the panel. at() throws if the school's resonance has no
  // effect at all.
  const AttrEffect effect = AttrSum(school.getResonanceAttr(), shownChord).getEffects().at(0);
  const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(effect.attrType, effect.attrNum, true);
  panel->setText("txt_attr", name);
  panel->setText("txt_value1", "+" + value);
  panel->setText("txt_value2", ImprintParts::getRateText(school.getResonanceRate(shownChord)));
  for (const char* label : {"txt_value1", "txt_value2"}) panel->child(label)->setGray(school.getChord() == 0);
  refreshBook();
}

void NewSchoolImprintMediator::refreshBook() {
  constexpr const char* kCircles[] = {"imprint_circle_blue.png", "imprint_circle_purple.png",
                                      "imprint_circle_yellow.png"};
  // There are three looks: chord 0 borrows the first and is greyed below, 2 takes the second, and
  // 5 would stay at the third. The clamp also keeps `look - 1` inside the array.
  const int chord = getSchool().getChord(), look = std::clamp<int>(chord, 1, std::size(kCircles));
  Node* book = part("book");
  book->child<Image>("circle")->setPicture(kCircles[look - 1]);
  book->child<Image>("cover")->setPicture(getSchool().getResonancePicByIndex(look));
  book->child("cover")->setGray(chord == 0);
  ImprintParts::showAwakeStars(book->child("cover.stars"), getSchool().getAwakeLevel(), 30);
  for (const char* name : {"glow", "sparks"}) {
    auto* light = book->child<Clip>(name);
    light->setVisible(chord > 0);
    // Each refresh starts the lights from the beginning again, even if they were already playing.
    if (chord > 0)
      light->playFrom(1);
    else
      light->stopAt(1);
  }
}

// An arrow at the button "Strengthen" tells that a piece could gain a level. Only the first such piece counts, so the
// arrow is hidden if the player lacks the gold for that one.
void NewSchoolImprintMediator::refreshArrow() {
  _arrowSlotIndex = _imprintSystem->canStrengthBySchoolIndex(_schoolIndex);
  if (_arrowSlotIndex > 0 && !_imprintSystem->nextGoldEnough(_schoolIndex, _arrowSlotIndex)) _arrowSlotIndex = -1;
  part("strengthen")->child("btn_strengthen.arrow")->setVisible(_arrowSlotIndex > 0);
}

// A school with no remembered chord counts as 0. Going from 1 to 2 plays the flash and remembers
// 2, so the next call returns at once. The remembered value is not lowered here if the chord
// falls, so climbing back to it plays nothing.
void NewSchoolImprintMediator::playAnim() {
  NewSchoolImprintItemModel& school = getSchool();
  if (school.getChord() <= school.getOldChord().value_or(0)) return;
  school.setOldChord(school.getChord());
  const Ref<Clip> flash = Clip::create("flash_standin");
  flash->setPosition(part("book")->child("cover")->getPosition());
  flash->setScale(2);
  flash->removeAtEnd();
  part("book")->addChild(flash);
}

void NewSchoolImprintMediator::onPieceChanged(const Event& event) {
  // The event must carry a `slotIndex` from 1 to kSLOTMAXNUM, since refreshSlot looks it up with
  // at(), which throws for others.
  refreshSlot(event.getData()["slotIndex"].asInt32());
  refreshAttrPanel(RiseCheck::kShowRises);
  refreshChordPanel();
  refreshArrow();
}

// Skips the slots and the arrow. Refreshing the chord panel also redraws the book, and with it the
// awakening stars.
void NewSchoolImprintMediator::onAwakened() {
  refreshAttrPanel(RiseCheck::kShowRises);
  refreshChordPanel();
}

void NewSchoolImprintMediator::onRedPointsChanged() { _tabs->refreshAllRedPoint(); }

void NewSchoolImprintMediator::onClickBook() {
  dispatch(PopupEvent("SchoolChordView", Value::map({{"schoolIndex", _schoolIndex}})));
}

void NewSchoolImprintMediator::onClickRules() {
  qelAudio::play("Se_Pop_Common");
  showRules(*this, Strings::get("MYTH_RULE_TITLE"), "Signet_Rule");
}

void NewSchoolImprintMediator::onClickGuide() {
  qelAudio::play("Se_Pop_Common");
  dispatch(PopupEvent("GraphicTutorialsView", Value::map({{"id", "SchoolLab_GuidePic"}})));
}

void NewSchoolImprintMediator::onClickDraw() {
  // Needed although the button is hidden while drawing is closed, because the guide's click
  // handler from setupGuide calls this method too.
  if (!_imprintSystem->getSignetDraw().getSignetDrawIsOpen()) return;
  qelAudio::play("Se_Click_Open_2");
  dispatch(ViewEvent(EVT_PUSH_VIEW, "RecruitEquipView", {},
                     Value::map({{"tabType", PotentialMangerMainViewType::kSignetDraw}})));
}

void NewSchoolImprintMediator::onClickStrengthen() {
  // While the arrow is shown, the tap leads to its slot. Otherwise, also when gold is short for
  // that piece, the system picks the slot, and 0 means there is none to go to.
  const int slotIndex = _arrowSlotIndex > 0 ? _arrowSlotIndex : _imprintSystem->getJumpSlotIndex(_schoolIndex);
  if (slotIndex == 0) return ui::toast(*this, "Signet_Tips_1");
  qelAudio::play("Se_Click_Open_2");
  _imprintSystem->tryEnterStrong(Value::map({{"schoolIndex", _schoolIndex}, {"slotIndex", slotIndex}}));
}
