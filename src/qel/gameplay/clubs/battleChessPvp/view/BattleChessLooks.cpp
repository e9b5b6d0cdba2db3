#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.h"

#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"

Ref<AutoChessCard> BattleChessLooks::createCard(std::string_view chessId) {
  const Value& record = ConfigReader::getRecordById("AutoChessPVPLib", chessId);
  Ref<AutoChessCard> card = createAutoChessCardByGold(record["CardId"].text(), false);
  card->getNameText()->setTextColor(BattleChessPvpSystem::getNameColorByLevel(record["Level"].asInt32()));
  return card;
}

const Value& BattleChessLooks::getGrade(const Value& gradeId) {
  const Value& grade = ConfigReader::getRecordById("AutoChessPVPGrade", gradeId.asText());
  return grade ? grade : BattleChessRules::findGrade(0);
}

std::string BattleChessLooks::getGradeName(const Value& gradeId) {
  return Strings::get(getGrade(gradeId)["Name"].text());
}

const Value& BattleChessLooks::findInfo(const Value& infos, std::string_view rid) {
  size_t index = 0;
  while (index < infos.size() && infos[index]["rid"].text() != rid) ++index;
  return infos[index];
}

void BattleChessLooks::showHead(Node* holder, const Value& info, float scale) {
  if (const Ref<Node> head =
          IconFactory::createPlayerIcon(Value::map({{"id", info["headImg"]}, {"frameId", info["headFrame"]}})))
    ui::putInto(holder, head, scale);
}
