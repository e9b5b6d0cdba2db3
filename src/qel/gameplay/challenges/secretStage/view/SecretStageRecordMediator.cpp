/*
 * Lists the records of a map, one row for each, with the enemies and the player's heroes as icons.
 * Both sides are first turned into numbered slots, which fillTeam then draws into the nodes
 * "member_1", "member_2" and so on. The records come with the popup's data; only watching a battle
 * asks the server for more, through the system.
 */
#include "qel/gameplay/challenges/secretStage/view/SecretStageRecordMediator.h"

#include "foundation/Format.h"
#include "foundation/Mat4.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/secretStage/controller/SecretStageSystem.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/utils/qelAudio.h"

void SecretStageRecordMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  // The callbacks of the list read this member, so it is set before the list is placed.
  _records = data["records"];
  bindFrame(Strings::get("StageStar_Text_10"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close();
  });
  setText("main.txt_map", SecretStageSystem::getMapName(data["mapId"].text()));
  LuaTableView::placeOn(child("main.list"),
                        {.cellNumFunc = [this] { return _records.size(); },
                         .cellTemplate = Ref<Node>(child("clone_row")),
                         .fillCell = [this](Node* row, int index) { fillRow(row, _records[index]); },
                         .gap = 6});
  if (_records.empty()) showEmptyNote(child("main.list"), Strings::get("StageStar_NoRecords"));
}

void SecretStageRecordMediator::fillRow(Node* row, const Value& record) {
  // A row that already shows this record is left as it is. The id is stored in the row for this
  // test, and a row that gets another record is filled anew.
  if (row->getUserValue("reportId") == record["reportId"]) return;
  row->setUserValue("reportId", record["reportId"]);
  const std::string pointId = record["pointId"].asText();
  const SecretStageSystem::Matrix matrix = SecretStageSystem::getBattleMatrix(pointId);
  Slots enemies;
  // Wave and position both count from 1 and become one number: with 5 places in a wave, position 3
  // of wave 2 is slot 5 * 1 + 3 = 8.
  for (const auto& [wave, heads] : SecretStageSystem::getPointEnemy(pointId))
    for (const auto& [position, head] : heads) enemies[matrix.maxWaveNum * (wave - 1) + position] = head;
  fillTeam(row->child("enemy"), SecretStageSystem::getEnemyName(pointId), enemies, matrix.maxTeamNum);
  fillTeam(row->child("player"), record["playerName"].text(), placeHeroes(record, matrix.maxWaveNum),
           matrix.maxTeamNum);
  row->setText("txt_point",
               Strings::get(ConfigReader::getDataByNameIdAndKey("StageStarPoint", pointId, "Name").text()));
  // Without a combat value the text is emptied, or a reused row would keep that of its former
  // record.
  row->setText("txt_combat", record["combat"] ? Strings::get("StageSp_Combat", {{"combat", record["combat"]}}) : "");
  const auto play = [this, pointId, reportId = record["reportId"].asText()] {
    _secretStageSystem->requestPlayReport(reportId, pointId);
  };
  ui::onTap(*this, row->child("btn_play"), play, "Se_Click_Common_2");
}

// Substitutes take the slots behind the first wave, where a second wave would stand.
SecretStageRecordMediator::Slots SecretStageRecordMediator::placeHeroes(const Value& record, int maxWaveNum) {
  Slots slots;
  // The keys of the heroes are their positions as text. Those beyond the places of one wave are
  // left out, so that a wave can't run into the slots of the next.
  const auto place = [&](const Value& heroes, int slotsBefore) {
    for (const auto& [position, heroId] : heroes.entries())
      if (const int number = Value(position).asInt32(); number <= maxWaveNum)
        slots[slotsBefore + number] = record["heros"][heroId.text()];
  };
  const TeamRecord team = TeamRecord::fromValue(record["team"]);
  int slotsBefore = 0;
  // The exchange hands over the old number and stores the next one, so with 5 places the waves
  // start behind 0, 5 and 10 slots.
  for (const Value& wave : team.waves) place(wave, std::exchange(slotsBefore, slotsBefore + maxWaveNum));
  // With 5 places, the substitute on seat 1 gets slot 6.
  place(team.seats, maxWaveNum);
  return slots;
}

// Each place is emptied before it is filled, since the row may have shown another team. A slot
// without data stays empty, and slots above maxTeamNum aren't drawn.
void SecretStageRecordMediator::fillTeam(Node* panel, std::string_view name, const Slots& slots, int maxTeamNum) {
  panel->setText("txt_name", name);
  for (int slot = 1; slot <= maxTeamNum; ++slot) {
    Node* place = panel->child(StringFormat("member_{}", slot));
    place->removeAllChildren();
    if (slots.contains(slot) && slots.at(slot)) ui::putInto(place, IconFactory::createHeroIcon(slots.at(slot)), 0.5f);
  }
}
