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

// School imprints: see ImprintRules.h. A school index is the number of its tab, a slot index its position; both count
// from 1.
class NewSchoolImprintSystem : public Actor {
 public:
  using Done = Callback<void()>;

  // Where pieces are drawn.
  const SignetDrawSystem& getSignetDraw() const;

  // Screens.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;
  // {`schoolIndex`, `slotIndex`}
  void tryEnterStrong(const Value& data);
  // What a tap on a slot does.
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
  // 0 for an unknown one.
  int findSchoolIndex(std::string_view schoolId) const;
  // The first slot that holds a piece; 0 when none does.
  int getJumpSlotIndex(int schoolIndex) const;

  void syncData(const Value& data) { getSchoolImprintOj().sync(data); }
  void syncDiff(std::string_view part, const Value& data) override;
  void syncDel(std::string_view, const Value& data) override { getSchoolImprintOj().syncDel(data); }

  // Bags.
  const SchoolImprint::Pieces& getBagList() const { return getSchoolImprintOj().getImprintBag(); }
  const SchoolImprint::Pieces& getExpBagList() const { return getSchoolImprintOj().getExpImprintBag(); }
  std::vector<SignetRecord> getBagArr() const;
  // By level, then by worth: the best first, or the least.
  std::vector<SignetRecord> getBagListByType(std::string_view type, bool isBig) const;
  std::vector<SignetRecord> getSortExpBagList() const;
  int64_t getBagExp() const;
  // Of all idle pieces of that one's type and of this level, whatever their kind.
  int64_t getCountByIdAndLevel(std::string_view id, int level) const;

  // Pieces and their looks.
  static const Value& getConfigByImprintId(std::string_view id) { return ImprintRules::getPieceConfig(id); }
  static std::string getImprintPic(std::string_view id);
  static std::array<std::string_view, 3> getArrType();
  static std::string getArrNameByType(std::string_view type);
  static void setTextColorByLevel(Text* label, int level);
  static void setStrengthBgByLevel(Image* imageView, int level);
  static bool isAlert(int level) { return ImprintRules::isAlert(level); }
  // He ticked "don't ask again" before he let a good piece be eaten. That holds until the day's reset.
  bool isAlertSilenced() const { return _isAlertSilenced; }
  void silenceAlert() { _isAlertSilenced = true; }
  void doReset(std::string_view, const Value&, const Value&) override { _isAlertSilenced = false; }

  // Strengthening.
  static int64_t getNextExp(std::string_view pid, int level) { return ImprintRules::getNextExp(pid, level); }
  static int64_t getNextGold(std::string_view pid, int level) { return ImprintRules::getNextGold(pid, level); }
  bool nextGoldEnough(int schoolIndex, int slotIndex) const;
  bool isMaxLevel(int schoolIndex, int slotIndex) const;
  // Two quick estimates. The second gives the first slot that could gain a level, or -1.
  bool getSlotCanLevelUp(int schoolIdx, int slotIndex) const;
  int canStrengthBySchoolIndex(int schoolIndex) const;
  // `selectIds` says for each place of `bagArr` whether that piece is eaten.
  static ImprintRules::Preview getExpGlodUpLevel(const std::vector<SignetRecord>& bagArr,
                                                 const std::vector<bool>& selectIds, int level, int64_t curExp,
                                                 std::string_view pid);
  struct Choice {
    std::vector<bool> selectIds;
    std::vector<SignetRecord> bagArr;
  };
  // The named pieces come first and are marked; then the lowest, and of equal ones the experience pieces.
  static Choice getSelectIndexByImprintUids(std::vector<SignetRecord> bagArr, const Value& uids);

  // Of its inlaid pieces, without the chord.
  AttrSum refreshSchoolArr(int schoolIndex) const;
  static int64_t getAttrCombat(const AttrSum& attrInfo);

  // Red points.
  bool hasRedPointBySlotIndex(int schoolIndex, int slotIndex) const;
  bool hasRedPointBySchoolIndex(int schoolIndex) const;
  bool hasRedPointAwakeBySchoolIndex(int schoolIndex) const;
  bool hasRedPointMain() const;
  bool hasRedPointMainIncludeSignetDraw() const;
  bool hasRedPoint() override { return hasRedPointMainIncludeSignetDraw(); }

  // Requests. A callback runs after a success only.
  void requestImprintAdd(std::string_view schoolId, std::string_view slotId, std::string_view signetUid, int slotIndex,
                         Done callback = {});
  void requestImprintDown(std::string_view schoolId, std::string_view slotId, std::string_view signetUid, int slotIndex,
                          Done callback = {});
  void requestImprintChange(std::string_view schoolId, std::string_view slotId, std::string_view oldSignetUid,
                            std::string_view newSignetUid, int slotIndex, Done callback = {});
  // It changes nothing; the callback gets {`signetUids`}.
  void requestImprintOneKey(std::string_view schoolId, std::string_view slotId, std::string_view signetUid,
                            Callback<void(const Value& data)> callback);
  void requestImprintStrong(std::string_view schoolId, std::string_view slotId, std::string_view signetUid,
                            const Value& signetUids, Done callback = {});
  void requestImprintAwake(std::string_view schoolId, Done callback = {});

 private:
  int64_t estimateFood(const ImprintPoint& slot) const;
  // With a slot, the screens hear that its piece has changed.
  auto applyAnswer(Done callback, std::optional<int> slotIndex = {});

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintService> _newSchoolImprintService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  bool _isAlertSilenced = false;
};
