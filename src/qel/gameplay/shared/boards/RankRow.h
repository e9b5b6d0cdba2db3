#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

class Node;

// A player, a club or a server on a leaderboard.
struct RankRow {
  // Below 1: not ranked.
  int64_t rank = 0;
  std::string name;
  // Below the name: his level and club.
  std::string detail;
  // A player's head, which opens his card: {`id`, `frameId`}. Others have a picture or a club's emblem.
  std::string rid;
  Value head;
  std::string picture, clubIcon;
  // One for each column.
  std::vector<std::string> values;
  // Whatever the mode wants back when the row is filled or tapped.
  Value data;

  // From a row as the server's boards give it; its `value` is the one column.
  static RankRow fromServer(const Value& row);
};

struct RankPage {
  std::vector<RankRow> rows;
  // Without a name there is none.
  RankRow own;

  // {`lb`, `pr`}, as the server's boards give a page.
  static RankPage fromServer(const Value& page) { return fromServer(page["lb"], page["pr"]); }
  static RankPage fromServer(const Value& rows, const Value& own);
};

// The first three have medals; the node has "medal" and "txt_rank".
void showRankPlace(Node* row, int64_t rank, const std::string& text);
// Its "frame": gold, silver, bronze, or green for the player's own.
void showRankGround(Node* row, int64_t rank, bool isOwn);
