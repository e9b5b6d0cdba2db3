#include "qel/gameplay/challenges/teamBattle/model/TeamBattleRecord.h"

void TeamBattleRecord::synchronize(const Value& data, bool isFriend) {
  enum Position { kLevel = 1, kStar, kQuality, kCombat, kPage = 7, kInnerAttrFull, kModelId = 10 };
  _rid = data["rid"].asText();
  _nickName = data["nickName"].asText();
  _level = data["level"].asInt32();
  _isFriend = isFriend;
  _assistHeroes.clear();
  for (const auto& [heroId, summary] : data["assheroInfo"].entries()) {
    const auto at = [&summary](Position position) { return summary[static_cast<int>(position)]; };
    const Value icon = Value::map({{"id", heroId},
                                   {"level", at(kLevel).asInt()},
                                   {"star", at(kStar).asInt()},
                                   {"quality", at(kQuality)},
                                   {"page", at(kPage).asInt()},
                                   {"innerAttrFull", at(kInnerAttrFull)},
                                   {"modelId", at(kModelId)}});
    _assistHeroes.push_back({heroId, at(kQuality).asInt32(), at(kCombat).asInt(), icon});
  }
}
