#pragma once

#include "qel/gameplay/clubs/clubDravok/model/ClubDravokRankRecord.h"
#include "vosk/Actor.h"

class ClubDravokService;
class ClubSystem;
class DevelopSystem;

enum class ClubDravokRankType { kToday = 1 };

struct DravokAnnouncement {
  int64_t id = 0;
  std::string nickname;
  int64_t amount = 0;
  std::string itemId;
};

// The day's treasure packs. Each can be rolled again until the day is finished; only then do the rewards come. The
// packs are the player's own, rank and ticker his club's. Callbacks run on success only.
class ClubDravokSystem : public Actor {
 public:
  using Answered = Callback<void(const Value& data)>;

  // "playerClub.playerDVInfo", or what has changed of it.
  void synchronize(const Value& info);
  void synchronizeManualFinish(bool isFinished);
  void synchronizeBigPrize(const Value& bigPrize) { _bigPrize = bigPrize; }

  int64_t getLeaveOpenCount() const;
  const std::vector<DravokPack>& getRecordList() const { return _records; }
  bool getManualFinish() const { return _isFinished; }
  bool canFinish() const { return getLeaveOpenCount() <= 0 && !_isFinished; }
  const Value& getTotalRewards() const { return _totalRewards; }
  int64_t getGemsNumByQuality(GemQuality quality) const;
  bool hasRedPoint() override;

  // Of the pack last opened or reopened, from 1.
  int getCurOpenPackIndex() const { return _curIndex; }
  int64_t getFreeReopenCount() const;
  // All that are left, the free ones included.
  int64_t getLeaveDiamondReopenCount() const;
  int64_t getDiamondReopenCost() const;

  // Kept on this device.
  static bool isSkipAnim();
  static void setSkipAnim(bool skips);
  static std::string getThemeHeroModelId();
  static std::string getGemName(GemQuality quality);
  static DravokPack clearupRecordData(const Value& data);
  // The lowest first.
  static void sortQualityList(std::vector<GemQuality>& qualities);
  static void playOpenGemsAudio(GemQuality quality);

  // The oldest first.
  const std::vector<DravokAnnouncement>& getAnnounceList() const { return _announcements; }
  const std::vector<ClubDravokRankRecord>& getRankList() const { return _ranks; }
  const ClubDravokRankRecord& getOwnRank() const { return _ownRank; }

  void requestOpenNewPack(Answered callback);
  void requestReopenPack(int index, Answered callback);
  // A reopen as the player asks for it: refused with a toast when none is left, and a paid one only after a question.
  void reopenIfWanted(Callback<int()> getIndex, Answered callback);
  // {`rewards`}
  void requestFinish(Answered callback);
  void requestGetAnnounce(bool isFirstRequest = false);
  void requestDravokRank(ClubDravokRankType type, int64_t from, int64_t to, Callback<void()> callback);

  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;

 private:
  void tellChange();
  void forgetWithoutClub();

  Inject<ClubDravokService> _service{this};
  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};

  std::vector<DravokPack> _records;
  Value _totalRewards, _bigPrize;
  int64_t _reopens = 0;
  int _curIndex = 0;
  bool _isFinished = false;
  std::vector<DravokAnnouncement> _announcements;
  std::vector<ClubDravokRankRecord> _ranks;
  ClubDravokRankRecord _ownRank;
};
