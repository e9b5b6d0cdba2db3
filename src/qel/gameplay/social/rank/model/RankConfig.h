#pragma once

#include <map>

#include "engine/Geometry.h"
#include "qel/gameplay/social/rank/model/RankList.h"

class NewBaseRankCell;
class Node;

using MakeRankCell = Ref<NewBaseRankCell> (*)(std::string_view resFile, Node* node);

template <class Record>
Ref<BaseRankRecord> makeRankRecord() {
  return make<Record>();
}

template <class Cell>
Ref<NewBaseRankCell> makeRankCell(std::string_view resFile, Node* node) {
  return make<Cell>(resFile, node);
}

// The class of a leaderboard's rows, and how it looks as a tab. Titles and the tab's name are keys of texts.
struct RankConfig {
  MakeRankRecord RankRecordClass = nullptr;
  MakeRankCell RankCellClass = nullptr;
  std::string_view resFile, unlockId;
  std::string_view topText1, topText2, topText3, topText4, tabText;
  // How far the first and the second column are moved, in points.
  Vec2 offset1, offset2;
};

// The configurations by `RankType`. `RankModel::setConfig` replaces one, or adds one.
extern const std::map<int, RankConfig> kRankConfig;

// The look of the first three places.
struct RankImgStyle {
  std::string_view bg, selectbg, rankDi, rankImg;
  float rankImgPosY;
};
inline constexpr RankImgStyle kRankImgConfig[] = {
    {"bg_huang_normal.png", "bg_huang_press.png", "img_ph_01.png", "img_common_paiming1.png", 43},
    {"bg_lan_normal.png", "bg_lan_press.png", "img_ph_02.png", "img_common_paiming2.png", 42},
    {"bg_hong_normal.png", "bg_hong_press.png", "img_ph_03.png", "img_common_paiming3.png", 42},
};
