/*
 * Shows the practice maps as tabs, the points of one map as cards, and the details of the chosen
 * point in a panel. `_point` ties them together: tabs and cards change it, then `refresh` redraws
 * the star box, cards, panel and red points from it. Buttons send requests through the practice
 * system, and the event for synchronized player data leads back to `refresh`. `_point` is the
 * address of a point owned elsewhere, so it relies on the system keeping its points in place.
 */
#include "qel/gameplay/challenges/stagePractice/view/StagePracticeMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePlayerInfo.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"

void StagePracticeMediator::onRegister() {
  QelAreaViewMediator::onRegister();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &StagePracticeMediator::refresh);
}

void StagePracticeMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Unlock_Name_StagePractice_System"),
                                             .currencyInfo = {"IR_Gold", "IR_Diamond"},
                                             .onBack = [this, data] { ChallengeHub::leave(*this, data); }});
  // `onClaim` can ignore the index, as `refresh` gives the track a single box.
  _box = bindWidget<BoxTrackWidget>(
      "main.boxes", {.onClaim = [this](size_t) { _practiceSystem->requestMapReward(_point->getMapId()); },
                     .previewText = Strings::get("Practice_MapBoxHint"),
                     .picture = "img_star_normal.png"});
  bindButtons();
  bindTabs();
  // Set before the tab is selected, because `showMap` reads `_point` without a check.
  _point = &_practiceSystem->getPoint(data["pointId"].text());
  _tabs->selectTabByTag(Value(_point->getMapId()).asInt32());
}

void StagePracticeMediator::bindButtons() {
  bindWidget<TwoLevelMainButton>("main.point.btn_start", {.text = Strings::get("Practice_Start"),
                                                          .onClick = bind(&StagePracticeMediator::onClickStart)});
  ui::onTap(*this, child("main.point.btn_ranks"), [this] { _practiceSystem->showRanks(_point->getId()); });
  ui::onTap(*this, child("main.point.first.btn_take"),
            [this] { _practiceSystem->requestPointReward(_point->getId(), "first"); });
  ui::onTap(*this, child("main.point.star.btn_take"),
            [this] { _practiceSystem->requestPointReward(_point->getId(), "star"); });
}

// `showMap` gets the tab number turned back into a map id, so the ids must be plain whole numbers:
// "2" survives the round trip, but "02" would come back as "2".
void StagePracticeMediator::bindTabs() {
  TabBarData bar{.onClickTab = onTab([this](int tab) { showMap(std::to_string(tab)); })};
  for (const auto& [id, map] : ConfigReader::getDataTable("StagePracticeMap").entries())
    bar.btnDatas.push_back({.tabText = Strings::get(map["Name"].text()),
                            .redPointFunc = [this, mapId = id] { return _practiceSystem->hasRewardToTake(mapId); }});
  _tabs = bindWidget<TabBtnWidget>("tabs", {});
  _tabs->initTabBtn(std::move(bar));
}

// If the player has turned to another map, chooses its last open point, or its first point if all are locked.
void StagePracticeMediator::showMap(const std::string& mapId) {
  // The first point of the map is taken even if locked, since `_point` is still on the old map;
  // after that only open ones replace it. With A and B open and C locked, the choice goes to A,
  // then to B, and stays there. A map without points leaves `_point` as it was.
  if (_point->getMapId() != mapId)
    for (const StagePracticePoint& point : _practiceSystem->getPoints())
      if (point.getMapId() == mapId && (_point->getMapId() != mapId || !point.isLock())) _point = &point;
  refresh();
  // The answer is about the fastest players, which only the panel shows, so the cards need no
  // second redraw.
  _practiceSystem->requestGetMapRank(mapId, bind(&StagePracticeMediator::showPoint));
}

void StagePracticeMediator::refresh() {
  // The listener is added in `onRegister`, when no point has been chosen, so an event may come
  // before there is anything to draw.
  if (!_point) return;
  const std::string& mapId = _point->getMapId();
  const StagePracticeSystem::Stars stars = _practiceSystem->countStars(mapId);
  _box->refresh(stars.won, {{stars.all, ConfigReader::getDataByNameIdAndKey("StagePracticeMap", mapId, "StarReward"),
                             _practiceSystem->isMapRewardTaken(mapId)}});
  showCards();
  showPoint();
  _tabs->refreshAllRedPoint();
}

void StagePracticeMediator::showCards() {
  Node* board = child("main.points");
  board->removeAllChildren();
  for (const StagePracticePoint& point : _practiceSystem->getPoints()) {
    if (point.getMapId() != _point->getMapId()) continue;
    // Counts the cards already placed, so points of other maps leave no holes. Index 3 lands in
    // the second column of the second row; with a board 500 high and cards 100 high, its y is 500
    // - 2 * 112 = 276.
    const size_t index = board->getChildren().size();
    const Ref<Node> card = ui::copyOf(child("clone_card"), point.getId());
    card->setPosition(static_cast<float>(index % 2) * (card->getWidth() + 12),
                      board->getHeight() - static_cast<float>(index / 2 + 1) * (card->getHeight() + 12));
    board->addChild(card);
    fillCard(card.get(), point, index + 1);
  }
}

void StagePracticeMediator::fillCard(Node* card, const StagePracticePoint& point, size_t number) {
  card->child<Image>("ground")->setPicture(StringFormat("bg_practice_card_{}.png", point.getColorType()));
  ui::putInto(card->child("head"), RoleFactory::createSingleRolePic(point.getRoleModel(), RolePicType::kMiddleHead),
              0.62f);
  card->setText("txt_number",
                Strings::get(point.isLesson() ? "Practice_Lesson" : "Practice_Puzzle", {{"number", number}}));
  card->setText("txt_name", point.getName());
  // Cards fill their stars from the left by count, while the panel marks which conditions are met.
  // Two conditions and one star give a full star, an empty one and a hidden third.
  for (int star = 1; star <= 3; ++star) {
    auto* picture = card->child<Image>(StringFormat("star{}", star));
    picture->setVisible(star <= std::ssize(point.getStarCondition().items()));
    picture->setPicture(star <= point.getStar() ? "img_star_normal.png" : "img_star_empty.png");
  }
  for (const char* part : {"ground", "head"}) card->child(part)->setGray(point.isLock());
  card->child("lock")->setVisible(point.isLock());
  // Compares addresses, so `point` has to be the system's own object and not a copy.
  card->child("chosen")->setVisible(&point == _point);
  // The gift stands for either reward, the red point for that of the first win alone.
  card->child("gift")->setVisible(point.hasRedPoint() || point.getFullStarReward() == SPracticeRewardState::kCanGet);
  card->child("red_point")->setVisible(point.hasRedPoint());
  // The chosen mark has to move from one card to another, so redrawing the panel alone would not
  // do.
  const auto choose = [this, &point] {
    _point = &point;
    refresh();
  };
  ui::onTap(*this, card, choose, "Se_Click_Common_1");
}

void StagePracticeMediator::showPoint() {
  Node* panel = child("main.point");
  panel->setText("txt_name", _point->getName());
  panel->setText("txt_desc", _point->getStageDesc());
  const auto conditions = _point->getStarCondDescs();
  for (size_t i = 0; i < 3; ++i) {
    Node* row = panel->child(StringFormat("condition{}", i + 1));
    row->setVisible(i < conditions.size());
    if (i >= conditions.size()) continue;
    row->setText("text", conditions[i].desc);
    row->child<Image>("star")->setPicture(conditions[i].pass ? "img_star_normal.png" : "img_star_empty.png");
  }
  showReward(panel->child("first"), _point->getPassReward(), _point->getFirstPassState());
  showReward(panel->child("star"), _point->getStarReward(), _point->getFullStarReward());
  const StagePracticePlayerInfo& fastest = _point->getPlayerInfo();
  panel->setText("txt_fastest", !fastest.hasInfo()
                                    ? Strings::get("Practice_NobodyYet")
                                    : Strings::get("Practice_Fastest",
                                                   {{"name", fastest.getName()},
                                                    {"time", StagePracticeSystem::describeTime(fastest.getTime())}}));
  panel->child("btn_start")->setGray(_point->isLock());
}

// Hides the whole place if there is no reward. One that can't be taken yet shows neither the
// button nor the taken mark.
void StagePracticeMediator::showReward(Node* place, const Value& rewards, SPracticeRewardState state) {
  place->setVisible(!rewards.empty());
  fillRewardRow(*this, place->child("rewards"), rewards, TextAlign::kLeft);
  place->child("btn_take")->setVisible(state == SPracticeRewardState::kCanGet);
  place->child("taken")->setVisible(state == SPracticeRewardState::kGot);
}

// Checks the lock itself and names the level needed, so a locked point doesn't get as far as
// `start`.
void StagePracticeMediator::onClickStart() {
  if (_point->isLock())
    return ui::toast(*this, "Practice_NeedsLevel", Value::map({{"level", _point->getUnlockCondition()["LEVEL"]}}));
  _practiceSystem->start(_point->getId());
}
