#include "qel/gameplay/challenges/teamBattle/popups/TeamBattleBuffMediator.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Node.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/challenges/teamBattle/controller/TeamBattleSystem.h"

void TeamBattleBuffMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("TeamBattle_BuffTitle"));
  const Value& buffIds = ConfigReader::getDataByNameIdAndKey("TeamBattleLibrary",
                                                             _teamBattleSystem->getTeamBattle().getRivalId(), "Buffs");
  for (size_t i = 0; i < buffIds.size(); ++i)
    addCard(ConfigReader::requireRecordById("TeamBattleBuff", buffIds[i].text()), i);
  child("main.txt_captain")->setVisible(!_teamBattleSystem->isCaptain());
}

void TeamBattleBuffMediator::addCard(const Value& buff, size_t index) {
  const Ref<Node> card = ui::copyOf(child("clone_buff"), std::to_string(index + 1));
  const bool isChosen = _teamBattleSystem->getTeamBattle().getBuffIds()[0] == buff["Id"];
  card->setPosition((card->getWidth() + 14) * static_cast<float>(index), 0);
  card->child<Image>("ground")->setPicture(StringFormat("bg_teamBattle_buff_{}.png", index + 1));
  card->child<Image>("icon")->setPicture(buff["Icon"].text());
  card->setText("txt_name", Strings::get(buff["Name"].text()));
  card->setText("txt_desc", Strings::get(buff["Desc"].text()));
  card->child("txt_chosen")->setVisible(isChosen);
  card->child("btn_choose")->setVisible(!isChosen && _teamBattleSystem->isCaptain());
  ui::onTap(*this, card->child("btn_choose"), [this, id = buff["Id"].asText()] {
    _teamBattleSystem->requestSelectBuff(id);
    close();
  });
  child("main.buffs")->addChild(card);
}
