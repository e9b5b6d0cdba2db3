/*
 * Shows one map as stars joined by lines, with the details of the chosen point beside it. What is
 * on screen follows from two members, the map and the id of the point: showMap sets both and
 * redraws the tabs, the sky and the point, while a tap on a star changes the id and redraws only
 * the last two. The nodes of tabs, stars and enemies are thrown away and made anew each time. What
 * is open or passed is asked of the system and not kept here.
 */
#include "qel/gameplay/challenges/secretStage/view/SecretStageMediator.h"

#include <cmath>

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/secretStage/controller/SecretStageSystem.h"
#include "qel/gameplay/shared/boards/SpStageRuleMediator.h"
#include "qel/gameplay/shared/entries/ChallengeHub.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/rules/challenge/SecretStageRules.h"

void SecretStageMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Unlock_Name_StageStar_System"),
                                             .currencyInfo = {"IR_SecretStar", "IR_Diamond"},
                                             .onBack = [this, data] { ChallengeHub::leave(*this, data); }});
  bindButtons();
  // There may be no such record, as when no map was asked for. Then, or when the wanted map is
  // still closed, the map of the player's current point is shown.
  const Value& wanted = ConfigReader::getRecordById("StageStarMap", data["mapId"].asText());
  showMap(wanted && _secretStageSystem->isMapOpen(wanted)
              ? wanted
              : SecretStageRules::findMapOf(_secretStageSystem->getCurrentPointId()));
}

void SecretStageMediator::bindButtons() {
  bindWidget<TwoLevelMainButton>("main.point.btn_fight", {.text = Strings::get("StageStar_Fight"),
                                                          .onClick = bind(&SecretStageMediator::onClickFight)});
  bindWidget<TwoLevelViceButton>("main.point.btn_team", {.text = Strings::get("StageStar_Team"),
                                                         .onClick = bind(&SecretStageMediator::onClickTeam)});
  ui::onTap(*this, child("main.btn_records"), [this] { _secretStageSystem->requestPassRecord(_map["Id"].asText()); });
  ui::onTap(*this, child("main.btn_shop"), [this] { _shopSystem->tryEnterShop("Shop14"); });
  ui::onTap(*this, child("main.btn_rules"),
            [this] { showRules(*this, Strings::get("Unlock_Name_StageStar_System"), "StageStar_Rules"); });
}

// Chooses the last open point of the map, or its first one if none is open. Both members must be
// set before the methods at the end, which read them.
void SecretStageMediator::showMap(const Value& map) {
  _map = map;
  _pointId = map["Points"][0].asText();
  for (const Value& id : map["Points"].items())
    if (_secretStageSystem->isPointOpen(id.text())) _pointId = id.asText();
  setText("main.txt_opens",
          Strings::get("StageStar_Opens", {{"count", ShopSystem::getUnlockItemCountBySecretStage(map["Id"].text())}}));
  showMapButtons();
  showSky();
  showPoint();
}

void SecretStageMediator::showMapButtons() {
  Node* row = child("main.maps");
  row->removeAllChildren();
  for (const auto& [id, map] : ConfigReader::getDataTable("StageStarMap").entries()) {
    const Ref<Node> tab = ui::copyOf(child("clone_map"), "map" + id);
    const bool isOpen = _secretStageSystem->isMapOpen(map);
    // The tab isn't in the row yet, so the count is that of the tabs before it: with a width of
    // 100 they stand at 0, 108 and 216.
    tab->setPosition((tab->getWidth() + 8) * static_cast<float>(row->getChildren().size()), 0);
    tab->setText("txt_name", SecretStageSystem::getMapName(id));
    tab->child("chosen")->setVisible(map["Id"] == _map["Id"]);
    tab->child("lock")->setVisible(!isOpen);
    tab->child("txt_name")->setOpacity(isOpen ? 255 : 140);
    // The handler keeps a map of its own, since the loop's variable is gone by the time of a tap.
    ui::onTap(
        *this, tab.get(), [this, shown = map] { onClickMap(shown); }, "Se_Click_Common_Tab");
    row->addChild(tab);
  }
}

// Draws the points in the order of "Points". "Sky" gives the place of the point with the same
// index, so the two lists must go together.
void SecretStageMediator::showSky() {
  Node* sky = child("main.sky");
  sky->removeAllChildren();
  const auto placeOf = [this](size_t i) { return Vec2(_map["Sky"][i][0].asInt32(), _map["Sky"][i][1].asInt32()); };
  for (size_t i = 0; i < _map["Points"].size(); ++i) {
    const std::string id = _map["Points"][i].asText();
    const bool isPassed = _secretStageSystem->isPointPassed(id), isOpen = _secretStageSystem->isPointOpen(id);
    // The line comes from the point before, so the first point has none. It is lit when the point
    // at its far end is passed.
    if (i > 0) addLine(placeOf(i - 1), placeOf(i), isPassed);
    const Ref<Node> star = ui::copyOf(child("clone_star"), id);
    star->setPosition(placeOf(i));
    star->setText("txt_name", Strings::get(ConfigReader::getDataByNameIdAndKey("StageStarPoint", id, "Name").text()));
    // Passed is tested before open, so a point that is both gets the colour of a passed one.
    const Color light = Color::hex(isPassed ? 0xffd45c : isOpen ? 0x8fe3ff : 0x66709c);
    star->child("star")->setColor(light);
    star->child("glow")->setColor(light);
    star->child("glow")->setVisible(isOpen);
    star->child("ring")->setVisible(id == _pointId);
    // A closed star can be chosen too: its details are shown, and the fight button turns grey. The
    // tabs don't depend on the point, so they stay.
    const auto choose = [this, id] {
      _pointId = id;
      showSky();
      showPoint();
    };
    ui::onTap(*this, star.get(), choose, "Se_Click_Common_1");
    // The order 1 keeps the stars above the lines, even above the line that is added after a star
    // and starts from it.
    sky->addChild(star, 1);
  }
}

// The line is a thin panel as long as the distance, held at the middle of its left edge and turned
// about that end. From (0, 0) to (30, 40) it is 50 long; atan2 gives about 53 degrees, and the
// rotation is -53, as it counts the other way round.
void SecretStageMediator::addLine(Vec2 from, Vec2 to, bool isLit) {
  const float dx = to.x - from.x, dy = to.y - from.y;
  auto line = make<Panel>(Size{std::hypot(dx, dy), isLit ? 4.f : 2.f});
  line->setBackgroundColor(Color::hex(isLit ? 0xffe9a8 : 0x6672b0));
  line->setAnchorPoint({0, 0.5f});
  line->setPosition(from);
  line->setRotation(-std::atan2(dy, dx) * 180 / 3.14159265f);
  child("main.sky")->addChild(line);
}

void SecretStageMediator::showPoint() {
  const Value& point = ConfigReader::requireRecordById("StageStarPoint", _pointId);
  const bool isPassed = _secretStageSystem->isPointPassed(_pointId);
  setText("main.point.txt_name", Strings::get(point["Name"].text()));
  setText("main.point.txt_level", Strings::get("StageStar_ForLevel", {{"level", point["Level"]}}));
  std::string secrets;
  // The line break goes in front of every text but the first, so none is left over at the end.
  for (const Value& condition : point["Condition"].items())
    secrets += (secrets.empty() ? "" : "\n") + Strings::get(condition["desc"].text());
  setText("main.point.txt_secret", secrets);
  setText("main.point.txt_reward", Strings::get(isPassed ? "StageStar_Taken" : "StageStar_FirstPass"));
  fillRewardRow(*this, child("main.point.rewards"), point["Reward"], TextAlign::kLeft);
  child("main.point.rewards")->setGray(isPassed);
  // Grey only marks the button here; onClickFight tests the point itself.
  child("main.point.btn_fight")->setGray(!_secretStageSystem->isPointOpen(_pointId));
  showEnemies();
}

// Shows only the wave with the highest number. The icons are placed by their count and not by
// their position, so gaps in the wave close up: they stand at 28, 86, 144 and so on.
void SecretStageMediator::showEnemies() {
  Node* row = child("main.point.enemies");
  row->removeAllChildren();
  const SecretStageSystem::Enemies waves = SecretStageSystem::getPointEnemy(_pointId);
  for (const auto& [position, head] : waves.rbegin()->second) {
    const Ref<IconWidget> icon = IconFactory::createHeroIcon(head);
    icon->setScale(0.52f);
    icon->setPosition(28 + 58 * static_cast<float>(row->getChildren().size()), row->getHeight() / 2);
    row->addChild(icon);
  }
}

void SecretStageMediator::onClickMap(const Value& map) {
  // The tabs of closed maps can be tapped as well. Such a tap only explains the lock, and the map
  // on screen stays.
  if (!_secretStageSystem->isMapOpen(map))
    return ui::toast(*this, "StageStar_MapLocked", Value::map({{"level", map["Level"]}}));
  showMap(map);
}

void SecretStageMediator::onClickFight() {
  // requestEnterBattle sends its request for any point, so a closed one has to be stopped here.
  if (!_secretStageSystem->isPointOpen(_pointId)) return ui::toast(*this, "StageStar_PointLocked");
  _secretStageSystem->requestEnterBattle(_pointId);
}

// There is no test for an open point: a team can be set up for one that is still closed, and the
// line-up then goes without its fight button.
void SecretStageMediator::onClickTeam() {
  dispatch(ViewEvent(EVT_PUSH_VIEW, "SecretStageEmbattleView", {},
                     Value::map({{"secretMapId", _map["Id"]}, {"pointId", _pointId}})));
}
