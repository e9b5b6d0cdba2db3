#include "qel/gameplay/clubs/battleChessPvp/view/popups/BattleChessPvpResultMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/clubs/battleChessPvp/view/BattleChessLooks.h"
#include "qel/gameplay/shared/boards/RankRow.h"
#include "qel/rules/autoChess/BattleChessRules.h"

void BattleChessPvpResultMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get(data["isPast"].isOn() ? "AutoChessPVP_LastMatch" : "AutoChessPVP_Result"));
  setText("main.txt_place", Strings::get("AutoChessPVP_Place", {{"place", data["place"]}}));
  child<Image>("main.badge")->setPicture(BattleChessRules::findGrade(data["score"].asInt())["Badge"].text());
  setText("main.txt_score",
          Strings::get("AutoChessPVP_ScoreChange",
                       {{"score", data["score"]}, {"change", StringFormat("{:+}", data["scoreChange"].asInt())}}));
  fillRewardRow(*this, child("main.rewards"), data["rewards"]);
  ui::onTap(*this, child("main.btn_ok"), [this] { close(); });

  // Players who were still in the match have the place 0, and stand first.
  std::vector<Value> players(data["players"].items().begin(), data["players"].items().end());
  std::ranges::stable_sort(players, {},
                           [](const Value& one) { return std::pair(one["place"].asInt(), -one["lives"].asInt()); });
  players.resize(BattleChessRules::kPlayerCount);
  int number = 0;
  for (const Value& player : players)
    showPlayer(child(StringFormat("main.row{}", ++number)), player,
               BattleChessLooks::findInfo(data["infos"], player["rid"].text()), player["place"] == data["place"]);
}

void BattleChessPvpResultMediator::showPlayer(Node* row, const Value& player, const Value& info, bool isOwn) {
  constexpr float kCardScale = 0.24f, kCardStep = 45;
  const int64_t place = player["place"].asInt();
  showRankGround(row, place, isOwn);
  showRankPlace(row, place, place > 0 ? std::to_string(place) : "-");
  BattleChessLooks::showHead(row->child("head"), info, 0.5f);
  row->setText("txt_name", info["nickName"].asText());
  row->setText("txt_lives", player["lives"].asText());
  Node* cards = row->child("cards");
  for (const ChessCard& card : listFieldedCards(readChessSlots(player["slots"]))) {
    const Ref<AutoChessCard> face = createChessFace(card);
    face->getNameText()->setVisible(false);
    face->setPowerVisible(false);
    face->setScale(kCardScale);
    face->setPosition(kCardStep * static_cast<float>(cards->getChildren().size()), 0);
    cards->addChild(face);
  }
}
