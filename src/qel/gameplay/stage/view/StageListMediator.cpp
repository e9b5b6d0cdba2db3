/*
 * Shows the main-line points as a scrolling list and starts the chosen fight. setupUIViewHierarchy
 * gathers the points' configs into _points and places a table that calls fillRow with a row and
 * its index. fillRow writes the texts, draws the heads that findEnemies returns and wires the
 * button, which leads through fight to StageSystem::requestEnter.
 */
#include "qel/gameplay/stage/view/StageListMediator.h"

#include <set>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/stage/controller/StageSystem.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr float kHeadStep = 70;
constexpr size_t kMostHeads = 5;

// Each kind of enemy once, in all waves.
std::vector<std::string> findEnemies(const Value& point) {
  // The vector keeps the order of first appearance, the set finds repeats. Sameness goes by model,
  // not enemy id: models A, B, A give A, B.
  std::vector<std::string> models;
  std::set<std::string> known;
  for (const Value& army : point["StageArmy"].items())
    for (const Value& enemy : ConfigReader::getDataByNameIdAndKey("StageArmy", army.text(), "enemies").items()) {
      const std::string model =
          ConfigReader::getDataByNameIdAndKey("StageEnemy", enemy["id"].text(), "BattleModel").asText();
      if (known.insert(model).second) models.push_back(model);
    }
  return models;
}

}  // namespace

void StageListMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Stage_Main"),
                                             .currencyInfo = {"IR_Power", "IR_Gold"},
                                             .onBack = whileAlive([this] { dismiss(); })});
  // _points has to be filled before the table is placed, because the table takes its row count
  // from it and indexes into it.
  for (const auto& map : _stageSystem->getStage(StageType::kMain)->getMaps())
    for (const auto& point : map->getPoints()) _points.push_back(point->getConfig());
  LuaTableView::placeOn(child("list"), {.cellNumFunc = [this] { return _points.size(); },
                                        .cellTemplate = child("clone_row"),
                                        .fillCell = [this](Node* row, int index) { fillRow(row, _points[index]); },
                                        .gap = 8});
}

void StageListMediator::fillRow(Node* row, const Value& point) {
  row->setText("txt_name", Strings::get(point["Name"].text()));
  row->setText("txt_combat", point["CombatValue"].asText());
  Node* heads = row->child("heads");
  // A row can be filled again for another point, so the heads of the former one go first.
  heads->removeAllChildren();
  float x = 0;
  for (const std::string& model : findEnemies(point)) {
    // Counts the heads really added, so a model without a picture doesn't use up one of the five
    // places.
    if (heads->getChildren().size() == kMostHeads) break;
    Ref<Image> head = RoleFactory::createSingleRolePic(model, RolePicType::kHead);
    if (!head) continue;
    head->setContentSize({64, 64});
    head->setPosition(x, 0);
    heads->addChild(head);
    // Moves on after a head was added, which leaves no gap for a skipped one. Five heads stand at
    // 0, 70, 140, 210 and 280.
    x += kHeadStep;
  }
  // The handler keeps its own copy of the id, as it runs long after this call. It reacts to the
  // end of the touch, not to its other phases.
  GameStyle::setBtnClickEffect(row->child("btn_fight"),
                               whileAlive([this, id = point["Id"].asText()](Node*, TouchEventType type) {
                                 if (type == TouchEventType::kEnded) fight(id);
                               }));
}

void StageListMediator::fight(const std::string& pointId) {
  qelAudio::play("Se_Click_Battle");
  _stageSystem->requestEnter(pointId);
}
