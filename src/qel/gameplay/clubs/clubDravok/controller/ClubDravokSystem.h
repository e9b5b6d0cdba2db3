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

// The treasure packs of the day. The player can open each pack again for other rewards. The rewards are paid when the
// player finishes the day, or else come by mail at its end. The packs belong to the player, the leaderboard and the
// ticker to the player's club. Callbacks run on success only.
class ClubDravokSystem : public Actor {
 public:
  using Answered = Callback<void(const Value& data)>;

  // Reads the packs and how often they were reopened, if `info`, which is "playerClub.playerDVInfo", has them.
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

  // Returns the number of the pack that was last opened or reopened, from 1.
  int getCurOpenPackIndex() const { return _curIndex; }
  int64_t getFreeReopenCount() const;
  // Returns how often the player can still reopen packs today, for free or for diamonds.
  int64_t getLeaveDiamondReopenCount() const;
  int64_t getDiamondReopenCost() const;

  // Whether the player skips the animation of opening. It is saved on this device.
  static bool isSkipAnim();
  static void setSkipAnim(bool skips);
  static std::string getThemeHeroModelId();
  static std::string getGemName(GemQuality quality);
  static DravokPack clearupRecordData(const Value& data);
  // Sorts the qualities, the lowest first.
  static void sortQualityList(std::vector<GemQuality>& qualities);
  static void playOpenGemsAudio(GemQuality quality);

  // Returns the announcements of the club's ticker, the oldest first.
  const std::vector<DravokAnnouncement>& getAnnounceList() const { return _announcements; }
  const std::vector<ClubDravokRankRecord>& getRankList() const { return _ranks; }
  const ClubDravokRankRecord& getOwnRank() const { return _ownRank; }

  void requestOpenNewPack(Answered callback);
  void requestReopenPack(int index, Answered callback);
  // Reopens a pack for the player. If no reopening is left, only shows a toast. If it costs diamonds, asks the player
  // first.
  void reopenIfWanted(Callback<int()> getIndex, Answered callback);
  // Takes the day's rewards, and calls back with {`rewards`}.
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
