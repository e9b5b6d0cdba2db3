#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

class Node;

// A player, a club or a server on a leaderboard.
struct RankRow {
  // The place on the board; below 1 if not ranked.
  int64_t rank = 0;
  std::string name;
  // A line below the name, such as the player's level and club.
  std::string detail;
  // For players: their id, and their head {`id`, `frameId`}, which opens their card. Others have a picture or a club's
  // emblem.
  std::string rid;
  Value head;
  std::string picture, clubIcon;
  // The row's values, one for each column of the board.
  std::vector<std::string> values;
  // Any data that the mode needs when the row is filled or tapped.
  Value data;

  // Returns a row made from one of the server's leaderboards. It has one column, the row's `value`.
  static RankRow fromServer(const Value& row);
};

struct RankPage {
  std::vector<RankRow> rows;
  // The player's own row. If it has no name, none is shown.
  RankRow own;

  // Returns a page made from the server's {`lb`, `pr`}: the rows and the player's own row.
  static RankPage fromServer(const Value& page) { return fromServer(page["lb"], page["pr"]); }
  static RankPage fromServer(const Value& rows, const Value& own);
};

// Shows the rank on a row that has the nodes "medal" and "txt_rank". The first three places get a medal, all others the
// text.
void showRankPlace(Node* row, int64_t rank, const std::string& text);
// Colours the row's node "frame": green for the player's own row, otherwise gold, silver or bronze for the first three
// places.
void showRankGround(Node* row, int64_t rank, bool isOwn);
