#pragma once

#include <array>

#include "qel/gameplay/heroes/imprint/model/SchoolImprint.h"
#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class Image;
class NewSchoolImprintService;
class SignetDrawSystem;
class SystemKeeper;
class Text;

// The school imprints: each school has a book, whose slots take signet pieces that help all heroes. The rules are in
// ImprintRules.h. A school's index is the number of its tab, a slot's index is its position in the book; both count
// from 1.
class NewSchoolImprintSystem : public Actor {
 public:
  using Done = Callback<void()>;

  // The feature in which the player draws signet pieces.
  const SignetDrawSystem& getSignetDraw() const;

  // Opens the screen with the schools' books.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // Opens the screen where a piece eats others, with {`schoolIndex`, `slotIndex`}.
  void tryEnterStrong(const Value& data);
  // Does what a tap on a slot does: tells which level opens it, or opens the popup for choosing or handling its piece.
  void openViewByState(ImprintPointState state, int schoolIndex, int slotIndex);

  // Schools and slots.
  SchoolImprint& getSchoolImprintOj() const;
  std::vector<NewSchoolImprintItemModel>& getSchoolList() const { return getSchoolImprintOj().getList(); }
  NewSchoolImprintItemModel& getSchoolInfo(int index) const {
    return getSchoolList().at(static_cast<size_t>(index - 1));
  }
  const ImprintPoint& getSlotInfo(int tabIndex, int slotIndex) const {
    return getSchoolInfo(tabIndex).getPoint(slotIndex);
  }
  const std::string& getSchoolIdByIndex(int index) const { return getSchoolInfo(index).getId(); }
  const std::string& getSlotIdByIndex(int schoolIndex, int index) const {
    return getSlotInfo(schoolIndex, index).getSlotId();
  }
  // Returns 0 if there is no such school.
  int findSchoolIndex(std::string_view schoolId) const;
  // Returns the first slot that holds a piece, or 0 if none does.
  int getJumpSlotIndex(int schoolIndex) const;

  void syncData(const Value& data) { getSchoolImprintOj().sync(data); }
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { getSchoolImprintOj().syncDel(data); }

  // The player's two bags: signet pieces that fit slots, and pieces that only give experience.
  const SchoolImprint::Pieces& getBagList() const { return getSchoolImprintOj().getImprintBag(); }
  const SchoolImprint::Pieces& getExpBagList() const { return getSchoolImprintOj().getExpImprintBag(); }
  std::vector<SignetRecord> getBagArr() const;
  // Returns the pieces of a type, sorted by level and then by the experience that they give: the best first if `isBig`
  // is true, else the least.
  std::vector<SignetRecord> getBagListByType(std::string_view type, bool isBig) const;
  // Returns the experience pieces, the least first.
  std::vector<SignetRecord> getSortExpBagList() const;
  // Returns how much experience all experience pieces give together.
  int64_t getBagExp() const;
  // Returns how many idle pieces have this level and the same `Type` as the piece `id`.
  int64_t getCountByIdAndLevel(std::string_view id, int level) const;

  // Pieces and their looks.
  static const Value& getConfigByImprintId(std::string_view id) { return ImprintRules::getPieceConfig(id); }
  static std::string getImprintPic(std::string_view id);
  static std::array<std::string_view, 3> getArrType();
  static std::string getArrNameByType(std::string_view type);
  static void setTextColorByLevel(Text* label, int level);
  static void setStrengthBgByLevel(Image* imageView, int level);
  static bool isAlert(int level) { return ImprintRules::isAlert(level); }
  // True if the player has ticked "don't ask again" when asked whether a good piece may be eaten. It lasts until the
  // day's reset, or until the game is closed or the player logs out.
  bool isAlertSilenced() const { return _isAlertSilenced; }
  void silenceAlert() { _isAlertSilenced = true; }
  void doReset(std::string_view, const Value&, const Value&) override { _isAlertSilenced = false; }

  // Strengthening.
  static int64_t getNextExp(std::string_view pid, int level) { return ImprintRules::getNextExp(pid, level); }
  static int64_t getNextGold(std::string_view pid, int level) { return ImprintRules::getNextGold(pid, level); }
  bool nextGoldEnough(int schoolIndex, int slotIndex) const;
  bool isMaxLevel(int schoolIndex, int slotIndex) const;
  // Two quick estimates of whether a piece could gain a level. The second returns the first slot whose piece could, or
  // -1.
  bool getSlotCanLevelUp(int schoolIdx, int slotIndex) const;
  int canStrengthBySchoolIndex(int schoolIndex) const;
  // Returns what the piece `pid` gains if it eats the pieces of `bagArr` whose place in `selectIds` is true.
  static ImprintRules::Preview getExpGlodUpLevel(const std::vector<SignetRecord>& bagArr,
                                                 const std::vector<bool>& selectIds, int level, int64_t curExp,
                                                 std::string_view pid);
  // Pieces to eat, and for each whether it is chosen.
  struct Choice {
    std::vector<bool> selectIds;
    std::vector<SignetRecord> bagArr;
  };
  // Chooses the pieces with these uids and puts them first. The others follow by level, the lowest first, and at the
  // same level the experience pieces first.
  static Choice getSelectIndexByImprintUids(std::vector<SignetRecord> bagArr, const Value& uids);

  // Returns what the pieces in the school's slots give, without the chord, the bonus for six good pieces.
  AttrSum refreshSchoolArr(int schoolIndex) const;
  static int64_t getAttrCombat(const AttrSum& attrInfo);

  // Red points.
  bool hasRedPointBySlotIndex(int schoolIndex, int slotIndex) const;
  bool hasRedPointBySchoolIndex(int schoolIndex) const;
  bool hasRedPointAwakeBySchoolIndex(int schoolIndex) const;
  bool hasRedPointMain() const;
  bool hasRedPointMainIncludeSignetDraw() const;
  bool hasRedPoint() override { return hasRedPointMainIncludeSignetDraw(); }

  // Requests. Their callbacks are called after a success only.
  void requestImprintAdd(std::string_view schoolId, std::string_view slotId, std::string_view signetUid, int slotIndex,
                         Done callback = {});
  void requestImprintDown(std::string_view schoolId, std::string_view slotId, std::string_view signetUid, int slotIndex,
                          Done callback = {});
  void requestImprintChange(std::string_view schoolId, std::string_view slotId, std::string_view oldSignetUid,
                            std::string_view newSignetUid, int slotIndex, Done callback = {});
  // Asks the server which pieces should be eaten, and changes nothing. The callback gets {`signetUids`}.
  void requestImprintOneKey(std::string_view schoolId, std::string_view slotId, std::string_view signetUid,
                            Callback<void(const Value& data)> callback);
  void requestImprintStrong(std::string_view schoolId, std::string_view slotId, std::string_view signetUid,
                            const Value& signetUids, Done callback = {});
  void requestImprintAwake(std::string_view schoolId, Done callback = {});

 private:
  int64_t estimateFood(const ImprintPoint& slot) const;
  // Returns a callback that takes over the server's answer and then calls `callback`. If a slot is given, the screens
  // are told that its piece has changed.
  auto applyAnswer(Done callback, std::optional<int> slotIndex = {});

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintService> _newSchoolImprintService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  bool _isAlertSilenced = false;
};
