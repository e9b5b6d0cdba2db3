#include "qel/gameplay/shared/boards/RankRow.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/ShortNumber.h"

RankRow RankRow::fromServer(const Value& row) {
  const bool isPlayer = row.has("nickname");
  const char* nameKey = isPlayer ? "nickname" : row.has("name") ? "name" : "serverName";
  RankRow made{
      .rank = row["rank"].asInt(), .name = row[nameKey].asText(), .clubIcon = row["icon"].asText(), .data = row};
  made.values = {FormatNumberToKMB(row["value"].asInt())};
  if (row.has("level")) made.detail = Strings::get("Home_Level", {{"level", row["level"]}});
  if (!isPlayer) return made;
  made.rid = row["rid"].asText();
  made.head = Value::map({{"id", row["headImg"]}, {"frameId", row["headFrame"]}});
  if (!row["clubName"].text().empty()) made.detail += " · " + row["clubName"].asText();
  return made;
}

RankPage RankPage::fromServer(const Value& rows, const Value& own) {
  RankPage page{.own = RankRow::fromServer(own)};
  for (const Value& row : rows.items()) page.rows.push_back(RankRow::fromServer(row));
  return page;
}

void showRankPlace(Node* row, int64_t rank, const std::string& text) {
  const bool hasMedal = rank >= 1 && rank <= 3;
  auto* medal = row->child<Image>("medal");
  medal->setVisible(hasMedal);
  if (hasMedal) medal->setPicture(StringFormat("img_common_paiming{}.png", rank));
  row->child<Text>("txt_rank")->setString(hasMedal ? "" : text);
}

void showRankGround(Node* row, int64_t rank, bool isOwn) {
  const std::string ground = isOwn ? "own" : rank >= 1 && rank <= 3 ? std::to_string(rank) : "plain";
  row->child<Image>("frame")->setPicture("bg_rank_row_" + ground + ".png");
}
